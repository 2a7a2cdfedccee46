/*
 * Shows a hero as its battle figure, or as its face icon when its prefab holds no figure.
 * HeroModel switches its body off for no hero and otherwise leaves the choice to ShowFigureOrFace,
 * which works on any figure and image it is given.
 */
#include "menus/shared/decks/HeroModel.h"

#include "data/ResManager.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "state/hero/HeroShowData.h"

COMPONENT(HeroModel, Component) FIELDS(m_figure, m_face, m_body) NEEDS(m_figure, m_face, m_body);

void ShowFigureOrFace(HeroData& hero, const Ref<Figure>& figure, const Ref<Image>& face) {
    Ref<Object> model = hero.GetHeroPrefab();
    Ref<Figure> own = model ? model->FindIn<Figure>() : nullptr;
    // Renamed only on a change, so showing the same hero again leaves the figure untouched.
    if (own && own->Name() != figure->Name()) figure->SetName(own->Name());
    UtilFunction::SetUI_ActiveSelf(figure, static_cast<bool>(own));
    UtilFunction::SetUI_ImageEnabled(face, own ? nullptr : ResManager::GetResSprite(hero.GetHeroIcon()));
}

void HeroModel::Show(const Ptr<HeroData>& hero) {
    m_body->SetActive(static_cast<bool>(hero));
    if (hero) ShowFigureOrFace(*hero, m_figure, m_face);
}

void HeroModel::ShowKind(int heroID) {
    Show(HeroShowData::OfKind(heroID));
}

void HeroModel::LookLeft(bool isLeft) {
    m_body->SetScale({isLeft ? -1 : 1, 1, 1});
}

void HeroModel::SetBeaten(bool isBeaten) {
    // Scales the colours to 35 percent but leaves alpha at 1, so the unit darkens without turning
    // transparent.
    float light = isBeaten ? 0.35f : 1;
    for (const Ref<Image>& image : {m_figure->GetObject().Get<Image>(), m_face})
        image->SetColor({light, light, light, 1});
}
