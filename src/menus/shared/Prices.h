#pragma once
#include <functional>
#include <string>

#include "engine/objects/Ref.h"

class Component;
class Image;

// Texts for `CanPay` that name the currency.
inline constexpr int TOO_LITTLE_SILVER = 21185, TOO_FEW_CRYSTALS = 21236;

/// How many the player has: of a currency, a ticket, or any other item.
int AmountOwned(int itemID);
/// Its picture, beside a price or an amount. The image keeps its size.
void ShowItemIcon(const Ref<Image>& icon, int itemID);

/// Whether the player has that much. If not, says so, and offers the way to the shop that sells it. `message`
/// is the number of a text in place of the usual one; {0} is the item's name.
///
///     if (!CanPay(_tagITEMID::SILVER, cost)) return;
bool CanPay(int itemID, int amount, int message = 0);

/// Asks with the price beside the item's picture. `yes` follows only when the player agrees and `CanPay`;
/// `Ask` has what the owner is for.
void AskPrice(Component* owner, const std::string& text, int itemID, int cost, std::function<void()> yes,
              const std::string& title = {});
/// The same for silver that the player is to get.
void AskSale(Component* owner, const std::string& text, int silver, std::function<void()> yes);
