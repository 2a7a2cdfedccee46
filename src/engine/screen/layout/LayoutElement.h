#pragma once
#include "engine/objects/Component.h"

/// Says what its object wants in a layout, in place of what its contents want. -1: nothing said.
class LayoutElement : public Component {
public:
    /// Left out of the layout: it keeps its own place and size.
    bool IsIgnored() const { return m_ignore; }
    void SetIgnored(bool ignored);

    float MinWidth() const { return m_minWidth; }
    float MinHeight() const { return m_minHeight; }
    float PreferredWidth() const { return m_preferredWidth; }
    float PreferredHeight() const { return m_preferredHeight; }
    float FlexibleWidth() const { return m_flexibleWidth; }
    float FlexibleHeight() const { return m_flexibleHeight; }
    void SetMinWidth(float width) { Set(m_minWidth, width); }
    void SetMinHeight(float height) { Set(m_minHeight, height); }
    void SetPreferredWidth(float width) { Set(m_preferredWidth, width); }
    void SetPreferredHeight(float height) { Set(m_preferredHeight, height); }
    void SetFlexibleWidth(float share) { Set(m_flexibleWidth, share); }
    void SetFlexibleHeight(float share) { Set(m_flexibleHeight, share); }

    void OnEnable() override;
    void OnDisable() override;

protected:
    void Set(float& field, float value);

    bool m_ignore = false;
    float m_minWidth = -1, m_minHeight = -1;
    float m_preferredWidth = -1, m_preferredHeight = -1;
    float m_flexibleWidth = -1, m_flexibleHeight = -1;
};
