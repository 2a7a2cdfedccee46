/*
 * Keeps the home screen's buttons in step with the player's progress, the running events and the
 * guild's war. Enabling the component subscribes it to server replies and does a full refresh,
 * which sets tints, locks and visibility; some replies bring that refresh again. Between
 * refreshes, the update of a frame only takes away buttons whose event has ended, renews the
 * countdowns of visible ones, and redraws the war state when it differs from the last one seen.
 */
#include "menus/lobby/HomeIcons.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/shared/Replies.h"
#include "net/Tuning.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildStore.h"
#include "util/event/EventDots.h"
#include "util/hero/OpenSummons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(HomeIcons, Component)
FIELDS(ui_SilverStoreButton, ui_RequestButton, ui_ProductionButton, ui_TarrowPassButton,
       ui_CrystalStoreButton, ui_EventGrowUpButton, ui_GachaEventPanel, ui_EventPVPButton, ui_EventPVPEffect,
       ui_EventGuildRaidButton, ui_EventGuildRaidEffect, ui_EventPVPRemainTimeText,
       ui_EventGuildRaidRemainTimeText, ui_DisableGuildBtn, ui_DisableRuneBtn, ui_DisableShopBtn,
       ui_GuildWarState, m_GuildPVPStatusEffect, m_GuildPVPStatusIcon, ui_GuildWarStateText)
FIELDS(ui_TarrowPassIcon, ui_EventPVPIcon, ui_EventGuildRaidIcon)
NEEDS(ui_SilverStoreButton, ui_RequestButton, ui_ProductionButton, ui_TarrowPassIcon, ui_EventPVPIcon,
      ui_EventGuildRaidIcon);

namespace {

constexpr int EVENT_TIME_LEFT = 22195, EVENT_OPENS_IN = 22810, EVENT_RESTS = 22811;

bool EventRuns(_tagGMEVENT_TYPE type) {
    return static_cast<bool>(UserData::lGMEventDatas->GetData(type));
}

/// Until the event closes, or opens next; 0 when it will not.
int SecondsToNextChange(const GMEventData& event) {
    // The first window that has not ended is the current or the next one, so the windows must be
    // stored in order of time. With windows 10:00-11:00 and 20:00-21:00, at 12:00 the first is
    // passed over and, as the event is not active, the result is the 28800 seconds to 20:00.
    for (auto& window : event.lOpenDateTimes->Datas)
        if (GetRemainTime(window->sEndTime) >= 0)
            return GetRemainTime(event.isActive() ? window->sEndTime : window->sStartTime);
    return 0;
}

/// Without seconds, that it rests.
void ShowEventTime(const Ref<Label>& label, int message, int seconds) {
    SetUI_Text(label, seconds > 0 ? Format("{0}\n<color=#ffe480> {1}</color>", GetMsg(message, {""}),
                                           GetRemainTimeStr24(seconds))
                                  : GetMsg(EVENT_RESTS));
}

}  // namespace

void HomeIcons::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    // IC_QuestReward stands in both lists, since a reward changes the icons and the count of
    // quests.
    OnReply(this, {IC_UpdateValue, IC_ItemUse, IC_ItemBuy, IC_QuestReward}, &HomeIcons::UpdateHomeIcon);
    OnReply(this,
            {IC_ItemSell, IC_ItemSellAll, IC_RuneEquip, IC_HeroRuneUpgrade, IC_InventoryRuneUpgrade,
             IC_RuneEquipAll, IC_MultiRuneUpgrade, IC_QuestReward},
            &HomeIcons::CountQuestsAnew);
    // An empty value differs from every status, so the OnUpdate below draws the war state even if
    // it is the same as before the screen was left.
    m_PrevGuildPVPStatus.reset();
    UpdateHomeIcon();
    // Called at once so that texts are right from the start. It must follow UpdateHomeIcon,
    // because it fills in times only for buttons that are already active.
    OnUpdate();
}

void HomeIcons::OnUpdate() {
    int secondsLeft = 0;
    auto status =
        GetGuildPVPStatus(*UserData::sMyGuildPVPGuildData, *UserData::sMyGuildPVPMatchData, secondsLeft);
    // The exchange stores the new status and hands back the old one, so the redraw runs once for a
    // change and not in each frame.
    if (std::exchange(m_PrevGuildPVPStatus, status) != status) ChangeGuildStatus(status);
    // Comes before the two countdowns, so that a button whose event has just ended is hidden and
    // gets no more text.
    UpdateEventButtons(false);
    if (GetUI_ActiveSelf(ui_EventPVPButton)) UpdateEventPVP();
    if (GetUI_ActiveSelf(ui_EventGuildRaidButton)) UpdateEventGuildRaid();
}

void HomeIcons::CountQuestsAnew() {
    UtilEventManager::hitCheckIndicator(eIndicatorType::AllQuestCount);
}

