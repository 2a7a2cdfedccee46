/*
 * Brings up screens of the arena and the raid with made-up data, or moves a stored date, so that
 * they can be seen without playing up to that point. The duel samples look up the result popup and
 * do not open it, so it has to be there already.
 */
#include "engine/base/TimeSpans.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/realtime/ZiVuriPopup_RealTimeArena_Shop.h"
#include "menus/shared/Sample.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/social/RankingData.h"
#include "state/stage/BattleResultData.h"

SAMPLE(PointShopOfRaid) {
    ZiVuriPopup_RealTimeArena_Shop::Open(_tagSHOPTYPE::GUILDRAID);
}

/// A season with three guilds, one with two, and one in which nobody took part.
SAMPLE(HallOfHonorOfRaid) {
    constexpr int FIRST_DAY = 1'700'000'000, FOUR_WEEKS = 28 * A_DAY;
    auto hall = New<RealTimeArenaHallOfHonorData>();
    for (auto [season, places] : {std::pair(3, 3), std::pair(2, 2), std::pair(1, 0)}) {
        auto best = hall->Datas[season] = New<RankingDatas>();
        for (int place = 0; place < places; ++place) {
            RankingData& rank = *best->Datas.emplace_back(New<RankingData>());
            rank.sName = std::array{"Isolde", "Corvin", "Maelle"}[place];
            rank.sGuildName = std::array{"Dawnwatch", "Iron Lantern", "Harbour Rats"}[place];
            // The card of the hall takes a guild's emblem from nDrawCount; adding the place gives
            // the guilds different ones.
            rank.nDrawCount = UserData::sGuildData->EmblemType + place;
            rank.nHeroIndex = 1101 + 100 * place + season;
            // The divisor is at least 1, as seasons start there. The scores fall with the place,
            // as the card expects the best first: season 3 gets 16,066,666, then 12,050,000, then
            // 9,640,000.
            rank.nScore = 48'200'000 / (place + season);
            rank.nSeasonStartTime = FIRST_DAY + season * FOUR_WEEKS;
            rank.nSeasonEndTime = rank.nSeasonStartTime + FOUR_WEEKS;
            rank.FindBaseData();
        }
    }
    SSSceneManager::PopUp("ZiVuriPopup_RealTimeArena_HallOfHonor", List{hall, RankType::GuildRaid});
}

// Other ends of the duel whose result is shown.
SAMPLE(DuelWon) {
    // In the order in which the popup's OnSet reads them: result, own change, opponent's change,
    // reward.
    SSSceneManager::GetController("ZiVuriPopup_RealTimeArena_Result")
        ->OnSet(List{_tagGAME_RESULT_TYPE::WIN, 20, -10, 30});
}

SAMPLE(DuelDrawn) {
    SSSceneManager::GetController("ZiVuriPopup_RealTimeArena_Result")
        ->OnSet(List{_tagGAME_RESULT_TYPE::DRAW, 0, 0, 10});
}

SAMPLE(TournamentEightDaysOn) {
    // Changes the stored event itself, so a second run moves the start back by eight more days.
    UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_TOURNAMENT)->nStartDate -= 8 * A_DAY;
}
