/*
 * Lists the player's heroes beside a featured one and gives a tap its meaning by the mode in
 * _statusChoice. OnCreate hangs handlers on heroItemList that read the mode when they are called,
 * so SetStatusChoice has just to change it, clear the choice and reload the cards. Draw rebuilds
 * the data behind the screen, while UpdateStatus, the list's callbackReload, swaps the panels and
 * refreshes counts and price. Other screens are told which hero or tab to show through shared
 * state that is set before they open.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/info/HeroInfoTab.h"
#include "menus/heroes/list/HeroSale.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroGates.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/requests/hero/HeroRoster.h"
#include "net/requests/quest/RequestMissions.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The player's heroes, beside the one who was opened last. A tap opens a hero, marks it for a sale, or
/// turns its lock. May be opened with true, for a sound.
class ZiVuriScreen_HeroList : public MenuScene, public Leavable {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnClosed() override;
    void OnDisable() override;  // whoever was new has been seen

protected:
    void Draw() override;

    void OnClickSellButtonHandler();
    void OnClickLockButtonHandler();
    void OnClickSellCancelHandler() { SetStatusChoice(Mode::BROWSE); }
    void OnClickAcquestButtonHandler() { OfferHeroSlots(this); }
    void OnButton_Details() { OpenHero(FeaturedHero(), HeroInfoTab::ABILITY); }
    void OnBookButton(int tab);
    void OnRequestButton();
    void OnButton_GradeUp();
    void OnButton_HeroCardRune();

    Ref<HeroItemList> heroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<HeroSheet> m_Featured;
    Ref<Label> AcquestCount, SellCount, SellMoney;
    Ref<Button> acquestButton;
    Ref<Object> Left_Panel, Right_Panel, Sell_Panel, Lock_Panel;
    Ref<Object> heroCardRune_BtnImage1, heroCardRune_BtnImage2;

private:
    enum class Mode { BROWSE, SELL, LOCK };
    using Hero = Ptr<HeroShowData>;

    void SetStatusChoice(Mode mode);
    void UpdateStatus();
    void CheckClickHeroSlot(const Hero& hero, int tab);
    void OpenHero(const Hero& hero, int tab);
    bool CheckDisableHandler(const Hero& hero) const;
    Hero FeaturedHero() const;
    // Gives Redraw the signature that the two events in OnEnable call for; their arguments do not
    // matter, as Draw reads everything anew.
    void HandleChange(int, const List&) { Redraw(); }
    void HandleTutorial(const std::string& sceneName);

    Mode _statusChoice = Mode::BROWSE;
    bool isHeroCardRune = false;
    // Serial of the hero shown at the side, 0 for none. Draw sets it and the cards compare
    // themselves with it.
    int m_featuredHSN = 0;
};

COMPONENT(ZiVuriScreen_HeroList, MenuScene)
FIELDS(heroItemList, heroFilter, m_Featured, AcquestCount, SellCount, SellMoney, acquestButton, Left_Panel,
       Right_Panel, Sell_Panel, Lock_Panel, heroCardRune_BtnImage1, heroCardRune_BtnImage2)
HANDLERS(OnClickSellButtonHandler, OnClickLockButtonHandler, OnClickSellCancelHandler,
         OnClickAcquestButtonHandler, OnButton_Details, OnBookButton, OnRequestButton, OnButton_GradeUp,
         OnButton_HeroCardRune)
NEEDS(heroItemList, heroFilter, m_Featured);

void ZiVuriScreen_HeroList::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    // What only happens on other screens is drawn when this one comes back.
    OnReply(this,
            {IC_SellHero, IC_UpgradeHeroSlot, IC_UseHeroStorage, IC_GradeUpHeroes, IC_AwakenHero, IC_HeroMix},
            &MenuScene::Redraw);
    heroFilter->Init({heroItemList});
    heroItemList->maxChoiceCount = NetworkManager::MOST_HEROES_AT_ONCE;
    heroItemList->callbackClickHandler = [this](auto& hero) {
        CheckClickHeroSlot(hero, HeroInfoTab::ABILITY);
    };
    heroItemList->callbackReload = [this] { UpdateStatus(); };
    heroItemList->checkDisableHandler = [this](auto& hero) { return CheckDisableHandler(hero); };
    heroItemList->updateCardCustomHandler = [this](SlotHeroCard& card) {
        Hero hero = card.heroShowData;
        // Assigned for both outcomes, so that the flag is taken back when the card is drawn again
        // in another mode. The card may be empty, hence the test.
        if (hero) hero->isPassDisable = _statusChoice == Mode::LOCK && hero->Lock > 0;  // to be unlocked
    };
    heroItemList->updateCardAfterHandler = [this](SlotHeroCard& card) {
        // In BROWSE the selection mark shows who is featured. The other modes leave it alone here,
        // so it does not get in the way of the marks for a sale.
        if (_statusChoice == Mode::BROWSE)
            SetUI_ActiveSelf(card.heroSelect, card.heroShowData->HSN == m_featuredHSN);
        if (_statusChoice == Mode::SELL && IsDeckHero(card.heroShowData, false) != DeckConflict::NONE)
            SetUI_ActiveSelf(card.heroDisableLock, true);
    };
    heroItemList->slotHeroEventHandler = [this](const std::string&,
                                                SlotHeroCard& card) {  // its runes were tapped
        // While heroes are being sold or locked, a tap on the runes counts as one on the whole
        // card. In BROWSE it opens the same hero, but on the rune tab.
        if (_statusChoice != Mode::BROWSE)
            card.OnClickSlotHero();
        else if (card.heroShowData)
            CheckClickHeroSlot(card.heroShowData, HeroInfoTab::RUNE);
        return true;
    };
}

void ZiVuriScreen_HeroList::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkHeroReached, &ZiVuriScreen_HeroList::HandleChange);
    Listen(UtilEventManager::reportRuneUpgrade, &ZiVuriScreen_HeroList::HandleChange);
    Listen(UtilEventManager::checkTutorial, &ZiVuriScreen_HeroList::HandleTutorial);
}

void ZiVuriScreen_HeroList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    if (Param(data, 0, false)) AudioController::PlayEffect("FE_hero_popup_slide");
}

// Puts back the state that a new opening expects: no sale or lock under way, plain cards and a
// closed filter.
void ZiVuriScreen_HeroList::OnClosed() {
    SetStatusChoice(Mode::BROWSE);
    // The handler is a toggle, so it may be called just when the runes are shown; without the test
    // it would switch them on.
    if (isHeroCardRune) OnButton_HeroCardRune();
    heroFilter->CloseFilter();
}

void ZiVuriScreen_HeroList::OnDisable() {
    MenuScene::OnDisable();
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas) hero->isNewItem = false;
    // Told after the loop, so that whoever counts new heroes on this signal finds the flags
    // already cleared.
    UtilEventManager::hitCheckIndicator(eIndicatorType::HeroCount);
}

void ZiVuriScreen_HeroList::HandleTutorial(const std::string& sceneName) {
    // The event carries the name of a scene, and those meant for another one are passed over.
    if (sceneName == GetObject().Name()) Draw();
}

void ZiVuriScreen_HeroList::Draw() {
    Hero featured = FeaturedHero();
    // Must be known before MakeHeroList, because the cards compare their serial with it to show
    // the mark.
    m_featuredHSN = featured ? featured->HSN : 0;
    m_Featured->Show(featured);
    // Set before the list is made, and read again by UpdateStatus for the text of the count.
    heroItemList->SlotMaxCount = UserData::sCharacterData->HeroInventorySlotLimitCount;
    heroItemList->MakeHeroList();
    SetUI_ButtonInteractable(acquestButton, CanAddHeroSlots());
    SetUI_ActiveSelf(heroCardRune_BtnImage1, !isHeroCardRune);
    SetUI_ActiveSelf(heroCardRune_BtnImage2, isHeroCardRune);
}

// Falls back in two steps: the hero opened last, then the defender when that one is no longer
// among the player's heroes, then null. Callers have to allow for null.
Ptr<HeroShowData> ZiVuriScreen_HeroList::FeaturedHero() const {
    auto hero = UserData::dHeroDatas->GetData(SelectedHero::Get());
    if (!hero) hero = UserData::dHeroDatas->GetData(UserData::sCharacterData->DefenderHero);
    return hero ? New<HeroShowData>(hero) : nullptr;
}

void ZiVuriScreen_HeroList::SetStatusChoice(Mode mode) {
    // The mode changes first, since the card handlers read it during the reload. The choice is
    // cleared before the reload as well, so heroes marked for a sale do not stay marked in the
    // next mode.
    _statusChoice = mode;
    heroItemList->isUseRequestMissionLock = mode == Mode::SELL;
    heroItemList->SetSlotChoice(mode == Mode::SELL);
    heroItemList->ClearHeroChoice();
    heroItemList->ReloadScroll();
}

void ZiVuriScreen_HeroList::UpdateStatus() {
    // BROWSE has both side panels, SELL and LOCK have one panel each in their place.
    SetUI_ActiveSelf(Left_Panel, _statusChoice == Mode::BROWSE);
    SetUI_ActiveSelf(Right_Panel, _statusChoice == Mode::BROWSE);
    SetUI_ActiveSelf(Sell_Panel, _statusChoice == Mode::SELL);
    SetUI_ActiveSelf(Lock_Panel, _statusChoice == Mode::LOCK);
    HeroItemList& list = *heroItemList;
    SetUI_Text(AcquestCount, HeroCountText(UserData::dHeroDatas->Datas.Count(), list.SlotMaxCount));
    SetUI_Text(SellCount,
               Format("{0}/{1}", static_cast<int>(list.listHeroChoice.size()), list.maxChoiceCount));
    SetUI_TextNumber(SellMoney, HeroSalePrice(list.listHeroChoice));
}

// The tutorial's rule holds in each mode, and in BROWSE it is the sole one. SELL also turns away
// heroes in a deck and locked ones. LOCK counts locked heroes as disabled too, but the card
// handler in OnCreate sets isPassDisable on them, so that they can be unlocked.
bool ZiVuriScreen_HeroList::CheckDisableHandler(const Hero& hero) const {
    if (HeroItemList::IsPassedOverByTutorial(hero)) return true;
    if (_statusChoice == Mode::SELL && IsDeckHero(hero, true) != DeckConflict::NONE) return true;
    return _statusChoice != Mode::BROWSE && hero->Lock > 0;
}

void ZiVuriScreen_HeroList::CheckClickHeroSlot(const Hero& hero, int tab) {
    if (_statusChoice == Mode::LOCK) return ToggleHeroLock(hero->HSN);
    // The list keeps the choice itself; what is left to do here is to bring the count and the
    // price up to date.
    if (_statusChoice == Mode::SELL) return UpdateStatus();
    if (!CheckDisableHandler(hero)) OpenHero(hero, tab);
}

void ZiVuriScreen_HeroList::OpenHero(const Hero& hero, int tab) {
    // The Details button passes FeaturedHero() straight in, which may be null. A serial below 1 or
    // a hero without base data is not opened either.
    if (!hero || hero->HSN < 1 || !hero->heroBaseData) return;
    // The info screen gets no parameters: hero and tab have to be in place before it is added.
    CurrentHero::Choose(hero);
    ScreenChoices::selectHeroInfoTab = tab;
    SSSceneManager::AddScreen("ZiVuriScreen_HeroInfo");
}

// Works in two presses: the first turns BROWSE into SELL, the next hands the chosen heroes to the
// sale's popup.
void ZiVuriScreen_HeroList::OnClickSellButtonHandler() {
    constexpr int CHOOSE_SOME_FIRST = 20234;
    if (!HeroGates::AreFiltersOpen()) return;
    if (_statusChoice == Mode::BROWSE) {
        // Asked with 0 heroes before any is chosen, so a player who could not sell at all does not
        // enter the mode. The popup asks again with the real number.
        if (KeepsEnoughHeroes(0)) SetStatusChoice(Mode::SELL);
        return;
    }
    if (heroItemList->listHeroChoice.empty()) return UIToastMsg::ShowToolTip(GetMsg(CHOOSE_SOME_FIRST));
    List heroes;
    heroes.assign(heroItemList->listHeroChoice.begin(), heroItemList->listHeroChoice.end());
    // The inner Value keeps the heroes together as parameter 0, which the popup reads as a List;
    // it is not to be a list of heroes at the top level.
    SSSceneManager::PopUp("ZiVuriPopup_HeroSale", List{Value(heroes)});
}

void ZiVuriScreen_HeroList::OnClickLockButtonHandler() {
    constexpr int TAP_TO_LOCK = 21381;
    SetStatusChoice(Mode::LOCK);
    UIToastMsg::ShowToolTip(GetMsg(TAP_TO_LOCK));
}

void ZiVuriScreen_HeroList::OnBookButton(int tab) {
    if (!HeroGates::IsBookOpen(true)) return;
    ScreenChoices::selectHeroBookTab = tab;
    SSSceneManager::AddScreen("ZiVuriPopup_HeroBook");
}

void ZiVuriScreen_HeroList::OnRequestButton() {
    if (!LobbyGates::PassesNamingStage(_tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE)) return;
    // The popup opens from here when no refresh was sent. If one was, this handler does nothing
    // more.
    if (!NetworkManager::SendPacket_CheckRequestAutoResetMissionRefresh())
        SSSceneManager::PopUp("ZiVuriPopup_Request");
}

void ZiVuriScreen_HeroList::OnButton_GradeUp() {
    SSSceneManager::PopUp("ZiVuriPopup_Hero_GradeSelect", List{Value()}, {}, [](SSController& popup) {
        // An empty result means that no choice was made, and the player stays on this screen.
        // Otherwise the result is passed on unchanged as the grade screen's first parameter.
        if (!popup.m_paramRetData.IsNone())
            SSSceneManager::AddScreen("ZiVuriScreen_Hero_Grade", List{popup.m_paramRetData});
    });
}

// Flips the flag first, as both the name of the cell and the two button images that Draw sets
// depend on the new value.
void ZiVuriScreen_HeroList::OnButton_HeroCardRune() {
    isHeroCardRune = !isHeroCardRune;
    heroItemList->UseCell(isHeroCardRune ? "HeroWithRunes" : "HeroItem");
    Redraw();
}
