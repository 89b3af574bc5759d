/*
 * Finds the player's country and related data by asking a web service, with the last readable
 * reply cached in the preferences. A usable cache answers the caller at once, and the request that
 * follows merely refreshes the stored text; otherwise the caller waits for that request.
 */
#include "kernel/login/geo_ip.h"

#include <algorithm>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/base/log.h"
#include "engine/net/http.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "kernel/server/core_server_settings.h"

namespace ambervine::kernel {

RECORD_FIELDS(GeoIpResult, geoplugin_request, geoplugin_status, geoplugin_credit, geoplugin_city,
              geoplugin_region, geoplugin_areaCode, geoplugin_dmaCode, geoplugin_countryCode,
              geoplugin_countryName, geoplugin_continentCode, geoplugin_latitude,
              geoplugin_longitude, geoplugin_regionCode, geoplugin_regionName,
              geoplugin_currencyCode, geoplugin_currencySymbol, geoplugin_currencySymbol_UTF8,
              geoplugin_currencyConverter)

static constexpr const char* kCache = "geoip_data";
// Not valid JSON, so it can't be mistaken for a readable stored reply.
static constexpr const char* kNoCache = "-";
static constexpr float kMostSecondsToWait = 3;  // a first login waits for the answer

void CallGeoIp::Localize(OnFound onSuccess, std::function<void()> onError) {
  std::string cached = _preferences->GetText(kCache, kNoCache);
  _geoData = GeoIpResult();
  if (cached != kNoCache) {
    Log::Info("GEO IP CACHED!");
    bool isReadable = true;
    try {
      FillFromJson(cached, _geoData);
    } catch (const JsonError&) {
      isReadable = false;  // then it is as on a first start
    }
    if (isReadable) {
      if (onSuccess) onSuccess(_geoData);
      // Without callbacks the new reply is only stored, and a failure is not reported to the
      // caller, who already has an answer.
      return LookUp(nullptr, nullptr);
    }
  }
  LookUp(std::move(onSuccess), std::move(onError));
}

void CallGeoIp::LookUp(OnFound onSuccess, std::function<void()> onError) {
  Log::Info("#networking# Calling geo ip...");
  HttpRequest request = HttpRequest::Get(_settings->_geoIpURL);
  // The smaller limit applies: a setting of 10 gives 3 seconds, one of 2 gives 2.
  request.timeoutSeconds = std::min(kMostSecondsToWait, _settings->_timeoutSeconds);
  _http->Send(std::move(request), [this, onSuccess, onError](const HttpReply& reply) {
    Log::Info("#networking# Geo ip result: " + reply.body);
    if (reply.status != 200) {
      if (onError) onError();
      return;
    }
    GeoIpResult found;
    try {
      found = FromJson<GeoIpResult>(reply.body);
    } catch (const JsonError&) {
      if (!onError) return;
      _analyticsProvider->SendEvent(core::ErrorEvent(
          "GEOIP_FAILED", core::ErrorEvent::ESeverity::Error, "Failed to get Geo IP"));
      onError();
      return;
    }
    // Stored only after parsing succeeded, so an unreadable reply can't replace a good cache.
    _preferences->SetText(kCache, reply.body);
    // On a refresh _geoData stays as it is; a later Localize reads the new reply from the cache.
    if (!onSuccess) return;
    _geoData = found;
    onSuccess(_geoData);
  });
}

}  // namespace ambervine::kernel
