#pragma once
#include "menus/shared/Card.h"
#include "state/hero/HeroGradeSlotData.h"

class Image;
class SlotHeroCard;

/// A hero who is to get a star, with a place for each hero that it costs. Without one, it offers to add more.
class SlotHeroGradeCard : public Card {
public:
    using SlotShowData = HeroGradeSlotData;

    void SetCardData(const Ptr<SlotShowData>& slot);
    void OnCreate() override;

    std::function<void(const Ptr<SlotShowData>&, const Ptr<HeroShowData>&)> materialClickHandler;

protected:
    void Draw() override;
    void OnClickSlotCard();
    void OnClickAutoElement();
    void OnClickAddHero();

    Ref<SlotHeroCard> slotHero;
    std::vector<Ref<SlotHeroCard>> listGradeElement;
    std::vector<Ref<Image>> starImage;  // on each empty place
    Ref<Object> slotSelect, bgHeroImage, bgAddImage;

private:
    Ptr<SlotShowData> slotShowData;
};
