/*
 * Shows one hero's runes under tabs, compares the hero's numbers with those under other runes, and
 * switches between heroes. `m_hsn` names the hero; Draw takes a fresh copy of that hero into
 * `before_HeroData`, and Preview sets a second copy with the tried runes against it. Opening, the
 * arrows and the selection popup all change the hero through ChooseHero. OnUpdate watches the tabs
 * and turns the page.
 */
#include "menus/runes/equip/ZiVuriPopup_HeroRune.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/equip/RunePopups.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_Select.h"
#include "menus/runes/reset/WaitingOptions.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "menus/shared/runes/RuneNews.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"
#include "ui/choices/TabPageBase.h"
#include "ui/choices/UITabControl.h"
#include "util/event/EventPopups.h"
#include "util/hero/InstantHero.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_HeroRune, MenuScene)
FIELDS(m_Tabs, listTabMenu, heroAbility, m_Gains, m_Arrows, m_SilverAmountAction)
HANDLERS(OnButton_HeroSelect, OnButton_HeroChange, OnButton_Help)
NEEDS(m_Tabs, listTabMenu, heroAbility, m_SilverAmountAction);

/// Those who can wear runes, the strongest first.
static std::vector<Ptr<HeroData>> RuneWearers() {
    std::vector<Ptr<HeroData>> heroes;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (IsFighter(*hero)) heroes.push_back(hero);
    std::ranges::sort(heroes, {}, [](const Ptr<HeroData>& hero) {
        auto& row = hero->heroBaseData->excelData;
        // Negative grade and level put the highest first in an ascending sort: grade 6 at level 40
        // gives {-6, -40}, which comes before {-6, -30}. The serial comes last and settles the
        // order of heroes that are otherwise alike, so that stepping through them is steady.
        return std::array{-hero->StarGrade, -hero->Level, row.elenemt,
                          row.classtype,    hero->HeroID, hero->HSN};
    });
    return heroes;
}

static Ptr<HeroData> WearerOrFirst(int hsn) {
    // The wanted hero is taken only if the player has it and it is a fighter; else the first
    // fighter found will do. Without one the result is empty, which ChooseHero ignores.
    if (auto hero = UserData::dHeroDatas->GetData(hsn); hero && IsFighter(*hero)) return hero;
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
        if (IsFighter(*hero)) return hero;
    return {};
}

void ZiVuriPopup_HeroRune::OnCreate() {
    MenuScene::OnCreate();
    RuneNews& news = RuneNews::For(*this);
    news.runeChanged.Add(this, &ZiVuriPopup_HeroRune::ShareWornRune);
    news.change.Add(Safe([this] { Redraw(); }));
    // Noted and shown at once, so that the first Draw does not animate an amount that has not
    // changed.
    m_BeforeSilver = AmountOwned(_tagITEMID::SILVER);
    SetUI_TextNumber(m_SilverAmountAction->GetObject().Get<Label>(), m_BeforeSilver);
}

/// Runes that rise together do so without news of their heroes, and the screens below hold a copy of this
/// one.
void ZiVuriPopup_HeroRune::ShareWornRune(int isn) {
    auto hero = UserData::dHeroDatas->GetData(m_hsn);
    // Runes that this hero does not wear are ignored. Choosing the same hero again passes the new
    // state on.
    if (hero && FirstWith(hero->dRuneDatas->Datas, &RuneData::ISN, isn)) CurrentHero::Choose(hero, true);
}

void ZiVuriPopup_HeroRune::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto wanted = Param(data, 0, CurrentHero::selectHero());
    isCheckNextPopup = Param(data, 1, false);
    // A hero in the data, or else the current one, goes before the serial from SelectedHero.
    ChooseHero(WearerOrFirst(wanted ? wanted->HSN : SelectedHero::Get()));
    // The count goes to 0 before the indicator is checked, so that the check already finds the new
    // value.
    UserData::sIndicatorData->nAddRuneCount = 0;
    UtilEventManager::hitCheckIndicator(eIndicatorType::RuneCount);
}

void ZiVuriPopup_HeroRune::OnAnimEnded(const std::string& curSn, const std::string& openType) {
    MenuScene::OnAnimEnded(curSn, openType);
    ShowWaitingOptions(Safe([this](SSController&) { Redraw(); }));
}

void ZiVuriPopup_HeroRune::OnDisable() {
    MenuScene::OnDisable();
    RunePopups::CloseRunePopup();
    // The flag is cleared as it is read, so one opening calls for the next popup once at most,
    // even if this one is disabled again.
    if (std::exchange(isCheckNextPopup, false)) NetworkManager::CallbackHandlerNextPopup();
}

/// The page follows its tab as soon as no rune lights up any more.
void ZiVuriPopup_HeroRune::OnUpdate() {
    // A `selectMenu` below 0 does not wait for the scene, so the first page shows at once. Later
    // changes of tab are held back and caught up here in a later frame.
    if (selectMenu == m_Tabs->Selected() || (selectMenu >= 0 && SSSceneManager::IsWaitSceneCoroutine()))
        return;
    selectMenu = m_Tabs->Selected();
    RunePopups::CloseRunePopup();
    for (int i = 0; i < std::ssize(listTabMenu); ++i) SetUI_ActiveSelf(listTabMenu[i], i == selectMenu);
    Redraw();
}

