/*
 * Registers the guild emblems by emblem_index, with both the large and the small image declared as
 * pictures.
 */
#include "data/guild/DataGuild_Guild_Emblem.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Emblem, emblem_index, emblem_open_lv, emblem_img, emblem_img_small)
}

TABLE(DataGuild_Guild_Emblem).Key("emblem_index").Pictures("emblem_img, emblem_img_small");
