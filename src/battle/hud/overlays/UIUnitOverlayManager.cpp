/*
 * Makes a panel for each unit, boss and tower from a template and passes battle cues on to the
 * right ones. Every panel goes through AddPanel into one list, m_panels, which the lookups by unit
 * search. Entries turn empty when their panel is destroyed, so readers test each one and AddPanel
 * sweeps the empty ones out. Late in each frame the overlays on heads are put in order of depth,
 * told whether they hide somebody, and then pushed apart. The marks over hexes are a separate pool
 * that is reused from one show to the next.
 */
#include "battle/hud/overlays/UIUnitOverlayManager.h"

#include "battle/ai/UnitSkills.h"
#include "battle/field/HudCues.h"
#include "battle/field/MapCues.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/HudHelpers.h"
#include "battle/hud/overlays/BuffIconManager.h"
#include "battle/hud/overlays/UIBossUnitOverlay.h"
#include "battle/hud/overlays/UIRealTimeArenaUnitOverlay.h"
#include "battle/hud/overlays/UIUnitOverlay.h"
#include "battle/rules/effects/Conditions.h"
#include "battle/terrain/UIHexOverlay.h"
#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/sound/Sounds.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "util/hero/InstantHero.h"

COMPONENT(UIUnitOverlayManager, Component)
FIELDS(m_marks, m_heads, m_bosses, m_towers, m_liveHeader)
NEEDS(m_marks, m_heads, m_bosses, m_towers, m_liveHeader);

static constexpr char TARGET_SOUND[] = "EFX_target";

// Binds the cues to the private handlers. ChangeGamePlayStatus, DrawOnSpeedVFX and ShowBuffEffect
// have no cue here and are called directly.
void UIUnitOverlayManager::OnEnable() {
    using Self = UIUnitOverlayManager;
    Listen(g_Screen->OnGameStart, &Self::OnGameStart);
    Listen(g_Screen->ShowUnitOverlay, &Self::ShowUnitOverlay);
    Listen(g_Screen->ChangeAllUnitGaugeChildLayer, &Self::EnableAllGauges);
    Listen(g_Screen->UpdateExceptTargetAllUnitBuffIcon, &Self::UpdateOthersMotions);
    Listen(g_Hud->AddNewUnit, &Self::AddNewUnit);
    Listen(g_Hud->EnableGauge, &Self::EnableGauge);
    Listen(g_Hud->DeadUnit, &Self::DeadUnit);
    Listen(g_Hud->UpdateBuffIcon, &Self::UpdateBuffIcon);
    Listen(g_Hud->showEffectMaxhpBroken, &Self::showEffectMaxhpBroken);
    Listen(g_Hud->SetHeadUpSkillSlot, &Self::SetHeadUpSkillSlot);
    Listen(g_Hud->DrawUnitMessage, &Self::DrawUnitMessage);
    Listen(g_Hud->DisableUnitMessage, &Self::DisableUnitMessage);
    Listen(g_Map->ShowElementRelationIcon, &Self::ShowElementRelationIcon);
    Listen(g_Map->ClearElementRelationIcon, &Self::ClearElementRelationIcon);
    Listen(g_Map->ShowBombUI, &Self::ShowBombUI);
    Listen(g_Map->ShowHexOverlay, &Self::ShowHexOverlay);
    Listen(g_Map->ClearHexOverlayList, &Self::ClearHexOverlayList);
}

