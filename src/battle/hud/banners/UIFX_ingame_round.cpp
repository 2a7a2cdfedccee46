/*
 * Writes a line or counts up round numbers, then fades the banner and destroys its object. Both
 * public methods end in Leave, so a banner serves for one announcement.
 */
#include "battle/hud/banners/UIFX_ingame_round.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(UIFX_ingame_round, Component)
FIELDS(m_words, JumpText, m_group, VFXDestroyTime, nActionDelay, nNumberDeltaDelay)
NEEDS(m_words, JumpText, m_group);

void UIFX_ingame_round::Say(std::string_view words) {
    m_words->SetText(words);
    StartRoutine(Leave());
}

void UIFX_ingame_round::CountRounds(int nPrevRound, int nEndRound) {
    constexpr int ROUNDS_AHEAD = 21345;
    int jump = nEndRound - nPrevRound;
    // From 3 to 6 the jump is 3 and is announced; from 5 to 6 it is 1 and the text stays empty.
    JumpText->SetText(jump > 1 ? ResManagerMessage::GetMsg(ROUNDS_AHEAD, {jump}) : "");
    // Count stops only on equality, so a start above the end would never finish; the smaller
    // number prevents that.
    StartRoutine(Count(std::min(nPrevRound, nEndRound), nEndRound));
}

Routine UIFX_ingame_round::Count(int from, int to) {
    for (int round = from;; round++) {
        m_words->SetText(ResManagerMessage::GetMsg("Battle_RoundNumber", {round}));
        if (round == to) break;
        co_await Seconds(round == from ? nActionDelay : nNumberDeltaDelay);
        // Each new number starts enlarged and shrinks to normal size in the time until the next
        // one.
        m_words->GetObject().SetScale(glm::vec3(1.25f));
        StartRoutine(UtilFunction::ScaleRoutine(0, nNumberDeltaDelay, 1, m_words));
    }
    co_await Leave();
}

Routine UIFX_ingame_round::Leave() {
    constexpr float FADE = 0.3f;
    // The wait is shortened by the fade, so the banner is gone after VFXDestroyTime: with 2
    // seconds it stands for 1.7 and fades for 0.3.
    co_await UtilFunction::FadeOutRoutine(VFXDestroyTime - FADE, FADE, m_group);
    GetObject().Destroy();
}
