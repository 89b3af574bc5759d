/*
 * Keeps the latest rankings by id, each with the time it came in. They arrive with a login or as
 * the reply to RefreshRanking, and both ways end in SetRankings, which stores the ranking and its
 * time together. IsRankingExpired compares that time with the settings; nothing here refreshes by
 * itself, so the caller asks and then refreshes.
 */
#include "generic/ranking/ranking_controller.h"

#include "engine/base/clock.h"
#include "engine/records/injected_fields.h"
#include "engine/records/json.h"
#include "kernel/login/login_calls.h"
#include "kernel/server/call_factory.h"

namespace ambervine::generic {

RECORD_FIELDS(RankingItemModel, id_user, nick, ranking_score)
RECORD_FIELDS(RankingModel, ranking, position, score)
RECORD_FIELDS(RankingData, rankings)
RECORD_FIELDS(RankingSettings, expirationDuration)
DERIVED_RECORD_FIELDS(CallRefreshRanking, kernel::SessionCall, rankingData)

void RankingController::Initialize() {
  _login = _messageBus->Subscribe<kernel::OnCallBaseOk>([this](const kernel::OnCallBaseOk& event) {
    using Login = kernel::CallUserRegisterLoginBase;
    auto* login = dynamic_cast<const Login*>(event.CallObject.get());
    // Calls other than a login, and logins that bring no rankings, leave what is held untouched.
    if (!login || login->rankingData.IsNone()) return;
    RankingData data;
    FillFromValue(login->rankingData, data);
    SetRankings(data.rankings);
  });
}

// Null for an id that hasn't come in yet.
std::shared_ptr<RankingModel> RankingController::GetRanking(const std::string& id) const {
  const std::shared_ptr<RankingModel>* found = _rankings.Find(id);
  return found ? *found : nullptr;
}

bool RankingController::IsRankingExpired(const std::string& id) const {
  const double* received = _lastRankingRefresh.Find(id);
  // A ranking that never came counts as expired. With a duration of 60, one received at 100 is
  // still good at 159 and expired at 160.
  return !received || _clock->RealTime() - *received >= _settings->expirationDuration;
}

void RankingController::RefreshRanking(const std::string& /*id*/, OnRefreshRanking onOk,
                                       OnRefreshRanking onFail) {
  _calls.Send<CallRefreshRanking>(
      nullptr,
      [this, onOk = std::move(onOk)](CallRefreshRanking& reply) {
        // Stored before onOk runs, so the caller can read the new rankings there. The request
        // names no id, and the reply may renew several at once.
        SetRankings(reply.rankingData.rankings);
        if (onOk) onOk();
      },
      [onFail = std::move(onFail)](const kernel::CallBase&) {
        if (onFail) onFail();
      });
}

void RankingController::SetRankings(const Rankings& received) {
  for (const auto& [id, ranking] : received) {
    // A null entry is skipped, so the earlier ranking and its time stay, as they do for ids that
    // the reply leaves out.
    if (!ranking) continue;
    _rankings.insert_or_assign(id, ranking);
    _lastRankingRefresh.insert_or_assign(id, _clock->RealTime());
  }
}

void DIRankingInstaller::InstallBindings(Container& container) const {
  container.Keep(rankingSettings);
  container.Single<RankingController>().AtOnce();
  kernel::BindCalls<CallRefreshRanking>(container);
}

}  // namespace ambervine::generic
