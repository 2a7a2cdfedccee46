/*
 * Offers one button for each small experiment and shows the results in a label or the log. Some
 * experiments build on each other through members: a list read from JSON is what gets written
 * back, and the rectangle measured from the source is where the target is moved. OnStart builds
 * both columns and places the panel once. After that the buttons do the work, and OnUpdate only
 * refreshes the quality text.
 */
#include "engine/base/Checksum.h"
#include "engine/base/Describe.h"
#include "engine/draw/Quality.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "framework/Logging.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/values/RecordHelpers.h"
#include "framework/values/UtilSerializer.h"
#include "tools/trials/TrialPanel.h"
#include "tools/trials/TrialText.h"
#include "ui/canvas/UISettingLogic.h"

using namespace UtilFunction;

// Input of the check sums: OnButtonTest11 fills both fields and sums the serialized record.
struct Weapon : Record {
    int type = 0, power = 0;
};
DESCRIBE(Weapon, type, power)

struct stMethodTest : Record {
    int nValue1 = 0, nValue2 = 0, nValue3 = 0, nValue4 = 0;
};
DESCRIBE(stMethodTest, nValue1, nValue2, nValue3, nValue4)

namespace testCRCHelper {
// The sum is taken over the serialized bytes, so records with equal fields give equal sums. `crc`
// is handed on to Crc32.
static uint32_t CalcCRC(const Record& source, uint32_t crc = 0) {
    return Crc32(UtilSerializer::ObjectToByteArraySerialize(source), crc);
}
}  // namespace testCRCHelper

/// Tries the conversions of places, the levels of quality, lists as JSON, check sums, and an animator.
class ZpTestScene01 : public Trial {
public:
    void OnStart() override;
    void OnUpdate() override;

protected:
    // rectTarget alone may be left empty; ChangeTest then works with the panel itself.
    Ref<Object> rectBorderPanel, rectTarget, testSourceRect, testTargetRect;
    Ref<Label> outputText;
    Ref<Animator> uifx_Rine_powerup;
    // strTestJson is both input and output: "JSON to list" reads it, "List to JSON" overwrites it.
    std::string strTestJson, m_AnimatorState, m_AnimatorTrigger;
    int testValue1 = 10, testValue2 = 20;
    bool isCheckRect = true;

private:
    void ChangeTest();
    void OnButtonQuaility();
    void OnButtonTest01();
    void OnButtonTest02();
    void OnButtonTest03();
    void OnButtonTest04();
    void OnButtonTest11();
    void OnButton_Animator(int button);

    Ref<Label> m_quality;
    std::vector<Ptr<stMethodTest>> listBeforeMethod;
    // Written by OnButtonTest03 and read by OnButtonTest04, so the source has to be measured
    // before the target is moved.
    Rect screenRect;
};

COMPONENT(ZpTestScene01, Trial)
FIELDS(rectBorderPanel, rectTarget, testSourceRect, testTargetRect, outputText, uifx_Rine_powerup,
       strTestJson, m_AnimatorState, m_AnimatorTrigger, testValue1, testValue2, isCheckRect)
NEEDS(rectBorderPanel, testSourceRect, testTargetRect, outputText, uifx_Rine_powerup);

void ZpTestScene01::OnStart() {
    Trial::OnStart();
    m_quality = m_Left->AddText("Quality");
    // `chosen` takes the counter's value while the button is made, so each button keeps its own
    // level: Low 0, Medium 1, High 2. A captured reference would outlive the loop.
    for (int level = 0; const char* name : {"Low", "Medium", "High"})
        m_Left->AddButton(name, [chosen = level++] { Quality::Set(static_cast<Quality::Level>(chosen)); });
    m_Left->AddButton("Next quality", [this] { OnButtonQuaility(); });
    // Counts from 1, as OnButton_Animator expects: 1 sets the trigger, 2 resets it, 3 plays the
    // state.
    for (int button = 1; const char* name : {"Set trigger", "Reset trigger", "Play state"})
        m_Left->AddButton(name, [this, pressed = button++] { OnButton_Animator(pressed); });

    m_Right->AddSwitch("Keep inside", isCheckRect);
    m_Right->AddButton("Move panel", [this] { ChangeTest(); });
    m_Right->AddButton("JSON to list", [this] { OnButtonTest01(); });
    m_Right->AddButton("List to JSON", [this] { OnButtonTest02(); });
    m_Right->AddButton("Measure source", [this] { OnButtonTest03(); });
    m_Right->AddButton("Move target", [this] { OnButtonTest04(); });
    m_Right->AddButton("Check sums", [this] { OnButtonTest11(); });

    UISettingLogic::ApplyShaderLOD(false);
    ChangeTest();
}

void ZpTestScene01::OnUpdate() {
    // Read anew in each update, so a level that was changed elsewhere shows as well.
    m_quality->SetText(
        Format("ShaderLOD={0}\nQuality={1}", Quality::ShaderDetail(), static_cast<int>(Quality::Now())));
}

