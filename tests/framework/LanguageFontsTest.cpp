/*
 * Checks how texts get the font of the chosen language, which title objects stay visible and how
 * lines are counted. The font comes from the string table or from the player's setting, its line
 * spacing and the lists' scroll step from the config table. Each test builds its objects under a
 * screen or page, calls the helper on the root and looks at the result. Settings and region
 * outlive a call, so the order of steps within a test matters.
 */
#include "framework/elements/LanguageFonts.h"

#include "data/main/DataMain_Config.h"
#include "data/message/MessageTable.h"
#include "engine/base/Settings.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "tests/data/TablesTest.h"

using namespace UtilFunction;

namespace {

class LanguageFonts : public TablesTest {
protected:
    LanguageFonts() { PlayerPrefManager::Setting_Language = "English"; }
    // The tests store language and font as settings; left in place, they would reach the next
    // test.
    ~LanguageFonts() override { Settings::RemoveAll(); }

    Ref<Label> AddText(const char* font) {
        Ref<Label> text = Object::Make("Text", m_screen)->Add<Label>();
        text->SetFont(font);
        return text;
    }
    // Adds one more text on each call and converts the whole screen, so texts added earlier are
    // converted again as well.
    std::string FontAfter(const char* font) {
        Ref<Label> text = AddText(font);
        ChangeTextFont(m_screen);
        return text->Style().font;
    }
    Ref<Object> m_screen = Object::Make("Screen");
};

TEST_F(LanguageFonts, TextsTakeTheLanguagesFontUnlessTheyHaveTheirOwn) {
    EXPECT_EQ(FontAfter("Lato"), "Lato");  // there are no tables yet
    Table<MessageData_StringTable>(R"([{"StringKey": "UI_LanguageFont", "English": "DejaVu Sans"}])");
    Table<DataMain_Config>(R"([{"IndexKey": "c_fontline_DejaVu Sans", "config_kr": 1.5},
                               {"IndexKey": "c_scroll_sensitivity", "config_kr": 90.9}])");
    // The list must exist before the fonts change, since the same call sets its wheel step; 90.9
    // is cut to 90.
    auto list = Object::Make("List", m_screen)->Add<ScrollView>();
    Ref<Label> text = AddText("NanumGothicBold");
    for (const char* font : {"", "Lato", "Droid Sans Fallback"})
        EXPECT_EQ(FontAfter(font), "DejaVu Sans") << font;
    // A font outside the replaceable ones is a text's own choice and stays.
    EXPECT_EQ(FontAfter("Romande ADF Std"), "Romande ADF Std");
    EXPECT_EQ(text->Style().lineSpacing, 1.5f);  // once, however often it was asked for
    EXPECT_EQ(list->WheelStep(), 90);

    PlayerPrefManager::Setting_EnglishFont = "Droid Sans Fallback";
    EXPECT_EQ(FontAfter("Lato"), "Droid Sans Fallback");
    EXPECT_EQ(text->Style().font, "Droid Sans Fallback");
    // No config row exists for this font, so the spacing goes back to 1 and doesn't keep the 1.5.
    EXPECT_EQ(text->Style().lineSpacing, 1);
    // A chosen font that can't be found gives way to the one in the table.
    PlayerPrefManager::Setting_EnglishFont = "Gone";
    EXPECT_EQ(FontAfter("Lato"), "DejaVu Sans");

    m_screen->SetName("SlotChatCard");  // players write in any script there
    EXPECT_EQ(FontAfter("Lato"), "Lato");
    // The exception for this name doesn't hold in the jp region.
    Set_Region_Server("jp");
    EXPECT_EQ(FontAfter("Lato"), "DejaVu Sans");
}

TEST_F(LanguageFonts, AMissingFontIsLoggedAndLeavesTheTextsAlone) {
    Table<MessageData_StringTable>("[]");
    EXPECT_EQ(FontAfter("Lato"), "Lato");
    // With an empty table the key itself comes back as the font's name, and no such font exists.
    EXPECT_EQ(Count("*** Error ChangeTextFont fontName=UI_LanguageFont"), 1);
}

// The title of the language is preferred, and the case of its ending doesn't matter. English falls
// back to the region's own title, as Title_jp shows; if neither is there, none stays visible.
TEST_F(LanguageFonts, TheTitleOfTheLanguageIsShown) {
    constexpr int ENGLISH = 10, JAPANESE = 22, KOREAN = 23;
    struct Case {
        const char* titles;
        const char* region;
        int language;
        const char* shown;
    };
    const Case cases[] = {
        {"Title_gl Title_KR", "kr", KOREAN, "Title_KR"},
        {"Title_gl Title_KR", "kr", ENGLISH, "Title_gl"},
        {"TitleText_En Title_kr", "kr", JAPANESE, "TitleText_En"},
        {"Title_kr Title_jp", "jp", ENGLISH, "Title_jp"},
        {"Title_kr", "gl", ENGLISH, ""},
    };
    for (const Case& c : cases) {
        Set_Region_Server(c.region);
        Ref<Object> page = Object::Make("Page");
        std::string titles = c.titles, shown;
        for (size_t from = 0, to; from < titles.size(); from = to + 1) {
            // For the last name find returns npos; the minimum turns it into the length, so the
            // loop ends after it.
            to = std::min(titles.find(' ', from), titles.size());
            Object::Make(titles.substr(from, to - from), page);
        }
        SetTitleLanguage(page, c.language);
        // Names of all visible titles are joined, so a second one left visible fails the
        // comparison too.
        for (Object* title : page->Children())
            if (title->ActiveSelf()) shown += title->Name();
        EXPECT_EQ(shown, c.shown) << c.titles << " " << c.language;
    }
}

TEST_F(LanguageFonts, LinesAreCountedAtTheTextsOwnSize) {
    Ref<Label> text = AddText("Lato");
    text->GetObject().SetAnchors({.size = {200, 100}});
    text->SetFontSize(20);
    int lines = TextMaxLineCount(text);
    // A line is taller than the font size: 100 / 20 would give 5, but only 4 fit.
    EXPECT_EQ(lines, 4);
    text->SetBestFit(true, 5);  // would make everything fit
    EXPECT_EQ(TextMaxLineCount(text), lines);
    EXPECT_EQ(StringLineCount_FixedWidth(text, "one"), 1);
    // An empty text still counts as one line, and so does a missing label, whatever the text.
    EXPECT_EQ(StringLineCount_FixedWidth(text, ""), 1);
    EXPECT_EQ(StringLineCount_FixedWidth(text, "one\ntwo"), 2);
    EXPECT_EQ(StringLineCount_FixedWidth(text, "as many words as need two lines"), 2);
    EXPECT_EQ(StringLineCount_FixedWidth({}, "one\ntwo"), 1);
}

}  // namespace
