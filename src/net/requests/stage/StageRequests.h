#pragma once

struct DeckData;

/// Stages and rifts.
namespace NetworkManager {

/// `nRID` names the rift or the tower's floor, else 0. The reply leads into the battle.
bool SendPacket_StartExploreStage(int nStageIndex, int nRID, const DeckData& deck);

/// The reply shows the heroes with which that stage is cleared most often; `nMonth` counts in a tower. False
/// when nothing is asked: there is no such stage, or its numbers are here already.
bool SendPacket_StageClear_HeroDeck_Stats(int nStageIndex, int nMonth);

void SendPacket_CancelCrashStartExplore();  // gives the unfinished battle up
void SendPacket_FriendHeroList();           // who lends a hero

void SendPacket_RiftUserList(int nRID);  // the reply shows who has been in it
void SendPacket_RiftList();              // the reply opens the list, or brings the open one up to date
bool AreRiftsFresh();                    // whether the list has come within the last minute

}  // namespace NetworkManager
