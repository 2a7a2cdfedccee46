/*
 * Builds the list of enemy powers anew for each round. The base class does the drawing in OnRound:
 * it asks PowerGroup for a group, makes a card for each usable member and shows the button if
 * there is at least one. The two subclasses differ just in where the group comes from, the floor
 * of a hard tower or the boss of a guild raid. A group below 1 means that there is nothing to
 * show.
 */
#include "battle/hud/panels/PowerToolTip.h"

#include "battle/field/GameManager.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/stage/DataStage_Empower_Group.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/cards/SlotPowerCard.h"

COMPONENT(PowerToolTip, Component)
FIELDS(PowerButton, PowerContent, PowerImage, PowerCount, m_template)
HANDLERS(OnClick_PowerButton) NEEDS(PowerButton, PowerContent, PowerImage, PowerCount, m_template);
COMPONENT(SkillTowerHardToolTip, PowerToolTip);
COMPONENT(SkillGuildBossRaidToolTip, PowerToolTip);

void PowerToolTip::OnEnable() {
    Listen(g_Screen->CreateRound, &PowerToolTip::OnRound);
}

// The old cards go first and the list is folded, so a round without powers leaves nothing behind.
void PowerToolTip::OnRound(int, int, bool bArrangeEnd, bool) {
    UtilFunction::DestroyChild(PowerContent, true);
    PowerContent->SetActive(false);
    int count = 0;
    if (int group = PowerGroup(bArrangeEnd); group >= 1)
        for (const auto& member : DataStage_Empower_Group::Instance()->GetMultiKeyEnumerator(group)) {
            auto power = New<SlotPowerShowData>(member.excelData.empower_index);
            // Members without skill data are not counted. If the second of three has none, the
            // cards are numbered 0 and 1, and the label says 2.
            if (!power->skillData) continue;
            // The picture comes from the first power that gets a card, which need not be the first
            // of the group.
            if (count == 0)
                UtilFunction::SetUI_ImageEnabled(PowerImage,
                                                 ResManager::GetResSprite(power->skillData->excelData.icon));
            Ref<SlotPowerCard> card = UtilFunction::AddChild(PowerContent, m_template);
            card->GetObject().SetName(Format("slotPowerCard_{0}", count++));
            card->GetObject().SetActive(true);
            card->SetCardData(power);
        }
    PowerCount->SetText(std::to_string(count));
    PowerButton->SetActive(count > 0);
}

void PowerToolTip::OnClick_PowerButton() {
    PowerContent->SetActive(!PowerContent->ActiveSelf());
}

int SkillTowerHardToolTip::PowerGroup(bool) const {
    constexpr int HARD_TOWER = 50002, HARDEST_TOWER = 50003;
    const GameManager& game = *GameManager::GetInstance();
    // The area is checked here because the lines below read from it.
    if (game.m_eAreaModeType != AreaModeType::TowerDungeon || !game.Area()) return 0;
    if (game.AreaIndex() != HARD_TOWER && game.AreaIndex() != HARDEST_TOWER) return 0;
    // Floors are numbered on from the area's first stage: with a start of 100 and an nRID of 4 it
    // is row 104.
    auto floor =
        FindRowOf<DataStage_Tower_Floor>(game.Area()->excelData.start_stage + game.m_sBattleResultData->nRID);
    // A negative month becomes a huge number in this cast, so the range check below turns it away
    // too.
    auto month = static_cast<size_t>(UserData::sTowerStageData->nTowerCurrentMonth);
    return floor && month < floor->listStageEmpowerInfo.size() ? floor->listStageEmpowerInfo[month] : 0;
}

int SkillGuildBossRaidToolTip::PowerGroup(bool isAfterArrangement) const {
    const GameManager& game = *GameManager::GetInstance();
    // Before the arrangement ends the group is 0, so the button stays hidden until a round is
    // announced after it.
    if (game.m_eAreaModeType != AreaModeType::Guild_Raid || !isAfterArrangement) return 0;
    auto boss =
        DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(game.StageIndex());
    return boss ? boss->excelData.empower : 0;
}
