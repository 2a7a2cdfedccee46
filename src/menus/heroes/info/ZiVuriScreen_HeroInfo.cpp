/*
 * Shows one hero with tabs, actions and a list of the others to switch to. OnEnable settles which
 * owned hero is current and takes up a tab that an opener asked for. Draw then refreshes the list,
 * portrait, tabs and buttons, and finally marks the active pages, which draw themselves later in
 * the frame. Taps in the list go through CurrentHero::Choose, and the other methods read the hero
 * back from there instead of keeping one. Only the serial last shown is held here, to notice a
 * change of hero.
 */
#include "menus/heroes/info/ZiVuriScreen_HeroInfo.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/heroes/info/HeroInfoTab.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/runes/reset/WaitingOptions.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroDraggable.h"
#include "menus/shared/heroes/HeroGates.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "net/requests/hero/HeroGrowth.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"
#include "ui/choices/TabPageBase.h"
#include "ui/choices/UITabControl.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/hero/HeroChecks.h"
#include "util/hero/OpenWardrobe.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using CurrentHero::selectHero;

COMPONENT(ZiVuriScreen_HeroInfo, MenuScene)
FIELDS(UI_HeroSpinePanel, heroItemList, UI_HeroListPanel, m_Actions, m_AwakenTab, m_RuneTab, buttonHeroStory,
       buttonHeroLeader, buttonHeroLock, buttonHeroSummon, buttonHeroCostume, buttonHeroLatent, m_LockMark,
       m_LeaderMark, m_StepButtons, UI_GradeIndicator, UI_SkillUpIndicator, UI_AwakenIndicator,
       UI_LatentIndicator, UI_ShowroomIndicator, heroCardRune_BtnImage1, heroCardRune_BtnImage2)
HANDLERS(OnButton_Info, OnButton_HeroLeader, OnButton_HeroStory, OnButton_HeroLock, OnButton_HeroSummon,
         OnButton_ListOpen, OnButton_HeroDrag, OnButtonHeroTalk, OnButtonHeroCostume, OnButton_HeroLatent,
         OnButton_ShowRoom)
NEEDS(UI_HeroSpinePanel, heroItemList, UI_HeroListPanel, m_AwakenTab, m_RuneTab);

void ZiVuriScreen_HeroInfo::OnCreate() {
    MenuScene::OnCreate();
    GetObject().FindIn<HeroDraggable>()->heroItemList = heroItemList;
    heroItemList->slotChoiceHandler = [](auto& hero) { return hero->HSN == CurrentHero::GetSelectHeroHSN(); };
    heroItemList->callbackClickHandler = [](const Ptr<HeroShowData>& hero) {
        SSSceneManager::CheckSceneClose("ZiVuriPopup_Skill_RangeMap");
        // A tap on the hero already shown changes nothing.
        if (hero->HSN != CurrentHero::GetSelectHeroHSN()) CurrentHero::Choose(hero, true);
    };
    // The filter decides whether there is a neighbour to step to, so the step buttons are checked
    // after every reload.
    heroItemList->callbackReload = [this] { DrawSteps(); };
}

void ZiVuriScreen_HeroInfo::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkHeroReached, &ZiVuriScreen_HeroInfo::HandleHeroChange);
    // An opener may have named only the serial, and a screen above may have changed or used up the hero.
    for (int hsn :
         {CurrentHero::GetSelectHeroHSN(), SelectedHero::Get(), UserData::sCharacterData->DefenderHero})
        if (auto hero = UserData::dHeroDatas->GetData(hsn)) {
            // The first serial that is still owned wins: the current hero, then the one an opener
            // named, then the defender. If none is found, the choice stays as it was.
            CurrentHero::Choose(hero);
            break;
        }
    // Comes after the choice, because it may redraw, and the redraw must find the right hero.
    SetAwakenTab();
}

void ZiVuriScreen_HeroInfo::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Each opening starts with the list closed and the actions visible.
    ShowHeroList(false);
}

UITabControl& ZiVuriScreen_HeroInfo::Tabs() const {
    return *GetObject().Get<UITabControl>();
}

void ZiVuriScreen_HeroInfo::SetAwakenTab() {
    int tab = ScreenChoices::selectHeroInfoTab;
    if (tab == ScreenChoices::NO_TAB) return;
    // The request is used up here; otherwise every return to the screen would force the same tab
    // again.
    ScreenChoices::selectHeroInfoTab = ScreenChoices::NO_TAB;
    // A request for ABILITY switches nothing, so the tab that was open stays, but the screen is
    // still redrawn.
    if (tab > HeroInfoTab::ABILITY) Tabs().OnSelectTab(tab);
    Redraw();
}

