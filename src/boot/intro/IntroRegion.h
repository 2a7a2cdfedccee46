#pragma once
#include <string>
#include <vector>

#include "engine/objects/Component.h"

class Toggle;

/// The popup in which a player of the global edition chooses his region, at the first start.
class IntroRegion : public Component {
public:
    void OpenPopup_RegionServer();  // it hides itself when one is chosen

    /// Gives the player the region's language, unless his own fits it: then true.
    static bool CheckLanguge_RegionServer();

protected:
    void OnOk();

    std::vector<Ref<Toggle>> listTabMenuRegionServer;  // each is named as its region
};
