#pragma once

#include <string>
#include <vector>

#include "economy/economy_screens.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/drawing.h"
#include "ui/kit/list.h"
#include "ui/quests/quests_models.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

class NavigationService;
class QuestClaims;
class TravelUIService;
class TwoButtonsGenericPopupController;

/// A quest: how far it has come and the way there, or its reward to be claimed.
class QuestCard final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Box& words = Add<Box>("words");
  Label& text = words.Add<Label>("text");
  Box& facts = words.Add<Box>("facts");
  FactChip& reward = facts.Add<FactChip>("reward");
  Bar& progress = facts.Add<Bar>("progress");
  TextButton& go = Add<TextButton>("go");
  TextButton& claim = Add<TextButton>("claim");

  void Fill(const QuestModel& model);
  const std::string& QuestId() const { return _questId; }

 private:
  std::string _questId;
  Inject<Texts> _texts;
};

/// The quests of now with who gives them, and what all of them bring together.
class QuestsMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Portrait& giver = sheet.Add<Portrait>("giver");
  Box& head = sheet.Add<Box>("head");
  Label& name = head.Add<Label>("name");
  Label& description = head.Add<Label>("description");
  List<QuestCard>& quests = sheet.Add<List<QuestCard>>("quests");
  Box& prize = sheet.Add<Box>("prize");
  Icon& gift = prize.Add<Icon>("gift");
  Box& words = prize.Add<Box>("words");
  Label& progress = words.Add<Label>("progress");
  List<FactChip>& rewards = words.Add<List<FactChip>>("rewards");
  TextButton& claim = prize.Add<TextButton>("claim");
  Box& wait = sheet.Add<Box>("wait");
  Icon& clock = wait.Add<Icon>("clock");
  Label& time = wait.Add<Label>("time");
  BuyButton& finish = wait.Add<BuyButton>("finish");
  EmptyNote& none = sheet.Add<EmptyNote>("none");
  NewCityCard& city = sheet.Add<NewCityCard>("city");
  TextButton& close = AddCross(sheet);

  QuestsMenu();
  void Fill(const QuestsMenuModel& model);
  /// Lets what a new state has brought appear.
  void PlayChange();
  /// The part that follows the clock.
  void FillCooldown(const QuestsMenuModel& model);

 private:
  std::string Text(const char* key, const std::string& value = "") const;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
};

class QuestsMenuController final : public AmbervineMenuController<QuestsMenu>,
                                   public economy::IUIQuestsEventsListener {
 public:
  void TryRefresh(bool forceStateChange) override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void UnSubscribeToEventsInternal() override { _clicks.clear(); }
  void TickInternal(float deltaTime) override;
  void PreShow() override { Refresh(); }
  void PostShow() override;

 private:
  void Refresh();
  void Go(const std::string& questId);
  /// Asks first: nobody comes back.
  void MoveToNewCity();

  eQuestMenuState _state = eQuestMenuState::IN_PROGRESS;
  Inject<QuestsUIModelService> _models;
  Inject<QuestClaims> _claims;
  Inject<NavigationService> _navigation;
  Inject<INewsService> _news;
  Inject<Texts> _texts;
  Inject<TravelUIService> _travel;
  Inject<TwoButtonsGenericPopupController> _question;
  std::vector<Subscription> _cardClicks, _clicks;
};

}  // namespace ambervine::ui
