#pragma once
#include <vector>

#include "engine/objects/Component.h"

class SlotSpiritChoiceCard;

/// The eight heroes that the player chooses for the spirit summon, on the summon screen.
class SpiritPanel : public Component {
public:
    static bool IsConfirmed();  // the server has a whole choice
    void Draw();

protected:
    void OnButtonSpiritSelectHeroButton();
    void OnClickSpiritResetButton();

    std::vector<Ref<SlotSpiritChoiceCard>> m_slots;
    Ref<Object> m_choose, m_reset;

private:
    void OnClickSpiritHeroSlot(int index);
};
