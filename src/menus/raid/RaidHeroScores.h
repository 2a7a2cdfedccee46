#pragma once
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/objects/Component.h"

class Label;
class SlotHeroCard;

/// The heroes of a fight in a row, each over its score: the kit's `RaidHeroScores`.
class RaidHeroScores : public Component {
public:
    void Show(const OrderedMap<int, int>& scoreByKind);  // an unknown kind leaves its place empty

protected:
    std::vector<Ref<SlotHeroCard>> m_heroes;
    std::vector<Ref<Label>> m_scores;
};
