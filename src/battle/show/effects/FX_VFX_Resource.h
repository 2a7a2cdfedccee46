#pragma once
#include "battle/show/IngameRewardGroupData.h"

class TextOnBoard;

// What a fallen enemy is seen to drop. Times are seconds from the moment at which the object is shown.

/// A coin, a crystal or a spark of energy, which then gives way to its amount.
class FX_VFX_Resource : public Component {
public:
    int nAmount = 0;

    void OnEnable() override;
    void OnDisable() override { CancelCall("Close"); }
    void Close();

protected:
    float VFXDeActiveTime = 1;
    std::string sGetEffect;  // the template of the amount
};

/// The amount, with a plus sign.
class FX_VFX_Resource_Get : public Component {
public:
    void SetAmount(int nAmount);  // nothing is read while the battle ends
    void DisibleAmount();

protected:
    Ref<TextOnBoard> sAmount;
};

/// Several things at once. It must stay longer than they do.
class FX_VFX_Resource_Group : public Component {
public:
    void SetResourceData(const IngameRewardGroupData& data);

protected:
    std::vector<Ref<FX_VFX_Resource>> lResource;  // silver three times, crystal, action points
};
