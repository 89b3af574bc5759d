/*
 * Checks the link between the game and a support service. Start installs the customer support with
 * a domain, the user and the push messages; a test that wants a support SDK binds one before. With
 * it, calls and messages are passed on and noted in order; without it, the help page of the domain
 * is opened, or nothing if there is no domain.
 */
#include "core/support/customer_support.h"

#include <gtest/gtest.h>

#include "core/startup/push_messaging_controller.h"
#include "core/support/support_sdk.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/user/user_model.h"

namespace ambervine::core {
namespace {

/// Writes down what it is told.
struct SupportNotes final : ISupportSdk {
  // One text for all calls, each on its own line, so that a comparison also checks their order.
  std::string notes;
  void Install(const std::string& key, const std::string& domain, const std::string& appId,
               const Value& config) override {
    notes += "install " + key + " " + domain + " " + appId + " " + ToJson(config) + "\n";
  }
  void Login(const User& user) override { notes += user.identifier + "=" + user.name + "\n"; }
  void RegisterPushToken(const std::string& token) override { notes += "token " + token + "\n"; }
  void HandlePush(const Value& data) override { notes += "push " + ToJson(data) + "\n"; }
  void ShowConversation(const Value& config) override { notes += "talk " + ToJson(config) + "\n"; }
  void ShowFAQs(const Value&) override { notes += "answers\n"; }
  void ShowFAQSection(const std::string& section, const Value&) override {
    notes += "answers on " + section + "\n";
  }
  // Push messages must carry this origin to be handed to the SDK.
  std::string PushOrigin() const override { return "helpers"; }
};

// What Install notes down for the values used in Start. The line break stands in a literal of its
// own, because a raw string would keep the backslash as it is.
constexpr const char* kInstalled =
    R"(install secret help.example app {"enableInAppNotification":"yes",)"
    R"("enableDefaultFallbackLanguage":"yes","disableEntryExitAnimations":"no",)"
    R"("enableInboxPolling":"no","enableLogging":"yes","enableAutomaticThemeSwitching":"yes",)"
    R"("disableErrorReporting":"no","screenOrientation":1,"supportedFileFormats":["token"]})"
    "\n";

struct CustomerSupport : testing::Test {
  // Binds the user and the messages before the services start, since the SDK is installed and the
  // user logged in during the start.
  void Start(const char* domain) {
    engine.Services().Install(CustomerSupportCoreInstaller{
        {._apiKey = "secret", ._domainName = domain, ._appIdAndroid = "app"}});
    engine.Services().Instance(user);
    engine.Services().Instance(push);
    engine.Services().Start();
  }
  auto& Provider() { return engine.Services().Get<IHelpSystem>(); }

  Engine engine;
  kernel::UserModel user;
  IPushMessaging push;
  SupportNotes sdk;
};

TEST_F(CustomerSupport, KnowsWhoAsks) {
  engine.Services().Instance<ISupportSdk>(sdk);
  // Must be set before Start, whose login uses the id as the name too.
  user.id_user = "u1";
  Start("help.example");
  // No push token is stored yet, so no line for one follows.
  EXPECT_EQ(sdk.notes, std::string(kInstalled) + "u1=u1\n");
  EXPECT_TRUE(Provider().IsThere());

  // Changes the token and the user after the start, to show that both are read afresh when help is
  // opened.
  engine.preferences.SetText("last_token", "t1");
  user.id_user = "u2";
  // Each request for help first installs, logs in and registers the token again, and then shows
  // what was asked for.
  const std::string known = std::string(kInstalled) + "u2=u2\ntoken t1\n";
  auto expect = [&](const std::string& shown) {
    EXPECT_EQ(sdk.notes, known + shown);
    // Starts the next comparison from an empty record.
    sdk.notes.clear();
  };
  sdk.notes.clear();
  Provider().ShowFAQS();
  expect("answers\n");
  // The variant with a section is called on the concrete class, hence the cast.
  dynamic_cast<CustomerSupportProvider&>(Provider()).ShowFAQS("water");
  expect("answers on water\n");
  Provider().ShowConversation();
  expect(R"(talk {"enableContactUs":"after_viewing_faqs","gotoConversationAfterContactUs":"no",)"
         R"("requireEmail":"no","hideNameAndEmail":"no","enableFullPrivacy":"no",)"
         R"("showSearchOnNewConversation":"no","showConversationResolutionQuestion":"yes",)"
         R"("enableTypingIndicator":"yes","showConversationInfoScreen":"yes"})"
         "\n");
}

TEST_F(CustomerSupport, GetsOnlyItsOwnMessages) {
  engine.Services().Instance<ISupportSdk>(sdk);
  Start("help.example");
  // Drops what the start has noted, so that just the messages remain.
  sdk.notes.clear();
  push.onToken.Notify("t2");
  // Has no origin at all and is ignored, like the next one with a foreign origin; the third is
  // passed on.
  push.onMessage.Notify(Value::Object{{"text", "Hello"}});
  push.onMessage.Notify(Value::Object{{"origin", "others"}, {"text", "Hello"}});
  push.onMessage.Notify(Value::Object{{"origin", "helpers"}, {"text", "Hello"}});
  EXPECT_EQ(sdk.notes, "token t2\npush {\"origin\":\"helpers\",\"text\":\"Hello\"}\n");
}

TEST_F(CustomerSupport, OpensThePageOfItsDomainAndTellsNoKey) {
  LogCapture log;
  // No SDK was bound, so the web page takes its place.
  Start("help.example");
  Provider().ShowFAQS();
  // A single entry with exactly this text shows that the key given to Start is not logged.
  ASSERT_EQ(log.Entries().size(), 1);
  EXPECT_EQ(log.Entries()[0].message, "Opening https://help.example");
}

TEST_F(CustomerSupport, IsNotThereWithoutADomain) {
  LogCapture log;
  Start("");
  EXPECT_FALSE(Provider().IsThere());
  // Opening help without a domain does nothing and logs nothing.
  Provider().ShowFAQS();
  EXPECT_TRUE(log.Entries().empty());
}

}  // namespace
}  // namespace ambervine::core
