#pragma once
#include <optional>

#include "data/item/shop/DataItem_shop.h"
#include "sandbox/item/Grant.h"
#include "state/event/GMEventType.h"

/// The event without which it is not sold; its limit then lasts until that event's end.
std::optional<_tagGMEVENT_TYPE> EventThatSells(const DataItem_shop::Row& product);
/// What each day brings to be spent in the shops of the events that run.
std::vector<Prize> EventMoneyOfTheDay(Account& player);
