/*
 * Ties each bundle to the folders it is made from and the function that fills it.
 */
#include "content/pack/Recipes.h"

namespace Packing {

const std::vector<Recipe>& Recipes() {
    // Built at the first call. Three bundles share the folders of the tables, so a change there
    // makes all three again.
    static const std::vector<Recipe> recipes = {
        {"skin", {"skin", "marks"}, PackSkin},
        {"scenes", {"scenes", "templates", "kit", "clips", "animators", "effects", "curves"}, PackScenes},
        {"pictures", {"pictures"}, PackPictures},
        {"figures", {"figures"}, PackFigures},
        {"sounds", {"sounds"}, PackSounds},
        {"resbasedata", {"tables", "../src/data"}, PackTables},
        {"resmessagedata", {"tables", "../src/data"}, PackTexts},
        {"ressystemdata", {"tables", "../src/data"}, PackSystemTexts},
        {"resstagedata", {"maps"}, PackMaps},
    };
    return recipes;
}

}  // namespace Packing
