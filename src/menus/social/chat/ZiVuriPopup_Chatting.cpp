/*
 * Runs the chat popup with its tabs for the world, the guild and friends, its choice of channel
 * and its input. The chosen tab lives in UserData, so it outlasts the popup, and OnSet checks it
 * before use. Handlers mostly send a request and leave the screen as it is; replies and events
 * then refill the lists or redraw. Draw sets the tabs and names, then the channels, then the texts
 * that depend on them. Much here copes with a chat client that may be absent.
 */
#include "menus/social/chat/ZiVuriPopup_Chatting.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Calendar.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/social/chat/ChatItemList.h"
#include "menus/social/chat/UIChatMsg.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/social/FriendRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/NoticeData.h"
#include "state/account/OptionData.h"
#include "state/account/SessionChoices.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/social/UserChatData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/choices/DropDownListItem.h"
#include "ui/choices/DropDownList_Chat.h"
#include "ui/choices/FoldedOut.h"
#include "ui/choices/UITabControl.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildLock.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Chatting, MenuScene)
FIELDS(m_GuildTab, NonGuildErrorBtn, m_WorldList, m_Writing, m_FriendPage, m_Notice, m_MessageInput,
       channelInputField, dropDownList, m_ChannelHint, GuildNameText, NoticeText, lastTimeChatMessage,
       lastTimeGuildMessage)
HANDLERS(OnTabValueChanged, OnButtonSend, OnEndEditChannel, OnButtonRoom, OnNonGuild, ShowMessage)
NEEDS(m_GuildTab, m_WorldList, m_MessageInput, channelInputField, dropDownList);

static constexpr int CHANNEL_NUMBER = 20462;

static bool IsInGuild() {
    return UserData::sCharacterData->GuildSN >= 1;
}

// On the server "kr" a tuning value switches guild chat on; elsewhere it comes with the guilds
// themselves.
static bool IsGuildChatOffered() {
    return Region_Server() == "kr" ? Tuning("c_guild_chat_on_off") > 0 : !AreGuildsLocked();
}

void ZiVuriPopup_Chatting::OnCreate() {
    constexpr int TYPE_A_CHANNEL = 21559;
    MenuScene::OnCreate();
    SetUI_Text(m_ChannelHint, GetMsg(TYPE_A_CHANNEL, {Tuning("c_chat_count_total")}));
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_FriendList, &ZiVuriPopup_Chatting::ShowFriends);
}

void ZiVuriPopup_Chatting::OnEnable() {
    MenuScene::OnEnable();
    // The popup shows the lines itself, so the ticker would only repeat them.
    UIChatMsg::HideChatIcon();
    Listen(UtilEventManager::checkChatRoomUpdate, &ZiVuriPopup_Chatting::HandleEventManagerCheckChatRoom);
    // Members ask for the guild's lines on every opening, whichever tab is shown first.
    if (auto chat = NetworkChatManager::GetInstance(); chat && IsInGuild())
        chat->SendPacket_SyncChatMessage(_tagChatRoomType::Guild);
}

void ZiVuriPopup_Chatting::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    int tab = UserData::m_nSelectChattingTab;
    // The remembered tab may be out of date, for instance after leaving the guild. The guild's
    // data and the character each hold a guild number, and both must name one.
    if (tab == GUILD && (UserData::sGuildData->GuildSN < 1 || !IsInGuild() || !IsGuildChatOffered()))
        tab = WORLD;
    Ref<UITabControl> tabs = GetObject().Get<UITabControl>();
    // Selecting the tab that is already selected may report no change, so its handler is then
    // called directly.
    tabs->Selected() == tab ? OnTabValueChanged(tab) : tabs->OnSelectTab(tab);
}

void ZiVuriPopup_Chatting::OnTabValueChanged(int tab) {
    UserData::m_nSelectChattingTab = tab;
    SetUI_ActiveSelf(m_Writing, tab != FRIENDS);
    SetUI_ActiveSelf(m_FriendPage, false);  // until the list has come
    // ShowFriends reveals the page once the reply is in.
    if (tab == FRIENDS) NetworkManager::SendPacket_FriendList(0);
    Redraw();
}

