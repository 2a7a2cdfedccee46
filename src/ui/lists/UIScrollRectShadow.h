#pragma once
#include "engine/objects/Component.h"

/// Shows shadows at those edges of a scroll view behind which there is more. It stands on the view or
/// inside it.
class UIScrollRectShadow : public Component {
public:
    void OnEnable() override;

protected:
    void Show();

    Ref<Object> m_ShadowTop, m_ShadowBottom, m_ShadowLeft, m_ShadowRight;
};
