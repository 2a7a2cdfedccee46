/*
 * Holds the rules by which one notice switch affects the others and the reminders planned on the
 * device. A row number leads through a table to its field in OptionData. SwitchPush edits the
 * options it is given before they are sent, and the reminders are planned or cancelled in a
 * separate step, which the page takes once the server has agreed.
 */
#include "menus/options/PushRules.h"

#include <algorithm>

#include "framework/settings/Region.h"
#include "state/account/OptionData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "util/account/LocalPush.h"

namespace {

// The order must be that of PushRow, whose value is the index: TRAINING is 7 and finds
// PushTrainingCenter. A new row needs its field at the same place.
constexpr int OptionData::* PUSH_FIELDS[] = {&OptionData::PushAll,
                                             &OptionData::PushNight,
                                             &OptionData::PushFriend,
                                             &OptionData::PushRift,
                                             &OptionData::PushSpecialDungeon,
                                             &OptionData::PushGuildWar,
                                             &OptionData::PushHappyGift,
                                             &OptionData::PushTrainingCenter,
                                             &OptionData::PushGuildJoin,
                                             &OptionData::PushLabyrinthTicket,
                                             &OptionData::PushItemGacha};

bool IsConsent(PushRow row) {
    return row == PushRow::ALL || row == PushRow::NIGHT;
}

void CancelRemindersOf(PushRow row) {
    using namespace UtilFunction;
    constexpr int FIRST_DISPATCH = 696, LAST_DISPATCH = 704;
    if (row == PushRow::HAPPY_GIFT) CancelLocalPush(LocalPush::ITEM_DRAW);
    if (row == PushRow::LABYRINTH) CancelLocalPush(LocalPush::LABYRINTH_TICKETS);
    if (row == PushRow::FREE_SUMMON) CancelLocalPush(LocalPush::FREE_SUMMON);
    if (row != PushRow::TRAINING) return;
    CancelLocalPush(LocalPush::TRAINING);
    // Both ends are included, so nine ids are cancelled, whether or not a mission stands behind
    // them.
    for (int id = FIRST_DISPATCH; id <= LAST_DISPATCH; ++id) CancelLocalPush(id);
}

void PlanRemindersOf(PushRow row) {
    using namespace UtilFunction;
    if (row == PushRow::HAPPY_GIFT) SetItemDrawPush();
    if (row == PushRow::LABYRINTH) SetMaxLabyrinthTicketPush(true);
    if (row == PushRow::FREE_SUMMON) SetFreeItemGachaPush();
    if (row != PushRow::TRAINING) return;
    SetTrainingPush();
    for (auto& [slot, mission] : UserData::dRequestMissionDatas->Datas) SetRequestMissionPush(*mission);
}

/// Only some of the switches keep the master on.
bool IsAnyPushWanted(const OptionData& options) {
    using enum PushRow;
    // The night switch counts only on the Korean server. Special dungeon, guild join, labyrinth
    // and free summon are not asked, so they can't keep the master on by themselves.
    if (UtilFunction::Region_Server() == "kr" && IsPushOn(options, NIGHT)) return true;
    auto isOn = [&](PushRow row) { return IsPushOn(options, row); };
    return std::ranges::any_of(std::array{FRIEND, RIFT, GUILD_WAR, HAPPY_GIFT, TRAINING}, isOn);
}

}  // namespace

bool IsPushOn(const OptionData& options, PushRow row) {
    // The range is checked before the table is read, so a row outside it counts as off.
    return row >= PushRow::ALL && row < PushRow::ROWS && options.*PUSH_FIELDS[static_cast<int>(row)] > 0;
}

bool SwitchPush(OptionData& options, PushRow row, bool isOn, int rows) {
    for (int i = 0; i < std::min<int>(rows, std::size(PUSH_FIELDS)); ++i) {
        auto other = static_cast<PushRow>(i);
        // The master switch carries the other rows along, except SPECIAL_DUNGEON, which keeps its
        // value.
        if (other == row || (row == PushRow::ALL && other != PushRow::SPECIAL_DUNGEON))
            options.*PUSH_FIELDS[i] = isOn;
    }
    // If FRIEND was the last counted switch and goes off while PushAll is 1, the code goes on to
    // clear PushAll and returns true, although FRIEND itself is no consent.
    if (options.PushAll != 1 || IsAnyPushWanted(options)) return IsConsent(row);
    options.PushAll = 0;
    return true;
}

void CancelReminders(PushRow row, int rows) {
    // What is planned already may fall into the night.
    if (!IsConsent(row)) return CancelRemindersOf(row);
    // ALL and NIGHT have no reminders of their own, so passing them along does nothing.
    for (int i = 0; i < rows; ++i) CancelRemindersOf(static_cast<PushRow>(i));
}

void PlanReminders(PushRow row, int rows) {
    // Mirrors the cancelling: either consent took down the reminders of all the page's rows, so
    // either one plans them again.
    if (!IsConsent(row)) return PlanRemindersOf(row);
    for (int i = 0; i < rows; ++i) PlanRemindersOf(static_cast<PushRow>(i));
}
