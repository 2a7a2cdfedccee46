/*
 * Walks the tree of a scene from parent to child and reports texts, pictures, buttons and lists
 * that a player could not read or use. On the way down each element gets the clip rectangle and
 * the alpha that those above leave it, and what is in view is collected in drawing order. Overlaps
 * and empty lists are judged after the walk, because they need that whole collection. Faults pass
 * through Report, which drops those that an Excuse on the element or above it covers. Sizes are
 * compared in units of the design, places in pixels.
 */
#include "tests/tours/ScreenCheck.h"

#include "data/message/MessageTable.h"
#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/tweens/TweenRotation.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/CanvasScaler.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/Mask.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/input/Touch.h"
#include "engine/screen/input/TouchArea.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Excuse.h"
#include "ui/widgets/UITextSlideShow.h"
#include "ui/widgets/UiSoundButton.h"

namespace {

constexpr float SMALLEST_TEXT = 12, SMALLEST_BUTTON = 40;  // units of the design
constexpr float SLACK = 1.5f;                              // pixels that nobody sees
constexpr float UNSEEN = 0.05f;                            // alpha

// A negative scale swaps the corners, so they are sorted again after the transform.
Rect ToPixels(const Object& object, const Rect& local) {
    glm::vec2 a(object.ToWorld() * glm::vec4(local.min, 0, 1)),
        b(object.ToWorld() * glm::vec4(local.max, 0, 1));
    return {glm::min(a, b), glm::max(a, b)};
}
// Without an overlap the size becomes 0 instead of negative: 0..10 and 20..30 give 20..20, which
// IsNothing recognizes.
Rect Common(const Rect& a, const Rect& b) {
    glm::vec2 min = glm::max(a.min, b.min);
    return {min, glm::max(min, glm::min(a.max, b.max))};
}
// The narrower side decides, so a strip of 300 x 1 pixels counts as nothing.
bool IsNothing(const Rect& rect) {
    return std::min(rect.Size().x, rect.Size().y) <= SLACK;
}
/// By how many pixels `inner` stands out of `outer`, at the side where it does most.
float Excess(const Rect& inner, const Rect& outer) {
    // Negative when `inner` has room on every side. For 10..110 in 0..100 the sides give -10 and
    // 10, so the excess is 10.
    glm::vec2 most = glm::max(outer.min - inner.min, inner.max - outer.max);
    return std::max(most.x, most.y);
}
std::string Told(glm::vec2 size) {
    return Format("{0:0} x {1:0}", size.x, size.y);
}
std::string Quoted(std::string text) {
    constexpr int LONGEST = 40;
    // Keeps the report on one line.
    std::ranges::replace(text, '\n', ' ');
    return "\"" + Utf16Cut(text, 0, LONGEST) + (Utf16Length(text) > LONGEST ? "…\"" : "\"");
}
// An object counts as below itself, and null is below nothing.
bool IsBelow(Ref<Object> object, const Object& above) {
    while (object && object.Get() != &above) object = object->Parent();
    return static_cast<bool>(object);
}
// A component that is there but switched off is treated like a missing one.
template <class T>
Ref<T> Active(const Object& object) {
    Ref<T> part = object.Get<T>();
    return part && part->IsActive() ? part : nullptr;
}

/// The rectangle around the letters, counted from the label's pivot.
Rect LettersOf(Label& label) {
    glm::vec2 needed = label.Layout().Size(), box = label.GetObject().Size();
    // Lines that are cut off are not drawn, so their height must not count. A single line keeps
    // its full height.
    if (label.Style().truncate && label.LineCount() > 1 && box.y > 0) needed.y = std::min(needed.y, box.y);
    // The part of the spare room that lies left of and under the letters. With `across` 1, a text
    // of 60 in a box of 100 starts 40 * 0.5 = 20 from the left.
    glm::vec2 share(static_cast<float>(label.Style().across) / 2,
                    1 - static_cast<float>(label.Style().upright) / 2);
    glm::vec2 min = label.LayoutOrigin();
    // On an axis where the box has no size there is no spare room to share out, and the layout's
    // origin holds.
    for (int axis : {0, 1})
        if (box[axis] > 0) min[axis] += (box[axis] - needed[axis]) * share[axis];
    glm::vec2 air(0, label.Layout().FontSize() / 4);  // lines are higher than their letters
    return {min + air, min + needed - air};
}

/// The word that a line ends in the middle of; empty when there is none.
std::string BrokenWord(const TextLayout& layout) {
    // The comma belongs to a word so that a number like 1,200 is not split unnoticed. In the C
    // locale bytes beyond ASCII are no letters, so scripts that may break between any two
    // characters are not reported.
    auto isLetter = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == ','; };
    for (int i = 1; i < layout.LineCount(); ++i) {
        std::string_view before = layout.Line(i - 1), after = layout.Line(i);
        // Both lines are views into one text. If they do not touch, something such as a space was
        // left out between them, and the break is a proper one.
        if (before.empty() || after.empty() || before.end() != after.begin()) continue;
        if (isLetter(before.back()) && isLetter(after.front()))
            return std::string(before.substr(before.rfind(' ') + 1)) + "|" +
                   std::string(after.substr(0, after.find(' ')));
    }
    return {};
}

