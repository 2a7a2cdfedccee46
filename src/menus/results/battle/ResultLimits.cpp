/*
 * Finds the rift or the opening event behind a battle and counts down to its end, or hides the
 * whole panel when there is neither. The two need different modes, so at most one countdown is
 * shown. The entries left come from the area's limit less those used.
 */
#include "menus/results/battle/ResultLimits.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/results/battle/BattleOutcome.h"
#include "menus/shared/Countdown.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "util/stage/StageEntry.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(ResultLimits, Component)
FIELDS(m_riftTime, m_dungeonTime, m_EnterCountText) NEEDS(m_riftTime, m_dungeonTime);

/// Now, when it is not open.
static int ClosingTimeOf(const GMEventData& opening) {
    int now = GetNowGmTimeSecond();
    if (!opening.isActive()) return now;
    // Both ends of a window are included, and the first that holds the present moment decides: if
    // it ends in 600 seconds, the result is now plus 600.
    for (const Ptr<DateTimeData>& window : opening.lOpenDateTimes->Datas)
        if (GetRemainTime(window->sStartTime) <= 0 && GetRemainTime(window->sEndTime) >= 0)
            return now + GetRemainTime(window->sEndTime);
    // An active event with no window open at the moment counts down to the end of the event as a
    // whole.
    return opening.nEndDate;
}

// The outcome must have an area, which is read before any check.
void ResultLimits::Show(const BattleOutcome& outcome) {
    constexpr int SO_MANY_OF = 21089;
    const auto& area = outcome.area->excelData;
    auto rift = outcome.Mode() == AreaModeType::RiftDungeon
                    ? UserData::lRiftDungeonDatas->GetData(outcome.RID())
                    : nullptr;
    auto opening =
        outcome.Mode() == AreaModeType::SpecialDungeon
            ? UserData::lGMEventDatas->GetDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN, area.area_index)
            : nullptr;
    GetObject().SetActive(rift || opening);
    SetUI_ActiveSelf(m_riftTime, static_cast<bool>(rift));
    SetUI_ActiveSelf(m_dungeonTime, static_cast<bool>(opening));
    if (rift) m_riftTime->Until(rift->RunoutTime);
    if (opening) m_dungeonTime->Until(ClosingTimeOf(*opening));

    // With a limit of 3 and one entry used, the text tells 2 of 3. An area with a limit of 0 hides
    // the label.
    int left = area.rift_enter_count - EntriesUsed(*outcome.area, outcome.RID());
    SetUI_ActiveSelf(m_EnterCountText, area.rift_enter_count > 0);
    SetUI_Text(m_EnterCountText,
               GetMsg("Result_Entries", {GetMsg(SO_MANY_OF, {left, area.rift_enter_count})}));
}
