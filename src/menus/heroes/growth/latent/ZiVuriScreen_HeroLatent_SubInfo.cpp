/*
 * Shows the details of the ability chosen on the board: rewards, costs, quest progress, the hero
 * to be given and the skill it teaches. The board calls `SetLatentInfo` for a new card and after
 * each of its own draws, and that call fills all sections from the same hero and card. `Obstacle`
 * finds the first reason against opening; the button's look, its click and the message on a
 * disabled button all rest on it. The chosen material lives in `choiceHeroData` until another card
 * comes or the hero can no longer be given.
 */
#include "menus/heroes/growth/latent/ZiVuriScreen_HeroLatent_SubInfo.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/latent/ZiVuriPopup_HeroLatentList.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/detail/HeroSkillRow.h"
#include "net/requests/Reply.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/hero/HeroGrowth.h"
#include "state/UserData.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroChecks.h"
#include "util/hero/SkillDesc.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using LatentPanel = ZiVuriScreen_HeroLatent_SubInfo;

COMPONENT(ZiVuriScreen_HeroLatent_SubInfo, Component)
FIELDS(buttonAbility, info_ability_name, openItem_herodesc, slotQuest_TitleText, slotQuest_Value, m_Obstacle,
       info_Desc_Content, m_RewardLine, openItem_Panel, m_Items, m_ItemCell, openItem_HeroPanel,
       latent_hero_complete)
FIELDS(openQuest_Panel, openSkill_Panel, m_SkillLine, openItem_slotHeroCard, openItem_herograde,
       openItem_heroempty, slotQuest_Gauge, Btn_HeroLatent, Btn_Shortcut)
HANDLERS(OnButton_HeroLatent, OnButton_DisableLatent, OnButton_Shortcut)
NEEDS(buttonAbility, openItem_slotHeroCard);

void LatentPanel::SetLatentInfo(Ptr<HeroShowData> hero, Ref<LatentCardData> card) {
    m_hero = hero;
    auto material = choiceHeroData ? UserData::dHeroDatas->GetData(choiceHeroData->HSN) : nullptr;
    // The exchange stands first in the condition so that the card is replaced in every case. The
    // choice is dropped if the card is another one, or if the chosen hero has left the store or
    // been locked meanwhile.
    if (std::exchange(showLatentData, card) != card || !material || material->Lock > 0)
        choiceHeroData = nullptr;
    GetObject().SetActive(card && card->dataLatentAbility);
    // The steps below read the ability through the card, so they must not run without one.
    if (!GetObject().ActiveSelf()) return;
    Show_SubInfo_Desc();
    Show_SubInfo_Item();
    Show_SubInfo_Hero();
    Show_SubInfo_Skill();
    Show_Button();
}

void LatentPanel::Show_SubInfo_Desc() {
    struct Reward {
        std::string type, icon;
        int value;
    };
    auto& row = Ability();
    // The panel has a card of its own, drawn with the same `Show` as those on the board.
    buttonAbility->Show(*m_hero, showLatentData->dataLatentAbility);
    SetUI_Text(info_ability_name, row.latent_ability_name);
    std::vector<Reward> rewards = {{row.reward1_type, row.reward1_icon, row.reward1_value},
                                   {row.reward2_type, row.reward2_icon, row.reward2_value},
                                   {row.reward3_type, row.reward3_icon, row.reward3_value},
                                   {row.reward4_type, row.reward4_icon, row.reward4_value}};
    // A row has four fixed places for rewards, and those without a type are unused. If the first
    // and third are filled, two lines appear, with the values of the first and third.
    std::erase_if(rewards, [](auto& reward) { return reward.type.empty(); });
    ShowCells(info_Desc_Content, m_RewardLine, rewards, [](Object& line, const Reward& reward) {
        SetUI_ImageEnabled(line.FindPath("Icon")->Get<Image>(), ResManager::GetResSprite(reward.icon));
        SetUI_Text(line.FindIn<Label>(), GetMsg(reward.type, {reward.value}));
    });
}

