#pragma once
#include "engine/objects/Component.h"

class LoopScrollView;

/// Base of the rows of a `LoopScrollView`.
class LoopBaseItem : public Component {
public:
    /// Shows that item from now on. Overrides call the base first.
    virtual void Reload(LoopScrollView& list, int index);

    int Index() const { return m_index; }  // -1: none yet
    Ref<LoopScrollView> GetLoopScrollView() const { return m_list; }

private:
    Ref<LoopScrollView> m_list;
    int m_index = -1;
};
