#pragma once
#include "engine/objects/Component.h"
#include "util/labyrinth/TalismanOffer.h"

class Image;
class Label;
class Particles;

/// A talisman or a curse: the kit's `SlotTalismanCard`.
class SlotTalismanCard : public Component {
public:
    struct ItemShowData {
        TalismanRow sInfoTalisman;
        bool useTooltip = false;        // a tap opens its details
        bool checkOwnTalisman = false;  // it is grey unless the player holds it at this level
    };

    void SetCardData(const ItemShowData& data);
    void SetListed(const TalismanRow& row) { SetCardData({row, true, true}); }

protected:
    void OnClick_SlotListener();

    Ref<Image> cardBg, cardIcon, cardHero, cardElement, cardClass;
    Ref<Object> rtCardShadow, toolTipBtn, m_levelBadge;
    Ref<Label> levelText, m_name;  // the name is optional
    Ref<Particles> particle1, particle2, particle3;

private:
    void SetEnable(bool isEnable);
    void SetParticle(bool isEnable);

    TalismanRow m_row;
};
