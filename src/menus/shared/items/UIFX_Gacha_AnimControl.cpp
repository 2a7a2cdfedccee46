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
FIELDS(m_Card, m_Circle, m_Omen, m_Burst, m_Hint, m_Lights, m_BalloonDesc)
NEEDS(m_Card, m_Circle, m_Omen, m_Burst, m_Hint, m_BalloonDesc);

namespace {

struct Omen {
    const char* sound;
    int lines[2];
    Color light;
};
const Omen COMMON_OMEN{"SUMMON_3stars", {20900, 20900}, {0.45f, 0.72f, 1, 1}};
const Omen RARE_OMEN{"SUMMON_4stars", {20900, 21270}, {0.76f, 0.5f, 1, 1}};
const Omen GREAT_OMEN{"SUMMON_5stars", {20901, 21271}, {1, 0.8f, 0.36f, 1}};

}  // namespace

void UIFX_Gacha_AnimControl::SetRarity(int eGrade) {
    GachaRare = eGrade;
    const Omen& omen = eGrade < 4 || eGrade > HeroData::MAX_STARS ? COMMON_OMEN
                       : eGrade == 4                              ? RARE_OMEN
                                                                  : GREAT_OMEN;
    int line = omen.lines[Random::Range(0, 2)];
    m_BalloonDesc->SetText(ResManagerMessage::GetMsg(line));
    voiceID = &omen == &COMMON_OMEN ? "" : std::to_string(line);
    for (auto& light : m_Lights) light->SetColor(omen.light);
    m_sound = AudioController::PlayEffect(omen.sound);
    StopAllRoutines();
    StartRoutine(Run(_tagGACHA_ANI_STATUS::GACHA_START, _tagGACHA_ANI_STATUS::GACHA_RARE));
}

void UIFX_Gacha_AnimControl::SkipAnimation() {
    if (m_sound) m_sound->Stop();
    AudioController::PlayEffect(GachaRare > 3 ? "SUMMON_result_high" : "SUMMON_result_low");
    AudioController::PlayEffect("SUMMON_dissolve");
    StopAllRoutines();
    StartRoutine(Run(_tagGACHA_ANI_STATUS::GACHA_RARE_FINISH, _tagGACHA_ANI_STATUS::GACHA_RESULT));
}

float UIFX_Gacha_AnimControl::GetAnimationLength() const {
    constexpr float SECONDS[] = {0, 0.5f, 1.2f, 0.25f, 0.6f};
    return SECONDS[static_cast<int>(m_phase)];
}

Routine UIFX_Gacha_AnimControl::Run(_tagGACHA_ANI_STATUS phase, _tagGACHA_ANI_STATUS next) {
    Enter(phase);
    co_await Seconds(GetAnimationLength());
    Enter(next);
}

void UIFX_Gacha_AnimControl::Enter(_tagGACHA_ANI_STATUS phase) {
    using enum _tagGACHA_ANI_STATUS;
    m_phase = phase;
    m_Circle->SetActive(phase != GACHA_RESULT);
    m_Omen->SetActive(phase == GACHA_RARE || phase == GACHA_RARE_FINISH);
    m_Burst->SetActive(phase >= GACHA_RARE_FINISH);
    m_Hint->SetActive(phase == GACHA_RESULT || (phase == GACHA_RARE && GachaRare > 3));
    SetUI_ActiveSelf(m_Card, phase == GACHA_RESULT);
    if (phase == GACHA_RARE && !voiceID.empty()) PlayStringBasedHeroVoice(voiceID);
}
