/*
 * Fills and plays three popup queues: the greetings after login, the offers of the home screen and
 * those of the world map. SetEventPopup empties and refills all three; the home screen then plays
 * the greetings first and draws an offer at random once none is left, while the world map draws
 * offers only. What leaves a queue goes through OpenQueued, which notes the event of a notice in a
 * stored list for the day, and NextOffer drops offers by that list. ShowEventPage and
 * ShowPageOfPack open their popup directly and touch neither queues nor list.
 */
#include "util/event/EventPopups.h"

#include "data/item/shop/DataItem_Special_Pack_Popup.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/StoredValues.h"
#include "framework/time/ServerTime.h"
#include "framework/values/Callback.h"
#include "net/WhenFree.h"
#include "net/requests/account/Mail.h"
#include "state/account/PopupData.h"
#include "state/account/SessionChoices.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/event/SeasonRewardShowData.h"
#include "state/item/ItemStore.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageStore.h"
#include "util/event/EventCalendar.h"
#include "util/event/Packs.h"
#include "util/stage/StageQueries.h"

namespace NetworkManager {

namespace {

constexpr const char* EVENT_NOTICE = "ZiVuriPopup_EventNotice";
constexpr const char* SEEN_TODAY = "UserPrefs_NoticesSeenToday";
// Goes into a popup's parameters; the negated value marks a notice that stands outside the row of
// greetings.
constexpr bool OPENS_THE_NEXT = true;
constexpr int FIRST_STAGE_WITH_POPUPS = 100102;

void Greet(const std::string& scene, const Value& parameters = {}) {
    m_lAfterLoginPopupDatas->SetData(New<PopupData>(scene, parameters));
}

void GreetWithNotice(_tagEVENT_TYPE event) {
    Greet(EVENT_NOTICE, List{static_cast<int>(event), OPENS_THE_NEXT});
}

// Result popups carry no flag for the next one but the callback itself, so the row goes on through
// CallbackHandlerNextPopup.
void GreetWithResult(const std::string& scene, const Value& showData) {
    Greet(scene, List{showData, CallbackOf<>(CallbackHandlerNextPopup)});
}

/// One reward for each place; the last place gets the last reward.
void Distribute(const InventoryDatas& rewards, std::initializer_list<Ptr<InventoryData>*> places) {
    // Needs at least one place. With three places and five rewards the third place is overwritten
    // twice and ends with the fifth; with fewer rewards than places the rest stay untouched.
    auto place = places.begin();
    for (auto& [serial, reward] : rewards.Datas) {
        **place = reward;
        if (place + 1 != places.end()) ++place;
    }
}

void QueueLoginCampaigns() {
    using enum _tagEVENT_TYPE;
    constexpr int PROMOTION_DAYS = 5;
    for (auto event : {EVENT_WELCOMEBACK, EVENT_CONSECUTIVE_LOGIN, EVENT_7DAYS_LOGIN})
        if (isEventCondition(event)) GreetWithNotice(event);
    // Both bounds are inclusive: a mission at its fifth login is still shown, one at its sixth is
    // not.
    for (auto& mission : UserData::lPromotionMissionData->Datas)
        if (mission->LoginCount <= PROMOTION_DAYS &&
            mission->ExpireTime >= UtilFunction::GetNowGmTimeSecond())
            Greet("ZiVuriPopup_PromotionMission", List{mission, OPENS_THE_NEXT});
}

void QueueArenaWeek() {
    InventoryDatas& rewards = *UserData::m_mArenaWeekRewardInventoryDatas;
    if (rewards.Datas.Count() == 0) return;
    auto week = New<ArenaWeekRewardShowData>();
    Distribute(rewards, {&week->sInventoryData1, &week->sInventoryData2, &week->sInventoryData3});
    week->nArenaPoint = UserData::sArenaData->nWeekRewardArenaPoint;
    week->nRank = UserData::sArenaData->nPrevArenaRanking;
    week->nMatserGradeRatio = UserData::sArenaData->nPrevMasterGradeRatio;
    // Must follow Distribute, which reads this list. The empty list makes the next call return
    // early, so the same week is not queued twice.
    rewards.Datas.Clear();
    GreetWithResult("ZiVuriPopup_Arena_WeekReward", week);
}

// The floor doubles as the mark that a result is waiting: below 1 there is nothing to show, and it
// is set to 0 once it has been copied into the popup's data.
void QueueTowerSeason() {
    if (UserData::nPrevTowerHardFloor < 1) return;
    auto season = New<TowerSeasonRewardShowData>();
    Distribute(*UserData::m_mTowerStageRewardInventoryDatas,
               {&season->sInventoryData1, &season->sInventoryData2});
    season->nFloor = UserData::nPrevTowerHardFloor;
    season->nRank = UserData::nPrevTowerHardRanking;
    season->nRatio = UserData::nPrewTowerHardRankingRatio;
    UserData::nPrevTowerHardFloor = 0;
    GreetWithResult("ZiVuriPopup_TowerStageSeasonReward", season);
}

void QueueOffers() {
    constexpr int AT_HOME = 1, ON_WORLD_MAP = 2, ON_BOTH = 99;
    for (auto& offer : DataItem_Special_Pack_Popup::Instance()->GetResEnumerator()) {
        auto event = static_cast<_tagEVENT_TYPE>(offer.excelData.popup_code_no);
        if (!isEventCondition(event, true)) continue;
        // With 99 this one notice is put into both lists; a show type other than 1, 2 or 99 puts
        // it into neither.
        auto notice = New<PopupData>(EVENT_NOTICE, List{static_cast<int>(event), !OPENS_THE_NEXT});
        notice->nExpireTime = GetEventExpireTime(event, true);
        int where = offer.excelData.popup_show_type;
        if (where == AT_HOME || where == ON_BOTH) m_lHomePopupDatas->SetData(notice);
        if (where == ON_WORLD_MAP || where == ON_BOTH) m_lWorldMapPopupDatas->SetData(notice);
    }
}

/// The event of a notice; -1 for another popup.
int EventOf(const PopupData& popup) {
    // Relies on the event being the first parameter of every notice, as GreetWithNotice,
    // QueueOffers and ShowEventPage write it.
    List parameters = popup.sPopupName == EVENT_NOTICE ? popup.parms.As<List>() : List();
    return parameters.empty() ? -1 : parameters[0].As<int>();
}

/// The end of this day, and the events whose notices the player has had on it.
std::vector<int> SeenToday() {
    std::vector<int> seen;
    UtilFunction::LoadJsonIntList(SEEN_TODAY, seen);
    int day = UtilFunction::GetDailyInitTime();
    // The first element is the day's end and the events follow, so a stored list with another
    // day's end is dropped whole. The result is never empty, which NextOffer needs when it starts
    // its search at the second element.
    return !seen.empty() && seen[0] == day ? seen : std::vector{day};
}

void OpenQueued(const Ptr<PopupData>& popup) {
    if (!popup) return;
    if (popup->sPopupName == "ZiVuriScreen_Mail")
        return SendWhenFree([] { SendMailList(MailListFor::MAILBOX); });  // its reply opens the mailbox
    SSSceneManager::PopUp(popup->sPopupName, popup->parms);
    // Greetings pass here too, so an event whose notice came in the login row is not offered again
    // on the same day. Other popups give -1 and are not noted.
    if (EventOf(*popup) < 0) return;
    std::vector<int> seen = SeenToday();
    seen.push_back(EventOf(*popup));
    UtilFunction::SaveJsonListInt(SEEN_TODAY, seen);
}

/// One that the player has not had today, be it before a restart.
Ptr<PopupData> NextOffer(PopupDatas& offers) {
    // The stored list is read once for the whole pass, in the capture. Dropped offers are gone
    // from the queue until SetEventPopup fills it again.
    std::erase_if(offers.Datas, [seen = SeenToday()](auto& offer) {
        return std::find(seen.begin() + 1, seen.end(), EventOf(*offer)) != seen.end();
    });
    return offers.GetRandomData();
}

}  // namespace

void SetEventPopup(int isDailyInit) {
    // Has to run before the lists are cleared, since the names to stop waiting for are taken from
    // the old greetings.
    for (auto& popup : m_lAfterLoginPopupDatas->Datas)
        UILoadScene::StopAwaiting(popup->sPopupName);  // the greetings come in its place
    m_lAfterLoginPopupDatas->Datas.clear();
    m_lHomePopupDatas->Datas.clear();
    m_lWorldMapPopupDatas->Datas.clear();

    if (isDailyInit > 0) QueueLoginCampaigns();
    // These two run on every call, not just the daily one, because their own data tells whether a
    // result is still to be shown.
    QueueArenaWeek();
    QueueTowerSeason();
    if (isDailyInit > 0) {
        GreetWithNotice(_tagEVENT_TYPE::EVENT_LOGIN);
        // Put in last: it gets neither flag nor callback, so nothing passed to it here would open
        // a further greeting.
        Greet("ZiVuriScreen_Mail");
    }
    QueueOffers();
    SetEventPopupNextTime();
}

void ShowHomeEventPopup() {
    if (!UtilFunction::IsStageCleared(FIRST_STAGE_WITH_POPUPS)) return;
    if (UserData::m_isShowReviewPopup && PlayerPrefManager::Setting_Review.Get() <= 1)
        m_lAfterLoginPopupDatas->FirstSetData(New<PopupData>("ZiVuriPopup_Review", List{OPENS_THE_NEXT}));
    // An offer is drawn only when no greeting is left, and drawing it also removes the offers
    // already seen today.
    auto next = m_lAfterLoginPopupDatas->GetNextData();
    OpenQueued(next ? next : NextOffer(*m_lHomePopupDatas));
}

void ShowWorldMapEventPopup() {
    if (UtilFunction::IsStageCleared(FIRST_STAGE_WITH_POPUPS)) OpenQueued(NextOffer(*m_lWorldMapPopupDatas));
}

// Opened past OpenQueued, so a page the player asks for does not count as seen today and its offer
// can still come.
void ShowEventPage(_tagEVENT_TYPE event) {
    SSSceneManager::PopUp(EVENT_NOTICE, List{static_cast<int>(event), !OPENS_THE_NEXT});
}

bool ShowPageOfPack(int nItemID) {
    using enum _tagEVENT_TYPE;
    // The season pass opens without a look at isEventCondition; the packs below open their page
    // only while their event's condition holds, and otherwise the answer is false.
    if (nItemID == Packs::SEASON_PASS_ITEM) {
        SSSceneManager::PopUp("ZiVuriPopup_TarrowPass");
        return true;
    }
    constexpr std::pair<int, _tagEVENT_TYPE> PAGES[] = {
        {Packs::TOWER_ITEM, EVENT_TOWER_PACK},
        {Packs::FIRST_STAGE_CLEAR.item, EVENT_STAGECLEAR_PACK},
        {Packs::SECOND_STAGE_CLEAR.item, EVENT_STAGECLEAR_PACK2},
    };
    for (auto [item, event] : PAGES)
        if (item == nItemID && isEventCondition(event)) {
            ShowEventPage(event);
            return true;
        }
    return false;
}

void CallbackHandlerNextPopup() {
    OpenQueued(m_lAfterLoginPopupDatas->GetNextData());
}

bool HasNextPopup() {
    // A popup already shown may still stand in the list, so its mark is tested and not whether the
    // list is empty.
    return std::ranges::any_of(m_lAfterLoginPopupDatas->Datas, [](auto& popup) { return !popup->isShow; });
}

bool isExistAfterLoginPopup(_tagEVENT_TYPE popupType) {
    return std::ranges::any_of(m_lAfterLoginPopupDatas->Datas, [=](auto& popup) {
        return !popup->isShow && EventOf(*popup) == static_cast<int>(popupType);
    });
}

}  // namespace NetworkManager
