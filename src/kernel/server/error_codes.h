/*
 * Gives names to the integers that the server puts in its replies. The values belong to the
 * protocol: a name may change here alone, but a number only together with the server. Numbers from
 * -1 to 101 are general results, and the modules take ranges from 200 up. No two names share a
 * number, and they must not, or a number would no longer lead back to one name. IsNoError picks
 * out the module codes that mean no failure, and ErrorCodesInverse turns a number into text.
 */
#pragma once

#include <string>

namespace ambervine::kernel {

/// The result codes of the server's protocol. Each server module owns a block, whose first code
/// means that it did nothing wrong. Replies carry plain integers.
struct ErrorCodes {
  // General
  static constexpr int None = 99;
  // The only negative code; whatever carries a code must therefore be signed.
  static constexpr int NotImplemented = -1;
  // Zero is a failure, not a success, so a code can't be tested as a truth value, and one
  // initialised to zero reads as a fatal error.
  static constexpr int ResultFatalError = 0;
  // The plain success. A module's own "nothing wrong" code, such as BuildingsNone, is a different
  // number, so comparing with this one alone would take it for a failure.
  static constexpr int ResultOK = 1;
  static constexpr int ResultCallError = 2;
  static constexpr int UnexpectedException = 3;
  // CallProxyErrorEvent carries this code by default, not ProxyError, so code that wants to
  // recognise a proxy's page must go by the event's type or its ErrorId.
  static constexpr int ConnectionError = 4;
  static constexpr int ErrorDownloadingGameData = 5;
  static constexpr int UserBanned = 6;
  static constexpr int ProxyError = 7;
  static constexpr int BadSign = 10;
  static constexpr int BadParameters = 11;
  static constexpr int ClientVersionRequireUpdate = 12;
  static constexpr int ServerUnderMaintenance = 13;
  // The two session codes are general results although they lie above 99; the first module block
  // begins at 200.
  static constexpr int ResultSessionNotFound = 100;
  static constexpr int ResultSessionAnotherDevice = 101;

  // Buildings
  static constexpr int BuildingsNone = 200;
  // Several modules have a code of their own for a lack of resources: 201 here, and 353, 601, 704,
  // 802, 1402, 1704 and 1801 further down. Code that handles the lack must test for those that its
  // request can bring.
  static constexpr int BuildingsNoResources = 201;
  static constexpr int BuildingsInvalidOperation = 202;
  static constexpr int BuildingsInvalidDefinition = 203;
  static constexpr int BuildingsMainBuildingMissing = 204;
  static constexpr int BuildingsInvalidMainBuildingLevel = 205;
  static constexpr int BuildingsMaxQuantityReached = 206;
  static constexpr int BuildingsMaxLevelReached = 207;
  // Several blocks put the same kind of failure at the same offset: 11 for a template id, 13 for
  // an instance id and 50 for a time, as in 211, 311, 511, 611 and 1811. It is no rule to compute
  // with, since gacha, quests and clans don't follow it.
  static constexpr int BuildingsInvalidTemplateId = 211;
  static constexpr int BuildingsNoProduction = 212;
  static constexpr int BuildingsInvalidInstanceId = 213;
  static constexpr int BuildingsInvalidId = 214;
  static constexpr int BuildingUsedId = 215;
  static constexpr int BuildingStateInvalid = 216;
  static constexpr int BuildingsWorkerNotAvailable = 217;
  static constexpr int BuildingsMaxWorkersUsed = 218;
  static constexpr int BuildingsInvalidTime = 250;

  // Items
  static constexpr int ItemsNone = 300;
  static constexpr int ItemsNotStackable = 301;
  static constexpr int ItemsInvalidOperation = 302;
  static constexpr int ItemsNoQuantity = 304;
  static constexpr int ItemsUnknownError = 310;
  static constexpr int ItemsInvalidTemplateId = 311;
  static constexpr int ItemsInvalidInstanceId = 313;
  static constexpr int ItemsInvalidTime = 350;
  // The item codes go on after 350 and end at 354, right before SkillsNone. A new item code can't
  // simply take the next number.
  static constexpr int ItemsCraftingInsufficientItems = 351;
  static constexpr int ItemsSourceItemNotFound = 352;
  static constexpr int ItemsCraftingNotEnoughResources = 353;
  static constexpr int ItemsNotUpgradable = 354;

  // Skills
  static constexpr int SkillsNone = 355;
  // Skills lie in the same hundred as items, so dividing by 100 doesn't tell the module: 356 / 100
  // gives 3, and so does 301 / 100.
  static constexpr int SkillsNotUpgradable = 356;
  static constexpr int SkillsSourceItemNotFound = 357;
  static constexpr int SkillResourceNoQuantity = 358;

  // User loading
  static constexpr int UnableToLoadUser = 400;

  // Inventory
  static constexpr int InventoryNone = 500;
  static constexpr int InventoryInvalidItem = 501;
  static constexpr int InventoryFull = 507;
  static constexpr int InventoryInvalidTemplateId = 511;
  static constexpr int InventoryInvalidSlot = 512;
  static constexpr int InventoryInvalidInstanceId = 513;
  static constexpr int InventoryInvalidTime = 550;

  // Characters
  static constexpr int CharacterNone = 600;
  static constexpr int CharacterNoResources = 601;
  static constexpr int CharacterNoFragments = 602;
  static constexpr int CharacterInvalidDefinition = 603;
  static constexpr int CharacterMaxLevelNeeded = 605;
  static constexpr int CharacterMaxRarityReached = 607;
  static constexpr int CharacterUnknownError = 610;
  static constexpr int CharacterInvalidTemplateId = 611;
  static constexpr int CharacterInvalidInstanceId = 613;
  static constexpr int CharacterInvalidTime = 650;

