#pragma once
#include <functional>

#include "engine/objects/Ref.h"
#include "state/social/FriendData.h"

class SlotFriendCard;
struct OtherUserData;

enum class eFriendList { FriendList, FriendReceive, FriendSend, FriendFind };
enum class FriendButton { SlotCard, info, Income, Accept, Delete };

/// What a friend's card shows, and whom it tells of its buttons.
struct FriendShowData : FriendData {
    using SlotClickHandler = std::function<void(const Ptr<FriendShowData>&, FriendButton)>;

    FriendShowData();
    explicit FriendShowData(const FriendData& other);     // its hero without the costume
    explicit FriendShowData(const OtherUserData& other);  // one with whom the player has nothing to do yet
    ~FriendShowData() override;

    int FriendCount = 0;
    int slotSeqNo = -1;
    int nTowerFloor = 0;                 // for the markers of the tower
    Ref<SlotFriendCard> slotFriendCard;  // the card that shows it
    SlotClickHandler slotClickHandler;
};