void HomeIcons::UpdateHomeIcon() {
    auto tint = [](Image& icon, int stage) {
        icon.SetColor(LobbyGates::IsOpen(stage) ? Color() : Color{0.5f, 0.5f, 0.5f, 1});
    };
    tint(*ui_SilverStoreButton, _tagDEFAULT::OPEN_SILVER_STORE);
    tint(*ui_RequestButton, _tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE);
    tint(*ui_ProductionButton, _tagDEFAULT::OPEN_PRODUCTION);
    tint(*ui_TarrowPassIcon, LobbyGates::FIRST_STAGE);
    tint(*ui_EventPVPIcon, LobbyGates::LIVE_ARENA_STAGE);
    // GUILD is a tuning key and the lambda takes a stage number, hence the lookup here.
    tint(*ui_EventGuildRaidIcon, Tuning(LobbyGates::GUILD));
    // This button is not among those of UpdateEventButtons, so it comes and goes only with a full
    // refresh.
    SetUI_ActiveSelf(ui_EventGrowUpButton, EventRuns(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP) &&
                                               NetworkManager::CheckEvent_GrowUpVisible() > 0);
    UpdateEventButtons(true);
    UpdateMainQuest();
}

/// A button goes in the frame in which its event ends; none comes up under the player's finger.
void HomeIcons::UpdateEventButtons(bool mayAppear) {
    auto show = [=](const Ref<Object>& button, auto isDue) {
        // With mayAppear false, a hidden button is skipped and its condition is not even asked.
        // The cast lets a condition return either a bool or a pointer to event data.
        if (mayAppear || GetUI_ActiveSelf(button)) SetUI_ActiveSelf(button, static_cast<bool>(isDue()));
    };
    show(ui_TarrowPassButton, [] { return UserData::lGMEventDatas->GetTarrowPassGMEventData(); });
    show(ui_CrystalStoreButton, [] { return EventRuns(_tagGMEVENT_TYPE::CRYSTAL_STORE); });
    show(ui_EventPVPButton, [] { return EventRuns(_tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA); });
    show(ui_EventGuildRaidButton, [] { return EventRuns(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID); });
    show(ui_GachaEventPanel, HasFreeHeroSummon);
}

void HomeIcons::UpdateMainQuest() {
    SetUI_ActiveSelf(ui_DisableGuildBtn, !LobbyGates::IsOpen(LobbyGates::GUILD));
    SetUI_ActiveSelf(ui_DisableRuneBtn, !LobbyGates::IsOpen(LobbyGates::RUNES));
    SetUI_ActiveSelf(ui_DisableShopBtn, !LobbyGates::IsOpen(LobbyGates::SHOPS));
}

void HomeIcons::UpdateEventPVP() {
    // The button depends on the arena event, but the time comes from the separate ranking event.
    // Without that one the seconds are 0, and the label says that it rests.
    auto ranked = UserData::lGMEventDatas->GetSimpleData(_tagGMEVENT_TYPE::EVENTPAGE_REALTIME_ARENA_RANKING);
    bool isOpen = ranked && ranked->isActive();
    int seconds = ranked ? SecondsToNextChange(*ranked) : 0;
    // Both conditions are needed: an event that has yet to open also has seconds above 0, counted
    // to its start.
    SetUI_ActiveSelf(ui_EventPVPEffect, isOpen && seconds > 0);
    ShowEventTime(ui_EventPVPRemainTimeText, isOpen ? EVENT_TIME_LEFT : EVENT_OPENS_IN, seconds);
}

void HomeIcons::UpdateEventGuildRaid() {
    auto ranked = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING);
    int seconds = ranked ? GetRemainTime(ranked->nEndDate) : 0;
    SetUI_ActiveSelf(ui_EventGuildRaidEffect, seconds > 0);
    ShowEventTime(ui_EventGuildRaidRemainTimeText, EVENT_TIME_LEFT, seconds);
}

void HomeIcons::ChangeGuildStatus(_tagGUILDPVPSTATUS eStatus) {
    using enum _tagGUILDPVPSTATUS;
    constexpr int AT_PEACE = 22347, PREPARING = 22348, AT_WAR = 22349;
    // Without an open war or a guild, the status is replaced for display only. OnUpdate remembers
    // the status it was given, so this is judged again when that one changes or the component is
    // enabled.
    if (!IsGuildWarOpen() || UserData::sCharacterData->GuildSN < 1)
        eStatus = WAIT_CANCEL;  // which shows nothing

    bool prepares = eStatus == READY || eStatus == WAR_SETTING;
    // Text and icon are chosen apart, because some states have only one of them: WAIT has a text
    // without an icon, FIND an icon without a text. The effect therefore follows the icon and the
    // panel follows the text, where 0 means none.
    int text = eStatus == WAIT ? AT_PEACE : prepares ? PREPARING : eStatus == WAR ? AT_WAR : 0;
    const char* icon = eStatus == FIND  ? "i_be_Info"
                       : prepares       ? "war_i_ready"
                       : eStatus == WAR ? "war_i_attack"
                                        : "";
    SetUI_ImageEnabled(m_GuildPVPStatusIcon, ResManager::GetResSprite(icon));
    SetUI_ActiveSelf(m_GuildPVPStatusEffect, *icon != 0);
    SetUI_ActiveSelf(ui_GuildWarState, text != 0);
    if (text != 0) SetUI_Text(ui_GuildWarStateText, GetMsg(text));
}
