#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/arena/ArenaRules.h"
#include "menus/shared/Countdown.h"
#include "net/Tuning.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "util/stage/Seasons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Keeps the times of the arena up to date, in those of its labels that are there.
class ArenaClocks : public Component {
public:
    void OnEnable() override { m_shownSecond = 0; }
    void OnLateUpdate() override;

protected:
    Ref<Label> rank_timeResetTime;  // until the arena shuts for the week's rewards
    Ref<Label> rank_timeWeekly;     // season and week
    Ref<Label> m_RemainTimeText;    // until stars and the week's heroes change
    Ref<Label> RefreshRemainTime;   // until other opponents cost nothing
    Ref<Object> RefreshPanel;       // is shown for that long

private:
    int m_shownSecond = 0;
};

COMPONENT(ArenaClocks, Component)
FIELDS(rank_timeResetTime, rank_timeWeekly, m_RemainTimeText, RefreshRemainTime, RefreshPanel);

void ArenaClocks::OnLateUpdate() {
    constexpr int BEING_COUNTED = 21377, SEASON_AND_WEEK = 20875;
    int now = GetNowGmTimeSecond();
    if (std::exchange(m_shownSecond, now) == now) return;

    int untilShut = Seasons::ArenaWeek(now).end - Tuning("c_arena_shutdown_time") - now;
    SetUI_Text(rank_timeResetTime,
               checkArenaRewardCalulate() > 0 ? GetMsg(BEING_COUNTED) : GetRemainTimeStr(untilShut));
    auto [year, season, week] = ArenaRules::SeasonWeekAt(Tuning("c_arena_origin_time"), now);
    SetUI_Text(rank_timeWeekly, season > 0 ? GetMsg(SEASON_AND_WEEK, {year, season, week}) : "");
    SetUI_Text(m_RemainTimeText, GetRemainTimeStr(GetWeeklyInitTime() - now));
    int untilFree = UserData::sArenaData->nRemainResetTime - now;
    SetUI_ActiveSelf(RefreshPanel, untilFree > 0);
    SetUI_Text(RefreshRemainTime, Countdown::Text(std::max(untilFree, 0), Countdown::Style::MINUTES));
}
