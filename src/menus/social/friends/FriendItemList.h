#pragma once
#include "engine/objects/Component.h"
#include "menus/social/friends/FriendShowData.h"

class CardList;
class DropDownList;

/// The player's friends, requests or candidates; it does what the buttons of their cards ask for.
class FriendItemList : public Component {
public:
    using eFriendList = ::eFriendList;

    void MakeItemList();  // from the player's state
    int GetTotalItem() const { return static_cast<int>(listShowData.size()); }

    void OnCreate() override;

    eFriendList itemListType = eFriendList::FriendList;

protected:
    void OnClickOrderHandler();

    Ref<CardList> tabScroll;
    Ref<DropDownList> dropDownList;
    Ref<Object> orderArrow;

private:
    void Add(const Ptr<FriendShowData>& other);
    void SortReload();
    void SortSelectionChangedDropList(int index);
    void OnClickBtn(const Ptr<FriendShowData>& other, FriendButton eType);
    void Accept(const FriendData& other);
    void Delete(const FriendData& other);

    std::vector<Ptr<FriendShowData>> listShowData;
    int orderSort = 1;  // -1: the other way round
    int selectedSortIndex = 0;
};
