#pragma once
#include "engine/objects/Component.h"
#include "menus/guild/members/GuildReportRow.h"
#include "state/guild/GuildData.h"

/// The people of a guild, in the mode that its scene names: the kit's `GuildReportList`. It turns the presses
/// on its cells into questions and requests.
class GuildReportList : public Component {
public:
    using eFriendList = eGuildReportList;

    /// Of that guild, or else of the player's. The number of rows, with the notices.
    int MakeItemList(const Ptr<GuildData>& guildData = {});

    void OnStart() override;

protected:
    eFriendList itemListType = eFriendList::GuildMemberList;

private:
    void OnClickBtn(const GuildReportRow& row, GuildReportRow::Click button);
    void AskToRemove(const Ptr<FriendData>& player);
};
