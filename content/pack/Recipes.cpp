#include "content/pack/Recipes.h"

const std::vector<Recipe>& Recipes() {
    static const std::vector<Recipe> recipes = {
        {"skin", {"skin"}, PackSkin},
        {"scenes", {"scenes", "templates", "kit"}, PackScenes},
        {"pictures", {"pictures"}, PackPictures},
        {"figures", {"figures"}, PackFigures},
        {"sounds", {"sounds"}, PackSounds},
    };
    return recipes;
}
