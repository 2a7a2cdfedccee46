/*
 * Draws one combatant's fort on the war's map and reports taps on it. SetCardData only stores the
 * data and marks the card as due; Draw later derives every picture, colour and gauge from it, so a
 * combatant must be set by then. The lock alone depends on the clock, and OnUpdate keeps it
 * current between draws.
 */
#include "menus/guild/war/lobby/SelectGuildPVPCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_War_Grade.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/war/WarRules.h"
#include "state/social/PlayerLevel.h"
#include "util/guild/GuildWarRules.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(SelectGuildPVPCard, Card)
FIELDS(warSlotDead, warSlotLock, slotMeImg, recommendText, m_smoke, warSlotImg, slotLevelImg, heroIcon)
FIELDS(hpGaugeImage, warSlotName, heroName, heroLv, powerSlider, hpSlider)
HANDLERS(OnClickSlotCard)
NEEDS(warSlotImg, slotLevelImg, heroIcon, hpGaugeImage, warSlotName, heroName);

namespace {

// The sprite of the fort, the sprite of the name plate and the colour of the name, kept together
// so that they change as one.
struct LookOfFort {
    const char *fort, *plate, *ink;
};
constexpr LookOfFort BEATEN_FORT{"War_Ruin", "war_slot_name_dead", "#9a9a9a"};
constexpr LookOfFort ENEMY_FORT{"War_EnemyFort", "war_slot_name_enemy", "#ff8096"};
constexpr LookOfFort OWN_FORT{"War_Fort", "war_slot_name_me", "#efdca7"};
constexpr LookOfFort ALLIED_FORT{"War_Fort", "war_slot_name_ally", "#8fbcff"};

const char* FrameOfPower(int power) {
    constexpr const char* FRAMES[] = {"war_slot_bronze", "war_slot_silver", "war_slot_gold",
                                      "war_slot_crystal", "war_slot_master"};
    auto grade = DataGuild_Guild_War_Grade::Instance()->GetResourceByGuildPower(power);
    // The hundreds of the index choose the frame: 300 gives step 2, the gold one. An index below
    // 100 gives -1 and one of 600 gives 5; both lie outside the five frames and fall back to
    // bronze, as does a power without a grade.
    int step = grade ? grade->excelData.guildwar_grade_index / 100 - 1 : 0;
    return FRAMES[step >= 0 && step < std::ssize(FRAMES) ? step : 0];
}

}  // namespace

void SelectGuildPVPCard::SetCardData(const SelectGuildWorldShowData& showData) {
    slotShowData = showData;
    MarkDue();
}

void SelectGuildPVPCard::OnUpdate() {
    // The hold on a fort runs out by time alone, without new data, so it is checked at each
    // update.
    if (auto& combatant = slotShowData.combatant)
        SetUI_ActiveSelf(warSlotLock, GetNowGmTimeSecond() < combatant->nLastOtherAttackerBattleTime);
}

void SelectGuildPVPCard::Draw() {
    constexpr int NUMBER_AND_NAME = 22306;
    constexpr float SHADE = 65.f / 255;
    const GuildPVPSimpleUserData& combatant = *slotShowData.combatant;
    int health = combatant.nAllTotalHPGauge;
    // As in WarRules::GuildOf, whatever is not OWN counts as the enemy.
    bool isBeaten = health < 1, isEnemy = slotShowData.warSlotType != WarRules::OWN;
    bool isPlayer = !isEnemy && WarRules::IsPlayer(combatant.nCSN);
    // Being beaten outranks the rest, so the player's own fort turns into a ruin as well;
    // slotMeImg still marks it as theirs.
    const LookOfFort& look = isBeaten   ? BEATEN_FORT
                             : isEnemy  ? ENEMY_FORT
                             : isPlayer ? OWN_FORT
                                        : ALLIED_FORT;

    warSlotImg->SetSprite(look.fort);
    warSlotName->SetSprite(look.plate);
    heroName->SetText(
        GetMsg(NUMBER_AND_NAME, {slotShowData.warSlotNumber, EscapeMarks(combatant.sUserName)}));
    // The parsed colour is used directly, so each ink above must be written in a form that
    // Color::Parse can read.
    heroName->SetColor(*Color::Parse(look.ink));
    SetUI_Text(heroLv, PlayerLevelText(combatant.nMainExp));

    auto leader = FindRowOf<DataHero_HeroBase>(combatant.nLeaderHeroIndex);
    SetUI_ImageEnabled(heroIcon, leader ? ResManager::GetResSprite(leader->excelData.heroIcon) : nullptr);
    slotLevelImg->SetSprite(FrameOfPower(combatant.nTotalPower));
    // The colour is set in both cases, so a card that gets a standing combatant after a beaten one
    // loses the shade.
    for (auto& image : {heroIcon, slotLevelImg})
        image->SetColor(isBeaten ? Color{SHADE, SHADE, SHADE} : Color{});

    SetUI_SliderMaxMin(powerSlider, GREATEST_WAR_POWER, 0, static_cast<float>(combatant.nTotalPower));
    SetUI_SliderMaxMin(hpSlider, 100, 0, static_cast<float>(health));
    hpGaugeImage->SetSprite(isEnemy ? "GaugeRed" : "GaugeBlue");
    SetUI_ActiveSelf(warSlotDead, isBeaten);
    // Smoke marks a fort that is damaged but standing, with health from 1 to 99.
    SetUI_ActiveSelf(m_smoke, !isBeaten && health < 100);
    SetUI_ActiveSelf(slotMeImg, isPlayer);
    SetUI_ActiveSelf(recommendText, slotShowData.isWarSlotRecoomend);
    // Sets the lock at once, so that it fits the new combatant from the first draw.
    OnUpdate();
}

void SelectGuildPVPCard::OnClickSlotCard() {
    // A tap before any data has come, or without a handler, does nothing.
    if (slotShowData.combatant && slotClickHandler) slotClickHandler(slotShowData);
}
