/*
 * Edits a text by caret and selection, both counted in UTF-16 units, and draws them over a label.
 * Events arrive in OnInput; after creation, changes of the text go through Replace, which filters
 * what comes in, sets the caret behind it, shows the result and raises `change`. The selection is
 * what lies between m_caret and m_anchor, and is empty when they are equal. m_unfinished counts
 * the units before the caret that an input method may still change; KeepUnfinished makes them
 * final and remembers them, so that Type can drop their late delivery. Show must fill the label
 * before ShowMarks reads its layout.
 */
#include "engine/screen/controls/InputField.h"

#include "engine/base/Clock.h"
#include "engine/base/Utf.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/InputMarks.h"

using Content = InputField::Content;
ENUM_NAMES(Content, ANY, NUMBER, PASSWORD);
COMPONENT(InputField, Selectable)
FIELDS(change, submit, end, m_text, m_limit, m_content, m_IsMultiline, m_keepsFocus, m_label, m_placeholder);
COMPONENT(InputMarks, Graphic);

void InputMarks::Show(std::vector<Rect> marks, const Color& color) {
    m_marks = std::move(marks);
    m_color = color;
    Redraw();
}

void InputMarks::Draw(Look& look) {
    // Four corners for each rectangle, counterclockwise from its minimum.
    for (const Rect& r : m_marks)
        for (glm::vec2 corner : {r.min, {r.max.x, r.min.y}, r.max, {r.min.x, r.max.y}})
            look.quads.push_back({corner, {0, 0}});
}

void InputField::OnCreate() {
    if (!m_label) m_label = GetObject().FindIn<Label>();
    // Without a label the field still edits its text, but shows nothing, and the text it starts
    // with is not filtered.
    if (!m_label) return;
    TextStyle style = m_label->Style();
    style.marks = false;  // what players type stands as they typed it
    style.wrap = m_IsMultiline;
    m_label->SetStyle(style);
    // As a child of the label the marks move along when KeepCaretInSight shifts it, so they can
    // use the label's own coordinates.
    Ref<Object> marks = Object::Make("Marks", &m_label->GetObject());
    marks->SetAnchors({});
    m_marks = marks->Add<InputMarks>();
    m_marks->SetTouchable(false);
    // The place to which KeepCaretInSight adds its shift.
    m_labelOffset = m_label->GetObject().GetAnchors().offset;
    m_text = Allowed(m_text, m_limit);
    Show();
}

void InputField::OnDisable() {
    Leave();
    Selectable::OnDisable();
}

/// What of the text the field takes, when it has so many units left; 0: any number.
std::string InputField::Allowed(std::string_view text, int units) const {
    std::string allowed;
    // NextCharacter moves `at` on, so the loop has no step of its own.
    for (size_t at = 0; at < text.size();) {
        char32_t c = NextCharacter(text, at);
        // From "a\r\nb" a single line keeps "ab", a multiline field "a\nb".
        if (c == '\r' || (c == '\n' && !m_IsMultiline)) continue;
        if (c < ' ' && c != '\n') continue;
        if (m_content == Content::NUMBER && (c < '0' || c > '9')) continue;
        AppendCharacter(allowed, c);
    }
    // The cut comes last, so refused characters use up no room: "1a2b3" as a NUMBER with 2 units
    // left gives "12".
    return units > 0 ? Utf16Cut(allowed, 0, units) : allowed;
}

void InputField::SetText(std::string_view text) {
    Replace(0, Utf16Length(m_text), text);
}

void InputField::SetLimit(int units) {
    m_limit = units;
    // A copy, since Replace gets a view and assigns m_text. A text that is too long for the new
    // limit is cut at once.
    SetText(std::string(m_text));
}

