/*
 * Registers the guild levels and converts between experience and level. The search takes the row
 * count as the highest level, so the keys have to run from 1 without gaps.
 */
#include "data/guild/DataGuild_Guild_Level.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Level, guild_level, guild_exp)
}

TABLE(DataGuild_Guild_Level).Key("guild_level");

Ptr<const DataGuild_Guild_Level::groupData> DataGuild_Guild_Level::GetResourceByGuildExp(int nPlayerExp) {
    // Going down from the top, the first level that begins at or below the experience is the right
    // one. With levels beginning at 0, 100 and 300, an experience of 250 fails at level 3 and
    // stops at level 2.
    for (int level = GetCount(); level > 0; --level)
        if (auto row = FindResource(level); row && row->excelData.guild_exp <= nPlayerExp) return row;
    UtilFunction::LogWarning(Format("*** Error DataGuild_Guild_Level GetResourceByPlayerExp [{0}] Count[{1}]",
                                    nPlayerExp, GetCount()));
    return nullptr;
}

int DataGuild_Guild_Level::GetGuildExpLevel(int nPlayerExp) {
    // A negative experience finds no row: it leaves a warning in the log and counts as level 1.
    auto row = GetResourceByGuildExp(nPlayerExp);
    return row ? row->excelData.guild_level : 1;
}

int DataGuild_Guild_Level::GetGuildExpByLevel(int nLevel) {
    auto row = FindResource(nLevel);
    return row ? row->excelData.guild_exp : 0;
}
