/*
 * Lets the player settle on a number of ballots and sends them as votes for one hero. OnSet takes
 * match and heroes from the caller and fits the selector to the ballots owned. OnButtonVote sends
 * the request and closes at once; the reply is handled by the tournament page.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/items/AmountSelector.h"
#include "net/requests/event/TournamentRequests.h"
#include "util/event/Tournament.h"

/// Asks how many ballots go to a hero. It is opened with `List{match, that hero, the other}`.
class ZiVuriPopup_TournamentVote : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    // The sum is not compared with the ballots here; OnButtonVote does that before sending.
    void OnButtonPlus10() { m_Amount->Set(m_Amount->Amount() + 10); }
    void OnButtonVote();

    Ref<SlotHeroCard> m_SlotHeroCard;
    Ref<Label> m_HeroNameText, m_TicketAmountText;
    Ref<AmountSelector> m_Amount;
    Ref<Button> m_VoteButton;

private:
    int m_nMatchOrder = 0, m_nHeroID = 0, m_nEnemyHeroID = 0;
};

COMPONENT(ZiVuriPopup_TournamentVote, MenuScene)
FIELDS(m_SlotHeroCard, m_HeroNameText, m_TicketAmountText, m_Amount, m_VoteButton)
HANDLERS(OnButtonPlus10, OnButtonVote) NEEDS(m_SlotHeroCard, m_HeroNameText, m_Amount, m_VoteButton);

void ZiVuriPopup_TournamentVote::OnSet(const Value& data) {
    constexpr int PROPOSED = 10;
    MenuScene::OnSet(data);
    m_nMatchOrder = Param(data, 0, 0);
    m_nHeroID = Param(data, 1, 0);
    m_nEnemyHeroID = Param(data, 2, 0);
    Ptr<HeroShowData> hero = HeroShowData::OfKind(m_nHeroID);
    m_SlotHeroCard->SetCardData(hero);
    // A hero without base data gets an empty name.
    m_HeroNameText->SetText(hero->heroBaseData ? hero->heroBaseData->excelData.name : "");

    int ballots = AmountOwned(Tournament::BALLOT);
    UtilFunction::SetUI_TextNumber(m_TicketAmountText, ballots);
    UtilFunction::SetUI_ButtonInteractable(m_VoteButton, ballots > 0);
    // The range offers at least 1 even without ballots; the button is disabled in that case. Offer
    // precedes Set, so the range is in place when 10 is proposed.
    m_Amount->Offer(std::max(1, ballots));
    m_Amount->Set(PROPOSED);
}

void ZiVuriPopup_TournamentVote::OnButtonVote() {
    // The ballots are counted again, as their number may have changed since OnSet.
    if (CheckSceneWaitKey() || AmountOwned(Tournament::BALLOT) < m_Amount->Amount()) return;
    NetworkManager::SendPacket_EventTournamentVote(m_nMatchOrder, m_nHeroID, m_nEnemyHeroID,
                                                   m_Amount->Amount());
    Close();
}
