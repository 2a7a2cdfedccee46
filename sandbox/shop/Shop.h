#pragma once
#include "data/item/shop/DataItem_shop.h"

class Account;
struct ShopBuyDatas;

/// How often the player has bought each product; the guild counts its own purchases.
ShopBuyDatas& Purchases(Account& player);

/// Whether the shop's list has it: it is on sale or an event sells it, and the player has come far enough.
bool IsOnSale(Account& player, const DataItem_shop::Row& product);