/// Puts a text in place of the units from `from` to `to`; the caret stands behind it.
void InputField::Replace(int from, int to, std::string_view text, bool isUnfinished) {
    int length = Utf16Length(m_text);
    std::string before = Utf16Cut(m_text, 0, from), after = Utf16Cut(m_text, to, length - to);
    // The room beside what stays: with a limit of 10 and 3 of 8 units replaced, 5 stay and 5 are
    // left.
    int left = m_limit - Utf16Length(before) - Utf16Length(after);
    // Allowed takes 0 as "any number", so a full field has to be caught here, or it would accept
    // everything.
    std::string typed = m_limit > 0 && left <= 0 ? "" : Allowed(text, m_limit > 0 ? left : 0);
    // Counted from what was accepted, which may be shorter than what came in.
    m_caret = m_anchor = Utf16Length(before + typed);
    m_unfinished = isUnfinished ? Utf16Length(typed) : 0;
    std::string next = before + typed + after;
    bool isNew = m_text != next;
    m_text = std::move(next);
    Show();
    // Raised last, so that listeners find text, caret and label in their new state. The same text
    // again moves the caret, but raises nothing.
    if (isNew) change.Raise(m_text);
}

void InputField::Focus() {
    // Leaving early when focused keeps the caret and the selection where they are.
    if (!CanBeUsed() || IsFocused()) return;
    Input::SetFocus(this);
    m_caret = m_anchor = Utf16Length(m_text);
    Show();
}

void InputField::Leave() {
    // Checked first, so that a field without the focus does not take it from another one.
    if (IsFocused()) Input::SetFocus(nullptr);
}

bool InputField::IsFocused() const {
    return Input::Focus() == this;
}

void InputField::OnFocusLost() {
    KeepUnfinished();
    m_anchor = m_caret;
    Show();
    end.Raise(m_text);
}

void InputField::Select(int from, int to) {
    KeepUnfinished();
    int length = Utf16Length(m_text);
    // `from` may lie behind `to`, as when a drag goes left; the caret is at `to` in either case.
    m_anchor = std::clamp(from, 0, length);
    m_caret = std::clamp(to, 0, length);
    Show();
}

std::string InputField::Selected() const {
    return Utf16Cut(m_text, std::min(m_caret, m_anchor), std::abs(m_caret - m_anchor));
}

/// The place before or after the character at the caret.
int InputField::Beside(int step) const {
    int length = Utf16Length(m_text);
    // `step` is 1 or -1. If a character of two units begins at 1, a step right from there gives 2,
    // inside of it, and then 3. At the ends of the text the place stays the same.
    int to = std::clamp(m_caret + step, 0, length);
    // A cut never splits a character: when it comes back shorter, `to` was inside of one.
    if (Utf16Length(Utf16Cut(m_text, 0, to)) != to) to += step;
    return to;
}

void InputField::Type(const InputEvent& event) {
    bool isUnfinished = event.kind == InputEvent::COMPOSE;
    // With nothing being composed, an empty text would only delete the selection.
    if (isUnfinished && event.text.empty() && m_unfinished == 0) return;
    if (isUnfinished) m_kept.clear();
    // This is the late delivery of what already stands in the text. It is dropped once; the same
    // text typed again is accepted.
    if (!m_kept.empty() && event.text == m_kept) return m_kept.clear();
    // A blank or a full stop follows the syllable that it ends, which the input method has yet to deliver.
    auto isLatin = [](const std::string& text) { return !text.empty() && (text[0] & 0x80) == 0; };
    std::string unfinished = Utf16Cut(m_text, m_caret - m_unfinished, m_unfinished);
    // Once the syllable is kept, the range below no longer covers it, and the blank goes in behind
    // it instead of over it. The first byte decides: below 0x80 counts as Latin.
    if (!isUnfinished && !unfinished.empty() && !isLatin(unfinished) && isLatin(event.text)) KeepUnfinished();

    // Each new state of a composition replaces the last: with the caret at 5 and 1 unit
    // unfinished, units 4 to 5 are exchanged.
    int from = std::min(m_caret - m_unfinished, m_anchor), to = std::max(m_caret, m_anchor);
    Replace(from, to, event.text, isUnfinished);
}

/// The field goes on without the input method.
void InputField::KeepUnfinished() {
    // With nothing unfinished, m_kept stays as it is, so a second call does not lose what is still
    // to be delivered.
    if (m_unfinished > 0) m_kept = Utf16Cut(m_text, m_caret - m_unfinished, m_unfinished);
    m_unfinished = 0;
}

