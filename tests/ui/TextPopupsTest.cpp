/*
 * Drives the popups for entering, changing and reading text as a player would, by typing and
 * tapping, and judges them by what the screen shows and what their callbacks hand over. Both
 * callbacks append to a string outside them, so a text handed over twice would show up doubled.
 * Parameters are filled in before PopUp, which comes back once the popup's motion has ended and
 * its buttons take touches.
 */
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/controls/ScrollView.h"
#include "tests/ui/UiTest.h"
#include "ui/popups/ZiVuriPopup_ChangeText.h"
#include "ui/popups/ZiVuriPopup_InputText.h"

namespace {

class TextPopupsTest : public UiTest {};

TEST_F(TextPopupsTest, AnInputIsHandedOverOnceItIsLongEnough) {
    std::string entered;
    auto param = New<ZiVuriPopup_InputText::stParamData>();
    param->nTextMinLength = 2;
    param->nTextMaxLength = 5;
    param->callbackHandler = [&](const std::string& text) {
        entered += text;
        ZiVuriPopup_InputText::Done();
    };
    PopUp("ZiVuriPopup_InputText", param);
    EXPECT_FALSE(IsShown("PasteButton"));

    // One character is below the minimum of 2, so neither ENTER nor the button may hand it over.
    Type("한");
    Press(Key::ENTER);
    EXPECT_FALSE(Get<Button>("OkButton")->CanBeUsed());
    Tap("OkButton");
    EXPECT_EQ(entered, "");
    Tap("InputField");
    // Added to the first syllable this makes "한글 names", cut to 5 characters: two syllables, a
    // space and "na". The limit has to count characters, for the two syllables alone take 6 bytes
    // in UTF-8.
    Type("글 names");
    EXPECT_TRUE(Get<Button>("OkButton")->CanBeUsed());
    Press(Key::ENTER);
    EXPECT_EQ(entered, "한글 na");
    EXPECT_FALSE(IsOpen("ZiVuriPopup_InputText"));
}

TEST_F(TextPopupsTest, AForbiddenWordIsNamedAndTheTextStaysToBeChanged) {
    std::string accepted;
    auto param = New<ZiVuriPopup_ChangeText::stParamData>();
    param->strTextName = "My StuPid team";
    param->callbackChangeTextHandler = [&](const std::string& text, auto&) { accepted += text; };
    PopUp("ZiVuriPopup_ChangeText", param);
    EXPECT_EQ(Text("ContentLength"), "14/14");
    // The word must be found in spite of its mixed case; the message names it in small letters.
    Tap("OkButton");
    Seconds(1);
    EXPECT_EQ(Text("OpTypedPopup/Message"), "\"stupid\" cannot be used here.");
    Tap("OpTypedPopup/OkButton");
    Seconds(1);
    EXPECT_EQ(accepted, "");

    // A text set by code has to refresh the counter just as typing does.
    Get<InputField>("ContentInputField")->SetText("Team");
    EXPECT_EQ(Text("ContentLength"), "4/14");
    Tap("OkButton");
    EXPECT_EQ(accepted, "Team");
    EXPECT_TRUE(IsOpen("ZiVuriPopup_ChangeText")) << "whoever takes the text closes it";
}

TEST_F(TextPopupsTest, LongTextsBeginAtTheirTop) {
    List rows;
    for (int i = 0; i < 40; ++i) rows.push_back("line " + std::to_string(i));
    std::string text;
    for (auto& row : rows) text += row.As<std::string>() + "\n";

    PopUp("ZiVuriPopup_Desc", List{"Title", text});
    EXPECT_EQ(Get<ScrollView>("List")->Position(1), 1);
    EXPECT_GT(Get<ScrollView>("List")->Content()->Size().y, 600);
    Tap("CloseButton");
    Seconds(1);

    PopUp("ZiVuriPopup_DescEx", List{"Title", rows});
    EXPECT_EQ(Get<ScrollView>("List")->Position(1), 1);
    EXPECT_EQ(Get<ScrollView>("List")->Content()->ChildCount(), 40);
    // The popup is still open here, so it gets new data in place and its 40 rows must give way to
    // 2.
    SSSceneManager::CheckPopUp("ZiVuriPopup_DescEx", List{"Title", List{"one", "two"}});
    EXPECT_EQ(Get<ScrollView>("List")->Content()->ChildCount(), 2) << "no row of the earlier list stays";
}

}  // namespace
