#pragma once
#include "ui/lists/LoopBaseItem.h"

class Image;
class Label;

/// A row of the long list on the `WidgetsPage`.
class SampleRow : public LoopBaseItem {
public:
    void Reload(LoopScrollView& list, int index) override;

protected:
    void OnButton();

    Ref<Image> m_Icon;
    Ref<Label> m_Number;
};