/// Gauges that would lie on each other move apart, each by half, along the shorter way; but they stay near
/// their units, and those of who stands behind go up, or one would take them for those of his neighbour.
static void KeepApart(const std::vector<Ref<UIUnitOverlay>>& heads) {
    // Parting one pair can push either of them onto a third, so the pairs are gone through again.
    // The number of rounds bounds the work per frame; in a dense crowd some overlap may remain.
    constexpr int ROUNDS = 4;
    constexpr float FARTHEST = 24;
    std::vector<Rect> places;
    // Crowding gives the place as if nobody were near, so a frame's result does not build on the
    // shift of the frame before.
    for (auto& head : heads) places.push_back(head->Crowding());
    std::vector<glm::vec2> ways(heads.size(), glm::vec2(0));
    for (int round = 0; round < ROUNDS; round++)
        for (size_t one = 0; one < heads.size(); one++)
            for (size_t other = one + 1; other < heads.size(); other++) {
                // From the centre of the one to that of the other, with the shifts gathered so
                // far. A positive x means that the other is on the right.
                glm::vec2 apart = places[other].Center() + ways[other] - places[one].Center() - ways[one];
                glm::vec2 sizes = places[one].Size(), others = places[other].Size(),
                          enough = (sizes + others) / 2.f;
                // A panel without any size has nothing to cover. Two panels overlap only if they
                // are too close on both axes, so enough distance on one of them ends the matter.
                if (sizes.x == 0 || others.x == 0 || std::abs(apart.x) >= enough.x ||
                    std::abs(apart.y) >= enough.y)
                    continue;
                // Sideways each goes on to the side where it already is. Up or down is decided by
                // who stands behind, not by where the gauges are now, so a pair in the wrong order
                // is pushed through each other: with 20 needed and the rear one 5 too low, 25 are
                // missing.
                glm::vec2 side{apart.x < 0 ? -1 : 1, heads[other]->StandsBehind(*heads[one]) ? 1 : -1};
                glm::vec2 missing = enough - apart * side;
                // Only the axis with less missing is used. With (50, 20) needed and (30, 5)
                // between them, (20, 15) is missing, so each moves 7.5 in height and the distance
                // becomes exactly 20.
                glm::vec2 push = missing.x < missing.y ? glm::vec2(missing.x, 0) : glm::vec2(0, missing.y);
                ways[one] -= push * side / 2.f;
                ways[other] += push * side / 2.f;
            }
    // The limit comes after all rounds and holds for each axis on its own, so a panel at its limit
    // may still overlap a neighbour.
    for (size_t i = 0; i < heads.size(); i++)
        heads[i]->StepAside(glm::clamp(ways[i], glm::vec2(-FARTHEST), glm::vec2(FARTHEST)));
}

void UIUnitOverlayManager::OnLateUpdate() {
    std::vector<Ref<UIUnitOverlay>> heads = Overlays();
    // Ascending, so the nearest comes last and ends up as the last sibling. The sort is stable, so
    // that equally near panels do not change places from frame to frame.
    std::ranges::stable_sort(heads, {}, [](auto& head) { return head->Nearness(); });
    auto place = [](auto& head) { return head->GetObject().SiblingPlace(); };
    // The siblings are touched only when their order is wrong. Sending each one to the end in turn
    // then leaves them all in sorted order.
    if (!std::ranges::is_sorted(heads, {}, place))
        for (auto& head : heads) head->GetObject().SetLast();
    for (auto& head : heads)
        head->MakeRoom(std::ranges::any_of(heads, [&](auto& other) { return head->Hides(*other); }));
    KeepApart(heads);
}

void UIUnitOverlayManager::OnGameStart(bool bFirstRound) {
    Units units = PlayerManager::GetAllUnit();
    // In later rounds only the other side is gone through, for the panels over heads as well as
    // for those of bosses.
    if (!bFirstRound) std::erase_if(units, [](auto& unit) { return unit->m_bPlayerTeam; });
    for (const Unit& unit : units) AddNewUnit(unit);
    AddBossPanels(units);
    ShowBombUI();

    if (GameManager::Mode() == AreaModeType::RealTime_PVPDungeon) m_liveHeader->SetOverlay();
    for (const Unit& unit : PlayerManager::GetInstance()->m_lIncludeTowerPlayers)
        if (unit && unit->IsArenaTower()) AddPanel("UITowerUnitOverlay", m_towers, unit);
}

void UIUnitOverlayManager::AddBossPanels(const Units& units) {
    Units bosses;
    for (const Unit& unit : units) {
        if (!unit->m_bBoss || unit->IsDummy()) continue;
        // In a guild raid a big boss gets the raid panel whatever its data says. Otherwise the
        // mark in the hero's data decides.
        bool isOfGuildRaid = unit->IsBig() && GameManager::Mode() == AreaModeType::Guild_Raid;
        if (!isOfGuildRaid && !unit->m_sInstantHero->m_bossRaid) {
            bosses.push_back(unit);
            continue;
        }
        AddPanel("UIBossRaidUnitOverlay", m_bosses, unit);
        // The slot is handed to panels found below m_bosses, so the panel has to be added first.
        if (!isOfGuildRaid) SetHeadUpSkillSlot(unit, UnitSkills::GetHeadsUpSkillSlot(*unit));
        // One raid panel is enough for a call. Ordinary bosses met before it still get theirs
        // below.
        break;
    }
    // Two bosses both get a panel, but of three or more only the first does.
    if (bosses.size() > 2) bosses.resize(1);
    for (const Unit& boss : bosses) AddPanel("UIBossUnitOverlay", m_bosses, boss);
}

