/*
 * Sets up the table of story lines, keyed by index, where link names another row of this same
 * table and the scripts are numbers of texts.
 */
#include "data/main/DataMain_Story.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Story, index, link, type, bg, bg_ingame, image, L_hero, L_Script, L_face, R_hero, R_Script,
         R_face, no_slide_on_off)
}

TABLE(DataMain_Story)
    .Key("index")
    .FollowsLanguage()
    .Refers("link", "DataMain_Story")
    .Refers("L_hero, R_hero", "DataHero_HeroBase")
    .RefersToTexts("L_Script, R_Script")
    .Pictures("bg, bg_ingame, image");
