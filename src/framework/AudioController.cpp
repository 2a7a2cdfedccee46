#include "framework/AudioController.h"

#include "engine/sound/Sounds.h"

Ptr<Sound> AudioController::PlayEffect(std::string_view audioID) {
    return Sounds::Play(audioID);
}
