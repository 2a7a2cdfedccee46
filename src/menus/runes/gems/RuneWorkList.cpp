/*
 * Lists the owned gems of a kind and remembers the chosen one by its serial, because each
 * ShowInvenList builds new ItemShowData and a pointer would go stale.
 */
#include "menus/runes/gems/RuneWorkList.h"

#include "engine/objects/ComponentClass.h"
#include "menus/runes/gems/OwnedGems.h"
#include "menus/runes/gems/RuneWorkCard.h"
#include "menus/shared/CardList.h"

COMPONENT(RuneWorkList, Component) FIELDS(change);

void RuneWorkList::ShowInvenList(eRuneWorkType work, int set, const RuneData& rune, int place) {
    listShowData.clear();
    for (auto& stack : OwnedGems(work, set)) {
        auto& gem = listShowData.emplace_back(New<ItemShowData>(stack));
        gem->nMsgValue1 = RuneGems::WhyItDoesNotFit(rune, place, gem->itemBaseData->excelData);
    }
    // A gem that fits has false as its first key and so precedes the others, on which HasFitting
    // relies. Then the lower param1 comes first, and within it the higher param2: (2, 5) before
    // (2, 3).
    std::ranges::stable_sort(listShowData, {}, [](auto& gem) {
        auto& row = gem->itemBaseData->excelData;
        return std::tuple(gem->nMsgValue1 > 0, row.system_efx_param1, -row.system_efx_param2);
    });
    // Dropped before the cards are made, so that none is marked for a gem that no longer fits.
    if (!Chosen()) m_chosen = 0;

    GetObject().FindIn<CardList>()->Show<RuneWorkCard>(listShowData, [this](RuneWorkCard& card, auto& gem) {
        card.SetCardData(gem, gem->ISN == m_chosen, Safe([this, isn = gem->ISN] {
                             m_chosen = m_chosen == isn ? 0 : isn;
                             change.Raise();
                         }));
    });
}

Ptr<ItemShowData> RuneWorkList::Chosen() const {
    auto gem = FirstWith<ItemShowData>(listShowData, &InventoryData::ISN, m_chosen);
    return gem && gem->nMsgValue1 == 0 ? gem : nullptr;
}

bool RuneWorkList::HasFitting() const {
    return !listShowData.empty() && listShowData.front()->nMsgValue1 == 0;  // they come first
}

void RuneWorkList::Reset() {
    m_chosen = 0;
    GetObject().FindIn<CardList>()->ScrollToTop();
}
