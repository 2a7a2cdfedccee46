/*
 * Keeps a unit's gauges, marks and messages over its figure. SetUnit settles the height and which
 * gauge panel is used; Draw then projects feet and head through the camera and places the overlay
 * from them. The stored m_feet and m_head also feed Crowding, Nearness and Hides, which therefore
 * answer for the last Draw. Other methods switch single marks, messages and effects on and off,
 * apart from that path.
 */
#include "battle/hud/overlays/UIUnitOverlay.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/field/PlayerManager.h"
#include "battle/hud/HudHelpers.h"
#include "battle/hud/UIObject.h"
#include "battle/hud/overlays/BuffIconManager.h"
#include "battle/show/UnitFigure.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "net/Tuning.h"
#include "ui/canvas/UISettingLogic.h"
#include "util/hero/InstantHero.h"

COMPONENT(UIUnitOverlay, UnitPanel)
FIELDS(sUIPanel, sUnitUIPanel, sBossUIPanel, InfoUI, TargetMark, ProvokeIconPanel, BombUIPanel,
       BrokenEffectUI, m_sSpeedVFX, ElementRelationIcon, ElementRelationBG, ProvokeIcon, ElementRelationText,
       m_messageText, m_message, m_touchAgain, TurnIconList)
NEEDS(sUIPanel, sUnitUIPanel, sBossUIPanel, InfoUI, TargetMark, ProvokeIconPanel, BombUIPanel, BrokenEffectUI,
      m_sSpeedVFX, ElementRelationIcon, ElementRelationBG, ElementRelationText, m_messageText, m_message,
      m_touchAgain, TurnIconList);

/// The highest that they may stand: wings and lances reach beyond a head.
static float HeightOfGauges(const PlayerBase& unit) {
    // A costume's own value wins if above 0; otherwise the unit's kind decides, and 0 is returned
    // when there is neither.
    auto costume = FindRowOf<DataHero_Costume>(unit.m_nCostume);
    if (costume && costume->excelData.hpbar_pos > 0) return costume->excelData.hpbar_pos;
    auto kind = KindOf(unit);
    return kind ? kind->excelData.hpbar_pos : 0;
}

/// Of its picture as it stands now; none without one.
static std::optional<float> HeightOfFigure(PlayerBase& unit) {
    Ref<FigureOnBoard> figure = unit.GetObject().FindIn<FigureOnBoard>(Object::ACTIVE);
    Ptr<MeshData> picture = figure ? figure->Mesh() : nullptr;
    if (!picture) return {};
    // Takes the last vertex as the top, so the mesh needs at least one; the length of the world
    // matrix's y column brings in the figure's scale.
    return picture->vertices.back().position.y * glm::length(figure->GetObject().ToWorld()[1]);
}

void UIUnitOverlay::SetUnit(Ref<PlayerBase> tgtUnit) {
    constexpr float NARROW_SCREEN = 1.5f, LOWEST_HEAD = 0.5f;
    m_height = HeightOfGauges(*tgtUnit);
    // The height from the data is a ceiling: 2 with a figure of 1.6 becomes 1.6. A figure of 0.5
    // or less, or none, leaves it as it is.
    if (auto figure = HeightOfFigure(*tgtUnit); figure > LOWEST_HEAD) m_height = std::min(m_height, *figure);
    m_lift = UISettingLogic::GetScreenRatio() < NARROW_SCREEN
                 ? static_cast<float>(Tuning("c_hp_bar_correction"))
                 : 0;
    // A boss has its gauges on the screen.
    sUnitUIPanel->SetActive(!tgtUnit->m_bBoss && !tgtUnit->IsDummy());
    // A raid boss and a dummy get neither of the two panels.
    sBossUIPanel->SetActive(tgtUnit->m_bBoss && !tgtUnit->IsDummy() && !tgtUnit->m_sInstantHero->m_bossRaid);
    UnitPanel::SetUnit(tgtUnit);
}