bool IsTextKey(const std::string& text) {
    constexpr size_t DIGITS = 5;
    // A cheap test before the lookup: an underscore, or at least five digits and nothing else.
    // "12345" is looked up, while "1234" and "12,345" pass as plain numbers.
    bool looksSo = text.find('_') != text.npos ||
                   (text.size() >= DIGITS && text.find_first_not_of("0123456789") == text.npos);
    auto& texts = MessageData_StringTable::Instance();
    // The prefix is enough by itself, so such a key is found even when the table is not loaded or
    // does not have it.
    return looksSo && (text.starts_with("System_") || (texts && texts->FindResource(text)));
}

/// One look at one scene.
class Inspection {
public:
    explicit Inspection(Object& scene) : m_scene(scene) {}

    std::vector<ScreenFault> Run() {
        Walk(m_scene, {.clip = m_window});
        // Has to wait for the end of the walk, as a text is compared with everything drawn after
        // it. Pictures are skipped here and matter only as covers between two texts.
        for (size_t i = 0; i < m_seen.size(); ++i)
            if (m_seen[i].label) CheckOverlaps(i);
        for (const auto& [view, area] : m_lists) CheckList(*view, area);
        return m_faults;
    }

private:
    /// What an element has from those above it.
    struct Around {
        // In pixels: what the window and the masks above leave visible.
        Rect clip;
        float alpha = 1;
        bool scrolls = false;  // it may be out of view
    };
    /// A text or a picture that is in view.
    struct Seen {
        // Plain pointers, so the tree must not change while an Inspection runs.
        Object* object;
        Label* label;
        Rect pixels;
    };

    void Walk(Object& object, Around around) {
        // A scale of 0 on one axis flattens the whole branch, so nothing below is visited either.
        if (!object.ActiveSelf() || object.Scale().x == 0 || object.Scale().y == 0) return;
        // Groups multiply: 0.5 within 0.08 gives 0.04, which is below UNSEEN and ends the branch.
        if (auto group = Active<CanvasGroup>(object)) around.alpha *= group->Alpha();
        if (around.alpha < UNSEEN) return;
        // Comes before the clip is narrowed, because a mask cuts its children and is itself cut
        // only by those above it.
        if (object.HasRect()) Look(object, around);
        if (Active<Mask>(object)) around.clip = Common(around.clip, PixelsOf(object));
        around.scrolls |= object.Get<UITextSlideShow>() || object.Get<InputField>();
        Ref<ScrollView> view = object.FindAbove<ScrollView>();
        for (Object* child : object.Children()) {
            Around inside = around;
            // The direct parent of the content is the frame through which the list is seen, so its
            // rectangle is the list's area. A list whose frame is clipped away is not noted, or it
            // would be reported as empty.
            if (view && view->Content().Get() == child) {
                inside.scrolls = true;
                if (!IsNothing(Common(around.clip, PixelsOf(object))))
                    m_lists.push_back({view.Get(), PixelsOf(object)});
            }
            Walk(*child, inside);
        }
    }

