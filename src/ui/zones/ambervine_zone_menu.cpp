/*
 * Drives a zone's screen from showing to hiding. PreShow sends off the screens of other zones,
 * then turns the camera to its own and previews what an empty spot will hold; PreHide takes the
 * preview away and gives the camera back, or leaves it to another screen of the same zone. In a
 * wide window Arrange has the first screen of the zone place itself and all that is stacked above
 * it beside the zone. _stands tells whether that has begun, and the methods share one set of
 * corners.
 */
#include "ui/zones/ambervine_zone_menu.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/view/mark_board.h"
#include "engine/view/view.h"
#include "ui/news/notifications_service.h"
#include "ui/services/places_in_sight.h"
#include "ui/services/ui_camera_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/place_corners.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {
constexpr float kOverZone = 10;  // points between it and a word about it
}  // namespace

// Keeps the view in _placeholder, so that HideWhatWillStand undoes this for the very same zone.
// Nothing is kept when the zone is unknown, already built on or has no view, and then hiding does
// nothing.
void AmbervineZoneMenu::ShowWhatWillStand() {
  auto* zone = _zones->Find<zones::AmbervineZoneController>(ZoneId());
  if (!zone || !zone->IsEmptySpot() || !zone->AmbervineView()) return;
  _placeholder = *zone->AmbervineView();
  _placeholder->ShowPlaceholder();
  _view->Marks().quiet = _placeholder->Object();
  if (!IsWide()) ShowCorners();  // of a pond in the sea there is little to see
}

void AmbervineZoneMenu::HideWhatWillStand() {
  if (!_placeholder) return;
  auto* zone = _zones->Find<zones::AmbervineZoneController>(_placeholder->Id());
  // By now something may have been built here, and then the view is no placeholder to hide. The
  // quiet mark is likewise cleared only while it is still this object's.
  if (zone && zone->IsEmptySpot()) _placeholder->HidePlaceholder();
  if (_view->Marks().quiet == _placeholder->Object()) _view->Marks().quiet = nullptr;
  if (_corners) _corners->Object().SetActive(false);
  _placeholder = nullptr;
}

void AmbervineZoneMenu::PreShow() {
  AmbervineMenu::PreShow();
  // Has to come before _above.Begin: the screens that go zoom the camera back in their own
  // PreHide, which must not undo what begins here.
  MakeWayFor(ZoneId(), *_uiSystem);
  _isOpen = true;
  _isReplaced = false;
  _above.Begin(*this);
  _camera->EndMark();
  ShowWhatWillStand();
  _above.Show(*this);
}

void AmbervineZoneMenu::OnDisable() {
  AmbervineMenu::OnDisable();
  _isOpen = _stands = false;
  if (_corners) _corners->Object().SetActive(false);  // it may come back for another place
}

void AmbervineZoneMenu::ShowCorners() {
  auto bounds = _places->Find(ZoneId());
  if (!bounds) return;
  if (!_corners) _corners = Object().AddChild("corners").Add<PlaceCorners>();
  _corners->Object().SetActive(true);
  _corners->ShowAround(*bounds);
}

/// What was opened from it stands there, too, also another screen of the same zone.
void AmbervineZoneMenu::StandBeside() {
  // Runs once per stand: _stands is cleared by OnDisable and by a narrow window, and the next wide
  // Arrange begins anew.
  if (!std::exchange(_stands, true)) {
    _stand.Begin(ZoneId());
    ShowCorners();
    if (_isList) _stand.Uncover(*this);
  }
  if (_isList) return;
  // A lost stand closes everything, unless some open menu holds a choice, as an AmountMenu with
  // unapplied changes does.
  if (_stand.IsLost() && !std::ranges::any_of(_uiSystem->MenusStack(), &Menu::HoldsChoice)) {
    return _uiSystem->HideAllMenus();
  }
  // The stack runs from the bottom up, so isAbove turns true at this screen and stays so: it and
  // all later ones are placed, earlier ones are left alone.
  bool isAbove = false;
  for (const Ref<Menu>& menu : _uiSystem->MenusStack()) {
    isAbove |= menu.Get() == this;
    if (isAbove) _stand.Place(*menu);
  }
}

