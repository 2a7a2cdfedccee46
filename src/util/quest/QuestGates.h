#pragma once

/// What holds a quest back.
namespace NetworkManager {

bool FinishPreCondition(int QuestIndex);  // all quests before it are finished; true for an unknown one

int OpenGuideStageID(int nType);  // the stage that opens the guide of that quest type; 0: none is needed
bool isOpenGuideQuest(int nType);

int TarrowPassLevelOf(int exp);
int GetTarrowPassLevel();  // the player's

}  // namespace NetworkManager