// Puts the panel where its leader is and, if wanted, pushes it back inside this object's area.
// Without a target the panel leads itself, so it stays where it is and is only pushed back.
void ZpTestScene01::ChangeTest() {
    const Ref<Object>& leader = rectTarget ? rectTarget : rectBorderPanel;
    glm::vec2 point = CalcPointWorldToScreen(leader);
    // The screen point is turned back into a place twice, once through the leader and once through
    // the panel, so that both results can be compared in the log.
    Log("ZpTestScene01::ChangeTest(), TargetPos=" +
        (rectTarget ? TextOfPlace(rectTarget->WorldPosition()) : "") + ", screenPosition1=" +
        TextOfPlace(point) + ", worldPosition1=" + TextOfPlace(CalcPointScreenToWorld(leader, point)) +
        ", worldPosition2=" + TextOfPlace(CalcPointScreenToWorld(rectBorderPanel, point)));
    // Has to come before the push, which is added to the position the panel has after this move.
    rectBorderPanel->SetWorldPosition(leader->WorldPosition());
    if (!isCheckRect) return;

    Rect panel = rectBorderPanel->LocalRect();
    // `over` is negative by as much as the panel sticks out at the upper end of an axis, `under`
    // positive by as much as it sticks out at the lower end; both are 0 inside. With a width of
    // 1000, a panel from -100 to 100 and the point at 950, `over` is 1000 - 1050 = -50. With the
    // point at 30, `under` is 70.
    glm::vec2 over = glm::min(GetObject().Size() - (point + panel.max), 0.f),
              under = glm::max(-(point + panel.min), 0.f);
    // A panel larger than the area sticks out at both ends; `over` then wins, and the upper edges
    // are lined up.
    glm::vec2 push{over.x < 0 ? over.x : under.x, over.y < 0 ? over.y : under.y};
    rectBorderPanel->SetPosition(rectBorderPanel->Position() + glm::vec3(push, 0));
}

void ZpTestScene01::OnButtonQuaility() {
    // Steps to the next level and from the last back to 0. The setting is written first because
    // ApplyGraphicQuaility gets no level passed to it.
    PlayerPrefManager::Setting_GraphicQuality = (Quality::Now() + 1) % Quality::LEVELS;
    UISettingLogic::ApplyGraphicQuaility();
    UISettingLogic::ApplyShaderLOD(true);
}

void ZpTestScene01::OnButtonTest01() {
    // If no list comes back, an empty one takes the place of the earlier list, and the label says
    // 0 records.
    listBeforeMethod =
        JsonHelper::getJsonList<Ptr<stMethodTest>>(strTestJson).value_or(decltype(listBeforeMethod)());
    outputText->SetText(Format("{0} records", static_cast<int>(listBeforeMethod.size())));
}

void ZpTestScene01::OnButtonTest02() {
    // The text is stored as well as shown, so "JSON to list" can read back just what was written.
    outputText->SetText(strTestJson = JsonHelper::listToJson(listBeforeMethod));
}

/// The middle and the size of an element, as shares of its canvas.
static Rect CalcPointWorldToViewRect(const Ref<Object>& element) {
    glm::vec2 canvas = element->FindAbove<Canvas>()->GetObject().Size();
    glm::vec2 middle = CalcPointWorldToScreen(element, true);
    return {middle / canvas, (middle + element->Size() * element->Scale().x) / canvas};
}

// Turns shares back into units of the target's own canvas: a share of 0.25 on a canvas 1200 wide
// becomes 300.
static Rect CalcPointViewRectToScreen(const Rect& view, const Ref<Object>& target) {
    glm::vec2 canvas = target->FindAbove<Canvas>()->GetObject().Size();
    return {view.min * canvas, view.max * canvas};
}

/// The rectangle of an element that hangs at the window's middle, as shares of the window.
static Rect RectTransformToViewport(const Object& element) {
    glm::vec2 window = Screens::Size();
    // The position counts from the window's middle, while shares count from its corner, hence the
    // added half. In a window 1000 wide, an element 200 wide at x = 100 begins at (100 - 100) /
    // 1000 + 0.5 = 0.5 and ends at 0.7.
    glm::vec2 corner = (glm::vec2(element.Position()) - element.Size() / 2.f) / window + 0.5f;
    return {corner, corner + glm::abs(element.Size() / window)};
}

// Goes by way of shares because source and target may lie on canvases of different sizes.
void ZpTestScene01::OnButtonTest03() {
    Rect viewRect = CalcPointWorldToViewRect(testSourceRect);
    screenRect = CalcPointViewRectToScreen(viewRect, testTargetRect);
    std::string line = "OnButtonTest03, Screen=" + TextOfPlace(Screens::Size()) +
                       ", viewRect=" + TextOfPlace(viewRect) + ", screenRect=" + TextOfPlace(screenRect);
    Log(line);
    outputText->SetText(line + ", viewport=" + TextOfPlace(RectTransformToViewport(*testSourceRect)));
}

void ZpTestScene01::OnButtonTest04() {
    testTargetRect->SetWorldPosition(CalcPointScreenToWorld(testTargetRect, screenRect.min));
}

void ZpTestScene01::OnButtonTest11() {
    // The sum is widened to 64 bits, so one with its top bit set still prints as a positive
    // number.
    auto sumOf = [](int type, int power) {
        Weapon weapon;
        weapon.type = type;
        weapon.power = power;
        return int64_t{testCRCHelper::CalcCRC(weapon)};
    };
    // crcA comes from the fixed pair 5 and 10, crcB from the two fields; setting these to 5 and 10
    // makes both sums equal.
    outputText->SetText(Format("ZpTestScene01::GetHashCode()\nhashCode={0}\ncrcA={1}\ncrcB={2}", "",
                               sumOf(5, 10), sumOf(testValue1, testValue2)));
}

// The logged length is that of m_AnimatorState whichever button was pressed, even if a trigger
// leads to another state.
void ZpTestScene01::OnButton_Animator(int button) {
    Log(Format("OnButton_Animator{0} fTime={1}", button,
               GetAnimatorLength(uifx_Rine_powerup, m_AnimatorState)));
    if (button == 1)
        uifx_Rine_powerup->SetTrigger(m_AnimatorTrigger);
    else if (button == 2)
        uifx_Rine_powerup->ResetTrigger(m_AnimatorTrigger);
    else
        uifx_Rine_powerup->Play(m_AnimatorState);
}
