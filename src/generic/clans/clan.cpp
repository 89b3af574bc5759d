/*
 * Maps the clan records to the names used in the server's data, and answers questions about a clan
 * from its record. Lookups give null for what isn't there, and null members are passed over.
 */
#include "generic/clans/clan.h"

#include "engine/records/fields.h"

namespace ambervine::generic {

RECORD_DESCRIPTION(ClanMember) {
  // Given its name by hand because the data spell it in lower case.
  record.Field<&ClanMember::Id>("id");
  ADD_RECORD_FIELDS(ClanMember, nick, elo, level)
}

RECORD_DESCRIPTION(ClanDynamicModel) {
  using Members = Table<std::string, std::shared_ptr<ClanMember>>;
  ADD_RECORD_FIELDS(ClanDynamicModel, id, name, description, leaderId)
  record.Property<Members>(
      "members", [](const ClanDynamicModel& clan) { return clan.members; },
      [](ClanDynamicModel& clan, Members members) { clan.members = std::move(members); });
  ADD_RECORD_FIELDS(ClanDynamicModel, visuals, score, maxMembers, countryCode, membersCount)
}

RECORD_DESCRIPTION(ClansDynamicModel) {
  record.DerivesFrom<kernel::GameDynamicModel>();
  record.Field<&ClansDynamicModel::clanRecords>("clans");
}

std::shared_ptr<ClanDynamicModel> ClansDynamicModel::GetClan(const std::string& id) const {
  const std::shared_ptr<ClanDynamicModel>* found = clanRecords.Find(id);
  return found ? *found : nullptr;
}

std::shared_ptr<ClanMember> Clan::Leader() const {
  // Compares the member's own id, not the table's key.
  for (const auto& [key, member] : Data().members) {
    if (member && member->Id == Data().leaderId) return member;
  }
  return nullptr;
}

std::vector<std::shared_ptr<ClanMember>> Clan::Members() const {
  std::vector<std::shared_ptr<ClanMember>> members;
  // Null entries are left out, so the list can be shorter than the table. MembersCount is a
  // separate number from the record.
  for (const auto& [key, member] : Data().members) {
    if (member) members.push_back(member);
  }
  return members;
}

std::vector<std::string> Clan::VisualElements() const {
  return KeysOf(Data().visuals);
}

const std::string* Clan::GetVisualValue(const std::string& element) const {
  // Points into the clan's record, so don't keep it across a change of the visuals.
  return Data().visuals.Find(element);
}

}  // namespace ambervine::generic
