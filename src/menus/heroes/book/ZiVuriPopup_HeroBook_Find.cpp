/*
 * Offers the choices of the hero search and shows whom it finds. The choices are built once in
 * `OnStart`; after that each change ends in `Draw`. The drop-down lists are read there into
 * `m_search`, while the effect chips change `m_search.effects` themselves. The hero list asks back
 * through its filter, so `m_search` has to be up to date before the list is made.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/book/BookHeroes.h"
#include "menus/heroes/book/HeroSearch.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotSkillBuffCard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "ui/choices/DropDownList.h"

using ResManagerMessage::GetMsg;

/// Finds heroes by their leader's skill and by the effects of their skills. It is kept with its choices.
class ZiVuriPopup_HeroBook_Find : public MenuScene {
public:
    void OnCreate() override;
    void OnStart() override;

protected:
    void Draw() override;

    Ref<HeroItemList> heroItemList;
    Ref<Label> heroCountText;
    Ref<DropDownList> dropDownList_0, dropDownList_1;
    Ref<SlotSkillBuffCard> prefabBuffCard;
    std::vector<Ref<Object>> objBuffSkillList;  // by `hero_buff_search_type`, from 1

private:
    void OfferChoices(DropDownList& list, const std::vector<int>& captions);
    void OfferEffects(Object& group, int searchType);
    void OnChoice(int) { Redraw(); }

    // Empty at first, and an empty search finds nobody, so the list has no heroes until something
    // is chosen.
    HeroSearch m_search;
};

COMPONENT(ZiVuriPopup_HeroBook_Find, MenuScene)
FIELDS(heroItemList, heroCountText, dropDownList_0, dropDownList_1, prefabBuffCard, objBuffSkillList)
NEEDS(heroItemList, dropDownList_0, dropDownList_1, prefabBuffCard);

void ZiVuriPopup_HeroBook_Find::OnCreate() {
    MenuScene::OnCreate();
    heroItemList->callbackClickHandler = OpenBookPage;
    // The list asks whom to skip, so the answer is the reverse of `Finds`. It reads `m_search` at
    // the time of the call and need not be set again after a change.
    heroItemList->checkIsSkipFilterData = [this](auto& hero) { return !m_search.Finds(hero->HeroID); };
}

void ZiVuriPopup_HeroBook_Find::OnStart() {
    MenuScene::OnStart();
    OfferChoices(*dropDownList_0, HeroSearch::LeaderCaptions());
    OfferChoices(*dropDownList_1, HeroSearch::StatCaptions());
    // A group's place decides its search type: the first gets type 1, the second type 2.
    // Reordering the groups would put the effects under the wrong ones.
    for (int type = 1; auto& group : objBuffSkillList) OfferEffects(*group, type++);
}

void ZiVuriPopup_HeroBook_Find::OfferChoices(DropDownList& list, const std::vector<int>& captions) {
    for (int caption : captions) list.Items.push_back(New<DropDownListItem>(GetMsg(caption)));
    list.RebuildPanel();
    list.SetItemIndex(0);
    // Added last, so that setting the first choice above does not reach `OnChoice` while the popup
    // is still being filled.
    list.OnSelectionChanged.Add(this, &ZiVuriPopup_HeroBook_Find::OnChoice);
}

void ZiVuriPopup_HeroBook_Find::OfferEffects(Object& group, int searchType) {
    using Effect = Ptr<const DataMain_SystemEffect::groupData>;
    std::vector<Effect> effects;
    for (auto& effect : DataMain_SystemEffect::Instance()->GetResEnumerator()) {
        // Several rows can share an `nEffectIndex`. The search compares nothing else, so the first
        // of them gets a chip and the others would only repeat it.
        auto isSame = [&](const Effect& other) { return other->nEffectIndex == effect.nEffectIndex; };
        if (effect.excelData.hero_buff_search_type == searchType && std::ranges::none_of(effects, isSame))
            effects.push_back(&effect);
    }
    ShowCells(&group, prefabBuffCard, effects, [this](SlotSkillBuffCard& chip, const Effect& effect) {
        int index = effect->nEffectIndex;
        chip.SetCardData(effect);
        // Whether a chip is on is read from the search itself, so the two cannot differ.
        chip.checkToggleHandler = [this, index](auto&) {
            return std::ranges::count(m_search.effects, index) > 0;
        };
        chip.checkClickHandler = [this, index](SlotSkillBuffCard& tapped) {
            // `std::erase` tells how many it removed. 0 means that the effect was not chosen, so
            // the tap adds it; a second tap removes it again.
            if (std::erase(m_search.effects, index) == 0) m_search.effects.push_back(index);
            tapped.MarkDue();
            Redraw();
        };
    });
}

void ZiVuriPopup_HeroBook_Find::Draw() {
    constexpr int FOUND = 22510;
    // A list without a selection may give a negative position, which would fall outside the array
    // of choices; it counts as 0, no matter.
    m_search.leader = std::max(dropDownList_0->SelectedIndex(), 0);
    m_search.stat = std::max(dropDownList_1->SelectedIndex(), 0);
    heroItemList->MakeHeroList();
    heroItemList->TutorialMoveScroll(0);
    // Read after the list is made, so that the number belongs to the present search.
    UtilFunction::SetUI_Text(heroCountText, GetMsg(FOUND, {heroItemList->GetTotalItem()}));
}
