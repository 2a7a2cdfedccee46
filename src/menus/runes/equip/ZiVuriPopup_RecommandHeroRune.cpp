/*
 * Ranks the rune sets that players give a hero and shows the favoured main option of the even
 * slots. OnSet stores the two statistics and selects the tab that the caller asks for; Draw then
 * works everything out from the selected tab. The same test, whether tab 1 is selected, goes to
 * both the set suggestion and the main options, so the two halves of the popup agree.
 */
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/equip/RuneSuggestion.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/runes/RuneListFilter.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroStatsData.h"
#include "ui/Medals.h"
#include "ui/choices/UITabControl.h"

using namespace UtilFunction;

/// A set in the ranking of those that players give a hero.
class RuneSetCard : public RuneSetMark {
public:
    // The index counts from 0 and the rank from 1, so the card at index 0 shows rank 1.
    void SetCardData(const RuneSuggestion::Rank& data, int index) {
        int rank = index + 1;
        Show(data.set);
        // A share that is zero, negative or not a finite number reads "0%"; others get one
        // decimal, so 12.34 becomes "12.3%".
        SetUI_Text(PecentText,
                   std::isfinite(data.percent) && data.percent > 0 ? Format("{0:F1}%", data.percent) : "0%");
        // A rank with a medal shows the picture in place of its number.
        SetUI_Text(RankText, MedalOf(rank) ? "" : std::to_string(rank));
        SetUI_ImageEnabled(RankImg, MedalOf(rank));
        SetUI_ActiveSelf(SelectImg, data.isChosen);
    }

protected:
    Ref<Object> SelectImg;
    Ref<Image> RankImg;
    Ref<Label> RankText, PecentText;
};

COMPONENT(RuneSetCard, RuneSetMark) FIELDS(SelectImg, RankImg, RankText, PecentText);

/// Which sets and main options other players give a hero. Opened with List{HeroRecommendRuneStatsDatas,
/// HeroRecommendRuneStatsMainOpDatas, tab}; it leaves its tab in `ScreenChoices::curRuneRank`.
class ZiVuriPopup_RecommandHeroRune : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // New records stand in for parameters that are left out, because Draw dereferences both
        // without a check.
        m_sets = Param(data, 0, New<HeroRecommendRuneStatsDatas>());
        m_mainOptions = Param(data, 1, New<HeroRecommendRuneStatsMainOpDatas>());
        GetObject().Get<UITabControl>()->OnSelectTab(Param(data, 2, 0));
    }

protected:
    void Draw() override {
        int tab = GetObject().Get<UITabControl>()->Selected();
        ScreenChoices::curRuneRank = tab;
        RuneSuggestion suggestion(*m_sets, tab == 1);
        m_List->Show<RuneSetCard>(suggestion.ranks, &RuneSetCard::SetCardData);
        RuneSetMark::ShowAll(RuneEquipIconList, suggestion.slots);
        // The list has no entries for odd slots, so the slot moves on by two: the label at index 0
        // is for slot 2, the one at index 1 for slot 4.
        for (int slot = 2; auto& text : RuneMainOpList) {
            int kind = FavouriteMainOption(*m_mainOptions, slot, tab == 1);
            // A kind of 0 or less means that there is no favourite to name, and the label shows
            // dashes.
            text->SetText(kind > 0 ? RuneAbility::Caption(kind) : "---");
            slot += 2;
        }
    }

    Ref<CardList> m_List;
    std::vector<Ref<RuneSetMark>> RuneEquipIconList;
    std::vector<Ref<Label>> RuneMainOpList;  // of the even slots: the others have no choice

private:
    Ptr<HeroRecommendRuneStatsDatas> m_sets;
    Ptr<HeroRecommendRuneStatsMainOpDatas> m_mainOptions;
};

COMPONENT(ZiVuriPopup_RecommandHeroRune, MenuScene)
FIELDS(m_List, RuneEquipIconList, RuneMainOpList) NEEDS(m_List);
