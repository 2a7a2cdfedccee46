/*
 * Holds the events of the bus and the functions that raise them. Every hit function but
 * hitCheckCanvasUpdate hands its arguments to RaiseOnBus, which makes the ServerSide check and
 * then raises the matching event. hitCheckCanvasUpdate needs a component to run a routine on, so
 * BusHost is made for it on first use and tells listeners at the end of the frame. The rest works
 * out how far a touch must move before it drags, and sets it.
 */
#include "framework/UtilEventManager.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/device/Device.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Touch.h"
#include "framework/AppState.h"
#include "framework/Logging.h"
#include "framework/ServerSide.h"

namespace {

/// Waits for the end of the frame on behalf of the bus.
class BusHost : public Component {
public:
    // Makes the host on first use and hands out the same one afterwards. The result is empty when
    // the game is shutting down and no host was there before, so callers must test it.
    static Ref<BusHost> Instance() {
        static Static<Ref<BusHost>> s_host;
        // No new object is made during shutdown, but a host that already exists is still returned.
        if (!*s_host && !UtilFunction::isShuttingDown()) {
            Ref<Object> object = Object::Make("UtilEventManager");
            Scenes::Keep(*object);
            *s_host = object->Add<BusHost>();
        }
        return *s_host;
    }
    // A routine, so that the event comes after the wait and not inside hitCheckCanvasUpdate. It
    // raises the event directly, since it has no arguments to pass on.
    Routine TellLater() {
        co_await EndOfFrame();
        UtilEventManager::checkCanvasUpdate.Raise();
    }
};

// Takes whatever arguments the event is declared with, so one template serves events of one, two
// or three arguments. A mismatch between a hit function and its event shows when this is compiled.
template <class E, class... Args>
void RaiseOnBus(const E& event, const Args&... args) {
    ServerSide::Forbid("event bus");
    event.Raise(args...);
}

}  // namespace

