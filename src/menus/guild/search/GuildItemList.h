#pragma once
#include "engine/objects/Component.h"
#include "menus/guild/search/GuildItemRow.h"

/// Guilds, of the kind that its scene names: the kit's `GuildItemList`. A ranking that the client does not
/// have yet is asked for; the owner calls `MakeItemList` again when it has come.
class GuildItemList : public Component {
public:
    using eFriendList = eGuildItemList;

    int MakeItemList();  // the number of rows, with the notices

    void OnStart() override;

protected:
    eFriendList itemListType = eFriendList::RecommendStatus;
};
