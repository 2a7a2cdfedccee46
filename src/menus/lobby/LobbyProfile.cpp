/*
 * Fills the player's card from the account, guild and hero stores. Draw writes name, guild and
 * defender itself and hands the experience to DrawLevel, which derives the level, slider and
 * tooltip from the level table. Nothing is kept between two draws, so a change in the stores shows
 * at the next one.
 */
#include "menus/lobby/LobbyProfile.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "ui/tooltips/bl_ToolTipItem.h"

COMPONENT(LobbyProfile, Card)
FIELDS(_HeroIcon, _userNameText, _guildNameText, _levelText, _expText, _expSlider, _levelTooltip)
NEEDS(_HeroIcon, _userNameText, _guildNameText, _levelText, _expText, _expSlider, _levelTooltip);

void LobbyProfile::Draw() {
    constexpr int NO_GUILD = 20235;
    const CharacterData& character = *UserData::sCharacterData;
    _userNameText->SetText(EscapeMarks(character.Name));
    // The guild's data is read only with a guild number of 1 or more; otherwise a message takes
    // the name's place.
    _guildNameText->SetText(character.GuildSN < 1 ? ResManagerMessage::GetMsg(NO_GUILD)
                                                  : EscapeMarks(UserData::sGuildData->GuildName));
    DrawLevel(character.PlayerExp);
    if (Ptr<HeroData> defender = UserData::dHeroDatas->GetData(character.DefenderHero))
        UtilFunction::SetUI_ImageEnabled(_HeroIcon, ResManager::GetResSprite(defender->GetHeroIcon()));
}

void LobbyProfile::DrawLevel(int experience) {
    auto level = DataMain_PlayerLv::Instance()->GetResourceByPlayerExp(experience);
    if (!level) return;
    // The table ends with a level that nobody reaches.
    auto next = FindRowOf<DataMain_PlayerLv>(level->excelData.Level + 1);
    // With rows 1 to 101, level 100 finds no row 102 and counts as the highest, while level 99
    // still finds row 101.
    bool isHighest = !next || !FindRowOf<DataMain_PlayerLv>(level->excelData.Level + 2);
    // If the level starts at 1,000, the next at 1,500 and the player has 1,200, gained is 200 and
    // needed 500, so the slider stands at 0.4. At the highest level needed is 0, which leaves the
    // slider full.
    int gained = experience - level->excelData.Exp,
        needed = isHighest ? 0 : next->excelData.Exp - level->excelData.Exp;
    std::string progress = isHighest ? "Max" : Format("{0:#,0}/{1:#,0}", gained, needed);
    _levelText->SetText(isHighest ? "Max" : Format("Lv.{0}", level->excelData.Level));
    _expSlider->SetValue(needed > 0 ? static_cast<float>(gained) / static_cast<float>(needed) : 1);
    _expText->SetText(isHighest ? "" : progress);
    _levelTooltip->Set_Text(progress);
}