/// After the last field of the screen comes the first.
void InputField::FocusNext() {
    Ref<Canvas> canvas = GetObject().FindAbove<Canvas>();
    if (!canvas) return;
    auto fields = canvas->Outermost().GetObject().FindAllIn<InputField>(Object::ACTIVE);
    // Puts this field first and keeps the order: from B in A, B, C the list becomes B, C, A, and
    // the search begins at C.
    std::ranges::rotate(fields, std::ranges::find(fields, this, &Ref<InputField>::Get));
    auto next =
        std::find_if(fields.begin() + 1, fields.end(), [](auto& field) { return field->CanBeUsed(); });
    if (next == fields.end()) return;
    // Has to come before the exchange, which hands over m_kept.
    KeepUnfinished();
    (*next)->m_kept = std::exchange(m_kept, {});  // the input method delivers it there
    (*next)->Focus();
}

void InputField::OnInput(const InputEvent& event) {
    if (event.kind == InputEvent::TEXT || event.kind == InputEvent::COMPOSE) return Type(event);
    bool isEnter = event.kind == InputEvent::KEY_DOWN && event.key == Key::ENTER;
    // Otherwise the input method's late delivery would not be recognised, and the syllable would
    // stand there twice.
    if (isEnter || event.kind == InputEvent::PASTE) KeepUnfinished();
    int from = std::min(m_caret, m_anchor), to = std::max(m_caret, m_anchor);
    if (event.kind == InputEvent::PASTE) return Replace(from, to, event.text);
    switch (event.key) {
        case Key::BACKSPACE:
            // A selection is deleted as a whole; without one, the character before the caret goes.
            // At the start the range is empty and nothing happens.
            return Replace(from == to ? Beside(-1) : from, to, "");
        case Key::DELETE:
            return Replace(from, from == to ? Beside(1) : to, "");
        case Key::LEFT:
            // With a selection, the arrow only goes to that end of it and no further.
            return from == to ? Select(Beside(-1), Beside(-1)) : Select(from, from);
        case Key::RIGHT:
            return from == to ? Select(Beside(1), Beside(1)) : Select(to, to);
        case Key::HOME:
            return Select(0, 0);
        case Key::END:
            return Select(Utf16Length(m_text), Utf16Length(m_text));
        case Key::SELECT_ALL:
            return Select(0, Utf16Length(m_text));
        case Key::COPY:
        case Key::CUT:
            // A password never gets to the clipboard, and an empty selection leaves the clipboard
            // as it was.
            if (from == to || m_content == Content::PASSWORD) return;
            Device::SetClipboard(Selected());
            if (event.key == Key::CUT) Replace(from, to, "");
            return;
        case Key::ENTER:
            if (m_IsMultiline) return Replace(from, to, "\n");
            // Listeners of `submit` run while the field still has the focus; it is given up only
            // afterwards.
            submit.Raise(m_text);
            if (!m_keepsFocus) Leave();
            return;
        case Key::TAB:
            return FocusNext();
        case Key::BACK:
            Input::UseBack();
            return Leave();
        default:
            return;
    }
}

int InputField::PlaceAt(const Pointer& pointer) {
    if (!m_label) return 0;
    // From pixels of the window to the label's own coordinates. The label carries the shift of a
    // long text, so that is accounted for.
    glm::vec4 point = glm::inverse(m_label->GetObject().ToWorld()) * glm::vec4(pointer.position, 0, 1);
    return m_label->Layout().IndexAt(glm::vec2(point) - m_label->LayoutOrigin());
}

void InputField::OnClick(const Pointer& pointer) {
    // Read before Focus changes it: the first click leaves the caret at the end of the text, later
    // ones place it.
    bool wasFocused = IsFocused();
    Focus();
    if (wasFocused) Select(PlaceAt(pointer), PlaceAt(pointer));
}

void InputField::OnBeginDrag(const Pointer& pointer) {
    Focus();
    // Only the fixed end is set here; OnDrag brings the caret to the pointer.
    m_anchor = PlaceAt(pointer);
}

void InputField::OnDrag(const Pointer& pointer) {
    if (IsFocused()) Select(m_anchor, PlaceAt(pointer));
}

