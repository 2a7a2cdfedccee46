/*
 * Declares the entries of the battle help, each leading to the tutorial page where it starts.
 */
#include "data/quest/DataQuest_HelpBE.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_HelpBE, Help_index, Help_tab_no, Mode_index, Help_start_index, Help_start_title)
}

TABLE(DataQuest_HelpBE)
    .Key("Help_index")
    .Texts("Help_start_title")
    .Refers("Help_start_index", "DataQuest_TutorialBE");
