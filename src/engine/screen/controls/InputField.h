#pragma once
#include <string>

#include "engine/objects/Event.h"
#include "engine/screen/controls/Selectable.h"
#include "engine/screen/input/Input.h"

class InputMarks;
class Label;

/// Lets players type a text. Lengths and places count UTF-16 units and never split a character.
class InputField : public Selectable, public ClickHandler, public DragHandler, public Input::Taker {
public:
    enum class Content { ANY, NUMBER, PASSWORD };

    /// Every real change, also one made by code.
    Event<std::string> change;
    /// Enter was pressed, or the keyboard's own button for it.
    Event<std::string> submit;
    /// The field no longer gets what is typed.
    Event<std::string> end;

    const std::string& GetText() const { return m_text; }
    void SetText(std::string_view text);  // cut to what fits the limit and the content

    int Limit() const { return m_limit; }
    void SetLimit(int units);  // 0: none
    Content GetContent() const { return m_content; }
    void SetContent(Content content) { m_content = content; }

    /// Opens the keyboard and shows the caret.
    void Focus();
    void Leave();
    bool IsFocused() const;

    int Caret() const { return m_caret; }
    void Select(int from, int to);
    std::string Selected() const;

    void OnCreate() override;
    void OnDisable() override;
    void OnUpdate() override;
    void OnClick(const Pointer& pointer) override;
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnInput(const InputEvent& event) override;
    void OnFocusLost() override;

protected:
    std::string m_text;
    int m_limit = 0;
    Content m_content = Content::ANY;
    bool m_IsMultiline = false;  // Enter begins a new line and submits nothing
    bool m_keepsFocus = false;   // after Enter, for the next line
    Ref<Label> m_label;          // by default the first one below it
    Ref<Object> m_placeholder;   // shown while the field is empty

private:
    std::string Allowed(std::string_view text, int units) const;
    void Replace(int from, int to, std::string_view text, bool isUnfinished = false);
    void Type(const InputEvent& event);
    void KeepUnfinished();
    int Beside(int step) const;
    void FocusNext();
    int PlaceAt(const Pointer& pointer);
    void Show();
    void ShowMarks();
    std::vector<Rect> LinesOf(int from, int to);
    void KeepCaretInSight(float caret);

    int m_caret = 0, m_anchor = 0;  // the selection lies between them
    // What an input method is composing, as a Korean syllable, stands in the text at once: so nobody loses
    // it.
    int m_unfinished = 0;  // units before the caret that it may still change
    std::string m_kept;    // what stayed when the field went on without it; it may still deliver this
    Ref<InputMarks> m_marks;
    float m_sinceMoved = 0;  // seconds, for blinking
    glm::vec2 m_labelOffset{0, 0};
    float m_shift = 0;
};
