// The sample "advanced" is in the middle of every event.
#include "data/quest/DataQuest_Promotion_Mission.h"
#include "sandbox/account/Character.h"
#include "sandbox/event/EventValues.h"
#include "sandbox/event/LoginGifts.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/world/Now.h"
#include "util/event/Packs.h"

namespace {

/// The counter of a quest, and how many quests from that one on were claimed.
struct SampleProgress {
    int quest, count, claimed = 0;
};

// clang-format off
constexpr SampleProgress SAMPLE_PROGRESS[] = {
    {60311, 4, 3}, {60601, 2}, {80220, 3}, {79590, 5},                    // days of gifts
    {80201, 6}, {80202, 1, 1}, {80203, 1, 1}, {80204, 1},                 // the sixth star
    {79532, 34, 2}, {79982, 3}, {79983, 1},                               // the tower; before a mix
    {80540, 1}, {80541, 18}, {80542, 10, 1}, {80543, 12}, {80544, 4},                 // awakening
    {80250, 740, 6}, {80290, 34, 3}, {80310, 7, 1}, {80320, 6, 3},        // the harvest
    {79600, 520, 3}, {79625, 21, 1}, {79635, 9}, {79640, 14, 1},          // the lanterns
    {80400, 47, 3}, {80420, 26, 2}, {80430, 8}, {80435, 3, 1},            // the fairies
    {80390, 5, 1}, {80391, 5, 1}, {80392, 2}, {80393, 4}, {80394, 3, 1},  // the jewels
    {79570, 1}, {80570, 12}, {80571, 30}, {80572, 1},                                 // the chosen hero; pieces
    {80440, 3, 1}, {80441, 4}, {80442, 2}, {80443, 2}, {80445, 11, 1},    // the guild
    {80470, 23, 1}, {80473, 165, 2},                                      // the forge
    {80480, 10, 1}, {80484, 67, 1},                                       // the arena
    {80490, 46'500, 1}, {80493, 642'000, 5},                              // silver earned
    {80520, 5}, {80521, 21'000}, {80522, 1'580'000, 5},                   // silver spent
    {89690, 120}, {89700, 2'020, 12}, {89900, 2'020, 12}, {89500, 2'020, 12},  // the march
    {730101, 54, 2},                                                      // the tower pack
    {730211, 5, 1}, {730212, 2, 1}, {730221, 10}, {730241, 13}, {730242, 8},   // the journey of growth
    {730501, 64, 1}, {730506, 3}, {730541, 9}, {730411, 300, 1}, {730412, 10}, {730413, 12},  // the pass
};
// clang-format on

}  // namespace

ON(ADVANCED_SAMPLE, Events) {
    constexpr int JEWEL_BOX = 909009;
    Grant(player, {{JEWEL_BOX, 25},
                   {Packs::SEASON_PASS_ITEM, 1},
                   {_tagITEMID::TARROWPASS_EXP, 690},
                   {_tagITEMID::GROWUP_POINT, 90}});
    SeasonPass(player).nGetNormalRewardLevel = 4;
    SeasonPass(player).nGetSpecialRewardLevel = 3;
    EventValues(player).GetData(static_cast<int>(_tagGMEVENT_TYPE::EVENTPAGE_GROWUP))->nParam1 -= 3 * A_DAY;
    Character(player).WelcomBackEventExpireTime = Now() + 5 * A_DAY;
    for (auto& mission : DataQuest_Promotion_Mission::Instance()->GetResEnumerator())
        NotePromotionMission(player, mission.excelData.Mission_index);

    auto& table = DataQuest_Achievement::Instance();
    for (auto [index, count, claimed] : SAMPLE_PROGRESS) {
        auto quest = table->GetResource(index);
        QuestValueData& counter =
            QuestsOf(player)->StoresOf(quest->Type()).counters.Counter(quest->sValueKey);
        counter.BeginNewMonth(Now());
        counter.Count = std::max(counter.Count, count);
        for (int i = 0; i < claimed; ++i) QuestClaims::Finish(player, *table->GetResource(index + i));
    }
    int& logins = OnceCounter(player, _tagQUESTCATEGORY::TOTAL_LOGIN).Count;
    logins = std::max(logins, 10);
    OnceCounter(player, _tagQUESTCATEGORY::CONSECUTIVE_LOGIN).Count = 2;
    OnceCounter(player, _tagQUESTCATEGORY::CONSECUTIVE_LOGIN).Flow = 4;
}
