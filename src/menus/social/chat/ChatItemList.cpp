/*
 * Keeps the lines of one chat room and draws them as a scrolling list of cards. MakeItemList fills
 * it anew from the chat client, and AddItemList appends what arrives by event. Both only mark the
 * card due; Draw then shows the cards and, if asked, scrolls to the foot.
 */
#include "menus/social/chat/ChatItemList.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/UtilEventManager.h"
#include "menus/shared/Card.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Replies.h"
#include "menus/social/chat/SlotChatCard.h"
#include "net/chat/NetworkChatManager.h"
#include "net/wire/PacketProtocol.h"
#include "state/social/UserChatData.h"
#include "util/item/HeldItems.h"

using eChatTypeList = ChatItemList::eChatTypeList;
ENUM_NAMES(eChatTypeList, ChatdList, ChatGuild);

COMPONENT(ChatItemList, Card) FIELDS(itemListType, tabScroll) NEEDS(tabScroll);

void ChatItemList::OnEnable() {
    Listen(UtilEventManager::checkChatMessageUpdate, &ChatItemList::AddItemList);
    // A block changes what ChatWords gives for lines already listed, so drawing them again is
    // enough.
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_ChatUserBlock, &Card::MarkDue);
    MakeItemList();
}

bool ChatItemList::IsSkipFilterData(const UserChatData& line) const {
    return line.eChatRoomType !=
           (itemListType == eChatTypeList::ChatGuild ? _tagChatRoomType::Guild : _tagChatRoomType::Normal);
}

void ChatItemList::MakeItemList() {
    listShowData.clear();
    if (auto chat = NetworkChatManager::GetInstance())
        for (auto& line :
             itemListType == eChatTypeList::ChatGuild ? chat->listGuildChatMsg : chat->listChatMsg)
            if (!IsSkipFilterData(*line)) listShowData.push_back(line);
    m_showsNewest = true;
    MarkDue();
}

void ChatItemList::AddItemList(int, const List& listParams) {
    constexpr float NEAR_THE_END = 2;  // lines
    auto line = listParams.empty() ? nullptr : listParams.front().As<Ptr<UserChatData>>();
    // The event is shared by the lists of both rooms, so each drops the other's lines.
    if (!line || IsSkipFilterData(*line)) return;
    listShowData.push_back(line);
    float position = tabScroll->GetObject().Get<ScrollView>()->Position(1);
    // Position 0 is the foot. With 40 lines the limit is 2 / 40 = 0.05, about two lines from the
    // end. The |= keeps an earlier wish to scroll that has not been drawn yet.
    m_showsNewest |= position < NEAR_THE_END / static_cast<float>(listShowData.size());
    MarkDue();
}

void ChatItemList::Draw() {
    tabScroll->Show<SlotChatCard>(listShowData, &SlotChatCard::SetCardData);
    // Scrolls after the cards are set, since new ones move the foot.
    if (std::exchange(m_showsNewest, false)) tabScroll->GetObject().Get<ScrollView>()->SetPosition(1, 0);
}
