// The end of a battle in the labyrinth, which leads back to its floor.

#include "battle/end/BattleEnd.h"
#include "battle/end/ResultRequest.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/flow/BattleLoading.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/ResultPopup.h"
#include "net/requests/Reply.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/InventoryData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/item/GetItemPopups.h"

namespace LabyrinthResult {
namespace {

using namespace NetworkManager;

// The one way back, shared by fleeing, a failed request and a finished one. It selects the floor
// map as the stage, opens the area screen, and puts the lobby on top from the callback, as an
// added screen needs one beneath it.
void GoLabylinthBattleResult() {
    static constexpr char FLOOR[] = "ZiVuriScreen_Labyrinth_Lobby";
    ResultRequest::ForgetLastBattle();
    PreLocalStatus::g_SelectStageInfo->nAreaIndex = 0;
    PreLocalStatus::g_SelectStageInfo->nStageIndex = BattleLoading::LABYRINTH_FLOOR_MAP;
    UILoadScene::ShowWaiter(FLOOR);
    SSSceneManager::Screen("ZiVuriScreen_Area", {}, [](SSController&) { SSSceneManager::AddScreen(FLOOR); });
}

/// Who flees finds everything as it was.
void Report(bool isEscape) {
    if (isEscape) return GoLabylinthBattleResult();
    GameManager::GetInstance()->m_sBattleResultData->nRID = 0;
    OutPacket packet(PacketProtocol::ECLIENTINTER::CI_Labylinth_ResultStage);
    ResultRequest::AddResult(packet);
    // The flag is a constant because an escape has already returned above without sending
    // anything.
    ResultRequest::AddFlags(packet, false);
    ResultRequest::Send(packet);
}

/// No request tells the server which skills still cool down: they do until the game ends.
void KeepCooldowns() {
    if (!PlayerManager::GetInstance()) return;
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        // Enemies get a null here and are skipped, as are the player's units without a labyrinth
        // entry.
        auto kept =
            unit->m_bPlayerTeam ? UserData::dMyLabyrinthUseHeroData->GetData(unit->HeroID()) : nullptr;
        if (!kept) continue;
        for (const UnitSkillData& slot : unit->m_lSkillData) {
            // Skills that are ready need no record: of three slots with 0, 2 and 3 turns left, the
            // last two are kept.
            if (slot.nRemainTurn < 1) continue;
            auto skill = New<LabyrinthUseHeroSkillData>();
            skill->nSkillID = slot.nSkillID;
            skill->nRemainTurn = slot.nRemainTurn;
            kept->dLabyrinthHeroSkillDatas->SetData(skill);
        }
    }
}

void OnResponseLabylinthResultStage(InPacket& iPacket) {
    auto goBack = [](SSController&) { GoLabylinthBattleResult(); };
    // On failure nothing more is read. The player goes back once the popup is closed, and the last
    // battle is forgotten on that way.
    if (int code = iPacket.Decode4()) return ShowResultPopup(code, goBack);
    ResultRequest::ForgetLastBattle();
    // The result itself is not used, but reading it moves the packet on to the labyrinth's data.
    ResultRequest::ReadResult(iPacket);
    UserData::sLabyrinthData->DecodeData(iPacket);
    UserData::dMyLabyrinthUseHeroData->SetDatas(*Read<LabyrinthUseHeroDatas>(iPacket));
    // Must follow SetDatas, so that the cooldowns are added to the heroes as the reply has just
    // described them and are not lost to it.
    KeepCooldowns();
    UserData::dMonsterLabyrinthUseHeroData->DecodeData(iPacket);
    Ptr<ListInventoryDatas> rewards = TakeGains(iPacket);
    // With rewards, the way back waits until their list has been closed; without them it is taken
    // at once.
    rewards->Datas.empty() ? GoLabylinthBattleResult() : ShowRewardList(rewards, ITEMS_DRAWN, goBack);
}

const ModeEnd s_end(AreaModeType::LabyrinthDungeon, Report);
const PacketFamily s_reply([] {
    AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_Labylinth_ResultStage, OnResponseLabylinthResultStage);
});

}  // namespace
}  // namespace LabyrinthResult
