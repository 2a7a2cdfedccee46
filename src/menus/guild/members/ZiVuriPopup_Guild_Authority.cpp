#include "engine/objects/ComponentClass.h"
#include "menus/guild/GuildScene.h"
#include "menus/guild/members/GuildReportList.h"

/// Here the master gives ranks, hands the guild on, or dissolves it. The buttons are those of its cells.
class ZiVuriPopup_Guild_Authority : public GuildScene {
protected:
    void Draw() override { guildReportList->MakeItemList(); }

    Ref<GuildReportList> guildReportList;
};

COMPONENT(ZiVuriPopup_Guild_Authority, GuildScene) FIELDS(guildReportList) NEEDS(guildReportList);
