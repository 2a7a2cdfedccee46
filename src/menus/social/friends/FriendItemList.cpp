/*
 * Collects players from the user's state into card entries, sorts them and shows them in a
 * scrolling list. MakeItemList picks the entries by itemListType, hooks them up through Add and
 * ends in SortReload, which also runs alone when the order or direction changes. A tap on a card
 * comes back through the entry's handler to OnClickBtn, which sends a request or asks the player
 * first. An accept or delete leaves the entries as they are until MakeItemList runs again.
 */
#include "menus/social/friends/FriendItemList.h"

#include "data/ResManagerMessage.h"
#include "engine/base/TolerantSort.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "menus/shared/CardList.h"
#include "menus/shared/social/FriendInvite.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/friends/FriendShowData.h"
#include "menus/social/friends/SlotFriendCard.h"
#include "net/NetworkManager.h"
#include "net/requests/social/FriendRequests.h"
#include "state/UserData.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/SocialStore.h"
#include "ui/choices/DropDownList.h"
#include "ui/choices/DropDownListItem.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;

ENUM_NAMES(eFriendList, FriendList, FriendReceive, FriendSend, FriendFind);

COMPONENT(FriendItemList, Component)
FIELDS(itemListType, tabScroll, dropDownList, orderArrow) HANDLERS(OnClickOrderHandler) NEEDS(tabScroll);

namespace {

// A row's place here is also its place in the drop-down list and the value of selectedSortIndex,
// so the rows and the items must keep the same order.
const struct {
    const char* name;
    bool (*comesFirst)(const FriendData&, const FriendData&);
} FRIEND_ORDERS[] = {
    {"Friend_ByLogin", [](auto& a, auto& b) { return a.LoginDate > b.LoginDate; }},
    {"Friend_ByLevel", [](auto& a, auto& b) { return a.PlayerExp > b.PlayerExp; }},
    {"Friend_ByName", [](auto& a, auto& b) { return a.Name < b.Name; }},
};

// FriendFind would fall through to WAIT here, but MakeItemList handles that list before it asks
// for a relation.
_tagFRIENDSTATUS RelationOf(eFriendList list) {
    using enum _tagFRIENDSTATUS;
    return list == eFriendList::FriendList ? ACCEPTED : list == eFriendList::FriendReceive ? INVITED : WAIT;
}

}  // namespace

void FriendItemList::OnCreate() {
    // Without a drop-down list the order stays at index 0, by login.
    if (!dropDownList) return;
    for (auto& order : FRIEND_ORDERS)
        dropDownList->Items.push_back(New<DropDownListItem>(GetMsg(order.name)));
    dropDownList->RebuildPanel();
    dropDownList->SetItemIndex(selectedSortIndex);
    // Added after the first index is set, so that selection does not start a sort of its own.
    dropDownList->OnSelectionChanged.Add(this, &FriendItemList::SortSelectionChangedDropList);
}

void FriendItemList::MakeItemList() {
    listShowData.clear();
    if (itemListType == eFriendList::FriendFind) {
        auto& candidates = UserData::dRecommendFriends->Datas;
        // A single candidate counts as the answer to a search by name and is shown even if the
        // player already has a relation with them. With two or more, those found in dFriendDatas
        // are left out.
        bool isFoundByName = candidates.Count() == 1;
        for (auto& [csn, other] : candidates)
            if (isFoundByName || !UserData::dFriendDatas->GetData(csn)) Add(New<FriendShowData>(*other));
    } else {
        for (auto& [csn, other] : UserData::dFriendDatas->Datas)
            if (other->Status == RelationOf(itemListType)) Add(New<FriendShowData>(*other));
    }
    SortReload();
}

void FriendItemList::Add(const Ptr<FriendShowData>& other) {
    // The tapped entry comes in as an argument; capturing it would make the entry hold itself
    // through its own handler.
    other->slotClickHandler =
        Safe([this](const Ptr<FriendShowData>& tapped, FriendButton button) { OnClickBtn(tapped, button); });
    listShowData.push_back(other);
}

void FriendItemList::SortReload() {
    auto comesFirst = FRIEND_ORDERS[selectedSortIndex].comesFirst;
    // The direction is turned by swapping the arguments, not by negating the result. Two players
    // with 50 experience thus come out false both ways and stay equal, where a negation would put
    // each before the other.
    TolerantSort(listShowData,
                 [&](auto& a, auto& b) { return orderSort > 0 ? comesFirst(*a, *b) : comesFirst(*b, *a); });
    // Numbered after the sort, so slotSeqNo is the place on show, from 0.
    for (int place = 0; auto& other : listShowData) other->slotSeqNo = place++;
    tabScroll->Show<SlotFriendCard>(listShowData,
                                    [this](SlotFriendCard& card, const Ptr<FriendShowData>& other) {
                                        card.SetCardData(other, itemListType, true);
                                    });
}

void FriendItemList::SortSelectionChangedDropList(int index) {
    // The index must be a row of FRIEND_ORDERS, 0 to 2, since SortReload uses it as it comes.
    selectedSortIndex = index;
    SortReload();
}

void FriendItemList::OnClickOrderHandler() {
    orderSort = -orderSort;
    if (orderArrow) orderArrow->SetScale({1, orderSort, 1});
    SortReload();
}

void FriendItemList::OnClickBtn(const Ptr<FriendShowData>& other, FriendButton eType) {
    switch (eType) {
        case FriendButton::SlotCard:
        case FriendButton::info:
            return NetworkManager::SendPacket_OtherUserDetailInfo(other->FriendCSN, other->Name);
        case FriendButton::Income:
            if (other->FriendPointTime > 0) return Tell(GetMsg("Friend_SentToday"));
            return NetworkManager::SendPacket_FriendIncome(other->FriendCSN);
        case FriendButton::Accept:
            return Accept(*other);
        case FriendButton::Delete:
            return Delete(*other);
    }
}

void FriendItemList::Accept(const FriendData& other) {
    constexpr int REALLY_ACCEPT = 20219;
    // Copied out because the answer to the question comes later, when the entry may be gone.
    int csn = other.FriendCSN;
    // Among candidates the same button sends an invitation instead of accepting one.
    if (itemListType == eFriendList::FriendFind) return AskToBeFriends(this, csn, other.Name);
    if (itemListType != eFriendList::FriendReceive || !HasRoomForFriend()) return;
    Ask(this, GetMsg(REALLY_ACCEPT, {EscapeMarks(other.Name)}),
        [csn] { NetworkManager::SendPacket_FriendAgree(csn); });
}

void FriendItemList::Delete(const FriendData& other) {
    constexpr int REALLY_DECLINE = 20220, REALLY_REMOVE = 20221, REALLY_WITHDRAW = 20226;
    // The entry's own status picks the question, not the list it is in; the request sent is the
    // same for the three.
    int question = other.Status == _tagFRIENDSTATUS::INVITED ? REALLY_DECLINE
                   : other.Status == _tagFRIENDSTATUS::WAIT  ? REALLY_WITHDRAW
                                                             : REALLY_REMOVE;
    Ask(this, GetMsg(question, {EscapeMarks(other.Name)}),
        [csn = other.FriendCSN] { NetworkManager::SendPacket_FriendCancel(csn); });
}
