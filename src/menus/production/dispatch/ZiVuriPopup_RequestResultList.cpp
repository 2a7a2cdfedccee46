/*
 * Plays the outcomes of several parties in one scrolling list. OnSet has MakeCards build the cards
 * in full, then Reveal draws them one by one, cheers once for all of them and finally shows the
 * hint that lets a tap close the popup. Both halves share listShowSlot, which holds the cards in
 * the order they are revealed and also serves to pass on a reply to an item sale.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/AudioController.h"
#include "menus/production/dispatch/SlotRequestResultCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "net/wire/PacketProtocol.h"
#include "state/quest/RequestMissionResultData.h"

/// The homecoming of several parties, one after the other. Opened with List{RequestMissionResultDatas}.
class ZiVuriPopup_RequestResultList : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void OnTouch() {
        if (m_GoOnHint->ActiveSelf()) Close();
    }

    Ref<Object> expSlotCard, slotCard;  // templates
    Ref<Object> m_ResultListPanel, m_GoOnHint;
    Ref<ScrollView> m_ResultListScroll;

private:
    void MakeCards(const RequestMissionResultDatas& results);
    Routine Reveal();
    void OnItemSold();

    std::vector<Ref<SlotRequestResultCard>> listShowSlot;
};

COMPONENT(ZiVuriPopup_RequestResultList, MenuScene)
FIELDS(expSlotCard, slotCard, m_ResultListPanel, m_GoOnHint, m_ResultListScroll)
HANDLERS(OnTouch) NEEDS(expSlotCard, slotCard, m_ResultListPanel, m_GoOnHint, m_ResultListScroll);

void ZiVuriPopup_RequestResultList::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_ItemSell, &ZiVuriPopup_RequestResultList::OnItemSold);
}

void ZiVuriPopup_RequestResultList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Must come before MakeCards: a sequence that still runs walks through listShowSlot, which is
    // cleared there.
    StopAllRoutines();
    MakeCards(*Param(data, 0, New<RequestMissionResultDatas>()));
    StartRoutine(Reveal());
}

void ZiVuriPopup_RequestResultList::MakeCards(const RequestMissionResultDatas& results) {
    Cells::Clear(m_ResultListPanel);
    listShowSlot.clear();
    for (auto& entry : results.Datas) {
        const RequestMissionData& request = *entry.second->sCompleteRequestMissionData;
        // A request without its base data gets no card, so there may be fewer cards than results.
        if (!request.sRequestBaseData) continue;
        bool teaches = request.nBonusDeckType == static_cast<int>(_tagRequestMissionBonusType::HERO_EXP);
        auto fill = [&](Object& cell, int) {
            listShowSlot.emplace_back(cell.Get<SlotRequestResultCard>())->SetCardData(entry.second);
        };
        // The place is the number of cards made so far rather than the position of the entry, so a
        // skipped entry leaves no gap.
        Cells::Add(m_ResultListPanel, teaches ? expSlotCard : slotCard, static_cast<int>(listShowSlot.size()),
                   fill, "Result");
    }
}

Routine ZiVuriPopup_RequestResultList::Reveal() {
    constexpr float BETWEEN_CARDS = 0.2f, AT_LEAST = 1.2f;
    constexpr size_t IN_VIEW = 3;
    m_GoOnHint->SetActive(false);
    AudioController::PlayEffect("REQUEST_result");
    bool hasBigSuccess = false;
    for (size_t place = 0; place < listShowSlot.size(); ++place) {
        co_await Seconds(BETWEEN_CARDS / 2);
        listShowSlot[place]->UpdateUI();
        // One big success among the cards is enough for the big cheer after the loop.
        hasBigSuccess |= listShowSlot[place]->GetBigSuccess();
        // The first three cards need no scrolling. From the fourth on, the layout is brought up to
        // date first, so that the position is set against the present size of the content.
        if (place >= IN_VIEW) {
            Frame::ForceLayout();
            m_ResultListScroll->SetPosition({0, 0});
        }
        co_await Seconds(BETWEEN_CARDS / 2);
    }
    CheerRequestResult(hasBigSuccess);
    // Keeps a short list from letting the player go on too soon. Two cards have taken 0.4 seconds,
    // so 0.8 remain; with no cards it is the whole 1.2; seven cards have taken 1.4, and nothing is
    // added.
    float rest = AT_LEAST - BETWEEN_CARDS * static_cast<float>(listShowSlot.size());
    if (rest > 0) co_await Seconds(rest);
    m_GoOnHint->SetActive(true);
}

void ZiVuriPopup_RequestResultList::OnItemSold() {
    for (auto& card : listShowSlot) card->RewardItemUpdate();
}
