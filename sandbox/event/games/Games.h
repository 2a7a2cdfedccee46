#pragma once
#include "state/ValueData.h"
#include "state/event/GMEventData.h"

class Account;
struct Gains;
struct InventoryData;
struct ListInventoryDatas;

// What the answers of the events' games share.

/// Refuses when it does not run.
Ptr<GMEventData> NeedGame(const Account& player, _tagGMEVENT_TYPE game);
Ptr<InventoryData> PayTickets(Account& player, _tagGMEVENT_TYPE game, int64_t amount);

Ptr<ValueData> MakeValue(int id, int number);
/// For replies to whose list the client adds the heroes itself.
ListInventoryDatas WithoutHeroes(const Gains& gains);
