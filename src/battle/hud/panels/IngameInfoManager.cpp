/*
 * Runs the page on which the player inspects units while the rest of the HUD is away. Open notes
 * the selected skill slot of the units, swaps the HUD for the page and shows the first unit;
 * setUnitInfo then changes the unit, also on a signal from the map. Looking at a unit changes its
 * slot and the marks on the map. OnInfoBtnClick therefore puts the slots back, brings the HUD back
 * and draws the marks of the acting unit again, or returns to arranging.
 */
#include "battle/hud/panels/IngameInfoManager.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/Reports.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "battle/flow/ArrangementManager.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/InGameManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/controls/BattleExits.h"
#include "battle/hud/controls/InGameOptionManager.h"
#include "battle/hud/controls/SkillManager.h"
#include "battle/hud/controls/SkillRow.h"
#include "battle/hud/controls/SkillWait.h"
#include "battle/hud/overlays/UIUnitOverlayManager.h"
#include "battle/hud/panels/HeroScoreManager.h"
#include "battle/hud/panels/HeroTurnManager.h"
#include "battle/hud/panels/InGameModeInfo.h"
#include "battle/hud/panels/IngameHeroInfo.h"
#include "battle/rules/TurnOrder.h"
#include "battle/rules/UnitOrders.h"
#include "data/RowOf.h"
#include "data/quest/QuestCategory.h"
#include "engine/objects/ComponentClass.h"
#include "util/hero/InstantHero.h"

COMPONENT(IngameInfoManager, Component)
FIELDS(m_shown, m_sDetailStatInfo, m_sTeamBuffInfo, m_notInReplays, sIngameHeroInfo, sSkillManager)
HANDLERS(OnInfoBtnClick, OnStatBtnClick, OnBuffBtnClick, OnButtonChat, OnAbilityButton)
NEEDS(m_shown, m_sDetailStatInfo, m_sTeamBuffInfo, sIngameHeroInfo, sSkillManager);

// The second argument is handed on to the drawing of the move range: false while browsing, true
// when the acting unit gets its marks back.
static void ShowRanges(const Ref<PlayerBase>& unit, bool bReDrawAttack) {
    OverlayManager::ShowSelectUnitIndicator(unit);
    MapRanges::DrawMoveHexbyMoveRange(unit, unit->m_sInstantHero->GetMoveRange(*unit), bReDrawAttack);
}

void IngameInfoManager::OnEnable() {
    Listen(g_Screen->OnInfoBtnClick, &IngameInfoManager::OnInfoBtnClick);
    Listen(g_Map->setUnitInfo, &IngameInfoManager::setUnitInfo);
}

/// It takes the place of the rest of the HUD.
void IngameInfoManager::Show(bool isShown) {
    GameManager& game = *GameManager::GetInstance();
    GamePlayStutas status = isShown ? GamePlayStutas::Info : GamePlayStutas::Play;
    // Closing during the arrangement returns the game to Arrange and not to Play. The overlays
    // below are told Info or Play in either case.
    game.SetGamePlayStatus(!isShown && BattleExits::IsArranging() ? GamePlayStutas::Arrange : status);
    m_shown->SetActive(isShown);
    UIUnitOverlayManager::GetInstance()->ChangeGamePlayStatus(status);
    InGameOptionManager::GetInstance()->Show(!isShown);
    SkillManager::GetInstance()->EnableSkillUI(!isShown);
    HeroScoreManager::GetInstance()->SetActiveHeroScoreUI(!isShown);
    HeroTurnManager::GetInstance()->SetActiveTurnUI(!isShown);
    InGameModeInfo::GetInstance()->UpdateModeInfo(!isShown);
    auto view = InGameCameraControl::GetInstance();
    if (view && !BattleExits::IsArranging())  // arranging has its overview already, and returns from it
        view->InGameUnitInfoStatus(isShown, InGameManager::Instance()->MapID());
}

