/*
 * Registers the fields of the player record and of its social network entries by name, and adds
 * two values that are computed from other fields. The attribution fields go through a macro that
 * makes the member's own spelling the key, so renaming a member renames its key.
 */
#include "kernel/user/user_model.h"

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(UserModel::SocialNetworkData, id, social_network, real_name, email, extra)

RECORD_DESCRIPTION(UserModel) {
  // A new member of the class is not registered until it is named here; the two tutorial members
  // are left out.
  ADD_RECORD_FIELDS(UserModel, funnel, id_user, clanId, clanName, clanVisuals, clanLeaveDate,
                    clanExpelDate, nick, device, data, last_attack_recieved, shield_until,
                    resources, elo, social_network_data, isfirstSessionOfDay, first_session,
                    arena_rank, data_save_time, test_ab_current, test_ab_current_variant,
                    test_ab_data_variant)
#define ATTRIBUTION(name) record.FieldLeftOutWhenNone<&UserModel::name>(#name)
  ATTRIBUTION(af_adset_id);
  ATTRIBUTION(is_retargeting);
  ATTRIBUTION(appsflyer_id);
  ATTRIBUTION(media_source);
  ATTRIBUTION(campaign);
  ATTRIBUTION(af_adset);
  ATTRIBUTION(af_channel);
  ATTRIBUTION(af_ad_type);
  ATTRIBUTION(advertising_id);
#undef ATTRIBUTION
  record.Property<bool>(
      "IsUserModelLinked", [](const UserModel& user) { return user.IsUserModelLinked(); }, nullptr);
  record.Property<std::string>(
      "player_tag_1", [](const UserModel& user) { return user.player_tag_1(); }, nullptr);
}

std::string UserModel::player_tag_1() const {
  // Both parts are needed: "shop" with "b" gives "shop/b", while "shop" alone gives "default".
  if (test_ab_current.empty() || test_ab_current_variant.empty()) return "default";
  return test_ab_current + "/" + test_ab_current_variant;
}

}  // namespace ambervine::kernel
