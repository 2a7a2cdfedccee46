/*
 * Lays out a text, paints the layout into a mesh and hands its vertices over as quads. Each stage
 * is kept until its input changes: the layout goes with box and scale, the mesh with the paint. A
 * new text or style discards the layout and the measured sizes through LayOutAnew, while outline
 * and shadow only ask for a redraw. A translated label keeps its key, so that TranslateAnew can
 * look it up again.
 */
#include "engine/screen/Label.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/effects/GradientEffect.h"
#include "engine/screen/effects/Outline.h"
#include "engine/screen/effects/Shadow.h"
#include "engine/screen/layout/LayoutPart.h"

ENUM_NAMES(TextAcross, LEFT, CENTER, RIGHT);
ENUM_NAMES(TextUpright, TOP, MIDDLE, BOTTOM);

#define STYLE(name) .Part(#name, &Self::m_style, &TextStyle::name)
#define PAINT(name) .Part(#name, &Self::m_paint, &TextPaint::name)
COMPONENT(Label, Graphic)
FIELDS(m_text, m_isSet, m_key)
    .Part("fontSize", &Self::m_style, &TextStyle::size)  // `size` is that of the rectangle
    STYLE(font) STYLE(bold) STYLE(italic) STYLE(marks) STYLE(across) STYLE(upright) STYLE(lineSpacing)
        STYLE(letterSpacing) STYLE(wrap) STYLE(truncate) STYLE(bestFit) STYLE(minSize) STYLE(maxSize)
            PAINT(top) PAINT(bottom) PAINT(outline) PAINT(outlineColor) PAINT(shadow) PAINT(shadowColor);

static Label::Translator s_translate;

void Label::SetTranslator(Translator translate) {
    s_translate = std::move(translate);
}

void Label::OnCreate() {
    // The text that the object comes with serves as the key, unless it has been marked as set.
    if (m_isSet || !s_translate || m_text.empty()) return;
    Translate(m_text);
}

void Label::Translate(std::string key) {
    std::string text = s_translate(key);
    // An empty answer leaves both the text and the key as they were.
    if (text.empty()) return;
    // Before the key is stored, as SetText clears it. The parameter is a copy, so it outlives that
    // even when TranslateAnew passes m_key itself.
    SetText(text);
    m_key = std::move(key);
}

void Label::TranslateAnew() {
    for (auto& root : Scenes::Roots())
        for (auto& label : root->FindAllIn<Label>())
            if (!label->m_key.empty()) label->Translate(label->m_key);
}

void Label::SetText(std::string_view text) {
    // Flag and key come before the comparison: even the same text, once set, is no longer a
    // translation and is passed over by TranslateAnew.
    m_isSet = true;
    m_key.clear();
    if (m_text == text) return;
    m_text = text;
    LayOutAnew();
}

void Label::SetStyle(const TextStyle& style) {
    if (m_style == style) return;
    m_style = style;
    LayOutAnew();
}

void Label::SetFont(std::string_view family) {
    TextStyle style = m_style;
    style.font = family;
    SetStyle(style);
}

void Label::SetFontSize(float size) {
    TextStyle style = m_style;
    style.size = size;
    SetStyle(style);
}

void Label::SetAlign(TextAcross across) {
    TextStyle style = m_style;
    style.across = across;
    SetStyle(style);
}

void Label::SetBestFit(bool bestFit, float minSize, float maxSize) {
    TextStyle style = m_style;
    style.bestFit = bestFit;
    style.minSize = minSize;
    style.maxSize = maxSize;
    SetStyle(style);
}

void Label::SetOutline(float width, const Color& color) {
    m_paint.outline = width;
    m_paint.outlineColor = color;
    Redraw();
}

void Label::SetShadow(glm::vec2 offset, const Color& color) {
    m_paint.shadow = offset;
    m_paint.shadowColor = color;
    Redraw();
}

void Label::LayOutAnew() {
    // A scale of 0 marks all three as out of date; Layout and Measure compare it with the present
    // scale and work anew.
    m_scale = m_free.scale = m_wrapped.scale = 0;
    Redraw();
    LayoutPart::Mark(GetObject());
}

