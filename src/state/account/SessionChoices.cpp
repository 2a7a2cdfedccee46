/*
 * Defines the session's choices with the values they have until something sets them.
 */
#include "state/account/SessionChoices.h"

namespace UserData {

StoredValue<int> m_nExplore_Difficulty(1);
UserValue<bool> m_bAreaClickSelectExplore;
UserValue<int> m_nSelectChattingTab;

// The start is given outright because the speeds count from 1: a zero would match no enumerator.
UserValue<StageGameSpeedType> m_eSaveIngameSpeed(StageGameSpeedType::SPEED_1);
UserValue<bool> m_bSaveIngameAuto;
UserValue<bool> m_bSaveNextRoundArrange(true);
UserValue<bool> m_bSaveDrawPlayTimeUI;
StoredValue<StageGameCameraMovingType> m_eSaveIngameCameraMoving(StageGameCameraMovingType::Only_CutScene);

StoredValue<bool> m_isShowReviewPopup;
StoredValue<int> m_isShowConsecutiveLoginEvent;

}  // namespace UserData
