/*
 * Draws an item, rune, gem, hero prize or hero piece into the parts of a card, and handles a tap
 * on it. SetCardData stores the data and marks the card due; drawing then waits for OnLateUpdate
 * or a tap, unless UpdateCardData is called directly. UpdateCardData fills the slot, the item, the
 * hero and the marks in turn, with the free functions above it turning a data row into texts and
 * pictures. Data can know its card through slotCard, a link made in SetCardData and OnEnable and
 * given up in OnDisable or when other data comes in.
 */
#include "menus/shared/cells/SlotItemCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/cells/TooltipText.h"
#include "menus/shared/items/RewardDetails.h"
#include "state/account/AutoWarSettingData.h"
#include "state/account/IndicatorType.h"
#include "state/hero/HeroShowData.h"
#include "state/item/ItemStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/tooltips/bl_ToolTipItem.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotItemCard, Card)
FIELDS(isShowBG, m_tooltip, cardPanel, emptySlotBG, cardButton, bgSlot, topSlot, cardIcon, cardRuneEquip,
       cardStar, cardelement, cardClass, AddIcon, cardCount, cardName, cardRarity, cardChange, cardSelect,
       cardCheck, cardNew)
FIELDS(minusImage, LockIcon, EventIcon, DisableBG, DisableLock, InactiveBG, sellItem_BG_Panel,
       shopEffect_blue, shopEffect_purple, shopEffect_red, piecePanel, pieceIndicator, pieceSlider,
       cardCustom, customImage, tooltipItem);

namespace {

/// From 0 to 4. A rune that exists has its own; one of a table has that of its row.
int ColourOf(const InventoryData& item) {
    // A main option above 0 is what tells an existing rune from one that is merely listed in a
    // table. The clamp keeps the result within the slot pictures and messages that are chosen by
    // it.
    bool isRolled = item.Is(_tagITEMTYPE::RUNE) && item.sRuneData->RuneMainOptionID > 0;
    return std::clamp(isRolled ? item.sRuneData->RuneRarity : item.itemBaseData->excelData.FX_color, 0, 4);
}

// Without a set the text is the amount, or amount and need for pieces: 30 with a need of 50 gives
// "30/50". An amount below 1 gives no text.
std::string AmountText(const ItemShowData& item) {
    auto& row = item.itemBaseData->excelData;
    if (row.setIndex < 1) {
        if (item.Amount < 1) return {};
        bool isPieces = item.isDrawPieceGauge || item.isPiece;
        return Format(isPieces ? "{0:#,0}/{1:#,0}" : "{0:#,0}", item.Amount, row.system_efx_param2);
    }
    // For a row with a set, a changed amount comes before the level, and the level before a plain
    // count. 10 reduced to 7 reads "10(-3)" with the loss in red; level 6 reads "+6"; a single one
    // at level 0 shows nothing.
    if (item.nOriginAmount > 0 && item.nOriginAmount != item.Amount)
        return Format("{0:#,0}(<color=#FF0000>-{1:#,0}</color>)", item.nOriginAmount,
                      item.nOriginAmount - item.Amount);
    if (item.sRuneData->RuneLevel > 0) return Format("{0:+#;-#;#}", item.sRuneData->RuneLevel);
    return item.Amount > 1 ? Format("{0:#,0}", item.Amount) : "";
}

/// The slot of a rune, or the level of a gem; 0 for those that stand for any.
Ptr<Sprite> BadgeOf(const InventoryData& item) {
    auto& row = item.itemBaseData->excelData;
    if (row.equipSlot > 0 || item.Is(_tagITEMTYPE::RUNE))
        return ResManager::GetResSprite(Format("i_rune_{0}", row.equipSlot));
    // Runes have returned by now, even those whose slot is 0. For a gem, the level in
    // system_efx_param2 counts only if system_efx_param1 is above 0; otherwise the picture ends in
    // 0.
    if (!IsRuneGem(item)) return {};
    return ResManager::GetResSprite(
        Format(item.HasEffect("Cash_rune_amplify") ? "i_rune_amplify_{0}" : "i_rune_convert_{0}",
               row.system_efx_param1 > 0 ? row.system_efx_param2 : 0));
}

/// How rare that may be which comes out of a box, or of a gem that is still to be rolled.
std::string RarityRange(ItemShowData& item) {
    constexpr int COMMON = 20165, RAREST = 5;
    auto& row = item.itemBaseData->excelData;
    // A box overwrites the range held in the item, from its row's value up to 5. A gem keeps the
    // range it came with, and gets a text only if system_efx_param1 is 0 and nMaxRarity is at
    // least 1.
    if (item.HasEffect("Cash_random_get") && row.system_efx_param2 > 0) {
        item.nMinRariry = row.system_efx_param2;
        item.nMaxRarity = RAREST;
    } else if (!IsRuneGem(item) || row.system_efx_param1 != 0 || item.nMaxRarity < 1) {
        return {};
    }
    // Rarities count from 1 and messages from COMMON, hence the minus 1: a box with 3 joins
    // messages 20167 and 20169 by the tilde. With no lower end, or one not below the upper, the
    // highest stands alone.
    std::string highest = GetMsg(COMMON + item.nMaxRarity - 1);
    if (item.nMinRariry < 1 || item.nMinRariry >= item.nMaxRarity) return highest;
    return GetMsg(COMMON + item.nMinRariry - 1) + " " + GetMsg("System_tilde") + " " + highest;
}

/// The hero that the item is, or is a piece of.
Ptr<const DataHero_HeroBase::groupData> HeroOf(const InventoryData& item) {
    // A piece takes two steps: its system_efx_param1 names the item of the whole hero, and that
    // item's own system_efx_param1 names the hero. A hero item needs just the second step. An
    // unknown row at either step gives null.
    auto card = item.itemBaseData;
    if (item.Is(_tagITEMTYPE::HERO_PIECE))
        card = FindRowOf<DataItem_Item>(card->excelData.system_efx_param1);
    else if (!item.HasEffect("Cash_hero"))
        return {};
    return card ? FindRowOf<DataHero_HeroBase>(card->excelData.system_efx_param1) : nullptr;
}

}  // namespace

