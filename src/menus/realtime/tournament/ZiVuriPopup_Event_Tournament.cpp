/*
 * Shows the tournament match that is open for votes, with both heroes, their shares and the
 * player's own votes. OnEnable requests the data and the reply calls EventPage::Show; MakeList
 * then works out the match and fills both sides. It keeps match, closing time and heroes in
 * members which the buttons read later, so a tap refers to what was last drawn. The vote is sent
 * by the popup that OnVoteButton opens, and its reply comes back here to OnVoted.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/events/EventPage.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "net/requests/event/TournamentRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventStore.h"
#include "state/event/EventTournamentData.h"
#include "state/hero/HeroShowData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/event/EventCalendar.h"
#include "util/event/EventDays.h"
#include "util/event/EventDots.h"
#include "util/event/Tournament.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The tournament's page in the event hub: the match that is being voted on.
class ZiVuriPopup_Event_Tournament : public EventPage {
public:
    void OnEnable() override;

protected:
    void MakeList() override;

    void OnEventInfoButton();
    void OnMatchOrderInfoButton() { SSSceneManager::PopUp("ZiVuriPopup_TournamentMatch"); }
    void OnHeroInfoButton(int side);
    void OnVoteButton(int side);
    void OnMoveEventButton();

    Ref<Label> m_MatchOrderText, m_TicketAmount;
    Ref<Countdown> m_MatchOrderRemainTimeText;
    Ref<Object> m_ShopButton;
    // Of each side.
    std::vector<Ref<HeroPortrait>> m_HeroSpineBase;
    std::vector<Ref<Label>> m_HeroNameText, m_VoteRateText, m_VoteCountText;
    std::vector<Ref<Slider>> m_Gauge;
    std::vector<Ref<Object>> m_RedDot, m_TweenAlpha;

private:
    void OnVoted(int nResult, const List& listParams);

    // Both are written by MakeList. The date is when voting on this match ends, and OnVoteButton
    // checks it again.
    int m_nMatchOrder = 0, m_nNextMatchDate = 0;
    // Indexed by side, 0 or 1. An entry of 0 means no hero, and OnHeroInfoButton then opens
    // nothing.
    Tournament::Pairing m_heroes{};
};

COMPONENT(ZiVuriPopup_Event_Tournament, EventPage)
FIELDS(m_MatchOrderText, m_TicketAmount, m_MatchOrderRemainTimeText, m_ShopButton, m_HeroSpineBase,
       m_HeroNameText, m_VoteRateText, m_VoteCountText, m_Gauge, m_RedDot, m_TweenAlpha)
HANDLERS(OnEventInfoButton, OnMatchOrderInfoButton, OnHeroInfoButton, OnVoteButton, OnMoveEventButton)
NEEDS(m_MatchOrderText, m_TicketAmount, m_MatchOrderRemainTimeText);

void ZiVuriPopup_Event_Tournament::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    // The handlers are registered before the request goes out, so that its reply finds them.
    OnReply(this, IC_EventTournamentGetData, &EventPage::Show);
    OnReply(this, IC_EventTournamentVote, &ZiVuriPopup_Event_Tournament::OnVoted);
    NetworkManager::SendPacket_EventTournamentGetData();
}

void ZiVuriPopup_Event_Tournament::MakeList() {
    constexpr int FIRST_MATCH = 21736, HERO_NAME = 21743, OWN_VOTES = 21760;
    const EventTournamentDatas& totals = *UserData::lEventTournamentDatas;
    // Also fills m_nNextMatchDate, so it has to come before the countdown is set.
    m_nMatchOrder = GetEventTournamentMatchOrder(m_nNextMatchDate);
    // The match asked for and the current one are the same here; the bracket popup passes them
    // separately.
    m_heroes = Tournament::CaluelateMatch(totals, m_nMatchOrder, m_nMatchOrder);
    // The names of the matches are consecutive messages: match 1 takes 21736, match 3 takes 21738.
    // Without a match the text is emptied.
    m_MatchOrderText->SetText(m_nMatchOrder > 0 ? GetMsg(FIRST_MATCH + m_nMatchOrder - 1) : "");
    m_MatchOrderRemainTimeText->Until(m_nNextMatchDate);
    SetUI_TextNumber(m_TicketAmount, AmountOwned(Tournament::BALLOT));
    SetUI_ActiveSelf(m_ShopButton, NetworkManager::isEventCondition(_tagEVENT_TYPE::EVENT_TOURNAMENT_SHOP));

    // These are the totals that both shares are worked out from. The number shown with each hero
    // comes from lEventTournamentCharDatas instead.
    std::array votes{totals.GetVoteCount(m_nMatchOrder, m_heroes[0]),
                     totals.GetVoteCount(m_nMatchOrder, m_heroes[1])};
    auto shares = Tournament::ShareTexts(votes[0], votes[1], false);
    for (size_t side : {0u, 1u}) {
        // A hero without a row leaves portrait and name as they were, while the votes below are
        // filled in regardless.
        if (auto hero = FindRowOf<DataHero_HeroBase>(m_heroes[side])) {
            m_HeroSpineBase[side]->Show(HeroShowData::OfKind(m_heroes[side]));
            m_HeroNameText[side]->SetText(GetMsg(HERO_NAME, {hero->excelData.name}));
        }
        int own = UserData::lEventTournamentCharDatas->GetVoteCount(m_nMatchOrder, m_heroes[side]);
        m_VoteCountText[side]->SetText(GetMsg(OWN_VOTES, {own}));
        m_VoteRateText[side]->SetText(shares[side]);
        // The own side's votes come first and the other's second: side 1 passes votes[1], then
        // votes[0]. The gauge runs from 0 to 100.
        SetUI_SliderMaxMin(m_Gauge[side], 100, 0, Tournament::ShareOf(votes[side], votes[1 - side]));
        m_RedDot[side]->SetActive(NetworkManager::CheckEvent_Tournament());
    }
}

// The reply's first value is compared with the hero of side 0; any other hero counts as side 1.
// The page is refreshed before the cheer is started.
void ZiVuriPopup_Event_Tournament::OnVoted(int, const List& listParams) {
    Show();
    Ref<Object> cheer = m_TweenAlpha[listParams.at(0).As<int>() == m_heroes[0] ? 0 : 1];
    cheer->SetActive(true);
    SetUITween_ResetPlay(cheer);
}

void ZiVuriPopup_Event_Tournament::OnEventInfoButton() {
    constexpr int TITLE = 21747, RULES = 21748;
    Explain(TITLE, RULES);
}

void ZiVuriPopup_Event_Tournament::OnHeroInfoButton(int side) {
    // Any side other than 0 is taken as 1, which keeps the index within the pair.
    if (int hero = m_heroes[side != 0]) ShowHeroDetail(HeroShowData::OfKind(hero), UnownedHero::BOOK);
}

void ZiVuriPopup_Event_Tournament::OnVoteButton(int side) {
    constexpr int VOTING_IS_OVER = 21752;
    // The page can stay open past the end of voting, so the time is checked on the tap as well.
    if (GetRemainTime(m_nNextMatchDate) < 1) return UIToastMsg::ShowToolTip(GetMsg(VOTING_IS_OVER));
    // The popup reads these by position: the match, the chosen hero, the opponent. For side 1 that
    // is m_heroes[1] and then m_heroes[0].
    SSSceneManager::PopUp("ZiVuriPopup_TournamentVote",
                          List{m_nMatchOrder, m_heroes[side != 0], m_heroes[side == 0]});
}

void ZiVuriPopup_Event_Tournament::OnMoveEventButton() {
    UtilEventManager::hitCheckGameEvent(static_cast<int>(_tagEVENT_TYPE::EVENT_TOURNAMENT_SHOP));
}
