/*
 * Sends typed, pasted and composed text and single keys to input fields, then checks the text, the
 * caret and what the change, submit and end listeners hear. Text goes to the field that has the
 * focus, so a test taps the field or calls Focus first. Limits, caret and selection count in
 * UTF-16 units, in which the dragon takes two. Composed text stands in the field provisionally,
 * and several cases deal with an input method that delivers the finished syllable after the field
 * has already taken it.
 */
#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "tests/engine/screen/ScreenTest.h"

namespace {

class InputFieldTest : public ScreenTest {
protected:
    // The field covers 200 by 40 units from the bottom left corner, so (100, 20) is inside and
    // (600, 600) is outside. The text in more becomes attributes of the InputField.
    InputField& ShowField(const std::string& more) {
        Show("<image name='F' at='bottom-left' size='200,40'><InputField placeholder='Hint' " + more +
             "/><label name='Text' at='fill' upright='middle'/><label name='Hint' text='Name' "
             "at='fill'/></image>");
        return Part<InputField>("F");
    }
};

TEST_F(InputFieldTest, ItTakesWhatItsSettingsAllow) {
    struct Case {
        const char* settings;
        const char* typed;
        const char* text;
    };
    // Unwanted characters go before the limit counts: with a limit of 2, "a1b2c3" gives "12" and
    // not "1".
    const Case cases[] = {
        {"", "Ravenhold", "Ravenhold"},
        {"limit='5'", "Ravenhold", "Raven"},
        {"limit='3'", "a🐉b", "a🐉"},  // the dragon counts for two
        {"limit='2'", "a🐉b", "a"},    // and is not cut in half
        {"content='number'", "1a2-3.4", "1234"},
        {"content='number' limit='2'", "a1b2c3", "12"},
        {"", "two\nlines\t", "twolines"},
        {"multiline='true'", "two\nlines", "two\nlines"},
        {"", "<b>bold</b>", "<b>bold</b>"},
    };
    for (const Case& c : cases) {
        InputField& field = ShowField(c.settings);
        std::vector<std::string> told;
        field.change.Add([&](std::string text) { told.push_back(text); });
        Tap(100, 20);
        Type(c.typed);
        EXPECT_EQ(field.GetText(), c.text) << c.settings;
        // The whole string comes as one event, so the listener hears once, with the text already
        // filtered.
        EXPECT_EQ(told, std::vector<std::string>{c.text});
        EXPECT_EQ(Part<Label>("Text").GetText(), c.text);
        field.SetText("");
        Event({.kind = InputEvent::PASTE, .text = c.typed});
        EXPECT_EQ(field.GetText(), c.text) << "pasted";
        // The next case looks up the same names, so this scene must be gone. It also takes the
        // listener along before told, which it refers to, goes out of scope.
        field.GetObject().Root().DestroyNow();
    }
}

TEST_F(InputFieldTest, AShortTextIsSeenWholeAlsoAfterALongOne) {
    InputField& field = ShowField("");
    field.Focus();
    // The field shifts its label to the left to keep the caret in view, and this offset shows by
    // how much.
    auto left = [] { return Scenes::Find("Text")->GetAnchors().offset.x; };
    float edge = left();
    Type(std::string(100, 'w'));
    EXPECT_LT(left(), edge);
    // Typing over the selection shrinks a hundred letters to one, and the shift has to be taken
    // back with them.
    field.Select(0, 100);
    Type("H"), Type("i");
    EXPECT_EQ(left(), edge);
}

TEST_F(InputFieldTest, CaretAndSelectionSayWhereTypedTextGoes) {
    InputField& field = ShowField("text='a🐉b'");
    field.Focus();
    EXPECT_EQ(field.Caret(), 4);
    // From 4 over b to 3, then over both units of the dragon to 1.
    Key(::Key::LEFT), Key(::Key::LEFT);
    EXPECT_EQ(field.Caret(), 1) << "over the whole character";
    Type("x");
    EXPECT_EQ(field.GetText(), "ax🐉b");
    // The caret stands at 2, behind the x, so DELETE takes the whole dragon after it and BACKSPACE
    // then takes the x.
    Key(::Key::DELETE);
    EXPECT_EQ(field.GetText(), "axb");
    Key(::Key::BACKSPACE);
    EXPECT_EQ(field.GetText(), "ab");
    Key(::Key::SELECT_ALL);
    EXPECT_EQ(field.Selected(), "ab");
    Type("new");
    EXPECT_EQ(field.GetText(), "new");
    // Erasing backwards at the start and forwards at the end has nothing to take.
    Key(::Key::HOME), Key(::Key::BACKSPACE), Key(::Key::END), Key(::Key::DELETE);
    EXPECT_EQ(field.GetText(), "new");
}

TEST_F(InputFieldTest, AFullFieldStillTakesWhatReplacesASelection) {
    InputField& field = ShowField("limit='4' text='full'");
    field.Focus();
    Type("x");
    EXPECT_EQ(field.GetText(), "full");
    // Taking out "ul" leaves two free places, so "ab" goes in and the c is refused.
    field.Select(1, 3);
    Type("abc");
    EXPECT_EQ(field.GetText(), "fabl");
}

TEST_F(InputFieldTest, EnterSubmitsAndATouchElsewhereEnds) {
    InputField& field = ShowField("");
    std::string told;
    field.submit.Add([&](std::string text) { told += "submit " + text + "; "; });
    field.end.Add([&](std::string text) { told += "end " + text + "; "; });
    Tap(100, 20), Type("Hi"), Key(::Key::ENTER);
    EXPECT_EQ(told, "submit Hi; end Hi; ");
    EXPECT_FALSE(field.IsFocused());
    Type("lost");
    EXPECT_EQ(field.GetText(), "Hi");
    told.clear();
    // Leaving by a touch elsewhere tells end but not submit.
    Tap(100, 20), Tap(600, 600);
    EXPECT_EQ(told, "end Hi; ");
    Tap(100, 20), Key(::Key::BACK);
    EXPECT_FALSE(field.IsFocused());
    EXPECT_FALSE(Input::IsBackPressed()) << "the field has used the key";
    field.Focus();
    // The field dies while it has the focus, and the text typed next must not reach it.
    field.GetObject().Root().DestroyNow();
    Type("nobody there");
}

TEST_F(InputFieldTest, TabGoesRoundTheFieldsOfTheScreenThatCanBeUsed) {
    auto field = [](std::string_view name, std::string_view more) {
        return Format("<image name='{0}'><InputField {1}/><label/></image>", name, more);
    };
    Ref<Object> scenes = Object::Make("Scenes");
    // Both screens hang below one parent, so Tab has to stop at the root of its own screen and not
    // run on into the other.
    Show(field("Below", ""))->SetParent(scenes);
    // Hidden is inactive and Dull cannot be used, so the round is First, Letter, Last. A Canvas
    // around Letter does not take it out of the round.
    Show(field("First", "") + "<object active='false'>" + field("Hidden", "") + "</object>" +
         field("Dull", "interactable='false'") + "<object at='fill'><Canvas/>" +
         field("Letter", "multiline='true'") + "</object>" + field("Last", "content='password'"))
        ->SetParent(scenes);
    auto text = [](std::string_view name) { return Part<InputField>(name).GetText(); };
    std::string told;
    Part<InputField>("First").end.Add([&](std::string typed) { told += typed; });

    Part<InputField>("First").Focus();
    // Moving on by Tab finishes the open syllable, and end is told with it included.
    Compose("글"), Key(::Key::TAB);
    EXPECT_EQ(told, "글");
    // First already holds this syllable, so it must not turn up in Letter, which has the focus
    // now.
    Type("글");  // the input method hands it over late
    Type("to you"), Key(::Key::TAB);
    Type("secret"), Key(::Key::TAB);
    // Tab from Last leads back to First, where the text is added at the end.
    Type("!");
    EXPECT_EQ(text("First"), "글!");
    EXPECT_EQ(text("Letter"), "to you");
    EXPECT_EQ(text("Last"), "secret");

    Part<InputField>("Below").Focus();
    Type("a"), Key(::Key::TAB), Type("b");
    EXPECT_EQ(text("Below"), "ab") << "the only one of its screen";
}

TEST_F(InputFieldTest, AnUnfinishedSyllableStandsInTheTextAndIsNeverLost) {
    InputField& field = ShowField("text='ab' limit='5'");
    field.Focus();
    field.Select(1, 1);
    // Each part replaces the one before it between a and b, and the SHIFT key does not finish it.
    for (auto part : {"ㅎ", "하", "한"}) {
        Compose(part);
        EXPECT_EQ(field.GetText(), "a" + std::string(part) + "b");
        Key(::Key::SHIFT);  // belongs to the next letter
    }
    // The finished syllable takes the place of the composed one instead of being added to it, and
    // the next one starts behind it.
    Type("한"), Compose(""), Compose("글");
    EXPECT_EQ(field.GetText(), "a한글b");
    Compose("");  // taken back
    EXPECT_EQ(field.GetText(), "a한b");
    field.SetText("");

    std::string sent;
    // The listener empties the field in the middle of submitting, as a chat would; the syllable
    // delivered late must not fill it again.
    field.submit.Add([&](std::string text) {
        sent = text;
        field.SetText("");
    });
    Compose("글"), Key(::Key::ENTER);
    EXPECT_EQ(sent, "글");
    Type("글");  // the input method hands it over late
    EXPECT_EQ(field.GetText(), "");
    field.Focus();
    // The space arrives before the syllable it follows is handed over. That syllable counts once,
    // and the last Compose starts the second.
    Compose("말"), Type(" "), Compose(""), Type("말"), Compose("말");
    EXPECT_EQ(field.GetText(), "말 말");
    field.SetText("");

    field.Focus();
    Compose("글"), Tap(600, 600);
    EXPECT_EQ(field.GetText(), "글");
    field.Focus();
    field.Select(0, 1);
    // An empty composition with nothing open must not erase the selected text.
    Compose("");
    EXPECT_EQ(field.GetText(), "글") << "nothing was composed";
    Compose("말");
    EXPECT_EQ(field.GetText(), "말") << "in place of the selection";
}

TEST_F(InputFieldTest, ThePlaceholderStandsInAnEmptyFieldAndAPasswordIsHidden) {
    InputField& field = ShowField("content='password'");
    EXPECT_TRUE(Scenes::Find("Hint"));
    field.SetText("🐉x");
    EXPECT_FALSE(Scenes::Find("Hint"));
    // The dragon takes two units and the x one, which makes three dots.
    EXPECT_EQ(Part<Label>("Text").GetText(), "•••");
}

}  // namespace
