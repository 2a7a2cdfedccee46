/*
 * Starts the client against a web folder that each test can alter, and checks which bundles it
 * fetches, which texts it then shows and in which notice a failed start ends. A test usually puts
 * files on the server, calls Start(), answers the notice through Confirm() or ExpectEndWith(), and
 * then looks at Caption(), Downloads() or LoadedBundles. Publish() also updates the version list
 * while WriteOnServer() leaves it alone, so calling the second after the first makes the list and
 * the file disagree. Several tests start more than once, because what the first start stored
 * decides what the next one has to do.
 */
#include <malloc.h>

#include <fstream>

#include "boot/Content.h"
#include "boot/intro/IntroRegion.h"
#include "boot/intro/ZiVuriIntro.h"
#include "boot/patch/BundleKeeper.h"
#include "data/LoadedBundles.h"
#include "data/ResManagerMessage.h"
#include "data/UICacheTexture.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Calendar.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/BundleWriter.h"
#include "engine/draw/Picture.h"
#include "engine/screen/Image.h"
#include "engine/screen/Screens.h"
#include "framework/Application.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "net/requests/account/Options.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/BannerData.h"
#include "state/account/LobbyStore.h"
#include "state/account/OptionData.h"
#include "state/account/SystemLanguage.h"
#include "tests/boot/StartTest.h"
#include "util/ServerStatus.h"

