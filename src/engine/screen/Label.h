#pragma once
#include <functional>
#include <string>

#include "engine/draw/TextLayout.h"
#include "engine/draw/TextStyle.h"
#include "engine/screen/Graphic.h"

/// Shows a text on its rectangle. In a direction in which the rectangle has no size, the text takes what it
/// needs, around the pivot.
///
/// All lengths are in units of the design.
class Label : public Graphic {
public:
    const std::string& GetText() const { return m_text; }
    void SetText(std::string_view text);

    const TextStyle& Style() const { return m_style; }
    void SetStyle(const TextStyle& style);
    /// Colour, tint, outline, shadow and gradient, of which those are added that `Outline`, `Shadow` and
    /// `Gradient` on the same object give.
    TextPaint Paint() const;

    // The most frequent ones of the style.
    void SetFont(std::string_view family);
    void SetFontSize(float size);
    void SetAlign(TextAcross across);
    void SetBestFit(bool bestFit, float minSize = 10, float maxSize = 40);

    /// On one line, and at a given width. Known before the text is ever drawn.
    float PreferredWidth() { return Measure(m_text).x; }
    float PreferredHeight(float width) { return Measure(m_text, width).y; }
    float PreferredHeight();  // at its present width
    /// What any text would need with the settings of this one; -1: as wide as it needs.
    glm::vec2 Measure(std::string_view text, float width = -1);

    int LineCount() { return Layout().LineCount(); }
    int LinesThatFit() { return Layout().LinesThatFit(); }
    /// Where its letters stand, for carets and links.
    const TextLayout& Layout();
    /// The bottom left of the layout's box, counted from the pivot.
    glm::vec2 LayoutOrigin();

    /// Texts of scene files that begin with a name of a text table are put into the player's language here.
    /// What it answers empty is shown as it stands.
    using Translator = std::function<std::string(std::string_view text)>;
    static void SetTranslator(Translator translate);

    std::optional<float> PreferredSize(int axis) override;
    void OnCreate() override;
    void OnPlaced() override;

protected:
    void Draw(Look& look) override;
    Color Tint() const override { return {}; }
    bool StandsOnPixels() const override { return true; }
    void LayOutAnew();

    std::string m_text;
    TextStyle m_style;
    float m_outline = 0;
    Color m_outlineColor{0, 0, 0, 1};
    glm::vec2 m_shadow{0, 0};
    Color m_shadowColor{0, 0, 0, 0.5f};
    Color m_top, m_bottom;

private:
    TextLayout m_layout;
    glm::vec2 m_laidBox{0, 0};
    float m_laidScale = 0;  // 0: has to be laid out
};
