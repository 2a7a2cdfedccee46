/*
 * Draws the lobby of the guild raid from stored state and leads on to the bosses, the team, the
 * shop, the ranking, the hall of honor and the battle log. OnSet raises two flags that the next
 * Draw consumes, so the check for an unfinished battle and the request for a new rank run once per
 * opening, however often a reply causes a redraw. The stage cards are drawn by the lobby's Draw,
 * while DrawTime is also called again by the countdown it starts.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ShopType.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/adventure/map/UnfinishedBattle.h"
#include "menus/raid/RaidStages.h"
#include "menus/raid/guild/GuildRaidDoors.h"
#include "menus/raid/guild/SlotGuildRaidBossInfoCard.h"
#include "menus/realtime/ZiVuriPopup_RealTimeArena_Shop.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/TooSoon.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/WhenFree.h"
#include "net/requests/guild/GuildRaidRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"
#include "util/guild/GuildRaidBoss.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

/// A stage of the raid: its boss leads to what is known of it, its button to the team.
class GuildRaidStageCard : public Component {
public:
    // Called by the lobby whenever it draws, so the card follows the lobby's redraws and needs no
    // reply handler of its own.
    void Draw() {
        guildRaidBossInfoCard->SetStage(nStageIndex);
        SetUI_ButtonInteractable(m_attackButton, !HasGuildRaidBossFallen(nStageIndex));
    }

protected:
    void OnClickSlotCard() {
        if (!TooSoon(0.2f) && GuildRaidDoors::MayFight() && GuildRaidDoors::IsStanding(nStageIndex))
            GuildRaidDoors::OpenTeam(nStageIndex);
    }
    // Unlike the way to the team, this does not ask whether the boss still stands, so a fallen
    // boss can be looked at.
    void OnClickBoss() {
        if (GuildRaidDoors::MayFight())
            SSSceneManager::PopUp("ZiVuriPopup_GuildRaid_BossInfo", List{nStageIndex});
    }

    // Comes in through FIELDS; the class itself never assigns it.
    int nStageIndex = 0;
    Ref<SlotGuildRaidBossInfoCard> guildRaidBossInfoCard;
    Ref<Button> m_attackButton;
};

/// The guild's raid: its bosses with what is left of them, the guild's rank, and the player's tickets. It is
/// opened with `true` after a fight: the rank may have changed, and the fight's result does not tell it.
class ZiVuriScreen_GuildRaid_Lobby : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonShop();
    void OnButtonRanking();
    void onButtonHallOfHonor();
    void OnButtonBattleLog();

    std::vector<Ref<GuildRaidStageCard>> m_lStageCard;
    Ref<Image> _guildMark;
    Ref<Label> _guildName, _guildRanking, _progressText, _ticketText;
    Ref<Countdown> _remainTimeText;

private:
    void DrawTime();
    void CheckPrevGame();

    // Raised in OnSet and lowered by the next Draw.
    bool m_hasJustOpened = false, m_isRankOld = false;
};

COMPONENT(GuildRaidStageCard, Component)
FIELDS(nStageIndex, guildRaidBossInfoCard, m_attackButton)
HANDLERS(OnClickSlotCard, OnClickBoss) NEEDS(guildRaidBossInfoCard);
COMPONENT(ZiVuriScreen_GuildRaid_Lobby, MenuScene)
FIELDS(m_lStageCard, _guildMark, _guildName, _guildRanking, _progressText, _ticketText, _remainTimeText)
HANDLERS(OnButtonShop, OnButtonRanking, onButtonHallOfHonor, OnButtonBattleLog) NEEDS(_remainTimeText);

void ZiVuriScreen_GuildRaid_Lobby::OnCreate() {
    MenuScene::OnCreate();
    // The rank and the ticket count may differ after these replies, and a redraw reads both anew
    // from the store.
    OnReply(this, {IC_GuildRaid_GetRankingData, IC_ItemBuy}, &MenuScene::Redraw);
}

void ZiVuriScreen_GuildRaid_Lobby::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_hasJustOpened = true;
    // Without a parameter this is false, so a plain opening does not ask for the rank again.
    m_isRankOld = Param(data, 0, false);
}

void ZiVuriScreen_GuildRaid_Lobby::Draw() {
    constexpr int RANK = 26004, PROGRESS = 26006;
    int rank = UserData::dGuildRaidMyRankingData->nRanking,
        tickets = UserData::myUserInfo->MyPoint_GuildRaidTicket;
    ShowGuildEmblem(_guildMark, UserData::sGuildData->EmblemType);
    // A guild's name may contain text marks; escaping keeps them from being read as formatting.
    SetUI_Text(_guildName, EscapeMarks(UserData::sGuildData->GuildName));
    // Ranks begin at 1, so 0 or less is shown as having none.
    SetUI_Text(_guildRanking, rank < 1 ? GetMsg("GuildRaid_NoRank") : GetMsg(RANK, {rank}));
    // The stored count is of refreshes, so the first round has 0 and is shown as 1, and after two
    // refreshes the label says 3.
    SetUI_Text(_progressText, GetMsg(PROGRESS, {UserData::dMyGuildRaidDatas->GetRefreshCount() + 1}));
    SetUI_Text(_ticketText, Format("{0:#,0}/{1:#,0}", tickets, GuildRaidTicketsOfDay()));
    for (auto& card : m_lStageCard) card->Draw();
    DrawTime();
    // The flag is cleared before the call, so a redraw that happens meanwhile does not start the
    // check a second time.
    if (std::exchange(m_hasJustOpened, false)) CheckPrevGame();
    // CheckPrevGame may have sent a request in this same Draw, and this one goes through
    // SendWhenFree as well.
    if (std::exchange(m_isRankOld, false))
        NetworkManager::SendWhenFree(*this, NetworkManager::SendPacket_GuildRaid_Enter);
}

/// Until the fights end, and then until the raid does.
void ZiVuriScreen_GuildRaid_Lobby::DrawTime() {
    auto raid = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID);
    auto fights = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING);
    // With no raid event the end is 0. Otherwise the end of the fights counts as long as it lies
    // ahead: with fights until 1000 and a raid until 1500, the label runs to 1000 at time 900, and
    // to 1500 from time 1000 on.
    int end = !raid ? 0 : fights && GetRemainTime(fights->nEndDate) > 0 ? fights->nEndDate : raid->nEndDate;
    // The callback chooses the end anew, which is how the label moves on from the fights to the
    // raid without a redraw of the lobby.
    _remainTimeText->Until(end, Safe([this] { DrawTime(); }));
}

// Deals with a battle that was begun and not finished. An index below 1 means that there is none,
// and a record whose stage belongs to no area is cleared. A battle of another mode is left
// untouched, and one of the raid is either cancelled or offered to the player.
void ZiVuriScreen_GuildRaid_Lobby::CheckPrevGame() {
    if (UserData::sLastBattleData->StageIndex < 1) return;
    auto area = AreaOfStage(UserData::sLastBattleData->StageIndex);
    if (!area) return UserData::sLastBattleData->ClearData();
    if (area->eAreaModeType != AreaModeType::Guild_Raid) return;
    // The cancelling replaces the question to the player, since there is no boss left to go on
    // fighting.
    if (HasGuildRaidBossFallen(UserData::sLastBattleData->StageIndex))  // by the others of the guild
        return NetworkManager::SendWhenFree(*this, NetworkManager::SendPacket_CancelCrashStartExplore);
    AskForUnfinishedBattle(this);
}

// This and the three handlers below ask first whether the raid is open, because it can end while
// the lobby is on the screen.
void ZiVuriScreen_GuildRaid_Lobby::OnButtonShop() {
    if (!GuildRaidDoors::IsRaidOpen()) return;
    ZiVuriPopup_RealTimeArena_Shop::Open(_tagSHOPTYPE::GUILDRAID);
}

// Sends the request and opens nothing itself. Its reply is one of the two that redraw the lobby.
void ZiVuriScreen_GuildRaid_Lobby::OnButtonRanking() {
    if (GuildRaidDoors::IsRaidOpen())
        NetworkManager::SendPacket_GuildRaid_GetRankingData(UserData::sGuildData->GuildSN);
}

// Takes no guild number, unlike the ranking and the battle log, which are asked for the player's
// guild.
void ZiVuriScreen_GuildRaid_Lobby::onButtonHallOfHonor() {
    if (GuildRaidDoors::IsRaidOpen()) NetworkManager::SendPacket_GuildRaid_GetHallOfHonor();
}

void ZiVuriScreen_GuildRaid_Lobby::OnButtonBattleLog() {
    if (GuildRaidDoors::IsRaidOpen())
        NetworkManager::SendPacket_GuildRaid_GetBattleLog(UserData::sGuildData->GuildSN);
}
