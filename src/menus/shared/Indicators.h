#pragma once
#include <optional>
#include <string_view>

/// Whether something waits for the player, by the kinds of `eIndicatorType`. The client's state alone
/// answers.
namespace Indicators {

int KindOf(std::string_view name);   // "MailCount"; None for an unknown one
std::optional<bool> IsOn(int kind);  // no answer for a kind that nobody works out

// The further dots of two kinds.
bool CheckShow_HeroLatent_Quest();
bool HasSpecialDungeonTicket();
bool HasRiftWithAlarm();

bool CheckShow_Hero_CollectionQuest();
bool CheckShow_AncientShop();
bool CheckShow_NaviMenu();

}  // namespace Indicators