void InputField::Show() {
    if (!m_label) return;
    std::string shown = m_text;
    if (m_content == Content::PASSWORD) {
        shown.clear();
        // One dot for each unit, not for each character, so that places in m_text are also places
        // in the label.
        for (int i = Utf16Length(m_text); i > 0; --i) shown += "•";
    }
    m_label->SetText(shown);
    if (m_placeholder) m_placeholder->SetActive(m_text.empty());
    // Starts the blinking anew, so the caret is lit right after a change.
    m_sinceMoved = 0;
    ShowMarks();
}

void InputField::ShowMarks() {
    if (!m_marks) return;
    if (!IsFocused()) return m_marks->Show({}, {});
    const TextLayout& layout = m_label->Layout();
    // Comes before the label's matrix is read below, since it may move the label.
    KeepCaretInSight(layout.CaretAt(m_caret).position.x);

    if (m_caret != m_anchor)
        return m_marks->Show(LinesOf(std::min(m_caret, m_anchor), std::max(m_caret, m_anchor)),
                             Color{0.29f, 0.64f, 1, 0.35f});
    constexpr float STROKE = 1.5f;
    // What is being composed gets a thin line at its foot.
    std::vector<Rect> marks = LinesOf(m_caret - m_unfinished, m_caret);
    for (Rect& line : marks) line.max.y = line.min.y + STROKE;
    auto caret = layout.CaretAt(m_caret);
    glm::vec2 foot = caret.position + m_label->LayoutOrigin();
    Rect mark{foot, foot + glm::vec2(STROKE, caret.height)};
    const glm::mat4& world = m_label->GetObject().ToWorld();
    Screens::SetTextPlace(world * glm::vec4(mark.min, 0, 1), world * glm::vec4(mark.max, 0, 1));
    // Lit for the first half of each second: at 1.7 it is dark, at 2.2 lit again.
    bool isLit = std::fmod(m_sinceMoved, 1.f) < 0.5f;
    if (isLit) marks.push_back(mark);
    m_marks->Show(marks, m_label->GetColor());
}

/// What part of the text covers, line by line.
std::vector<Rect> InputField::LinesOf(int from, int to) {
    std::vector<Rect> lines;
    if (from == to) return lines;
    const TextLayout& layout = m_label->Layout();
    glm::vec2 origin = m_label->LayoutOrigin();
    auto begin = layout.CaretAt(from), end = layout.CaretAt(to);
    for (int line = begin.line; line <= end.line; ++line) {
        // Lines in the middle are marked over the whole width.
        float left = line == begin.line ? begin.position.x : 0;
        // At least `left`, for a text may run beyond its label, and the rectangle must not turn
        // over.
        float right = line == end.line ? end.position.x : std::max(m_label->GetObject().Size().x, left);
        // Lines go downwards at the height of the first: with its foot at 100 and a height of 20,
        // the third has its foot at 60.
        float foot = begin.position.y - static_cast<float>(line - begin.line) * begin.height;
        lines.push_back({origin + glm::vec2(left, foot), origin + glm::vec2(right, foot + begin.height)});
    }
    return lines;
}

/// Moves a text that is longer than its field, so that the caret is seen.
void InputField::KeepCaretInSight(float caret) {
    if (m_IsMultiline) return;
    Object& label = m_label->GetObject();
    constexpr float CARET = 2;
    float width = label.Size().x;
    if (width <= 0) return;
    // In a width of 200 a caret at 250 gives a shift of -52 and is seen at 198. Back at 30 it
    // would be at -22, so the shift becomes -30.
    if (caret + m_shift > width - CARET) m_shift = width - CARET - caret;
    if (caret + m_shift < 0) m_shift = -caret;
    float toItsEnd = std::min(0.f, width - CARET - m_label->PreferredWidth());  // a short text stays in place
    // When a long text gets shorter, this pulls it back, so that no gap stays behind its end.
    m_shift = std::clamp(m_shift, toItsEnd, 0.f);
    Anchors anchors = label.GetAnchors();
    anchors.offset = m_labelOffset + glm::vec2(m_shift, 0);
    label.SetAnchors(anchors);
}

void InputField::OnUpdate() {
    if (!IsFocused()) return;
    m_sinceMoved += Clock::RealDelta();
    // Only the caret blinks; a selection stays as Show drew it.
    if (m_caret == m_anchor) ShowMarks();
}