std::string TooltipText(const InventoryData& item) {
    constexpr int NAME_OVER_TEXT = 20323, IN_COLOUR_OF_GRADE = 20197, RUNE = 20643, RUNE_WITH_STARS = 20641;
    if (!item.itemBaseData || item.itemBaseData->excelData.name.empty()) return {};
    auto& row = item.itemBaseData->excelData;
    // Anything that is not a rune, and a rune whose set is not found, falls back to name and
    // description.
    auto set = item.Is(_tagITEMTYPE::RUNE) ? FindRowOf<DataItem_Item_SetData>(row.setIndex) : nullptr;
    if (!set) return GetMsg(NAME_OVER_TEXT, {row.name, row.desc});
    // The higher of grade and colour picks the message that wraps the name: grade 3 over colour 2
    // gives 20197 + 3 = 20200.
    std::string name =
        GetMsg(IN_COLOUR_OF_GRADE + std::max(item.sRuneData->runeGrade, ColourOf(item)), {row.name});
    int pieces = set->excelData.set_piece_required;
    return row.star < 1 ? GetMsg(RUNE, {name, set->strRuneSetDesc, pieces})
                        : GetMsg(RUNE_WITH_STARS, {row.star, name, set->strRuneSetDesc, pieces});
}

void SlotItemCard::OnCreate() {
    // A button that already has a handler is left as it is, so a tap is not handled twice. Marking
    // the card due lets one that is never given data still draw its empty look.
    if (cardButton && !cardButton->click.HasBound())
        cardButton->click.Add(this, &SlotItemCard::OnClickSlotCard);
    MarkDue();
}

// Restores the link that OnDisable gave up, so a card that is hidden and shown again needs no new
// SetCardData.
void SlotItemCard::OnEnable() {
    if (isCheckShow && itemShowData) itemShowData->slotCard = this;
}

void SlotItemCard::OnDisable() {
    // Cleared only while it still names this card, since another card may have taken over the same
    // data.
    if (itemShowData && itemShowData->slotCard == this) itemShowData->slotCard = nullptr;
}

void SlotItemCard::OnLateUpdate() {
    // Whoever changes the data can ask for a redraw through this flag without knowing the card.
    // UpdateCardData resets it; otherwise the card would be drawn again on each update.
    if (itemShowData && itemShowData->isUpdateSlot) MarkDue();
    DrawIfDue();
}

void SlotItemCard::SetCardData(Ptr<ItemShowData> data, bool ischeckshow) {
    // The old data must let go before it is replaced. When the same data is set again, the link is
    // cleared here and made anew below if ischeckshow asks for it.
    if (itemShowData && itemShowData->slotCard == this) itemShowData->slotCard = nullptr;
    itemShowData = std::move(data);
    isCheckShow = ischeckshow;
    if (isCheckShow && itemShowData) itemShowData->slotCard = this;
    MarkDue();
}

void SlotItemCard::SetCardScale(float scale) {
    if (cardPanel) cardPanel->SetScale(glm::vec3(scale));
}

void SlotItemCard::SetTooltip(bool isEnable) {
    m_tooltip = isEnable;
    UpdateTooltip();
}