    void Look(Object& object, const Around& around) {
        for (Component* part : object.Components()) {
            if (!part->IsActive()) continue;
            if (auto* graphic = dynamic_cast<Graphic*>(part)) {
                // Skips this graphic only. A button on the same object is a component of its own
                // and is still checked.
                if (graphic->Alpha() < UNSEEN) continue;
                if (auto* label = dynamic_cast<Label*>(part))
                    CheckText(*label, around);
                else
                    CheckPicture(*graphic, around);
            } else if (dynamic_cast<Button*>(part) || dynamic_cast<Toggle*>(part) ||
                       dynamic_cast<InputField*>(part)) {
                CheckButton(*static_cast<Selectable*>(part), around);
            }
        }
    }

    // Texts

    void CheckText(Label& label, const Around& around) {
        Object& object = label.GetObject();
        // Spaces and line breaks alone leave nothing to see.
        if (label.GetText().find_first_not_of(" \n") == std::string::npos) return;
        Rect letters = ToPixels(object, LettersOf(label));
        Rect inView = Common(letters, around.clip);
        // Stands before the return for input fields: their texts count for overlaps and filled
        // lists, but their wording and size are not judged.
        if (!IsNothing(inView)) m_seen.push_back({&object, &label, inView});
        if (object.FindAbove<InputField>()) return;
        std::string text = Quoted(label.GetText());
        CheckWording(label, text);

        // The size after all scales: a font of 20 at scale 0.5 counts as 10 and is reported. The
        // quarter unit below allows for rounding.
        float size = label.Layout().FontSize() * ScaleOf(object).y;
        if (size < SMALLEST_TEXT - 0.25f)
            Report(object, "tiny",
                   Format("{0} is {1:0.#} high, and the least is 12 (minSize and scale count, too)", text,
                          size));
        // A text that does not fit its label has been reported by CheckFit, and a second fault for
        // the same excess would add nothing. Slide shows move their text, so neither check applies
        // to them.
        if (object.FindAbove<UITextSlideShow>() || !CheckFit(label, text)) return;
        if (float excess = Excess(letters, around.clip); excess > SLACK && !around.scrolls)
            Report(object, "cut",
                   Format("{0} stands {1:0} beyond {2}", text, excess,
                          Excess(letters, m_window) > SLACK ? "the screen" : "a Mask above it"));
        // CheckFit cannot judge the width of a label that has none, so the panel around it serves
        // as the measure.
        if (object.Size().x <= 0) CheckFreeText(object, letters, text);
    }

    void CheckWording(Label& label, const std::string& text) {
        const std::string& marked = label.GetText();
        if (IsTextKey(marked))
            Report(label.GetObject(), "key",
                   text + " is the key of a text: use GetMsg; a number needs {0:#,0}");
        // After a brace at the very end, marked[at + 1] is the closing null character, which is no
        // digit.
        for (size_t at = marked.find('{'); at != marked.npos; at = marked.find('{', at + 1))
            if (std::isdigit(static_cast<unsigned char>(marked[at + 1])))
                return Report(label.GetObject(), "place", text + " has a place without its value");
        std::string shown = label.Style().marks ? ReadMarks(marked).text : marked;
        // A mark that is still there after ReadMarks was not understood and appears as letters. If
        // the label does not read marks at all, `shown` equals `marked` and every mark counts.
        for (const char* mark : {"<color", "<size", "</", "<b>", "<i>"})
            if (shown.find(mark) != shown.npos && marked.find(mark) != marked.npos)
                return Report(label.GetObject(), "mark", Format("{0} shows a broken mark, {1}", text, mark));
    }

