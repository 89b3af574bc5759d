/*
 * Lays out the settings as a sheet with a title, a card of three switches, a box of buttons and a
 * foot. The parts are public so that a controller can listen to them, while what they show comes
 * in through Fill.
 */
#pragma once

#include "ui/kit/controls.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// Something that can be switched on and off.
class SettingLine final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  // Must be declared before the labels, which are added to it: members are initialised in the
  // order of their declaration.
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& detail = words.Add<Label>("detail");
  Toggle& toggle = Add<Toggle>("toggle");
  void Set(std::string picture, std::string itsName, std::string itsDetail = {});
};

class SettingsMenu final : public AmbervineMenu {
 public:
  // Plain values, so that the menu needs no audio, store or account service of its own.
  struct Model {
    bool hasMusic = true, hasSounds = true, isSignedIn = false;
    bool hasAccount = true, hasStore = true, hasHelp = true;  // what isn't there isn't shown
    std::string playerId, version;
  };
  SettingsMenu();
  void Fill(const Model& model);

  // Comes before all that is added to it, for the same reason as the words of a line.
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Box& card = sheet.Add<Box>("card");
  SettingLine& music = card.Add<SettingLine>("music");
  SettingLine& sound = card.Add<SettingLine>("sound");
  SettingLine& account = card.Add<SettingLine>("account");
  Box& buttons = sheet.Add<Box>("buttons");
  TextButton& restore = buttons.Add<TextButton>("restore");
  TextButton& help = buttons.Add<TextButton>("help");
  Box& foot = sheet.Add<Box>("foot");
  TextButton& player = foot.Add<TextButton>("player");
  Label& version = foot.Add<Label>("version");
  TextButton& close = AddCross(sheet);

 private:
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
