#pragma once
#include "data/main/DataMain_SystemEffect.h"

class Image;
class Label;

/// One effect beside a tooltip: its picture, name and description.
class SlotSkillBuffText : public Component {
public:
    void SetCardData(const Ptr<const DataMain_SystemEffect::groupData>& sSystemEffectBase);

protected:
    Ref<Image> ui_BuffImage;
    Ref<Label> ui_BuffName, ui_BuffDesc;
};
