/*
 * Maps the four motions to named clips of the ClipPlayer beside it, and does nothing without one.
 * When no scene manager exists, it shows itself on start.
 */
#include "framework/SSAnimation.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"
#include "framework/SSSceneManager.h"

COMPONENT(SSAnimation, SSMotion);

void SSAnimation::OnStart() {
    if (!SSSceneManager::Instance()) PlayShow();
}

void SSAnimation::Play(AnimType type) {
    Ref<ClipPlayer> player = GetObject().Get<ClipPlayer>();
    if (player && player->Play(Name(type))) player->Rewind();
}

void SSAnimation::Reset(AnimType animType) {
    Play(animType);
    if (Ref<ClipPlayer> player = GetObject().Get<ClipPlayer>()) player->Stop();
}

float SSAnimation::Length(AnimType type) const {
    Ref<ClipPlayer> player = GetObject().Get<ClipPlayer>();
    // A negative length counts as 0, so nobody is told to wait a negative time.
    return player ? std::max(player->Length(Name(type)), 0.f) : 0;
}
