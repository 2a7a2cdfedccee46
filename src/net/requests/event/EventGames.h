#pragma once
#include "engine/base/Ptr.h"
#include "state/event/GMEventType.h"
#include "util/event/SeasonPassRules.h"

struct EventValueData;
struct ListInventoryDatas;

/// The games of chance and the daily gifts of the event pages. The server decides what comes of them; a page
/// draws anew when it hears the reply.
namespace NetworkManager {

void SendPacket_CapsuleMachine(int num);

/// The luck machines. Their page hears of a draw when its prizes have been seen.
void SendPacket_EventGacha(int count, _tagGMEVENT_TYPE eGmEventType);
void SendPacket_EventGachaNext(_tagGMEVENT_TYPE eGmEventType);  // on to the next turn
void CallbackEventGacha(const Ptr<ListInventoryDatas>& lInventoryDatas);

void SendPacket_EventSelectHero(int nHSN);  // whose growth counts for the new year's event
void SendPacket_EventTarrowPassReward(SeasonPassRules::Track track);  // its lowest level that waits
void SendPacket_EventItemDraw();
void SendPacket_EventHappyTime(int nSelect);  // a HappyTimeData::Num; the gift goes to the mail
void SendPacket_EventValue(const EventValueData& sEventValueData);

}  // namespace NetworkManager
