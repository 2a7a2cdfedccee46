/*
 * Prepares a web folder and a download folder for each test, and drives the client from its intro
 * to the home screen. The constructor fills the web folder with links to the shipped files and
 * reads their version list into `published`; Publish() changes that list and writes it out anew.
 * Start() and Enter() both move the client on and wait, so a test can look at the screen as soon
 * as they return.
 */
#include "tests/boot/StartTest.h"

#include <fstream>

#include "boot/Content.h"
#include "boot/patch/BundleKeeper.h"
#include "engine/base/Checksum.h"
#include "engine/base/Format.h"
#include "engine/device/BundleWriter.h"
#include "framework/AppState.h"
#include "framework/Application.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"

namespace fs = std::filesystem;

StartTest::StartTest() {
    fs::create_directory(folder / "web");
    for (auto& file : fs::directory_iterator(Content::Folder()))
        fs::create_symlink(file, folder / "web" / file.path().filename());
    std::ifstream versions(folder / "web/Versions.txt");
    // Kept in memory so that Publish() can write the whole list again with one entry changed.
    published = BundleStore::ReadVersions(std::string(std::istreambuf_iterator<char>(versions), {})).value();
    sandbox.web.SetFolder(folder / "web");
    BundleKeeper::Instance()->SetFolders(Content::Folder(), folder / "downloads");
    PlayerPrefManager::Setting_BundlesBase = UserVersion_kr::bundleVersion;
    PlayerPrefManager::Setting_DownloadStartCount = 1;
    Frames();
}

void StartTest::Start() {
    // Has to come first: AwaitPlayer() also stops at a client that is shutting down, so a mark
    // left from the last run would end the wait at once.
    UtilFunction::SetShuttingDown(false);
    UtilFunction::GameReStart(true);
    Seconds(1);
    AwaitPlayer();
}

// Returns at whichever of these comes first, or when the client shuts down, without telling which.
// The caller has to check where it is.
void StartTest::AwaitPlayer() {
    auto isAsked = [&] {
        for (const char* part : {"Popups/Notice", "Popups/Region", "AgreeAllButton", "GuestButton",
                                 "TouchButton", "OpTypedPopup"})
            if (IsShown(part)) return true;
        Seconds(0.2f);
        return UtilFunction::isShuttingDown();
    };
    Until(isAsked, 120);
    Seconds(0.6f);
}

void StartTest::Enter() {
    if (IsShown("AgreeAllButton")) {
        for (const char* button : {"AgreeAllButton", "GuestButton", "ZiVuriPopup_SystemDesc/OkButton"}) {
            Tap(button);
            Seconds(3);
        }
    }
    Seconds(1);
    Tap("TouchButton");
    Until([&] {
        // Checked on each round of the wait, because the bar might lie over the title for just a
        // moment.
        EXPECT_FALSE(IsAtLogin() && SSSceneManager::CheckActiveMenu()) << "the top bar lies over the title";
        return SSSceneManager::IsSceneActive("ZiVuriScreen02");
    });
    Seconds(2);
    EXPECT_FALSE(IsAtLogin());
}

std::string StartTest::Notice() {
    return IsShown("Popups/Notice") ? Text("Notice/TextContent1") : "";
}

void StartTest::WriteOnServer(const std::string& file, const std::string& bytes) {
    // The file may be a link to a shipped one, and writing through it would change the original.
    // Removing a file that isn't there does no harm.
    fs::remove(folder / "web" / file);
    std::ofstream(folder / "web" / file, std::ios::binary) << bytes;
}

void StartTest::Publish(const std::string& bundle, const std::string& bytes) {
    WriteOnServer(bundle, bytes);
    std::erase_if(published, [&](auto& known) { return known.name == bundle; });
    // The checksum serves as the version too, so other bytes get another version and the same
    // bytes keep theirs. The entry goes to the end, where `published.back()` finds it.
    published.push_back({bundle, Crc32(bytes), Crc32(bytes), static_cast<uint32_t>(bytes.size())});
    std::string list;
    for (auto& [name, version, crc, size] : published)
        list += (list.empty() ? "{" : ",{") +
                Format(R"("bundleName":"{0}","version":{1},"crc":{2},"size":{3})", name, version, crc, size) +
                "}";
    WriteOnServer("Versions.txt", R"({"bundles":[)" + list + "]}");
}

// The caption goes into the JSON as it is, so it must not contain quotes or backslashes.
std::string StartTest::TextsThatSay(const std::string& caption) {
    Ptr<Bundle> shipped = Bundle::Open(Content::Folder() + "/resmessagedata");
    BundleWriter writer;
    for (auto& entry : shipped->Entries()) {
        std::string table = Inflate(shipped->ReadText(entry.name), 1 << 26).value();
        if (size_t row = table.find("\"Loading_Caption\""); row != table.npos) {
            // Replaces the opening quote, which turns the key into "OldLoading_Caption". The new
            // row, put in front of the first one, is then the only one with that key.
            table.replace(row, 1, "\"Old");
            table.insert(table.find('[') + 1,
                         R"({"StringKey":"Loading_Caption","English":")" + caption + "\"},");
        }
        EXPECT_TRUE(writer.Add(std::string(entry.name), entry.kind, Deflate(table)));
    }
    return BytesOf(writer);
}

std::string StartTest::BytesOf(const BundleWriter& writer) {
    std::vector<std::byte> bytes = writer.Bytes();
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::vector<std::string> StartTest::Downloads() const {
    std::vector<std::string> names;
    // With an error code the iterator of a missing folder is simply empty instead of throwing, so
    // no folder means no downloads.
    std::error_code none;
    // The stem drops the last extension: "name.5" gives "name", but an unfinished "name.5.new"
    // gives "name.5" and so stands out.
    for (auto& file : fs::directory_iterator(folder / "downloads", none)) names.push_back(file.path().stem());
    std::ranges::sort(names);
    return names;
}