  // Gacha and spins
  static constexpr int GachaNotFound = 700;
  // Gacha and spins share one block, and it has no None code: its first number, 700, already names
  // a failure.
  static constexpr int GachaConfigurationNotFound = 701;
  static constexpr int SpinsConfigurationNotFound = 702;
  static constexpr int SpinNotFound = 703;
  static constexpr int SpinNotEnoughResources = 704;
  static constexpr int SpinNotActive = 705;
  static constexpr int SpinInvalidDate = 706;

  // Purchases
  static constexpr int InAppNotFound = 800;
  static constexpr int InGameNotFound = 801;
  static constexpr int InGameInsufficientResources = 802;

  // User
  static constexpr int UsedOrInvalidNick = 900;
  static constexpr int UserAlreadyHasNick = 901;
  static constexpr int UserUnknownResource = 902;
  static constexpr int UserResourcePremiumNotFound = 903;
  static constexpr int UserFillWarehouseInsufficientPremium = 904;
  static constexpr int UserFillAlreadyMax = 905;
  // Stands in a hundred of its own, although it is listed with the user codes, which begin at 900.
  static constexpr int ResultBIErrorCreatePlayerError = 1000;

  // Quests
  static constexpr int QuestsNotFound = 1100;
  static constexpr int QuestsNotComplete = 1101;
  static constexpr int QuestsUnableToClaimUnknown = 1102;
  static constexpr int QuestsAlreadyClaimed = 1103;

  // Inbox
  static constexpr int InBoxOk = 1200;
  // The inbox names its first code InBoxOk, not None. It is 1200, so it doesn't equal ResultOK.
  static constexpr int InBoxMessageNotFound = 1201;
  static constexpr int InBoxMessageHasNoRewards = 1202;

  // Sales
  static constexpr int SaleTierNotFound = 1301;
  static constexpr int SaleNotFound = 1302;
  static constexpr int SaleIndexInvalid = 1303;
  // Incremental sales count from 1401, apart from the other sales at 1301 to 1303. Neither 1300
  // nor 1400 has a name here.
  static constexpr int IncrementalSaleNotFound = 1401;
  static constexpr int IncrementalSaleNotEnoughtResources = 1402;
  static constexpr int IncrementalSalePurchaseLimitReached = 1403;

  // Friends
  static constexpr int FriendsInvalidUser = 1500;
  // Three codes speak of a limit on friends: this one, 1505 for the other side and 1507 for the
  // day.
  static constexpr int FriendsMaxFriendsReached = 1501;
  static constexpr int FriendsUserAlreadyFriend = 1502;
  static constexpr int FriendsUserAlreadyPending = 1503;
  static constexpr int FriendsUserNotPending = 1504;
  static constexpr int FriendsOtherMaxFriendsReached = 1505;
  static constexpr int FriendsNotFriends = 1506;
  static constexpr int FriendsTodayMaxFriendsReached = 1507;

  // Combat log
  static constexpr int CombatLogNone = 1600;
  static constexpr int CombatLogInvalidRevengeId = 1601;
  static constexpr int CombatLogCombatCannotBeAvenged = 1602;
  static constexpr int CombatLogRevengeInvalidOpponent = 1603;

  // Clans
  static constexpr int ClanNone = 1700;
  static constexpr int ClanCreateInvalidName = 1701;
  static constexpr int ClanCreateNameAlreadyUsed = 1702;
  static constexpr int ClanCreateNotEnoughLevel = 1703;
  static constexpr int ClanCreateNotEnoughResources = 1704;
  static constexpr int ClanUserAlreadyBelongsToAClan = 1705;
  static constexpr int ClanUserMustWaitAfterJoinOrBeExpelled = 1706;
  static constexpr int ClanNotInClan = 1707;
  static constexpr int ClanNotEnoughtPermissions = 1708;
  static constexpr int ClanDoesNotExists = 1709;
  static constexpr int ClanJoinMemberLimitReached = 1710;

  // Chests
  static constexpr int ChestsNone = 1800;
  static constexpr int ChestsNotEnoughResources = 1801;
  static constexpr int ChestsInvalidTemplateId = 1811;
  static constexpr int ChestsInvalidInstanceId = 1813;
  static constexpr int ChestsInvalidState = 1816;
  static constexpr int ChestsInvalidTime = 1850;

  // Social-network links
  static constexpr int SocialNetworkLinkNone = 1900;
  static constexpr int SocialNetworkLinkAlreadyExists = 1901;
  static constexpr int SocialNetworkLinkDoesNotExist = 1902;

  // Skins
  static constexpr int SkinNone = 2000;
  // Blocks have gaps: 2001 has no name here, and GetStringFromCode gives its default for such a
  // number.
  static constexpr int SkinInvalidOperation = 2002;
  static constexpr int SkinInvalidTemplateId = 2011;
  static constexpr int SkinInvalidTime = 2050;

  // Flash sales
  static constexpr int FlashSalesNone = 2100;
  static constexpr int FlashSalesInvalidId = 2101;
  static constexpr int FlashSalesInvalidStaticId = 2102;

  /// Codes by which a server module says that it did nothing wrong, although the result isn't OK.
  static bool IsNoError(int code);
};

// Constants keep no names at run time, so this lookup needs an entry of its own for each code that
// is to be told by name.
struct ErrorCodesInverse {
  /// The name of a code, or the default for one that has none.
  static std::string GetStringFromCode(int code, const std::string& defaultString);
};

}  // namespace ambervine::kernel
