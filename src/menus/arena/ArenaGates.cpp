/*
 * Gates in front of the arena's actions: each tells the player what stands in the way and returns
 * false, so that a caller only has to stop. They are chained, MayAttack asking IsOpen and that
 * asking IsSeasonOpen, so only the first obstacle is reported. RefreshOpponents passes the same
 * gate before it sends its request.
 */
#include "menus/arena/ArenaGates.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/event/Shortcuts.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "ui/popups/Ask.h"
#include "util/stage/Seasons.h"

namespace ArenaGates {

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

bool IsSeasonOpen() {
    constexpr int SEASON_IS_COUNTED = 20891;
    if (!checkArenaCalculate()) return true;
    Tell(nullptr, GetMsg(SEASON_IS_COUNTED), [] { NetworkManager::GoToScreen("ZiVuriScreen_Area"); });
    return false;
}

bool IsOpen() {
    constexpr int SHUT_BEFORE_REWARDS = 21175;
    int seconds = checkArenaRewardCalulate();
    // Below one second nothing is pending, and only then is the season looked at. Otherwise the
    // number is the time named in the message.
    if (seconds < 1) return IsSeasonOpen();
    Tell(GetMsg(SHUT_BEFORE_REWARDS, {GetRemainTimeStr(seconds)}));
    return false;
}

bool MayAttack() {
    constexpr int BUY_TICKETS = 20811;
    if (!IsOpen()) return false;
    // Only looks at the count; no ticket is taken off here.
    if (UserData::sTicketData->nArenaTicket >= 1) return true;
    NetworkManager::OfferShop(GetMsg(BUY_TICKETS), _tagSHOPTYPE::SHOP);
    return false;
}

void RefreshOpponents(Component* owner, bool asksWhenFree) {
    constexpr int REFRESH_FOR_CRYSTALS = 20874, REALLY_REFRESH = 22782, PAID = 0, FREE = 1;
    if (!IsOpen()) return;
    // Asked again when the player agrees: whoever sees the price with 5 seconds left and accepts
    // after 10 sends FREE, not PAID.
    auto isFree = [] { return GetRemainTime(UserData::sArenaData->nRemainResetTime) <= 0; };
    if (!isFree())  // it may become so while the price is thought over
        AskPrice(owner, GetMsg(REFRESH_FOR_CRYSTALS), {_tagITEMID::GEM, Tuning("c_arena_enemy_reset_cost")},
                 [=] { NetworkManager::SendPacket_ArenaMatchCreate(isFree() ? FREE : PAID); });
    else if (asksWhenFree)
        Ask(owner, GetMsg(REALLY_REFRESH), [] { NetworkManager::SendPacket_ArenaMatchCreate(FREE); });
    else
        NetworkManager::SendPacket_ArenaMatchCreate(FREE);
}

void AskToRefresh(Component* owner) {
    constexpr int ALL_ARE_BEATEN = 20951;
    // asksWhenFree stays false, so a free refresh is not asked about twice; a price still is.
    Ask(owner, GetMsg(ALL_ARE_BEATEN), [owner] { RefreshOpponents(owner); });
}

void ShowHelp() {
    constexpr int TITLE = 40605, TEXT = 40606;
    Explain(TITLE, TEXT);
}

void ShowAllClearReward() {
    SSSceneManager::PopUp("ZiVuriPopup_Arena_CompleteReward", UserData::sArenaData->_nArenaRankIndex);
}

}  // namespace ArenaGates
