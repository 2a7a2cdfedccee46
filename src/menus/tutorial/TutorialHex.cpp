/*
 * Passes the release of a press on a hex to the TutorialBoardGame with the hex's number, and does
 * nothing while no board is registered.
 */
#include "menus/tutorial/TutorialHex.h"

#include "engine/objects/ComponentClass.h"
#include "menus/tutorial/TutorialBoardGame.h"

COMPONENT(TutorialHex, Component) FIELDS(m_nHexNum);

void TutorialHex::OnRelease(const Pointer&) {
    if (auto board = TutorialBoardGame::GetInstance()) board->SetTouchHex(m_nHexNum);
}