void ZiVuriPopup_Chatting::ShowFriends() {
    // The player may have gone to another tab before the reply came.
    if (UserData::m_nSelectChattingTab != FRIENDS) return;
    SetUI_ActiveSelf(m_FriendPage, true);
    // Opening the page counts as having seen the requests, so the count is cleared before the
    // indicator is checked again.
    PreLocalStatus::g_SelectStageInfo->nRequestChatFriend = 0;
    UtilEventManager::hitCheckIndicator(eIndicatorType::ChatRequestFriend);
}

void ZiVuriPopup_Chatting::Draw() {
    constexpr int OF_GUILD = 22022;
    const GuildData& guild = *UserData::sGuildData;
    // There are three cases. Without guild chat the tab is gone; with it but without a guild the
    // tab is shown disabled, along with a button that tells the player to join one; a member can
    // use the tab.
    SetUI_ActiveSelf(m_GuildTab, IsGuildChatOffered());
    SetUI_ToggleInteractable(m_GuildTab, IsInGuild());
    SetUI_ActiveSelf(NonGuildErrorBtn, IsGuildChatOffered() && !IsInGuild());
    bool hasName = IsInGuild() && guild.GuildSN >= 1 && !guild.GuildName.empty();
    // A guild's name is free text, so its marks are escaped or they would format the label.
    SetUI_Text(GuildNameText, hasName ? GetMsg(OF_GUILD, {EscapeMarks(guild.GuildName)}) : "");
    // Comes before SetRoomText, which reads the room number stored here in the drop-down list.
    SetRoomCount();
    SetRoomText();
}

void ZiVuriPopup_Chatting::OnUpdate() {
    constexpr int CLOCK_PATTERN = 20728;
    MenuScene::OnUpdate();
    // Runs every frame but formats the clock only when the second has changed.
    if (std::exchange(m_clockSecond, GetNowGmTimeSecond()) == GetNowGmTimeSecond()) return;
    DateTime now = GetTimeZoneOffsetNowTime(UserData::sOptionData->TimeZoneOffset);
    std::string clock = NetworkChatManager::GetInstance() ? FormatTime(GetMsg(CLOCK_PATTERN), now) : "";
    SetUI_Text(lastTimeChatMessage, clock);
    SetUI_Text(lastTimeGuildMessage, clock);
}

// Channels

void ZiVuriPopup_Chatting::SetRoomCount() {
    constexpr int MOST_SHORTCUTS = 10;
    auto chat = NetworkChatManager::GetInstance();
    // One shortcut for each channel, at least 1 and at most 10: 4 channels give 4, 300 give 10.
    // The rest are reached by typing a number.
    int count = std::clamp(chat ? chat->nRoomCount() : 1, 1, MOST_SHORTCUTS);
    if (std::ssize(dropDownList->Items) != count) {
        dropDownList->Items.clear();
        // Rooms count from 0 while players see them from 1, so serial 0 is offered as channel 1.
        for (int serial = 0; serial < count; ++serial)
            dropDownList->Items.push_back(
                New<DropDownListItem>(GetMsg(CHANNEL_NUMBER, {serial + 1}), std::to_string(serial), nullptr,
                                      false, Safe([this, serial] { ChangeRoom(serial); })));
        dropDownList->ItemsToDisplay = count;
        dropDownList->AddEmptySlot();  // for the input
        dropDownList->RebuildPanel();
    }
    dropDownList->nRoomSrl = chat ? chat->nRoomSrl() : 0;
    // The list marks the room the client is in, not the one last tapped.
    dropDownList->SetItemIndex(dropDownList->nRoomSrl);
}

