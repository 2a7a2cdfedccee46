#pragma once

/// What the buttons do in the real-time arena: they only ask the server, which sends the action to both
/// players. Nothing is sent while another action is under way, or when the turn's time is up.
namespace LiveOrders {

void SelectSkill(int slot);
void Pass();

}  // namespace LiveOrders
