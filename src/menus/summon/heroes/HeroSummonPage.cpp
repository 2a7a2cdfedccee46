/*
 * Shows the kinds of hero summon in a list, presents the chosen one on an altar, and sends the
 * request when the player agrees to it. Draw builds the list first, since that step may replace a
 * choice that is no longer listed, and then the altar from the same shared choice. A tap on a card
 * changes that choice and redraws the altar alone, while news of events or free summons marks the
 * whole page due. A press on a summon button works out the offer afresh, passes it through
 * MaySummon, asks the player, and only then sends it.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/Card.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/summon/MileagePanel.h"
#include "menus/summon/heroes/HeroOffers.h"
#include "menus/summon/heroes/MonthlyChoicePanel.h"
#include "menus/summon/heroes/SlotGachaCard.h"
#include "menus/summon/heroes/SpiritPanel.h"
#include "net/requests/shop/Summons.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroShowData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/hero/OpenSummons.h"
#include "util/item/StorageLimits.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using SummonRules::Summon;

/// The first page of the summon screen: the kinds of hero summons, and the altar with the one that is chosen,
/// which is `ScreenChoices::m_selectGachaID`.
class HeroSummonPage : public Card {
public:
    void OnEnable() override;

protected:
    void Draw() override;
    void OnButtonGacha(int count);
    void OnButtonHelp();
    void OnButtonPickUpHeroInfo();

    Ref<ScrollView> m_GachaScrollList;
    // Templates for the cells of the list: the big card for a summon that features a hero, the
    // small one for the rest, and the line that parts the two groups.
    Ref<Object> m_SlotGachaCardBig, m_SlotGachaCard, m_SlotGachaLine;
    Ref<Object> m_GachaBG_Pickup, m_GachaBG_Choice, m_GachaEffect, m_Altar;
    Ref<HeroPortrait> m_HeroSpineBase;
    Ref<Label> m_NameText, m_StarsText;
    Ref<SummonButton> m_GachaButton01, m_GachaButton10;
    Ref<SummonStock> m_TicketInfoPanel, m_PassScrollPanel;
    Ref<Object> m_Gacha10Balloon, m_freeGachaPanel, m_freeGachaBaloon;
    Ref<Label> m_freeGachaText, m_freeGachaPeriodText;
    Ref<Object> m_PickUpGachaPanel;
    Ref<HeroPortrait> m_PickUpGachaHeroSpineBase;
    Ref<Label> m_PickUpGachaHeroNameText, m_PickUpGachaPeriodText, m_PickUpStory;
    Ref<Image> m_PickUpGachaGrade, m_PickUpElement;
    Ref<MileagePanel> m_GachaMileagePanel;
    Ref<MonthlyChoicePanel> m_GachaChoiceHeroPanel;
    Ref<SpiritPanel> m_SpiritGachaPanel;

private:
    void MakeGachaList();
    void OnButtonSlotGachaCard(int id);
    void DrawAltar();
    void DrawPickUp(const Summon& summon);
    void DrawFreeSummons(const Summon& summon);
    void UpdateGachaButton(const Summon& summon);
    bool MaySummon(const Summon& summon, const SummonOffer& offer);
    void OnNews(int, const List&) { MarkDue(); }
    void OnSpiritsConfirmed(int nResult);
    void OnSpiritsReset(int nResult);

    // Written by DrawFreeSummons and read by MaySummon, which refuses a press when the page still
    // promises a free summon that is no longer free.
    bool isEventHeroGachaFree = false;  // as the button says
};

COMPONENT(HeroSummonPage, Card)
FIELDS(m_GachaScrollList, m_SlotGachaCardBig, m_SlotGachaCard, m_SlotGachaLine, m_GachaBG_Pickup,
       m_GachaBG_Choice, m_GachaEffect, m_Altar, m_HeroSpineBase, m_NameText, m_StarsText, m_GachaButton01,
       m_GachaButton10, m_TicketInfoPanel, m_PassScrollPanel)
FIELDS(m_Gacha10Balloon, m_freeGachaPanel, m_freeGachaBaloon, m_freeGachaText, m_freeGachaPeriodText,
       m_PickUpGachaPanel, m_PickUpGachaHeroSpineBase, m_PickUpGachaHeroNameText, m_PickUpGachaPeriodText,
       m_PickUpStory, m_PickUpGachaGrade, m_PickUpElement, m_GachaMileagePanel, m_GachaChoiceHeroPanel,
       m_SpiritGachaPanel)
HANDLERS(OnButtonGacha, OnButtonHelp, OnButtonPickUpHeroInfo)
NEEDS(m_GachaScrollList, m_GachaButton01, m_GachaButton10);

// May give null, as when MakeGachaList has stored -1 for an empty list, so callers test the row
// before they use it.
static auto SelectedSummon() {
    return FindRowOf<DataMain_DrawStructure>(int{ScreenChoices::m_selectGachaID});
}

// With star_min 3 and Star_max 5 the notice receives both numbers joined by the tilde text; with 5
// and 5 it receives a single "5".
static std::string StarsOfSummon(const Summon& summon) {
    return GetMsg(summon.NoticeText,
                  {summon.star_min == summon.Star_max
                       ? Format("{0}", summon.star_min)
                       : Format("{0}{1}{2}", summon.star_min, GetMsg("System_tilde"), summon.Star_max)});
}

// News that may alter the list or the figures marks the page due. The two replies about spirits
// have handlers of their own, because they also speak to the player and concern the altar alone.
void HeroSummonPage::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    OnReply(this, IC_ChoiceSpiritGachaSetHeroList, &HeroSummonPage::OnSpiritsConfirmed);
    OnReply(this, IC_ChoiceSpiritGachaResetHeroList, &HeroSummonPage::OnSpiritsReset);
    OnReply(this, IC_UpdateValue, &Card::MarkDue);  // the day's free summons
    Listen(UtilEventManager::checkGachaUpdate, &HeroSummonPage::OnNews);
    Listen(UtilEventManager::checkNaviMenuUpdate, &HeroSummonPage::OnNews);
    MarkDue();
}

// The altar is drawn after a failure too, so that it shows what the stores hold now; just the
// message depends on a result of 0.
void HeroSummonPage::OnSpiritsConfirmed(int nResult) {
    constexpr int CONFIRMED = 25087;
    if (nResult == 0) UIToastMsg::ShowToolTip(GetMsg(CONFIRMED));
    DrawAltar();
}

void HeroSummonPage::OnSpiritsReset(int nResult) {
    constexpr int WAS_RESET = 25080;
    if (nResult == 0) UIToastMsg::ShowToolTip(GetMsg(WAS_RESET));
    DrawAltar();
}

// Drawing

void HeroSummonPage::Draw() {
    MakeGachaList();
    DrawAltar();
}

void HeroSummonPage::MakeGachaList() {
    auto summons = HeroOffers::Listed();
    // A choice that has dropped out of the list gives way to the first entry, or to -1 if there is
    // none. This has to come before the loop, which looks for the chosen card while it makes the
    // cells.
    if (!std::ranges::count(summons, int{ScreenChoices::m_selectGachaID}, &Summon::ID))
        ScreenChoices::m_selectGachaID = summons.empty() ? -1 : summons.front().ID;

    Ref<Object> content = m_GachaScrollList->Content(), selected;
    Cells::Clear(content);
    for (int i = 0; i < std::ssize(summons); ++i) {
        const Summon& summon = summons[i];
        bool isPickUp = SummonRules::IsPickUp(summon);
        // Summons that feature a hero come first in the list, so this holds at most once, at the
        // first small card. A list with just one of the two sorts gets no line.
        if (i > 0 && !isPickUp && SummonRules::IsPickUp(summons[i - 1]))
            Cells::Add(content, m_SlotGachaLine, i, [](Object&, int) {});
        // The filler refers to an entry of the local list, so it can run only during this
        // function. The click handler that it leaves on the card receives the ID as an argument
        // and needs nothing from that list.
        auto fill = [&](Object& cell, int) {
            auto card = cell.Get<SlotGachaCard>();
            card->SetCardData(summon.ID);
            card->m_ClickHandler = Safe([this](int id) { OnButtonSlotGachaCard(id); });
        };
        Object& cell =
            Cells::Add(content, isPickUp ? m_SlotGachaCardBig : m_SlotGachaCard, i, fill, "SlotGachaCard");
        if (summon.ID == ScreenChoices::m_selectGachaID) selected = &cell;
    }
    if (!selected) return;

    // The chosen one comes to the top, as far as the list goes.
    Frame::ForceLayout();
    // These sizes and positions depend on the forced layout above; without it they could still be
    // those from before the new cells were added.
    float hidden = content->Size().y - m_GachaScrollList->ViewSize().y;
    // Positions are negative downwards and refer to the middle of a card: one of height 100 at y =
    // -150 has its upper edge 150 - 50 = 100 below the top.
    float above = -selected->Position().y - selected->Size().y / 2;
    // The scroll position is 1 at the top and 0 at the bottom. With 400 hidden, a card 100 down
    // gives 1 - 100/400 = 0.75, and one 700 down is clamped to 0. Where everything fits, it stays
    // at 1 and nothing is divided by zero.
    m_GachaScrollList->SetPosition(1, hidden > 0 ? 1 - std::clamp(above / hidden, 0.f, 1.f) : 1);
}

// The list is left alone: each card compares its own ID with the shared choice in OnUpdate, so the
// mark moves over without new cells and the list keeps its scroll position.
void HeroSummonPage::OnButtonSlotGachaCard(int id) {
    ScreenChoices::m_selectGachaID = id;
    DrawAltar();
}

void HeroSummonPage::DrawAltar() {
    auto row = SelectedSummon();
    SetUI_ActiveSelf(m_Altar, row != nullptr);
    if (!row) return;
    const Summon& summon = row->excelData;
    // Featuring a hero takes precedence over being the monthly summon, and the spirit summon is
    // known by its currency. Plain is whatever none of these three claims.
    bool isPickUp = SummonRules::IsPickUp(summon),
         isMonthly = !isPickUp && summon.ID == MONTHLY_CHOICE_DRAW_ID,
         isSpirit = summon.resource1 == _tagITEMID::SPIRIT_STONE,
         isPlain = !isPickUp && !isMonthly && !isSpirit;
    // Each part is switched both on and off here, because the summon shown before may have been of
    // another kind.
    SetUI_ActiveSelf(m_GachaBG_Pickup, isPickUp);
    SetUI_ActiveSelf(m_PickUpGachaPanel, isPickUp);
    SetUI_ActiveSelf(m_GachaBG_Choice, isMonthly);
    SetUI_ActiveSelf(m_GachaChoiceHeroPanel, isMonthly);
    SetUI_ActiveSelf(m_SpiritGachaPanel, isSpirit);
    SetUI_ActiveSelf(m_GachaEffect, isPlain);
    if (isPickUp) DrawPickUp(summon);
    // The monthly panel is a Card, which draws itself once it is due; the spirit panel is a plain
    // Component and has to be filled by a direct call.
    if (isMonthly) m_GachaChoiceHeroPanel->MarkDue();
    if (isSpirit) m_SpiritGachaPanel->MakeSpiritGachaPanel();
    if (isPlain) m_HeroSpineBase->Show(HeroShowData::OfKind(KEEPER_OF_THE_ALTAR));
    SetUI_Text(m_NameText, summon.name);
    SetUI_Text(m_StarsText, StarsOfSummon(summon));
    m_GachaMileagePanel->Show(summon);
    DrawFreeSummons(summon);
    UpdateGachaButton(summon);
}

void HeroSummonPage::DrawPickUp(const Summon& summon) {
    auto row = RowOf<DataHero_HeroBase>(summon.pick_up_hero_1);
    if (!row) return;
    auto& hero = row->excelData;
    m_PickUpGachaHeroSpineBase->Show(HeroShowData::OfKind(hero.id));
    SetUI_Text(m_PickUpGachaHeroNameText, hero.name);
    SetUI_Text(m_PickUpStory, hero.story);
    SetUI_SetImage(m_PickUpGachaGrade, Format("i_star{0}", hero.stargrade));
    SetUI_ImageEnabled(m_PickUpElement, ResManager::GetResSprite(Format("i_a_{0}", hero.elenemt)));
    // The event is found by the ID of the summon, not of the hero. Without an active one the text
    // is cleared, or the period of a summon shown earlier would remain.
    auto event =
        UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA, summon.ID);
    SetUI_Text(m_PickUpGachaPeriodText, event ? SummonPeriodText(event->nEndDate) : "");
}

void HeroSummonPage::DrawFreeSummons(const Summon& summon) {
    constexpr int SO_MANY_FREE = 25176;
    auto event = UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::FREE_HERO_GACHA, summon.ID);
    auto left = FreeSummonsLeft(summon.ID);
    // Stored before the early return below, so that a summon without free turns clears the flag
    // and MaySummon does not judge by the summon shown before it.
    isEventHeroGachaFree = HeroOffers::One(summon).isFree;
    SetUI_ActiveSelf(m_freeGachaBaloon, isEventHeroGachaFree && !IsSummonLocked(summon));
    // A count of 0 is still a value, so the panel stays up to say that none are left, while the
    // balloon above goes by whether the single offer is free.
    SetUI_ActiveSelf(m_freeGachaPanel, left && !IsSummonLocked(summon));
    if (!left) return;
    SetUI_Text(m_freeGachaText, GetMsg(SO_MANY_FREE, {*left}));
    SetUI_Text(m_freeGachaPeriodText, SummonPeriodText(event->nEndDate));
}

void HeroSummonPage::UpdateGachaButton(const Summon& summon) {
    using namespace _tagITEMID;
    SummonOffer one = HeroOffers::One(summon), many = HeroOffers::Many(summon);
    int money = summon.resource1;
    bool byScroll = many.itemID == PASS_SCROLL, isLocked = IsSummonLocked(summon);
    m_TicketInfoPanel->Show(IsSummonCurrency(money) ? 0 : money);
    m_PassScrollPanel->Show(byScroll ? PASS_SCROLL : 0);
    SetUI_ActiveSelf(m_Gacha10Balloon, summon.is_tenth > 0);

    // The spirit summon shows neither button until the server holds the complete choice of heroes.
    // The second button also goes when the larger offer is for fewer than two, which would only
    // repeat the first.
    bool isReady = money != SPIRIT_STONE || SpiritPanel::CheckSaveSpiritHeroID();
    SetUI_ActiveSelf(m_GachaButton01, isReady);
    SetUI_ActiveSelf(m_GachaButton10, isReady && many.count > 1);
    bool isUsedUp = summon.ID == MONTHLY_CHOICE_DRAW_ID && HeroOffers::MonthlyChoicesLeft() < 1;
    // This follows the summon's own currency, not that of the offer: a summon priced in gems stays
    // unmarked even where a pass scroll pays for the larger offer.
    bool isMarked = !IsSummonCurrency(money) || money == FRIENDPOINT || money == SPIRIT_STONE;
    for (auto& [button, offer] : {std::pair{m_GachaButton01, one}, std::pair{m_GachaButton10, many}}) {
        bool canPay = HasEnoughFor({offer.itemID, offer.price});
        // A summon with is_tenth set, or a free offer, passes here whatever the player owns.
        // Otherwise the price must be at hand and, for the monthly summon, a choice must be left.
        // MaySummon checks again on the press.
        button->Show(offer, summon.is_tenth || offer.isFree || (canPay && !isUsedUp), isLocked,
                     isMarked && canPay);
    }
}

// Buttons

/// Says what stands in the way.
bool HeroSummonPage::MaySummon(const Summon& summon, const SummonOffer& offer) {
    // The order decides which reason the player hears: the limits of the monthly summon come
    // first, then the lock, then an ended event, and the price and the room for heroes last.
    constexpr int USED_UP = 25038, CHOOSE_FIRST = 25048, EVENT_IS_OVER = 21721;
    if (summon.ID == MONTHLY_CHOICE_DRAW_ID) {
        int hindrance = HeroOffers::MonthlyChoicesLeft() < 1        ? USED_UP
                        : UserPrefs::PreGetInt(CHOSEN_HERO_KEY) < 1 ? CHOOSE_FIRST
                                                                    : 0;
        if (hindrance) {
            UIToastMsg::ShowToolTip(GetMsg(hindrance, {RowOf<DataItem_Item>(offer.itemID)->excelData.name}));
            return false;
        }
    }
    if (RefuseLockedSummon(summon)) return false;
    // The button was drawn as free, but the fresh offer has a price. Going on would charge for
    // what was shown as free, so the press is refused and the page drawn anew. A featured summon
    // that is no longer on offer ends the same way.
    bool wasFree = offer.count == 1 && isEventHeroGachaFree && !offer.isFree;
    if (wasFree || (SummonRules::IsPickUp(summon) && !IsSummonOnOffer(summon))) {
        UIToastMsg::ShowToolTip(GetMsg(EVENT_IS_OVER));
        MarkDue();
        return false;
    }
    // Free summons and those by pass scroll leave here, so neither the price nor the room for
    // heroes is checked for them.
    if (offer.isFree || offer.itemID == _tagITEMID::PASS_SCROLL) return true;
    if (!CanPay({offer.itemID, offer.price})) return false;
    // The room check is skipped for gems and spirit stones, and for summons with a
    // reward_item_type other than 0. For the rest, a true result from CheckMaxHeroInventory stops
    // the summon.
    bool mayOverfill = offer.itemID == _tagITEMID::GEM || offer.itemID == _tagITEMID::SPIRIT_STONE;
    return mayOverfill || summon.reward_item_type != 0 || !CheckMaxHeroInventory(0, offer.count, 1);
}

void HeroSummonPage::OnButtonGacha(int count) {
    constexpr int REALLY_SUMMON = 20551, REALLY_FOR_FREE = 25199;
    auto row = SelectedSummon();
    if (SSSceneManager::CheckSceneWaitKey() || !row) return;
    const Summon& summon = row->excelData;
    // The argument merely tells which button was pressed. The number asked about and sent is the
    // offer's own, so the button for ten may well send 7.
    SummonOffer offer = count > 1 ? HeroOffers::Many(summon) : HeroOffers::One(summon);
    auto money = RowOf<DataItem_Item>(offer.itemID);
    // The row of the currency is needed for the wording of the question, so it is tested first,
    // together with an offer of none; both end the press without a message.
    if (!money || offer.count < 1 || !MaySummon(summon, offer)) return;
    Ask(this,
        offer.isFree ? GetMsg(REALLY_FOR_FREE, {summon.name, offer.count})
                     : GetMsg(REALLY_SUMMON, {money->excelData.name, summon.name, offer.count, offer.price}) +
                           "\n" + StarsOfSummon(summon),
        [id = summon.ID, offer] {
            // The ID and the offer are copies taken at the press, so the packet matches the
            // question even if another card is chosen in the meantime. The wished-for hero is read
            // at this moment and goes along with each kind of summon, not just the monthly one.
            NetworkManager::SendPacket_HeroGacha(id, offer.count, offer.itemID == _tagITEMID::PASS_SCROLL,
                                                 UserPrefs::PreGetInt(CHOSEN_HERO_KEY), offer.isFree);
        });
}

void HeroSummonPage::OnButtonHelp() {
    if (!SSSceneManager::CheckSceneWaitKey())
        SSSceneManager::PopUp("ZiVuriPopup_GachaInfo", int{ScreenChoices::m_selectGachaID});
}

void HeroSummonPage::OnButtonPickUpHeroInfo() {
    if (auto summon = SelectedSummon(); summon && !SSSceneManager::CheckSceneWaitKey())
        ShowHeroDetail(HeroShowData::OfKind(summon->excelData.pick_up_hero_1), UnownedHero::BOOK);
}
