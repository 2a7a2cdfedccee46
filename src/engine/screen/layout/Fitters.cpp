/*
 * Sizes an object from its contents or to a fixed ratio, during the fitting half of the layout
 * step. FitItself runs for the width first and later for the height; SizeFitter asks Measure,
 * while AspectFitter works from the other side or from the parent.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/layout/AspectFitter.h"
#include "engine/screen/layout/SizeFitter.h"

using Fit = SizeFitter::Fit;
using Mode = AspectFitter::Mode;
ENUM_NAMES(Fit, OFF, MIN, PREFERRED);
ENUM_NAMES(Mode, WIDTH, HEIGHT, INSIDE, ENVELOPE);
COMPONENT(SizeFitter, LayoutPart) FIELDS(m_width, m_height);
COMPONENT(AspectFitter, LayoutPart) FIELDS(m_ratio, m_mode);

void SizeFitter::FitItself(int axis) {
    Fit fit = axis == 0 ? m_width : m_height;
    if (fit == Fit::OFF) return;
    LayoutSize wanted = Measure(GetObject(), axis);
    glm::vec2 size = GetObject().Size();
    size[axis] = fit == Fit::MIN ? wanted.min : wanted.preferred;
    GetObject().SetSize(size);
}

void AspectFitter::SetMode(Mode mode) {
    m_mode = mode;
    OnChildren();
}

void AspectFitter::FitItself(int axis) {
    if (m_ratio <= 0) return;
    glm::vec2 size = GetObject().Size();
    if (m_mode == Mode::WIDTH) {
        // Waits for axis 1, when the width is settled: 200 wide at ratio 2 becomes 100 high.
        if (axis == 1) GetObject().SetSize({size.x, size.x / m_ratio});
        return;
    }
    if (m_mode == Mode::HEIGHT) {
        GetObject().SetSize({size.y * m_ratio, size.y});
        return;
    }
    Ref<Object> parent = GetObject().Parent();
    if (!parent) return;
    glm::vec2 around = parent->Size();
    bool isWider = around.x > around.y * m_ratio;
    // In a parent of 400 by 100 at ratio 2, INSIDE takes the height and gives 200 by 100; ENVELOPE
    // takes the width and gives 400 by 200.
    float height = isWider == (m_mode == Mode::INSIDE) ? around.y : around.x / m_ratio;
    GetObject().SetSize({height * m_ratio, height});
}
