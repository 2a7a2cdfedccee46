/*
 * Keeps the colour and material common to what a canvas draws, and reports changes to that canvas
 * through Redraw.
 */
#include "engine/screen/Graphic.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasElements.h"

COMPONENT(Graphic, ScreenPart) FIELDS(m_color, m_IsTouchable, m_material);

Graphic::Graphic() = default;
Graphic::~Graphic() = default;

void Graphic::SetColor(const Color& color) {
    if (m_color == color) return;
    m_color = color;
    Redraw();
}

void Graphic::SetMaterial(Ptr<Material> material) {
    if (m_material == material) return;
    m_material = std::move(material);
    m_hasOwnMaterial = false;
    Redraw();
}

Material& Graphic::OwnMaterial() {
    if (!m_hasOwnMaterial) SetMaterial(m_material ? m_material->Copy() : New<Material>());
    // Only after SetMaterial, which clears the flag; the other way round, the next call would copy
    // again.
    m_hasOwnMaterial = true;
    return *m_material;
}

void Graphic::SetNativeSize() {
    glm::vec2 size = NativeSize();
    if (size != glm::vec2(0)) GetObject().SetSize(size);
}

Ref<Canvas> Graphic::GetCanvas() const {
    return GetObject().FindAbove<Canvas>();
}

void Graphic::Redraw() {
    // While the flag is set a drawing is still to come, so further changes need no report.
    if (std::exchange(m_isDue, true)) return;
    if (m_canvas) m_canvas->Redraw(*this);
}
