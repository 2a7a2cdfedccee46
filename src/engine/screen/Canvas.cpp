/*
 * Places a canvas on the window and converts between window pixels and its own units. An outermost
 * canvas gets a rectangle in design units and a scale that together cover its pixels; a nested one
 * is left alone and takes its scale factor from the outermost. Enabling fits it and enters it with
 * Screens, disabling takes it out again.
 */
#include "engine/screen/Canvas.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasElements.h"
#include "engine/screen/CanvasScaler.h"
#include "engine/screen/Label.h"
#include "engine/screen/ScreenCamera.h"
#include "engine/screen/Screens.h"
#include "engine/screen/layout/LayoutPart.h"

COMPONENT(Canvas, ScreenPart) FIELDS(m_order, m_IsFree, m_camera);

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

void Canvas::SetOrder(int order) {
    m_order = order;
}

void Canvas::SetCamera(Ref<ScreenCamera> camera) {
    m_camera = camera;
    FitToWindow();
}

bool Canvas::IsNested() const {
    Ref<Object> parent = GetObject().Parent();
    return parent && parent->FindAbove<Canvas>();
}

Canvas& Canvas::Outermost() {
    Canvas* outermost = this;
    // Goes on to the root instead of stopping at the first canvas, so the last one found is the
    // outermost.
    for (Ref<Object> above = GetObject().Parent(); above; above = above->Parent())
        if (Ref<Canvas> canvas = above->Get<Canvas>()) outermost = canvas.Get();
    return *outermost;
}

float Canvas::ScaleFactor() const {
    return const_cast<Canvas*>(this)->Outermost().GetObject().Scale().x;
}

glm::vec2 Canvas::FromScreen(glm::vec2 pixels) const {
    return glm::vec2(glm::inverse(GetObject().ToWorld()) * glm::vec4(pixels, 0, 1));
}

glm::vec2 Canvas::ToScreen(glm::vec2 place) const {
    return glm::vec2(GetObject().ToWorld() * glm::vec4(place, 0, 1));
}

Rect Canvas::Pixels() const {
    glm::vec2 size = Screens::Size();
    if (!m_camera) return {{0, 0}, size};
    glm::vec4 part = m_camera->Viewport();
    // The viewport is in fractions of the window: (0, 0, 0.5, 1) on 1000 by 600 pixels gives the
    // left 500 by 600.
    return {glm::vec2(part.x, part.y) * size, glm::vec2(part.z, part.w) * size};
}

void Canvas::FitToWindow() {
    if (IsNested()) return;
    Rect pixels = Pixels();
    Ref<CanvasScaler> scaler = GetObject().Get<CanvasScaler>();
    float factor = scaler ? scaler->Factor(pixels.Size()) : CanvasScaler::Fit(pixels.Size());
    // The size is divided by the factor that becomes the scale below: 1920 pixels at a factor of 2
    // are 960 units, which cover 1920 pixels again.
    GetObject().SetAnchors({{0, 0}, {0, 0}, {0.5f, 0.5f}, pixels.Center(), pixels.Size() / factor});
    // The rectangle above is set in any case; only a new factor makes the labels need another
    // layout.
    if (factor == GetObject().Scale().x) return;
    GetObject().SetScale(glm::vec3(factor));
    // Letters of other pixels are not quite as wide, so what was made to fit a text has to be made anew.
    for (auto& label : GetObject().FindAllIn<Label>(Object::ACTIVE)) LayoutPart::Mark(label->GetObject());
}

CanvasElements& Canvas::Elements() {
    if (!m_elements) m_elements = New<CanvasElements>(*this);
    return *m_elements;
}

void Canvas::OnCreate() {
    FitToWindow();
}

void Canvas::OnEnable() {
    FitToWindow();
    Screens::Add(*this);
}

void Canvas::OnDisable() {
    Screens::Remove(*this);
}
