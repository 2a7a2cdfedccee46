#pragma once
#include <cstdint>
#include <functional>
#include <string>

class Component;

/// What something costs: so much of a currency, a ticket or another item. Buttons and questions show a
/// `Price`, and the servers make one of what they take. So both change together, and a sale of everything
/// belongs in here.
struct Price {
    Price() = default;
    /// `listed`: the whole of what tables and settings ask. It may be more than an int holds.
    Price(int itemID, int64_t listed);

    int itemID = 0;
    int64_t amount = 0;
};

/// How many the player has: of a currency, a ticket, or any other item.
int AmountOwned(int itemID);
bool HasEnoughFor(const Price& price);

/// Whether the player has that much. If not, says so, and offers the way to the shop that sells it.
///
///     if (!CanPay({_tagITEMID::SILVER, cost})) return;
bool CanPay(const Price& price);
/// "Not enough: Honour Points."
std::string TooLittleOf(int itemID);

/// Asks with the price beside the item's picture. `yes` follows only when the player agrees and `CanPay`;
/// `Ask` has what the owner is for.
void AskPrice(Component* owner, const std::string& text, const Price& price, std::function<void()> yes,
              const std::string& title = {});
/// The same for silver that the player is to get.
void AskSale(Component* owner, const std::string& text, int silver, std::function<void()> yes);
