/*
 * Checks how a text is found and filled, how the language is chosen and announced, and how the
 * resource manager is brought up by a scene. The key decides which table is asked, the language
 * decides which column is read, and values or the row's own defaults then fill the places. A text
 * that can't be found comes back as its key, so callers get something to show. The last test goes
 * through scene loading instead and needs no tables of its own.
 */
#include "data/ResManager.h"

#include "data/ResManagerMessage.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/message/MessageTable.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/UserPrefs.h"
#include "tests/data/TablesTest.h"

namespace {

// Loads the four text tables first and then the language, so each test starts with texts ready.
// Some keys stand in a table that isn't asked for them, or have no English, to make the choice
// visible.
class TextsTest : public TablesTest {
protected:
    TextsTest() {
        Table<MessageData_StringTable>(R"([{"StringKey": "20907", "English": "{0} days"},
            {"StringKey": "5000000", "English": "main"}, {"StringKey": "5000001", "English": "not here"},
            {"StringKey": "1", "English": "{0}, {1}", "msgParameter": "a,,b\\c"},
            {"StringKey": "2", "English": "{10}", "msgParameter": "a,b,c,d,e,f,g,h,i,j,k,l"},
            {"StringKey": "3", "English": "as {0} it {stands"},
            {"StringKey": "4", "Korean": "한", "Japanese": "日"}])");
        Table<MessageData_StringStory>(R"([{"StringKey": "8000000", "English": "story"}])");
        Table<MessageData_StringSkill>(
            R"([{"StringKey": "+8000001", "English": "signed"}, {"StringKey": "8000001", "English": "skill"}])");
        Table<MessageData_StringSystem>(
            R"([{"StringKey": "System_Ok", "English": "OK {0}", "msgParameter": "a"}])");
        ResManagerMessage::Init_LoadLanguage();
    }
};

TEST_F(TextsTest, AKeyTellsWhichTableHasTheText) {
    // The number picks the table: 5000000 is still in the main one, 5000001 isn't looked for there
    // although a row exists, and 8000001 belongs to the skills. Blanks around a known key are
    // ignored, but an unknown key comes back with them. A plus sign is part of the key, so
    // "+8000001" finds its own row, and letter case counts.
    struct {
        const char *key, *text;
    } cases[] = {{"5000000", "main"},
                 {"8000000", "story"},
                 {"8000001", "skill"},
                 {"+8000001", "signed"},
                 {" 8000001\n", "skill"},
                 {"5000001", "5000001"},
                 {"System_Ok", "OK a"},
                 {"system_ok", "system_ok"},
                 {" 77 ", " 77 "},
                 {"0000000", "0000000"},
                 {"", ""}};
    for (auto& c : cases) EXPECT_EQ(ResManagerMessage::GetMsg(c.key), c.text) << c.key;
    EXPECT_EQ(ResManagerMessage::GetMsg(8000001), "skill");
}

TEST_F(TextsTest, ValuesArePutInOnce) {
    using ResManagerMessage::GetMsg;
    EXPECT_EQ(GetMsg(20907, {3}), "3 days");
    EXPECT_EQ(GetMsg(20907), "{0} days");  // without values it stays as written
    // The defaults are split at commas and empty parts keep their place: "a", an empty text and
    // "b\c". The second place is therefore filled with nothing, not with "b\c".
    EXPECT_EQ(GetMsg(1), "a, ");
    // A value that looks like a place isn't filled in again.
    EXPECT_EQ(GetMsg(1, {"{1}", 5}), "{1}, 5");
    EXPECT_EQ(GetMsg(2), "{10}");  // there are ten defaults at most
    EXPECT_EQ(Count("GetFormatDefine() format={10}"), 1);
    // A brace that isn't closed makes the whole text stay as written, even the place that could be
    // filled, and is logged.
    EXPECT_EQ(GetMsg(3, {1}), "as {0} it {stands");
    EXPECT_EQ(Count("GetFormatParamList() format=as {0} it {stands"), 1);
    EXPECT_EQ(m_log.size(), 2u);
    // Unlike GetMsg, this call doesn't use the row's default "a" when no values are given.
    EXPECT_EQ(MessageData_StringSystem::GetSystemMsg("System_Ok"), "OK {0}");
    EXPECT_EQ(MessageData_StringSystem::GetSystemMsg("System_Ok", {7}), "OK 7");
    EXPECT_EQ(MessageData_StringSystem::GetSystemMsg("System_No"), "System_No");
}

