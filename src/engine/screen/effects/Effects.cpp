/*
 * Effects rework the vertex list of a graphic in place. Shadow and outline put tinted, shifted
 * copies at the front of the list, behind the picture; the gradient multiplies colours by height.
 * Setters call `Changed`, which has the graphic drawn again.
 */
#include "engine/draw/UiVertex.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/effects/GradientEffect.h"
#include "engine/screen/effects/Outline.h"
#include "engine/screen/effects/Shadow.h"

COMPONENT(Shadow, Effect) FIELDS(m_color, m_distance);
COMPONENT(Outline, Effect) FIELDS(m_color, m_width);
COMPONENT(GradientEffect, Effect) FIELDS(m_top, m_bottom);

void Effect::Changed() {
    if (Ref<Graphic> graphic = GetObject().Get<Graphic>()) graphic->Redraw();
}

/// Puts the same picture in one colour behind the quads that there were at first.
static void AddBehind(std::vector<UiVertex>& quads, size_t count, glm::vec2 by, const Color& color) {
    std::vector<UiVertex> behind(quads.end() - static_cast<ptrdiff_t>(count), quads.end());
    for (UiVertex& vertex : behind) {
        // The vertex's own alpha stays a factor, so see-through parts get a fainter copy: 0.5
        // times 0.5 gives 0.25.
        Color own = Color::FromBytes(vertex.color);
        vertex.position += by;
        vertex.color = color.WithAlpha(color.a * own.a).Bytes();
    }
    quads.insert(quads.begin(), behind.begin(), behind.end());
}

void Shadow::Apply(std::vector<UiVertex>& quads) const {
    AddBehind(quads, quads.size(), m_distance, m_color);
}

void Outline::Apply(std::vector<UiVertex>& quads) const {
    // Counted before the loop, for the list grows at its front: 4 vertices become 20, not 64 as
    // copies of copies would give.
    size_t count = quads.size();
    for (glm::vec2 corner : {glm::vec2(-1, -1), {1, -1}, {1, 1}, {-1, 1}})
        AddBehind(quads, count, corner * m_width, m_color);
}

void GradientEffect::Apply(std::vector<UiVertex>& quads) const {
    if (quads.empty()) return;
    float low = quads[0].position.y, high = low;
    for (UiVertex& vertex : quads) {
        low = std::min(low, vertex.position.y);
        high = std::max(high, vertex.position.y);
    }
    for (UiVertex& vertex : quads) {
        // Between 10 and 30, a vertex at 15 gets 0.25, nearer the bottom colour; without height
        // the share is 0 instead of a division by zero.
        float share = high > low ? (vertex.position.y - low) / (high - low) : 0;
        vertex.color = (Color::FromBytes(vertex.color) * Color::Between(m_bottom, m_top, share)).Bytes();
    }
}
