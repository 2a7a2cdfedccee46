/*
 * Checks how labels measure and wrap their text, when they translate it and how effects on the
 * same object change their paint. Measuring works without a frame and even on an inactive label.
 * Sizes are in units of the screen, so they should stay nearly the same when the window changes.
 */
#include "engine/base/Format.h"
#include "engine/objects/Copier.h"
#include "engine/screen/Label.h"
#include "engine/screen/effects/Outline.h"
#include "engine/screen/effects/Shadow.h"
#include "tests/engine/screen/ScreenTest.h"

namespace {

class LabelTest : public ScreenTest {};

TEST_F(LabelTest, SizesAreKnownAtOnceAndInUnits) {
    Show("<label name='L' text='Two words' size='50,20' active='false'/>");
    Label& label = Part<Label>("L");
    // A width of -1 means no wrapping, which gives the height of one line. Without an argument the
    // label's own width of 50 decides, and the two words need two lines.
    float width = label.PreferredWidth(), line = label.PreferredHeight(-1);
    EXPECT_GT(width, 50);
    EXPECT_FLOAT_EQ(label.PreferredHeight(), line * 2) << "its rectangle is too narrow for one line";
    label.SetText("Two");
    EXPECT_LT(label.PreferredWidth(), width);
    EXPECT_FLOAT_EQ(label.PreferredHeight(), line);
    label.GetObject().SetActive(true);
    // Twice the window in both directions. The text is measured at another pixel size, hence the
    // small tolerance.
    Screens::SetSize({2276, 1280});
    Frame::ForceLayout();
    EXPECT_NEAR(label.Measure("Two words").x, width, 1.5f) << "whatever the window";
    label.SetFontSize(36);
    EXPECT_NEAR(label.Measure("Two words").x, width * 2, 2);
}

TEST_F(LabelTest, WhatFitsItsTextDoesSoInAWindowOfAnotherSizeToo) {
    std::string lines;
    // Many font sizes, because a tiny difference between the measured and the given width is
    // enough to wrap the last word.
    for (int size = 12; size <= 24; ++size)
        lines += Format(
            "<horizontalLayout fitWidth='true' controlWidth='true'><label name='L{0}' fontSize='{0}' "
            "text='Tower of Trials (Floor 38)'/></horizontalLayout>",
            size);
    Ref<Object> root = Show(lines);
    for (glm::vec2 window : {glm::vec2(1024, 768), glm::vec2(1536, 640), glm::vec2(800, 450)}) {
        Screens::SetSize(window);
        Frame::Run();
        for (auto& label : root->FindAllIn<Label>())
            EXPECT_EQ(label->LineCount(), 1) << label->GetObject().Name() << ", " << window.x << " wide";
    }
}

TEST_F(LabelTest, TextsOfFilesAreTranslatedAndThoseOfCodeAreNot) {
    // An empty answer means that there is no translation, and the label keeps its text.
    Label::SetTranslator(
        [](std::string_view text) { return text == "System_Ok" ? std::string("확인") : ""; });
    Show("<label name='A' text='System_Ok'/><label name='B' text='As it stands'/>");
    EXPECT_EQ(Part<Label>("A").GetText(), "확인");
    EXPECT_EQ(Part<Label>("B").GetText(), "As it stands");
    Ref<Object> name = Object::Make("Name");
    // The text is set before the label first becomes active, when a text from a file would be
    // translated.
    name->SetActive(false);
    name->Add<Label>()->SetText("System_Ok");  // a player may be called so
    name->SetActive(true);
    EXPECT_EQ(name->Get<Label>()->GetText(), "System_Ok");
    EXPECT_EQ(Copy(*name, nullptr)->Get<Label>()->GetText(), "System_Ok") << "nor in a copy";
    // The translator is shared by all labels and would otherwise stay for later tests.
    Label::SetTranslator({});
}

TEST_F(LabelTest, EffectsBesideItGoBeforeItsOwn) {
    Show(
        "<label name='A' text='x' outline='2' outlineColor='#ff0000' color='#00ff00'><Shadow "
        "distance='3,-3'/></label>");
    Label& label = Part<Label>("A");
    EXPECT_EQ(label.Paint().outline, 2);
    EXPECT_EQ(label.Paint().shadow, glm::vec2(3, -3));
    EXPECT_EQ(label.Paint().color, (Color{0, 1, 0, 1}));
    // The separate effect wins over the outline in the label's own attributes, and disabling it
    // brings the 2 back.
    Ref<Outline> outline = label.GetObject().Add<Outline>();
    outline->SetWidth(4);
    EXPECT_EQ(label.Paint().outline, 4);
    outline->SetEnabled(false);
    EXPECT_EQ(label.Paint().outline, 2);
}

}  // namespace
