/*
 * Draws the day's bingo board with its line rewards, and below it the progress towards further
 * pieces. MakeList finds the board for the current time and passes it to ShowBoard and ShowPieces.
 * ShowBoard compares the live data with a copy from the previous drawing, so that new stamps come
 * down one after the other while old ones are simply there. The buttons only send a request;
 * fields are not marked here before the data has them.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/events/minigames/bingo/SlotBingoCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "net/requests/event/StagedGames.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/quest/QuestStore.h"
#include "util/event/GameRules.h"

/// The board of the day. Energy that is spent earns pieces, and the server says where each one falls.
class ZiVuriPopup_Event_Bingo : public EventPage {
protected:
    void MakeList() override;
    void OnButtonReceive() { NetworkManager::SendPacket_EventBingo(false); }
    void OnButtonReceiveAll() { NetworkManager::SendPacket_EventBingo(true); }

    Ref<Countdown> m_TodayRemainTimeText;
    Ref<Label> m_ApValueAmount, m_GetBingoPieceText, m_BingoPieceAmount, m_TotalRewardText;
    Ref<Object> m_nextReward;
    Ref<SlotItemCard> m_SubReward;
    Ref<Button> m_RecieveButton, m_RecieveAllButton;
    Ref<Slider> m_Gauge;
    Ref<SlotBingoHeroCard> m_SlotBingoHeroCard;  // templates, each below the middle of the first field
    Ref<SlotBingoItemCard> m_SlotBingoItemCard;
    // Distance between the middles of neighbouring fields.
    float m_pitch = 0;
    int m_nSubRewardItemID = 0;

private:
    void ShowBoard(const BingoRules::Board& board);
    void ShowPieces(const BingoRules::Board& board);
    void Place(Object& cell, glm::ivec2 field) const {
        // Rows are counted downwards while y grows upwards, hence the minus.
        cell.SetPosition(m_pitch * glm::vec3(field.x, -field.y, 0));
    }

    Ptr<EventBingoData> m_sPrevEventBingoData;  // as it was last drawn
};

COMPONENT(ZiVuriPopup_Event_Bingo, EventPage)
FIELDS(m_TodayRemainTimeText, m_ApValueAmount, m_GetBingoPieceText, m_BingoPieceAmount, m_TotalRewardText,
       m_nextReward, m_SubReward, m_RecieveButton, m_RecieveAllButton, m_Gauge, m_SlotBingoHeroCard,
       m_SlotBingoItemCard, m_pitch, m_nSubRewardItemID)
HANDLERS(OnButtonReceive, OnButtonReceiveAll)
NEEDS(m_TodayRemainTimeText, m_SubReward, m_SlotBingoHeroCard, m_SlotBingoItemCard);

/// Column and row of the field at the end of that line, outside of the board.
static glm::ivec2 EndOfBingoLine(int line) {
    using BingoRules::SIDE;
    // The first SIDE lines are the rows; their reward stands one column to the right of the board.
    if (line < SIDE) return {SIDE, line};
    if (line <= 2 * SIDE) return {line - SIDE, SIDE};
    // What remains is the other diagonal, which ends at the lower left, one column before the
    // board.
    return {-1, SIDE};
}

void ZiVuriPopup_Event_Bingo::MakeList() {
    m_TodayRemainTimeText->Until(UtilFunction::GetDailyInitTime());
    auto* board = BingoRules::BoardAt(UtilFunction::GetNowGmTimeSecond());
    // Without a board the countdown still runs, but the rest is left as it stood.
    if (!board) return;
    ShowBoard(*board);
    ShowPieces(*board);
}

void ZiVuriPopup_Event_Bingo::ShowBoard(const BingoRules::Board& board) {
    using namespace BingoRules;
    constexpr float STAMP_SECONDS = 0.1f;
    // The copy has to be deep: if the kept state shared its entries with the store, a change there
    // would show in both and no stamp would count as new.
    auto now = CopyDeep(*UserData::sEventBingoData).As<EventBingoData>();
    // At the first drawing both are the same state, so nothing counts as new and all earned stamps
    // appear without delay.
    auto before = m_sPrevEventBingoData ? m_sPrevEventBingoData : now;
    m_sPrevEventBingoData = now;
    // Shared by both lists below, so new line rewards queue up behind new fields: two fields at
    // 0.1 and 0.2 seconds, then a line at 0.3.
    float delay = 0;
    auto stamp = [&](SlotBingoCard& card, const ValueDatas& done, const ValueDatas& seen, int key) {
        bool isDone = done.Datas.Has(key);
        // The delay grows only for a stamp that is new. One seen before gets 0, which SetStamp
        // shows at once and in silence.
        card.SetStamp(isDone, isDone && !seen.Datas.Has(key) ? delay += STAMP_SECONDS : 0);
    };

    Cells::Show(m_SlotBingoHeroCard->GetObject().Parent(), m_SlotBingoHeroCard, CELLS,
                [&](Object& cell, int field) {
                    // Fields are numbered row by row; with a SIDE of 5, field 7 would be column 2
                    // of row 1.
                    Place(cell, {field % SIDE, field / SIDE});
                    cell.Get<SlotBingoHeroCard>()->SetCardData(HeroOf(board, field));
                    stamp(*cell.Get<SlotBingoCard>(), *now->dPieceDatas, *before->dPieceDatas, field);
                });
    Cells::Show(m_SlotBingoItemCard->GetObject().Parent(), m_SlotBingoItemCard, LINES,
                [&](Object& cell, int line) {
                    Place(cell, EndOfBingoLine(line));
                    auto [itemID, amount] = RewardOf(board, line);
                    cell.Get<SlotBingoItemCard>()->SetCardData(itemID, amount);
                    stamp(*cell.Get<SlotBingoCard>(), *now->dRewardDatas, *before->dRewardDatas, line);
                });
}

void ZiVuriPopup_Event_Bingo::ShowPieces(const BingoRules::Board& board) {
    using namespace UtilFunction;
    constexpr int MOST_IN_A_DAY = 21230, PIECES_WAITING = 21231;
    // earned counts the pieces the quests have brought so far; value and length are the progress
    // on the gauge and its full measure.
    auto [earned, value, length] = BingoRules::PiecesOf(*UserData::dDailyQuestValueDatas);
    int stamped = UserData::sEventBingoData->dPieceDatas->Datas.Count(),
        most = Tuning("c_event_bingo_max_piece");
    SetUI_SliderMaxMin(m_Gauge, static_cast<float>(length), 0, static_cast<float>(value));
    SetUI_Text(m_ApValueAmount, EventQuests::OutOf(value, length));
    // With 7 earned and 5 stamped, 2 are waiting. The floor of 0 covers data in which more are
    // stamped than earned.
    SetUI_Text(m_GetBingoPieceText,
               ResManagerMessage::GetMsg(PIECES_WAITING, {std::max(0, earned - stamped)}));
    SetUI_Text(m_BingoPieceAmount, EventQuests::OutOf(stamped, most));
    SetUI_Text(m_TotalRewardText, ResManagerMessage::GetMsg(MOST_IN_A_DAY, {most}));
    // Either a piece is waiting already, or the gauge still has a length to fill.
    bool comesAnother = earned > stamped || length > 0;  // today
    SetUI_ActiveSelf(m_nextReward, comesAnother);
    m_SubReward->SetItem(m_nSubRewardItemID, BingoRules::SubRewardAfter(board, stamped));
    // Both buttons depend on the same condition, at least one piece that waits.
    for (auto& button : {m_RecieveButton, m_RecieveAllButton})
        SetUI_ButtonInteractable(button, earned > stamped);
}
