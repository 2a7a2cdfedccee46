#pragma once
#include <string>

#include "engine/objects/Component.h"
#include "util/hero/SummonRules.h"

class Image;
class Label;
class PriceTag;

// Heroes who only stand at the altar: its keeper, and one for whoever has not been chosen yet.
inline constexpr int KEEPER_OF_THE_ALTAR = 8807, UNCHOSEN_HERO = 19505;

/// What a tap on a summon's button would do, and take.
struct SummonOffer {
    int count = 1;
    int itemID = 0, price = 0;
    bool isFree = false;
};

/// True, and a message that names the stage it waits for, when it is locked.
bool RefuseLockedSummon(const SummonRules::Summon& summon);
bool IsSummonCurrency(int itemID);  // not a scroll or a ticket
std::string SummonPeriodText(int endDate);

/// The button for one summon or for many: the kit's `SummonButton`.
class SummonButton : public Component {
public:
    /// A locked one does not invite, but takes taps to say what opens it.
    void Show(const SummonOffer& offer, bool isUsable, bool isLocked, bool isMarked = false);

protected:
    Ref<Label> m_CountText;
    Ref<PriceTag> m_Price;
    Ref<Object> m_Indicator, m_Lock;
};

/// How many scrolls or tickets the player has: the kit's `SummonStock`.
class SummonStock : public Component {
public:
    void Show(int itemID);  // 0: it hides

protected:
    Ref<Image> m_TicketIcon;
    Ref<Label> m_TicketAmount;
};
