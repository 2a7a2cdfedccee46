/*
 * Shows the badge and up to three reward items of an arena week, then plays the reward sound. The
 * data comes as the first parameter and an optional callback as the second, which is kept until
 * Leave calls it and closes the popup.
 */
#include "data/item/DataItem_Item.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/values/Callback.h"
#include "menus/arena/parts/ArenaAnnouncement.h"
#include "menus/arena/parts/ArenaBadge.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/event/SeasonRewardShowData.h"

/// Tells after a login what the last week in the arena has brought.
class ZiVuriPopup_Arena_WeekReward : public ArenaAnnouncement {
public:
    using PopupShowData = ArenaWeekRewardShowData;

    void OnSet(const Value& data) override;

protected:
    void Leave() override;

    Ref<ArenaBadge> m_badge;
    std::vector<Ref<SlotItemCard>> m_cards;

private:
    Ptr<CallbackValue<>> m_CallbackHandler;
};

COMPONENT(ZiVuriPopup_Arena_WeekReward, ArenaAnnouncement) FIELDS(m_badge, m_cards) NEEDS(m_badge);

void ZiVuriPopup_Arena_WeekReward::OnSet(const Value& data) {
    ArenaAnnouncement::OnSet(data);
    // Without data an empty record stands in, so the code below needs no null check on week.
    auto week = Param(data, 0, New<PopupShowData>());
    m_CallbackHandler = Param<Ptr<CallbackValue<>>>(data, 1);
    m_badge->Show(week->nArenaPoint, week->nMatserGradeRatio);
    for (size_t place = 0;
         auto& item : {week->sInventoryData1, week->sInventoryData2, week->sInventoryData3}) {
        // The place moves on even for an item that is not shown, so an unknown second item hides
        // the second card and the third keeps its own. m_cards needs at least three entries, as
        // at() throws beyond the end.
        const Ref<SlotItemCard>& card = m_cards.at(place++);
        bool isKnown = static_cast<bool>(DataItem_Item::Instance()->FindResource(item->ItemID));
        UtilFunction::SetUI_ActiveSelf(card, isKnown);
        if (isKnown) card->SetItem(item->ItemID, item->Amount);
    }
    AudioController::PlayEffect("ARENA_reward");
}

void ZiVuriPopup_Arena_WeekReward::Leave() {
    if (m_CallbackHandler) m_CallbackHandler->call();
    Close();
}
