#pragma once

#include <string>

#include "ui/kit/button.h"
#include "ui/menus/screen.h"

namespace ambervine::ui {

class AmbervineUISystem;

/// A screen of the game. It hides the main menu, which is back when the last one has closed. What
/// of the header stays over it is said in the constructor.
class AmbervineMenu : public Screen {
 public:
  virtual bool IgnoreHeader() const { return _ignoreHeader; }
  virtual bool ShowHeader() const { return _showHeader; }
  virtual bool ShowHeaderWater() const { return _showHeader && _showHeaderWater; }
  virtual bool ShowHeaderEnergy() const { return _showHeader && _showHeaderEnergy; }
  virtual bool ShowHeaderWarehouse() const { return _showHeader && _showHeaderWarehouse; }
  virtual bool ShowExpensesList() const { return _showHeader && _showExpensesList; }
  /// It closes when a guide waits for the player at something that it covers.
  bool GivesWay() const { return _givesWay; }
  /// Called while it is open.
  virtual void OnMoneyUpdated() {}
  // What is heard as it comes and goes; without a name, nothing.
  virtual std::string SoundOfShow() const { return "PopupOpen"; }
  virtual std::string SoundOfHide() const { return "PopupClose"; }
  /// Those below a sheet would only peep out. Popups have a shade instead, through which they are
  /// seen.
  virtual bool StandsAlone() const;
  virtual void SetCovered(bool isCovered);

 protected:
  /// What darkens all around a popup. A tap on it does what the back key does.
  BackgroundButton& AddShade();
  /// The button with a cross, which closes the screen.
  TextButton& AddCross(Widget& sheet);
  void DisposeInternal() override;
  void SubscribeToCommonEvents() override;
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void PreShow() override;
  void GainFocusInternal() override;

  Ref<Button> _closeButtonAlt;  // does what the back key does
  bool _showHeader = false;
  bool _ignoreHeader = false;  // stays as it is
  bool _showHeaderWater = false, _showHeaderEnergy = false, _showHeaderWarehouse = false;
  bool _showExpensesList = false;
  bool _givesWay = false;
  Inject<AmbervineUISystem> _uiSystem;

 private:
  void LiftHeader();

  Ref<Button> _shade;
  Inject<Clock> _clock;
  bool _isCovered = false;
};

}  // namespace ambervine::ui
