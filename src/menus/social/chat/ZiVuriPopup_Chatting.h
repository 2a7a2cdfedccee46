/*
 * Declares a chat scene with a world, a guild and a friends tab, one message field and one channel
 * field. It overrides the menu scene's steps for creation, enabling, parameters, updates and
 * drawing, and adds handlers for its controls.
 */
#pragma once
#include "menus/shared/MenuScene.h"

class ChatItemList;
class DropDownList_Chat;
class InputField;
class Label;
class Toggle;

/// The chat: a room of the world, the guild's room, and the friends.
class ZiVuriPopup_Chatting : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void OnTabValueChanged(int tab);
    void OnButtonSend();
    void OnEndEditChannel();
    void OnButtonRoom();
    void OnNonGuild();
    void ShowMessage();

    Ref<Toggle> m_GuildTab;
    Ref<Object> NonGuildErrorBtn;  // over that tab
    Ref<ChatItemList> m_WorldList;
    Ref<Object> m_Writing, m_FriendPage, m_Notice;
    Ref<InputField> m_MessageInput, channelInputField;
    Ref<DropDownList_Chat> dropDownList;
    Ref<Label> m_ChannelHint, GuildNameText, NoticeText, lastTimeChatMessage, lastTimeGuildMessage;

private:
    // The values count from 0 in this order, so FRIENDS is 2 and a reorder would change the number
    // behind a tab.
    enum Tab { WORLD, GUILD, FRIENDS };

    void SetRoomCount();
    void SetRoomText();
    void ChangeRoom(int serial);
    void ShowFriends();
    void HandleEventManagerCheckChatRoom(int, const List&);

    int m_clockSecond = 0;  // that the clocks show
};