void IngameInfoManager::Open(const Ref<PlayerBase>& unit) {
    // A second call while open would note the slots again, after setUnitInfo had already reset
    // some to 0, and closing would restore those.
    if (m_shown->ActiveSelf()) return;
    // This must come before setUnitInfo, which selects slot 0. The skill's ID is turned into its
    // slot, as setSkillSlot takes a slot.
    for (const Ref<PlayerBase>& each : PlayerManager::GetAllUnit())
        m_selectedBefore.emplace_back(each, each->getSkillSlot(each->m_nSelectSkillID));
    if (BattleExits::IsArranging()) ArrangementManager::GetInstance()->StopArrangeMode();
    TurnOrder::UpdatePreCurrentTurn(HeroTurnManager::TURNS);
    for (auto& button : m_notInReplays) button->SetActive(!GameManager::IsReplay());
    m_sTeamBuffInfo->SetActive(false);
    Show(true);
    setUnitInfo(unit);
    g_Map->AllShowPartTile(true);
    Reports::GetBattleQuestData(_tagQUESTCATEGORY::VIEW_TACTICS_MODE, 0, 0, 0);
}

void IngameInfoManager::setUnitInfo(Ref<PlayerBase> sPlayerBase) {
    m_sPlayerBase = sPlayerBase;
    // An empty unit leaves the page as drawn, but OnAbilityButton then does nothing.
    if (!sPlayerBase) return;
    sIngameHeroInfo->SetUnitInfo(*sPlayerBase);
    // The slot is reset before the ranges and the skill row are drawn, so they start from the
    // first skill and not from the one chosen in battle.
    sPlayerBase->setSkillSlot(0);
    OverlayManager::ClearAttackTargetIndicator();
    ShowRanges(sPlayerBase, false);
    sSkillManager->Show(*sPlayerBase, true);
    UnitOrders::RedrawAttackRange(*sPlayerBase);
}

void IngameInfoManager::OnAbilityButton(int slot) {
    if (!m_sPlayerBase || slot == sSkillManager->currentButtonID) return;
    const UnitSkillData& data = m_sPlayerBase->m_lSkillData.at(static_cast<size_t>(slot));
    auto skill = FindRowOf<DataHero_SkillBase>(data.nSkillID);
    // Passive and sealed skills can't be selected. A skill without a row is ignored too.
    if (skill && skill->excelData.is_passive < 1 && !SkillWait::Of(*m_sPlayerBase, slot).isSealed)
        sSkillManager->Select(*m_sPlayerBase, slot);
}

void IngameInfoManager::OnInfoBtnClick() {
    // The signal may also come while the page is closed; without this check it would run
    // Show(false) and redraw the map's marks.
    if (!m_shown->ActiveSelf()) return;
    // The slots go back before the drawing below, which works on the acting unit again. The
    // exchange leaves the list empty for the next Open.
    for (auto& [unit, slot] : std::exchange(m_selectedBefore, {}))
        if (unit) unit->setSkillSlot(slot);
    UIUnitOverlayManager::GetInstance()->DisableUnitMessage();
    Show(false);

    OverlayManager::ClearSelectUnitIndicator();
    OverlayManager::ClearMoveableIndicator();
    OverlayManager::ClearAttackIndicator();
    // While arranging there are no marks of an acting unit to bring back.
    if (BattleExits::IsArranging()) return ArrangementManager::GetInstance()->RestartArrangeMode();
    Ref<PlayerBase> acting = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    if (!acting) return;
    ShowRanges(acting, true);
    SkillManager::GetInstance()->OnUnitSelected(acting);
    // A target that the acting unit had ready before the page opened is marked again.
    if (Ref<PlayerBase> target = acting->m_sReadyAttackData.sTargetPlayer)
        MapTargets::drawAttackTargetHex(acting, target);
}

// Open folds the team buffs but not these details, so they stay as the player left them.
void IngameInfoManager::OnStatBtnClick() {
    m_sDetailStatInfo->SetActive(!m_sDetailStatInfo->ActiveSelf());
}

void IngameInfoManager::OnBuffBtnClick() {
    m_sTeamBuffInfo->SetActive(!m_sTeamBuffInfo->ActiveSelf());
}

void IngameInfoManager::OnButtonChat() {
    BattleExits::ToggleChat();
}
