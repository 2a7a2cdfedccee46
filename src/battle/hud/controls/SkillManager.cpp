/*
 * Runs the skill bar and the panel of the acting unit. Selecting a unit fills the cards and the
 * panel, and OnLateUpdate then keeps the health bar and the space reported to HudCover current. A
 * tap passes through OnAbilityButton: in a local battle it reaches Choose at once, in the
 * real-time arena it only sends a request. The server's answer comes back through ApplyAbility and
 * ends in the same Choose.
 */
#include "battle/hud/controls/SkillManager.h"

#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/HudHelpers.h"
#include "battle/hud/controls/LiveOrders.h"
#include "battle/hud/controls/SkillRow.h"
#include "battle/hud/controls/SkillWait.h"
#include "battle/hud/panels/HeroTurnManager.h"
#include "battle/rules/UnitOrders.h"
#include "battle/terrain/HudCover.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_TutorialBE_Tip.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "net/pvp/NetworkPVPManager.h"
#include "util/HeroSpine.h"
#include "util/hero/InstantHero.h"

COMPONENT(SkillManager, Component)
FIELDS(parentSkillList, m_shown, MonsterTurnInfoUI, HeroInfoPanel, UI_HeroSpinePanel, heroName, m_health,
       heroElenemt, heroClass, m_face, m_sHeroImg, m_healthBar)
HANDLERS(OnAbilityButton)
NEEDS(parentSkillList, m_shown, MonsterTurnInfoUI, HeroInfoPanel, UI_HeroSpinePanel, heroName, m_health,
      m_healthBar);

// Passive, leader, locked and covered skills are all refused. The range is tested first because
// SkillWait::Of reads the slot with at(), which throws outside the list.
static bool CanChoose(const PlayerBase& unit, int slot) {
    if (slot < 0 || slot >= std::ssize(unit.m_lSkillData)) return false;
    const UnitSkillData& data = unit.m_lSkillData[static_cast<size_t>(slot)];
    auto skill = FindRowOf<DataHero_SkillBase>(data.nSkillID);
    return skill && skill->excelData.is_passive < 1 && data.nLeaderSkill < 1 && !data.m_bLock &&
           !SkillWait::Of(unit, slot).isCovered;
}

void SkillManager::OnEnable() {
    Listen(g_Screen->OnUnitSelected, &SkillManager::OnUnitSelected);
    Listen(g_Screen->DisableSkillButtons, &SkillManager::HideSkillButtons);
    Listen(g_Screen->ClearHeroTurnUI, &SkillManager::HideSkillButtons);
}

// OnLateUpdate no longer runs once this is disabled, so the last card count would otherwise stay
// behind in HudCover.
void SkillManager::OnDisable() {
    g_HudCover->skillCards = HudCover::NO_SKILL_BAR;
}

void SkillManager::OnLateUpdate() {
    g_HudCover->skillCards = GetDrawCount() > 0 ? GetDrawCount() : HudCover::NO_SKILL_BAR;
    if (!m_unit || !HeroInfoPanel->ActiveInScene()) return;
    const InstantHero& hero = *m_unit->m_sInstantHero;
    const std::pair health(hero.m_nCurHP, hero.GetMaxHP(false, false));
    // Stores the new pair and compares the old one in a single step, so the text is formatted only
    // in frames where health or maximum has changed.
    if (std::exchange(m_healthShown, health) == health) return;
    m_healthBar->SetValue(m_unit->GetHPRatio(false));
    m_health->SetText(Format("{0:#,0} / {1:#,0}", health.first, health.second));
}

// The order matters: EnableSkillBtn sets the hero panel and FindHeroSpine sets m_unit, and the
// last call reads both to decide about the large picture.
void SkillManager::OnUnitSelected(Ref<PlayerBase> unit) {
    EnableSkillBtn(unit, true);
    if (unit && unit->m_bPlayerTeam) {
        parentSkillList->Show(*unit, false);
        FindHeroSpine(*unit);
    } else {
        parentSkillList->Clear();
    }
    EnableSkillBtnOnlyHeroImage(false);
}

