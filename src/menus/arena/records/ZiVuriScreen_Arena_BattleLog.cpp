/*
 * Lists the player's recorded fights, filtered by three toggles. OnSet asks the server for the
 * results, and the replies registered in OnEnable redraw the screen from the stored replay data.
 * Draw then filters, sorts and cuts, in that order.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/records/SlotArenaBattleLogCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "net/Tuning.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/arena/ArenaStore.h"

/// The player's last fights in the arena, the newest first, with their reports and replays.
class ZiVuriScreen_Arena_BattleLog : public MenuScene {
public:
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnToggle();
    void OnReplay(int nResult);

    Ref<CardList> m_BattleLogScrollView;
    Ref<Toggle> m_ToggleAtk, m_ToggleDef, m_ToggleRev;
};

COMPONENT(ZiVuriScreen_Arena_BattleLog, MenuScene)
FIELDS(m_BattleLogScrollView, m_ToggleAtk, m_ToggleDef, m_ToggleRev)
HANDLERS(OnToggle)
NEEDS(m_BattleLogScrollView, m_ToggleAtk, m_ToggleDef, m_ToggleRev);

void ZiVuriScreen_Arena_BattleLog::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnEnable();
    // Cleared on each enabling, so a mark left by an earlier replay does not outlive the return to
    // this screen.
    ArenaMemory::s_isOpenBattleLogScene = false;
    OnReply(this, {IC_Arena_RankingAndRecord, IC_Arena_GetBattleLogList}, &MenuScene::Redraw);
    OnReply(this, IC_Arena_GetReplayData, &ZiVuriScreen_Arena_BattleLog::OnReplay);
}

/// When it was refused, there is nothing to come back from.
void ZiVuriScreen_Arena_BattleLog::OnReplay(int nResult) {
    if (nResult != 0) ArenaMemory::s_isOpenBattleLogScene = false;
}

void ZiVuriScreen_Arena_BattleLog::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    NetworkManager::SendPacket_ArenaResultList();
}

void ZiVuriScreen_Arena_BattleLog::OnToggle() {
    // The filtered list may be much shorter, so the old scroll position means nothing in it.
    m_BattleLogScrollView->ScrollToTop();
    Redraw();
}

void ZiVuriScreen_Arena_BattleLog::Draw() {
    // Indexed by SlotArenaBattleLogCard::Kind, so the order must follow that enum. The last entry
    // keeps UNKNOWN fights out, whatever the toggles say.
    const bool isShown[] = {m_ToggleAtk->IsOn(), m_ToggleDef->IsOn(), m_ToggleRev->IsOn(),
                            false};  // by the kind
    std::vector<Ptr<ReplayData>> fights;
    for (auto& [serial, fight] : UserData::sArenaReplayDatas->Datas)
        if (isShown[SlotArenaBattleLogCard::KindOf(*fight)]) fights.push_back(fight);
    // The serial number decides between fights of the same date: (100, 7), (90, 12), (100, 9)
    // become 9, 7, 12.
    std::ranges::sort(fights, std::greater(),
                      [](auto& fight) { return std::pair(fight->nRegDate, fight->nRSN); });
    // Cutting after the sort drops the oldest, and after the filter it counts just the kinds
    // shown: 120 fights with a limit of 50 leave the newest 50. The inner max stops a negative
    // setting from turning into a huge size_t; the min stops resize from adding null fights.
    fights.resize(
        std::min(fights.size(), static_cast<size_t>(std::max(Tuning("c_arena_battle_record_max_value"), 0))));
    m_BattleLogScrollView->Show<SlotArenaBattleLogCard>(fights, &SlotArenaBattleLogCard::SetCardData);
}