void ZiVuriScreen_HeroInfo::OnAnimEnded(const std::string& curSn, const std::string& openType) {
    MenuScene::OnAnimEnded(curSn, openType);
    DrawPages();
    // The redraw is handed over as a callback, for what the player settles there may change the
    // hero's runes.
    ShowWaitingOptions(Safe([this](SSController&) { Redraw(); }));
}

void ZiVuriScreen_HeroInfo::Draw() {
    // Made before the hero is checked, so the list is filled even when there is nobody to show.
    heroItemList->MakeHeroList();
    Ptr<HeroShowData> hero = selectHero();
    if (!hero || !hero->heroBaseData) return;
    // The voice stops only when another hero comes up; a redraw after locking the same one lets it
    // play on.
    if (std::exchange(m_shownHSN, hero->HSN) != hero->HSN) AudioController::StopLastVoice();
    AudioController::m_nPassHeroInfoPageStopLastVoice() = 0;
    if (auto bar = ZiVuriLobbyMenu::Instance()) bar->SetMenuName(hero->heroBaseData->excelData.name);
    UI_HeroSpinePanel->Show(hero);
    DrawTabs(*hero);
    DrawButtons(*hero);
    DrawPages();
}

void ZiVuriScreen_HeroInfo::DrawPages() {
    // Marks only the active pages. A HeroInfoPage that is switched on later sets the flag itself
    // in its OnEnable.
    for (auto& page : GetObject().FindAllIn<TabPageBase>(Object::ACTIVE)) page->isItemUpdate = true;
}

void ZiVuriScreen_HeroInfo::DrawTabs(const HeroShowData& hero) {
    // Runes need both a fighter and the cleared stage, so a hero who cannot awaken has no rune tab
    // either.
    bool awakens = IsFighter(hero), wearsRunes = awakens && IsStageCleared(HeroGates::RUNES);
    int tab = Tabs().Selected();
    // Leaves a tab that this hero lacks before it is hidden. Stepping from a fighter on his rune
    // tab to a hero who is none lands on ABILITY.
    if ((tab == HeroInfoTab::AWAKEN && !awakens) || (tab == HeroInfoTab::RUNE && !wearsRunes))
        Tabs().OnSelectTab(HeroInfoTab::ABILITY);
    m_AwakenTab->SetActive(awakens);
    m_RuneTab->SetActive(wearsRunes);
    SetUI_ActiveSelf(UI_GradeIndicator, hero.GetPossibleGradeUp());
    SetUI_ActiveSelf(UI_SkillUpIndicator, hero.GetPossibleSkillUp(false));
    SetUI_ActiveSelf(UI_AwakenIndicator, hero.GetPassibleAwaken());
}

void ZiVuriScreen_HeroInfo::DrawButtons(const HeroShowData& hero) {
    auto& row = hero.heroBaseData->excelData;
    bool leads = hero.HSN == UserData::sCharacterData->DefenderHero;
    bool mayLock = IsStageCleared(HeroGates::LOCKS_AND_LEADER);
    SetUI_ActiveSelf(buttonHeroLock, mayLock);
    SetUI_ImageEnabled(m_LockMark, ResManager::GetResSprite(hero.Lock > 0 ? "i_hero_lock" : "i_hero_unlock"));
    // A leader needs the same cleared stage as the lock, and both an element and a class in his
    // row.
    SetUI_ActiveSelf(buttonHeroLeader, mayLock && row.elenemt >= 1 && row.classtype >= 1);
    SetUI_ImageEnabled(m_LeaderMark, ResManager::GetResSprite(leads ? "i_hero_leader" : "i_hero_leader2"));
    // The table may hold the text 0 in place of a story, which counts as none.
    SetUI_ActiveSelf(buttonHeroStory, !row.story.empty() && row.story != "0");
    // Without a second look that differs from the first there is nothing to change in the
    // wardrobe.
    SetUI_ActiveSelf(buttonHeroCostume, !row.AwakenPrefab.empty() && row.AwakenPrefab != row.heroPrefab);
    // Group 0 means that no recipe leads to this hero.
    SetUI_ActiveSelf(buttonHeroSummon, IsStageCleared(_tagDEFAULT::OPEN_HERO_MIX) && MixGroupOf(row.id) != 0);
    SetUI_ActiveSelf(buttonHeroLatent, row.latent_ability > 0);
    SetUI_ActiveSelf(UI_LatentIndicator, hero.GetHeroLatentQuest());
    SetUI_ActiveSelf(UI_ShowroomIndicator, UserPrefs::PreGetInt("UserPrefs_Showroom_Count") < 1);
}

