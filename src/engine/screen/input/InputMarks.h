#pragma once
#include "engine/objects/Object.h"
#include "engine/screen/Graphic.h"

/// The caret and the selection of an input field.
class InputMarks : public Graphic {
public:
    void Show(std::vector<Rect> marks, const Color& color);

protected:
    void Draw(Look& look) override;

private:
    std::vector<Rect> m_marks;
};
