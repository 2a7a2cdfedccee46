/*
 * Hands one profile to each ProfilePart found in a scene, so parts can be added there without a
 * change here.
 */
#include "menus/social/profile/ProfilePart.h"

#include "engine/objects/ComponentClass.h"
#include "state/social/OtherUserDetailData.h"

COMPONENT(ProfilePart, Component);

void ProfilePart::ShowAll(Object& scene, const Ptr<OtherUserDetailData>& profile) {
    for (auto& part : scene.FindAllIn<ProfilePart>()) part->Show(profile);
}
