/*
 * Lists the heroes used to clear a stage, each with a rank and a share of the counted teams.
 * `MakeStageList` finds the statistics by a key made from the chosen stage, sorts them by use and
 * hands them to the card list, which has a `HeroDeckStatsCard` filled for each entry. The total of
 * teams comes from the same statistics, so shares and counts belong together.
 */
#include "menus/shared/heroes/HeroDeckStatsCardList.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/CardList.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearHeroDeckStatsData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/Medals.h"

using namespace UtilFunction;

/// One hero of that list, with its place and its share of the teams.
class HeroDeckStatsCard : public Component {
public:
    void SetCardData(const StageClearHeroDeckStatsData& use, int rank, int teams);

    Ref<SlotHeroCard> sSlotHeroCard;
    Ref<Label> m_Name, PecentText, RankText;
    Ref<Slider> PecentSlider;
    Ref<Image> RankImg, GaugeImg;
};

COMPONENT(HeroDeckStatsCard, Component)
FIELDS(sSlotHeroCard, m_Name, PecentText, RankText, PecentSlider, RankImg, GaugeImg) NEEDS(sSlotHeroCard);
COMPONENT(HeroDeckStatsCardList, Component) FIELDS(tabScroll) NEEDS(tabScroll);

void HeroDeckStatsCard::SetCardData(const StageClearHeroDeckStatsData& use, int rank, int teams) {
    constexpr const char* ELEMENT_COLORS[] = {"#e9bd57", "#4aa3ff", "#ff6b4a",
                                              "#63c25a", "#ffdf6b", "#a57be6"};
    // Made from the kind alone, not from a hero the player owns. Its base data can be missing,
    // hence the empty name and element 0 below.
    auto hero = HeroShowData::OfKind(use.nHeroID);
    sSlotHeroCard->SetCardData(hero);
    SetUI_Text(m_Name, hero->heroBaseData ? hero->heroBaseData->excelData.name : "");
    auto element = static_cast<size_t>(hero->heroBaseData ? hero->heroBaseData->excelData.elenemt : 0);
    // An element outside the six colours takes the first one instead of reading past the array.
    if (GaugeImg)
        GaugeImg->SetColor(HexToColor(ELEMENT_COLORS[element < std::size(ELEMENT_COLORS) ? element : 0]));

    // A fraction from the two counts, used as it is for the slider and times 100 for the text: 30
    // uses in 120 teams give 0.25 and "25.0%". The checks also keep a total of 0 from being
    // divided by.
    float share =
        use.nCount > 0 && teams > 0 ? static_cast<float>(use.nCount) / static_cast<float>(teams) : 0;
    SetUI_Text(PecentText, share > 0 ? Format("{0:F1}%", share * 100) : "0%");
    SetUI_Slider(PecentSlider, share);
    // A rank with a medal shows the picture instead of the number, so exactly one of the two is
    // seen.
    SetUI_Text(RankText, MedalOf(rank) ? "" : std::to_string(rank));
    SetUI_ImageEnabled(RankImg, MedalOf(rank));
}

void HeroDeckStatsCardList::MakeStageList(AreaModeType eAreaMode) {
    int key = PreLocalStatus::g_SelectStageInfo->nStatsStageIndex;
    // The tower's statistics are kept by month, so the month is added to the stage in whole steps:
    // stage 5 with a current month of 2 looks under 5 + 3 * `MONTH_STEP`.
    if (eAreaMode == AreaModeType::TowerDungeon)
        key += (UserData::sTowerStageData->nTowerCurrentMonth + 1) * StageClearHeroDeckStatsDatas::MONTH_STEP;
    // May find nothing. The list is then shown empty, which also removes the cards of a stage
    // shown before.
    auto stats = UserData::dStageClearStatStageDatas->GetData(key);
    std::vector<Ptr<StageClearHeroDeckStatsData>> uses;
    if (stats)
        for (auto& [heroID, use] : stats->Datas) uses.push_back(use);
    // Stable, so heroes with equal counts stay in the order in which the statistics hold them.
    std::ranges::stable_sort(uses, std::greater{}, [](auto& use) { return use->nCount; });

    int teams = stats ? stats->nTopRankTotalCount : 0;
    tabScroll->Show<HeroDeckStatsCard>(uses,
                                       [this, teams](HeroDeckStatsCard& card, const auto& use, int place) {
                                           card.sSlotHeroCard->slotClickHandler = callbackClickHandler;
                                           // Places count from 0, ranks from 1.
                                           card.SetCardData(*use, place + 1, teams);
                                       });
    tabScroll->ScrollToTop();
}
