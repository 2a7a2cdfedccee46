/*
 * Pins down small text and byte formats with handwritten input: settings files, bit strings, JSON
 * arrays and a time server's answer. Most cases feed in something irregular next to the regular
 * form, so that the tolerance of the readers is fixed too.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "framework/settings/IniParser.h"
#include "framework/time/NTPClient.h"
#include "framework/values/RecordHelpers.h"
#include "framework/values/SerializationBitArray.h"
#include "tests/TempFolder.h"

namespace {

TEST(SmallFormats, AnIniFileIsReadAsItWasWritten) {
    TempFolder folder;
    std::string path = folder / "settings.ini";
    // The temporary stream closes at the end of this statement, so the file is complete before it
    // is parsed.
    std::ofstream(path) << "\uFEFFfirst=1\r\n[ a ]\n debugcode = 5 \nDebugCode=6\nA=B=C\nflag\n";
    ASSERT_TRUE(IniParser(path).SaveSettings());
    // A second parser reads what the first one saved, so the checks cover writing as well. Names
    // ignore case, the first of two equal keys wins (5, not 6), and a line is cut at its first
    // "=".
    IniParser file(path);
    EXPECT_EQ(file.GetSetting("root", "First"), "1");
    EXPECT_EQ(file.GetSetting("A", "DebugCode"), "5");
    EXPECT_EQ(file.GetSetting("A", "a"), "B=C");
    EXPECT_FALSE(file.GetSetting("A", "flag"));
    EXPECT_EQ(file.EnumSection("a"), (std::vector<std::string>{"A", "DEBUGCODE", "FLAG"}));
}

TEST(SmallFormats, TheFirstBitIsTheLastDigit) {
    EXPECT_EQ(ToJson(SerializationBitArray::Of({true, false, true, false})), R"({"flags":"0101"})");
    SerializationBitArray stored;
    // Read from the right, "201" gives 1, 0, 2; only a 1 counts as set, so the 2 becomes false.
    ASSERT_TRUE(FromJson(stored, R"({"flags":"201"})"));
    EXPECT_EQ(stored.ToBitArray(), (std::vector{true, false, false}));
}

TEST(SmallFormats, AnArrayIsReadWithItsWrapperOrWithout) {
    using namespace UtilFunction::JsonHelper;
    EXPECT_EQ(arrayToJson(std::vector{1, 2}), R"({"array":[1,2]})");
    for (auto text : {R"({"array":[1,2]})", "[1,2]"}) EXPECT_EQ(getJsonArray<int>(text), (std::vector{1, 2}));
    EXPECT_FALSE(getJsonArray<int>(R"({"array":)"));
}

TEST(SmallFormats, ATimeServersAnswerIsDecoded) {
    NTPClient client("nobody");
    client.Initialize();
    EXPECT_FALSE(client.IsResponseValid());
    client.NTPData = {0x24, 1, 6, 0xEC, 0xFF, 0xFF, 0x80, 0, 0, 0, 0, 0, 'G', 'O', 'E', 'S'};
    client.NTPData[28] = 0x80;  // sent at 0.5 s
    client.NTPData[35] = 10;    // arrived at 10 s
    client.SetTransmitTimestamp(10'250);
    client.ReceptionTimestamp = 1'000;
    EXPECT_TRUE(client.IsResponseValid());
    EXPECT_EQ(client.OriginateTimestamp(), 500);
    // In milliseconds, the whole trip 1000 - 500 less the server's own 10250 - 10000 leaves 250.
    EXPECT_EQ(client.RoundTripDelay(), 250);
    // The offset is the mean of 10000 - 500 and 10250 - 1000, so 9375; the bracket takes out the
    // shift of the local zone.
    EXPECT_EQ(client.LocalClockOffset() - (client.ReceiveTimestamp() - 10'000), 9'375);  // whatever the zone
    EXPECT_NEAR(client.Precision(), 0.000954, 1e-6);
    EXPECT_NEAR(client.RootDelay(), -500, 1e-6);
    EXPECT_NE(client.ToString().find("Poll Interval: 64 s\r\nReference ID: GOES\r\n"), std::string::npos);
}

}  // namespace