namespace UtilEventManager {

CheckEvent checkHeroReached;
CheckEvent checkUpdateArenaRank;
CheckEvent checkFriendUpdate;
CheckEvent checkGachaUpdate;
CheckEvent checkNaviMenuUpdate;
CheckEvent checkGameEventUpdate;
CheckEvent checkPointUpdate;
CheckEvent checkInvenUpdate;
CheckEvent checkRuneUpgrade;
CheckEvent reportRuneUpgrade;
CheckEvent checkHeroSkillUp;
CheckEvent checkHeroLevelUp;
CheckEvent checkStatsList;
Event<EINTERCLIENT, const List&> checkEventGuild;
Event<const std::string&, const List&> checkGameMenuUpdate;
CheckEvent checkIndicator;
Event<EINTERCLIENT, int, const List&> checkPacketResponse;
// Raised by BusHost::TellLater, not by the function that asks for it.
Event<> checkCanvasUpdate;
CheckEvent checkChatMessageUpdate;
CheckEvent checkChatRoomUpdate;
SceneNameEvent checkSceneShow;
SceneNameEvent checkSceneAnimEnded;
SceneNameEvent checkTutorial;
CheckEvent checkResponseTutorial;
Event<Ref<Canvas>, const List&> checkCanvasLayout;
ChangeLanguageEvent changeLanguage;
ChangeLanguageEvent changeLoadMessage;
CheckEvent checkResponseArenaMatchCreate;
CheckEvent checkResponseArenaLevelUpTower;

// Unlike its neighbours, it does something before raising: the choice of the hero list is brought
// up to date, so that listeners who read it find the changed hero there.
void hitCheckHero(int id, const List& listParams) {
    // Made here as well as in RaiseOnBus, because the return below would otherwise skip the check
    // whenever nobody listens.
    ServerSide::Forbid("event bus");
    // Without listeners the choice of the hero list is not refreshed either.
    if (checkHeroReached.IsEmpty()) return;
    // An id of 0 names no single hero, so the choice stays, but listeners are still told.
    if (id > 0) RefreshSelectHero(id);
    RaiseOnBus(checkHeroReached, id, listParams);
}
void hitCheckArenaRank(int id, const List& listParams) {
    RaiseOnBus(checkUpdateArenaRank, id, listParams);
}
void hitCheckFriend(int id, const List& listParams) {
    RaiseOnBus(checkFriendUpdate, id, listParams);
}
void hitCheckGacha(int id, const List& listParams) {
    RaiseOnBus(checkGachaUpdate, id, listParams);
}
void hitCheckNaviMenu(int id, const List& listParams) {
    RaiseOnBus(checkNaviMenuUpdate, id, listParams);
}
void hitCheckGameEvent(int id, const List& listParams) {
    RaiseOnBus(checkGameEventUpdate, id, listParams);
}
void hitCheckPoint(int id, const List& listParams) {
    RaiseOnBus(checkPointUpdate, id, listParams);
}
void hitCheckInven(int id, const List& listParams) {
    RaiseOnBus(checkInvenUpdate, id, listParams);
}
void hitCheckRuneUpgrade(int nResult, const List& listParams) {
    RaiseOnBus(checkRuneUpgrade, nResult, listParams);
}
// A separate event from checkRuneUpgrade: raising one does not reach those who listen only to the
// other.
void hitReportRuneUpgrade(int nResult, const List& listParams) {
    RaiseOnBus(reportRuneUpgrade, nResult, listParams);
}
void hitCheckHeroSkillUp(int nResult, const List& listParams) {
    RaiseOnBus(checkHeroSkillUp, nResult, listParams);
}
void hitCheckHeroLevelUp(int id, const List& listParams) {
    RaiseOnBus(checkHeroLevelUp, id, listParams);
}
void hitCheckStatsList(int id, const List& listParams) {
    RaiseOnBus(checkStatsList, id, listParams);
}
void hitCheckEventGuild(EINTERCLIENT id, const List& listParams) {
    RaiseOnBus(checkEventGuild, id, listParams);
}
// Does nothing during shutdown. The functions below that test isShuttingDown follow the same rule,
// and they skip the ServerSide check too.
void hitCheckGameMenu(const std::string& screenName, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(checkGameMenuUpdate, screenName, listParams);
}
void hitCheckIndicator(int nResult, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(checkIndicator, nResult, listParams);
}
void hitCheckPacketResponse(EINTERCLIENT packet, int nResult, const List& listParams) {
    RaiseOnBus(checkPacketResponse, packet, nResult, listParams);
}
// The layout is done when this returns, but listeners hear of it only at the end of the frame.
// Each call starts a routine of its own.
void hitCheckCanvasUpdate() {
    Ref<BusHost> host = BusHost::Instance();
    // During shutdown there may be no host; then the layout is left out as well.
    if (!host) return;
    Frame::ForceLayout();
    host->StartRoutine(host->TellLater());
}
void hitCheckChatMessage(int id, const List& listParams) {
    RaiseOnBus(checkChatMessageUpdate, id, listParams);
}
void hitCheckChatRoom(int id, const List& listParams) {
    RaiseOnBus(checkChatRoomUpdate, id, listParams);
}
// The event behind this is checkSceneShow, despite the different name.
void hitCheckSceneLoad(const std::string& sceneName) {
    RaiseOnBus(checkSceneShow, sceneName);
}
void hitCheckSceneAnimEnded(const std::string& sceneName) {
    RaiseOnBus(checkSceneAnimEnded, sceneName);
}
void hitCheckTutorial(const std::string& sceneName) {
    RaiseOnBus(checkTutorial, sceneName);
}
void hitCheckResponseTutorial(int nResult, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(checkResponseTutorial, nResult, listParams);
}
void hitCheckCanvasLayout(Ref<Canvas> canvas, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(checkCanvasLayout, canvas, listParams);
}
void hitChangeLanguage(const std::string& strLanguage, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(changeLanguage, strLanguage, listParams);
}
// Keeping this ahead of hitChangeLanguage is up to the caller; nothing here enforces the order.
void hitChangeLoadMessage(const std::string& strLanguage, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(changeLoadMessage, strLanguage, listParams);
}
void hitCheckResponseArenaMatchCreate(int nResult, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(checkResponseArenaMatchCreate, nResult, listParams);
}
void hitCheckResponseArenaLevelUpTower(int nResult, const List& listParams) {
    if (!UtilFunction::isShuttingDown()) RaiseOnBus(checkResponseArenaLevelUpTower, nResult, listParams);
}

void SetEventSystem() {
    SetDragThreshold();
}
void SetDragThreshold() {
    float dpi = Device::Now().dpi;
    int pixels = DragThreshold(dpi);
    // Written before the new value is set, because the line shows the old threshold beside the new
    // one.
    UtilFunction::Trace(Format(
        " ---> DebugLoadTime, name=UtilEventManager, SetDragThreshold() #1, pixelDragThreshold {0}->{1}, "
        "dpi={2}[{3},{4}]",
        Touch::DragThreshold(), pixels, dpi, Screens::Size().x, Screens::Size().y));
    Touch::SetDragThreshold(pixels);
}
// Scales 10 pixels at 100 dpi in proportion, so that the finger travels about the same distance on
// each screen: 320 dpi gives 32 pixels. A dpi of 0 or less counts as 100 and gives 10.
int DragThreshold(float dpi) {
    constexpr float PIXELS = 10, AT_DPI = 100;
    // A half goes to the even neighbour: 125 dpi makes 12.5 and gives 12, 175 dpi makes 17.5 and
    // gives 18.
    return ToInt(RoundHalfEven(PIXELS * ((dpi > 0 ? dpi : AT_DPI) / AT_DPI)));
}

}  // namespace UtilEventManager