TEST_F(TextsTest, AMissingLanguageFallsBackToEnglishThenKorean) {
    // Text 4 has neither English nor Chinese, so all languages but Japanese end at Korean, even
    // one nobody knows. Each change of the setting holds from the next call on.
    for (auto& [language, text] : std::map<std::string, std::string>{
             {"Japanese", "日"}, {"ChineseSimplified", "한"}, {"Klingon", "한"}, {"English", "한"}}) {
        PlayerPrefManager::Setting_Language = language;
        EXPECT_EQ(ResManagerMessage::GetMsg(4), text) << language;
    }
}

TEST_F(TablesTest, TheFirstScreensSpeakThePlayersLanguage) {
    // The setting is stored before any text is asked for. Init_LoadLanguage isn't called here, so
    // system texts must find the language without it.
    UserPrefs::PreSetString("Setting_Language", "Korean");  // as the last run left it
    Table<MessageData_StringSystem>(R"([{"StringKey": "System_Ok", "Korean": "확인", "English": "OK"}])");
    EXPECT_EQ(MessageData_StringSystem::GetSystemMsg("System_Ok"), "확인");
}

TEST_F(TextsTest, ALanguageIsAnnouncedOnceTextsFirst) {
    std::vector<std::string> events;
    UtilEventManager::changeLoadMessage.Add(
        [&](auto& language, auto&) { events.push_back("texts " + language); });
    UtilEventManager::changeLanguage.Add([&](auto& language, auto&) { events.push_back("all " + language); });
    PlayerPrefManager::Setting_Language = "Korean";
    // Setting the same language again must raise no second event.
    PlayerPrefManager::Setting_Language = "Korean";
    EXPECT_EQ(events, std::vector<std::string>({"texts Korean", "all Korean"}));
    // The handlers hold a reference to the local list, so they must be gone before the test
    // returns.
    UtilEventManager::changeLoadMessage.RemoveAll();
    UtilEventManager::changeLanguage.RemoveAll();
}

TEST_F(TablesTest, TheResourceManagerBringsAllTablesAndStays) {
    EXPECT_EQ(ResManager::LoadProgress(), 0);
    SceneTexts::SetSource([](std::string_view path) -> std::optional<SceneTexts::Source> {
        if (path == "scenes/ZiVuriLoadTable")
            return SceneTexts::Source{"a", "<scene controller='ResManager'/>"};
        if (path == "scenes/Other" || path == "templates/Cell") return SceneTexts::Source{"b", "<object/>"};
        return {};
    });
    Scenes::Load("ZiVuriLoadTable");
    ASSERT_TRUE(ResManager::IsLoadObject());
    // Holding the first manager lets the test show that neither loading its scene again nor moving
    // to another scene replaces it.
    Ref<ResManager> first = ResManager::Instance();
    Scenes::Load("ZiVuriLoadTable");
    Lifecycle::Bury();
    Scenes::Load("Other", false);
    EXPECT_EQ(ResManager::Instance(), first);
    // This test fills no table itself, so the heroes can only have come with the manager.
    EXPECT_TRUE(DataHero_HeroBase::Instance());

    EXPECT_TRUE(ResManager::GetResPrefab("Cell"));
    EXPECT_FALSE(ResManager::GetResPrefab("Cell")->ActiveInScene());
    // Emptying the log makes the next count cover just the three failed lookups, of which only two
    // leave a message.
    m_log.clear();
    EXPECT_FALSE(ResManager::GetResPrefab("Nothing"));
    EXPECT_FALSE(ResManager::GetResSprite("nothing"));
    EXPECT_FALSE(ResManager::GetResSprite(""));
    EXPECT_EQ(m_log.size(), 2u);
    Sprites::Add("Coin", New<Sprite>());
    // Sprites are found whatever the case of the name.
    EXPECT_TRUE(ResManager::GetResSprite("COIN"));
}

}  // namespace
