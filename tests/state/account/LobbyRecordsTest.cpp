/*
 * Checks which notice holds at a given second and in what order queued popups are handed out, by
 * moving the clock and asking again.
 */
#include "state/account/NoticeData.h"
#include "state/account/PopupData.h"
#include "tests/state/PlayerTest.h"

namespace {

using LobbyRecords = PlayerTest;

TEST_F(LobbyRecords, TheNoticeIsTheHighestOfThoseThatHoldNow) {
    InPacket packet(
        Fields(2, Fields(1, MONDAY, MONDAY + 9, "long"), Fields(2, MONDAY + 5, MONDAY + 5, "short")));
    NoticeDatas notices;
    notices.DecodeData(packet);
    // First and last second both count. At second 5 both notices hold and the one numbered 2 wins;
    // at 6 the longer one is back.
    for (auto [second, text] :
         {std::pair{-1, ""}, {0, "long"}, {5, "short"}, {6, "long"}, {9, "long"}, {10, ""}}) {
        SetNow(MONDAY + second);
        EXPECT_EQ(notices.GetNowData() ? notices.GetNowData()->sMessage : "", text) << second;
    }
}

TEST_F(LobbyRecords, EachQueuedPopupIsHandedOutOnce) {
    PopupDatas queue;
    for (const char* name : {"A", "B"}) queue.SetData(New<PopupData>(name));
    std::string order = queue.GetNextData()->sPopupName;
    // A has already been taken, so C goes in front of B and the rest comes out as C, B.
    queue.FirstSetData(New<PopupData>("C"));
    while (auto popup = queue.GetNextData()) order += popup->sPopupName;
    EXPECT_EQ(order, "ACB");
}

TEST_F(LobbyRecords, ARandomPopupComesOnceInACoolTimeAndNeverAnExpiredOne) {
    PopupDatas queue;
    queue.SetData(New<PopupData>("Over", Value(), MONDAY - 1));
    queue.SetData(New<PopupData>("Lasts"));
    EXPECT_FALSE(queue.GetRandomData());
    EXPECT_EQ(queue.Datas.size(), 2u);

    Tune({{"c_home_popup_show_cooltime", HOUR}});
    // The wait isn't counted from the showing itself: handed out at second 100, the popup is due
    // again at HOUR + 1, which is less than HOUR later. It stays queued, while the expired one is
    // dropped.
    for (auto [second, name] : {std::pair{100, "Lasts"}, {HOUR, ""}, {HOUR + 1, "Lasts"}}) {
        SetNow(MONDAY + second);
        auto popup = queue.GetRandomData();
        EXPECT_EQ(popup ? popup->sPopupName : "", name) << second;
    }
    EXPECT_EQ(queue.Datas.size(), 1u);
}

}  // namespace
