#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/mvc/model.h"
#include "engine/base/table.h"
#include "engine/records/record.h"
#include "kernel/bus/message_bus.h"
#include "kernel/data/data_warehouse.h"

namespace ambervine::generic {

/// How a clan operation ended: the server's result code, also one that is not listed here.
enum class EClanOperationError {
  ServerUnknownError = -1,  // the reply told none
  ServerException = 3,
  None = 1700,  // success
  InvalidName = 1701,
  NameAlreadyInUse = 1702,
  NotEnoughLevel = 1703,
  NotEnoughResources = 1704,
  AlreadyInClan = 1705,
  ExitDelayNotExpired = 1706,  // after leaving or being expelled
  NotInClan = 1707,
  NotEnoughPermissions = 1708,
  NoClanFound = 1709,
  MemberLimitReached = 1710,
};

struct ClanMember final : core::IModel {
  std::string Id;  // the member's user id
  std::string nick;
  int elo = 0;
  int level = 0;

  std::string GetId() const override { return Id; }
  void SetId(const std::string& id) override { Id = id; }
};
RECORD(ClanMember);

/// A clan as the server tells of it.
struct ClanDynamicModel {
  std::string id;
  std::string name;
  std::string description;
  std::string leaderId;
  Table<std::string, std::shared_ptr<ClanMember>>
      members;  // a reply's members replace all that are held
  Table<std::string, std::string> visuals;
  int score = 0;
  int maxMembers = 0;
  std::string countryCode;
  int membersCount = 0;
};
RECORD(ClanDynamicModel);

/// Reads and changes the very record that it was made with.
class Clan final : public core::IModel {
 public:
  explicit Clan(std::shared_ptr<ClanDynamicModel> data) : _data(std::move(data)) {}

  ClanDynamicModel& Data() const { return *_data; }
  void AssociateWith(std::shared_ptr<ClanDynamicModel> data) { _data = std::move(data); }

  std::string GetId() const override { return _data->id; }
  void SetId(const std::string& id) override { _data->id = id; }
  const std::string& Name() const { return _data->name; }
  const std::string& Description() const { return _data->description; }
  /// Null when no member has the leader's id.
  std::shared_ptr<ClanMember> Leader() const;
  const std::string& LeaderId() const { return _data->leaderId; }
  int Score() const { return _data->score; }
  int MaxMembers() const { return _data->maxMembers; }
  const std::string& CountryCode() const { return _data->countryCode; }
  int MembersCount() const { return _data->membersCount; }
  std::vector<std::shared_ptr<ClanMember>> Members() const;
  std::vector<std::string> VisualElements() const;
  /// Null when the clan lacks the element.
  const std::string* GetVisualValue(const std::string& element) const;

 private:
  std::shared_ptr<ClanDynamicModel> _data;
};

/// What dynamic data offer when they hold clans.
class IClansContainer {
 public:
  virtual ~IClansContainer() = default;
  virtual Table<std::string, std::shared_ptr<ClanDynamicModel>>& clans() = 0;
  virtual std::vector<std::string> Clans() const = 0;
  virtual std::shared_ptr<ClanDynamicModel> GetClan(const std::string& id) const = 0;
};

/// The clans that are known.
class ClanWarehouse final : public kernel::DataWarehouse<Clan> {};

struct ClanMemberJoinEvent : kernel::IMessageBusEvent {
  explicit ClanMemberJoinEvent(std::string clanId) : ClanId(std::move(clanId)) {}
  const std::string ClanId;
};

struct ClanMemberLeaveEvent : kernel::IMessageBusEvent {
  explicit ClanMemberLeaveEvent(std::string clanId) : ClanId(std::move(clanId)) {}
  const std::string ClanId;
};

}  // namespace ambervine::generic