void LatentPanel::Show_SubInfo_Item() {
    auto items = LatentItemsOf(Ability());
    auto quest = RowOf<DataQuest_Achievement>(Ability().open_condition_quest_id);
    // The costs and the quest share the space: the quest panel appears just when the ability costs
    // neither items nor a hero.
    bool hasCosts = !items.empty() || CostsHero(Ability());
    SetUI_ActiveSelf(openItem_Panel, hasCosts);
    SetUI_ActiveSelf(openQuest_Panel, !hasCosts && quest);
    ShowCells(m_Items, m_ItemCell, items, [](Object& cell, const std::pair<int, int>& need) {
        auto item = New<ItemShowData>(need.first, 0);
        // An item is greyed when the player has fewer than needed: with 300 of 1200, the cell is
        // inactive and 1,200 is written in grey.
        item->isInactive = AmountOwned(need.first) < need.second;
        cell.FindIn<SlotItemCard>()->SetCardData(item);
        SetUI_Text(cell.FindPath("Needed")->Get<Label>(),
                   Format(item->isInactive ? "<color=#7d7d7d>{0:#,0}</color>" : "{0:#,0}", need.second));
    });
    if (!quest) return;
    // The progress comes from the card on the board, so that card's `Show` must have run before.
    int reached = showLatentData->nOpenQuestCount, goal = Ability().open_condition_quest_value;
    SetUI_Text(slotQuest_TitleText, quest->excelData.name);
    SetUI_Text(slotQuest_Value, Format("{0}/{1}", reached, goal));
    SetUI_SliderMaxMin(slotQuest_Gauge, static_cast<float>(goal), 0, static_cast<float>(reached));
}

void LatentPanel::Show_SubInfo_Hero() {
    constexpr int ANY_WITH_STARS = 40223, WAS_GIVEN = 40243;
    SetUI_ActiveSelf(openItem_HeroPanel, CostsHero(Ability()));
    auto kind = RowOf<DataHero_HeroBase>(Ability().open_condition_hero_id);
    int stars = Ability().open_condition_hero_grade;
    // A hero who has already been given isn't asked for again, even if the ability isn't open yet.
    bool isGiven = !StillCostsHero(*m_hero, Ability());
    openItem_slotHeroCard->SetCardData(choiceHeroData);
    openItem_slotHeroCard->slotClickHandler = [this](auto&) { OnClickAddHero(); };
    openItem_slotHeroCard->emptySlotClickHandler = [this](auto&) { OnClickAddHero(); };
    SetUI_ActiveSelf(latent_hero_complete, isGiven);
    // Three cases: the hero was given, a certain kind is wanted and named, or any hero with that
    // many stars will do.
    SetUI_Text(openItem_herodesc, isGiven ? GetMsg(WAS_GIVEN)
                                  : kind  ? kind->excelData.name
                                          : GetMsg(ANY_WITH_STARS, {stars}));
    // The pictures for the empty slot are hints at what is wanted, so they go away once a hero is
    // chosen or was given.
    bool asks = !choiceHeroData && !isGiven;
    SetUI_ImageEnabled(
        openItem_heroempty,
        asks ? ResManager::GetResSprite(kind ? kind->excelData.heroIcon : "latent_i_hero") : nullptr);
    SetUI_ImageSizeEnabled(openItem_herograde, asks && stars > 0
                                                   ? ResManager::GetResSprite(Format("i_star{0}_g", stars))
                                                   : nullptr);
}

/// The skill that goes, unless it is gone already, and the one that comes.
void LatentPanel::Show_SubInfo_Skill() {
    auto& row = Ability();
    SetUI_ActiveSelf(openSkill_Panel, row.reward_skill > 0);
    if (row.reward_skill < 1) return;
    int taught = LatentSkillOf(*m_hero, row);
    // The order matters: the skill now in that slot comes first and the taught one second. `at`
    // throws if the row names a slot outside `SkillID`.
    std::vector<int> skills = {m_hero->SkillID.at(row.reward_skill_slot), taught};
    // Once the ability is open there is nothing left to replace, so the first entry goes and just
    // the taught skill is listed.
    if (CheckOpenCondition(*m_hero, row) == LatentObstacle::IS_OPEN) skills.erase(skills.begin());
    // The line filler below uses each skill's row without a test, so ids that have none must be
    // gone by then.
    std::erase_if(skills, [](int id) { return !RowOf<DataHero_SkillBase>(id); });
    ShowCells(openSkill_Panel, m_SkillLine, skills,
              [taught, wrapper = row.reward_skill_addaccount](Object& line, int id) {
                  auto skill = RowOf<DataHero_SkillBase>(id);
                  std::string text = ShowInfo_SkillDesc(skill, true, false, false);
                  line.FindIn<SlotSkillCard>()->SetSkill(id);
                  SetUI_ActiveSelf(line.FindPath("New"), id == taught);
                  SetUI_Text(line.FindPath("Name")->Get<Label>(), skill->excelData.skillname);
                  // The taught skill's text can be set into a further message that the row names;
                  // the skill that it replaces keeps its plain text.
                  SetUI_Text(line.FindPath("Desc")->Get<Label>(),
                             id == taught && !wrapper.empty() ? GetMsg(wrapper, {text}) : text);
                  ShowSkillEffects(line.FindPath("Effects"), line.FindPath("Effects/Effect")->Get<Image>(),
                                   skill);
              });
}