/// How much larger than the others the letters of an enlarged element are cut. In steps, so that one that
/// grows does not have them cut in every frame.
static float Enlargement(const Object& element, Canvas& canvas) {
    // The length of the first column is the stretching along x; dividing by that of the outermost
    // canvas leaves only the enlargement within it. 1.3 gives 1.5, 3 gives 2, and 0.5 stays at 1.
    float scale = glm::length(glm::vec3(element.ToWorld()[0])) /
                  glm::length(glm::vec3(canvas.Outermost().GetObject().ToWorld()[0]));
    return scale < 1.2f ? 1 : scale < 1.6f ? 1.5f : 2;
}

/// Letters are cut for the pixels that they get; a text on no canvas is measured as on a screen of the
/// design's size.
float Label::Scale() const {
    Ref<Canvas> canvas = GetCanvas();
    return canvas ? canvas->ScaleFactor() * Enlargement(GetObject(), *canvas) : 1;
}

const TextLayout& Label::Layout() {
    glm::vec2 size = GetObject().Size();
    // -1 leaves an axis without a limit; LayoutOrigin then takes the size that the text needs.
    glm::vec2 box(size.x > 0 ? size.x : -1, size.y > 0 ? size.y : -1);
    float scale = Scale();
    if (scale == m_scale && box == m_box) return m_layout;
    m_layout = TextLayout(m_text, m_style, box, scale);
    // No longer matches the paint in Draw, which makes a new mesh from the new layout even if the
    // colours are the same.
    m_painted.outline = -1;
    m_box = box;
    m_scale = scale;
    return m_layout;
}

glm::vec2 Label::LayoutOrigin() {
    // Layout comes first, as it brings m_box up to date. With a box of 200 by -1, a needed height
    // of 30 and the pivot in the middle, the origin is -100, -15.
    glm::vec2 needed = Layout().Size();
    glm::vec2 box(m_box.x < 0 ? needed.x : m_box.x, m_box.y < 0 ? needed.y : m_box.y);
    return -GetObject().GetAnchors().pivot * box;
}

glm::vec2 Label::Measure(std::string_view text, float width) {
    return TextLayout(text, m_style, {width, -1}, Scale()).Size();
}

glm::vec2 Label::Measure(float width) {
    // Kept apart, so that measuring at a width does not push out the free size.
    Measured& known = width < 0 ? m_free : m_wrapped;
    float scale = Scale();
    if (known.scale != scale || known.width != width) known = {width, Measure(m_text, width), scale};
    return known.size;
}

std::optional<float> Label::PreferredSize(int axis) {
    return axis == 0 ? PreferredWidth() : PreferredHeight();
}

TextPaint Label::Paint() const {
    // Starts from the label's own values, which show again once an effect is switched off. Of two
    // active effects of one kind, the later component counts.
    TextPaint paint = m_paint;
    paint.color = m_color;
    for (Component* c : GetObject().Components()) {
        if (!c->IsActive()) continue;
        if (auto* outline = dynamic_cast<Outline*>(c)) {
            paint.outline = outline->Width();
            paint.outlineColor = outline->GetColor();
        } else if (auto* shadow = dynamic_cast<Shadow*>(c)) {
            paint.shadow = shadow->Distance();
            paint.shadowColor = shadow->GetColor();
        } else if (auto* gradient = dynamic_cast<GradientEffect*>(c)) {
            paint.top = gradient->Top();
            paint.bottom = gradient->Bottom();
        }
    }
    return paint;
}

void Label::Draw(Look& look) {
    if (m_text.empty()) return;
    const TextLayout& layout = Layout();
    TextPaint paint = Paint();
    // Has to follow Layout, which resets m_painted when it makes a new layout.
    if (m_painted != paint) {
        m_mesh = layout.Draw(paint);
        m_painted = paint;
    }
    glm::vec2 origin = LayoutOrigin();
    look.texture = m_mesh.texture;
    look.onPixel = origin;
    // A copy is moved, not m_mesh: that is used again while the paint stays the same, and would
    // shift further with every drawing.
    look.quads = m_mesh.vertices;
    for (UiVertex& vertex : look.quads) vertex.position += origin;
}
