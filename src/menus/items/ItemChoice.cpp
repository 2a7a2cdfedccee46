/*
 * Keeps one item of a list selected and carries that selection over when the list is rebuilt. The
 * flag sits on the item itself, so Choose clears the old one before it sets the new.
 */
#include "menus/items/ItemChoice.h"

#include "framework/UtilEventManager.h"
#include "menus/shared/items/InvenItemList.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"

ItemChoice::ItemChoice() = default;
ItemChoice::~ItemChoice() = default;

void ItemChoice::Choose(const Ptr<ItemShowData>& item) {
    if (m_chosen) m_chosen->SetSelect(false);
    m_chosen = item;
    if (m_chosen) m_chosen->SetSelect(true);
}

void ItemChoice::Renew(const InvenItemList& list) {
    auto& items = list.listHeroShow;
    auto same = std::ranges::find(items, m_chosen ? m_chosen->ISN : 0, &ItemShowData::ISN);
    Choose(same != items.end() ? *same : items.empty() ? nullptr : items.front());
    // Reads and clears the counter in one step, so the event goes out only if something was new.
    if (std::exchange(UserData::sIndicatorData->addInvenCount, 0))
        UtilEventManager::hitCheckIndicator(eIndicatorType::InvenCount);
}
