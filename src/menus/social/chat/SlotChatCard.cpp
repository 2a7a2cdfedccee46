/*
 * Draws one chat line and opens what it tells of. SetCardData stores the line and marks the card
 * due; Draw then fills in the words, the panel of a rift and the icon. SubjectOf sorts the line by
 * its type, and both the icon and the tap rely on it, so they agree on the subject. IDs in the
 * line are looked up in the data tables before their rows are used, and one without a row leaves
 * its part empty or opens nothing.
 */
#include "menus/social/chat/SlotChatCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Card.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/social/chat/ChatWords.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/requests/social/FriendRequests.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/item/RuneData.h"
#include "state/social/UserChatData.h"
#include "ui/UIScreenSprite.h"
#include "ui/tooltips/bl_ToolTipItem.h"
#include "util/item/RuneText.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotChatCard, Card)
FIELDS(cardName, cardMessage, ImageCardMessagePanel, ImagecardTitle, ImagecardMessage, heroElenemt, heroClass,
       cardIcon, tooltipItem)
HANDLERS(OnClickSlotCard, OnClickInfo) NEEDS(tooltipItem);

namespace {

enum class ChatSubject { NONE, HERO, RUNE, RIFT, ITEM };

// An nParam1 below 1 makes any line a plain one, whatever its type, so it gets no icon and a tap
// does nothing.
ChatSubject SubjectOf(const UserChatData& line) {
    using enum _tagChatType;
    if (line.nParam1 < 1) return ChatSubject::NONE;
    switch (line.eChatType) {
        case HeroGrade:
        case HeroAwake:
        case HeroGacha:
        case HeroFirstAwake:
        case HeroPieceCraft:
            return ChatSubject::HERO;
        case RuneGrade:
            return ChatSubject::RUNE;
        case RiftDungeon:
            return ChatSubject::RIFT;
        case ItemGet:
        case ItemGacha:
            return ChatSubject::ITEM;
        default:
            return ChatSubject::NONE;
    }
}

void OpenHeroOfLine(const UserChatData& line) {
    using enum _tagChatType;
    if (line.nParam3 >= 1) return NetworkManager::SendPacket_HeroInfo(line.nSenderCSN, line.nParam3);
    if (!FindRowOf<DataHero_HeroBase>(line.nParam1)) return;
    auto hero = HeroShowData::OfKind(line.nParam1);
    hero->Level = 1;
    // nParam2 means stars for this type and awakening for the two below. The clamp keeps a sent
    // number within what a hero can have: 0 becomes 1, and 99 becomes MAX_STARS.
    if (line.eChatType == HeroGrade) hero->StarGrade = std::clamp(line.nParam2, 1, HeroData::MAX_STARS);
    if (line.eChatType == HeroAwake || line.eChatType == HeroFirstAwake) hero->Awaken = line.nParam2 > 0;
    hero->FindBaseData();
    ShowHeroDetail(hero);
}

void OpenRuneOfLine(const UserChatData& line) {
    auto rune = New<RuneData>();
    // The order matters: parsing fills in ItemID, which is then looked up. A text that can't be
    // parsed, or an unknown item, opens nothing.
    if (ReadParseRuneData(*rune, line.sStringParam) && FindRowOf<DataItem_Item>(rune->ItemID))
        SSSceneManager::CheckPopUp("ZiVuriPopup_Rune_SlotDetail", List{Value(), rune, true});
}

/// A guild's rift has no finder.
void OpenRiftOfLine(const UserChatData& line) {
    if (!FindRowOf<DataStage_AreaBase>(line.nParam1)) return;
    bool hasFinder = line.eChatRoomType == _tagChatRoomType::Normal;
    // The popup takes its values by position, so a missing finder still fills both places, with 0
    // and an empty name.
    SSSceneManager::PopUp("ZiVuriPopup_OpenRiftDungeon", List{line.nParam1, hasFinder ? line.nSenderCSN : 0,
                                                              hasFinder ? line.sSenderName : "", line.nParam2,
                                                              line.nParam3, false, false, false, Value()});
}

}  // namespace

void SlotChatCard::SetCardData(const Ptr<UserChatData>& line) {
    // Draw and the tap handlers use this line without a check, so it has to be set before the card
    // is drawn or tapped.
    slotShowData = line;
    MarkDue();
}

