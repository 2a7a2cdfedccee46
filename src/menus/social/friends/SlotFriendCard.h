#pragma once
#include "menus/shared/Card.h"
#include "menus/social/friends/FriendShowData.h"

class Button;
class Image;
class Label;

/// Another player, with the buttons of that kind of list: the kit's `SlotFriendCard`. Every part is optional.
class SlotFriendCard : public Card {
public:
    using SlotShowData = FriendShowData;
    using _tagBtnClickType = FriendButton;
    using SlotClickHandler = FriendShowData::SlotClickHandler;

    /// `ischeckshow`: the data knows its card while that is shown.
    void SetCardData(Ptr<FriendShowData> data, eFriendList listType, bool ischeckshow = false);
    void UpdateHeroData();  // draws at once

    void OnEnable() override { TellData(this); }
    void OnDisable() override { TellData(nullptr); }

    Ptr<FriendShowData> slotShowData;

protected:
    void Draw() override { UpdateHeroData(); }
    void OnClickSlotCard() { Click(FriendButton::SlotCard); }
    void OnClickInfo() { Click(FriendButton::info); }
    void OnClickAlliance() { Click(FriendButton::Income); }
    void OnClickAccept() { Click(FriendButton::Accept); }
    void OnClickDelete() { Click(FriendButton::Delete); }

    Ref<Object> slotPanel;
    Ref<Label> heroName, guildName, lastTime, AcceptText, DeleteText;
    Ref<Image> heroIcon, heroElenemt, heroClass, guildImage;
    Ref<Button> buttonInfo, buttonAlliance, buttonAccept, buttonDelete;

private:
    void TellData(SlotFriendCard* card);
    void DrawButtons();
    void Click(FriendButton button);

    eFriendList cardType = eFriendList::FriendList;
    bool isCheckShow = false;
};
