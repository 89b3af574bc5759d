/*
 * Turns the settings record into the two option objects that the help centre takes, one for its
 * installation and one for each screen it shows. Both are built afresh from the members at every
 * call, so a changed setting counts from the next call on. The key, the domain and the app ids are
 * in neither object.
 */
#include "core/support/support_settings.h"

#include <utility>

#include "engine/records/fields.h"

namespace ambervine::core {

// Lists the members by name for the record. A new option needs its member, an entry here and an
// entry in one of the two maps below.
RECORD_FIELDS(CustomerSupportSettings, _apiKey, _domainName, _appIdAndroid, _appIdIos,
              callbackObjectName, enableInAppNotification, enableDefaultFallbackLanguage,
              disableEntryExitAnimations, enableInboxPolling, enableLogging,
              enableAutomaticThemeSwitching, disableErrorReporting, screenOrientation,
              supportedFileFormats, enableContactUs, gotoConversationAfterContactUs, requireEmail,
              hideNameAndEmail, enableFullPrivacy, showSearchOnNewConversation,
              showConversationResolutionQuestion, enableTypingIndicator, showConversationInfoScreen)

namespace {

// A template because it serves two enums, the yes-or-no one and the contact options.
template <class E>
Value SupportWord(E option) {
  // Gives the name and not the number: yes becomes the text "yes", although its value is 0.
  return std::string(NameOf(option));
}

}  // namespace

Value CustomerSupportSettings::MapInstallConfig() const {
  // Copies the texts into a list value; the default settings give a list with the one entry
  // "token".
  Value::List formats(supportedFileFormats.begin(), supportedFileFormats.end());
  // screenOrientation is the exception among the enums and goes as its number: portrait is sent as
  // 1, unspecified as -1.
  return Value::Object{
      {"enableInAppNotification", SupportWord(enableInAppNotification)},
      {"enableDefaultFallbackLanguage", SupportWord(enableDefaultFallbackLanguage)},
      {"disableEntryExitAnimations", SupportWord(disableEntryExitAnimations)},
      {"enableInboxPolling", SupportWord(enableInboxPolling)},
      {"enableLogging", SupportWord(enableLogging)},
      {"enableAutomaticThemeSwitching", SupportWord(enableAutomaticThemeSwitching)},
      {"disableErrorReporting", SupportWord(disableErrorReporting)},
      {"screenOrientation", static_cast<int>(screenOrientation)},
      {"supportedFileFormats", std::move(formats)},
  };
}

Value CustomerSupportSettings::MapApiConfig() const {
  // enableContactUs has four possible words, for instance "after_viewing_faqs"; the other options
  // here are "yes" or "no".
  return Value::Object{
      {"enableContactUs", SupportWord(enableContactUs)},
      {"gotoConversationAfterContactUs", SupportWord(gotoConversationAfterContactUs)},
      {"requireEmail", SupportWord(requireEmail)},
      {"hideNameAndEmail", SupportWord(hideNameAndEmail)},
      {"enableFullPrivacy", SupportWord(enableFullPrivacy)},
      {"showSearchOnNewConversation", SupportWord(showSearchOnNewConversation)},
      {"showConversationResolutionQuestion", SupportWord(showConversationResolutionQuestion)},
      {"enableTypingIndicator", SupportWord(enableTypingIndicator)},
      {"showConversationInfoScreen", SupportWord(showConversationInfoScreen)},
  };
}

}  // namespace ambervine::core
