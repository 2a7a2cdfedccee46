#pragma once
#include "engine/objects/Component.h"

class Figure;
class Image;
struct HeroData;

/// A hero or a tower as seen in battle, with its feet on the object's place: the kit's `HeroModel`. One
/// without a figure shows its face.
class HeroModel : public Component {
public:
    void Show(const Ptr<HeroData>& hero);  // none: nothing
    void ShowKind(int heroID);
    void LookLeft(bool isLeft);
    void SetBeaten(bool isBeaten);  // it stands in the shade

protected:
    Ref<Figure> m_figure;
    Ref<Image> m_face;
    Ref<Object> m_body;
};

/// The hero as on the field; the face stands in for a figure that is missing.
void ShowFigureOrFace(HeroData& hero, const Ref<Figure>& figure, const Ref<Image>& face);
