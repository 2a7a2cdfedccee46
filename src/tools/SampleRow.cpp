/*
 * Gives a row its picture and number from its index, and names that number when its button is
 * pressed.
 */
#include "tools/SampleRow.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "ui/overlays/UIToastMsg.h"

COMPONENT(SampleRow, LoopBaseItem) FIELDS(m_Icon, m_Number) HANDLERS(OnButton) NEEDS(m_Icon, m_Number);

void SampleRow::Reload(LoopScrollView& list, int index) {
    static const char* const ICONS[] = {"Item_Coins", "Item_PotionRed", "Item_BookBlue", "Item_KeyGold",
                                        "Item_Chest", "Item_RingGold",  "Item_Buckler"};
    LoopBaseItem::Reload(list, index);
    // Seven pictures in turn: index 9 leaves 9 % 7 = 2 and shows the blue book.
    m_Icon->SetSprite(ResManager::GetResSprite(ICONS[static_cast<size_t>(index) % std::size(ICONS)]));
    // Indices begin at 0 but rows at 1, so index 9,999 reads "Row 10,000".
    m_Number->SetText(Format("Row {0:#,0}", index + 1));
}

void SampleRow::OnButton() {
    UIToastMsg::ShowToolTip(Format("This is row {0:#,0}.", Index() + 1));
}
