/*
 * Defines the facts that game code hands to the analytics providers, as plain structs that own
 * their texts. Each derives straight from IEvent, and a provider's SendEvent tells them apart by
 * dynamic_cast, so the type itself decides which entry is written. Nearly all the work is storing
 * constructor arguments; DesignDaily also builds its id, and BusinessEvent can give a cleaned one.
 * A new type has no effect until a provider gets a branch for it.
 */
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/table.h"

namespace ambervine::core {

/// Base of every analytics fact. An event is made by its sender and kept by nobody.
struct IEvent {
  // The virtual destructor also makes the type polymorphic, without which the providers'
  // dynamic_cast from IEvent would not compile.
  virtual ~IEvent() = default;
};

/// Parameters keep the order in which the sender gave them.
using EventParameters = std::vector<std::pair<std::string, std::string>>;

// Categories go from the outermost inwards and come before the name: {"shop"} with "OPEN" is
// "shop:OPEN" in the game metrics and "shop/OPEN" in the editor's log.
struct DesignEvent : IEvent {
  explicit DesignEvent(std::string name, EventParameters parameters = {},
                       std::vector<std::string> categories = {}, std::optional<float> value = {})
      : Name(std::move(name)),
        Value(value),
        Parameters(std::move(parameters)),
        Categories(std::move(categories)) {}
  std::string Name;
  // Empty means that there is no value, which differs from 0: providers that write values leave
  // the field out only when it is empty.
  std::optional<float> Value;
  EventParameters Parameters;
  std::vector<std::string> Categories;
};

/// The sum of a day. `EventId` names the total: the categories and the name, joined by "/".
struct DesignDaily : IEvent {
  using Map = std::optional<Table<std::string, std::string>>;
  // Leaves EventId empty, since only the other constructor builds it; whoever fills the fields by
  // hand must set the id too.
  DesignDaily() = default;
  DesignDaily(std::string name, Map parameters, std::optional<std::vector<std::string>> categories,
              float value)
      : Name(std::move(name)),
        Value(value),
        Parameters(std::move(parameters)),
        Categories(std::move(categories)) {
    // Reads the members, because the parameters of the same meaning have been moved from by now.
    // Categories {"a", "b"} and the name "c" give "a/b/c".
    if (Categories) {
      for (const std::string& category : *Categories) EventId += category + "/";
      // A list that is present but empty still leaves its separator: the name "c" gives "/c",
      // while no list at all gives "c".
      if (Categories->empty()) EventId = "/";
    }
    EventId += Name;
  }
  std::string EventId;
  std::string Name;
  float Value = 0;
  Map Parameters;
  std::optional<std::vector<std::string>> Categories;
};

// The direction is in OperationType, not in the sign of the amount: an addition of 5 and a
// spending of 5 both carry 5.
struct ResourceEvent : IEvent {
  enum class EType { Addition = 0, Substraction = 1 };
  ResourceEvent(EType type, std::string itemType, std::string itemId, float resourceAmount,
                std::string resourceType)
      : OperationType(type),
        ItemType(std::move(itemType)),
        ItemId(std::move(itemId)),
        ResourceAmount(resourceAmount),
        ResourceType(std::move(resourceType)) {}
  EType OperationType;
  std::string ItemType, ItemId;
  float ResourceAmount;
  std::string ResourceType;
};

// Price is for calculation and PriceString for reading. The services get Price with Currency,
// while the editor's log shows PriceString.
struct BusinessEvent : IEvent {
  BusinessEvent(std::string itemType, std::string itemId, float price, std::string priceString,
                std::string currency, std::string screen)
      : ItemType(std::move(itemType)),
        ItemId(std::move(itemId)),
        Price(price),
        PriceString(std::move(priceString)),
        Currency(std::move(currency)),
        Screen(std::move(screen)) {}
  std::string ItemType, ItemId;
  // In units of the currency, not in cents: the game metrics provider turns 4.99 into 499.
  float Price;
  std::string PriceString;  // as the player saw it
  std::string Currency;     // currency code
  std::string Screen;       // where the purchase started

