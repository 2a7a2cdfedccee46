#pragma once
#include "engine/objects/Component.h"

/// Hides what its object holds while that is far above or below the screen: for long lists whose cells are
/// heavy to draw.
class FastScrollView : public Component {
public:
    void OnEnable() override { Show(); }
    void OnUpdate() override { Show(); }

protected:
    void Show();

    Ref<Object> m_Panel;
};