    bool CheckFit(Label& label, const std::string& text) {
        const TextLayout& layout = label.Layout();
        glm::vec2 needed = layout.Size(), box = label.GetObject().Size();
        // A box side of 0 means that the label sets no limit there. In height a third of the font
        // size is let pass: 8 units for a font of 24.
        bool isTooWide = box.x > 0 && needed.x > box.x + SLACK;
        bool isTooHigh = box.y > 0 && needed.y > box.y + layout.FontSize() / 3;
        // One line always counts as fitting, so a single line in too low a box is left to
        // isTooHigh.
        bool losesLines = label.Style().truncate && std::max(layout.LinesThatFit(), 1) < layout.LineCount();
        std::string word = BrokenWord(layout);
        if (!isTooWide && !isTooHigh && !losesLines && word.empty()) return true;
        std::string fault = word.empty()
                                ? Format("takes {0} in {1} line(s)", Told(needed), layout.LineCount())
                                : "is broken within a word, " + word + ",";
        Report(label.GetObject(), "overflow",
               Format("{0} {1} in a label of {2}; on one line it is {3:0} wide. Enlarge the label, or "
                      "bestFit=\"true\" minSize=\"12\" maxSize=\"{4:0}\"",
                      text, fault, Told(box), label.PreferredWidth(), label.Style().size));
        return false;
    }

    /// A label without a width grows with its text, and may grow out of the panel that it stands on.
    void CheckFreeText(Object& object, const Rect& letters, const std::string& text) {
        Ref<Object> panel = object.Parent();
        if (!panel || (!Active<Image>(*panel) && !panel->Get<Selectable>())) return;
        Rect room = PixelsOf(*panel);
        // Only the sides are compared. Letters at 20..215 on a panel at 0..200 give 15. The centre
        // must lie on the panel, since a text that stands beside it is not meant to fit in.
        float excess = std::max(room.min.x - letters.min.x, letters.max.x - room.max.x);
        if (excess > SLACK && room.Contains(letters.Center()))
            Report(object, "overflow",
                   Format("{0} stands {1:0} beyond the side of {2}: give the label a size and bestFit", text,
                          excess, panel->Name()));
    }

    /// Two texts in one place are a fault, unless a picture between them hides the first.
    void CheckOverlaps(size_t first) {
        const Seen& lower = m_seen[first];
        std::vector<Rect> pictures;
        // Starting after `first` looks at each pair once, with the text drawn earlier as the lower
        // one.
        for (const Seen& upper : std::span(m_seen).subspan(first + 1)) {
            Rect common = Common(lower.pixels, upper.pixels);
            if (IsNothing(common)) continue;
            // Filled in drawing order, so when an upper text is reached the list holds just the
            // pictures between the two.
            if (!upper.label) pictures.push_back(upper.pixels);
            if (!upper.label || upper.label->GetText() == lower.label->GetText()) continue;
            // One picture has to cover the whole common area; two that hide half of it each do not
            // count.
            if (std::ranges::any_of(pictures,
                                    [&](const Rect& picture) { return Excess(common, picture) <= SLACK; }))
                continue;
            // Report asks about the upper text only, so the lower one's excuse is looked up here.
            // Either is enough.
            if (IsExcused(*lower.object, "overlap")) continue;
            Report(*upper.object, "overlap",
                   Format("{0} runs {1:0} into {2} of {3}", Quoted(upper.label->GetText()), common.Size().x,
                          Quoted(lower.label->GetText()), PathOf(*lower.object)));
        }
    }

    // Pictures and lists

    void CheckPicture(Graphic& graphic, const Around& around) {
        Object& object = graphic.GetObject();
        Rect inView = Common(PixelsOf(object), around.clip);
        // A touch area stays out of m_seen, where it would pass for a picture that hides a text.
        if (dynamic_cast<TouchArea*>(&graphic) || IsNothing(inView)) return;
        m_seen.push_back({&object, nullptr, inView});
        auto* image = dynamic_cast<Image*>(&graphic);
        if (!image) return;
        if (image->ShownSprite() == Sprites::Placeholder())
            Report(object, "picture", "nobody has the picture that it names");
        else if (!image->ShownSprite() && image->GetColor() == Color())
            Report(object, "picture", "it has no sprite and shows a white box: set one, or hide it");
        if (Active<TweenRotation>(object) && object.GetAnchors().pivot != glm::vec2(0.5f))
            Report(object, "turns", "it turns about its edge: give it pivot=\"0.5,0.5\"");
    }

