#pragma once
#include <vector>

#include "engine/objects/Component.h"

class SlotHeroCard;
struct GuildPVPUserData;

/// A defence with its wounds, as cards that tell more when they are tapped: the kit's `WarDefenders`.
class WarDefenders : public Component {
public:
    void Show(GuildPVPUserData& defender, int deckKey);

protected:
    std::vector<Ref<SlotHeroCard>> listOtherHeroCard;  // four heroes, then two towers
};
