#pragma once

#include <string>
#include <string_view>

#include "engine/routines/routine.h"
#include "ui/kit/common.h"
#include "ui/kit/controls.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/menus/sub_menu.h"
#include "ui/research/investigations_models.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

class InnovationMenuController;
class NavigationService;
class NotificationsService;
class QualityMenuController;

/// An innovation.
class ResearchTile final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& name = Add<Label>("name");
  Label& badge = Add<Label>("badge");
  void Fill(const InvestigationModel& model);
  const std::string& ResearchId() const { return _id; }

 private:
  std::string _id;
};

/// A dish, whose quality can be raised.
class RecipeTile final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Stars& stars = words.Add<Stars>("stars");
  FactChip& price = words.Add<FactChip>("price");
  Label& badge = Add<Label>("badge");
  void Fill(const QualityModel& model);
  const std::string& ResearchId() const { return _id; }

 private:
  std::string _id;
};

/// The research of one category.
template <class TILE>
class ResearchGroup : public Widget {
 public:
  using Tile = TILE;
  Label& name = Add<Label>("name");
  List<TILE>& tiles = Add<List<TILE>>("tiles");
  template <class MODEL>
  void Fill(const InvestigationsGroupModel<MODEL>& model) {
    name.text = model.name;
    tiles.Fill(model.investigations);
  }
};
class ResearchShelf final : public ResearchGroup<ResearchTile> {};
class RecipeShelf final : public ResearchGroup<RecipeTile> {};

/// What every second group stands on. Its names are entries of the style.
constexpr std::string_view GetGroupBackgroundColor(int index) {
  return index % 2 == 0 ? "UI_INVESTIGATION_GROUP_EVEN_BG" : "UI_INVESTIGATION_GROUP_ODD_BG";
}

/// One tab's research, from its beginning whenever it is selected.
template <class SHELF>
class ResearchPage final : public SubMenu {
 public:
  Scroll& scroll = Add<Scroll>("scroll");
  List<SHELF>& groups = scroll.Add<List<SHELF>>("groups");
  /// The ground of the last group goes on below it.
  template <class MODELS>
  void Fill(const MODELS& models) {
    groups.Fill(models);
    for (int i = 0; i < groups.Count(); ++i) groups[i].Wear(GetGroupBackgroundColor(i));
    this->Wear(GetGroupBackgroundColor(groups.Count() - 1));
  }
  /// Null when it isn't there.
  typename SHELF::Tile* Find(const std::string& researchId) const {
    for (int group = 0; group < groups.Count(); ++group) {
      auto& tiles = groups[group].tiles;
      for (int i = 0; i < tiles.Count(); ++i) {
        if (tiles[i].ResearchId() == researchId) return &tiles[i];
      }
    }
    return nullptr;
  }

 protected:
  bool OnlyGroups() const override { return true; }
  void PreShow() override { scroll.SetPosition(0); }
};

class ResearchMenu final : public AmbervineMenu {
 public:
  // Types of research, each with its tab.
  static constexpr std::string_view kInnovation = "Innovation", kQuality = "Recipe";

  Signal<> onMoneyUpdated;
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  ResearchPage<ResearchShelf>& innovations = sheet.Add<ResearchPage<ResearchShelf>>("innovations");
  ResearchPage<RecipeShelf>& recipes = sheet.Add<ResearchPage<RecipeShelf>>("recipes");
  Box& tabs = sheet.Add<Box>("tabs");
  BadgeButton& innovationTab = tabs.Add<BadgeButton>("tab");
  BadgeButton& recipeTab = tabs.Add<BadgeButton>("tab");
  TextButton& close = AddCross(sheet);

  ResearchMenu();
  void Fill(const InvestigationsMenuModel& model);
  void SelectTabInstantly(int index);
  std::string_view GetCurrentTabId() const {
    return _group.Selected() == 1 ? kQuality : kInnovation;
  }
  void OnMoneyUpdated() override { onMoneyUpdated.Notify(); }

 protected:
  void TickInternal(float deltaTime) override { _pages.Tick(deltaTime); }

 private:
  TabButtonsGroup _group;
  SubMenusController _pages;
  Inject<Texts> _texts;
};

class ResearchMenuController final : public AmbervineMenuController<ResearchMenu>,
                                     public IInvestigationsRefreshMenu {
 public:
  void OnInvestigationStarted(const std::string&) override { Refresh(); }
  void OnInvestigationFinished(const std::string&, const std::string&) override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void PreShow() override;

 private:
  void Refresh();
  void DismissNotice();
  void Open(const std::string& researchId, bool isInnovation);
  /// Opens the menu, brings the research into view and opens its popup.
  Routine FocusOnInvestigation(std::string researchId, std::string type);
  template <class PAGE>
  void ListenTo(PAGE& page, bool isInnovation);

  Inject<InvestigationsUIModelService> _models;
  Inject<UIInvestigationsService> _service;
  Inject<InnovationMenuController> _innovationMenu;
  Inject<QualityMenuController> _qualityMenu;
  Inject<NavigationService> _navigation;
  Inject<NotificationsService> _notices;
};

}  // namespace ambervine::ui
