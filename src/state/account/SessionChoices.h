#pragma once
#include "state/Stored.h"

enum class StageGameSpeedType { SPEED_1 = 1, SPEED_2, SPEED_3 };
enum class StageGameCameraMovingType { None = 1, Only_CutScene, All_Moving };

/// What the player has chosen or is due to see, for as long as the client runs.
namespace UserData {

extern StoredValue<int> m_nExplore_Difficulty;
extern UserValue<bool> m_bAreaClickSelectExplore;  // an area was picked on the world map: open on it, once
extern UserValue<int> m_nSelectChattingTab;

extern UserValue<StageGameSpeedType> m_eSaveIngameSpeed;
extern UserValue<bool> m_bSaveIngameAuto;
extern UserValue<bool> m_bSaveNextRoundArrange;  // place the heroes anew before each further round
extern UserValue<bool> m_bSaveDrawPlayTimeUI;
extern StoredValue<StageGameCameraMovingType> m_eSaveIngameCameraMoving;

extern StoredValue<bool> m_isShowReviewPopup;
extern StoredValue<int> m_isShowConsecutiveLoginEvent;

}  // namespace UserData
