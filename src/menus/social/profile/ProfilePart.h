#pragma once
#include "engine/objects/Component.h"

struct OtherUserDetailData;

/// Base of what shows a part of a player's profile. The popups about a player are put together from such
/// parts in their scene files.
class ProfilePart : public Component {
public:
    static void ShowAll(Object& scene, const Ptr<OtherUserDetailData>& profile);
    virtual void Show(const Ptr<OtherUserDetailData>& profile) = 0;
};
