#pragma once

struct OptionData;

/// The switches for notices, as their pages number them.
enum class PushRow {
    ALL,
    NIGHT,
    FRIEND,
    RIFT,
    SPECIAL_DUNGEON,
    GUILD_WAR,
    HAPPY_GIFT,
    TRAINING,
    GUILD_JOIN,
    LABYRINTH,
    FREE_SUMMON,
    ROWS
};

bool IsPushOn(const OptionData& options, PushRow row);

/// Sets the switch and those that follow from it. `rows` is how many the page has; the others stay as they
/// are. True when the player's consent has changed with it: that to all notices, or that for the night.
bool SwitchPush(OptionData& options, PushRow row, bool isOn, int rows);

/// Cancels the reminders that are planned already and no longer wanted, now that the switch is off.
void CancelReminders(PushRow row, int rows);
/// Plans those for what is already under way, now that the switch is on.
void PlanReminders(PushRow row, int rows);
