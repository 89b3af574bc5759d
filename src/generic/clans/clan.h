#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/mvc/model.h"
#include "engine/base/enum_names.h"
#include "engine/base/table.h"
#include "engine/records/record.h"
#include "generic/model/model.h"
#include "kernel/bus/message_bus.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/data/game_dynamic_model.h"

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
ENUM_NAMES(EClanOperationError, ServerUnknownError, ServerException, None, InvalidName,
           NameAlreadyInUse, NotEnoughLevel, NotEnoughResources, AlreadyInClan, ExitDelayNotExpired,
           NotInClan, NotEnoughPermissions, NoClanFound, MemberLimitReached);

/// A game may know more of its members, and tell them by `ChoosesType`.
struct ClanMember : core::IModel {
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

class Clan final : public RecordModel<ClanDynamicModel> {
 public:
  using RecordModel::RecordModel;

  const std::string& Name() const { return Data().name; }
  const std::string& Description() const { return Data().description; }
  /// Null when no member has the leader's id.
  std::shared_ptr<ClanMember> Leader() const;
  const std::string& LeaderId() const { return Data().leaderId; }
  int Score() const { return Data().score; }
  int MaxMembers() const { return Data().maxMembers; }
  const std::string& CountryCode() const { return Data().countryCode; }
  int MembersCount() const { return Data().membersCount; }
  std::vector<std::shared_ptr<ClanMember>> Members() const;
  std::vector<std::string> VisualElements() const;
  /// Null when the clan lacks the element.
  const std::string* GetVisualValue(const std::string& element) const;
};

/// What dynamic data offer when they hold clans.
class IClansContainer {
 public:
  virtual ~IClansContainer() = default;
  virtual Table<std::string, std::shared_ptr<ClanDynamicModel>>& clans() = 0;
  virtual std::vector<std::string> Clans() const = 0;
  virtual std::shared_ptr<ClanDynamicModel> GetClan(const std::string& id) const = 0;
};

/// The player's data of a game that has clans. Bind it as `kernel::GameDynamicModel`. Replies
/// change the records in place, and `Clear` keeps them, so that whoever shows a clan sees what
/// becomes of it.
class ClansDynamicModel : public kernel::GameDynamicModel, public IClansContainer {
 public:
  Table<std::string, std::shared_ptr<ClanDynamicModel>>& clans() override { return clanRecords; }
  std::vector<std::string> Clans() const override { return KeysOf(clanRecords); }
  std::shared_ptr<ClanDynamicModel> GetClan(const std::string& id) const override;

  Table<std::string, std::shared_ptr<ClanDynamicModel>> clanRecords;
};
RECORD(ClansDynamicModel);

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
