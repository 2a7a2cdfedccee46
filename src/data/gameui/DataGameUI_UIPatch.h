#pragma once
#include "data/Table.h"

namespace StructResource {

/// What a correction changes.
enum class ePatchType {
    SetActive = 0,
    Position = 1,
    Text = 2,
    TextLocal = 3,
    LocalPosition = 11,
    LocalScale = 12,
    FontSize = 21,
    FontMinSize = 22,
    FontMaxSize = 23,
    FontBestFit = 24,
    UIPosition = 31,
    UIPivot = 32,
    UIAnchorMin = 33,
    UIAnchorMax = 34,
    ImageSource = 41,
    ImageNativeSize = 42,
    GraphicColor = 51,
};

/// One correction of a screen. Times are in milliseconds.
struct stDataGameUI_UIPatch : stResDataClone {
    int index = 0;
    std::string readRegion;
    std::string controllerName;  // the screen
    std::string obejctPath;      // below its root
    float findObjectDelay = 0;   // before the first search
    int findObjectInterval = 0;  // between searches; 0: there is only one
    float patchInterval = 0;     // between applying it and applying it anew; 0: each frame
    float patchDuration = 0;     // how long; 0: as long as the screen is shown
    int nPatchType = 0;          // ePatchType
    std::string param;
};

}  // namespace StructResource

/// What to change in screens without a new client.
class DataGameUI_UIPatch : public ItemData__BaseRes<StructResource::stDataGameUI_UIPatch, DataGameUI_UIPatch,
                                                    std::string_view, int> {};
