#pragma once
#include <functional>

#include "net/requests/item/Gains.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"

struct ValueDatas;
namespace SnowRules {
struct Batch;
}

// What came of a move: the first of the `listParams` with which its reply is announced.

struct DiceRoll : Record {
    bool isAuto = false;
    int face = 0;
    int landing = 0;              // before any jump
    NetworkManager::Goods prize;  // without an entry: none
};

struct SnowHits : Record {
    int afterScore = 0, afterCriticalScore = 0;
    Ptr<InventoryData> item;  // for the throws themselves
};

/// The games whose pages play a reply out. The player's state has all of it by the time they hear of it, so a
/// page may go at any moment; they hear of refusals, too.
namespace NetworkManager {

/// One or many, in the popup that suits; `then` follows when they have been seen, and at once for none.
void ShowRewards(const Ptr<ListInventoryDatas>& rewards, std::function<void()> then = {});

void SendPacket_EventBingo(bool takesAll);  // announced when its prizes have been seen
void SendPacket_EventMarble(bool isAuto, bool isEven, bool isOdd);

void SendPacket_EventSnow(const SnowRules::Batch& batch, int nLastRequire);
void SendPacket_EventSnowReset();
void SendPacket_EventSnowRanking();

void SendPacket_EventTreasureHunt_1st(int nAmplification, const ValueDatas& bridges);
void SendPacket_EventTreasureHunt_2nd(int firstLane,
                                      int secondLane);  // announced with the list of what was won

}  // namespace NetworkManager
