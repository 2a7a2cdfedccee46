

#include "engine/base/Log.h"
#include "engine/draw/Picture.h"
#include "framework/DownloadLog.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/sdk/ParamBuilder.h"
#include "framework/sdk/PropertyBuilder.h"
#include "tests/Client.h"

namespace {

/// Writes down what the stand-in is asked.
struct WatchedFacade : LPFacade {
    // Keeps the arguments before passing the call on; the next call overwrites them, so a test
    // must read them at once.
    LPValue Call(const std::string& method, const Arguments& arguments) override {
        last = arguments;
        return LPFacade::Call(method, arguments);
    }
    // Throws if there is no such argument or if it is not a string, which fails the test instead
    // of hiding the mismatch.
    std::string Text(size_t place) const { return std::get<std::string>(last.at(place)); }
    Arguments last;
};

class SdkBridge : public Client {
protected:
    SdkBridge() { sdk.lpFacade = facade; }

    Ptr<WatchedFacade> facade = New<WatchedFacade>();
    LPPlugController& sdk = *LPPlugController::Instance();
    std::string heard;
    // A plus marks a success and a minus a failure, so "-a|b+c" reads as a failure with "a|b"
    // followed by a success with "c".
    LPEventHandler handler{[this](auto& param) { heard += "+" + param; },
                           [this](auto& param) { heard += "-" + param; }};
};

TEST_F(SdkBridge, AnAnswerReachesItsHandlerOnce) {
    sdk.LoginByGlobalGuest(handler);
    std::string key = facade->Text(0);
    // The first message uses up the key, so the second finds no handler. Text after the second bar
    // stays whole, which is why "a|b" keeps its bar. "main" reaches the login handler without a
    // key; the others get nowhere, and the last has no text part at all.
    for (const std::string& message :
         {key + "|onLoginFail|a|b", key + "|onLogin|again", std::string("main|onLogin|c"),
          std::string("main|onLogout|d"), std::string("|onLogin|e"), std::string("main|onLogin")})
        sdk.OnEvent(message);
    EXPECT_EQ(heard, "-a|b+c");
    EXPECT_TRUE(log.back().starts_with("LPListener parse error"));
    log.clear();
}

TEST_F(SdkBridge, PiecesAreJoinedInTheirOrder) {
    sdk.GetPushGroup(handler);
    // A piece is its number, the total and its text. The second piece comes first and keeps its
    // text "b|" against the repeat; 3 of 2 and "x" are refused. Piece 1 completes the set and
    // gives "a" + "b|". The three refused ones leave a log line each.
    for (const char* piece : {"2|2|b|", "2|2|again", "3|2|beyond", "x|2|", "1|2|a"})
        sdk.OnEvent2(facade->Text(0) + "|onPushGroup|" + piece);
    EXPECT_EQ(heard, "+ab|");
    EXPECT_EQ(std::exchange(log, {}).size(), 3u);
}

TEST_F(SdkBridge, TheStandInAnswersEveryOperation) {
    using enum Constants::Android::Permission;
    int answers = 0;
    LPEventHandler count{[&](auto&) { ++answers; }, {}};
    sdk.GrantPermissions({CAMERA, GET_ACCOUNTS}, count);
    // Place 0 holds the answer's key, so the operation's own arguments begin at place 1.
    EXPECT_EQ(facade->Text(1), "android.permission.CAMERA:android.permission.GET_ACCOUNTS");
    // Returns the permissions that are missing, not those that are held.
    EXPECT_EQ(sdk.HasPermissions({SEND_SMS, CAMERA}), std::vector{SEND_SMS});
    sdk.SetPushGroup("group", "locale", count);
    EXPECT_EQ(facade->Text(1), "locale");
    sdk.CheckPublisherPolicy(LPText(), count);
    // An empty text is not passed on, which leaves the key alone.
    EXPECT_EQ(facade->last.size(), 1u);
    sdk.LoginByGamePlayIdGuest(count);
    sdk.LoginByGamePlayIdGuest_QTX(count);
    EXPECT_FALSE(sdk.LoginByGamePlayIdGuestCache(count).empty());
    sdk.LogoutWithGooglePlay(count);
    sdk.CheckOldMember("name", "password", count);
    sdk.ConflictCheck("FB", "1", count);
    sdk.CheckInspection();
    sdk.OpenTermsAndPolicy();
    sdk.LogoutByProviderSNS();
    sdk.SetPublisherPolicy(true);
    sdk.LogTrackingEvent("a", "b");
    EXPECT_TRUE(sdk.OpenCustomerCenter() && sdk.CheckNetworkStatus() > 0 && !sdk.GetAdvertisingID().empty());
    EXPECT_THROW(sdk.PushPublish("", "", count), std::logic_error);
    // Nothing has answered yet, although nine operations were given the counter: answers come with
    // later frames, never inside the call. PushPublish threw and adds none.
    EXPECT_EQ(answers, 0);
    Frames(2);
    EXPECT_EQ(answers, 9);
}

TEST_F(SdkBridge, PropertiesTravelInOrderAndTheirSecretsStayOutOfTheLog) {
    // The order of the text is the builder's own: use_imei is set first and comes last. Numbers
    // that were not set appear as 0 and a false is written out, while the empty nickname and the
    // NONE platform are left out.
    std::string properties = PropertyBuilder(7, "KEY", "SECRET")
                                 .AndroidUseImei(true)
                                 .ExternalNickname("")
                                 .ShareUdid(false)
                                 .ExternalPlatformCode(Constants::PlatformCode::NONE)
                                 .WsaAppVersion("1")
                                 .ToJSON();
    EXPECT_EQ(
        properties,
        R"({"app_id":7,"app_key":"KEY","app_secret":"SECRET","share_udid":false,"target_server":0,"log_level":0,)"
        R"("android_target_market":0,"android_screen_orientation":0,"android_csboard_orientation":0,"use_imei":true})");
    // The receiver writes into this test's string, so it has to be removed before the test ends.
    int receiver = Log::AddReceiver([&](Log::Level, const std::string& line) { heard += line; });
    sdk.Initialize(properties);
    Log::RemoveReceiver(receiver);
    // The search minds upper and lower case: the name "app_key" may appear in the log, its value
    // "KEY" may not. The facade still gets the full text.
    EXPECT_TRUE(heard.find("app_id") != heard.npos && heard.find("KEY") == heard.npos &&
                heard.find("SECRET") == heard.npos);
    EXPECT_EQ(facade->Text(0), properties);
    EXPECT_EQ(LPUtils::ArrangeJSON("[1,{}]"), "[\n   1,\n   {\n      \n   }\n]");
}

TEST_F(SdkBridge, ParametersHaveTheirForms) {
    EXPECT_TRUE(LPParams().ToDictionary().empty());
    // Empty device and locale fall back to IPHONE and KR. The three switches each have their own
    // word for true: "True", "1" and "Y".
    EXPECT_EQ(ParamBuilder("1", "", "")
                  .LPFriendOnly(true)
                  .AppFriendOnly(true)
                  .Allow(true)
                  .Score(5)
                  .ItemTitle("x")
                  .Build(),
              (LPParams::Dictionary{{"app_id", "1"},
                                    {"device_cd", "IPHONE"},
                                    {"locale", "KR"},
                                    {"allow", "True"},
                                    {"app_friend_only", "1"},
                                    {"lp_friend_only", "Y"},
                                    {"score", "5"}}));
    Picture scaled = LPPlugController::ScaleTexture(Picture(1000, 800), 500, 200);
    EXPECT_EQ(scaled.pixels.size(), 300u * 200 * 4);
}

TEST_F(SdkBridge, ABatchOfDownloadsWithAFailureIsReportedAsFailed) {
    using enum VaskDownloadType;
    // The failed try and the file that was at hand do not count for size or speed: 600 + 400 =
    // 1,000 in 0.25 + 0.25 s makes 2000.00. "a" is named once despite its two tries, and its
    // failure outweighs the Complete given to Finish.
    UtilFunction::Vask_SendDownloadLog_Start(2, 1000);
    UtilFunction::Vask_SendDownloadLog_Add(Fail, "a", 600, 9, true);
    UtilFunction::Vask_SendDownloadLog_Add(Complete, "a", 600, 0.25f, true);
    UtilFunction::Vask_SendDownloadLog_Add(Complete, "at hand", 7, 1, false);
    UtilFunction::Vask_SendDownloadLog_Add(Complete, "b", 400, 0.25f, true);
    UtilFunction::Vask_SendDownloadLog_Finish(Complete);
    for (const char* name : {"status", "file_name", "failed_file", "file_size", "speed"})
        heard += JSON::TextAt(facade->Text(4), name).value() + "|";
    EXPECT_EQ(heard, "2|a,b|a|         1,000|       2000.00|");
}

}  // namespace
