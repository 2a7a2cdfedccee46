#pragma once
#include <functional>

#include "engine/objects/Component.h"

class Image;
class SlotHeroCard;
struct HeroShowData;

/// A place for one of the heroes that the player chooses for the spirit summon. While it is empty it hints at
/// the stars and the elements that it takes. The kit has it.
class SlotSpiritChoiceCard : public Component {
public:
    static bool Takes(int nHeroID, bool isLightOrDark, int nStar);

    void SetSlotUI(bool IsLDHero, int nStar);
    void SetCardDataNull(int slot);
    bool SetCardData(int nHeroID);  // false, and nothing changes, for a hero that it does not take
    bool IsItemChoice() const;      // it holds a hero
    void SetAddBlack(bool isSet);   // dark: its turn has not come
    void SetSlotResetIcon(bool isSet);
    void SetSlotEffect(bool isSet);
    void SetSelectImage(int nCurSelIdx);

    /// The hero is empty for an empty place.
    std::function<void(const Ptr<HeroShowData>& hero, int slotNo)> slotClickHandler;

protected:
    void OnClickSlotNormal();

    Ref<SlotHeroCard> slotHero;
    Ref<Image> m_StarImg;
    Ref<Object> m_Hints, m_ThreeElements, m_LightAndDark;
    Ref<Object> m_AddEffect, m_ResetIcon, m_AddBlack, m_SelectImage;

private:
    int slotNo = -1, nSlotStarDrade = -1;
    bool IsSlotLDHero = false;
};