// A tooltip part is required even though the book opens in its place, so a card built without one
// does not lead to the book.
bool SlotItemCard::OpensHeroBook() const {
    return m_tooltip && tooltipItem && itemShowData && itemShowData->HasEffect("Cash_hero");
}

void SlotItemCard::UpdateTooltip() {
    if (!tooltipItem) return;
    // A hero item gets no tooltip, as a tap opens its book page, and nothing gets one during a
    // tutorial. Switching the tooltip off also empties its text.
    bool isWanted = m_tooltip && itemShowData && !OpensHeroBook() && !TutorialGate::IsShowTutorial();
    tooltipItem->SetEnabled(isWanted);
    tooltipItem->Set_Text(isWanted ? TooltipText(*itemShowData) : "");
}

// Drawing

/// A rune that has outgrown its rarity takes the picture of its grade, where its set has one for each.
Ptr<Sprite> SlotItemCard::IconOf(const InventoryData& item) {
    auto& row = item.itemBaseData->excelData;
    std::string icon = row.icon;
    // The name must end in an underscore and one character, which is replaced by the grade plus 1:
    // grade 2 over rarity 1 turns "rune_2" into "rune_3". Other names stay unchanged.
    if (row.setIndex > 0 && item.sRuneData->runeGrade > row.rarity && icon.size() > 1 &&
        icon.end()[-2] == '_')
        icon.back() = static_cast<char>('1' + item.sRuneData->runeGrade);
    return icon.empty() ? nullptr : ResManager::GetResSprite(icon);
}

void SlotItemCard::UpdateCardData() {
    // Runs before the data is looked at, so a handler that gives the card other data has that
    // drawn in this same pass.
    if (updateCardCustomHandler) updateCardCustomHandler(*this);
    SetUI_ActiveSelf(cardPanel, static_cast<bool>(itemShowData));
    SetUI_ActiveSelf(emptySlotBG, !itemShowData);
    UpdateTooltip();
    if (!itemShowData) return;
    // Reset before drawing, so that a request made by a handler during the drawing is kept for the
    // next update.
    itemShowData->isUpdateSlot = false;
    DrawSlot();
    DrawItem();
    DrawHero();
    DrawMarks();
}

void SlotItemCard::DrawSlot() {
    // Data without a row gets -1, which means the plain inventory slot and no shop effect. Colour
    // 3 gives the purple effect, "slot_item3" and its "_top" picture. Turning isShowBG off hides
    // both pictures but not the effects.
    int colour = itemShowData->itemBaseData ? ColourOf(*itemShowData) : -1;
    SetUI_ActiveSelf(shopEffect_blue, colour >= 0 && colour < 3);
    SetUI_ActiveSelf(shopEffect_purple, colour == 3);
    SetUI_ActiveSelf(shopEffect_red, colour > 3);
    std::string slot = colour < 0 ? "slot_inventory" : Format("slot_item{0}", colour);
    SetUI_ImageEnabled(bgSlot, isShowBG ? ResManager::GetResSprite(slot) : nullptr);
    SetUI_ImageEnabled(topSlot, isShowBG && colour > 2 ? ResManager::GetResSprite(slot + "_top") : nullptr);
}

void SlotItemCard::DrawItem() {
    ItemShowData& item = *itemShowData;
    auto* row = item.itemBaseData ? &item.itemBaseData->excelData : nullptr;
    SetUI_Text(cardName, row ? row->name : "");
    SetUI_Text(cardCount, row ? AmountText(item) : "");
    // RarityRange also writes the range into the item, so a card without this label leaves the
    // item's range untouched.
    SetUI_Text(cardRarity, row && cardRarity ? RarityRange(item) : "");
    SetUI_ImageEnabled(cardIcon, row ? IconOf(item) : nullptr);
    SetUI_ImageEnabled(cardRuneEquip, row ? BadgeOf(item) : nullptr);
    SetUI_ImageEnabled(AddIcon,
                       row && !row->add_icon.empty() ? ResManager::GetResSprite(row->add_icon) : nullptr);
    SetUI_ImageSizeEnabled(
        cardStar, row && row->star > 0 ? ResManager::GetResSprite(Format("i_star{0}", row->star)) : nullptr);
    bool isFace = item.Is(_tagITEMTYPE::HERO) || item.Is(_tagITEMTYPE::HERO_PIECE);
    if (cardIcon) cardIcon->GetObject().SetScale(glm::vec3(isFace ? 1 : 0.8f));
}

