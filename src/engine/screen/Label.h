#pragma once
#include <functional>
#include <string>

#include "engine/draw/text/TextLayout.h"
#include "engine/draw/text/TextStyle.h"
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
    // The most frequent changes of it.
    void SetFont(std::string_view family);
    void SetFontSize(float size);
    void SetAlign(TextAcross across);
    void SetBestFit(bool bestFit, float minSize = 10, float maxSize = 40);

    /// `Outline`, `Shadow` and `GradientEffect` on the same object go before its own.
    TextPaint Paint() const;
    void SetOutline(float width, const Color& color);
    void SetShadow(glm::vec2 offset, const Color& color);

    // Known before the text is ever drawn.
    float PreferredWidth() { return Measure(-1).x; }  // on one line
    float PreferredHeight(float width) { return Measure(width).y; }
    float PreferredHeight() { return PreferredHeight(GetObject().Size().x); }
    /// What any text would need with the settings of this one; -1: as wide as it needs.
    glm::vec2 Measure(std::string_view text, float width = -1);

    int LineCount() { return Layout().LineCount(); }
    int LinesThatFit() { return Layout().LinesThatFit(); }
    /// Where its letters stand, for carets; and where the bottom left of that is, counted from the pivot.
    const TextLayout& Layout();
    glm::vec2 LayoutOrigin();

    /// Puts a text of a scene file into the player's language; what it answers empty stands as it is.
    using Translator = std::function<std::string(std::string_view text)>;
    static void SetTranslator(Translator translate);
    /// The same for all scenes that are loaded, when the language has changed.
    static void TranslateAnew();

    std::optional<float> PreferredSize(int axis) override;
    void OnCreate() override;

protected:
    void Draw(Look& look) override;
    bool PaintsItself() const override { return true; }

    std::string m_text;
    TextStyle m_style;
    TextPaint m_paint;
    // Fields, so that copies know them, too.
    bool m_isSet = false;  // by code, so nothing to translate
    std::string m_key;     // what the scene file says, while its translation is shown

private:
    struct Measured {
        float width = 0;
        glm::vec2 size{0, 0};
        float scale = 0;  // that it was measured at; 0: it is not known
    };
    glm::vec2 Measure(float width);
    void Translate(std::string key);
    void LayOutAnew();
    float Scale() const;

    TextLayout m_layout;
    TextMesh m_mesh;
    TextPaint m_painted;  // how the mesh is
    glm::vec2 m_box{0, 0};
    float m_scale = 0;  // of layout and mesh; 0: there are none
    Measured m_free, m_wrapped;
};
