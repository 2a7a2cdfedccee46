/*
 * Fills the strip with the talismans of kind BUFF and fits its panel to their number. Making the
 * list and folding it both end in SetScrollRect, which also passes the count and the open state to
 * g_HudCover.
 */
#include "menus/labyrinth/floor/TalismanStrip.h"

#include "battle/terrain/HudCover.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/layout/Grid.h"
#include "menus/labyrinth/talismans/SlotTalismanCard.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/Cells.h"

COMPONENT(TalismanStrip, Component)
FIELDS(m_tailsmanPanel, m_talismanScrollExtensionBtn, m_talismanScrollExtensionArrow, m_tailsmanContent,
       m_prefabTalisman)
NEEDS(m_tailsmanPanel, m_talismanScrollExtensionBtn, m_talismanScrollExtensionArrow, m_tailsmanContent,
      m_prefabTalisman);

void TalismanStrip::MakeTalismanList() {
    auto held = Talismans::Held(Talismans::Kind::BUFF);
    m_count = static_cast<int>(held.size());
    ShowCells(m_tailsmanContent, m_prefabTalisman, held, &SlotTalismanCard::SetListed);
    SetScrollRect();
}

void TalismanStrip::Fold() {
    m_isOpen = !m_isOpen;
    SetScrollRect();
}

/// Half of a third row shows that there is more.
void TalismanStrip::SetScrollRect() {
    constexpr float MOST_ROWS = 2.5f;
    constexpr glm::vec2 FRAME{20, 12};
    // At least one column, so that the division below cannot be by zero.
    const int columns = std::max(1, m_tailsmanContent->Columns());
    // Rows are rounded up in whole numbers before the cap: with 3 columns, 4 talismans give 2
    // rows, and 7 give 3, cut to 2.5.
    const float rows =
        m_isOpen ? std::min(static_cast<float>((m_count + columns - 1) / columns), MOST_ROWS) : 1;
    const glm::vec2 size =
        (m_tailsmanContent->Cell() + m_tailsmanContent->Gap()) * glm::vec2(std::min(columns, m_count), rows) +
        FRAME;
    // The panel goes when the strip is folded, but the button stays as long as a talisman is held;
    // without it the strip could not be opened again.
    m_tailsmanPanel->SetActive(m_isOpen && m_count > 0);
    m_tailsmanPanel->SetSize(size);
    m_talismanScrollExtensionBtn->SetActive(m_count > 0);
    m_talismanScrollExtensionBtn->SetSize({m_talismanScrollExtensionBtn->Size().x, size.y});
    m_talismanScrollExtensionArrow->SetScale({m_isOpen ? -1 : 1, 1, 1});
    g_HudCover->talismans = m_count;
    g_HudCover->isTalismanScrollOpen = m_isOpen;
}
