#pragma once
#include "state/event/EventType.h"

/// The popups that greet the player. After the login a row of them, each opening the next; later, on the home
/// screen and the world map, now and then the notice of an offer. Their queues stand in PopupData.h.
namespace NetworkManager {

/// Fills the queues anew. Above 0 also with what is shown once a day.
void SetEventPopup(int isDailyInit);

// A beginner is left in peace by these two.
void ShowHomeEventPopup();
void ShowWorldMapEventPopup();

/// The page of one event, because the player asks for it.
void ShowEventPage(_tagEVENT_TYPE event);
/// The page on which the pack with that item pays out; false when there is none.
bool ShowPageOfPack(int nItemID);

void CallbackHandlerNextPopup();  // goes on with the row
bool HasNextPopup();
bool isExistAfterLoginPopup(_tagEVENT_TYPE popupType);  // the notice of that event is still to come

}  // namespace NetworkManager