void SlotItemCard::DrawHero() {
    const ItemShowData& item = *itemShowData;
    auto hero = HeroOf(item);
    bool hasElement = hero && hero->excelData.elenemt > 0;
    ShowHeroKindMarks(cardelement, cardClass, hasElement ? hero->excelData.id : 0);

    bool hasGauge = item.Is(_tagITEMTYPE::HERO_PIECE) && item.isDrawPieceGauge;
    SetUI_ActiveSelf(piecePanel, hasGauge);
    if (!hasGauge) return;
    // At least 1, so that the slider's range is not empty. With a need of 50, 30 pieces fill it to
    // 30 of 50, and the indicator appears from 50 on.
    int needed = std::max(1, item.itemBaseData->excelData.system_efx_param2);
    SetUI_SliderMaxMin(pieceSlider, static_cast<float>(needed), 0, static_cast<float>(item.Amount));
    SetUI_ActiveSelf(pieceIndicator, item.Amount >= needed);
}

void SlotItemCard::DrawMarks() {
    constexpr int FROM_AN_EVENT = 2;
    const ItemShowData& item = *itemShowData;
    SetUI_ActiveSelf(cardSelect, item.itemBaseData && item.isSelect());
    SetUI_ActiveSelf(cardCheck, item.isCheck());
    SetUI_ActiveSelf(cardChange, item.isChange());
    SetUI_ActiveSelf(minusImage, item.isMinus());
    SetUI_ActiveSelf(sellItem_BG_Panel,
                     item.slotcheckSellItemHandler && item.slotcheckSellItemHandler(itemShowData));
    SetUI_ActiveSelf(LockIcon, item.Is(_tagITEMTYPE::RUNE) && item.sRuneData->RuneLock > 0);
    SetUI_ActiveSelf(cardNew, item.isNewItem);
    SetUI_ActiveSelf(EventIcon, item.nRewardType == FROM_AN_EVENT);
    SetUI_ActiveSelf(DisableBG, CheckDisableHandler());
    SetUI_ActiveSelf(DisableLock, item.isDisableLock);
    SetUI_ActiveSelf(InactiveBG, item.isInactive);
}

bool SlotItemCard::CheckDisableHandler() {
    if (TutorialGate::IsShowTutorial()) {
        // In the list that a tutorial explains, only the card that it points at is open; elsewhere all are.
        Ref<Object> list = &GetObject();
        while (list && list->Name() != "HeroScroll") list = list->Parent();
        if (!list) return false;
        // A card stays open if the target's text contains its object's name: "List/Slot_3" opens
        // "Slot_3" and disables "Slot_5". A step without a target falls through to the screen's
        // own question.
        if (std::string target = TutorialGate::TargetOfStep(); !target.empty())
            return target.find(GetObject().Name()) == target.npos;
    }
    return itemShowData && checkDisableHandler && checkDisableHandler(itemShowData);
}

// Touches

void SlotItemCard::OnClickSlotCard() {
    // The test below reads DisableBG as drawn, so a pending draw has to come first or the tap
    // would be judged by the old state.
    DrawIfDue();
    Ptr<ItemShowData> item = itemShowData;  // the handler may take it from the card
    if (!item || (GetUI_ActiveSelf(DisableBG) && !item->isPassDisable)) return;

    // The first tap takes the mark off the card's data and off the inventory's entry with the same
    // ISN. For anything but a rune the inventory indicator is then checked again.
    if (std::exchange(item->isNewItem, false)) {
        MarkDue();
        if (auto held = UserData::dInventoryDatas->GetData(item->ISN)) {
            held->isNewItem = false;
            if (!held->Is(_tagITEMTYPE::RUNE))
                UtilEventManager::hitCheckIndicator(eIndicatorType::InvenCount);
        }
    }
    // Decided before the handler runs, because that may change the card's data or start a
    // tutorial.
    bool opensBook = OpensHeroBook() && !TutorialGate::IsShowTutorial();
    // Calls a copy, so the handler may replace or clear slotClickHandler while it is running.
    if (item->slotClickHandler) ItemClickHandler{item->slotClickHandler}(item);

    int repeats = PreLocalStatus::g_SelectStageInfo->CheckAutoRepeatWarStatus();
    // The handler has had its tap by now; during these repeat states just the book page is held
    // back.
    if (repeats == _tagREPEATWAR_STATUS_TYPE::AUTO ||
        repeats == _tagREPEATWAR_STATUS_TYPE::STOP_BEFORE_REWARD)
        return;
    auto row = opensBook ? HeroOf(*item) : nullptr;
    if (constexpr int HIDDEN = 2; !row || row->excelData.book == HIDDEN) return;
    auto hero = New<HeroShowData>();
    hero->HeroID = row->excelData.id;
    hero->heroBaseData = row;
    ShowHeroDetail(hero, UnownedHero::BOOK);
}