void UIUnitOverlay::Draw() {
    UnitPanel::Draw();
    Ref<InGameCameraControl> view = InGameCameraControl::GetInstance();
    if (!view) return;
    // Figures face the camera, so their heads are above their feet as it sees them.
    glm::vec3 up = view->camera->Rotation() * glm::vec3(0, m_height, 0);
    Ref<Object> model = UnitFigure::Of(*unit).Model();  // which may fly, or slide after a push
    glm::vec3 feet = (model ? *model : unit->GetObject()).WorldPosition();
    m_feet = SeenAt(GetObject().Parent(), feet);
    m_head = SeenAt(GetObject().Parent(), feet + up);
    constexpr float PIXELS_A_SECOND = 120;
    glm::vec2 left = m_way - m_aside;
    float distance = glm::length(left), step = Clock::Delta() * PIXELS_A_SECOND;
    // At 0.02 s a frame a step is 2.4, so a distance of 6 takes three frames. The last one snaps
    // to m_way, which also keeps a distance of 0 from being divided by.
    m_aside = distance > step ? m_aside + left * (step / distance) : m_way;
    GetObject().SetPosition({glm::round(m_head + glm::vec2(0, m_lift) + m_aside), 0});
    // The ring belongs halfway between head and feet, yet it moves with the overlay, so lift and
    // aside are taken off again.
    m_touchAgain->FindPath("Ring")->SetPosition(
        {(m_feet - m_head) / 2.f - glm::vec2(0, m_lift) - m_aside, 0});
    DrawSize();
}

// The place the gauges would take without m_aside, so shifting them aside doesn't alter the
// answer. Hidden gauges give a default Rect.
Rect UIUnitOverlay::Crowding() const {
    constexpr glm::vec2 BAR_FROM{-37, -5}, BAR_TO{33, 10};
    constexpr float EFFECTS = 19, EFFECTS_IN_ROW = 4;
    constexpr glm::vec2 MARKS{11, 40};  // beside it and below it, while the player scouts
    if (!sUIPanel->ActiveSelf() || !sUnitUIPanel->ActiveSelf()) return {};
    float size = sUIPanel->Scale().x;
    // Five effects need two rows, which raises the top from 10 to 48 at full size.
    float rows = std::ceil(static_cast<float>(m_buffs->ShownCount()) / EFFECTS_IN_ROW);
    glm::vec2 at = m_head + glm::vec2(0, m_lift), marks = InfoUI->ActiveSelf() ? MARKS : glm::vec2(0);
    return {at + BAR_FROM * size - glm::vec2(0, marks.y),
            at + (BAR_TO + glm::vec2(0, rows * EFFECTS)) * size + glm::vec2(marks.x, 0)};
}

void UIUnitOverlay::DrawSize() {
    constexpr float SMALL = 0.75f, SECONDS = 0.2f;
    float size = sUIPanel->Scale().x, goal = m_isSmall ? SMALL : 1;
    if (size == goal) return;
    // The whole change of 0.25 takes 0.2 s; the clamp lets the last step land on the goal.
    float step = Clock::Delta() * (1 - SMALL) / SECONDS;
    size += std::clamp(goal - size, -step, step);
    sUIPanel->SetScale({size, size, 1});
    m_buffs->ShowNumbers(size == 1);  // else they are too small to be read
}

float UIUnitOverlay::Nearness() const {
    bool speaks = m_message->GetObject().ActiveSelf() || m_touchAgain->ActiveSelf();
    // A lower place on the screen is nearer: feet at -200 give 200, at 50 give -50. An overlay
    // with a message or prompt showing beats them all.
    return speaks ? std::numeric_limits<float>::max() : -m_feet.y;
}

bool UIUnitOverlay::Hides(const UIUnitOverlay& other) const {
    constexpr float GAUGES_WIDTH = 76, GAUGES_HEIGHT = 32, KNEES = 0.2f, BREADTH = 0.7f;
    // A figure 100 tall counts as 70 wide, so the gauges hide it when less than 73 to either side,
    // provided it stands behind and they begin below its head and reach above its knees, at 20.
    float height = other.m_head.y - other.m_feet.y;
    return other.m_feet.y > m_feet.y &&
           std::abs(other.m_head.x - m_head.x) < (GAUGES_WIDTH + height * BREADTH) / 2 &&
           m_head.y < other.m_head.y && m_head.y + GAUGES_HEIGHT > other.m_feet.y + height * KNEES;
}

void UIUnitOverlay::UpdateBuffIcon() {
    UnitPanel::UpdateBuffIcon();
    // Below 0 there is no provoker; the slot counts in the opposing team.
    int slot = unit->m_sInstantHero->m_nState_provoke;
    auto provoker =
        slot >= 0 ? PlayerManager::GetInstance()->GetHeroBySlot(!unit->m_bPlayerTeam, slot) : nullptr;
    ProvokeIconPanel->SetActive(static_cast<bool>(provoker));
    if (provoker) ShowFace(*provoker, ProvokeIcon);
}

void UIUnitOverlay::UpdateGamePlayStutus(GamePlayStutas status) {
    InfoUI->SetActive(status != GamePlayStutas::Play);
    if (status != GamePlayStutas::Play) DrawTrunIcon();
}