void SlotChatCard::Draw() {
    constexpr int SAID_SO_LONG_AGO = 22122;
    const UserChatData& line = *slotShowData;
    ChatWords words(line);
    int ahead = GetRemainTime(line.nDate);
    // Adds the time to guild lines that carry a date. It wraps the message that ChatWords chose,
    // so a blocked player's words stay replaced here too.
    if (line.eChatRoomType == _tagChatRoomType::Guild && line.nDate > 0 &&
        ahead < Tuning("c_guild_chat_timelog_limit"))
        words.message = GetMsg(SAID_SO_LONG_AGO, {words.message, GetLastTimeStr(ahead)});

    bool isRift = line.eChatType == _tagChatType::RiftDungeon;
    SetUI_Text(cardName, words.name);
    SetUI_Text(cardMessage, words.message);
    // Message and panel take turns: a rift shows the panel, any other line the message. Both are
    // set each time, because the card can be given another line.
    SetUI_ActiveSelf(cardMessage, !isRift);
    SetUI_ActiveSelf(ImageCardMessagePanel, isRift);
    if (isRift) DrawRift(words.message);
    DrawSubject();
}

void SlotChatCard::DrawRift(const std::string& text) {
    auto area = FindRowOf<DataStage_AreaBase>(slotShowData->nParam1);
    // Only areas with rift_hero_ui_on at 1 present a hero, whose ID is in nParam2. For the others
    // the ID is 0.
    int guideID = area && area->excelData.rift_hero_ui_on == 1 ? slotShowData->nParam2 : 0;
    auto guide = FindRowOf<DataHero_HeroBase>(guideID);
    // The title is the hero's name, else the area's, else empty when neither has a row.
    SetUI_Text(ImagecardTitle, guide ? guide->excelData.name : area ? area->excelData.areaname : "");
    SetUI_Text(ImagecardMessage, text);
    ShowHeroKindMarks(heroElenemt, heroClass, guideID);
}

/// An item explains itself under the finger.
void SlotChatCard::DrawSubject() {
    constexpr int NAME_AND_TEXT = 20323;
    const UserChatData& line = *slotShowData;
    ChatSubject subject = SubjectOf(line);
    // ItemGet carries its item in nParam2, ItemGacha in nParam1. SubjectOf still wants an nParam1
    // of at least 1 for both.
    int itemID = line.eChatType == _tagChatType::ItemGet ? line.nParam2 : line.nParam1;
    auto item = subject == ChatSubject::ITEM ? FindRowOf<DataItem_Item>(itemID) : nullptr;
    auto hero = subject == ChatSubject::HERO ? FindRowOf<DataHero_HeroBase>(line.nParam1) : nullptr;
    // Set for every line, so that no text of an earlier item stays on the card.
    tooltipItem->Set_Text(item ? GetMsg(NAME_AND_TEXT, {item->excelData.name, item->excelData.desc}) : "");

    // A hero or an item needs a row in the data to get its icon; for a rune or a rift the type of
    // the line is enough.
    std::string icon = hero                           ? hero->excelData.heroIcon
                       : item                         ? "Mode_Bag"
                       : subject == ChatSubject::RUNE ? "Mode_Runes"
                       : subject == ChatSubject::RIFT ? "Mode_Rift"
                                                      : "";
    SetUI_ImageEnabled(cardIcon, icon.empty() ? nullptr : ResManager::GetResSprite(icon));
}

void SlotChatCard::OnClickInfo() {
    // A sender number below 1 belongs to no player, so there is no profile to ask for.
    if (slotShowData->nSenderCSN >= 1)
        NetworkManager::SendPacket_OtherUserDetailInfo(slotShowData->nSenderCSN, slotShowData->sSenderName);
}

void SlotChatCard::OnClickSlotCard() {
    ChatSubject subject = SubjectOf(*slotShowData);
    if (subject == ChatSubject::HERO) OpenHeroOfLine(*slotShowData);
    if (subject == ChatSubject::RUNE) OpenRuneOfLine(*slotShowData);
    if (subject == ChatSubject::RIFT) OpenRiftOfLine(*slotShowData);
}