  /// The item's id as the services take it: without spaces, and with "And" for "&".
  std::string ValidItemId() const;
};

struct ErrorEvent : IEvent {
  // The numbers are no scale of gravity, as Debug stands above Critical, so they shouldn't be
  // compared by size.
  enum class ESeverity { Info = 0, Warning = 1, Error = 2, Critical = 3, Debug = 4 };
  ErrorEvent(std::string name, ESeverity severity, std::string message)
      : Name(std::move(name)), Severity(severity), Message(std::move(message)) {}
  std::string Name;
  ESeverity Severity;
  std::string Message;
};

struct VideoAdEvent : IEvent {
  // The enumerators' names become part of the metric's name, so renaming one starts a new metric.
  enum class VIDEO_AD_EVENT_ACTION {
    Printed = 0,
    Cancelled = 1,
    Saw = 2,
    Available = 3,
    NoVideos = 4,
    MaxVideos = 5
  };
  // The parameters share the members' names. Inside the parentheses the parameter is meant, and it
  // has been moved from once the list is done.
  VideoAdEvent(VIDEO_AD_EVENT_ACTION action, std::string zone, std::string adProvider)
      : action(action), zone(std::move(zone)), adProvider(std::move(adProvider)) {}
  std::string Name = "VIDEO";
  VIDEO_AD_EVENT_ACTION action;
  std::string zone;  // the placement
  std::string adProvider;
};

// Has to name the same enumerators as the enum above; SendVideo builds its metric names from
// NameOf.
ENUM_NAMES(VideoAdEvent::VIDEO_AD_EVENT_ACTION, Printed, Cancelled, Saw, Available, NoVideos,
           MaxVideos);
ENUM_NAMES(ErrorEvent::ESeverity, Info, Warning, Error, Critical, Debug);

// Name is chosen by the sender and becomes the name of the entry in the attribution journal.
struct AdWatchEvent : IEvent {
  AdWatchEvent(std::string name, std::string currency, double value, std::string precision,
               std::string adNetwork, std::string country, std::string idfa, std::string idfv)
      : Name(std::move(name)),
        Currency(std::move(currency)),
        Value(value),
        Precision(std::move(precision)),
        AdNetwork(std::move(adNetwork)),
        Country(std::move(country)),
        IDFA(std::move(idfa)),
        IDFV(std::move(idfv)) {}
  std::string Name, Currency;
  double Value;  // revenue
  std::string Precision, AdNetwork, Country, IDFA, IDFV;
};

struct AdImpressionEvent : IEvent {
  AdImpressionEvent(std::string name, std::string adPlatform, std::string adSource,
                    std::string adUnit, std::string adFormat, std::string currency, double value)
      : Name(std::move(name)),
        AdPlatform(std::move(adPlatform)),
        AdSource(std::move(adSource)),
        AdUnit(std::move(adUnit)),
        AdFormat(std::move(adFormat)),
        Currency(std::move(currency)),
        Value(value) {}
  std::string Name, AdPlatform, AdSource, AdUnit, AdFormat, Currency;
  double Value;
};

struct CheckoutInitiatedEvent : IEvent {
  CheckoutInitiatedEvent(std::string itemType, std::string itemId, float price,
                         std::string currency)
      : itemType(std::move(itemType)),
        itemId(std::move(itemId)),
        price(price),
        currency(std::move(currency)) {}
  std::string itemType, itemId;
  float price;
  std::string currency;
  // Not a constructor argument; a sender without payment data has to clear it before sending. The
  // social provider writes it as "1" or "0".
  bool isPaymentInfoAvailable = true;
};

// Carries no data; its type is the whole message.
struct CompleteRegistrationEvent : IEvent {};

struct TutorialCompletionEvent : IEvent {
  explicit TutorialCompletionEvent(std::string tutorialId) : tutorialId(std::move(tutorialId)) {}
  std::string tutorialId;
  // Stays true unless the sender changes it after construction, so a skipped or failed tutorial
  // needs that extra step.
  bool success = true;
};

struct LevelAchievedEvent : IEvent {
  LevelAchievedEvent(int level, int score) : level(level), score(score) {}
  int level, score;
};

struct RateEvent : IEvent {
  // The maximum comes first: RateEvent(5, 4) means 4 out of 5. Both are floats, so the compiler
  // won't notice a swap.
  RateEvent(float maxRatingValue, float ratingValue)
      : ratingValue(ratingValue), maxRatingValue(maxRatingValue) {}
  std::string contentId = "APP_RATE";
  std::string contentType = "APP_RATE";
  float ratingValue, maxRatingValue;
};

struct AchievementUnlockedEvent : IEvent {
  explicit AchievementUnlockedEvent(std::string description)
      : description(std::move(description)) {}
  std::string description;
};

struct SocialShareEvent : IEvent {
  explicit SocialShareEvent(std::string description) : description(std::move(description)) {}
  std::string description;
};

struct SocialInviteEvent : IEvent {
  explicit SocialInviteEvent(std::string description) : description(std::move(description)) {}
  std::string description;
};

struct LoginEvent : IEvent {};
struct OpenedFromPushNotificationEvent : IEvent {};

}  // namespace ambervine::core