/// From a hero whom the list's filter leaves out there is no way to the next.
void ZiVuriScreen_HeroInfo::DrawSteps() {
    auto& list = *heroItemList;
    // Needs a second hero in the filtered list, and the current one in it as the point to step
    // from.
    bool canStep = list.listHeroShow.size() > 1 && list.Find(CurrentHero::GetSelectHeroHSN());
    for (auto& button : m_StepButtons) SetUI_ActiveSelf(button, canStep);
}

// The list of other heroes

bool ZiVuriScreen_HeroInfo::GetHeroListPanel() const {
    return UI_HeroListPanel->ActiveSelf();
}

void ZiVuriScreen_HeroInfo::ShowHeroList(bool isShown) {
    constexpr float ROOM_FOR_LIST = 170;
    // The anchors are read, changed and set back, so only the horizontal offset moves: 170 to the
    // left to make room for the list, and 0 again without it.
    Anchors portrait = UI_HeroSpinePanel->GetObject().GetAnchors();
    portrait.offset.x = isShown ? -ROOM_FOR_LIST : 0;
    UI_HeroSpinePanel->GetObject().SetAnchors(portrait);
    UI_HeroListPanel->SetActive(isShown);
    SetUI_ActiveSelf(m_Actions, !isShown);
    // The two images take turns, one for the closed list and one for the open.
    SetUI_ActiveSelf(heroCardRune_BtnImage1, !isShown);
    SetUI_ActiveSelf(heroCardRune_BtnImage2, isShown);
}

void ZiVuriScreen_HeroInfo::OnButton_ListOpen() {
    // The same button closes the list when it is open.
    if (GetHeroListPanel()) return OnButton_ListClose();
    SSSceneManager::CloseAllPopUp();
    ShowHeroList(true);
    heroItemList->ReloadScroll();
    // Looked up after the list is shown and reloaded, so the position belongs to the rows now in
    // view. A hero whom the filter leaves out is not found, and the list does not scroll.
    if (auto current = heroItemList->Find(CurrentHero::GetSelectHeroHSN()))
        heroItemList->TutorialMoveScroll(current->slotSeqNo);
}

void ZiVuriScreen_HeroInfo::OnButton_HeroDrag(int moveX) {
    GetObject().FindIn<HeroDraggable>()->Step(moveX);
}

// What can be done with the hero

void ZiVuriScreen_HeroInfo::OnButton_Info() {
    ShowHeroDetail(selectHero());
}

void ZiVuriScreen_HeroInfo::OnButton_HeroLeader() {
    AskToMakeDefender(this, CurrentHero::GetSelectHeroHSN());
}

void ZiVuriScreen_HeroInfo::OnButton_HeroStory() {
    // The story belongs to the kind, so the popup gets a plain hero of it rather than the player's
    // own.
    if (selectHero())
        SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Story", HeroShowData::OfKind(selectHero()->HeroID));
}

void ZiVuriScreen_HeroInfo::OnButton_HeroLock() {
    constexpr int IS_EVENT_HERO = 21111;
    // Taken from the store, so the lock and stars that are tested are those of the record and not
    // of a shown copy.
    Ptr<HeroData> record = UserData::dHeroDatas->GetData(CurrentHero::GetSelectHeroHSN());
    if (!record) return;
    // Duty matters only for a locked hero: one who serves in a team may be locked but not
    // unlocked.
    if (int duty = record->Lock > 0 ? IsDeckHero(New<HeroShowData>(record), false) : DeckConflict::NONE)
        return SlotHeroCard::ShowDeckHeroToastMsg(duty);
    // An event hero below the highest stars is refused in both directions, whether he is locked or
    // not.
    if (NetworkManager::IsEventHero(record->HSN) && record->StarGrade < HeroData::MAX_STARS)
        return UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(IS_EVENT_HERO));
    ToggleHeroLock(record->HSN);
}

void ZiVuriScreen_HeroInfo::OnButton_HeroSummon() {
    int group = selectHero() ? MixGroupOf(selectHero()->HeroID) : 0;
    if (group == 0) return;
    // Set before the screen opens, since the tree draws the group it finds here and falls back to
    // the first recipe only when it is 0.
    ScreenChoices::m_SelectHeroMixGroup = group;
    SSSceneManager::AddScreen("ZiVuriScreen_HeroMix");
}

void ZiVuriScreen_HeroInfo::OnButtonHeroTalk() {
    ShowHeroStatistics(selectHero());
}

void ZiVuriScreen_HeroInfo::OnButtonHeroCostume() {
    UtilFunction::OpenWardrobe(selectHero(), true);
}

void ZiVuriScreen_HeroInfo::OnButton_HeroLatent() {
    if (selectHero()) SSSceneManager::AddScreen("ZiVuriScreen_HeroLatent", List{selectHero()});
}

void ZiVuriScreen_HeroInfo::OnButton_ShowRoom() {
    SSSceneManager::AddScreen("ZiVuriScreen_ShowRoom");
}
