#pragma once
#include "engine/objects/Component.h"
#include "util/hero/SummonRules.h"

class Label;
class Slider;
class SlotItemCard;

/// How far it is to a summon's next reward: the kit's `MileagePanel`.
class MileagePanel : public Component {
public:
    void Show(const SummonRules::Summon& summon);  // hides for one without a mileage

protected:
    void OnButtonMileage();

    Ref<Slider> m_GachaMileageGauge;
    Ref<Label> m_GachaMileageProgressText;
    Ref<SlotItemCard> m_GachaMileageRewardIcon;
    std::vector<Ref<Object>> m_GachaMileageBG;  // for crystals, and for the rest

private:
    void ShowCrystalMileage();
    void ShowProgress(int done, int needed, int rewardItem, int rewardAmount);

    SummonRules::Mileage m_mileage;
};
