/*
 * Checks where layouts put their children, how large they become themselves and how often they do
 * the work. A table of markup is compared with the resulting rectangles written as text. Other
 * tests change children and read sizes after Frame::ForceLayout, or count passes over several
 * frames with a layout that keeps a tally. The counts matter because a layout that marks itself as
 * changed while placing its children would never come to rest.
 */
#include "engine/screen/Label.h"
#include "engine/screen/layout/Grid.h"
#include "engine/screen/layout/HorizontalLayout.h"
#include "engine/screen/layout/LayoutElement.h"
#include "engine/screen/layout/SizeFitter.h"
#include "tests/engine/screen/ScreenTest.h"

namespace {

class LayoutTest : public ScreenTest {
protected:
    /// Where the children of "L" stand: left, bottom, width and height from its bottom left.
    static std::string Places() {
        Object& layout = *Scenes::Find("L");
        std::string places;
        for (Object* child : layout.Children()) {
            // Inactive children take no place in a layout and are left out of the text too.
            if (!child->ActiveSelf()) continue;
            Rect rect = child->LocalRect();
            // A child's rectangle is relative to its own pivot and its position to that of the
            // layout; taking off the layout's lower left corner makes both count from there.
            glm::vec2 from = glm::vec2(child->Position()) + rect.min - layout.LocalRect().min;
            for (float part : {from.x, from.y, rect.Size().x, rect.Size().y})
                places += std::to_string(std::lround(part)) + " ";
            places += "| ";
        }
        return places;
    }
};

TEST_F(LayoutTest, ChildrenStandWhereTheLayoutSays) {
    struct Case {
        const char* layout;
        const char* children;
        const char* places;
    };
    const char* plain = "<object size='40,20'/><object size='60,30'/>";
    // In a width of 200 both get the 60 and 40 they prefer, and the 100 left over go to the
    // flexible one: 60 and 140. In a width of 60 the minimum of 20 comes first, and the other 40
    // cover half of the 80 still wished for: 20 + 20 and 0 + 20.
    const char* wishes =
        "<object size='1,1'><LayoutElement minWidth='20' preferredWidth='60' preferredHeight='10'/></object>"
        "<object size='1,1'><LayoutElement preferredWidth='40' flexibleWidth='1'/></object>";
    // Bottoms count upwards while rows start at the top. With a padding of 8 above, a child 20
    // high in 100 stands at 100 - 8 - 20 = 72. Centred, 40 + 10 + 60 leave 90 of 200, so the first
    // begins at 45. In the first grid three cells need 170 and a fourth would need 230, so it goes
    // into the next row at 60 - 45 = 15.
    const Case cases[] = {
        {"<horizontalLayout size='200,100' spacing='10'", plain, "0 80 40 20 | 50 70 60 30 | "},
        {"<horizontalLayout size='200,100' padding='5,6,7,8'", plain, "5 72 40 20 | 45 62 60 30 | "},
        {"<horizontalLayout size='200,100' align='center' spacing='10'", plain,
         "45 40 40 20 | 95 35 60 30 | "},
        {"<horizontalLayout size='200,100' align='bottom_right'", plain, "100 0 40 20 | 140 0 60 30 | "},
        {"<horizontalLayout size='200,100' reverse='true'", plain, "60 80 40 20 | 0 70 60 30 | "},
        {"<horizontalLayout size='200,100' controlWidth='true' expandWidth='true'", plain,
         "0 80 100 20 | 100 70 100 30 | "},
        {"<horizontalLayout size='200,100' controlWidth='true' controlHeight='true'", wishes,
         "0 90 60 10 | 60 99 140 1 | "},
        {"<horizontalLayout size='60,100' controlWidth='true'", wishes, "0 99 40 1 | 40 99 20 1 | "},
        {"<verticalLayout size='200,100' spacing='5'", plain, "0 80 40 20 | 0 45 60 30 | "},
        {"<verticalLayout size='200,100' align='bottom' controlWidth='true' expandWidth='true'", plain,
         "0 30 200 20 | 0 0 200 30 | "},
        {"<verticalLayout spacing='5'", plain, "0 35 40 20 | 0 0 60 30 | "},  // as large as it needs
        {"<grid size='200,100' cell='50,40' gap='10,5'", "<object/><object/><object/><object/>",
         "0 60 50 40 | 60 60 50 40 | 120 60 50 40 | 0 15 50 40 | "},
        {"<grid columns='2' cell='50,40' gap='10'", "<object/><object/><object/>",
         "0 50 50 40 | 60 50 50 40 | 0 0 50 40 | "},
        {"<grid size='200,100' rows='2' cell='50,40'", "<object/><object/><object/>",
         "0 60 50 40 | 0 20 50 40 | 50 60 50 40 | "},
        {"<horizontalLayout size='200,100'",
         "<object size='10,10' active='false'/><object size='20,20'/>"
         "<object size='30,30' at='bottom-right'><LayoutElement ignore='true'/></object>",
         "0 80 20 20 | 170 0 30 30 | "},
    };
    for (const Case& c : cases) {
        // The name between the opening bracket and the first space, needed again for the closing
        // tag.
        std::string tag(c.layout + 1, std::strchr(c.layout, ' '));
        Ref<Object> root =
            Show(std::string(c.layout) + " name='L' at='bottom-left'>" + c.children + "</" + tag + ">");
        EXPECT_EQ(Places(), c.places) << c.layout;
        // The next case has an "L" of its own, and Places must not find this one.
        root->DestroyNow();
    }
}

TEST_F(LayoutTest, SizesCanBeReadOnTheLineAfterForceLayout) {
    Show("<verticalLayout name='L' at='top-left' size='100,0'/>");
    Ref<Object> list = Scenes::Find("L");
    auto add = [&] { Object::Make("row", list)->SetAnchors({.size = {100, 30}}); };
    add(), add();
    Frame::ForceLayout();
    EXPECT_EQ(list->Size().y, 60);
    add();
    // The row is gone at once, so Child(0) on the next line is already the one after it. What
    // remains is 50 + 30 = 80.
    list->Child(0)->DestroyNow();
    list->Child(0)->SetSize({100, 50});
    Frame::ForceLayout();
    EXPECT_EQ(list->Size().y, 80) << "what is gone no longer counts";
    list->Child(1)->SetActive(false);
    Frame::ForceLayout();
    EXPECT_EQ(list->Size().y, 50);
}

TEST_F(LayoutTest, ATextDecidesTheHeightOfThePanelAroundIt) {
    Show(
        "<verticalLayout name='L' at='top' size='200,0' padding='10' controlWidth='true' "
        "controlHeight='true' expandWidth='true'>"
        "<label name='T' text='One line'/><object size='10,20'><LayoutElement "
        "preferredHeight='20'/></object></verticalLayout>");
    Ref<Object> panel = Scenes::Find("L");
    Label& text = Part<Label>("T");
    float line = text.PreferredHeight();
    // The 40 are the padding of 10 above and below and the 20 of the second child.
    EXPECT_FLOAT_EQ(panel->Size().y, line + 40);
    text.SetText("So long that it needs more than one line in so narrow a panel");
    Frame::ForceLayout();
    EXPECT_EQ(text.LineCount(), 3);
    // The text has 200 less 10 on either side to wrap in, so its height has to be asked for at
    // 180.
    EXPECT_FLOAT_EQ(panel->Size().y, text.PreferredHeight(180) + 40);
    EXPECT_GT(text.PreferredHeight(180), line * 2.5f);
}

/// Counts how often its object was laid out.
class CountingLayout : public HorizontalLayout {
public:
    int runs = 0;

protected:
    void PlaceChildren(int axis) override {
        // The layout calls this for axis 0 and for axis 1, so adding the axis counts a full pass
        // once.
        runs += axis;
        HorizontalLayout::PlaceChildren(axis);
    }
};

TEST_F(LayoutTest, OnlyWhatHasChangedIsLaidOut) {
    Ref<Object> root = Show("<object name='L' at='center' size='100,100'><object size='10,10'/></object>");
    Ref<Object> panel = Scenes::Find("L");
    Ref<CountingLayout> layout = panel->Add<CountingLayout>();
    Frame::Run();
    EXPECT_EQ(layout->runs, 1);
    panel->SetPosition({50, 0, 0});
    panel->Child(0)->SetPosition({3, 3, 0});
    Frame::Run(), Frame::Run();
    EXPECT_EQ(layout->runs, 1) << "moving it is no reason, nor moving a child of it";
    EXPECT_EQ(panel->Child(0)->Position(), glm::vec3(3, 3, 0)) << "motions of children go on";
    // Two changes of size before the same frame cost one pass, not two.
    panel->Child(0)->SetSize({20, 10});
    panel->SetSize({120, 100});
    Frame::Run();
    EXPECT_EQ(layout->runs, 2);
    // Rebuild does its work inside the call, without waiting for a frame.
    LayoutPart::Rebuild(*root);
    EXPECT_EQ(layout->runs, 3);
}

TEST_F(LayoutTest, LayoutsInLayoutsComeToRest) {
    Show(
        "<object name='L' at='center' size='100,100'><verticalLayout><object size='10,10'/></verticalLayout>"
        "</object>");
    Ref<CountingLayout> layout = Scenes::Find("L")->Add<CountingLayout>();
    layout->SetControl(true, true);
    layout->SetExpand(true, true);
    Frame::Run();
    // The outer layout stretches the inner one from its own size to the full 100 by 100.
    EXPECT_EQ(Scenes::Find("L")->Child(0)->Size(), glm::vec2(100, 100));
    // One change costs one more pass. The frame after it must add none, though the inner layout
    // was placed again.
    layout->SetSpacing(5);
    Frame::Run();
    EXPECT_EQ(layout->runs, 2);
    Frame::Run();
    EXPECT_EQ(layout->runs, 2);
}

}  // namespace