void UIUnitOverlayManager::AddPanel(std::string_view templateName, const Ref<Object>& parent,
                                    const Unit& unit) {
    // Adding is the one time when the list can grow, so this is where panels destroyed since are
    // dropped from it.
    std::erase_if(m_panels, [](auto& panel) { return !panel; });
    m_panels.push_back(
        UtilFunction::AddChild(parent, ResManager::GetResPrefab(templateName))->Get<UnitPanel>());
    m_panels.back()->SetUnit(unit);
}

void UIUnitOverlayManager::AddNewUnit(Unit unit) {
    // A unit may come both by its own cue and at the start of a round, and must not get a second
    // overlay. It must not be empty: nothing is found for an empty one, and the new panel reads
    // its unit at once.
    if (OverlayOf(unit)) return;
    AddPanel("UIUnitOverlay", &m_heads->GetObject(), unit);
    BuffPoses::Update(*unit);
}

void UIUnitOverlayManager::DeadUnit(Unit sDeadUnit) {
    // Only the overlay on the head goes here. A boss's or tower's panel removes itself once its
    // unit is gone.
    if (auto overlay = OverlayOf(sDeadUnit)) overlay->GetObject().DestroyNow();
}

// Returns a new list, which the caller may sort. Panels whose unit is gone are left out, so
// callers can use overlay->unit without a test; the cast drops other kinds, such as those of
// towers.
std::vector<Ref<UIUnitOverlay>> UIUnitOverlayManager::Overlays() const {
    std::vector<Ref<UIUnitOverlay>> overlays;
    for (auto& panel : m_panels)
        if (panel && panel->unit)
            if (auto* overlay = dynamic_cast<UIUnitOverlay*>(&*panel)) overlays.push_back(overlay);
    return overlays;
}

Ref<UIUnitOverlay> UIUnitOverlayManager::OverlayOf(const Unit& unit) const {
    // A boss can have a panel on its head and another below m_bosses, both with the same unit, so
    // matching the unit is not enough and the type is tested too.
    for (auto& panel : m_panels)
        if (panel && unit && panel->unit == unit)
            if (auto* overlay = dynamic_cast<UIUnitOverlay*>(&*panel)) return overlay;
    return {};
}

void UIUnitOverlayManager::ShowUnitOverlay(bool bShow) {
    // Only the alpha changes, so the panels stay active and keep what each of them has switched on
    // or off.
    m_heads->SetAlpha(bShow ? 1 : 0);  // never touchable: a tap is for the hex below
}

void UIUnitOverlayManager::EnableGauge(Unit sUnit, bool bEnable) {
    if (auto overlay = OverlayOf(sUnit)) overlay->EnableGauge(bEnable);
}

void UIUnitOverlayManager::EnableAllGauges(bool bEnable) {
    for (auto& overlay : Overlays()) overlay->EnableGauge(bEnable);
}

void UIUnitOverlayManager::ChangeGamePlayStatus(GamePlayStutas eGamePlayerStatus) {
    // Goes to panels of every kind, and each kind answers in its own way: the base hides itself
    // outside of `Play`. Hidden panels stay in the list, so a later status can bring them back.
    for (auto& panel : m_panels)
        if (panel && panel->unit) panel->UpdateGamePlayStutus(eGamePlayerStatus);
}

void UIUnitOverlayManager::UpdateBuffIcon(Unit unit) {
    // There is no stop at the first match, since one unit may have several panels. The pose
    // belongs to the unit and is updated once, after them.
    for (auto& panel : m_panels)
        if (panel && unit && panel->unit == unit) panel->UpdateBuffIcon();
    if (OverlayOf(unit)) BuffPoses::Update(*unit);
}

void UIUnitOverlayManager::UpdateOthersMotions(Unit unit) {
    for (auto& overlay : Overlays())
        if (overlay->unit != unit) BuffPoses::CheckGuardAndGroggyMotion(*overlay->unit);
}

void UIUnitOverlayManager::showEffectMaxhpBroken(Unit unit) {
    if (auto overlay = OverlayOf(unit)) overlay->showEffectMaxhpBroken();
}

void UIUnitOverlayManager::DrawOnSpeedVFX(const Unit& sUnit) {
    if (auto overlay = OverlayOf(sUnit)) overlay->EnableSpeedVFX(true);
}

void UIUnitOverlayManager::ShowBuffEffect(float nDealyTime, std::string nKey, Unit sTarget) {
    Ref<UIUnitOverlay> overlay = OverlayOf(sTarget);
    // The lambda holds copies of the overlay and the key, because it may run after this call has
    // returned.
    if (overlay && !nKey.empty())
        StartRoutine(
            UtilFunction::Animate(nDealyTime, 0, overlay, [=](float) { overlay->BuffEffect(nKey); }));
}

