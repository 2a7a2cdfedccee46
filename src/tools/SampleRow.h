#pragma once
#include "ui/LoopBaseItem.h"

class Label;

/// A row of the long list on the `WidgetsPage`.
class SampleRow : public LoopBaseItem {
public:
    void Reload(LoopScrollView& list, int index) override;

protected:
    void OnButton();

    Ref<Label> m_Number;
};
