#pragma once

#include <functional>
#include <string>

#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine {
class Http;
class Preferences;
}  // namespace ambervine

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::kernel {

class CoreServerSettings;

/// What a public service knows of the place that the player's address belongs to.
struct GeoIpResult {
  std::string geoplugin_request, geoplugin_status, geoplugin_credit, geoplugin_city,
      geoplugin_region, geoplugin_areaCode, geoplugin_dmaCode;
  std::string geoplugin_countryCode = "ND";
  std::string geoplugin_countryName = "No disp";
  std::string geoplugin_continentCode = "ND";
  std::string geoplugin_latitude, geoplugin_longitude, geoplugin_regionCode, geoplugin_regionName,
      geoplugin_currencyCode, geoplugin_currencySymbol, geoplugin_currencySymbol_UTF8,
      geoplugin_currencyConverter;
};
RECORD(GeoIpResult);

class ICallGeoIp {
 public:
  using OnFound = std::function<void(const GeoIpResult&)>;

  virtual ~ICallGeoIp() = default;
  virtual const GeoIpResult& geoData() const = 0;
  /// Calls one of the two back. An answer of an earlier start counts at once, and is renewed
  /// quietly.
  virtual void Localize(OnFound onSuccess, std::function<void()> onError) = 0;
};

class CallGeoIp final : public ICallGeoIp {
 public:
  const GeoIpResult& geoData() const override { return _geoData; }
  void Localize(OnFound onSuccess, std::function<void()> onError) override;

 private:
  void LookUp(OnFound onSuccess, std::function<void()> onError);

  GeoIpResult _geoData;
  Inject<Http> _http;
  Inject<Preferences> _preferences;
  Inject<CoreServerSettings> _settings;
  Inject<core::IAnalyticsProvider> _analyticsProvider;
};

}  // namespace ambervine::kernel
