/*
 * Shows in each frame how far the tables are loaded, as a ring and a number of percent. Both come
 * from ResManager, and the panel vanishes once that reports its objects as loaded.
 */
#include "data/ResManager.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"

/// Brings the resource manager with its tables, and shows how far that is.
class ZiVuriLoadTable : public Component {
public:
    void OnUpdate() override {
        // Back to 0 when all is loaded; the panel is hidden in that same frame.
        float share = ResManager::IsLoadObject() ? 0 : ResManager::LoadProgress();
        sliderPanel->SetActive(!ResManager::IsLoadObject());
        RadialSliderImage->SetAmount(share);
        // A share of 0.256 shows "26"; halves go to the even number, so 0.125 shows "12".
        sliderText->SetText(std::to_string(ToInt(RoundHalfEven(share * 100))));
    }

protected:
    Ref<Object> sliderPanel;
    Ref<Image> RadialSliderImage;
    Ref<Label> sliderText;
};

// OnUpdate uses all three without a check, which is why they stand under NEEDS.
COMPONENT(ZiVuriLoadTable, Component)
FIELDS(sliderPanel, RadialSliderImage, sliderText) NEEDS(sliderPanel, RadialSliderImage, sliderText);
