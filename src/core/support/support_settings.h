/*
 * Holds the options of the help centre with their defaults, as a record that can be read from
 * settings. Options are enums whose names are registered beside them, since the names themselves
 * are passed on as text. Two methods sort the options into those for installing and those for
 * showing screens.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/records/record.h"
#include "engine/records/value.h"

namespace ambervine::core {

// The names are what the help centre reads.
enum class SUPPORT_SETTINGS_YES_NO { yes = 0, no = 1 };
// The order is the reverse of a bool: yes is 0 and no is 1. Compare with the names and never test
// the number.
ENUM_NAMES(SUPPORT_SETTINGS_YES_NO, yes, no);

enum class SUPPORT_SETTINGS_CONTACT_US_OPTIONS {
  always = 0,
  never = 1,
  after_viewing_faqs = 2,
  after_marking_answer_unhelpful = 3
};
// Renaming an entry changes the text that is sent, so names here follow the receiver and not the
// code style.
ENUM_NAMES(SUPPORT_SETTINGS_CONTACT_US_OPTIONS, always, never, after_viewing_faqs,
           after_marking_answer_unhelpful);

// Here the numbers matter as well, because the installation options carry them instead of the
// names.
enum class SUPPORT_SETTINGS_SCREEN_ORIENTATION {
  SCREEN_ORIENTATION_UNSPECIFIED = -1,
  SCREEN_ORIENTATION_LANDSCAPE = 0,
  SCREEN_ORIENTATION_PORTRAIT = 1
};
ENUM_NAMES(SUPPORT_SETTINGS_SCREEN_ORIENTATION, SCREEN_ORIENTATION_UNSPECIFIED,
           SCREEN_ORIENTATION_LANDSCAPE, SCREEN_ORIENTATION_PORTRAIT);

/// `content/settings/support.json`: the help centre of a deployment. Without a domain there is
/// none. The key is nobody else's business: it reaches no log.
struct CustomerSupportSettings {
  using YesNo = SUPPORT_SETTINGS_YES_NO;

  // An empty _domainName switches the help off as a whole: IsThere reports false.
  std::string _apiKey, _domainName, _appIdAndroid, _appIdIos;
  std::string callbackObjectName;

  // How it is installed.
  YesNo enableInAppNotification = YesNo::yes;
  YesNo enableDefaultFallbackLanguage = YesNo::yes;
  // Worded as a switch for turning off, so no keeps the animations. disableErrorReporting works
  // the same way.
  YesNo disableEntryExitAnimations = YesNo::no;
  YesNo enableInboxPolling = YesNo::no;
  YesNo enableLogging = YesNo::yes;
  YesNo enableAutomaticThemeSwitching = YesNo::yes;
  YesNo disableErrorReporting = YesNo::no;
  SUPPORT_SETTINGS_SCREEN_ORIENTATION screenOrientation =
      SUPPORT_SETTINGS_SCREEN_ORIENTATION::SCREEN_ORIENTATION_PORTRAIT;
  std::vector<std::string> supportedFileFormats{"token"};

  // What its screens show.
  SUPPORT_SETTINGS_CONTACT_US_OPTIONS enableContactUs =
      SUPPORT_SETTINGS_CONTACT_US_OPTIONS::after_viewing_faqs;
  YesNo gotoConversationAfterContactUs = YesNo::no;
  YesNo requireEmail = YesNo::no;
  YesNo hideNameAndEmail = YesNo::no;
  YesNo enableFullPrivacy = YesNo::no;
  YesNo showSearchOnNewConversation = YesNo::no;
  YesNo showConversationResolutionQuestion = YesNo::yes;
  YesNo enableTypingIndicator = YesNo::yes;
  YesNo showConversationInfoScreen = YesNo::yes;

  Value MapInstallConfig() const;
  // Passed along with each conversation or list of questions that is opened, unlike the
  // installation options.
  Value MapApiConfig() const;
};
RECORD(CustomerSupportSettings);

}  // namespace ambervine::core