void SkillManager::FindHeroSpine(const PlayerBase& unit) {
    auto kind = KindOf(unit);
    m_unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    // Forces a fresh draw: if the last unit stood at 500 / 500 and the new one does too, the bar
    // would otherwise count as up to date.
    m_healthShown = {};
    heroName->SetText(kind ? kind->excelData.name : "");
    ShowHeroKindMarks(heroElenemt, heroClass, unit.HeroID());
    ShowFace(unit, m_face);
}

void SkillManager::EnableSkillBtn(const Ref<PlayerBase>& unit, bool bEnable) {
    bool isPlayed = bEnable && !GameManager::IsReplay();
    // No unit counts as an own one, so an empty selection shows the hero panel and not the
    // monster's notice.
    bool isOwn = !unit || unit->CheckPlayControlTeam();
    parentSkillList->GetObject().SetActive(isPlayed && isOwn);
    MonsterTurnInfoUI->SetActive(isPlayed && !isOwn);
    HeroInfoPanel->SetActive(bEnable && isOwn);
    if (!bEnable) EnableSkillBtnOnlyHeroImage(false);
}

// Passing false does not always hide the picture: it stays while the hero panel is active and
// HeroTurnManager is not in use. Without m_unit it is hidden in either case.
void SkillManager::EnableSkillBtnOnlyHeroImage(bool bEnable) {
    bool tellsWhoseTurnItIs = !HeroTurnManager::IsUsed() && HeroInfoPanel->ActiveSelf();
    bool isShown = (bEnable || tellsWhoseTurnItIs) && m_unit;
    if (isShown) UtilFunction::SetUI_ImageEnabled(m_sHeroImg, UtilFunction::PictureOf(m_unit->m_sHeroData));
    UI_HeroSpinePanel->SetActive(isShown);
}

void SkillManager::EnableSkillUI(bool bEnable) {
    m_shown->SetActive(bEnable);
}

bool SkillManager::GetParentSkillListEnable() const {
    return parentSkillList->GetObject().ActiveSelf();
}

void SkillManager::OnAbilityButton(int slot) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    if (!GameManager::GetInstance()->m_bGameStart || GameManager::IsReplay() || !unit) return;
    if (!unit->CheckPlayControlTeam() || !unit->IsAwaitingOrders() || unit->GetAutoState()) return;
    // Tapping the card that is already selected ends here, so nothing is redrawn or sent twice.
    if (slot == parentSkillList->currentButtonID || !CanChoose(*unit, slot)) return;
    if (GameManager::Mode() == AreaModeType::RealTime_PVPDungeon) return LiveOrders::SelectSkill(slot);
    Choose(*unit, slot);
}

void SkillManager::ApplyAbility(int ID) {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    // Unlike a tap, this does not ask who controls the unit or whether it is on auto, since the
    // server sends the other player's choices as well. The slot itself is still checked.
    if (unit && CanChoose(*unit, ID) && ID != unit->getSkillSlot(unit->m_nSelectSkillID)) Choose(*unit, ID);
    // Also for a slot that was refused: the server waits for both players before it goes on.
    if (auto live = LiveSession()) live->SendPacket_RealTimeActionComplete();
}

void SkillManager::Choose(PlayerBase& unit, int slot) {
    // The unit goes back to the state for choosing a move before the new skill is set and its
    // range redrawn by Select.
    UnitOrders::updateActionState(unit, ACT::MOVEHILIGHT, false, {});
    parentSkillList->Select(unit, slot);
    g_Screen->CheckTutorialStatus(&unit,
                                  static_cast<int>(DataQuest_TutorialBE_Tip::Action_State::ChangeSkill));
}

// The slider is either 0 or 1, as ShowSkillSlot sets it, so 0 means that nothing covers the card.
// A slot without a card counts as not enabled.
bool SkillManager::GetEnableSlot(int nSlot) const {
    Ref<SlotSkillCard> card = parentSkillList->CardOf(nSlot);
    return card && card->SliderCooltime() == 0;
}

bool SkillManager::GetSelectSlot(int nSlot) const {
    Ref<SlotSkillCard> card = parentSkillList->CardOf(nSlot);
    return card && card->isSelect();
}

int SkillManager::GetDrawCount() const {
    return parentSkillList->IsActive() ? parentSkillList->CardCount() : 0;
}
