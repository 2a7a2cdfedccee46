/*
 * Draws one player's entry on a card and passes button taps to the entry's handler. SetCardData
 * stores the entry and marks the card as due, and the later Draw runs UpdateHeroData, which fills
 * the texts and images and then sets the buttons for the kind of list. With isCheckShow on, the
 * entry also points back to its card, and that link is set and cleared as the card is enabled,
 * disabled or given other data.
 */
#include "menus/social/friends/SlotFriendCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Card.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/friends/FriendShowData.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotFriendCard, Card)
FIELDS(slotPanel, heroName, guildName, lastTime, AcceptText, DeleteText, heroIcon, heroElenemt, heroClass,
       guildImage, buttonInfo, buttonAlliance, buttonAccept, buttonDelete)
HANDLERS(OnClickSlotCard, OnClickInfo, OnClickAlliance, OnClickAccept, OnClickDelete);

void SlotFriendCard::SetCardData(Ptr<FriendShowData> data, eFriendList listType, bool ischeckshow) {
    // Must come before the members change: it uses the old entry and the old flag. Otherwise the
    // old entry would still point to a card that shows somebody else.
    TellData(nullptr);
    slotShowData = data;
    cardType = listType;
    isCheckShow = ischeckshow;
    TellData(this);
    MarkDue();
}

void SlotFriendCard::TellData(SlotFriendCard* card) {
    if (isCheckShow && slotShowData) slotShowData->slotFriendCard = card;
}

void SlotFriendCard::UpdateHeroData() {
    // An empty card hides its panel and leaves the old texts in it untouched.
    SetUI_ActiveSelf(slotPanel, static_cast<bool>(slotShowData));
    if (!slotShowData) return;
    const FriendShowData& other = *slotShowData;
    SetUI_Text(heroName, Format("<color=#B8EA32>Lv.{0}</color> <color=#FFFFFF>{1}</color>", other.friendLevel,
                                EscapeMarks(other.Name)));
    auto& hero = other.heroBaseData;
    // A player without hero data gets the general person sign.
    SetUI_ImageEnabled(heroIcon, ResManager::GetResSprite(hero ? other.GetHeroIcon() : "Sign_Person"));
    ShowHeroKindMarks(heroElenemt, heroClass, other.DefenderHeroID);
    ShowGuildOfPlayer(guildName, guildImage, other.GuildSN, other.GuildName, other.GuildEmblemType);
    SetUI_Text(lastTime, GetLastTimeStr(GetRemainTime(other.LoginDate)));
    DrawButtons();
}

// Needs an entry, which UpdateHeroData has checked. Friends get the alliance and remove buttons,
// received requests accept and decline, sent requests cancel alone, and candidates invite alone.
void SlotFriendCard::DrawButtons() {
    using enum eFriendList;
    constexpr int REMOVE = 20231, ACCEPT = 20232, DECLINE = 20233, CANCEL = 20001, INVITE = 20102;
    SetUI_ActiveSelf(buttonAlliance, cardType == FriendList);
    // Open at 0 and shut from 1 on, the same limit at which FriendItemList refuses to send.
    SetUI_ButtonInteractable(buttonAlliance, slotShowData->FriendPointTime < 1);
    SetUI_ActiveSelf(buttonAccept, cardType == FriendReceive || cardType == FriendFind);
    SetUI_ActiveSelf(buttonDelete, cardType != FriendFind);
    SetUI_Text(AcceptText, GetMsg(cardType == FriendFind ? INVITE : ACCEPT));
    SetUI_Text(DeleteText, GetMsg(cardType == FriendList      ? REMOVE
                                  : cardType == FriendReceive ? DECLINE
                                                              : CANCEL));
}

void SlotFriendCard::Click(FriendButton button) {
    Ptr<FriendShowData> other = slotShowData;  // the handler may give the card another
    // A tap on a card without an entry or a handler does nothing.
    if (other && other->slotClickHandler) other->slotClickHandler(other, button);
}
