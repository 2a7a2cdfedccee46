#include "tools/SampleRow.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "ui/UIToastMsg.h"

COMPONENT(SampleRow, LoopBaseItem) FIELDS(m_Number) HANDLERS(OnButton) NEEDS(m_Number);

void SampleRow::Reload(LoopScrollView& list, int index) {
    LoopBaseItem::Reload(list, index);
    m_Number->SetText(Format("Row {0:#,0}", index + 1));
}

void SampleRow::OnButton() {
    UIToastMsg::ShowToolTip(Format("This is row {0:#,0}.", Index() + 1));
}
