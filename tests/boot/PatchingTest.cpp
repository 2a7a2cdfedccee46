#include "boot/patch/BundleKeeper.h"
#include "data/LoadedBundles.h"
#include "data/ResManagerMessage.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/screen/Screens.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "net/requests/account/Options.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "state/account/SystemLanguage.h"
#include "tests/boot/StartTest.h"

namespace {

using Names = std::vector<std::string>;

class Patching : public StartTest {
protected:
    /// The start has ended in that notice, and its button ends the client.
    void ExpectEndWith(const std::string& words) {
        EXPECT_NE(Notice().find(words), std::string::npos) << Notice();
        Tap("Notice/OkButton");
        EXPECT_TRUE(Screens::IsQuitAsked());
        EXPECT_FALSE(IsAtLogin());
        log.clear();
    }
    void Confirm() {
        Tap("Notice/OkButton");
        AwaitPlayer();
    }
    static std::string Caption() { return ResManagerMessage::GetMsg("Loading_Caption"); }
};

TEST_F(Patching, ANewPlayerDownloadsNothingAndFindsHisCharacterAfterEachRestart) {
    Start();
    Enter();
    EXPECT_EQ(Downloads(), Names());
    int character = UserData::CSN;
    for (auto [region, language, name] :
         {std::tuple{"jp", "Korean", "보린"}, {"gl", "English", "Borin"}, {"kr", "Korean", "보린"}}) {
        Ref<DataHero_HeroBase> old = DataHero_HeroBase::Instance();
        UserData::sOptionData->Language = LanguageCode(language);  // the account's counts at the login
        NetworkManager::SendPacket_Option();
        AwaitReply();
        UtilFunction::Set_Region_Server(region);
        PlayerPrefManager::Setting_Language = language;
        Start();
        Enter();
        EXPECT_FALSE(old);
        EXPECT_EQ(DataHero_HeroBase::Instance()->GetResource(1101)->excelData.name, name);
        EXPECT_EQ(UserData::CSN, character);
    }
}

TEST_F(Patching, OnlyTheChangedBundleIsFetchedAndOnlyOnce) {
    Publish("resmessagedata", TextsThatSay("First"));
    Start();
    Confirm();
    EXPECT_EQ(Caption(), "First");
    EXPECT_EQ(Downloads(), Names{"resmessagedata"});
    WriteOnServer("resmessagedata", "nobody asks for it again");
    Start();
    EXPECT_TRUE(IsAtLogin());
    EXPECT_EQ(Caption(), "First");
}

TEST_F(Patching, ABundleThatDoesNotArriveWholeIsNeverUsed) {
    const std::string good = TextsThatSay("New");
    std::string flipped = good;
    flipped[good.size() / 2] ^= 1;
    BundleKeeper::Instance()->MaxTryCount = 3;
    for (const std::string& bad : {flipped, good.substr(0, good.size() / 2)}) {
        Publish("resmessagedata", good);
        WriteOnServer("resmessagedata", bad);
        Ptr<Bundle> inUse = LoadedBundles::Find("resmessagedata");
        Start();
        Confirm();
        ExpectEndWith("[Download_error]");
        EXPECT_EQ(Downloads(), Names());
        EXPECT_EQ(LoadedBundles::Find("resmessagedata"), inUse);
    }
}

TEST_F(Patching, AStalledDownloadBeginsAnew) {
    Publish("resmessagedata", TextsThatSay("New"));
    Start();
    Socket silent = Socket::Listen(0);
    BundleKeeper::Instance()->_bundlesBaseUrlWeb = Format("http://127.0.0.1:{0}", silent.Port());
    Tap("Notice/OkButton");
    Seconds(1);
    EXPECT_TRUE(IsShown("Download/Percent"));
    BundleKeeper::Instance()->_bundlesBaseUrlWeb = "";
    AwaitPlayer();
    EXPECT_EQ(Caption(), "New");
    log.clear();
}

TEST_F(Patching, ABundleNameThatClimbsIsRefused) {
    WriteOnServer("Versions.txt", R"({"bundles":[{"bundleName":"../x","version":1,"crc":1,"size":1}]})");
    Start();
    ExpectEndWith("[Versions.txt]");
}

TEST_F(Patching, AStatusFileThatIsAbsentSlowOrNonsenseEndsInTheNotice) {
    for (const char* text : {"<html>404</html>", "{\"minVersion\": ", R"({"minVersion":1,"serverStatus":-3})",
                             R"({"minVersion":1,"serverStatus":1,"checktimeTo":"soon"})"}) {
        sandbox.web.SetPage("/gameserver_android.txt", [=] { return text; });
        Start();
        ExpectEndWith("[CheckServer]");
    }
    Socket silent = Socket::Listen(0), absent = Socket::Hold(0);
    for (int port : {silent.Port(), absent.Port()}) {
        UtilFunction::ChosenWebBase() = Format("http://127.0.0.1:{0}", port);
        Start();
        ExpectEndWith("[CheckServer]");
    }
}

TEST_F(Patching, ClosedServersSayWhy) {
    constexpr int BUILD = UserVersion_kr::buildCount;
    const struct {
        int serverStatus, minVersion;
        const char *noticeString, *words;
    } cases[] = {{1, BUILD, "", "being maintained"},
                 {12, BUILD, "Back at {1}", "Back at 2999"},
                 {12, BUILD, "Back {soon", "Back {soon"},
                 {0, BUILD + 1, "", "store. [3.0]"}};
    GameServerDataStatus& status = *sandbox.status;
    status.checktimeFrom = "2001-01-01T00:00:00+09:00";
    status.checktimeTo = "2999-06-01 00:00";
    status.checkVersion = "3.0 and later";
    for (auto& row : cases) {
        status.serverStatus = row.serverStatus;
        status.minVersion = row.minVersion;
        status.noticeString = row.noticeString;
        Start();
        ExpectEndWith(row.words);
    }
}

}  // namespace
