
/*
 * Checks the small helpers for reset times, server time, texts, numbers, colours, stored settings,
 * regions and languages, and the developers' file. Most tests are tables of cases run through one
 * function. The time tests first put a fixed moment on the clock with At, because the helpers read
 * the current time themselves. Others write a setting and read it back through another function,
 * which pins the key and the stored form as well as the value.
 */
#include <filesystem>
#include <fstream>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Settings.h"
#include "engine/device/Device.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "state/UserData.h"
#include "tests/TempFolder.h"
#include "tests/framework/ScenesUnderTest.h"

using namespace UtilFunction;

namespace {

class Helpers : public ScenesUnderTest {
protected:
    /// Puts the server's clock on that moment.
    void At(const char* time) {
        Clock::SetTestDate(ParseTime(time)->Seconds());
        // Without a difference the server's clock equals the test date; a test that wants the two
        // apart sets the difference after At.
        Clock::SetServerDifference(0);
    }
    static std::string Text(int seconds) {
        return FormatTime("yyyy-MM-dd HH:mm:ss", DateTime::FromSeconds(seconds));
    }
};

// Times here are UTC, so midnight falls at 15:00 for kr, at 16:00 for tw and at 00:00 for gl.
// Weeks begin on Monday: 2026-03-01 15:00 is already Monday in Korea, so the next weekly reset is
// a full week later, on 03-08. A moment exactly on a reset counts as after it.
TEST_F(Helpers, ResetsComeAtMidnightOfTheRegion) {
    struct Case {
        const char *region, *now, *day, *week, *month;
    };
    const Case cases[] = {
        {"kr", "2026-03-01 14:59:59", "2026-03-01 15:00:00", "2026-03-01 15:00:00",
         "2026-03-31 15:00:00"},  // Sunday
        {"kr", "2026-03-01 15:00:00", "2026-03-02 15:00:00", "2026-03-08 15:00:00",
         "2026-03-31 15:00:00"},  // Monday
        {"tw", "2026-12-31 16:00:00", "2027-01-01 16:00:00", "2027-01-03 16:00:00", "2027-01-31 16:00:00"},
        {"gl", "2026-12-31 16:00:00", "2027-01-01 00:00:00", "2027-01-04 00:00:00", "2027-01-01 00:00:00"},
    };
    for (const Case& c : cases) {
        Set_Region_Server(c.region);
        At(c.now);
        EXPECT_EQ(Text(GetDailyInitTime()), c.day) << c.now;
        EXPECT_EQ(Text(GetWeeklyInitTime()), c.week) << c.now;
        EXPECT_EQ(Text(GetMonthlyInitTime()), c.month) << c.now;
    }
    Set_Region_Server("jp");
    At("2026-03-01 14:58:00");
    Clock::SetServerDifference(90);  // the server is ahead of the device
    // The server's clock reads 14:58:00 + 90 s = 14:59:30, which leaves 30 seconds to midnight.
    // GetMidnightRemainTime shows one second less at the same moment.
    EXPECT_EQ(GetRemainTime(GetDailyInitTime()), 30);
    EXPECT_EQ(GetMidnightRemainTime(), "00:00:29");
}

// The shop closes at the midnight that ends its last month: 05-31 15:00 UTC is the start of June
// nine hours ahead. Once the months are over, the result is the start of the current month
// instead. Months 11 to 2 run over the new year, so December looks to the next year's February and
// January to its own.
TEST_F(Helpers, AShopOfSomeMonthsEndsAfterTheLastOne) {
    struct Case {
        const char* now;
        int start, end;
        const char* closes;
    };
    const Case cases[] = {
        {"2026-04-10 00:00:00", 3, 5, "2026-05-31 15:00:00"},
        {"2026-07-10 00:00:00", 3, 5, "2026-06-30 15:00:00"},  // past
        {"2026-12-10 00:00:00", 11, 2, "2027-02-28 15:00:00"},
        {"2027-01-10 00:00:00", 11, 2, "2027-02-28 15:00:00"},
    };
    for (const Case& c : cases) {
        At(c.now);
        EXPECT_EQ(Text(GetTimeLimitShopEndTime(c.start, c.end)), c.closes) << c.now;
    }
}

TEST_F(Helpers, ASecondDifferenceTurnsTheServersDatesIntoOurs) {
    At("2026-03-01 12:00:00");
    SetUserDebugCode(DebugCode_Log);
    // The difference is our time minus the server's: 12:00 - 10:30 = 5400 s. The conversion to
    // local time adds it and the one to server time subtracts it, so 01:00 on New Year's Day
    // becomes 23:30 of the year before.
    EXPECT_EQ(Set_ServerTime({2026, 3, 1, 10, 30, 0}), 5400);
    EXPECT_TRUE(Logged("*** Warning ***** Set_ServerTime() , Server_TimeDiff=5400"));
    EXPECT_EQ(ConvertTime_LocalToServer({2026, 1, 1, 1, 0, 0}), (DateTime{2025, 12, 31, 23, 30, 0}));
    EXPECT_EQ(ConvertTime_ServerToLocal({2025, 12, 31, 23, 30, 0}), (DateTime{2026, 1, 1, 1, 0, 0}));
    // An empty date stands for yesterday's midnight, and the difference is still added: 00:00 +
    // 5400 s = 01:30.
    EXPECT_EQ(ConvertTime_ServerToLocal({}), (DateTime{2026, 2, 28, 1, 30, 0}));  // never set: yesterday
    // The difference plays no part here: 11:00 is measured against our 12:00, and a moment in the
    // past gives a negative number.
    EXPECT_EQ(GetRemainTime(DateTime{2026, 3, 1, 11, 0, 0}), -3600);
}

TEST_F(Helpers, RemainingAndPassedTimesHaveTheirLargestUnit) {
    // Hours don't wrap into days, and a negative time is shown as zero.
    EXPECT_EQ(GetRemainTimeNumberStr(26 * 3600 + 3 * 60 + 4), "26:03:04");
    EXPECT_EQ(GetRemainTimeNumberStr(-5), "00:00:00");
    EXPECT_EQ(GetRemainTimeNumberShortStr(26 * 3600 + 3 * 60 + 4), "26:03");
    EXPECT_EQ(GetRemainTimeStr24(3725), "01:02:05");
    // Without tables a text shows as its key.
    EXPECT_EQ(GetRemainTimeStr24(90000), "20326");
    EXPECT_EQ(GetRemainTimeStr(-7200), "20327");
    EXPECT_EQ(GetRemainTimeStr(60), "20328");
    EXPECT_EQ(GetRemainTimeStr(std::nan("")), "20329");
    // 3599 and 86399 are the last seconds before a full hour and a full day, so they still get the
    // smaller unit.
    EXPECT_EQ(GetLastTimeStr(3599), "20104");
    EXPECT_EQ(GetLastTimeStr(86399), "20105");
}

// The same text runs under several types to show where they differ: type 6 takes Latin, digits and
// Han but refuses Hangul beside them, while type 7 takes all four. An empty text fails type 1.
// Type 8 wants lower case, and something on both sides of each dot.
TEST_F(Helpers, TextsAreCheckedByTheirCharacters) {
    struct Case {
        const char* text;
        int type;
        bool matches;
    };
    const Case cases[] = {
        {"", 1, false},         {"123", 1, true},       {"12a", 1, false},      {"가힣", 3, true},
        {"a1가", 4, false},     {"a1가", 5, true},      {"a1一", 6, true},      {"a1一가", 6, false},
        {"a1一가", 7, true},    {"一龥", 9, true},      {"x", 10, false},       {"a@b", 8, true},
        {"a.b-c@d.e", 8, true}, {"a..b@d.e", 8, false}, {"a@d.", 8, false},     {"A@d.e", 8, false},
        {"@d.e", 8, false},     {"a_b@d_.e", 8, false}, {"a\nb@d.e", 8, false},
    };
    for (const Case& c : cases) EXPECT_EQ(IsRegexMatch(c.text, c.type), c.matches) << c.text << " " << c.type;
    // Takes no longer for a text that would send a backtracking search through all its ways to part it.
    EXPECT_FALSE(IsRegexMatch(std::string(100000, 'a') + "!!", 8));

    // Punctuation and an emoji alone don't make a name; one Thai letter beside the punctuation is
    // enough.
    EXPECT_FALSE(isRegexMatchName("!?😀"));
    EXPECT_TRUE(isRegexMatchName("!ก"));
}

TEST_F(Helpers, NumbersAndColours) {
    EXPECT_EQ(GetNumberComma(-1234), "-1,234");
    EXPECT_EQ(GetNumberComma(0), "0");
    EXPECT_EQ(GetSignNumberComma(1234567, true), "+1,234,567");
    EXPECT_EQ(GetSignNumberComma(1234, false), "-1,234");
    // The text is in the order red, green, blue, alpha, while FromBytes has red in its lowest
    // byte, hence the reversed number.
    EXPECT_EQ(HexToColor("#FF000080"), Color::FromBytes(0x800000FF));
    // After the prefix come six digits of colour; the single 7 left over is no full byte, so alpha
    // stays 1.
    EXPECT_EQ(HexToColor("0x00FF007"), (Color{0, 1, 0, 1}));
    EXPECT_EQ(HexToColor("FFF"), Color());
    EXPECT_EQ(HexToColor("zzzzzz"), Color());
    const uint8_t bytes[] = {0, 15, 255};
    EXPECT_EQ(ByteArrayToString(bytes), "000fff");
}

TEST_F(Helpers, SettingsBelongToTheDeviceOrTheCharacter) {
    // Keys that begin with "Setting_" belong to the device; others get the character's number in
    // front. "Settings_" has one letter more and so counts as the character's.
    EXPECT_EQ(UserPrefs::UserKey("Setting_Sound"), "Local_Setting_Sound");
    EXPECT_EQ(UserPrefs::UserKey("Settings_Sound"), "0_Settings_Sound");
    UserPrefs::PreSetInt("Choice", 5);
    UserData::CSN = 42;
    // The 5 was stored for character 0, so character 42 finds nothing and gets the default. Its
    // own 6 must not replace the 5 either, as the return to 0 shows.
    EXPECT_EQ(UserPrefs::PreGetInt("Choice", 7), 7);
    UserPrefs::PreSetInt("Choice", 6);
    UserData::CSN = 0;
    EXPECT_EQ(UserPrefs::PreGetInt("Choice"), 5);
    EXPECT_EQ(Setting::UserPrefs_Tutorial(), "UserPrefs_Tutorial_Live_003");
    Set_ServerType("DQ");
    EXPECT_EQ(Setting::UserPrefs_Tutorial(), "UserPrefs_Tutorial_DQ_003");
}

TEST_F(Helpers, TextsCanBeStoredInBase64) {
    for (const char* text : {"한국어 and 😀", "a"}) {
        UserPrefs::PreSet64String("Text", text);
        EXPECT_EQ(UserPrefs::PreGet64String("Text", "x"), text);
    }
    // The last text stored was "a". It is encoded as UTF-16 with the low byte first, 61 00. "YQ=="
    // below holds just one byte, half a character, and so gives the default.
    EXPECT_EQ(UserPrefs::PreGetString("Text"), "YQA=");
    for (const char* broken : {"", "YQ==", "?"}) {
        UserPrefs::PreSetString("Text", broken);
        EXPECT_EQ(UserPrefs::PreGet64String("Text", "x"), "x") << broken;
    }
}

TEST_F(Helpers, SettingsHaveTheirDefaultsUntilTheyAreChanged) {
    using namespace PlayerPrefManager;
    EXPECT_EQ(Setting_SoundBGM.Get(), 0.6f);
    Setting_SoundBGM = 0.2f;
    EXPECT_EQ(Settings::GetFloat("Local_Setting_SoundBGM_1"), 0.2f);
    Setting_RaidAni_Type = 5;
    // A value that the setting doesn't accept isn't read back: 5 turns into 1.
    EXPECT_EQ(Setting_RaidAni_Type.Get(), 1);

    Setting_LoginType = 3;
    Setting_Language = "Japanese";
    Device::Now().language = "Korean";
    // The stored choice wins over the device's language; only after DeletePlayerPref does the
    // device decide.
    EXPECT_EQ(Setting_Language.Get(), "Japanese");
    DeletePlayerPref();
    EXPECT_EQ(Setting_Language.Get(), "Korean");
    EXPECT_EQ(Setting_LoginType.Get(), 0);
}

// Without the right to choose, kr and gl keep their own region, and jp accepts a stored tw but not
// gl. With it, a stored choice wins. If there is none, the country decides, and a country outside
// the edition gives an empty region.
TEST_F(Helpers, EachEditionHasItsRegions) {
    struct Case {
        const char *edition, *chosen;
        bool mayChoose;
        const char *country, *language, *region;
    };
    const Case cases[] = {
        {"kr", "", false, "", "Korean", "kr"},
        {"kr", "jp", false, "jp", "Japanese", "kr"},
        {"kr", "jp", true, "", "Korean", "jp"},
        {"jp", "tw", false, "", "Japanese", "tw"},
        {"jp", "gl", false, "", "Japanese", "jp"},
        {"jp", "gl", true, "", "Japanese", "gl"},
        {"jp", "", true, "jp", "Japanese", "jp"},
        {"jp", "", true, "kr", "Japanese", ""},
        {"jp", "", true, "tw", "ChineseTraditional", "tw"},
        {"gl", "kr", false, "", "English", "gl"},
    };
    for (const Case& c : cases)
        EXPECT_EQ(FirstRegion(c.edition, c.chosen, c.mayChoose, c.country, c.language), c.region)
            << c.edition << " " << c.chosen << " " << c.country;
    UserPrefs::PreSetString("Setting_ResionServer_1", "gl");  // of another edition on the same device
    EXPECT_EQ(Region_Server(), "kr");
    // Region_Server has also written its correction back into the stored setting.
    EXPECT_EQ(UserPrefs::PreGetString("Setting_ResionServer_1"), "kr");
}

// A device language that the edition doesn't offer falls back to English.
TEST_F(Helpers, EachEditionHasItsLanguages) {
    struct Case {
        const char *edition, *device, *language;
    };
    const Case cases[] = {{"kr", "Korean", "Korean"},
                          {"kr", "French", "English"},
                          {"jp", "ChineseTraditional", "ChineseTraditional"},
                          {"jp", "Korean", "English"},
                          {"gl", "Japanese", "English"}};
    for (const Case& c : cases)
        EXPECT_EQ(FirstLanguage(c.edition, c.device), c.language) << c.edition << c.device;
}

TEST_F(Helpers, StoredListsComeBackAndBrokenOnesAreEmpty) {
    std::vector<int> list = {5, 5, 7};
    SaveJsonListInt("List", list);
    EXPECT_EQ(LoadLocalValue("List"), R"({"list":[5,5,7]})");
    // The list starts with another value to show that loading replaces the content and doesn't
    // append to it.
    list = {1};
    LoadJsonIntList("List", list);
    EXPECT_EQ(list, (std::vector<int>{5, 5, 7}));
    for (const char* broken : {"{", "[1", R"({"list":["a"]})"}) {
        SaveLocalValue("List", broken);
        LoadJsonIntList("List", list);
        EXPECT_TRUE(list.empty()) << broken;
    }
}

TEST_F(Helpers, DevelopersSetTheirSwitchesInAFile) {
    TempFolder folder;
    std::filesystem::create_directories(folder / "data/inner");
    // No file exists yet, so this pins the step for a missing one. Later the file lies two folders
    // above the one given, which shows that the search goes upwards.
    ReadGameConfig(folder / "data/inner");
    EXPECT_EQ(GetGameConfig().StepGameConfig, 9);
    // Only the TARROWIND section counts, with spaces, line ends and the case of names ignored. Of
    // two entries for DebugCode the first wins, 9 over 1. A port that is no number becomes 0, and
    // a shake acceleration of 0 gives way to 3.
    std::ofstream(folder / "GameConfig.ini")
        << "[Other]\nDebugCode=2\n[ TARROWIND ]\r\n debugCode = 9 \r\nDebugCode=1\nDebugShakeAcceleration=0\n"
           "DebugGameServerIp=127.0.0.1\nDebugGameServerPort=many\nnonsense\n";
    ReadGameConfig(folder / "data/inner");
    EXPECT_EQ(GetGameConfig().StepGameConfig, 3);
    EXPECT_EQ(UserDebugCode(), 9);
    EXPECT_EQ(GetGameConfig().DebugGameServerIp, "127.0.0.1");
    EXPECT_EQ(GetGameConfig().DebugGameServerPort, 0);
    EXPECT_EQ(GetGameConfig().DebugShakeAcceleration, 3);
    EXPECT_TRUE(GetGameConfig().isEdit_LocalServer);
}

TEST_F(Helpers, AFingerDragsFartherOnFinerScreens) {
    // The threshold is a tenth of the dpi, with halves rounded to the even number: 11.5 and 12.5
    // both give 12, and 10.5 gives 10. A screen that reports 0 dpi gets 10.
    const std::pair<float, int> cases[] = {{100, 10}, {105, 10}, {115, 12}, {125, 12},
                                           {326, 33}, {480, 48}, {0, 10}};
    for (auto& [dpi, pixels] : cases) EXPECT_EQ(UtilEventManager::DragThreshold(dpi), pixels) << dpi;
}

}  // namespace
