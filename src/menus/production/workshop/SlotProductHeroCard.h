#pragma once
#include "data/main/production/DataMain_Production_Material.h"
#include "menus/shared/cells/SlotHeroCard.h"

/// A place for a hero who is given for a recipe. While it is empty it shows the stars and elements that fit.
class SlotProductHeroCard : public Component {
public:
    void SetMaterialInfo(const DataMain_Production_Material::stProductionMaterial& material);
    void SetHero(const Ptr<HeroShowData>& hero);  // a copy of it; none empties the card
    void SetEffect(bool isOn);                    // it is the next to be filled
    int GetHSN() const;                           // 0: empty

    Ref<SlotHeroCard> slotHeroCard;

protected:
    Ref<Object> slotEffect, m_Wanted;
    Ref<Image> m_starImage;
    std::vector<Ref<Object>> m_elements;
    Ref<Label> m_LimitText;
};
