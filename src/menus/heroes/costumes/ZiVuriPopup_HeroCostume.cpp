/*
 * Lets the player go through the looks of one hero, see each on a stage, and wear, buy or unlock
 * the chosen one. Opening the popup or changing the hero leads to Dress, which fills heroShowData,
 * m_looks and nCostume; Draw then shows everything from these, and a click on a card only changes
 * nCostume and redraws. SetButton and OnButtonSet both ask ActionNow what the choice allows, so
 * the caption and the effect agree. Server replies arrive through the handlers registered in
 * OnCreate.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/costumes/CostumeStage.h"
#include "menus/heroes/costumes/SlotHeroCostumeCard.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/heroes/info/HeroInfoTab.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/shop/ShopData.h"
#include "ui/choices/UITabControl.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/hero/HeroStat.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;

/// The wardrobe of one hero: its looks, to be tried, bought and worn. Opened with the hero, and with whether
/// it is to be that very one; else it is the player's first of its kind, if there is any.
class ZiVuriPopup_HeroCostume : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonSet();
    void OnButtonPreview();
    void OnButtonEffectBottom();
    void OnButtonChangeHero();
    void DragHero(int step);
    // Kept in ScreenChoices and not in the popup, so that OnSet can return to the same tab at the
    // next opening.
    void OnTabButton(int index) { ScreenChoices::selectCostumeTab = index; }

    Ref<CostumeStage> m_Stage;
    Ref<HeroItemList> heroItemList;
    Ref<SlotHeroCard> singleSlotHeroCard;
    Ref<CardList> m_CostumeListScroll;
    Ref<Button> m_SetButton, m_OtherButton;  // gold to wear or buy; blue for the rest
    Ref<Label> SetBtnText, m_BonusNames, m_BonusValues, EmptyText;
    Ref<PriceTag> m_Price;
    Ref<Object> BtnPricePanel, m_Bonuses, OptionBottomImage;

private:
    // The order matters: SetButton uses the value as an index into its captions, so a new action
    // needs a caption at the same place.
    enum class Action { WEAR, NONE, BUY, AWAKEN, NOT_FOR_SALE };

    void Dress(const Ptr<HeroShowData>& hero);
    void DressKind(int heroID);
    void ChangeHero(int heroID);
    Action ActionNow() const;
    void SetButton();
    void SetOptionPanel();
    void Buy();
    void GoToAwakening();
    void OnWorn();
    void OnArenaData(int nResult, const List& listParams);

    // A separate object made from the chosen hero, so Draw can change its costume for display. An
    // HSN below 1 marks a hero that the player does not own.
    Ptr<HeroShowData> heroShowData;
    std::vector<int> m_looks;
    int nCostume = Wardrobe::NO_LOOK;  // the chosen one
    bool IsOpenOptionPanel = true, isFirstVoice = false;
};

COMPONENT(ZiVuriPopup_HeroCostume, MenuScene)
FIELDS(m_Stage, heroItemList, singleSlotHeroCard, m_CostumeListScroll, m_SetButton, m_OtherButton, SetBtnText,
       m_Price, m_BonusNames, m_BonusValues, EmptyText, BtnPricePanel, m_Bonuses, OptionBottomImage)
HANDLERS(OnButtonSet, OnButtonPreview, OnButtonEffectBottom, OnButtonChangeHero, DragHero, OnTabButton)
NEEDS(m_Stage, heroItemList, singleSlotHeroCard, m_CostumeListScroll, m_Price, OptionBottomImage);

void ZiVuriPopup_HeroCostume::OnCreate() {
    MenuScene::OnCreate();
    // Both filters read heroShowData when they run, not now, so it must be set before MakeHeroList
    // is called.
    heroItemList->checkIsSkipFilterData = [this](auto& hero) { return hero->HeroID != heroShowData->HeroID; };
    heroItemList->slotChoiceHandler = [this](auto& hero) { return hero->HSN == heroShowData->HSN; };
    heroItemList->callbackClickHandler = [this](auto& hero) {
        // Choosing the hero already shown would only throw away the chosen look and the scroll
        // position, since Dress resets both.
        if (hero->HSN < 1 || hero->HSN == heroShowData->HSN) return;
        CurrentHero::Choose(hero, true);
        Dress(hero);
    };
    OnReply(this, IC_ItemBuy, &MenuScene::Redraw);
    OnSuccess(this, IC_CostumeHero, &ZiVuriPopup_HeroCostume::OnWorn);
    OnSuccess(this, IC_Arena_Data, &ZiVuriPopup_HeroCostume::OnArenaData);
}

void ZiVuriPopup_HeroCostume::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The first Draw clears isFirstVoice again, so the hero greets once for each opening and not
    // at each redraw.
    IsOpenOptionPanel = isFirstVoice = true;
    if (ScreenChoices::selectCostumeTab >= 0)
        GetObject().Get<UITabControl>()->OnSelectTab(ScreenChoices::selectCostumeTab);
    // Without a hero in the data the current one is taken; if there is none either, nothing can be
    // dressed and the popup closes.
    auto hero = Param(data, 0, CurrentHero::selectHero());
    if (!hero) return Close();
    // The default is true only if no data came at all. Opening without data thus shows the current
    // hero itself, while a hero passed alone leads to the first owned one of its kind. A hero that
    // is not in the store also goes by its kind.
    if (Param(data, 1, data.IsNone()) && UserData::dHeroDatas->GetData(hero->HSN))
        Dress(hero);
    else
        DressKind(hero->HeroID);
}

// Sets heroShowData to the bare kind first, because the list filter compares with its HeroID. If
// the player has none of that kind, the bare kind is dressed, so its looks can still be seen.
void ZiVuriPopup_HeroCostume::DressKind(int heroID) {
    heroShowData = HeroShowData::OfKind(heroID);
    heroItemList->MakeHeroList();
    auto& owned = heroItemList->listHeroShow;
    if (!owned.empty()) CurrentHero::Choose(owned.front());
    Dress(owned.empty() ? heroShowData : owned.front());
}

/// Begins with the first costume that the player lacks, or else with what the hero wears.
void ZiVuriPopup_HeroCostume::Dress(const Ptr<HeroShowData>& hero) {
    // The argument may be heroShowData itself, as when DressKind finds no owned hero. It then
    // names the new object from here on, which is of the same kind.
    heroShowData = New<HeroShowData>(hero);
    std::vector<int> costumes = Wardrobe::CostumesOf(hero->HeroID);
    // The two fixed looks come first, so a hero with two costumes gets four cards and one without
    // any still gets two. SetOptionPanel relies on this order and on the list not being empty.
    m_looks = {Wardrobe::BASIC_LOOK, HeroData::AWAKENED_LOOK};
    m_looks.insert(m_looks.end(), costumes.begin(), costumes.end());
    // Seeing the costumes here counts as having noticed them, so their items lose the mark for new
    // ones.
    for (int id : costumes)
        if (auto item =
                UserData::dInventoryDatas->GetDataByItemID(Wardrobe::CostumeOf(id)->excelData.baseitem))
            item->isNewItem = false;

    auto lacking = std::ranges::find_if(costumes, [&](int id) { return !Wardrobe::HasLook(*hero, id); });
    // With costumes 11 and 12, of which the hero has 11, the choice starts at 12. If none is
    // lacking, the worn look is chosen only if it has a card; otherwise nothing is.
    if (lacking != costumes.end())
        nCostume = *lacking;
    else
        nCostume = std::ranges::count(m_looks, hero->HeroCostume) ? hero->HeroCostume : Wardrobe::NO_LOOK;
    m_CostumeListScroll->ScrollToTop();
    Redraw();
}

void ZiVuriPopup_HeroCostume::Draw() {
    if (!heroShowData) return;
    // A reply may have changed the stored hero since the last draw. A hero that is not owned is
    // not found and keeps its present object.
    if (auto own = UserData::dHeroDatas->GetData(heroShowData->HSN)) heroShowData = New<HeroShowData>(own);
    if (!Wardrobe::HasLook(*heroShowData, heroShowData->HeroCostume))  // its time is over
        heroShowData->HeroCostume = Wardrobe::BASIC_LOOK;

    heroItemList->MakeHeroList();
    SetUI_ActiveSelf(singleSlotHeroCard, heroShowData->HSN > 0);
    singleSlotHeroCard->SetCardData(heroShowData);
    m_CostumeListScroll->Show<SlotHeroCostumeCard>(m_looks, [this](SlotHeroCostumeCard& card, int look) {
        card.SetCardData(heroShowData, look, look == nCostume);
        // A click only changes the choice; nothing is sent until the button is pressed.
        card.slotClickHandler = [this](int chosen) {
            nCostume = chosen;
            Redraw();
        };
        // The redraw asks HasLook again, so the hero and the button follow when a look has run
        // out.
        card.endedHandler = [this] { Redraw(); };
    });
    m_Stage->Show(heroShowData->HeroID, nCostume == Wardrobe::NO_LOOK ? heroShowData->HeroCostume : nCostume);
    if (std::exchange(isFirstVoice, false)) m_Stage->Greet();
    SetButton();
    SetOptionPanel();
}

// The order of the tests decides. A worn look is also an owned one, so it must be ruled out before
// HasLook is asked, and the awakened look leads to awakening, so it is caught before the question
// of sale. A hero that is not owned never counts as wearing anything.
ZiVuriPopup_HeroCostume::Action ZiVuriPopup_HeroCostume::ActionNow() const {
    bool isWorn = heroShowData->HSN > 0 && nCostume == heroShowData->HeroCostume;
    if (nCostume == Wardrobe::NO_LOOK || isWorn) return Action::NONE;
    if (Wardrobe::HasLook(*heroShowData, nCostume)) return Action::WEAR;
    if (nCostume == HeroData::AWAKENED_LOOK) return Action::AWAKEN;
    return Wardrobe::CanBeBought(nCostume) ? Action::BUY : Action::NOT_FOR_SALE;
}

void ZiVuriPopup_HeroCostume::SetButton() {
    // BUY has the value 2 and so takes 21403.
    constexpr int CAPTIONS[] = {21402, 21418, 21403, 21404, 20597};  // by action
    Action action = ActionNow();
    std::string caption = GetMsg(CAPTIONS[static_cast<int>(action)]);
    bool isMain = action == Action::WEAR || action == Action::BUY;
    SetUI_ActiveSelf(m_SetButton, isMain);
    SetUI_ActiveSelf(m_OtherButton, !isMain);
    SetUI_ButtonText(m_OtherButton, caption);
    SetUI_Text(SetBtnText, caption);
    SetUI_ActiveSelf(SetBtnText, action != Action::BUY);
    SetUI_ActiveSelf(BtnPricePanel, action == Action::BUY);
    if (action != Action::BUY) return;
    // Only BUY gets this far, so OfferOf is asked just for a look that CanBeBought has accepted.
    auto& product = Wardrobe::OfferOf(nCostume)->excelData;
    m_Price->Show({product.money_type, product.price});
}

// Builds two labels side by side, with one line in each for every bonus above zero. Sums of 5 and
// 3 give two names and the values "+5" and "+3" on matching lines.
void ZiVuriPopup_HeroCostume::SetOptionPanel() {
    constexpr int OWNS_NONE = 21791, THERE_ARE_NONE = 21801;
    auto sums = GetHeroCostumeStat(UserData::dMyHeroCostumeListDatas->GetData(heroShowData->HeroID));
    std::string names, values;
    for (auto& bonus : SlotHeroCostumeCard::Bonuses()) {
        if ((*sums).*bonus.sum < 1) continue;
        // Taken before names grows, so that the first line has no break before it in either label.
        const char* gap = names.empty() ? "" : "\n";
        names += gap + GetMsg(bonus.name);
        values += Format("{0}+{1}", gap, (*sums).*bonus.sum);
    }
    SetUI_Text(m_BonusNames, names);
    SetUI_Text(m_BonusValues, values);
    // Costumes stand last in m_looks, so the last entry tells whether this hero has any. That
    // separates owning none from there being none.
    SetUI_Text(EmptyText, GetMsg(Wardrobe::CostumeOf(m_looks.back()) ? OWNS_NONE : THERE_ARE_NONE));
    SetUI_ActiveSelf(m_Bonuses, IsOpenOptionPanel && !names.empty());
    SetUI_ActiveSelf(EmptyText, IsOpenOptionPanel && names.empty());
    // A vertical scale of -1 turns the image upside down while the panel is open.
    OptionBottomImage->SetScale({1, IsOpenOptionPanel ? -1 : 1, 1});
}

void ZiVuriPopup_HeroCostume::OnButtonEffectBottom() {
    IsOpenOptionPanel = !IsOpenOptionPanel;
    SetOptionPanel();
}

// Buying is handled before the test for an owned hero, so the offer also opens for a hero the
// player lacks. Awakening and wearing come after it, because both need a real HSN.
void ZiVuriPopup_HeroCostume::OnButtonSet() {
    constexpr int HERO_NOT_OWNED = 21794, NOT_FOR_SALE = 21804;
    if (CheckSceneWaitKey()) return;
    Action action = ActionNow();
    int hsn = heroShowData->HSN;
    if (action == Action::NONE) return;
    if (action == Action::BUY) return Buy();
    if (action == Action::NOT_FOR_SALE) return UIToastMsg::ShowToolTip(GetMsg(NOT_FOR_SALE));
    if (hsn < 1) return UIToastMsg::ShowToolTip(GetMsg(HERO_NOT_OWNED));
    if (action == Action::AWAKEN) return GoToAwakening();
    NetworkManager::SendPacket_HeroCostume(hsn, nCostume, UserData::sCharacterData->DefenderHero == hsn);
}

static void OfferCostume(int shopID) {
    auto offer = New<ShopData>();
    offer->ShopID = shopID;
    offer->FindBaseData();
    SSSceneManager::PopUp("ZiVuriPopup_ItemBuyCostume", offer);
}

void ZiVuriPopup_HeroCostume::Buy() {
    auto& product = Wardrobe::OfferOf(nCostume)->excelData;
    // An offer tied to an arena rank waits for new arena data, and OnArenaData opens it when the
    // reply comes.
    if (product.buy_condition_arena_rank_index > 0)
        NetworkManager::SendPacket_ArenaData(product.ID);  // the player's grade may have changed
    else
        OfferCostume(product.ID);
}

// The player may have chosen another look while waiting. The offer is therefore looked up again,
// and opens only if its ID matches the one in the reply.
void ZiVuriPopup_HeroCostume::OnArenaData(int, const List& listParams) {
    auto offer = Wardrobe::OfferOf(nCostume);
    if (offer && Param(listParams, 0, 0) == offer->excelData.ID) OfferCostume(offer->excelData.ID);
}

void ZiVuriPopup_HeroCostume::OnWorn() {
    constexpr int CHANGED = 20254;
    UIToastMsg::ShowToolTip(GetMsg(CHANGED));
    AudioController::PlayEffect("COSTUME_efx");
    if (auto own = UserData::dHeroDatas->GetData(heroShowData->HSN)) CurrentHero::Choose(own);
    Redraw();
}

// The hero and the tab are set before any scene changes. If the info screen is already in a stack,
// closing this popup is enough; otherwise the hero list is put beneath it, so that there is a
// screen to go back to.
void ZiVuriPopup_HeroCostume::GoToAwakening() {
    const std::string heroInfo = "ZiVuriScreen_HeroInfo";
    CurrentHero::Choose(heroShowData);
    ScreenChoices::selectHeroInfoTab = HeroInfoTab::AWAKEN;
    if (SSSceneManager::IsSceneInAnyStack(heroInfo)) return Close();
    SSSceneManager::CloseAllPopUp();
    UILoadScene::ShowWaiter(heroInfo);
    SSSceneManager::Screen("ZiVuriScreen_HeroList", false);
    SSSceneManager::AddScreen(heroInfo);
}

void ZiVuriPopup_HeroCostume::OnButtonPreview() {
    if (nCostume != Wardrobe::NO_LOOK && !CheckSceneWaitKey())
        BattleEntry::StartTrial(heroShowData->HeroID, nCostume);
}

void ZiVuriPopup_HeroCostume::OnButtonChangeHero() {
    // A picker closed without an answer yields 0, which ChangeHero ignores.
    auto chosen = [this](SSController& picker) { ChangeHero(Param(picker.m_paramRetData, 0, 0)); };
    SSSceneManager::PopUp("ZiVuriPopup_HeroCostumeList", {}, {}, Safe(chosen));
}

// Steps round the carousel. Adding count keeps the index from going negative: from place 0 of 5, a
// step of -1 gives (0 - 1 + 5) % 5 = 4. This holds for steps down to -count. A hero outside the
// carousel leads to its first entry.
void ZiVuriPopup_HeroCostume::DragHero(int step) {
    std::vector<int> kinds = Wardrobe::Carousel();
    if (kinds.empty()) return;
    auto shown = std::ranges::find(kinds, heroShowData->HeroID);
    auto count = std::ssize(kinds);
    ChangeHero(shown == kinds.end() ? kinds.front() : kinds[(shown - kinds.begin() + step + count) % count]);
}

// DressKind runs only when the curtain calls back; until then the popup's state is still that of
// the old hero.
void ZiVuriPopup_HeroCostume::ChangeHero(int heroID) {
    if (heroID > 0 && heroID != heroShowData->HeroID)
        m_Stage->BehindCurtain(Safe([this, heroID] { DressKind(heroID); }));
}