    void CheckList(ScrollView& view, const Rect& area) {
        // Either an element of the content in view or a text centred in the area settles it. The
        // content counts as below itself, so a visible picture on it is enough as well.
        for (const Seen& seen : m_seen) {
            if (IsBelow(seen.object, *view.Content())) return;
            if (seen.label && area.Contains(seen.pixels.Center())) return;
        }
        Report(view.GetObject(), "empty", "the list is empty and does not say so: show a text on it");
    }

    // Buttons

    void CheckButton(Selectable& button, const Around& around) {
        Object& object = button.GetObject();
        Rect pixels = PixelsOf(object);
        bool isWhole = Excess(pixels, around.clip) <= SLACK;
        // A button over the whole window has no edge to miss and is meant to lie under others. One
        // that is scrolled out of view cannot be judged where it is.
        if (IsVeil(object) || (around.scrolls && IsNothing(Common(pixels, around.clip)))) return;
        if (!button.CanBeUsed()) return;

        // The shorter side decides: 100 x 30 is reported, 39.5 x 200 is not.
        glm::vec2 size = object.Size() * ScaleOf(object);
        if (std::min(size.x, size.y) < SMALLEST_BUTTON - 0.5f)
            Report(
                object, "small",
                Format(
                    "it is {0}, and fingers need 40 x 40: enlarge it, or put its picture into a <touchArea>",
                    Told(size)));
        if (IsUnbound(button))
            Report(object, "unbound", "nothing listens to it: give it a click=\"…\", or switch it off");
        // A button that is cut may have its middle out of view, where a touch would tell nothing
        // about it. Being cut is normal within a scrolling list and a fault elsewhere.
        if (isWhole) return CheckReach(object, pixels.Center());
        if (!around.scrolls)
            Report(object, "outside",
                   Format("it stands {0:0} beyond {1}", Excess(pixels, around.clip),
                          Excess(pixels, m_window) > SLACK ? "the screen" : "a Mask above it"));
    }

    /// Whether a click does more than sound.
    static bool IsClickHeard(Button& button) {
        if (button.click.HasBound()) return true;
        // The click sound is taken out of this local list, and whatever remains does more than
        // sound.
        Listeners<> listeners = *button.click.Added();
        if (Ref<UiSoundButton> sound = button.GetObject().Get<UiSoundButton>())
            listeners.Remove(sound.Get(), &UiSoundButton::Play);
        return !listeners.IsEmpty();
    }

    static bool IsUnbound(Selectable& selectable) {
        // Toggles and input fields are never unbound here. A button may also be served by its hold
        // listeners or by another component of its object that handles presses or clicks.
        auto* button = dynamic_cast<Button*>(&selectable);
        if (!button || IsClickHeard(*button) || !button->hold.IsEmpty()) return false;
        return std::ranges::none_of(button->GetObject().Components(), [&](Component* other) {
            return other != button &&
                   (dynamic_cast<PressHandler*>(other) || dynamic_cast<ClickHandler*>(other));
        });
    }

