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

namespace ambervine {
class Input;
class View;
}  // namespace ambervine

namespace ambervine::ui {

class DialogCharacters;
class DialogPopup;
class KeySteps;
class NavigationService;
class OneButtonGenericPopupController;
class QuestsUIService;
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

  QuestCard() { claim.isMain = true; }
  void Fill(const QuestModel& model);
  const std::string& QuestId() const { return _questId; }

 private:
  std::string _questId;
  Inject<Texts> _texts;
};

/// Makes room for a button that comes and goes.
class ButtonCell final : public Widget {
 public:
  Vector2 preferredSize;

 protected:
  bool OnlyGroups() const override { return true; }
  Vector2 MeasureContent(float) const override { return preferredSize; }
};

/// How the panel below the quests looks in one of their states.
struct InfoGroupVisualData;

/// The quests of now with who gives them, and what all of them bring together. That, the time until
/// there are new ones and that there are none take each other's place.
class QuestsMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Box& circle = sheet.Add<Box>("circle");
  Portrait& giver = sheet.Add<Portrait>("giver");
  Box& head = sheet.Add<Box>("head");
  Label& name = head.Add<Label>("name");
  Label& description = head.Add<Label>("description");
  List<QuestCard>& quests = sheet.Add<List<QuestCard>>("quests");
  Box& gradient = sheet.Add<Box>("gradient");
  Box& background = gradient.Add<Box>("background");
  Box& prize = background.Add<Box>("prize");
  Icon& gift = prize.Add<Icon>("gift");
  Box& words = prize.Add<Box>("words");
  Label& progress = words.Add<Label>("progress");
  Box& prizes = words.Add<Box>("prizes");
  List<FactChip>& rewards = prizes.Add<List<FactChip>>("rewards");
  Label& tip = prizes.Add<Label>("tip");
  ButtonCell& claimCell = prize.Add<ButtonCell>("claimCell");
  TextButton& claim = claimCell.Add<TextButton>("claim");
  Box& wait = background.Add<Box>("wait");
  Icon& clock = wait.Add<Icon>("clock");
  Label& time = wait.Add<Label>("time");
  FinishButton& finish = wait.Add<FinishButton>("finish");
  EmptyNote& none = background.Add<EmptyNote>("none");
  NewCityCard& city = sheet.Add<NewCityCard>("city");
  TextButton& close = AddCross(sheet);

  QuestsMenu();
  /// A new state comes by and by, unless it is to be there at once. One that was there already is
  /// only gone through again when that is forced.
  void Fill(const QuestsMenuModel& model, bool isInstant = true, bool forceStateChange = true);
  /// The part that follows the clock.
  void FillTimes(const QuestsMenuModel& model);

 private:
  /// One that was just claimed keeps its row for a moment, and as long as the player is there with
  /// the mouse or his keys: the next tap is for the one below. Meanwhile no other joins them.
  void FillQuests(std::vector<QuestModel> current, bool isInstant);
  void AddComing();
  void ShowRows();
  void FoldClaimedRows();
  bool IsUnderHand() const;
  struct Colours {
    Color background, gradient, circle, subtitle;
  };
  void SetState(eQuestMenuState newState, bool isInstant, bool forceChange);
  Tween ChangeColours(const InfoGroupVisualData& look, double seconds);
  void Show(const Colours& colours);
  /// What can't be seen takes no room.
  Tween Fade(Widget& part, float opacity, double seconds);
  void HideClaimButton(const InfoGroupVisualData& look);
  std::string Text(const char* key, const std::string& value = "") const;

  eQuestMenuState _currentState = eQuestMenuState::IN_PROGRESS;
  Tween _currentSequence;
  Colours _colours;
  std::string _subtitle;
  std::vector<QuestModel> _rows, _coming;
  Tween _settling;
  Inject<DialogCharacters> _characters;
  Inject<Input> _input;
  Inject<KeySteps> _keys{Need::Optional};
  Inject<Style> _style;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  Inject<View> _view;
};

class QuestsMenuController final : public AmbervineMenuController<QuestsMenu>,
                                   public economy::IUIQuestsEventsListener {
 public:
  void TryRefresh(bool forceStateChange) override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;
  void PreShow() override { Refresh(true, true); }
  void PostShow() override;

 private:
  void Refresh(bool isInstant, bool forceStateChange);
  /// To the festival, or to the next main city. There it asks first: nobody comes back. Who can't
  /// pay yet is told what awaits him.
  void LeadToCity();

  Inject<QuestsUIModelService> _models;
  Inject<QuestsUIService> _service;
  Inject<DialogPopup> _dialog;
  Inject<NavigationService> _navigation;
  Inject<INewsService> _news;
  Inject<Texts> _texts;
  Inject<TravelUIService> _travel;
  Inject<OneButtonGenericPopupController> _message;
  Inject<TwoButtonsGenericPopupController> _question;
};

}  // namespace ambervine::ui
