/*
 * Keeps the lobby's entrances to guild war, dungeon, raid and rift up to date, and leads the
 * player through them. `OnUpdate` calls `Show` when the server's second changes, and `Show`
 * rewrites all four from the shared stores in `UserData`. Only the second last shown is remembered
 * here. The handlers for war and rift test again whether the way is open, since the drawn state
 * can lag behind, and then send their request.
 */
#include "menus/guild/lobby/GuildDoors.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/GuildRules.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/guild/GuildRaidRequests.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfo.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/item/Price.h"
#include "util/quest/QuestCounts.h"
#include "util/shop/Purchases.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(GuildDoors, Component)
FIELDS(m_btGuildPVPDisibleBtn, sGuildPvPBtnRedDot, m_GuildPVPStatusEffect, sGuildWarEnterPanel,
       m_GuildPVPStatusIcon, sGuildWarEnterCountText, sGuildDungeonEnterPanel, sGuildDungeonEnterRedDot,
       m_DungeonRests, sGuildDungeonEnterCountText)
FIELDS(m_GuildRaidBtn, m_GuildRaidEnterCount, Button_Rift, m_RiftTime, sGuildRiftNotice, sGuildRiftNoticeIcon,
       sGuildRiftNoticeIcon2, sGuildRiftNoticeText)
HANDLERS(OnButton_GuildPVP_Enter, OnButton_Enter, OnButton_GuildRaid, OnButton_Rift, OnClick_RiftNoticePanel);

namespace {

constexpr int SO_MANY_LEFT = 21089;

bool IsGuildRiftOpen() {
    // The end itself is already closed: with a runout time of 1000 the rift is open at 999 and
    // shut at 1000.
    return GetNowGmTimeSecond() < UserData::sGuildData->GuildRiftRunoutTime;
}

// True if the player has a guild rank and at least one offer of the guild master's shop could be
// bought right now. The search stops at the first such offer.
bool CanBuyGuildRift() {
    return HasGuildRank() && std::ranges::any_of(UserData::lShopDatas->Datas, [](const Ptr<ShopData>& offer) {
               // The offer's base data is looked up on first need and then stays with the offer.
               // One that still has none is passed over.
               if (!offer->sShopBase) offer->FindBaseData();
               // An `ExpireTime` of 0 or less means no end. Otherwise the last second still
               // counts: an offer that expires at 1000 is good at 1000 and gone at 1001.
               if (!offer->sShopBase || (offer->ExpireTime > 0 && offer->ExpireTime < GetNowGmTimeSecond()))
                   return false;
               auto& product = offer->sShopBase->excelData;
               if (product.Type != static_cast<int>(_tagSHOPTYPE::GUILDMASTERSHOP)) return false;
               // The price is weighed against guild conquest points. The guild's level must reach
               // the limit, so level 5 passes a limit of 5 but not one of 6.
               return HasEnoughFor({_tagITEMID::GUILD_CONQUEST_POINT, product.price}) &&
                      GuildLevelOf(*UserData::sGuildData) >= product.exposelimit_level && !IsSoldOut(product);
           });
}

}  // namespace

void GuildDoors::OnUpdate() {
    // However often updates come, the doors are redrawn once per second of the server's clock.
    // Testing for a difference, not for a later time, also covers a clock that is set back.
    if (m_shownSecond != GetNowGmTimeSecond()) Show();
}

void GuildDoors::Show() {
    // Stored first, so that a call from outside also counts as this second's drawing and
    // `OnUpdate` does not repeat it.
    m_shownSecond = GetNowGmTimeSecond();
    ChangeGuildStatus(
        GuildWarPhaseAt(*UserData::sMyGuildPVPGuildData, *UserData::sMyGuildPVPMatchData, m_shownSecond)
            .status);
    ShowGuildDungeonEnterUI();
    ShowGuildRaid();
    ShowRiftNoticePanel();
}

// Reduces the war's status to a step from 1 to 4, which picks both the icon and the text. `READY`
// and `WAR_SETTING` share step 3, so both show `bt_guild_warfare_f3` and the text for preparing.
// Any status not listed gives 0, which hides the panel and the icon.
void GuildDoors::ChangeGuildStatus(_tagGUILDPVPSTATUS eStatus) {
    using enum _tagGUILDPVPSTATUS;
    constexpr int AT_PEACE = 22350, SEARCHING = 22351, PREPARING = 22352, AT_WAR = 22353;
    // The leading 0 only shifts the texts so that the step can be the index; step 0 returns before
    // it would be read.
    constexpr int TEXT_OF_STEP[] = {0, AT_PEACE, SEARCHING, PREPARING, AT_WAR};
    if (!IsGuildWarOpen() || UserData::sCharacterData->GuildSN < 1) eStatus = WAIT_CANCEL;  // shows nothing
    int step = eStatus == WAIT                              ? 1
               : eStatus == FIND                            ? 2
               : eStatus == READY || eStatus == WAR_SETTING ? 3
               : eStatus == WAR                             ? 4
                                                            : 0;
    const GuildPVPUserData& own = *UserData::sMyGuildPVPUserData;
    // The player's key must match the guild's current war. A record with another key does not
    // count, and the player then sees the plain text for war instead of the attacks left.
    bool takesPart = eStatus == WAR && own.nGuildWarKey == UserData::sMyGuildPVPGuildData->nGuildWarKey;

    SetUI_ActiveSelf(m_btGuildPVPDisibleBtn, !IsGuildWarOpen());
    SetUI_ActiveSelf(sGuildWarEnterPanel, step > 0);
    SetUI_ActiveSelf(m_GuildPVPStatusIcon, step > 0);
    // The effect starts with the search, at step 2; at peace there is only the icon.
    SetUI_ActiveSelf(m_GuildPVPStatusEffect, step > 1);
    SetUI_ActiveSelf(sGuildPvPBtnRedDot, takesPart && own.nGuildPVPAttackCount > 0);
    if (step == 0) return;
    SetUI_ImageEnabled(m_GuildPVPStatusIcon, ResManager::GetResSprite(Format("bt_guild_warfare_f{0}", step)));
    // `nGuildPVPAttackCount` holds what is left, not what is used, so it goes into the message as
    // it is.
    SetUI_Text(sGuildWarEnterCountText,
               takesPart ? GetMsg(SO_MANY_LEFT, {own.nGuildPVPAttackCount, Tuning("c_guildwar_attackcount")})
                         : GetMsg(TEXT_OF_STEP[step]));
}

