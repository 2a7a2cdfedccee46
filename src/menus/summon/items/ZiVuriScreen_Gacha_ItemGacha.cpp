/*
 * Shows the item summon page and sends its requests. Draw loads the chosen set from the
 * preferences and the row of the summon, then fills the prize cards, the cards of the set, the
 * buttons and the mileage from them. A set picked in the popup comes back through a callback that
 * stores it and redraws just the parts that depend on it. A press on a summon button leads to that
 * popup while no set is chosen, and otherwise through the checks and a question to the packet.
 * ItemOffer settles the payment both for the buttons and for the request, so the two follow one
 * rule.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "framework/values/Callback.h"
#include "menus/shared/Card.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/summon/MileagePanel.h"
#include "menus/summon/SummonButton.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/shop/ShopStore.h"
#include "ui/popups/Ask.h"
#include "util/hero/OpenSummons.h"
#include "util/item/Boxes.h"

using namespace UtilFunction;
using NetworkManager::ITEM_GACHA_DRAW_ID;
using ResManagerMessage::GetMsg;

/// Something that the item summon may bring.
class SlotItemGachaCard : public Component {
public:
    /// Without a row for that item the card is empty, and its highlight shown.
    void SetCard(int itemID, const ItemShowData::ItemClickHandler& click = {},
                 std::function<void()> remove = {}) {
        // Replaced on each call, so a card that is set again without an action loses the one it
        // had.
        m_removeAction = std::move(remove);
        bool isThere = FindRowOf<DataItem_Item>(itemID) != nullptr;
        auto item = isThere ? New<ItemShowData>(itemID, 0) : New<ItemShowData>();
        // The handler goes in before SetCardData, so the slot receives data that is already
        // complete.
        item->slotClickHandler = click;
        m_slotItemCard->SetTooltip(true);
        m_slotItemCard->SetCardData(item);
        SetUI_ActiveSelf(m_uiSlotEffect, !isThere);
    }

protected:
    void OnClick_removeBtn() {
        // Calling an empty std::function throws, and cards set without an action have one.
        if (m_removeAction) m_removeAction();
    }

    Ref<SlotItemCard> m_slotItemCard;
    Ref<Object> m_uiSlotEffect;

private:
    std::function<void()> m_removeAction;
};

COMPONENT(SlotItemGachaCard, Component)
FIELDS(m_slotItemCard, m_uiSlotEffect) HANDLERS(OnClick_removeBtn) NEEDS(m_slotItemCard);

/// The page of the summon screen that summons items, and runes and gems of the set that the player chooses.
class ZiVuriScreen_Gacha_ItemGacha : public Card {
public:
    void OnEnable() override {
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_UpdateValue, &Card::MarkDue);  // the week's free one
        MarkDue();
    }

protected:
    void Draw() override;
    void OnButtonGacha(int count);
    void OnClick_selectRuneBtn();
    void OnClick_InfoBtn();
    void OnClick_HelpBtn();
    void OnClick_CeilingInfo();

    Ref<SlotItemGachaCard> m_mainNormalSlotItemGachaCard, m_mainRuneSlotItemGachaCard;
    std::vector<Ref<SlotItemGachaCard>> m_subNormalSlotItemGachaCard;  // a rare prize, then usual ones
    // Read through front() and back() without a check, so the list must hold at least one card;
    // with just one, the amplifying gem would replace the converting one.
    std::vector<Ref<SlotItemGachaCard>>
        m_subRuneSlotItemGachaCard;  // the gem that converts, and that amplifies
    Ref<Image> m_runeSelectBtnImage;
    Ref<Object> m_mainRuneEffect, m_ceilingInfo, m_freeDrawInfo;
    Ref<Label> m_NameText, m_selectedRuneDesc, m_freeDrawInfoText;
    Ref<SummonButton> m_GachaButton01, m_GachaButton10;
    Ref<SummonStock> m_TicketInfoPanel, m_Ticket10InfoPanel;
    Ref<MileagePanel> m_Mileage;

private:
    void SetNormalItemSlot();
    void SetRuneItemSlot();
    void UpdateGachaButton();
    void CallbackHandlerSelectRuneType(int nRuneType);

    // Null until Draw has found the row. The button and the set callback check for that, while
    // UpdateGachaButton relies on its callers to have done so.
    Ptr<const DataMain_DrawStructure::groupData> m_summon;
    int m_selectRuneType = 0;  // none yet
};

COMPONENT(ZiVuriScreen_Gacha_ItemGacha, Card)
FIELDS(m_mainNormalSlotItemGachaCard, m_mainRuneSlotItemGachaCard, m_subNormalSlotItemGachaCard,
       m_subRuneSlotItemGachaCard, m_runeSelectBtnImage, m_mainRuneEffect, m_ceilingInfo, m_freeDrawInfo,
       m_NameText, m_selectedRuneDesc, m_freeDrawInfoText, m_GachaButton01, m_GachaButton10,
       m_TicketInfoPanel, m_Ticket10InfoPanel, m_Mileage)
HANDLERS(OnButtonGacha, OnClick_selectRuneBtn, OnClick_InfoBtn, OnClick_HelpBtn, OnClick_CeilingInfo)
NEEDS(m_mainNormalSlotItemGachaCard, m_mainRuneSlotItemGachaCard, m_subNormalSlotItemGachaCard,
      m_subRuneSlotItemGachaCard);

// The choice lives in the preferences under this key, so it outlasts the page. Draw reads it and
// CallbackHandlerSelectRuneType writes it.
static constexpr char CHOSEN_SET_KEY[] = "ItemGacha_Choice_RuneType";

static int FreeItemSummons() {
    // Counted anew at each call from the reset data and the current time, so nothing kept on this
    // page can go stale.
    return SummonRules::FreeItemSummonsLeft(*UserData::dHeroDrawResetDatas, GetNowGmTimeSecond());
}

/// The week's free summon goes before a ticket, and that before the price.
static SummonOffer ItemOffer(const SummonRules::Summon& summon, int count) {
    // One ticket pays for the whole summon, whatever its count: ten summons by ITEM_GACHA10_TICKET
    // cost 1 ticket, not 10.
    int ticket = count == 1 ? _tagITEMID::ITEM_GACHA_TICKET : _tagITEMID::ITEM_GACHA10_TICKET;
    // A free summon is a single one; a larger count is paid for even while a free one is left.
    bool isFree = count == 1 && FreeItemSummons() > 0;
    if (!isFree && AmountOwned(ticket) > 0) return {count, ticket, 1};
    // A free offer still carries resource1 and the full price, and isFree alone tells the caller
    // not to ask for it. At 300 for each summon, a count of 10 gives 300 * 10 = 3000.
    return {count, summon.resource1, summon.count * count, isFree};
}

void ZiVuriScreen_Gacha_ItemGacha::Draw() {
    // Must come before the slots and buttons are filled, because they take the set from this
    // member.
    m_selectRuneType = UserPrefs::PreGetInt(CHOSEN_SET_KEY);
    m_summon = RowOf<DataMain_DrawStructure>(ITEM_GACHA_DRAW_ID);
    if (!m_summon) return;
    SetUI_Text(m_NameText, m_summon->excelData.name);
    SetNormalItemSlot();
    SetRuneItemSlot();
    UpdateGachaButton();
    m_Mileage->Show(m_summon->excelData);
    // Hidden as soon as the counter reaches the limit: with a limit of 50 it shows at 49 and is
    // gone at 50.
    SetUI_ActiveSelf(m_ceilingInfo,
                     Tuning("c_summon_mystery_higher_1") > UserData::sCharacterData->ItemGachaCeiling1);
}

/// The best prize, and others by chance.
void ZiVuriScreen_Gacha_ItemGacha::SetNormalItemSlot() {
    // Both lists are local and get used up below: a shown entry is erased, so no entry fills two
    // slots.
    auto rare = ContentsOfDrop(SummonRules::RARE_REWARD_GROUP),
         usual = ContentsOfDrop(SummonRules::NORMAL_REWARD_GROUP);
    // An empty list hides the slot and returns before an entry is picked. The weights are not
    // looked at, so the choice of pictures says nothing about the odds.
    auto show = [](const Ref<SlotItemGachaCard>& slot, std::vector<BoxContent>& left, bool byChance) {
        SetUI_ActiveSelf(slot, !left.empty());
        if (left.empty()) return;
        auto taken = left.begin() + (byChance ? Random::Range(0, static_cast<int>(left.size())) : 0);
        slot->SetCard(taken->itemID);
        left.erase(taken);
    };
    // The main slot goes first and takes the head of the rare list; the first small slot then
    // picks from the rest. Of 3 rare entries, it has 2 to choose from.
    show(m_mainNormalSlotItemGachaCard, rare, false);
    for (auto& slot : m_subNormalSlotItemGachaCard)
        show(slot, slot == m_subNormalSlotItemGachaCard.front() ? rare : usual, true);
}

void ZiVuriScreen_Gacha_ItemGacha::SetRuneItemSlot() {
    constexpr int RUNES = 560004, CONVERTING_GEMS = 3210000, AMPLIFYING_GEMS = 3110000;
    constexpr int CHOOSE_A_SET = 25143, OF_THE_SET = 25144;
    // A stored number without a row counts as no set here, so the cards turn empty and the text
    // asks for a choice.
    auto set = FindRowOf<DataItem_Item_SetData>(m_selectRuneType);
    // The ids of each kind are a fixed step apart from set to set. Set 3 has the rune 560004 + 3 *
    // 10 = 560034 and the gems 3210000 + 3 * 100 = 3210300 and 3110300. Without a set the id is 0.
    auto ofSet = [&](int first, int step) { return set ? first + m_selectRuneType * step : 0; };
    // Accepts any arguments, so that one lambda fits both the click handler and the remove action,
    // which is called with none. Removing therefore opens the chooser and does not clear the
    // choice itself.
    auto choose = [this](auto&&...) { OnClick_selectRuneBtn(); };
    m_mainRuneSlotItemGachaCard->SetCard(ofSet(RUNES, 10), choose, choose);
    m_subRuneSlotItemGachaCard.front()->SetCard(ofSet(CONVERTING_GEMS, 100));
    m_subRuneSlotItemGachaCard.back()->SetCard(ofSet(AMPLIFYING_GEMS, 100));
    SetUI_ActiveSelf(m_mainRuneEffect, set != nullptr);
    // Without a set, choosing one is what there is to do.
    SetUI_ImageEnabled(m_runeSelectBtnImage, ResManager::GetResSprite(set ? "BlueButton" : "GoldButton"));
    // Light text belongs to the blue sprite and dark text to the gold one, so a change of either
    // has to keep the pair readable.
    m_runeSelectBtnImage->GetObject().FindIn<Label>()->SetColor(*Color::Parse(set ? "#f3ead2" : "#2b1a05"));
    SetUI_Text(m_selectedRuneDesc, set ? GetMsg(OF_THE_SET, {set->strRuneSetName}) : GetMsg(CHOOSE_A_SET));
}

void ZiVuriScreen_Gacha_ItemGacha::UpdateGachaButton() {
    using namespace _tagITEMID;
    constexpr int SO_MANY_FREE = 25176;
    auto& summon = m_summon->excelData;
    bool hasSet = m_selectRuneType > 0;
    m_GachaButton01->Show(ItemOffer(summon, 1), hasSet, IsSummonLocked(summon));
    m_GachaButton10->Show(ItemOffer(summon, SummonRules::MOST_AT_ONCE), hasSet, IsSummonLocked(summon));
    // An owned ticket comes first, then the resource that pays; where IsSummonCurrency holds for
    // that resource, the panel gets 0.
    m_TicketInfoPanel->Show(AmountOwned(ITEM_GACHA_TICKET) > 0   ? ITEM_GACHA_TICKET
                            : IsSummonCurrency(summon.resource1) ? 0
                                                                 : summon.resource1);
    m_Ticket10InfoPanel->Show(AmountOwned(ITEM_GACHA10_TICKET) > 0 ? ITEM_GACHA10_TICKET : 0);
    // Not announced before a set is chosen, since a press on the button would then lead to the
    // chooser and not to a free summon.
    SetUI_ActiveSelf(m_freeDrawInfo, hasSet && FreeItemSummons() > 0);
    SetUI_Text(m_freeDrawInfoText, GetMsg(SO_MANY_FREE, {FreeItemSummons()}));
}

void ZiVuriScreen_Gacha_ItemGacha::OnButtonGacha(int count) {
    constexpr int REALLY_SUMMON = 25158, REALLY_FOR_FREE = 25178;
    // Goes before the check of the wait key because the chooser makes that check itself; the other
    // way round it would run twice.
    if (m_selectRuneType < 1) return OnClick_selectRuneBtn();
    if (SSSceneManager::CheckSceneWaitKey() || !m_summon) return;
    auto& summon = m_summon->excelData;
    // Worked out again at the press, as tickets or the free summon may have changed since the
    // buttons were drawn.
    SummonOffer offer = ItemOffer(summon, count);
    auto money = RowOf<DataItem_Item>(offer.itemID);
    // The order matters: a locked summon is refused before payment is looked at, and a free offer
    // skips CanPay because it still carries its full price.
    if (!money || RefuseLockedSummon(summon) || (!offer.isFree && !CanPay({offer.itemID, offer.price})))
        return;
    Ask(this,
        offer.isFree ? GetMsg(REALLY_FOR_FREE, {summon.name, count})
                     : GetMsg(REALLY_SUMMON, {money->excelData.name, summon.name, count, offer.price}),
        [offer, byTicket = offer.itemID != summon.resource1, set = m_selectRuneType] {
            // The offer and the set were captured by value, so the request matches what the
            // question named even if the page has been redrawn since. Paying with anything but
            // resource1 counts as paying by ticket.
            NetworkManager::SendPacket_ItemGacha(ITEM_GACHA_DRAW_ID, offer.count, byTicket, set,
                                                 offer.isFree);
        });
}

void ZiVuriScreen_Gacha_ItemGacha::OnClick_selectRuneBtn() {
    constexpr int TITLE = 25145, ABOUT = 25146, EVERY_SET = 3;
    if (SSSceneManager::CheckSceneWaitKey()) return;
    auto chosen = CallbackOf<int>(Safe([this](int set) { CallbackHandlerSelectRuneType(set); }));
    // The popup gets its parameters by position, so their order here must match what it reads.
    SSSceneManager::PopUp("ZiVuriPopup_SelectRuneType",
                          List{GetMsg(TITLE), GetMsg(ABOUT), chosen, EVERY_SET, m_selectRuneType});
}

void ZiVuriScreen_Gacha_ItemGacha::CallbackHandlerSelectRuneType(int nRuneType) {
    // Member and preference change together. With the member alone, the next Draw would bring the
    // old set back.
    UserPrefs::PreSetInt(CHOSEN_SET_KEY, m_selectRuneType = nRuneType);
    // The choice is kept even without a row; just the redraw needs one.
    if (!m_summon) return;
    // The prizes of SetNormalItemSlot are left alone, since filling them again would pick other
    // random items.
    SetRuneItemSlot();
    UpdateGachaButton();
}

void ZiVuriScreen_Gacha_ItemGacha::OnClick_InfoBtn() {
    constexpr int TITLE = 25157, ABOUT = 25147;
    if (!SSSceneManager::CheckSceneWaitKey()) Explain(TITLE, ABOUT);
}

void ZiVuriScreen_Gacha_ItemGacha::OnClick_CeilingInfo() {
    constexpr int TITLE = 25173, ABOUT = 25175;
    if (!SSSceneManager::CheckSceneWaitKey()) Explain(TITLE, ABOUT);
}

void ZiVuriScreen_Gacha_ItemGacha::OnClick_HelpBtn() {
    // ZiVuriPopup_GachaInfo compares this id to choose the title for items.
    if (!SSSceneManager::CheckSceneWaitKey())
        SSSceneManager::PopUp("ZiVuriPopup_GachaInfo", ITEM_GACHA_DRAW_ID);
}
