/*
 * Plays the summoning of a hero as timed phases driven by routines. SetRarity runs from
 * GACHA_START into GACHA_RARE, where RareMagicCircle raises the light step by step and the
 * sequence then rests. SkipAnimation carries it through GACHA_RARE_FINISH to GACHA_RESULT, where
 * the card appears. Both stop the running routines first, so that two sequences do not drive the
 * same parts.
 */
#include "menus/shared/items/UIFX_Gacha_AnimControl.h"

#include "data/ResManagerMessage.h"
#include "data/voice/DataVoice_StringBasedVoice.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/items/NewHeroCard.h"
#include "state/hero/HeroData.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;

COMPONENT(UIFX_Gacha_AnimControl, Component)
FIELDS(m_Card, m_Circle, m_Omen, m_Surge, m_Burst, m_Hint, m_Lights, m_BalloonDesc)
NEEDS(m_Card, m_Circle, m_Omen, m_Surge, m_Burst, m_Hint, m_BalloonDesc);

namespace {

struct Omen {
    const char* sound;
    int lines[2];
    Color light;
};
const Omen OMENS[] = {
    {"SUMMON_3stars", {20900, 20900}, {0.45f, 0.72f, 1, 1}},
    {"SUMMON_4stars", {20900, 21270}, {0.76f, 0.5f, 1, 1}},
    {"SUMMON_5stars", {20901, 21271}, {1, 0.8f, 0.36f, 1}},
};

/// Its place among the omens.
int OmenOf(int stars) {
    // 3 stars give 0, 4 give 1, and 5 or more up to MAX_STARS give 2. A grade outside that range
    // falls back to 0, which keeps the index within OMENS.
    return stars < 4 || stars > HeroData::MAX_STARS ? 0 : std::min(stars, 5) - 3;
}

}  // namespace

void UIFX_Gacha_AnimControl::SetRarity(int eGrade) {
    GachaRare = eGrade;
    StopAllRoutines();
    ShowOmen(0);
    StartRoutine(Run(_tagGACHA_ANI_STATUS::GACHA_START, _tagGACHA_ANI_STATUS::GACHA_RARE));
}

void UIFX_Gacha_AnimControl::ShowOmen(int omen) {
    SetLight(omen);
    // Kept so that SkipAnimation can cut it off; each step puts its own sound in place of the
    // last.
    m_sound = AudioController::PlayEffect(OMENS[omen].sound);
}

void UIFX_Gacha_AnimControl::SetLight(int omen) {
    for (auto& lit : m_Lights) lit->SetColor(OMENS[omen].light.WithAlpha(lit->Alpha()));  // some pulsate
}

/// The light begins as anybody's, and surges up to that of the stars.
Routine UIFX_Gacha_AnimControl::RareMagicCircle() {
    constexpr float SUSPENSE = 0.8f;
    m_BalloonDesc->SetText(ResManagerMessage::GetMsg(OMENS[0].lines[0]));
    // For 5 stars the steps come after 0.8 and 1.6 seconds; for 3 stars the loop does not run and
    // the first light stays.
    for (int omen = 1; omen <= OmenOf(GachaRare); ++omen) {
        co_await Seconds(SUSPENSE);
        ShowOmen(omen);
        m_Surge->SetActive(false);  // so that it begins anew
        m_Surge->SetActive(true);
    }
    int own = OmenOf(GachaRare), line = OMENS[own].lines[Random::Range(0, 2)];
    m_BalloonDesc->SetText(ResManagerMessage::GetMsg(line));
    // The lowest omen changes its text without a voice.
    if (own > 0) PlayStringBasedHeroVoice(std::to_string(line));
    m_Hint->SetActive(GachaRare > 3);  // the others come by themselves
}

void UIFX_Gacha_AnimControl::SkipAnimation() {
    StopAllRoutines();
    if (m_sound) m_sound->Stop();
    // The skip may come before the light has climbed all the way, so the final colour is set at
    // once.
    SetLight(OmenOf(GachaRare));
    AudioController::PlayEffect(GachaRare > 3 ? "SUMMON_result_high" : "SUMMON_result_low");
    AudioController::PlayEffect("SUMMON_dissolve");
    StartRoutine(Run(_tagGACHA_ANI_STATUS::GACHA_RARE_FINISH, _tagGACHA_ANI_STATUS::GACHA_RESULT));
}

float UIFX_Gacha_AnimControl::GetAnimationLength() const {
    // Indexed by the phase, so the entries must follow the order of the enum: GACHA_START lasts
    // 0.5 seconds and GACHA_RARE_FINISH 0.25.
    constexpr float SECONDS[] = {0, 0.5f, 1.2f, 0.25f, 0.6f};
    return SECONDS[static_cast<int>(m_phase)];
}

Routine UIFX_Gacha_AnimControl::Run(_tagGACHA_ANI_STATUS phase, _tagGACHA_ANI_STATUS next) {
    Enter(phase);
    // Read after Enter, because the length is that of m_phase, which Enter has just set.
    co_await Seconds(GetAnimationLength());
    Enter(next);
}

void UIFX_Gacha_AnimControl::Enter(_tagGACHA_ANI_STATUS phase) {
    using enum _tagGACHA_ANI_STATUS;
    m_phase = phase;
    m_Circle->SetActive(phase != GACHA_RESULT);
    m_Omen->SetActive(phase == GACHA_RARE || phase == GACHA_RARE_FINISH);
    // Relies on the order of the enum: the burst stays on through the last two phases.
    m_Burst->SetActive(phase >= GACHA_RARE_FINISH);
    m_Hint->SetActive(phase == GACHA_RESULT);
    m_Surge->SetActive(false);
    SetUI_ActiveSelf(m_Card, phase == GACHA_RESULT);
    // Runs beside Run, and comes last because it switches m_Surge and m_Hint on again after they
    // were hidden above.
    if (phase == GACHA_RARE) StartRoutine(RareMagicCircle());
}
