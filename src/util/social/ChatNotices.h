#pragma once
#include <string>
#include <vector>

#include "engine/base/Ptr.h"

struct ListInventoryDatas;
enum class _tagChatType;

/// Where a rare item came from.
enum class _tagChatItemGetType {
    EVENT_ITEMDRAW = 1002,
    AREAMODE_GUILD_DUNGEON = 2008,
    AREAMODE_PVP_DUNGEON = 2010,
    AREAMODE_BOSS_RAID = 2012,
};

/// Tells the world's room and the guild's what the player has achieved.
void SendNoticeToAll(_tagChatType type, int nParam1, int nParam2, int nParam3, const std::string& text = {});

/// These say nothing of what is not rare enough.
namespace UtilFunction {

void SendGetRareItem(_tagChatItemGetType _itemGetType, int itemID, int amount);
/// Each item once, with what all lists hold of it.
void SendGetRareItem(_tagChatItemGetType _itemGetType,
                     const std::vector<Ptr<ListInventoryDatas>>& lListInventoryDatas);
void BroadCast_ItemUseGetHero(int UseitemID, int HeroID);

}  // namespace UtilFunction
