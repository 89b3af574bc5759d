#pragma once

#include <optional>
#include <string>

#include "core/mvc/model.h"
#include "engine/base/observable.h"
#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine::kernel {

/// The server's record of the player. One shared instance, which every reply that carries "player"
/// is read onto: amounts keep their subscribers, and resources that a reply lacks stay as they
/// were.
class UserModel final : public core::IModel {
 public:
  struct SocialNetworkData {
    std::string id;
    std::string social_network;
    std::string real_name;
    std::string email;
    std::string extra;
  };

  int funnel = -1;  // the player's funnel step; negative: none
  std::string id_user;
  std::optional<std::string> clanId, clanName;  // none outside a clan
  Table<std::string, std::string> clanVisuals;
  int clanLeaveDate = 0, clanExpelDate = 0;
  Observable<std::string> nick;
  std::string device, data;
  std::string last_attack_recieved, shield_until;
  Table<std::string, Observable<int>> resources;  // amounts by resource id
  Observable<int> elo{0};
  Table<std::string, SocialNetworkData> social_network_data;  // by network
  bool isfirstSessionOfDay = false;
  int first_session = 0;  // Unix seconds of the first play
  std::string arena_rank = "notRanked";
  int data_save_time = 0;  // when the server last got a save; Unix seconds
  std::string test_ab_current, test_ab_current_variant, test_ab_data_variant;
  // How the player found the game.
  std::string af_adset_id, is_retargeting, appsflyer_id, media_source, campaign, af_adset,
      af_channel, af_ad_type, advertising_id;

  // Known on the device only.
  bool isTutorialRunning = false;
  std::string currentTutorialId;

  std::string GetId() const override { return id_user; }
  void SetId(const std::string&) override {}  // the server gives it
  const std::string& LastAttackRecieved() const { return last_attack_recieved; }
  const std::string& ShieldUntil() const { return shield_until; }
  bool IsUserModelLinked() const { return !social_network_data.empty(); }
  /// The test group that the player is in: "test/variant", or "default".
  std::string player_tag_1() const;
};
RECORD(UserModel);
RECORD(UserModel::SocialNetworkData);

}  // namespace ambervine::kernel
