#pragma once
#include <string>

#include "engine/objects/Event.h"

class Canvas;
namespace PacketProtocol {
enum class EINTERCLIENT : int;  // the ids of the servers' replies
}

/// The event bus: tells screens and widgets what has changed. They listen in their enable hook
/// (`Listen(UtilEventManager::checkPacketResponse, &X::OnResponse)`); who raises never knows who listens. The
/// last argument holds what the raiser says beside the first; it may be empty.
namespace UtilEventManager {

using PacketProtocol::EINTERCLIENT;
using CheckEvent = Event<int, const List&>;
using SceneNameEvent = Event<const std::string&>;
using ChangeLanguageEvent = Event<const std::string&, const List&>;

extern CheckEvent checkHeroReached;                       // serial number of the hero that changed, or 0
extern CheckEvent checkUpdateArenaRank;                   // kind of the ranking reply
extern CheckEvent checkFriendUpdate;                      // kind of change
extern CheckEvent checkGachaUpdate;                       // 0
extern CheckEvent checkNaviMenuUpdate;                    // 0
extern CheckEvent checkGameEventUpdate;                   // type of the game event
extern CheckEvent checkPointUpdate;                       // 0
extern CheckEvent checkInvenUpdate;                       // serial of the item that changed, or 0
extern CheckEvent checkRuneUpgrade;                       // result
extern CheckEvent reportRuneUpgrade;                      // enhancement step reached, or 0
extern CheckEvent checkHeroSkillUp;                       // result
extern CheckEvent checkHeroLevelUp;                       // serial of the hero
extern CheckEvent checkStatsList;                         // stage whose statistics are shown
extern Event<EINTERCLIENT, const List&> checkEventGuild;  // the guild reply that arrived
extern Event<const std::string&, const List&> checkGameMenuUpdate;  // the screen now on top
extern CheckEvent checkIndicator;                                   // kind of the red dot
extern Event<EINTERCLIENT, int, const List&> checkPacketResponse;   // reply, result (0: success)
extern Event<> checkCanvasUpdate;
extern CheckEvent checkChatMessageUpdate;  // number of messages held
extern CheckEvent checkChatRoomUpdate;     // the room entered
extern SceneNameEvent checkSceneShow;
extern SceneNameEvent checkSceneAnimEnded;
extern SceneNameEvent checkTutorial;
extern CheckEvent checkResponseTutorial;  // tutorials completed, -1 after login
extern Event<Ref<Canvas>, const List&> checkCanvasLayout;
extern ChangeLanguageEvent changeLanguage;
extern ChangeLanguageEvent changeLoadMessage;      // before changeLanguage: the tables of texts load anew
extern CheckEvent checkResponseArenaMatchCreate;   // 0
extern CheckEvent checkResponseArenaLevelUpTower;  // key of the tower

void hitCheckHero(int id, const List& listParams = {});  // the hero list's choice follows first
void hitCheckArenaRank(int id, const List& listParams = {});
void hitCheckFriend(int id, const List& listParams = {});
void hitCheckGacha(int id, const List& listParams = {});
void hitCheckNaviMenu(int id, const List& listParams = {});
void hitCheckGameEvent(int id, const List& listParams = {});
void hitCheckPoint(int id, const List& listParams = {});
void hitCheckInven(int id, const List& listParams = {});
void hitCheckRuneUpgrade(int nResult, const List& listParams = {});
void hitReportRuneUpgrade(int nResult, const List& listParams = {});
void hitCheckHeroSkillUp(int nResult, const List& listParams = {});
void hitCheckHeroLevelUp(int id, const List& listParams = {});
void hitCheckStatsList(int id, const List& listParams = {});
void hitCheckEventGuild(EINTERCLIENT id, const List& listParams = {});
void hitCheckGameMenu(const std::string& screenName, const List& listParams = {});
void hitCheckIndicator(int nResult, const List& listParams = {});
void hitCheckPacketResponse(EINTERCLIENT packet, int nResult, const List& listParams = {});
void hitCheckCanvasUpdate();  // lays out now, and tells at the end of the frame
void hitCheckChatMessage(int id, const List& listParams = {});
void hitCheckChatRoom(int id, const List& listParams = {});
void hitCheckSceneLoad(const std::string& sceneName);
void hitCheckSceneAnimEnded(const std::string& sceneName);
void hitCheckTutorial(const std::string& sceneName);
void hitCheckResponseTutorial(int nResult, const List& listParams = {});
void hitCheckCanvasLayout(Ref<Canvas> canvas, const List& listParams = {});
void hitChangeLanguage(const std::string& strLanguage, const List& listParams = {});
void hitChangeLoadMessage(const std::string& strLanguage, const List& listParams = {});
void hitCheckResponseArenaMatchCreate(int nResult, const List& listParams = {});
void hitCheckResponseArenaLevelUpTower(int nResult, const List& listParams = {});

/// Makes touches ready. Called at the start, and by screens that may run by themselves.
void SetEventSystem();
/// How far a finger moves before it drags, in pixels, by how fine the screen is.
void SetDragThreshold();
int DragThreshold(float dpi);

/// The hero list's choice takes over what has changed of that hero; without one, the hero becomes the choice.
/// Answered by the hero list.
void RefreshSelectHero(int hsn);

}  // namespace UtilEventManager
