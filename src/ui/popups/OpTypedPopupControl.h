#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

class Button;
class Image;
class Label;

/// The parts of one layout of the generic popup. Their places in the lists say what they are for.
class OpTypedPopupControl : public Component {
public:
    enum { YES, NO, OK, CLOSE };  // places of the buttons
    struct Press {
        int button;
        std::function<void()> call;
    };
    /// Shows these buttons and hides the others. Earlier listeners are gone.
    void SetButtons(const std::vector<Press>& presses);
    bool IsQuestion() const;  // and no message: it can be said yes to
    void SetText(size_t place, std::string_view text);
    /// Puts the icon to the left of the first text, so many units from its letters.
    void PlaceTextIcon(float offset);
    /// Makes the layout higher when its long text needs that.
    void FitLongText();

    const std::vector<Ref<Label>>& Texts() const { return _TextList; }
    const std::vector<Ref<Image>>& Images() const { return _ImageList; }

protected:
    std::vector<Ref<Button>> _ButtonList;
    std::vector<Ref<Label>> _TextList;
    std::vector<Ref<Image>> _ImageList;
    Ref<Image> _TextIcon;   // may be missing
    Ref<Label> m_longText;  // fills what title and buttons leave free; may be missing

private:
    float m_height = 0;  // of the layout, when no text makes it higher
};
