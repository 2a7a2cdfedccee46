#include "menus/shared/decks/HeroModel.h"

#include "data/ResManager.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "state/hero/HeroShowData.h"

COMPONENT(HeroModel, Component) FIELDS(m_figure, m_face, m_body) NEEDS(m_figure, m_face, m_body);

void HeroModel::Show(const Ptr<HeroData>& hero) {
    m_body->SetActive(static_cast<bool>(hero));
    if (!hero) return;
    Ref<Object> model = hero->GetHeroPrefab();
    Ref<Figure> figure = model ? model->FindIn<Figure>() : nullptr;
    if (figure && figure->Name() != m_figure->Name()) m_figure->SetName(figure->Name());
    UtilFunction::SetUI_ActiveSelf(m_figure, static_cast<bool>(figure));
    UtilFunction::SetUI_ImageEnabled(m_face,
                                     figure ? nullptr : ResManager::GetResSprite(hero->GetHeroIcon()));
}

void HeroModel::ShowKind(int heroID) {
    Show(HeroShowData::OfKind(heroID));
}

void HeroModel::LookLeft(bool isLeft) {
    m_body->SetScale({isLeft ? -1 : 1, 1, 1});
}

void HeroModel::SetBeaten(bool isBeaten) {
    float light = isBeaten ? 0.35f : 1;
    for (const Ref<Image>& image : {m_figure->GetObject().Get<Image>(), m_face})
        image->SetColor({light, light, light, 1});
}
