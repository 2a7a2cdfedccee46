#pragma once
#include "engine/objects/Component.h"

/// All sets of runes, of which the player chooses one, with how much of each is in the bag: the kit's
/// `RuneSetChoice`.
class RuneSetChoice : public Component {
public:
    enum Stock { RUNES, CONVERTING_GEMS, AMPLIFYING_GEMS, NOTHING };

    void Show(int counted);

    int chosen = 0;  // 0: none
    Event<> change;  // by the player

protected:
    bool m_showsZero = true;
    int m_longestName = 0;  // letters; 0: any
};
