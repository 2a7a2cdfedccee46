/*
 * Plays interface sounds, battle results and hero voices by their ID, and traces the calls. Only
 * voices outside of battle are remembered, so that the next one or a screen can cut them off,
 * unless a recently set moment protects them.
 */
#include "framework/AudioController.h"

#include "engine/base/Format.h"
#include "engine/base/Static.h"
#include "engine/sound/Music.h"
#include "engine/sound/Sounds.h"
#include "framework/Logging.h"
#include "framework/time/ServerTime.h"

using namespace UtilFunction;

namespace {
struct VoiceState {
    Ptr<Sound> lastVoice;
    int passStopLastVoice = 0;
};
Static<VoiceState> s_audio;
}  // namespace

namespace AudioController {

Ptr<Sound> PlayEffect(std::string_view audioID) {
    if (audioID != "CLICK")
        Trace(Format(" ---> DebugLoadTime, name=AudioController.PlayEffect(), audioID={0}", audioID));
    return Sounds::Play(audioID);
}

Ptr<Sound> PlayResult(std::string_view audioID) {
    Trace(Format(" ---> DebugLoadTime, name=AudioController.PlayResult(), audioID={0}", audioID));
    return Music::PlayOnce(audioID, 0);
}

Ptr<Sound> PlayVoice(std::string_view audioID, bool isInGameVoice) {
    Trace(Format(" ---> DebugLoadTime, name=AudioController.PlayVoice(), audioID={0}, isInGameVoice={1}",
                 audioID, isInGameVoice));
    // Leaves before anything is stopped or stored, so battle voices overlap and `StopLastVoice`
    // never reaches them.
    if (isInGameVoice) return Sounds::Play(audioID);
    StopLastVoice();
    return s_audio->lastVoice = Sounds::Play(audioID);
}

void StopLastVoice() {
    int passed = m_nPassHeroInfoPageStopLastVoice();
    // Whole seconds: with 1000 set, the voice is kept up to and including 1001 and can be cut from
    // 1002 on. 0 protects nothing.
    bool isKept = passed > 0 && GetNowGmTimeSecond() <= passed + 1;
    if (!s_audio->lastVoice || isKept) return;
    s_audio->lastVoice->Stop();
    s_audio->lastVoice = nullptr;
}

bool ContainsKey(std::string_view audioID) {
    return Sounds::Has(audioID);
}

int& m_nPassHeroInfoPageStopLastVoice() {
    return s_audio->passStopLastVoice;
}

}  // namespace AudioController