namespace {

using Names = std::vector<std::string>;

class Patching : public StartTest {
protected:
    /// The start has ended in that notice, and its button ends the client.
    void ExpectEndWith(const std::string& words) {
        // The notice is read before its button is tapped, since Notice() gives an empty text once
        // the popup has gone.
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
    /// Where the bundle that was published last grows while it is downloaded.
    std::filesystem::path UnfinishedFile() const {
        // The folder is created here because a test may need to put something into it before the
        // client has downloaded anything. The name is built from the last entry of `published`, so
        // Publish() has to come first.
        std::filesystem::create_directories(folder / "downloads");
        return folder / "downloads" / Format("{0}.{1}.new", published.back().name, published.back().version);
    }
    static std::string BundleOfNothing() { return BytesOf(BundleWriter()); }
    static std::string Caption() { return ResManagerMessage::GetMsg("Loading_Caption"); }
};

// Restarts in three pairs of region and language, and expects the same account with its texts in
// the new language each time. Objects of the previous run must be gone, and the heap must not grow
// from restart to restart.
TEST_F(Patching, ANewPlayerDownloadsNothingAndFindsHisCharacterAfterEachRestart) {
    Start();
    Enter();
    EXPECT_EQ(Downloads(), Names());
    int character = UserData::CSN;
    std::vector<size_t> heap;
    for (auto [region, language, name] :
         {std::tuple{"jp", "Korean", "보린"}, {"gl", "English", "Borin"}, {"kr", "Korean", "보린"}}) {
        // Taken before the restart and tested after it: it has to turn empty, or the old table has
        // outlived its run.
        Ref<DataHero_HeroBase> old = DataHero_HeroBase::Instance();
        OptionData wanted = *UserData::sOptionData;
        wanted.Language = LanguageCode(language);  // the account's counts at the login
        NetworkManager::SendPacket_Option(wanted);
        AwaitReply();
        UtilFunction::Set_Region_Server(region);
        PlayerPrefManager::Setting_Language = language;
        Start();
        Enter();
        EXPECT_FALSE(old);
        EXPECT_EQ(DataHero_HeroBase::Instance()->GetResource(1101)->excelData.name, name);
        EXPECT_EQ(UserData::CSN, character);
        // Bytes in use according to the C library. The bound below is 1,048,576 bytes above the
        // first value, and a smaller heap passes too.
        heap.push_back(mallinfo2().uordblks);
    }
    constexpr size_t LEEWAY = 1 << 20;  // bytes; the first and the last run are in one language
    EXPECT_LT(heap.back(), heap.front() + LEEWAY);
}

TEST_F(Patching, OnlyTheChangedBundleIsFetchedAndOnlyOnce) {
    Publish("resmessagedata", TextsThatSay("First"));
    Start();
    Confirm();
    EXPECT_EQ(Caption(), "First");
    EXPECT_EQ(Downloads(), Names{"resmessagedata"});
    // The version list still describes the first file, so a client that relies on its stored copy
    // doesn't notice the change. One that fetched again would get bytes that don't match the list.
    WriteOnServer("resmessagedata", "nobody asks for it again");
    Start();
    EXPECT_TRUE(IsAtLogin());
    EXPECT_EQ(Caption(), "First");
}

// Two kinds of damage: one flipped bit, which leaves the size right so that only the content can
// give it away, and a file cut to half its length. In both cases the start has to end in the
// notice, leave nothing in the download folder and keep the bundle that was loaded before.
TEST_F(Patching, ABundleThatDoesNotArriveWholeIsNeverUsed) {
    const std::string good = TextsThatSay("New");
    std::string flipped = good;
    flipped[good.size() / 2] ^= 1;
    BundleKeeper::Instance()->MaxTryCount = 3;
    for (const std::string& bad : {flipped, good.substr(0, good.size() / 2)}) {
        Publish("resmessagedata", good);
        // Has to follow Publish(), which writes the good bytes and lists their checksum and size;
        // this swaps the file and leaves the list as it is.
        WriteOnServer("resmessagedata", bad);
        Ptr<Bundle> inUse = LoadedBundles::Find("resmessagedata");
        Start();
        Confirm();
        ExpectEndWith("[Download_error]");
        EXPECT_EQ(Downloads(), Names());
        EXPECT_EQ(LoadedBundles::Find("resmessagedata"), inUse);
    }
}

// Builds a program folder out of links in which one bundle is damaged, while the server keeps the
// good one. Confirm() isn't called, because this repair reaches the login without a question.
TEST_F(Patching, WhatIsDamagedBesideTheProgramIsFetchedOnce) {
    namespace fs = std::filesystem;
    fs::path program = folder / "program";
    fs::create_directory(program);
    for (auto& file : fs::directory_iterator(Content::Folder()))
        fs::create_symlink(file, program / file.path().filename());
    std::ifstream good(program / "resmessagedata", std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(good), {});
    bytes[bytes.size() / 2] ^= 1;
    // The link has to go before the write. Opening it for output would follow it and overwrite the
    // shipped bundle itself.
    fs::remove(program / "resmessagedata");
    std::ofstream(program / "resmessagedata", std::ios::binary) << bytes;
    BundleKeeper::Instance()->SetFolders(program, folder / "downloads");
    for (int start = 1; start <= 2; ++start) {
        Start();
        EXPECT_TRUE(IsAtLogin());
        EXPECT_EQ(Downloads(), Names{"resmessagedata"});
        EXPECT_TRUE(LoadedBundles::Find("resmessagedata")->Path().starts_with(folder.path));
        // From here on the server has no usable copy, so the second start succeeds only with what
        // the first one stored.
        WriteOnServer("resmessagedata", "nobody asks for it again");
    }
    log.clear();
}

TEST_F(Patching, AStalledDownloadBeginsAnew) {
    Publish("resmessagedata", TextsThatSay("New"));
    Start();
    // Port 0 lets the system pick a free one. The socket listens but sends nothing, so a download
    // from it hangs instead of failing at once.
    Socket silent = Socket::Listen(0);
    // Changed after Start() and before the tap, so the version list has already come from the real
    // folder and just the bundle meets the silent server.
    BundleKeeper::Instance()->_bundlesBaseUrlWeb = Format("http://127.0.0.1:{0}", silent.Port());
    Tap("Notice/OkButton");
    Seconds(1);
    EXPECT_TRUE(IsShown("Download/Percent"));
    // Changed while the download still hangs. The new caption below shows that a later attempt
    // went elsewhere and finished.
    BundleKeeper::Instance()->_bundlesBaseUrlWeb = "";
    AwaitPlayer();
    EXPECT_EQ(Caption(), "New");
    log.clear();
}

TEST_F(Patching, AFullDiskEndsInTheNoticeAndTheNextStartRecovers) {
    Publish("resmessagedata", TextsThatSay("New"));
    // On Linux each write to /dev/full fails as if the disk had no space left. With the link in
    // the place of the unfinished file, the download runs into that error.
    std::filesystem::create_symlink("/dev/full", UnfinishedFile());
    Start();
    Confirm();
    ExpectEndWith("no room on this device");
    // The link must be gone as well. If it stayed, the next download would write into it and fail
    // in the same way.
    EXPECT_EQ(Downloads(), Names());
    Start();
    Confirm();
    EXPECT_EQ(Caption(), "New");
}

TEST_F(Patching, WhatAKilledClientLeftIsNotTakenForTheBundle) {
    const std::string bundle = TextsThatSay("New");
    Publish("resmessagedata", bundle);
    // Half of the right bytes under the unfinished name, as if the client had been ended in the
    // middle of a download.
    std::ofstream(UnfinishedFile(), std::ios::binary) << bundle.substr(0, bundle.size() / 2);
    Start();
    Confirm();
    EXPECT_EQ(Caption(), "New");
    // This also shows that the unfinished file is gone: Downloads() strips one extension, so a
    // leftover would be listed with its version still in the name.
    EXPECT_EQ(Downloads(), Names{"resmessagedata"});
}

TEST_F(Patching, OneLoaderAmongManyThatFailsHoldsTheStart) {
    const std::string bundle = TextsThatSay("New");
    Publish("resmessagedata", bundle);
    Start();
    Confirm();
    // Damaged on the device, where only opening it tells, and gone from the server.
    std::filesystem::path stored = UnfinishedFile().replace_extension();
    std::filesystem::remove(stored);
    // As long as the real bundle, so a comparison of sizes finds nothing wrong.
    std::ofstream(stored, std::ios::binary) << std::string(bundle.size(), 'x');
    WriteOnServer("resmessagedata", "");
    BundleKeeper::Instance()->MaxTryCount = 2;
    Start();
    Seconds(5);
    ExpectEndWith("[Download_error]");

    Socket silent = Socket::Listen(0);
    // Now the server accepts connections and stays silent. The start has to give up by itself
    // within the limit below instead of waiting on.
    sandbox.status->bundlesBaseWeb_kr = Format("http://127.0.0.1:{0}", silent.Port());
    double from = Clock::RealTime();
    Start();
    ExpectEndWith("[Download_error]");
    EXPECT_LT(Clock::RealTime() - from, 30) << "the title stands there without a word";
}

// The first start is in the region the fixture leaves set and must reach the login without a
// question. After the change to "jp" the panel appears, and the third start must not show it
// again.
TEST_F(Patching, AVoicePackIsOfferedOnceAndNotInKorea) {
    Publish("audiovoice01_jp", BundleOfNothing());
    Start();
    EXPECT_TRUE(IsAtLogin());
    UtilFunction::Set_Region_Server("jp");
    Start();
    // Both choices are tapped in turn; the download that follows shows that the later one counts.
    Tap("VoicePanel/none");
    Tap("VoicePanel/jp");
    Confirm();
    EXPECT_EQ(Downloads(), Names{"audiovoice01_jp"});
    Start();
    EXPECT_TRUE(IsAtLogin());
    EXPECT_TRUE(LoadedBundles::Find("audiovoice01_jp"));
}

TEST_F(Patching, TheIntrosOwnScenesAreReplacedUnderIt) {
    BundleWriter writer;
    Ptr<Bundle> shipped = LoadedBundles::Find("scenes");
    for (auto& entry : shipped->Entries()) {
        std::string text(shipped->ReadText(entry.name));
        // The offset 6 is the length of `name="`, so the insertion lands at the start of the
        // value: name="AgreeButton" becomes name="NewAgreeButton". Other entries are copied with
        // their text unchanged.
        if (size_t place = text.find("name=\"AgreeButton\""); entry.name.ends_with("ZiVuriPopup_EULA.xml"))
            text.insert(place + 6, "New");
        EXPECT_TRUE(writer.Add(std::string(entry.name), entry.kind, text));
    }
    Publish("scenes", BytesOf(writer));
    Start();
    Confirm();
    // The new name can only come from the downloaded scenes, so the intro has been built again
    // from them during the same start.
    EXPECT_TRUE(IsShown("NewAgreeButton"));
    Enter();
}

// The width serves as the mark of a picture: the server first has one of 48 pixels, then one of 50
// under the same file name. The kept picture must stay in use until the setting is changed.
TEST_F(Patching, ABannerComesFromTheServersFolderAndIsKeptUnlessThatIsSwitchedOff) {
    std::filesystem::create_directory(folder / "web/Banner");
    auto publish = [&](int width) {
        std::vector<uint8_t> png = Picture(width, 16).EncodePng();
        WriteOnServer("Banner/fair.png", {png.begin(), png.end()});
    };
    auto isShown = [](int width) {
        return std::ranges::any_of(
            ZiVuriLobbyMenu::Instance()->GetObject().FindAllIn<Image>(),
            [=](auto& image) { return image->GetSprite() && image->GetSprite()->texture->Width() == width; });
    };
    auto showAnew = [] {
        auto& banners = UserData::lBannerDatas->Datas;
        // The list is replaced by one fresh copy of its first banner, so there has to be at least
        // one already.
        banners = {New<BannerData>(*banners[0])};
        banners[0]->sImage = "fair.png";
        ZiVuriLobbyMenu::Instance()->ShowBanner();
    };
    publish(48);
    Start();
    Enter();
    // Keeps the stored pictures inside the test's own folder.
    UICacheTexture::Open(folder / "pictures");
    showAnew();
    Until([&] { return isShown(48); });

    publish(50);
    showAnew();
    // A second in which a client that asked the server again could have shown the new picture.
    Seconds(1);
    EXPECT_FALSE(isShown(50));
    auto mode = DataMain_Config::Instance()->FindResource("c_banner_sprite");
    auto& config = const_cast<DataMain_Config::Row&>(mode->excelData);
    // Set for the four regions at once, so the result doesn't depend on the current one.
    config.config_kr = config.config_jp = config.config_tw = config.config_gl = 1;
    showAnew();
    Until([&] { return isShown(50); });
}

TEST_F(Patching, AllBundlesCanBeLetGo) {
    Start();
    // Without this the check for emptiness after the unloading would prove nothing.
    ASSERT_FALSE(BundleKeeper::Instance()->BundleVersionData.empty());
    Names open = Content::Names();
    BundleKeeper::Instance()->UnloadAllVersions();
    EXPECT_TRUE(BundleKeeper::Instance()->BundleVersionData.empty());
    for (auto& name : open) EXPECT_FALSE(LoadedBundles::Find(name)) << name;
    // The loaded bundles are reached through static calls and not through the fixture, so they are
    // opened again for whatever runs next.
    Content::OpenBundles();
}

TEST_F(Patching, AChosenRegionBringsItsLanguage) {
    Socket silent = Socket::Listen(0);  // so that the intro stays
    UtilFunction::ChosenWebBase() = Format("http://127.0.0.1:{0}", silent.Port());
    PlayerPrefManager::Setting_Language = "Korean";
    // Start() would go on waiting for a screen that asks the player something, but this server
    // gives no answer. Hence the restart and a fixed wait.
    UtilFunction::GameReStart(true);
    Seconds(3);
    ZiVuriIntro::Instance()->GetObject().FindIn<IntroRegion>()->OpenPopup_RegionServer();
    Frames(2);
    Tap("Regions/gl");
    Tap("Region/OkButton");
    EXPECT_FALSE(IsShown("Popups/Region"));
    EXPECT_EQ(UtilFunction::Region_Server(), "gl");
    EXPECT_EQ(PlayerPrefManager::Setting_Language.Get(), "English");
}

// The state is the same in each round, and the times alone decide. With a notice time of 7200
// seconds, a beginning in 3 hours is too far off, one in 1 hour is announced, and one that lasted
// from 2 hours ago to 1 hour ago is over.
TEST_F(Patching, AMaintenanceIsAnnouncedShortlyBeforeAndForgottenAfterwards) {
    auto inHours = [](int hours) {
        // The device's time is divided by 1000 to get seconds before the hours are added. The "Z"
        // marks the text as UTC, so the device's time zone doesn't shift it.
        return FormatTime("yyyy-MM-dd HH:mm:ss",
                          DateTime::FromSeconds(Clock::DeviceTime() / 1000 + hours * 3600)) +
               "Z";
    };
    GameServerDataStatus& status = *sandbox.status;
    status.serverStatus = ServerState::MAINTENANCE;
    status.noticeTime = 2 * 3600;
    for (auto [begins, isAnnounced] : {std::pair{3, false}, {1, true}, {-2, false}}) {
        status.checktimeFrom = inHours(begins);
        status.checktimeTo = inHours(begins + 1);
        Start();
        EXPECT_EQ(Notice().find("soon") != std::string::npos, isAnnounced) << begins;
        if (isAnnounced) Confirm();
        EXPECT_TRUE(IsAtLogin()) << begins;
    }
    log.clear();
}

TEST_F(Patching, ATesterPlaysWhileTheServersAreClosed) {
    sandbox.status->serverStatus = ServerState::MAINTENANCE;
    // An end this far away keeps the maintenance running whenever the test is executed.
    sandbox.status->checktimeTo = "2999-06-01 00:00";
    Start();
    Tap("DebugButton");
    AwaitPlayer();
    EXPECT_EQ(int{UtilFunction::retServerStatus}, ServerState::MAINTENANCE);
    Enter();
    EXPECT_EQ(int{UtilFunction::retServerStatus}, ServerState::OPEN);
    log.clear();
}

TEST_F(Patching, ABundleNameThatClimbsIsRefused) {
    // Joined to a folder, this name would lead to its parent. The list itself is well formed, so
    // it is the name that ends the start.
    WriteOnServer("Versions.txt", R"({"bundles":[{"bundleName":"../x","version":1,"crc":1,"size":1}]})");
    Start();
    ExpectEndWith("[Versions.txt]");
}

// Two failures that must not be confused: a list that arrives but can't be read sends the player
// to the store, while a server that can't be reached ends in the general download error.
TEST_F(Patching, AVersionFileThatIsGoneAsksForAnUpdateAndALineThatIsGoneDoesNot) {
    WriteOnServer("Versions.txt", "{");
    Start();
    ExpectEndWith("store. [Versions.txt]");
    Socket absent = Socket::Hold(0);
    sandbox.status->bundlesBaseWeb_kr = Format("http://127.0.0.1:{0}", absent.Port());
    Start();
    ExpectEndWith("[Download_error]");
}

TEST_F(Patching, AStatusFileThatIsAbsentSlowOrNonsenseEndsInTheNotice) {
    // A page that isn't JSON, JSON that breaks off, a state of -3, and a time that is no time.
    // They all have to end in the same notice.
    for (const char* text : {"<html>404</html>", "{\"minVersion\": ", R"({"minVersion":1,"serverStatus":-3})",
                             R"({"minVersion":1,"serverStatus":1,"checktimeTo":"soon"})"}) {
        sandbox.web.SetPage("/gameserver_android.txt", [=] { return text; });
        Start();
        ExpectEndWith("[CheckServer]");
    }
    // Declared outside the loop so that both ports stay taken for as long as the client is sent to
    // them.
    Socket silent = Socket::Listen(0), absent = Socket::Hold(0);
    for (int port : {silent.Port(), absent.Port()}) {
        UtilFunction::ChosenWebBase() = Format("http://127.0.0.1:{0}", port);
        Start();
        ExpectEndWith("[CheckServer]");
    }
}

TEST_F(Patching, ClosedServersSayWhy) {
    constexpr int BUILD = UserVersion_kr::buildCount;
    // The first three rows have a build that suffices, so the state decides; the last one demands
    // one build more than this client has. In the notice, {1} becomes the end of the closure,
    // which gives "Back at 2999". A brace that isn't closed is shown as it was written.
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
    // Of this text the notice shows just "3.0" in its brackets.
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
