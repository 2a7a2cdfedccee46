/*
 * Remembers the list and the item that a row stands for.
 */
#include "ui/lists/LoopBaseItem.h"

#include "engine/objects/ComponentClass.h"
#include "ui/lists/LoopScrollView.h"

COMPONENT(LoopBaseItem, Component);

void LoopBaseItem::Reload(LoopScrollView& list, int index) {
    m_list = &list;
    m_index = index;
}
