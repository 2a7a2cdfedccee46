/*
 * Shows how many pieces of one hero the player holds, and the quests that give more of them today.
 * MakeList fills the hero's texts, the piece gauge, the countdown and the quest cards in turn. The
 * hero and piece parts depend on a table row for their ids and are skipped without one. The
 * buttons lead to the hero's book entry, the crafting popup and the related story event.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroShowData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "util/event/EventDots.h"

/// Pieces of one hero, for four quests that change with the day of the week.
class ZiVuriPopup_Event_GetHeroPiece : public EventPage {
protected:
    void MakeList() override;
    void OnHeroInfoButton();
    void OnHeroPieceButton();
    void OnMoveEventButton() {
        UtilEventManager::hitCheckGameEvent(static_cast<int>(_tagEVENT_TYPE::EVENT_GACHA_WITH_STORY));
    }

    Ref<SlotQuestEventCard> m_QuestCard;
    Ref<Slider> m_Gauge;
    Ref<Label> m_ItemAmountText, m_DescText, m_EventText;
    Ref<Countdown> m_TodayRemainText;
    Ref<SlotItemCard> m_slotItemCard;
    Ref<Object> m_EventButton;
    // Set from the component's fields. The default 0 stands until then, so each use looks up the
    // row first.
    int m_nHeroPieceItemID = 0;
};

COMPONENT(ZiVuriPopup_Event_GetHeroPiece, EventPage)
FIELDS(m_QuestCard, m_Gauge, m_ItemAmountText, m_DescText, m_EventText, m_TodayRemainText, m_slotItemCard,
       m_EventButton, m_nHeroPieceItemID)
HANDLERS(OnHeroInfoButton, OnHeroPieceButton, OnMoveEventButton)
NEEDS(m_QuestCard, m_TodayRemainText, m_slotItemCard, m_EventButton);

void ZiVuriPopup_Event_GetHeroPiece::MakeList() {
    using namespace UtilFunction;
    constexpr int COLLECT_HIS_PIECES = 21574, MEET_HIM = 21572;
    if (auto hero = RowOf<DataHero_HeroBase>(m_nHeroID)) {
        auto& row = hero->excelData;
        SetUI_Text(m_DescText, ResManagerMessage::GetMsg(COLLECT_HIS_PIECES, {row.stargrade, row.name}));
        SetUI_Text(m_EventText, ResManagerMessage::GetMsg(MEET_HIM, {row.name}));
    }
    if (auto piece = RowOf<DataItem_Item>(m_nHeroPieceItemID)) {
        // The number of pieces needed comes from the item row itself, in system_efx_param2, and
        // serves both the gauge and the text.
        int held = AmountOwned(m_nHeroPieceItemID), needed = piece->excelData.system_efx_param2;
        m_slotItemCard->SetItem(m_nHeroPieceItemID);
        SetUI_SliderMaxMin(m_Gauge, static_cast<float>(needed), 0, static_cast<float>(held));
        SetUI_Text(m_ItemAmountText, EventQuests::OutOf(held, needed));
    }
    // The quests change by day, so the countdown runs to the daily reset.
    m_TodayRemainText->Until(GetDailyInitTime());
    // The button to the story event shows only while that event has data.
    m_EventButton->SetActive(UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA_STORY) !=
                             nullptr);

    int first = NetworkManager::FirstHeroPieceQuestOfToday();
    // Both ends belong to the block, so first and first + 3 span the four quests of the day.
    EventQuests::Show(
        m_QuestCard, EventQuests::Of({first, first + 3}), [](auto& cell, auto& quest, auto& texts) {
            int require = quest->excelData.require;
            // The receive button is turned off on each card, whatever the quest's status.
            cell.SetRecieveButtonActive(false);
            // The count stops at the requirement: 130 of 100 reads 100/100. A claimed quest has
            // the whole text coloured, others only the first number.
            texts.value = Format(EventQuests::IsClaimed(quest) ? "<color=#FFDF88>{0:#,0}/{1:#,0}</color>"
                                                               : "<color=#FFDF88>{0:#,0}</color>/{1:#,0}",
                                 std::min(ProgressOf(*quest), require), require);
        });
}

void ZiVuriPopup_Event_GetHeroPiece::OnHeroInfoButton() {
    if (RowOf<DataHero_HeroBase>(m_nHeroID))
        SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Detail", List{HeroShowData::OfKind(m_nHeroID)});
}

void ZiVuriPopup_Event_GetHeroPiece::OnHeroPieceButton() {
    if (!RowOf<DataItem_Item>(m_nHeroPieceItemID)) return;
    auto pieces = UserData::dInventoryDatas->GetDataByItemID(m_nHeroPieceItemID);
    // A player without pieces has no inventory entry, yet the crafting popup is given one. This
    // entry with amount 0 is made for the popup alone and is not added to the inventory here.
    if (!pieces) {
        pieces = New<InventoryData>();
        pieces->ItemID = m_nHeroPieceItemID;
        pieces->Amount = 0;
        pieces->FindBaseData();
    }
    SSSceneManager::PopUp("ZiVuriPopup_ItemCraft", pieces);
}
