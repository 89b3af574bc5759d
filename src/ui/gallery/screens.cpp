/*
 * Registers the general screens of the gallery: the header, the main menu, start and login,
 * settings and popups. Each entry is a name and an action that fills a fresh screen by hand, since
 * no controllers run here. The same type appears under several names when it has several states.
 * Actions run long after AddGeneralScreens has returned, so they own copies of what they need, and
 * they ask Gallery::Amount only then, which lets huge numbers be switched on between two screens.
 */
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "kernel/server/error_codes.h"
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/menus/loading_curtain.h"
#include "ui/pointers/hand_pointer.h"
#include "ui/popups/generic_popups.h"
#include "ui/popups/gif_popup.h"
#include "ui/popups/map_clip.h"
#include "ui/popups/staff_missing_popup.h"
#include "ui/popups/tooltip.h"
#include "ui/settings/settings_menu.h"
#include "ui/shop/shop_ui_models.h"
#include "ui/startup/consent.h"
#include "ui/startup/popups.h"
#include "ui/startup/splash_intro.h"
#include "ui/startup/splash_screen.h"
#include "ui/welcome/welcome_menu.h"

namespace ambervine::ui {

namespace {

void FillHeader(AmbervineHeader& header) {
  // Money, gems and tokens follow hasHugeNumbers. The bars below keep ordinary values, such as 17
  // of 35.
  header.money.value.text = Gallery::Amount("2,457,400");
  header.gems.value.text = Gallery::hasHugeNumbers ? "88,888,888" : "50";
  header.tokens.value.text = Gallery::hasHugeNumbers ? "888,888" : "12";
  header.builders.value.text = "1/2";
  header.energy.SetValues(17, 35);
  header.water.SetValues(48, 120);
  header.warehouse.SetValues(112, 180);
  // Whatever opacity the header starts with, the sample can be seen in full.
  header.Object().GetElementGroup()->opacity = 1;
}

void FillMainMenu(AmbervineMainMenu& menu) {
  // The number is the button's badge: 4 is a count, and -1 is the value that a festival's end uses
  // for its "!".
  const std::pair<const char*, int> buttons[] = {
      {"video", 1},  {"event", 0},    {"chests", 0}, {"settings", 0}, {"staff", 0}, {"orders", 4},
      {"quests", 2}, {"research", 0}, {"shop", 0},   {"stations", 0}, {"build", -1}};
  for (const auto& [name, badge] : buttons) menu.ShowButton(name, true, badge);
  // The video button's progress has a second value, the research button's doesn't, so both forms
  // are on one picture.
  menu.GetButton("video").SetProgress(HudButton::Progress{0.4f, 5});
  menu.GetButton("research").SetProgress(HudButton::Progress{0.6f});
  menu.ShowExpense("money", 1200, "Salaries");
  menu.ShowResearchDone({"ANY", "flask", "Almacén inteligente"});
}

void ShowTags(AmbervineMainMenu& menu) {
  // One model serves the list of running effects and ShowEffect below, so both tell the same time
  // and share. Its text has a colour mark inside, as real texts can.
  VipEffectTimerUIModel kitchen{
      "KITCHEN", "pan", "Your kitchen works <color=leafDeep>50%</color> faster", "3m 15s", 0.6f};
  // The entries differ on purpose in what they carry: the one for money ends after its amount, so
  // that its flag, share and last picture keep their defaults, and the crops' effect has neither
  // text nor time.
  menu.ShowTags({{"VIDEO_TOKENS", "microscope", "microscope", "12", true, 0.5f, "present"},
                 {"VIDEO_FISH", "salmon", "clock", "4<size=75%>m</size> 30<size=75%>s</size>", true,
                  0.3f, "hourglass"},
                 {"VIDEO_CROP", "seedling", "clock", "5m", true, 0.3f, "hourglass"},
                 {"BOOST_KITCHEN_VIP", "pan", "clock", "5m", true, 0.9f, "present"},
                 {"VIDEO_WATER", "drop", "drop", Gallery::Amount("120"), true, 0.7f, "🎬"},
                 {"VIDEO_MONEY", "money_bag", "coin", Gallery::Amount("2.1K")}},
                {kitchen, {"CROPS", "seedling", "", "", 0.3f, "GreenBar"}},
                {{"", "forbidden"},
                 {"BASKET", "basket", "", 18000, "basket_sale"},
                 {"LANTERN", "paper_lantern", "-30%", 100800, "lantern_sale"}});
  menu.ShowEffect(kitchen);
}

}  // namespace

void AddGeneralScreens(Gallery& gallery) {
  gallery.Add<AmbervineHeader>("header", FillHeader);
  gallery.Add<AmbervineMainMenu>("main-menu", FillMainMenu);
  gallery.Add<AmbervineMainMenu>("main-menu-offers", ShowTags);
  for (const auto& [name, look] :
       {std::pair("splash-intro", ""), std::pair("splash-intro-coast", "CoastIntro"),
        std::pair("splash-intro-festival", "FestivalIntro")}) {
    // The look is captured by value. The list of pairs is gone when the action runs, but the
    // literal that the pointer leads to stays.
    gallery.Add<SplashIntro>(name, [look](SplashIntro& intro) {
      intro.Wear(look);
      // Puts the intro at a fixed moment, so that its picture doesn't show the very beginning.
      intro.StandAt(1.5f);
    });
  }
  gallery.Add<LoadingCurtain>("loading",
                              [](LoadingCurtain& curtain) { curtain.SetCity("PELLAVY_02"); });
  gallery.Add<SplashScreen>("splash-screen", [](SplashScreen& screen) {
    screen.Fill("Clients who wait too long leave without paying.", "482 913", "Version 1.4.0");
    screen.SetProgress(0.4f);
  });
  gallery.Add<SplashScreen>("splash-download", [](SplashScreen& screen) {
    screen.Fill("Clients who wait too long leave without paying.", "482 913", "Version 1.4.0");
    // The same screen as above, but with a download's text where the other has its progress.
    screen.ShowDownload("Downloading: Boxes-Android : 20480");
  });
  // In the first, 7260 of 14400 seconds have passed and the limit can still grow to 28800. In the
  // second, 90000 seconds are far beyond a limit that is already the highest.
  const std::pair<const char*, WelcomeUIModel> times[] = {
      {"welcome", {.timeElapsed = 7260, .timeLimit = 14400, .maxTimeLimit = 28800}},
      {"welcome-late", {.timeElapsed = 90000, .timeLimit = 28800, .maxTimeLimit = 28800}}};
  for (const auto& [name, model] : times) {
    // The model is copied into the action, as the array lives only until this function ends.
    gallery.Add<WelcomeMenu>(name, [model](WelcomeMenu& menu) {
      menu.Fill(Gallery::Amount("12.5K"), true);
      menu.away.Fill(model);
      // The offer is filled only while there is a longer limit to gain: 14400 is below 28800, so
      // "welcome" has it and "welcome-late" doesn't.
      if (model.timeLimit < model.maxTimeLimit) menu.offer.Fill({.price = "4,99 €"});
    });
  }
  // A plain number and a named code go through the same SetData, which picks the texts.
  gallery.Add<LoginErrorPopup>("login-error", [](LoginErrorPopup& popup) { popup.SetData(7); });
  gallery.Add<LoginErrorPopup>("login-unknown", [](LoginErrorPopup& popup) {
    popup.SetData(kernel::ErrorCodes::UnableToLoadUser);
  });
  gallery.Add<NewVersionPopup>("new-version");
  gallery.Add<IdfaConfirmationMenu>("tracking", [](IdfaConfirmationMenu& menu) {
    menu.SetText(
        "Your device wants you to know: advertisers would like to see which adverts "
        "brought you here.");
  });
  gallery.Add<ConnectionErrorPopup>("connection-error", [](ConnectionErrorPopup& popup) {
    popup.title.text = "No connection";
    popup.text.text = "The game can't reach its server.";
    popup.code.text = "Code 12";
    popup.accept.Set("", "OK");
  });
  gallery.Add<WaitingResponsePopup>("waiting");
  gallery.Add<SettingsMenu>("settings", [](SettingsMenu& menu) {
    menu.Fill({.hasSounds = false, .isSignedIn = true, .playerId = "482 913", .version = "1.4.0"});
  });
  gallery.Add<SettingsMenu>("settings-desktop", [](SettingsMenu& menu) {
    // What isn't named keeps the model's default, so this one differs from the entry above by the
    // three parts that are switched off.
    menu.Fill({.hasAccount = false,
               .hasStore = false,
               .hasHelp = false,
               .playerId = "482 913",
               .version = "1.4.0"});
  });
  gallery.Add<OneButtonGenericPopup>("one-button-popup", [](OneButtonGenericPopup& popup) {
    popup.SetData("Heads up!", "Your player number is copied. Paste it when you write to us.",
                  "OK");
  });
  gallery.Add<TwoButtonsGenericPopup>("two-buttons-popup", [](TwoButtonsGenericPopup& popup) {
    popup.title.text = "Leaving?";
    popup.text.text = "We keep cooking until you are back.";
    popup.accept.Set("", "Yes");
    popup.decline.Set("", "No");
  });
  gallery.Add<TwoButtonsGenericPopup>("journey", [](TwoButtonsGenericPopup& popup) {
    // This sample takes its sentence from the game's texts and fills in two amounts, first the
    // fixed one, then the one that can be huge. The texts are looked up when the popup is shown.
    const auto& texts = popup.Object().GetScene().Services().Get<Texts>();
    popup.title.text = "Pellavy";
    popup.text.text = core::StringExtensions::Fill(texts.Get("UI_MOVE_TO_CITY", "UI"), "50,000",
                                                   Gallery::Amount("2,457,400"));
    popup.accept.Set("", "Go");
    popup.decline.Set("", "Stay");
  });
  gallery.Add<StaffMissingPopup>("staff-missing", [](StaffMissingPopup& popup) {
    popup.Fill("dish_nigiri_sake", "Nigiri counter");
  });
  gallery.Add<Tooltip>("tooltip", [](Tooltip& tooltip) {
    tooltip.Show("Builders are free again when something is finished.", {500, 300});
    // Comes after Show, so that it replaces whatever local place the text was given there.
    tooltip.text.Object().SetLocal({});
  });
  gallery.Add<GifPopup>("gif-popup", [](GifPopup& popup) {
    // The clip has to be in the popup before it opens.
    popup.content.Add<MapClip>("clip");
    // The opening movement is ended at once, so the popup stands open from the first frame.
    popup.Show().Complete();
  });
  gallery.Add<HandPointer>(
      "pointer", [](HandPointer& pointer) { pointer.ShowScreenPointer(pointer, {}, false, {}); });
}

}  // namespace ambervine::ui