void UIUnitOverlayManager::SetHeadUpSkillSlot(Unit boss, int slot) {
    for (auto& panel : m_bosses->FindAllIn<UIBossUnitOverlay>())
        if (panel->unit == boss) panel->SetHeadUpSkillSlot(slot);
}

void UIUnitOverlayManager::DrawUnitMessage(Unit sUnit, std::string sMessage) {
    // Clearing all of them first keeps it to one message at a time. The old one goes even if the
    // new unit has no overlay.
    DisableUnitMessage();
    if (auto overlay = OverlayOf(sUnit)) overlay->DrawMessage(sMessage);
}

void UIUnitOverlayManager::DisableUnitMessage() {
    for (auto& overlay : Overlays()) overlay->DisableMessage();
}

void UIUnitOverlayManager::ShowElementRelationIcon(Unit sAttacker, Units list, bool isGoodForAll) {
    // Targets without an overlay are dropped first. So the lookup in the loop below finds one for
    // each, and no sound is played when nobody would be marked.
    std::erase_if(list, [&](auto& target) { return !OverlayOf(target); });
    if (!list.empty()) AudioController::PlayEffect(TARGET_SOUND);
    for (const Unit& target : list) {
        // A skill that is good for all shows every target as advantageous, without comparing
        // elements.
        auto relation = isGoodForAll ? UtilFunction::ElementRelationType::ADVANTAGEOUS
                                     : UtilFunction::GetElementRelationType(*sAttacker->m_sInstantHero,
                                                                            *target->m_sInstantHero);
        OverlayOf(target)->ShowElementRelationIcon(relation,
                                                   Conditions::CheckSkillTargetMark(*sAttacker, *target));
    }
    ShowTouchAgain(*sAttacker, isGoodForAll);
}

/// To who has won no battle yet: the hero stands there with his blade up, and waits.
void UIUnitOverlayManager::ShowTouchAgain(PlayerBase& attacker, bool isFriendly) {
    constexpr int FIRST_STAGE = 100101;
    if (!attacker.m_bPlayerTeam || attacker.GetAutoState() || GameManager::HasCleared(FIRST_STAGE)) return;
    // The hint goes to the target the attacker is aiming at, which is read from his prepared
    // attack and not from the marked list. Without a target nothing is found and nothing is shown.
    if (auto overlay = OverlayOf(attacker.m_sReadyAttackData.sTargetPlayer))
        overlay->ShowTouchAgain(isFriendly ? "Battle_AgainToHelp" : "Battle_AgainToStrike");
}

void UIUnitOverlayManager::ClearElementRelationIcon() {
    Sounds::Stop(TARGET_SOUND);
    // Nobody keeps a record of who was marked, so every overlay is told.
    for (auto& overlay : Overlays()) overlay->HideElementRelationIcon();
    g_Map->AllShowPartTile(false);
}

void UIUnitOverlayManager::ShowBombUI() {
    Unit boss = PlayerManager::GetInstance()->GetBossRaid();
    if (!boss) return;
    // Each overlay is told yes or no, so one that has left the boss's list loses its mark. The
    // boss and whatever has him as its Whole() never get one.
    for (auto& overlay : Overlays())
        overlay->ShowBombUI(overlay->unit->Whole() != boss &&
                            std::ranges::count(boss->m_lPreTargetUnits, overlay->unit) > 0);
}

void UIUnitOverlayManager::ShowHexOverlay(Hexes hexList_ArrangeUnit, Hexes hexList_ArrangeTile) {
    // Counts the marks taken in this call. Marks are reused from the front and new ones made only
    // when these run out: after a show of three hexes, one of five adds two. Those beyond the
    // count are left as they are, so a longer show before must be cleared first.
    size_t used = 0;
    auto markOver = [&](const Ref<Hex>& hex) -> UIHexOverlay& {
        if (used == m_hexOverlayList.size())
            m_hexOverlayList.push_back(
                UtilFunction::AddChild(m_marks, ResManager::GetResPrefab("UIHexOverlay"))
                    ->Get<UIHexOverlay>());
        UIHexOverlay& mark = *m_hexOverlayList[used++];
        mark.SetHex(hex);
        return mark;
    };
    for (auto& hex : hexList_ArrangeUnit)
        if (hex->IsActive()) markOver(hex).ShowUnitEffect();
    for (auto& hex : hexList_ArrangeTile)
        if (hex->IsActive()) markOver(hex).ShowTileEffect();
}

void UIUnitOverlayManager::ClearHexOverlayList() {
    // Hidden, not destroyed, so the next show can take them again.
    for (auto& mark : m_hexOverlayList) mark->GetObject().SetActive(false);
}