void UIUnitOverlay::DrawTrunIcon() {
    const std::vector<int>& turns = unit->m_lTurnOrders;
    // Comes first because the loop indexes TurnIconList by turn and needs an entry for each.
    UIObject::ShowRow(TurnIconList, turns.size(), "TurnIcon");
    for (size_t place = 0; place < turns.size(); place++)
        TurnIconList[place]->label->SetText(std::to_string(turns[place]));
}

void UIUnitOverlay::ShowElementRelationIcon(Relation eRelationType, bool showMark) {
    constexpr int STRONG = 21488, WEAK = 21489;
    bool isGood = eRelationType == Relation::ADVANTAGEOUS, isEven = eRelationType == Relation::DRAW;
    ElementRelationIcon->SetSprite(isEven ? "arrow_be_equal" : isGood ? "arrow_be_good" : "arrow_be_bad");
    ElementRelationIcon->GetObject().SetActive(true);

    ElementRelationBG->SetColor(*Color::Parse(isGood ? "#298a04" : "#b01818"));
    ElementRelationText->SetText(ResManagerMessage::GetMsg(isGood ? STRONG : WEAK));
    // An even relation also gets the weak text and colour above, but the panel is hidden then, as
    // it is for the player's own team.
    ElementRelationBG->GetObject().SetActive(!isEven && !unit->m_bPlayerTeam);

    const InstantHero& hero = *unit->m_sInstantHero;
    TargetMark->SetActive(showMark && !hero.m_bossRaid && !hero.m_bossRaidDummy && !unit->m_bBoss &&
                          !unit->m_bTowerHero && !unit->IsArenaTower());
}

void UIUnitOverlay::ShowTouchAgain(std::string_view textKey) {
    m_touchAgain->FindIn<Label>()->SetText(ResManagerMessage::GetMsg(textKey));
    m_touchAgain->SetActive(true);
}

void UIUnitOverlay::HideElementRelationIcon() {
    m_touchAgain->SetActive(false);
    ElementRelationIcon->GetObject().SetActive(false);
    ElementRelationBG->GetObject().SetActive(false);
    TargetMark->SetActive(false);
}

void UIUnitOverlay::DrawMessage(std::string_view sMessage) {
    // The fade still running for an earlier message must stop, or it would hide this one when it
    // ends.
    DisableMessage();
    m_messageText->SetText(sMessage);
    m_message->GetObject().SetActive(true);
    m_messageFade = StartRoutine(FadeMessage());
    GetObject().SetLast();
}

Routine UIUnitOverlay::FadeMessage() {
    constexpr float FADE = 0.375f, STAY = 2.25f;
    // An earlier fade may have been cut short at any alpha.
    m_message->SetAlpha(0);
    co_await UtilFunction::FadeInRoutine(0, FADE, m_message);
    co_await UtilFunction::FadeOutRoutine(STAY, FADE, m_message);
    m_message->GetObject().SetActive(false);
}

void UIUnitOverlay::DisableMessage() {
    UtilFunction::SetUI_StopCoroutine(m_messageFade);
    m_message->GetObject().SetActive(false);
}

void UIUnitOverlay::EnableGauge(bool bEnable) {
    sUIPanel->SetActive(bEnable);
}

void UIUnitOverlay::ShowBombUI(bool bShow) {
    BombUIPanel->SetActive(bShow);
}

void UIUnitOverlay::EnableSpeedVFX(bool bEnable) {
    m_sSpeedVFX->SetActive(false);  // so that it plays anew
    m_sSpeedVFX->SetActive(bEnable);
}

void UIUnitOverlay::showEffectMaxhpBroken() {
    // Off and on again, so that an effect still active starts anew.
    BrokenEffectUI->SetActive(false);
    BrokenEffectUI->SetActive(true);
}

void UIUnitOverlay::BuffEffect(const std::string& nKey) {
    // Reuses an idle child of that name; while all of them are still active a further copy is
    // made.
    for (Object* child : GetObject().Children())
        if (child->Name() == nKey && !child->ActiveSelf()) return child->SetActive(true);
    Ref<Object> original = ResManager::GetResPrefab(nKey);
    if (!original) return;
    Ref<Object> effect = UtilFunction::AddChild(this, original);
    // The name is what the search above finds it by next time.
    effect->SetName(nKey);
    effect->SetPosition({0, -60, 0});
    effect->SetScale(glm::vec3(0.4f));
    effect->SetActive(true);
}
