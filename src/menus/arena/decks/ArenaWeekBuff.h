#pragma once
#include "engine/objects/Component.h"

class Label;
class SlotHeroCard;

/// The heroes who fight better in the arena this week, and by how much.
class ArenaWeekBuff : public Component {
public:
    void DrawArenaWeekBuff();
    static void MarkCard(SlotHeroCard& card);  // when it shows one of them

protected:
    std::vector<Ref<SlotHeroCard>> listBuffHero;
    Ref<Label> m_buffDescText;
};
