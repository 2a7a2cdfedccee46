#pragma once
#include "engine/objects/Component.h"

class Grid;
class SlotTalismanCard;

/// The talismans that the player holds, in a corner of the lobby, where they can be folded away.
class TalismanStrip : public Component {
public:
    void MakeTalismanList();
    void Fold();  // or unfolds it

protected:
    Ref<Object> m_tailsmanPanel, m_talismanScrollExtensionBtn, m_talismanScrollExtensionArrow;
    Ref<Grid> m_tailsmanContent;
    Ref<SlotTalismanCard> m_prefabTalisman;

private:
    void SetScrollRect();

    int m_count = 0;
    bool m_isOpen = true;
};