void ZiVuriPopup_Chatting::SetRoomText() {
    constexpr int LAST_REAL_ROOM = 4999;  // a higher one stands for "any", until the server has chosen
    auto notice = UserData::lNoticeDatas->GetNowData();
    SetUI_Text(NoticeText, notice ? notice->sMessage : "");
    SetUI_ActiveSelf(m_Notice, notice && !notice->sMessage.empty());
    int room = dropDownList->nRoomSrl;
    // Room 4999 is shown as channel 5000. With 5000 or more the button's text is left as it is.
    if (room <= LAST_REAL_ROOM)
        dropDownList->SetMainButtonText(GetMsg(CHANNEL_NUMBER, {room + 1}),
                                        room != dropDownList->SelectedIndex());
}

void ZiVuriPopup_Chatting::ChangeRoom(int serial) {
    // Picking the present room sends nothing, but the redraw still sets the list right.
    if (auto chat = NetworkChatManager::GetInstance(); chat && serial != chat->nRoomSrl())
        chat->SendPacket_ChangeChatRoom(serial);
    Redraw();  // it names the room that the player is in, until the server agrees
}

void ZiVuriPopup_Chatting::OnEndEditChannel() {
    constexpr int NO_SUCH_CHANNEL = 21561;
    // The text is read before the field is emptied. Field and list are then reset for any input,
    // valid or not.
    std::string typed = channelInputField->GetText();
    channelInputField->SetText("");
    FoldedOut::Close();
    auto chat = NetworkChatManager::GetInstance();
    if (typed.empty() || !chat) return;
    // What is no number becomes 0 and ends at the toast. "12" asks for serial 11, and the highest
    // number allowed is nRoomTotalCount itself.
    int number = ParseInt(typed).value_or(0);
    if (number >= 1 && number <= chat->nRoomTotalCount()) return ChangeRoom(number - 1);
    UIToastMsg::ShowToolTip(GetMsg(NO_SUCH_CHANNEL, {Tuning("c_chat_count_total")}));
}

void ZiVuriPopup_Chatting::OnButtonRoom() {
    // Sends the present room's number on purpose past ChangeRoom, which would skip it as no
    // change.
    if (auto chat = NetworkChatManager::GetInstance()) chat->SendPacket_ChangeChatRoom(chat->nRoomSrl());
}

void ZiVuriPopup_Chatting::HandleEventManagerCheckChatRoom(int, const List&) {
    // The old channel's lines must go before the list is rebuilt, or MakeItemList would bring them
    // back. The guild's lines stay, since they don't depend on the channel.
    if (auto chat = NetworkChatManager::GetInstance()) chat->listChatMsg.clear();
    m_WorldList->MakeItemList();
    channelInputField->SetText("");
    Redraw();
}

// Writing

/// The line is shown when it comes back from the server, like anybody's.
void ZiVuriPopup_Chatting::OnButtonSend() {
    constexpr int WRITING_BLOCKED = 22344;
    std::string text = m_MessageInput->GetText();
    auto chat = NetworkChatManager::GetInstance();
    bool isBlank = Trim(text).empty();
    // Without a chat client the text stays in the field, so it can be sent later. Blank input is
    // cleared and not sent.
    if (!chat && !isBlank) return;
    m_MessageInput->SetText("");
    if (isBlank) return;
    // While a block on writing runs, the player is told the time left and nothing is sent.
    if (int rest = GetRemainTime(PreLocalStatus::g_SelectStageInfo->nSendChatBlockCoolTime); rest > 0)
        return Tell(GetMsg(WRITING_BLOCKED, {GetRemainTimeNumberStr(rest)}));
    // The input is hidden on the friends tab, so what is not for the guild is for the world.
    bool isForGuild = UserData::m_nSelectChattingTab == GUILD;
    chat->SendPacket_ChatMessage(text, _tagChatType::UserMessage,
                                 isForGuild ? _tagChatRoomType::Guild : _tagChatRoomType::Normal);
}

void ZiVuriPopup_Chatting::ShowMessage() {
    // The world and the guild have lists of their own, so each one found is refilled.
    for (auto& list : GetObject().FindAllIn<ChatItemList>()) list->MakeItemList();
}

void ZiVuriPopup_Chatting::OnNonGuild() {
    constexpr int JOIN_A_GUILD = 21952;
    UIToastMsg::ShowAtAnySpeed(JOIN_A_GUILD);
}
