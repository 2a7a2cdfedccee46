/*
 * Finds an emblem's row by its number and shows a sprite from it. The two public functions differ
 * only in the column they pass.
 */
#include "menus/shared/social/GuildEmblem.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Emblem.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"

static void ShowEmblemOf(const Ref<Image>& image, int emblemType,
                         std::string DataGuild_Guild_Emblem::Row::* column) {
    // An unknown number finds no row, and the image then gets null in place of a sprite.
    auto emblem = FindRowOf<DataGuild_Guild_Emblem>(emblemType);
    UtilFunction::SetUI_ImageEnabled(image,
                                     emblem ? ResManager::GetResSprite(emblem->excelData.*column) : nullptr);
}

void ShowGuildEmblem(const Ref<Image>& image, int emblemType) {
    ShowEmblemOf(image, emblemType, &DataGuild_Guild_Emblem::Row::emblem_img);
}

void ShowSmallGuildEmblem(const Ref<Image>& image, int emblemType) {
    ShowEmblemOf(image, emblemType, &DataGuild_Guild_Emblem::Row::emblem_img_small);
}
