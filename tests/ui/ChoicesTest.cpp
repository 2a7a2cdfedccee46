// Drop-down lists, tooltips and cards, as the page for trying them shows them.
#include "engine/screen/controls/Slider.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "tests/ui/UiTest.h"
#include "ui/cards/SlotImageCard.h"
#include "ui/cards/SlotPowerCard.h"
#include "ui/choices/DropDownList.h"
#include "ui/tooltips/TooltipPlace.h"
#include "ui/tooltips/bl_ToolTipItem.h"

namespace {

// Each test starts on WidgetsPage with the tab Choices open, after half a second for the page to
// arrive.
class ChoicesTest : public UiTest {
protected:
    ChoicesTest() {
        SSSceneManager::Screen("WidgetsPage");
        Seconds(0.5f);
        Tap("Choices");
    }
};

TEST_F(ChoicesTest, ADropDownListTellsOfOtherChoicesOnly) {
    DropDownList& list = *Get<DropDownList>("Many");
    std::string told;
    // Collects the index of each change told, so that one comparison shows both which came and
    // that no others did.
    list.OnSelectionChanged.Add([&](int index) { told += std::to_string(index) + " "; });
    Tap("Many");
    Tap("Item 2");
    EXPECT_EQ(told, "2 ");
    // Indexes count from 0 and the captions from 1, so item 2 reads "Choice 3".
    EXPECT_EQ(Text("Many"), "Choice 3");
    EXPECT_FALSE(IsShown("Many/ScrollPanel"));
    Tap("Many");
    Tap("Item 2");
    EXPECT_EQ(told, "2 ") << "it was chosen already";
    EXPECT_FALSE(IsShown("Many/ScrollPanel"));

    // A tap on a disabled item neither chooses it nor closes the panel.
    list.Items[4]->SetDisabled(true);
    Tap("Many");
    Tap("Item 4");
    EXPECT_TRUE(IsShown("Many/ScrollPanel"));
    Tap("Many/Shade");  // beside the panel
    EXPECT_FALSE(IsShown("ScrollPanel"));

    list.SetItemIndex(7);
    // 99 lies beyond the items and is passed over: nothing is told and 7 stays chosen.
    list.SetItemIndex(99);
    EXPECT_EQ(told, "2 7 ");
    EXPECT_FALSE(IsShown("Many/ScrollPanel")) << "what code chooses opens nothing";

    EXPECT_EQ(list.SelectedIndex(), 7);
    // Index 7 does not exist among three items, so rebuilding has to drop the choice instead of
    // keeping a stale index.
    list.Items.resize(3);
    list.RebuildPanel();
    EXPECT_EQ(list.SelectedIndex(), -1) << "that item is gone";
}

TEST_F(ChoicesTest, ManyItemsAreOfferedOnlyToThoseWhoHaveComeFarEnough) {
    DropDownList& list = *Get<DropDownList>("Many");
    // A copy, because each case cuts the list's own items down.
    const auto items = list.Items;
    // From three items on, a tap opens the list only if the tuned stage is cleared; 0 asks for no
    // stage, and two items open in any case.
    struct {
        const char* what;
        int items;
        int stage;
        bool isCleared, isOpened;
    } const cases[] = {
        {"two items", 2, 100101, false, true},
        {"three items", 3, 100101, false, false},
        {"three items, the stage is cleared", 3, 100101, true, true},
        {"no stage is asked for", 3, 0, false, true},
    };
    for (auto& c : cases) {
        Tune("c_button_hero_filter_open", c.stage);
        // Emptied for each case, or the stage cleared in the third would still count in the next.
        UserData::dStageClearGrades->Datas.Clear();
        if (c.isCleared) UserData::dStageClearGrades->Datas.Set(c.stage, New<StageClearGrade>());
        list.Items.assign(items.begin(), items.begin() + c.items);
        // The panel takes up a change of Items when it is rebuilt.
        list.RebuildPanel();
        Tap("Many");
        EXPECT_EQ(IsShown("Many/ScrollPanel"), c.isOpened) << c.what;
        // Closed again, so that the next case's tap starts from a closed list.
        if (c.isOpened) Tap("Many/Shade");
    }

    // No grade is left from the last case and the list has three items, so a tap would be refused
    // now. The call with false opens it all the same.
    Tune("c_button_hero_filter_open", 7);
    list.ToggleDropdownPanel(false);
    EXPECT_TRUE(IsShown("Many/ScrollPanel")) << "code may open it";
    list.ToggleDropdownPanel(true);
    EXPECT_FALSE(IsShown("Many/ScrollPanel")) << "and everybody may close it";
    list.SetItemIndex(1);
    EXPECT_EQ(Text("Many"), "Choice 2");
    EXPECT_FALSE(IsShown("Many/ScrollPanel")) << "what code chooses opens nothing";
}

TEST_F(ChoicesTest, AListOpensWhereThereIsRoomWithItsChoiceInView) {
    DropDownList& list = *Get<DropDownList>("Many");
    Object& object = list.GetObject();
    object.SetParent(Scenes::Find("WidgetsPage"));
    // Far down the list: the tap on Item 17 below needs the panel to open with that item in view.
    list.SetItemIndex(17);
    struct {
        float height;  // of its middle on the screen
        bool isAbove;
    } const cases[] = {{560, false}, {30, true}, {340, false}, {300, true}};
    auto onScreen = [](Object& o) {
        return Rect{glm::vec2(o.ToWorld() * glm::vec4(o.LocalRect().min, 0, 1)),
                    glm::vec2(o.ToWorld() * glm::vec4(o.LocalRect().max, 0, 1))};
    };
    for (auto& c : cases) {
        object.SetWorldPosition({569, c.height, 0});
        Tap("Many");
        Rect panel = onScreen(*Find("Many/ScrollPanel")), closed = onScreen(object);
        EXPECT_GT(panel.min.y, 0) << c.height;
        EXPECT_LT(panel.max.y, 640) << c.height;
        // The two checks together also rule out a panel that overlaps the closed list.
        EXPECT_EQ(panel.min.y > closed.max.y, c.isAbove) << c.height;
        EXPECT_EQ(panel.max.y < closed.min.y, !c.isAbove) << c.height;
        Tap("Item 17");
        EXPECT_FALSE(IsShown("Many/ScrollPanel"));
    }
}

TEST_F(ChoicesTest, TheBackKeyFirstClosesAnOpenList) {
    // KitPage lies beneath, so that the second Back has a page to return to.
    SSSceneManager::Screen("KitPage");
    Seconds(1);
    SSSceneManager::AddScreen("WidgetsPage");
    Seconds(1);
    Tap("Tabs/Choices");
    Tap("Many");
    // This one is used up by the open list and leaves the page; the next one closes the page.
    Back();
    Seconds(1);
    EXPECT_TRUE(IsShown("WidgetsPage"));
    EXPECT_FALSE(IsShown("Many/ScrollPanel"));
    Back();
    Seconds(1);
    EXPECT_FALSE(IsShown("WidgetsPage"));
}

TEST_F(ChoicesTest, ABlindNeverStaysOnAList) {
    Tap("Tabs/List");
    Tap("Rows_5");
    EXPECT_TRUE(IsShown("Blind"));
    Seconds(0.6f);
    EXPECT_FALSE(IsShown("Blind"));

    // The tab is changed before the blind has faded, so the fade is cut short; the blind must not
    // be there when the list comes back.
    Tap("Rows_10000");
    Tap("Tabs/Choices");
    Tap("Tabs/List");
    EXPECT_FALSE(IsShown("Blind")) << "its fade ended when the list was hidden";
}

TEST_F(ChoicesTest, ATooltipIsShownAsLongAsAFingerIsOnItsElement) {
    Hold("Below", 0.5f);
    EXPECT_EQ(Text("bl_ToolTip/Panel"), "A blow.");
    // A short text still gets a panel at least 50 wide, and the long one below stays within 300.
    EXPECT_GE(Find("bl_ToolTip/Panel")->Size().x, 50);
    Seconds(0.5f);
    Hold("Above", 0.1f);  // before the first one has gone
    EXPECT_TRUE(Text("bl_ToolTip/Panel").starts_with("Guard."));
    EXPECT_LE(Find("bl_ToolTip/Panel")->Size().x, 300);
    // The tooltip outlasts the finger: it is still there 0.8 s after the release and gone at 1.4
    // s.
    Seconds(0.8f);
    EXPECT_TRUE(IsShown("bl_ToolTip/Panel"));
    Seconds(0.6f);
    EXPECT_FALSE(IsShown("bl_ToolTip/Panel"));

    // Pressed without a release, so that hiding the element is what takes the tooltip away.
    Get<bl_ToolTipItem>("Below")->OnPress({});
    Seconds(0.2f);
    EXPECT_TRUE(IsShown("bl_ToolTip/Panel"));
    Tap("Tabs/List");
    Seconds(0.2f);
    EXPECT_FALSE(IsShown("bl_ToolTip/Panel")) << "it goes with its element";
}

TEST_F(ChoicesTest, ATooltipDoesNotStayWhereItsElementWasDraggedAway) {
    auto tooltip = Get<bl_ToolTipItem>("Below");
    tooltip->OnPress({});
    Seconds(0.3f);
    EXPECT_TRUE(IsShown("bl_ToolTip/Panel"));
    tooltip->OnRelease({.isDragging = true});
    // The finger comes back over the element while still dragging, which must not show the tooltip
    // again.
    tooltip->OnEnter({.isDragging = true});
    Seconds(0.3f);
    EXPECT_FALSE(IsShown("bl_ToolTip/Panel"));
}

TEST(TooltipPlace, TooltipsStayOnTheScreen) {
    const Rect middle{{500, 300}, {560, 340}}, right{{1080, 300}, {1130, 340}}, low{{500, 5}, {560, 45}},
        high{{500, 590}, {560, 630}};
    // With y upwards, a tooltip of 200 by 100 on a screen of 1138 by 640. Above the middle element
    // its top is 340 + 100 = 440. Beside the right one it would end at 1130 + 200 = 1330, so it
    // goes left to 1080 - 200 = 880; pushed in, it keeps the margin of 12: 1138 - 12 - 200 = 926.
    // Below the low one there is no room, so its top is 45 + 100 = 145.
    struct {
        const char* what;
        UTTPlaceS side;
        Rect element;
        glm::vec2 corner;   // top left
        const char* arrow;  // its corner at the element
    } const cases[] = {
        {"beside", UTTPlaceS::Side, middle, {560, 340}, "left top"},
        {"above", UTTPlaceS::UpperLeft, middle, {500, 440}, "left bottom"},
        {"from the middle", UTTPlaceS::Center, middle, {530, 320}, "left top"},
        {"below", UTTPlaceS::DownLeft, middle, {500, 300}, "left top"},
        {"beside, no room: on the left", UTTPlaceS::Side, right, {880, 340}, "right top"},
        {"above, no room: pushed in", UTTPlaceS::UpperLeft, right, {926, 440}, "right bottom"},
        {"from the middle, no room", UTTPlaceS::Center, right, {905, 320}, "right top"},
        {"below, no room: above", UTTPlaceS::DownLeft, low, {500, 145}, "left bottom"},
        {"beside, no room below: bottoms in line", UTTPlaceS::Side, low, {560, 105}, "left bottom"},
        {"above, no room: below", UTTPlaceS::UpperLeft, high, {500, 590}, "left top"},
    };
    for (auto& c : cases) {
        TooltipPlace place = PlaceTooltip(c.side, c.element, {200, 100}, {1138, 640}, 12);
        // The table gives the top left corner, while a Rect runs from its lowest corner to its
        // highest, hence the 100 taken off.
        EXPECT_EQ(place.rect, (Rect{{c.corner.x, c.corner.y - 100}, {c.corner.x + 200, c.corner.y}}))
            << c.what;
        EXPECT_EQ(std::string(place.isRight ? "right" : "left") + (place.isBottom ? " bottom" : " top"),
                  c.arrow)
            << c.what;
    }
}

TEST_F(ChoicesTest, APowerCardShowsItsPowerAndExplainsEachEffectOnce) {
    SlotPowerCard& card = *Scenes::Find("Powers")->FindIn<SlotPowerCard>(Object::ACTIVE);
    // Named so that the paths below find this one card.
    card.GetObject().SetName("Card");
    card.SetCardData(New<SlotPowerShowData>(2));
    auto tooltip = Get<bl_ToolTipItem>("Card");
    EXPECT_EQ(tooltip->Get_Text(),
              "<color=#E9BD57>Frenzy</color>\nEnemies strike harder, but cannot be healed.");
    // The power has two buffs, yet the text above explains Frenzy a single time.
    EXPECT_EQ(tooltip->ListSkillBuff().size(), 2u);
    EXPECT_FALSE(IsShown("Card/Level"));
    card.SetRemainTurn(3);
    EXPECT_EQ(Text("Card/RemainTurn"), "3");

    int clicks = 0;
    card.slotClickHandler = [&](auto&) { ++clicks; };
    Tap("Card");
    card.SetCardDisable(true);
    Tap("Card");
    // One click from two taps: the disabled card does not pass the second on.
    EXPECT_EQ(clicks, 1);
    // Null data turns the card into an empty one and must clear the tooltip too, or it would still
    // explain the old power.
    card.SetCardData(nullptr);
    EXPECT_TRUE(IsShown("Card/Empty"));
    EXPECT_EQ(tooltip->Get_Text(), "");
}

TEST_F(ChoicesTest, AnImageCardFollowsItsData) {
    SlotImageCard& card = *Scenes::Find("Pictures")->FindIn<SlotImageCard>(Object::ACTIVE);
    card.GetObject().SetName("Card");
    auto data = New<SlotImageShowData>();
    int clicks = 0;
    data->strIconName = "Item_Sword";
    data->slotClickHandler = [&](auto&) { ++clicks; };
    card.SetCardData(data);
    EXPECT_FALSE(IsShown("Card/Select"));
    // The change is made on the data and not on the card, which has to follow without another
    // SetCardData.
    data->SetSelect(true);
    EXPECT_TRUE(IsShown("Card/Select"));
    // The handler's answer decides whether the selection shows: false hides it although the data
    // is still selected.
    data->slotCheckHandler = [](auto&) { return false; };
    data->SetCheck(true);
    EXPECT_TRUE(IsShown("Card/Check"));
    EXPECT_FALSE(IsShown("Card/Select")) << "its list is asked";
    Tap("Card");
    data->SetDisable(true);
    Tap("Card");
    EXPECT_EQ(clicks, 1);

    card.SetCardData(nullptr);
    // Data that was taken off the card still changes here; the card must not draw it again.
    data->SetDisable(false);
    EXPECT_FALSE(IsShown("Card/Icon")) << "the card is no longer its own";
}

}  // namespace