void AmbervineZoneMenu::PutOverZone(Widget& word) const {
  word.offset = {0, 0};
  const Widget* sheet = PartOfWindow();
  if (!_stands || !sheet) return;
  Rect zone = _stand.Area();
  Rect covered = SheetStand::ReachOf(*sheet);
  covered.position += sheet->position - sheet->size / 2.0f;
  // Reaches to the middle of the word, hence half its height: a word 30 high gives 10 + 15 = 25.
  float away = kOverZone + word.size.y / 2;
  // Finds the word's place at this height and, if the sheet covers part of it, moves it sideways.
  // An overlap 40 wide moves it by 50, to the left if its middle lies left of the sheet's, else to
  // the right.
  auto beside = [&](float y) {
    Vector2 place = FromScreen({zone.Center().x, y});
    Vector2 both = Rect{place - word.size / 2.0f, word.size}.Overlap(covered).size;
    bool isCovered = both.x > 0 && both.y > 0;
    float way = isCovered ? both.x + kOverZone : 0;
    return place + Vector2(place.x < covered.Center().x ? -way : way, 0);
  };
  Vector2 above = beside(zone.position.y - away), below = beside(zone.End().y + away);
  float middle = FromScreen(zone.Center()).x;
  // The place that had to move less wins, and above wins a tie. If above moved by 50 and below by
  // 0, the word goes below.
  bool isNearer = std::abs(above.x - middle) <= std::abs(below.x - middle);
  word.offset = (isNearer ? above : below) - word.position;
  if (word.IsShown()) _view->Marks().covered.push_back(word.GetRect(_view->Size()));
}

void AmbervineZoneMenu::Arrange() {
  AmbervineMenu::Arrange();
  // Later screens of the same zone stop here, since the first one places them in StandBeside.
  if (!_isOpen || FirstOfZone() != this) return;
  if (IsWide()) return StandBeside();
  if (std::exchange(_stands, false) && _corners) _corners->Object().SetActive(false);
}

void AmbervineZoneMenu::MakeWayFor(const std::string& zoneId, AmbervineUISystem& system) {
  auto open = system.MenusStack();
  auto isOfOther = [&](const Ref<Menu>& menu) {
    auto* other = dynamic_cast<AmbervineZoneMenu*>(menu.Get());
    return other && !other->HaveThisZoneIDAssigned(zoneId);
  };
  // Goes from the top down. isFromOther looks at this menu and all below it, so what was opened
  // over another zone's screen goes along with it. With a popup, zone X and a second popup stacked
  // in that order, opening zone Y in a narrow window hides the second popup and X but keeps the
  // first; a wide window hides that too, unless it must be answered.
  for (auto menu = open.rbegin(); menu != open.rend(); ++menu) {
    if (!*menu) continue;
    auto* other = dynamic_cast<AmbervineZoneMenu*>(menu->Get());
    bool isOfZone = other && other->HaveThisZoneIDAssigned(zoneId);
    bool isWide = (*menu)->IsWide();
    if (isWide && isOfZone) return;  // so is all below it
    bool isFromOther = std::any_of(menu, open.rend(), isOfOther);
    bool makesWay = !isOfZone && (isWide || isFromOther) && !(*menu)->MustBeAnswered();
    if (!makesWay || !(*menu)->IsVisible()) continue;
    // Set before hiding, because PreHide reads it and then doesn't slide the camera back under the
    // new screen.
    if (other) other->_isReplaced = true;
    system.HideAtOnce(**menu);
  }
}

void AmbervineZoneMenu::PreHide() {
  AmbervineMenu::PreHide();
  _above.StopShining();
  HideWhatWillStand();
  if (AmbervineZoneMenu* below = BelowThis()) return below->_above.Show(*below);
  if (!_above.ZoomBack() && !_isReplaced) _camera->SlideBack();
}

AmbervineZoneMenu* AmbervineZoneMenu::FirstOfZone() const {
  for (const auto& menu : _uiSystem->MenusStack()) {
    auto* other = dynamic_cast<AmbervineZoneMenu*>(menu.Get());
    if (other && other->HaveThisZoneIDAssigned(ZoneId())) return other;
  }
  return nullptr;
}

AmbervineZoneMenu* AmbervineZoneMenu::BelowThis() const {
  // Unlike FirstOfZone it skips itself and hidden screens, as PreHide hands the camera to the one
  // it finds.
  for (const auto& menu : _uiSystem->MenusStack()) {
    auto* other = dynamic_cast<AmbervineZoneMenu*>(menu.Get());
    if (other && other != this && other->IsVisible() && other->HaveThisZoneIDAssigned(ZoneId())) {
      return other;
    }
  }
  return nullptr;
}

void AmbervineZoneMenu::TickInternal(float deltaTime) {
  AmbervineMenu::TickInternal(deltaTime);
  _above.Follow(*this);
}

void AmbervineZoneMenu::OnZoneBuildFinished(const std::string& zoneId, const std::string&) {
  if (!HaveThisZoneIDAssigned(zoneId)) return;
  _above.Show(*this);
  if (_stands) ShowCorners();
  _notices->DismissAll([&](const Notice& notice) {
    return notice.sourceId == zoneId && notice.eventType == "BuildFinished";
  });
}

}  // namespace ambervine::ui
