#pragma once
#include "engine/screen/layout/LayoutGroup.h"

/// Places children one after the other: in a row or a column.
class LineLayout : public LayoutGroup {
public:
    void SetSpacing(float spacing) { Set(m_spacing, spacing); }

    /// Gives children the width and height that they want; else they keep their own.
    void SetControl(bool width, bool height) { Set(m_controlWidth, width), Set(m_controlHeight, height); }
    /// Shares out what is left over, also to those that do not ask for it.
    void SetExpand(bool width, bool height) { Set(m_expandWidth, width), Set(m_expandHeight, height); }

protected:
    virtual int Along() const = 0;  // the axis of the line
    bool Controls(int axis) const override { return axis == 0 ? m_controlWidth : m_controlHeight; }
    void PlaceChildren(int axis) override;
    std::optional<LayoutSize> Need(int axis) override;

    float m_spacing = 0;
    bool m_reverse = false;
    bool m_controlWidth = false, m_controlHeight = false;
    bool m_expandWidth = false, m_expandHeight = false;

private:
    LayoutSize SizeOf(Object& child, int axis) const;
    bool Expands(int axis) const { return axis == 0 ? m_expandWidth : m_expandHeight; }
};
