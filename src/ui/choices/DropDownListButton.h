#pragma once
#include "engine/objects/Component.h"

class Button;
class Image;
class Label;
struct DropDownListItem;

/// Shows one item of a `DropDownList`: the chosen one on the list itself, the others in its panel.
class DropDownListButton : public Component {
public:
    void Show(const DropDownListItem& item);
    void SetHighlighted(bool isHighlighted);

    Ref<Button> btn;
    Ref<Label> txt;
    Ref<Image> img;  // optional

protected:
    Ref<Object> m_highlight;  // optional
};
