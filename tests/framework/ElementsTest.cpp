/*
 * Checks the helpers that screens use on their parts: switching and copying elements, searching
 * the tree, correcting it from text, changing it over time, and converting places and angles. Show
 * writes the markup as the scene Home, loads it and keeps it in root, from which Part fetches
 * components, so Show has to come first. Timed changes run as routines on the SSController of that
 * root, or inside NumberAction, and move on while Run lets time pass. Many are checked on their
 * way as well as at their end.
 */
#include "engine/board/BoardCamera.h"
#include "engine/board/BoardLight.h"
#include "engine/draw/Material.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Slider.h"
#include "framework/Logging.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/RectTransformExtensions.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/UIPatch.h"
#include "tests/framework/ScenesUnderTest.h"

using namespace UtilFunction;
using StructResource::ePatchType;

namespace {

/// What screens do with their parts.
class Elements : public ScenesUnderTest {
protected:
    Ref<Object> Show(const std::string& inner) {
        Scene("Home", inner);
        root = Scenes::Load("Home");
        Frames(2);
        return root;
    }
    template <class T>
    Ref<T> Part(const char* name) {
        // The name must exist below root, since the result of Find is used at once.
        return root->Find(name)->Get<T>();
    }
    Ref<Object> root;
};

TEST_F(Elements, ADisabledButtonIsPaleAndShowsWhatItSays) {
    Show(
        "<button name='B'><image name='Back'/><label name='Text'/><label name='SkipText'/><label "
        "name='Disable'/>"
        "<object name='Enable'/></button>");
    Ref<Button> button = Part<Button>("B");
    SetUI_ButtonInteractable(button, false);
    EXPECT_FALSE(button->CanBeUsed());
    // The button adds no tint of its own, or its parts would be paled twice.
    EXPECT_EQ(button->StateColor(), Color());
    EXPECT_FLOAT_EQ(Part<Image>("Back")->Alpha(), 125 / 255.f);
    EXPECT_FLOAT_EQ(Part<Label>("Text")->Alpha(), 125 / 255.f);
    // These two names are left out of the fading. Disable and Enable also take turns in being
    // shown.
    for (const char* own : {"SkipText", "Disable"}) EXPECT_EQ(Part<Label>(own)->Alpha(), 1) << own;
    EXPECT_TRUE(root->Find("Disable")->ActiveSelf());
    EXPECT_FALSE(root->Find("Enable")->ActiveSelf());
    // The last argument leaves the colours alone: the button can be used again and Enable is back,
    // but the text stays pale.
    SetUI_ButtonInteractable(button, true, false);
    EXPECT_FLOAT_EQ(Part<Label>("Text")->Alpha(), 125 / 255.f);
    EXPECT_TRUE(root->Find("Enable")->ActiveSelf());
}

TEST_F(Elements, WhatIsMissingIsLeftAlone) {
    SetUI_Text({}, "text");
    SetUI_ActiveSelf(Ref<Object>(), true);
    SetUI_ButtonInteractable({}, true);
    SetUI_ImageEnabled({}, nullptr);
    EXPECT_FALSE(FindChildByName({}, "A"));
    EXPECT_FALSE(AddChild({}, Ref<Object>()));
    EXPECT_FALSE(CheckEnableStartCoroutine({}, ActiveRoutine(0, true, {})));
    // The message is put together only when the check fails, so m_log[0] is not touched while the
    // log is empty.
    EXPECT_EQ(m_log.size(), 0u) << m_log[0];
}

TEST_F(Elements, SearchesGoDepthFirstAndMayCountOnlyWhatIsShown) {
    // Two children are called X: a hidden one that holds the image Deep, and a shown one that is
    // an image itself. Last lies outside A and must not turn up in a search that starts there.
    Show(
        "<object name='A'><object name='X' active='false'><image name='Deep'/></object><image "
        "name='X'/></object>"
        "<image name='Last'/>");
    Ref<Object> a = root->Find("A");
    EXPECT_EQ(ListFindChildByName(a, "X").size(), 2u);
    EXPECT_EQ(ListFindChildByName(a, "X", true, true).size(), 1u);
    EXPECT_EQ(FindChildByComponent<Image>(a)->GetObject().Name(), "Deep");
    EXPECT_EQ(FindChildByComponent<Image>(a, true, true)->GetObject().Name(),
              "Deep");  // only the start must be shown
    // Without going deeper, the first X has no image of its own to offer, so the second is found.
    EXPECT_EQ(FindChildByComponent<Image>(a, false, true)->GetObject().Name(), "X");
    // The list leaves out Deep, which the search for a single image accepts.
    EXPECT_EQ(ListFindChildByComponent<Image>(a, true, true).size(), 1u);
    EXPECT_EQ(GetGameObjectPath(root->Find("Deep")), "Home/Body/A/X/Deep");
    // A is its grandparent, and with false the search ends at the direct parent.
    EXPECT_FALSE(FindParentByName(root->Find("Deep"), "A", false));
}

TEST_F(Elements, ACellIsCopiedToItsParentsOriginOrPlacedLikeItsTemplate) {
    Show("<image name='Cell' size='80,40' offset='5,6' scale='0.5'/><object name='List' layer='3'/>");
    Ref<Image> cell = Part<Image>("Cell");
    // The template has a scale of 0.5. The plain copy goes back to 1, the placed one keeps it. The
    // layer comes from the new parent, not from the template.
    Ref<Image> plain = AddChild(root->Find("List"), cell), placed = AddChild(root->Find("List"), cell, true);
    EXPECT_EQ(plain->GetObject().Name(), "Cell");
    EXPECT_EQ(plain->GetObject().Layer(), 3);
    EXPECT_EQ(plain->GetObject().Size(), glm::vec2(80, 40));
    EXPECT_EQ(plain->GetObject().Scale(), glm::vec3(1));
    EXPECT_EQ(placed->GetObject().Scale(), cell->GetObject().Scale());
    DestroyChild(root->Find("List"), true);
    EXPECT_EQ(root->Find("List")->ChildCount(), 0);
}

TEST_F(Elements, ADotKeepsItsSizeOnAScaledCard) {
    Show("<object name='Card' scale='0.5'><image name='Dot' size='10,10'/></object>");
    SetUI_FixedScale(root->Find("Dot"), 1);
    // The card halves what lies on it, so a fixed size of 1 needs 1 / 0.5 = 2. For a global scale
    // of 3 the same division is made.
    EXPECT_FLOAT_EQ(root->Find("Dot")->Scale().x, 2);
    RectTransformExtensions::SetGlobalScale(*root->Find("Dot"), glm::vec3(3));
    EXPECT_FLOAT_EQ(root->Find("Dot")->WorldScale().x, 3);
}

TEST_F(Elements, CorrectionsChangeWhatTheyName) {
    struct Case {
        ePatchType type;
        const char* param;
        std::function<bool(Object&)> isDone;
    };
    auto style = [](Object& o) { return o.Get<Label>()->Style(); };
    auto anchors = [](Object& o) { return o.GetAnchors(); };
    // The cases run in this order on one label, and some check that a bad parameter leaves the
    // value of the case before: "1,2,3" keeps the offset 1,2 and "3x" keeps the size 31. For
    // SetActive, "yes" does not mean true, while "TRUE" does. A scale of two numbers leaves z at
    // 1.
    const Case cases[] = {
        {ePatchType::SetActive, "yes", [](Object& o) { return !o.ActiveSelf(); }},
        {ePatchType::SetActive, "TRUE", [](Object& o) { return o.ActiveSelf(); }},
        {ePatchType::Position, "12.5,-30",
         [=](Object& o) { return anchors(o).offset == glm::vec2(12.5f, -30); }},
        {ePatchType::UIPosition, "1,2", [=](Object& o) { return anchors(o).offset == glm::vec2(1, 2); }},
        {ePatchType::UIPosition, "1,2,3", [=](Object& o) { return anchors(o).offset == glm::vec2(1, 2); }},
        {ePatchType::UIPivot, "0,1", [=](Object& o) { return anchors(o).pivot == glm::vec2(0, 1); }},
        {ePatchType::Text, "new", [](Object& o) { return o.Get<Label>()->GetText() == "new"; }},
        {ePatchType::TextLocal, "Key", [](Object& o) { return o.Get<Label>()->GetText() == "Key"; }},
        {ePatchType::LocalScale, "2,3", [](Object& o) { return o.Scale() == glm::vec3(2, 3, 1); }},
        {ePatchType::FontSize, "31", [=](Object& o) { return style(o).size == 31; }},
        {ePatchType::FontSize, "3x", [=](Object& o) { return style(o).size == 31; }},
        {ePatchType::FontBestFit, "1", [=](Object& o) { return style(o).bestFit; }},
        {ePatchType::GraphicColor, "255,0,0",
         [](Object& o) { return o.Get<Label>()->GetColor() == Color{1, 0, 0, 1}; }},
        {ePatchType::GraphicColor, "256,0,0", [](Object& o) { return o.Get<Label>()->GetColor().g == 0; }},
    };
    Show("<label name='L' text='old' size='90,30'/>");
    Object& label = *root->Find("L");
    for (const Case& c : cases) {
        // True means that the type is known, even if its parameter was refused; the unknown type
        // 99 below gives false.
        EXPECT_TRUE(UIPatch::Apply(c.type, label, c.param));
        EXPECT_TRUE(c.isDone(label)) << static_cast<int>(c.type) << " " << c.param;
    }
    EXPECT_TRUE(Logged("[ApplyPatch_UIPosition] Invalid param : 1,2,3"));
    EXPECT_FALSE(UIPatch::Apply(ePatchType(99), label, ""));
}

TEST_F(Elements, NumbersCountWithTheSignOfTheirDirection) {
    Show("<label name='N'><NumberAction/></label>");
    Ref<NumberAction> number = Part<NumberAction>("N");
    auto text = [&] { return Part<Label>("N")->GetText(); };
    number->SetAddString(" points", false);
    number->SetAnimationText(0, 1000, 2, true, true, 0.5f);
    Run(0.4f);
    // The last argument of the call is a delay of 0.5 seconds, so at 0.4 the number still stands
    // at its start.
    EXPECT_EQ(text(), "+0 points");
    Run(0.35f);
    // About halfway at 0.75 seconds. Comparing as text works because such numbers have the same
    // sign and three digits.
    EXPECT_TRUE(text() > "+400" && text() < "+600") << text();
    Run(0.3f);
    EXPECT_EQ(text(), "+1,000 points");
    number->SetAddFrontEndString("x", "");
    number->SetAnimationText(1000, 0);
    // Shows its start value at once, with the minus of the way down to 0. The earlier ending is
    // gone.
    EXPECT_EQ(text(), "-1,000");
    // Equal ends, and no sign is asked for.
    number->SetAnimationText(5, 5, 2, false, false);
    EXPECT_EQ(text(), "5");
}

TEST_F(Elements, GaugesFadesAndMovesEndWhereTheyShould) {
    Show("<slider name='S' value='0.2'/><image name='I' color='#FFFFFF4D' size='10,10'/>");
    Ref<SSController> screen = root->Get<SSController>();
    Ref<Object> image = root->Find("I");
    // The four routines run side by side and touch different values, so one Run serves them
    // together.
    screen->StartRoutine(UnitHPGaugeRoutine(0.1f, 0.3f, Part<Slider>("S"), 0.9f));
    screen->StartRoutine(FadeOutRoutine(0, 1, image->Get<Image>()));
    screen->StartRoutine(MoveRoutine(0, 0.5f, image, 100, 50, 10, 0));
    screen->StartRoutine(ScaleRoutine(0, 0.5f, 3, image));
    Run(0.25f);
    // The colour ends in 4D, which is 77. A fade that started from full strength would make the
    // image brighter first.
    EXPECT_FLOAT_EQ(image->Get<Image>()->Alpha(),
                    77 / 255.f);  // as pale as it was, until the fade gets there
    // Half of the move's 0.5 seconds have passed; x is bound for 100 + 10.
    EXPECT_NEAR(image->GetAnchors().offset.x, 60, 5);
    Run(1);
    EXPECT_EQ(Part<Slider>("S")->GetValue(), 0.9f);
    EXPECT_EQ(image->Get<Image>()->Alpha(), 0);
    EXPECT_EQ(image->GetAnchors().offset, glm::vec2(110, 50));
    EXPECT_EQ(image->Scale(), glm::vec3(3));
}

TEST_F(Elements, UnitsShrinkAndTurnWhicheverWayTheyLook) {
    Show("<object name='A'/>");
    Ref<Object> unit = Object::Make("Unit");
    // A negative x mirrors the unit. Shrinking must keep that sign, or the unit would turn round
    // on its way.
    unit->SetScale({-2, 2, 2});
    unit->SetRotation(glm::angleAxis(glm::radians(90.f), glm::vec3(0, 1, 0)));
    auto yaw = [&] { return glm::degrees(glm::eulerAngles(unit->Rotation()).y); };
    Ref<SSController> screen = root->Get<SSController>();
    screen->StartRoutine(PlayerScaleRoutine(0, 1, 0, unit));
    screen->StartRoutine(PlayerRotationRoutine(0, 1, -90, unit));
    screen->StartRoutine(TutorialMoveRoutine(0, 1, unit, 4, 0, {}));
    Run(0.5f);
    EXPECT_NEAR(unit->Scale().x, -1, 0.1f);
    EXPECT_NEAR(unit->Scale().y, 1, 0.1f);
    // From 90 to -90 it goes up through 180, not back through 0. The whole angle is measured here
    // because the yaw from glm::eulerAngles stays within 90 degrees either way and could not show
    // it.
    EXPECT_NEAR(std::abs(glm::degrees(glm::angle(unit->Rotation()))), 180, 10);  // on its way round to 270
    Run(1);
    EXPECT_NEAR(yaw(), -90, 0.1f);
    EXPECT_EQ(unit->Position(), glm::vec3(4, 0, 0));
}

TEST_F(Elements, LightsAndRimsFadeFromWhatTheyAre) {
    Show("<object name='A'/>");
    auto material = New<Material>("figure");
    // The rim routine gets no start value and has to read this one.
    material->SetFloat("_RimPower", 1);
    Ref<SSController> screen = root->Get<SSController>();
    // Waits 0.5 seconds and takes 1, so after the first second it is halfway from 1 to 0, and
    // after the next it is done.
    screen->StartRoutine(RimPowerRoutine(material, 0.5f, 1, 0));
    screen->StartRoutine(UnitAmbientLightColorRoutine(material, 0, 0.2f, {0.5f, 0.5f, 0.5f, 1}));
    Ref<BoardLight> light = root->Add<BoardLight>();
    screen->StartRoutine(LightColorRoutine(0, 1, {0, 0, 0, 1}, light, {}));
    Run(1);
    EXPECT_NEAR(material->GetFloat("_RimPower"), 0.5f, 0.1f);
    EXPECT_EQ(material->GetColor("_Bright"), (Color{0.5f, 0.5f, 0.5f, 1}));
    Run(1);
    EXPECT_EQ(material->GetFloat("_RimPower"), 0);
    EXPECT_EQ(light->Lit(nullptr)->GetColor("_TintColor"), (Color{0, 0, 0, 1}));
    EXPECT_EQ(Board::AmbientLight(), Color());  // units stay bright
}

TEST_F(Elements, AViewIsCentredOnItsTargetOrItsMiddle) {
    Show(
        "<scrollView name='View' size='600,300' content='Content' horizontal='true'>"
        "<object name='Content' size='1000,300' anchors='0,0.5,0,0.5' pivot='0,0.5'>"
        "<image name='Item' size='100,100' at='left'/></object></scrollView>");
    // No frame runs between the calls below, so the view has no chance to move its content by
    // itself.
    Ref<ScrollView> view = Part<ScrollView>("View");
    auto x = [&] { return root->Find("Content")->GetAnchors().offset.x; };
    SetUserDebugCode(DebugCode_Log);
    // Without a target the middle of the content goes to the middle of the view: 600 / 2 - 1000 /
    // 2 = -200. The second call finds it there already, moves nothing and writes no line.
    CenterOnScrollRect(view);
    CenterOnScrollRect(view);
    EXPECT_NEAR(x(), -200, 0.1f);
    auto isMove = [](auto& line) { return line.find("CenterOnScrollRect(), anchored") != line.npos; };
    EXPECT_EQ(std::count_if(m_log.begin(), m_log.end(), isMove), 1);
    // The middle of the item lies at 50, so the content goes to 300 - 50 = 250. That is past its
    // left end and is not held back at 0.
    CenterOnScrollRect(view, root->Find("Item"));
    CenterOnScrollRect(view, root->Find("Item"));
    EXPECT_NEAR(x(), 250, 0.1f);
}

TEST_F(Elements, APlaceOnTheBoardIsFoundOnTheScreen) {
    Show(
        "<object name='Half' anchors='0,0,0.5,1' size='0,0' pivot='0,0'/>"
        "<board><boardCamera name='Eye' position='0,0,-10'/></board>");
    // The origin lies in the middle of a screen of 1138 × 640. The result is not scaled to the
    // half that is asked about, which is itself 569 wide.
    glm::vec2 middle = WorldToCanvasPosition(root->Find("Half"), {0, 0, 0});
    EXPECT_NEAR(middle.x, 569, 0.5f);
    EXPECT_NEAR(middle.y, 320, 0.5f);
    // One unit to the right on the board is further right on the screen, here with the camera
    // given by hand.
    EXPECT_GT(WorldToCanvasPosition(root->Find("Half"), {1, 0, 0}, Part<BoardCamera>("Eye")).x, middle.x);
}

TEST_F(Elements, AnglesAndDistances) {
    // Clockwise from straight up, with x before y.
    const std::tuple<float, float, float> cases[] = {{0, 1, 0}, {1, 0, 90}, {0, -1, 180}, {-1, 0, 270}};
    for (auto& [x, y, degrees] : cases) EXPECT_FLOAT_EQ(FindDegree(x, y), degrees);
    // Unlike FindDegree, this counts from the x axis and against the clock, so straight down is
    // 270 and not 180. AngleToXZ does the same with z in place of y.
    EXPECT_FLOAT_EQ(AngleToXY({0, 0, 0}, {0, -1, 0}), 270);
    EXPECT_FLOAT_EQ(AngleToXZ({0, 0, 0}, {0, 0, 1}), 90);
    EXPECT_FLOAT_EQ(DistanceToXY({0, 0}, {3, 4}), 5);
}

}  // namespace