void ZiVuriPopup_HeroRune::Draw() {
    // If the hero is gone, the last copy stays, and the rest of the screen is still drawn.
    if (auto hero = UserData::dHeroDatas->GetData(m_hsn)) before_HeroData = New<HeroShowData>(hero);
    for (auto& page : listTabMenu) page->isItemUpdate = true;
    int silver = AmountOwned(_tagITEMID::SILVER);
    // The new amount is stored right away, so a redraw during the animation does not start it
    // again. It runs only when the amount differs from the one noted last.
    if (int shown = std::exchange(m_BeforeSilver, silver); shown != silver)
        m_SilverAmountAction->SetAnimationText(shown, silver, 1, false);
}

// The hero's numbers

static std::array<int, 8> NumbersWithRunes(HeroShowData& hero) {
    // The order has to match `m_Gains` and `m_Arrows`, which are filled by the same index. The
    // last four are rates, so one added before them would shift `FIRST_RATE`.
    InstantHero stats(hero);
    return {stats.GetMaxHP(false, false), stats.GetAtk(),          stats.GetDef(),
            stats.GetTurnSpeed(),         stats.GetCriticalRate(), stats.GetCriticalDamage(),
            stats.GetAccuracy(),          stats.GetResistance()};
}

Ptr<HeroShowData> ZiVuriPopup_HeroRune::Preview(const Ptr<RuneDatas>& runes) {
    constexpr size_t FIRST_RATE = 4;
    auto after_HeroData = New<HeroShowData>(before_HeroData);
    // Without base data the copy goes back as it is, and the numbers on the screen are not
    // touched.
    if (!after_HeroData->heroBaseData) return after_HeroData;
    // Only the copy gets the other runes; `before_HeroData` stays the basis of each comparison, so
    // previews do not add up.
    after_HeroData->dRuneDatas = runes;
    after_HeroData->FindBaseData();
    heroAbility->Show(after_HeroData);
    auto now = NumbersWithRunes(*before_HeroData), then = NumbersWithRunes(*after_HeroData);
    // An attack of 1200 that would become 1350 gives 150, a gain; the other way round it gives
    // -150.
    for (size_t i = 0; i < now.size(); ++i) SetNextValue(i, then[i] - now[i], i >= FIRST_RATE);
    return after_HeroData;
}

void ZiVuriPopup_HeroRune::SetNextValue(size_t place, int nValue, bool isRate) {
    constexpr int MORE = 21314, LESS = 21315;
    // An unchanged number hides its text. `at` throws if the list is too short, so the plain index
    // below is in range.
    SetUI_ActiveSelf(m_Gains.at(place), nValue != 0);
    // The second part of the pattern is for negative numbers and has no minus sign: -1200 becomes
    // "1,200", and the message and the arrow tell the direction.
    std::string amount = Format(isRate ? "{0:#,#;#,#}%" : "{0:#,#;#,#}", nValue);
    m_Gains[place]->SetText(ResManagerMessage::GetMsg(nValue > 0 ? MORE : LESS, {amount}));
    SetUI_ImageEnabled(m_Arrows.at(place),
                       ResManager::GetResSprite(nValue > 0 ? "rune_arrow_plus" : "rune_arrow_minus"));
}

// Another hero

void ZiVuriPopup_HeroRune::ChooseHero(const Ptr<HeroData>& hero) {
    // An empty choice leaves the hero as before, which callers rely on when no fighter or no
    // selection comes back.
    if (!hero) return;
    m_hsn = hero->HSN;
    RunePopups::CloseRunePopup();
    // The hero is announced only when it is another one. Draw is then called directly, so
    // `before_HeroData` belongs to the new hero as soon as this returns.
    if (m_hsn != CurrentHero::GetSelectHeroHSN()) CurrentHero::Choose(hero, true);
    Draw();
}

void ZiVuriPopup_HeroRune::OnButton_HeroChange(int dir) {
    std::vector<Ptr<HeroData>> heroes = RuneWearers();
    auto count = std::ssize(heroes);
    auto place = std::ranges::find(heroes, m_hsn, [](auto& hero) { return hero->HSN; }) - heroes.begin();
    // A hero that is not in the list gives `place` equal to `count`, and nothing happens. Adding
    // `count` keeps the remainder from going negative: of 5 heroes, place 0 with -1 leads to 4,
    // and place 4 with 1 leads to 0.
    if (place < count && !SSSceneManager::IsWaitSceneCoroutine())
        ChooseHero(heroes[(place + count + dir) % count]);
}

void ZiVuriPopup_HeroRune::OnButton_HeroSelect() {
    if (SSSceneManager::IsWaitSceneCoroutine()) return;
    RunePopups::CloseRunePopup();
    auto choice = New<ZiVuriPopup_HeroRune_Select::stParamData>();
    choice->before_HeroData = before_HeroData;
    // The answer may be empty, so the ID is noted only for a real hero; ChooseHero handles the
    // empty one itself.
    choice->callbackSelectHandler = Safe([this](const Ptr<HeroShowData>& hero) {
        if (hero) ScreenChoices::selectLatentHeroID = hero->HeroID;
        ChooseHero(hero);
    });
    SSSceneManager::CheckPopUp("ZiVuriPopup_HeroRune_Select", choice);
}

void ZiVuriPopup_HeroRune::OnButton_Help() {
    SSSceneManager::CheckPopUp("ZiVuriPopup_RuneInfo_Ability");
}
