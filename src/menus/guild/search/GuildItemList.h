#pragma once
#include "engine/objects/Component.h"
#include "menus/guild/search/GuildItemRow.h"

/// Guilds, of the kind that its scene names: the kit's `GuildItemList`. A ranking is asked for whenever it is
/// opened; until it has come, the last one stands there. Then the owner calls `MakeItemList` again.
class GuildItemList : public Component {
public:
    using eFriendList = eGuildItemList;

    int MakeItemList();  // the number of rows, with the notices

    void OnEnable() override;

protected:
    eFriendList itemListType = eFriendList::RecommendStatus;
};
