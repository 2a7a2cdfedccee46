/*
 * Plays a small scripted battle scene in answer to taps on numbered hexes. OnCreate puts the
 * component into a static reference, through which GetInstance hands it to the hexes, and
 * SetTouchHex then moves the hero or starts the fight. A time gate of one second lets a walk end
 * before the next tap counts.
 */
#include "menus/tutorial/TutorialBoardGame.h"

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(TutorialBoardGame, Component)
FIELDS(MyAttacker, m_sUnitAction, m_sMonsterAction, lHexData)
NEEDS(MyAttacker, m_sUnitAction, m_sMonsterAction);

static Static<Ref<TutorialBoardGame>> s_tutorialBoard;

Ref<TutorialBoardGame> TutorialBoardGame::GetInstance() {
    return *s_tutorialBoard;
}

void TutorialBoardGame::OnCreate() {
    *s_tutorialBoard = this;
}

void TutorialBoardGame::SetTouchHex(int nNum) {
    constexpr int MONSTERS_HEX = 4;
    constexpr float WALK_SECONDS = 1;
    if (Clock::GameTime() < m_nTouchDealy) return;
    m_nTouchDealy = Clock::GameTime() + WALK_SECONDS;
    // The monster's hex is tested before the walk, so the hero strikes from where he stands.
    if (nNum == MONSTERS_HEX) {
        m_sUnitAction->SetTrigger("triggerAttack1");
        m_sMonsterAction->SetBool("boolDie", true);
    } else if (nNum >= 1 && nNum <= std::ssize(lHexData)) {
        // Hexes count from 1 and the list from 0. The way is a difference in x, negative for a hex
        // to the left.
        float way = lHexData[nNum - 1]->Position().x - MyAttacker->Position().x;
        StartRoutine(UtilFunction::TutorialMoveRoutine(0, WALK_SECONDS, MyAttacker, way, 0, m_sUnitAction));
    }
}
