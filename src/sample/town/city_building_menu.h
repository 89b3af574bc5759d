#pragma once

#include <functional>
#include <memory>
#include <string>

#include "ui/kit/button.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/kit/selectable_group.h"
#include "ui/menus/screen.h"

namespace ambervine::generic {
class Building;
class BuildingSystem;
}  // namespace ambervine::generic
namespace ambervine::kernel {
class GameStaticModel;
class UserController;
class UserModel;
struct BuildingStaticModel;
}  // namespace ambervine::kernel
namespace ambervine::tutorial {
class TutorialController;
}

namespace ambervine::sample {

/// A building of the town.
class BuildingCellView final : public ui::Button {
 public:
  ui::Icon& icon = Add<ui::Icon>("icon");
  ui::Label& text = Add<ui::Label>("text");
  void Fill(const std::shared_ptr<generic::Building>& building, const std::string& selected);
  const std::string& BuildingId() const { return _buildingId; }

 private:
  std::string _buildingId;
};

/// A kind of building that the player may raise.
class TemplateOption final : public ui::Button {
 public:
  ui::Label& text = Add<ui::Label>("text");
  using Type = std::pair<const std::string, std::shared_ptr<kernel::BuildingStaticModel>>;
  void Fill(const Type& type, const std::string& selected);
  const std::string& TemplateId() const { return _templateId; }

 private:
  std::string _templateId;
};

/// The player's town, with a button for everything that can be done with a building. What the
/// buildings' rules answer is shown by its code.
class CityBuildingMenu final : public ui::Screen {
 public:
  ui::Box& ground = Add<ui::Box>("ground");
  ui::Label& resourcesLabel = Add<ui::Label>("resourcesLabel");
  ui::Box& kinds = Add<ui::Box>("kinds");
  ui::List<TemplateOption>& templateIds = kinds.Add<ui::List<TemplateOption>>("templateIds");
  ui::Scroll& buildingsScroller = Add<ui::Scroll>("buildingsScroller");
  ui::List<BuildingCellView>& buildings =
      buildingsScroller.Add<ui::List<BuildingCellView>>("buildings");
  ui::Label& statsLabel = Add<ui::Label>("statsLabel");
  ui::Label& timeLeftLabel = Add<ui::Label>("timeLeftLabel");
  ui::Label& resultLabel = Add<ui::Label>("resultLabel");
  ui::Box& buttons = Add<ui::Box>("buttons");
  ui::TextButton& create = buttons.Add<ui::TextButton>("create");
  ui::TextButton& createInstantly = buttons.Add<ui::TextButton>("createInstantly");
  ui::TextButton& build = buttons.Add<ui::TextButton>("build");
  ui::TextButton& buildInstantly = buttons.Add<ui::TextButton>("buildInstantly");
  ui::TextButton& cancel = buttons.Add<ui::TextButton>("cancel");
  ui::TextButton& finishInstantly = buttons.Add<ui::TextButton>("finishInstantly");
  ui::TextButton& boost = buttons.Add<ui::TextButton>("boost");
  ui::TextButton& collect = buttons.Add<ui::TextButton>("collect");
  ui::Box& lesson = Add<ui::Box>("lesson");  // while there is one
  ui::Label& lessonText = lesson.Add<ui::Label>("text");
  ui::TextButton& skip = lesson.Add<ui::TextButton>("skip");

  CityBuildingMenu();
  void OnUpdate() override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;

 private:
  using Operation = std::function<int(const std::string& id)>;

  /// Shows the result of what is done with the selected building, or that there is none.
  void Do(const Operation& operation);
  void Collect();
  void ShowResult(int code);
  /// Ends constructions and boosts whose time is over.
  void UpdateBuildings();
  void Refresh();
  std::string TimesLeft() const;
  /// Null when none is selected, also when that has gone.
  std::shared_ptr<generic::Building> Selected() const;

  std::string _selectedBuilding, _selectedTemplate;
  Inject<generic::BuildingSystem> _buildingSystem;
  Inject<kernel::GameStaticModel> _gameStaticModel;
  Inject<kernel::UserController> _userController;
  Inject<kernel::UserModel> _user;
  Inject<tutorial::TutorialController> _lesson{"tutorial_TOWN"};
};

}  // namespace ambervine::sample