    void CheckReach(Object& object, glm::vec2 middle) {
        // Asks the input code itself which graphic a touch in the middle would reach. A hit on the
        // button or on one of its children is as it should be.
        Ref<Graphic> hit = Touch::Find(middle);
        Ref<Object> cover = hit ? &hit->GetObject() : nullptr;
        if (IsBelow(cover, object)) return;
        // Tells two faults apart: either the button has no touchable graphic of its own at that
        // point, or it has one and something else lies over it.
        bool takesTouches =
            std::ranges::any_of(object.FindAllIn<Graphic>(Object::ACTIVE), [&](auto& graphic) {
                return graphic->IsActive() && graphic->IsTouchable() &&
                       PixelsOf(graphic->GetObject()).Contains(middle);
            });
        if (!takesTouches)
            return Report(object, "covered", "nothing takes a touch in its middle: give it a <TouchArea/>");
        // Toasts and waiters go by themselves, and what opens over a veil is meant to cover the rest.
        Ref<Object> menu = SSSceneManager::GetMenu();
        // Only a cover from this scene or from the menu is a fault.
        if (!cover || (!IsBelow(cover, m_scene) && !(menu && IsBelow(cover, *menu))) || IsUnderVeil(object))
            return;
        // So is what folds out on a canvas of its own: a drop-down, a filter.
        if (Ref<Canvas> fold = cover->FindAbove<Canvas>(); fold && IsBelow(cover, m_scene) &&
                                                           fold->Order() > fold->Outermost().Order() &&
                                                           !IsBelow(&object, fold->GetObject()))
            return;
        Report(object, "covered",
               PathOf(*cover) + " lies over its middle: move one of them, or make that touchable=\"false\"");
    }

    // The window is the inner rectangle here: the object has to reach all its edges, give or take
    // SLACK.
    bool IsVeil(const Object& object) const { return Excess(m_window, PixelsOf(object)) <= SLACK; }

    bool IsUnderVeil(const Object& button) const {
        bool isBehindButton = false, isUnder = false;
        // Relies on Visit going in drawing order. The flag is set after the test, so the button is
        // not taken for its own veil, and whatever lies before it in the tree is ignored.
        m_scene.Visit(Object::ACTIVE, [&](Object& object) {
            Ref<Graphic> graphic = isBehindButton ? Active<Graphic>(object) : nullptr;
            isUnder |= graphic && graphic->IsTouchable() && IsVeil(object) &&
                       (object.Get<Image>() || object.Get<Button>());
            isBehindButton |= &object == &button;
        });
        return isUnder;
    }

    // Faults

    static glm::vec2 ScaleOf(const Object& object) {
        // Takes the canvas's fit to the window out of the world scale: at a fit of 2, a world
        // scale of 2 is 1 in the design. Mirrored elements have negative scales, hence the abs.
        return glm::abs(glm::vec2(object.WorldScale())) / CanvasScaler::Fit(Screens::Size());
    }

    static bool IsExcused(Object& object, std::string_view kind) {
        // An excuse holds for the whole branch below it, but just for the kinds that it covers.
        for (Ref<Object> above = &object; above; above = above->Parent())
            if (Ref<Excuse> excuse = above->Get<Excuse>(); excuse && excuse->Covers(kind)) return true;
        return false;
    }

    std::string PathOf(const Object& object) const {
        std::string path = object.Path();
        // Leaves out what stands above the scene: in a scene named Shop, "Root/Shop/Buy" becomes
        // "Shop/Buy". If the name is not found, the full path is kept.
        size_t scene = path.find(m_scene.Name() + "/");
        return scene == path.npos ? path : path.substr(scene);
    }

    void Report(Object& object, std::string kind, std::string what) {
        // `kind` is moved away only after IsExcused has read it.
        if (!IsExcused(object, kind)) m_faults.push_back({std::move(kind), PathOf(object), std::move(what)});
    }

    Object& m_scene;
    const Rect m_window{{0, 0}, Screens::Size()};
    // CheckOverlaps depends on this order, which Walk keeps by looking at a parent before its
    // children.
    std::vector<Seen> m_seen;  // in drawing order
    std::vector<std::pair<ScrollView*, Rect>> m_lists;
    std::vector<ScreenFault> m_faults;
};

}  // namespace

// Each call makes a new Inspection, so no fault or element is carried over from an earlier look,
// and the window's size is read afresh.
std::vector<ScreenFault> CheckScreen(Object& scene) {
    return Inspection(scene).Run();
}

Rect PixelsOf(const Object& object) {
    // The full rectangle, whatever masks or the window cut from it; callers clip it themselves.
    return ToPixels(object, object.LocalRect());
}
