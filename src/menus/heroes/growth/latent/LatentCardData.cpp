/*
 * Draws one ability of a hero's board as a card: its frame, its picture and the marks for opened,
 * openable and locked. `Show` takes the hero and the ability row, works out the state once and
 * sets each mark from it. The row and the quest progress stay on the card, because the panel
 * beside the board reads them there. `ShowOpened` paints just the coloured frame, so an opening
 * effect can use it before the whole card is drawn again.
 */
#include "menus/heroes/growth/latent/LatentCardData.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/main/DataMain_SystemEffect.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/hero/HeroShowData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"

using namespace UtilFunction;

COMPONENT(LatentCardData, Component)
FIELDS(info_Image, abilityImage, skillImage, rectOpenEffect, rectCompleteLine, rectDisable, rectIndicatorDot,
       m_Star)
HANDLERS(OnClick_ButtonAbility) NEEDS(info_Image, rectOpenEffect, rectCompleteLine);

// Keeps the result within 1 to 5, since `Show` indexes its five colours with it minus one. An
// element of 0 or 6 becomes 1 and so takes the first colour.
static int BoardElement(const HeroShowData& hero) {
    int element = hero.heroBaseData->excelData.elenemt;
    return element >= 1 && element <= 5 ? element : 1;
}

// An icon named in the row wins; otherwise the picture comes from the effect row of the first
// reward's type, or is null if there is no such row.
static Ptr<Sprite> RewardPicture(const LatentAbility& ability) {
    if (!ability.reward1_icon.empty()) return ResManager::GetResSprite(ability.reward1_icon);
    auto effect = DataMain_SystemEffect::Instance()->FindResource(ability.reward1_type);
    return effect ? ResManager::GetResSprite(effect->excelData.buff_efx_image) : nullptr;
}

void LatentCardData::Show(const HeroShowData& hero, const Row& ability) {
    constexpr const char* ELEMENT_COLORS[] = {"#4aa3ff", "#ff6b4a", "#63c25a", "#ffdf6b", "#a57be6"};
    dataLatentAbility = ability;
    GetObject().SetActive(static_cast<bool>(ability));
    if (!ability) return;
    auto& row = ability->excelData;
    int condition = CheckOpenCondition(hero, row);
    bool isComplete = condition == LatentObstacle::IS_OPEN, isNext = condition == LatentObstacle::NONE;
    auto quest = RowOf<DataQuest_Achievement>(row.open_condition_quest_id);
    auto counter =
        quest ? UserData::dOnceQuestValueDatas->GetData(NetworkManager::GetQuestValueKey(quest)) : nullptr;
    // A counter that is absent counts as 0. The result has to be stored before the indicator dot
    // is set below.
    nOpenQuestCount = LatentQuestProgress(hero, row, counter ? counter->Count : 0);

    for (auto& light : {rectOpenEffect, rectCompleteLine})
        light->SetColor(*Color::Parse(ELEMENT_COLORS[BoardElement(hero) - 1]));
    SetUI_ActiveSelf(rectCompleteLine, isComplete);
    SetUI_ActiveSelf(rectOpenEffect, isNext && hero.HSN > 0);
    SetUI_ActiveSelf(rectDisable, !isComplete && !isNext);
    SetUI_ActiveSelf(rectIndicatorDot, isNext && quest && nOpenQuestCount >= row.open_condition_quest_value);
    SetUI_ActiveSelf(m_Star, row.latent_ability_stargrade > 0);
    // The neutral frame goes on first; for an opened ability `ShowOpened` then replaces it with
    // the one of the element.
    SetUI_ImageEnabled(info_Image, ResManager::GetResSprite("latent_i_pro_0"));
    if (isComplete) ShowOpened(hero);

    auto skill = RowOf<DataHero_SkillBase>(row.reward_skill);
    SetUI_ImageEnabled(skillImage, skill ? ResManager::GetResSprite(skill->excelData.icon) : nullptr);
    SetUI_ImageEnabled(abilityImage, skill ? nullptr : RewardPicture(row));
}

void LatentCardData::ShowOpened(const HeroShowData& hero) {
    SetUI_ImageEnabled(info_Image, ResManager::GetResSprite(Format("latent_i_pro_{0}", BoardElement(hero))));
}