void GuildDoors::ShowGuildDungeonEnterUI() {
    constexpr int AREA_BEFORE_MONDAY = 80000;
    int area = GetGuildDungeonArea(0), tries = Tuning("c_guild_dungeon_try_count");
    // The stored entries are keyed by the area less 80000, so area 80003 finds entry 3. If there
    // is no entry, nothing has been used yet.
    auto today = UserData::mMyGuildDungeonDatas->GetData(area - AREA_BEFORE_MONDAY);
    int used = today ? today->nEnterCount : 0;
    SetUI_Text(sGuildDungeonEnterCountText, GetMsg(SO_MANY_LEFT, {tries - used, tries}));
    // `nEnterCount` counts up, so the rest has to be worked out. With 2 tries and 2 used, the text
    // receives 0 and 2 and the panel goes away. An area below 1 means that the dungeon rests,
    // which hides the panel whatever is left.
    SetUI_ActiveSelf(sGuildDungeonEnterPanel, area > 0 && used < tries);
    SetUI_ActiveSelf(m_DungeonRests, area < 1);
    // The dot calls for a first visit of the day, or for a guild dungeon quest with a clear count
    // above 0. The quest alone is enough, even while the dungeon rests.
    SetUI_ActiveSelf(
        sGuildDungeonEnterRedDot,
        (area > 0 && used == 0) || NetworkManager::GetQuestClearCount(_tagQUESTTYPE::GUILDDUNGEON_QUEST) > 0);
}

void GuildDoors::ShowGuildRaid() {
    constexpr int TICKETS_LEFT = 26013;
    // Needs both a running raid event and a guild. While either is missing the button is hidden
    // and its ticket text is left as it was.
    bool isOpen = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID) &&
                  UserData::sCharacterData->GuildSN > 0;
    SetUI_ActiveSelf(m_GuildRaidBtn, isOpen);
    if (!isOpen) return;
    int most = GuildRaidTicketsOfDay();
    SetUI_Text(m_GuildRaidEnterCount,
               GetMsg(TICKETS_LEFT, {UserData::myUserInfo->MyPoint_GuildRaidTicket.Get(), most}));
}

void GuildDoors::ShowRiftNoticePanel() {
    constexpr int CAN_BE_OPENED = 22354, IS_OPEN = 22355;
    bool isOpen = IsGuildRiftOpen();
    SetUI_ButtonInteractable(Button_Rift, isOpen);
    SetUI_Text(m_RiftTime,
               isOpen ? GetRemainTimeNumberStr(GetRemainTime(UserData::sGuildData->GuildRiftRunoutTime))
                      : GetMsg("Guild_RiftClosed"));
    // The shop is searched only while the rift is closed, as `||` stops at an open one. If neither
    // holds, the lines below still set icons and text, but inside a hidden notice.
    SetUI_ActiveSelf(sGuildRiftNotice, isOpen || CanBuyGuildRift());
    SetUI_ActiveSelf(sGuildRiftNoticeIcon, !isOpen);
    SetUI_ActiveSelf(sGuildRiftNoticeIcon2, isOpen);
    SetUI_Text(sGuildRiftNoticeText, GetMsg(isOpen ? IS_OPEN : CAN_BE_OPENED));
}

void GuildDoors::OnButton_GuildPVP_Enter() {
    constexpr int CLOSED_FOR_NOW = 21909;
    if (!IsGuildWarOpen()) return Tell(GetMsg(CLOSED_FOR_NOW));
    AudioController::PlayEffect("CLICK_dungeon");
    NetworkManager::SendPacket_EnterGuildPVP();
}

void GuildDoors::OnButton_Enter() {
    AudioController::PlayEffect("CLICK_dungeon");
    SSSceneManager::AddScreen("ZiVuriScreen_Guild_Dungeon");
}

void GuildDoors::OnButton_GuildRaid() {
    if (!CheckDailyDataUpdateGotoLobby()) NetworkManager::SendPacket_GuildRaid_Enter();
}

void GuildDoors::OnButton_Rift() {
    constexpr int NO_RIFT = 22108;
    // The button was last set when the second changed, and the rift may have run out since.
    if (!IsGuildRiftOpen()) return Tell(GetMsg(NO_RIFT));
    // The selection is shared state, so an area and stage chosen earlier are cleared before the
    // list is asked for.
    PreLocalStatus::g_SelectStageInfo->nAreaIndex = 0;
    PreLocalStatus::g_SelectStageInfo->nStageIndex = 0;
    UILoadScene::ShowWaiter("ZiVuriScreen_DungeonList");
    NetworkManager::SendPacket_RiftList();
}

// Follows the order of the notice, with an open rift before the shop. If both have lapsed since
// the last drawing, the tap does nothing.
void GuildDoors::OnClick_RiftNoticePanel() {
    if (IsGuildRiftOpen())
        OnButton_Rift();
    else if (CanBuyGuildRift())
        NetworkManager::Open_ShopList(_tagSHOPTYPE::GUILDMASTERSHOP);
}