// Reports the first reason found, in the order of general conditions, items, hero. With 3 of 5
// items and no hero chosen it says that items are lacking. Callers take `NONE` as zero, while
// `IS_OPEN` counts as an obstacle too.
int LatentPanel::Obstacle() const {
    if (int obstacle = LatentObstacleOf(*m_hero, Ability(), showLatentData->nOpenQuestCount)) return obstacle;
    for (auto [itemID, amount] : LatentItemsOf(Ability()))
        if (AmountOwned(itemID) < amount) return LatentObstacle::LACKS_ITEMS;
    return StillCostsHero(*m_hero, Ability()) && !choiceHeroData ? LatentObstacle::LACKS_HERO
                                                                 : LatentObstacle::NONE;
}

void LatentPanel::Show_Button() {
    constexpr int OPEN = 40204, OPENED = 40227;
    int obstacle = Obstacle();
    auto quest = RowOf<DataQuest_Achievement>(Ability().open_condition_quest_id);
    // An undone quest with a shortcut puts the shortcut button in place of the opening one;
    // without a shortcut, the opening button stays, disabled.
    bool leadsToQuest =
        obstacle == LatentObstacle::QUEST_UNDONE && quest && !quest->excelData.scene_shortcut.empty();
    SetUI_ActiveSelf(Btn_Shortcut, leadsToQuest);
    SetUI_ActiveSelf(Btn_HeroLatent, !leadsToQuest);
    SetUI_ButtonText(Btn_HeroLatent, GetMsg(obstacle == LatentObstacle::IS_OPEN ? OPENED : OPEN));
    SetUI_ButtonInteractable(Btn_HeroLatent, obstacle == LatentObstacle::NONE);
    // The obstacle codes double as message numbers. An open ability needs no line here because the
    // button already says so.
    SetUI_Text(m_Obstacle, obstacle == LatentObstacle::NONE || obstacle == LatentObstacle::IS_OPEN
                               ? ""
                               : GetMsg(obstacle));
}

void LatentPanel::OnClickAddHero() {
    constexpr int NONE_NEEDED = 40242;
    // An ability that is already open, or whose turn hasn't come, ignores the click without a
    // message.
    if (CheckOpenCondition(*m_hero, Ability()) != LatentObstacle::NONE) return;
    if (!StillCostsHero(*m_hero, Ability())) return UIToastMsg::ShowToolTip(GetMsg(NONE_NEEDED), 2);
    auto wanted = New<ZiVuriPopup_HeroLatentList::stParamData>();
    wanted->dataLatentAbility = showLatentData->dataLatentAbility;
    wanted->ownerHSN = m_hero->HSN;
    wanted->chosenHSN = choiceHeroData ? choiceHeroData->HSN : 0;
    wanted->callbackClickHandler = Safe([this](const Ptr<HeroShowData>& hero) {
        // Picking the chosen hero again clears the choice, and any other hero replaces it.
        // `SetLatentInfo` then gets the same card, so the new choice outlives the refresh.
        choiceHeroData =
            choiceHeroData && choiceHeroData->HSN == hero->HSN ? nullptr : New<HeroShowData>(hero);
        SetLatentInfo(m_hero, showLatentData);
    });
    SSSceneManager::CheckPopUp("ZiVuriPopup_HeroLatentList", wanted);
}

void LatentPanel::OnButton_HeroLatent() {
    // The obstacles are checked anew at the click, so nothing is sent for an ability that is open
    // or lacks something.
    if (SSSceneManager::CheckSceneWaitKey() || Obstacle()) return;
    std::vector<Ptr<HeroShowData>> given;
    if (choiceHeroData) given.push_back(choiceHeroData);
    // Hero, ability and material are captured by value, so the request stays the one that was
    // clicked even if the panel changes before it is sent. A material of 0 stands for no hero.
    auto send = [hsn = m_hero->HSN, index = Ability().latent_ability_group_index,
                 material = choiceHeroData ? choiceHeroData->HSN : 0] {
        NetworkManager::SendPacket_HeroLatentAbility(hsn, index, material);
    };
    CheckAction_HeroMessage(true, given, Safe(send));
}

void LatentPanel::OnButton_DisableLatent() {
    // The click on the disabled button explains itself with the same obstacle that disabled it.
    if (int obstacle = Obstacle()) Tell(GetMsg(obstacle));
}

void LatentPanel::OnButton_Shortcut() {
    // Uses the quest's row without a test. That relies on `Show_Button`, which shows this button
    // just for a quest that exists and has a shortcut.
    auto& quest = RowOf<DataQuest_Achievement>(Ability().open_condition_quest_id)->excelData;
    if (!NetworkManager::CheckShortcutEnable(quest.scene_shortcut, quest.scene_shortcut_detail)) return;
    NetworkManager::GoToScreen(quest.scene_shortcut);
}
