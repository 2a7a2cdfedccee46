/*
 * Decides from the player's stores whether heroes are free, valuable or ready for something, and
 * puts warnings before an action that uses heroes up. `IsDeckHero` runs through the reasons in a
 * fixed order and returns the first that holds. `CheckAction_HeroMessage` gathers its questions
 * and leaves the asking to `CheckAction_MessagePopUp`, which opens one at a time and runs the
 * action when none is left.
 */
#include "util/hero/HeroChecks.h"

#include <algorithm>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Itemdrop.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/StageStore.h"
#include "ui/popups/Ask.h"
#include "util/stage/BossRaids.h"

static bool DefendsInArena(int nHSN) {
    constexpr size_t ARENA_SLOTS = 4;
    auto deck =
        DataAt(UserData::sCharacterData->mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    // Only the first four slots count here, so a hero in a later one isn't a defender.
    return deck && std::ranges::count(std::span(deck->aSlotHero).first(ARENA_SLOTS), nHSN,
                                      &SelectDeckHeroData::nSlotHSN) > 0;
}

static bool DefendsInGuildWar(int nHSN) {
    auto deck = DataAt(UserData::sMyGuildPVPUserData->mGuildPVPDeckData->Datas,
                       _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX);
    // This deck holds bare HSNs, so it needs no projection to `nSlotHSN` as the other two do.
    return deck && std::ranges::count(deck->aSlotHeroHSN, nHSN) > 0;
}

static bool IsInAdventureTeam(const HeroData& hero) {
    auto deck =
        DataAt(UserData::sCharacterData->mStageDeckData->Datas, static_cast<int>(AreaModeType::Explore));
    return deck && std::ranges::count(deck->aSlotHero, hero.HSN, &SelectDeckHeroData::nSlotHSN) > 0;
}

namespace UtilFunction {

bool IsExceptionHero(const Ptr<const DataHero_HeroBase::groupData>& hero, bool bCheckEvolveHero,
                     bool bCheckSkillHero, bool bCheckExpHero) {
    Fairy fairy = FairyOf(hero);
    return (fairy == Fairy::EVOLVE && bCheckEvolveHero) || (fairy == Fairy::SKILL && bCheckSkillHero) ||
           (fairy == Fairy::EXP && bCheckExpHero);
}

bool IsExceptionHero(int HeroID, bool bCheckEvolveHero, bool bCheckSkillHero, bool bCheckExpHero) {
    return IsExceptionHero(FindRowOf<DataHero_HeroBase>(HeroID), bCheckEvolveHero, bCheckSkillHero,
                           bCheckExpHero);
}

bool IsExpHero(int HeroID) {
    return IsExceptionHero(HeroID, false, false, true);
}

int IsDeckHero(const Ptr<HeroShowData>& heroShowData, bool bUseRequestMissionLock) {
    if (!heroShowData || heroShowData->HSN < 1) return DeckConflict::NONE;
    const HeroShowData& hero = *heroShowData;
    if (hero.eAreaModeType == AreaModeType::BossRaidDungeon) {
        if (hero.Level < DataRaid_RaidBoss_Config::Instance()->GetResource("hero_select_condition", 0))
            return DeckConflict::TOO_LOW_FOR_BOSS_RAID;
        if (BossRaids::HasFought(hero)) return DeckConflict::USED_IN_BOSS_RAID;
    }
    // Looked up by `HeroID`, not `HSN`, so one use blocks other heroes of the same kind too.
    if (hero.eAreaModeType == AreaModeType::Guild_Raid &&
        UserData::dMyGuildRaidDeckUseDatas->GetData(hero.HeroID) > 0)
        return DeckConflict::USED_IN_BOSS_RAID;
    if (hero.HSN == UserData::sCharacterData->DefenderHero) return DeckConflict::DEFENDER;
    if (bUseRequestMissionLock && hero.RequestMissionStatus > 0) return DeckConflict::ON_MISSION;
    // The deck's index is itself the return value, so it must stay distinct from the
    // `DeckConflict` numbers 0 to 4. A hero in both defending decks is reported for the arena.
    if (DefendsInArena(hero.HSN)) return _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX;
    if (DefendsInGuildWar(hero.HSN)) return _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX;
    return DeckConflict::NONE;
}

bool checkHadHero(int nItemID) {
    auto box = FindRowOf<DataItem_Item>(nItemID);
    if (!box) return false;
    const std::string& effect = box->excelData.system_efx;
    // Other items pass as true, since the condition applies to these two effects alone.
    if (effect != "Cash_exist_select_hero" && effect != "Cash_exist_random_hero") return true;
    // The box's parameter names a group of drops, and each drop's card in turn names a hero in its
    // own parameter.
    for (auto& drop : DataItem_Itemdrop::Instance()->GetResources(box->excelData.system_efx_param1)) {
        auto card = FindRowOf<DataItem_Item>(drop->excelData.reward_itemidx);
        int nHeroID = card ? card->excelData.system_efx_param1 : 0;
        // The book is asked only about ids that have a hero row; one hit is enough.
        if (FindRowOf<DataHero_HeroBase>(nHeroID) && UserData::dHeroBookDatas->GetData(nHeroID)) return true;
    }
    return false;
}

bool CheckHeroLatent(const HeroData& item) {
    auto& row = item.heroBaseData;
    return row && row->excelData.book != 0 && row->excelData.latent_ability != 0 && item.StarGrade > 5 &&
           item.Awaken != 0 && item.nLatentAbilityStarGrade < 1;
}

Ptr<HeroData> FindHeroLatent() {
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (CheckHeroLatent(*hero)) return hero;
    return {};
}

int GetOwnHeroIDCount() {
    int kinds = 0;
    for (auto [nHeroID, count] : UserData::dHeroDatas->GetHeroIDDictionary())
        kinds += !IsExceptionHero(nHeroID);
    // The bool adds 0 or 1, so a kind counts once however many copies there are.
    return kinds;
}

Ptr<RuneData> FindSlotRuneData(int nISN, int nHSN) {
    if (nHSN < 1) {
        auto stack = UserData::dInventoryDatas->GetData(nISN);
        return stack ? stack->sRuneData : nullptr;
    }
    auto hero = UserData::dHeroDatas->GetData(nHSN);
    return hero ? FirstWith(hero->dRuneDatas->Datas, &RuneData::ISN, nISN) : nullptr;
}

void CheckAction_HeroMessage(bool isCheckHeroGrade, const std::vector<Ptr<HeroShowData>>& sSelectHeroData,
                             std::function<void()> callAction, const std::string& popupMsg) {
    using ResManagerMessage::GetMsg;
    constexpr int HAS_MANY_STARS = 21005, HAS_GOOD_RUNES = 21006, HAS_RAISED_SKILLS = 21007,
                  USE_ALL_THE_SAME = 21008;
    constexpr int WARNINGS[] = {HAS_MANY_STARS, HAS_GOOD_RUNES, HAS_RAISED_SKILLS};

    std::vector<std::string> questions;
    auto askIfAny = [&](const std::string& warning, auto isValuable) {
        auto isMeant = [&](const Ptr<HeroShowData>& hero) {
            // Skill and EXP fairies are exempt, but evolve fairies aren't, because the first flag
            // is false.
            return !IsExceptionHero(hero->HeroID, false, true, true) && isValuable(*hero);
        };
        // One valuable hero is enough, and several still give the question only once.
        if (std::ranges::any_of(sSelectHeroData, isMeant))
            questions.push_back(warning + "\n" + GetMsg(USE_ALL_THE_SAME));
    };
    // Runs from the last warning to the first: skills, runes, stars. The index also picks the
    // answer from `isHighGradeHeroMessage`, so both must keep the same order. Comparing before the
    // decrement ends the loop once index 0 has had its turn, although the index is unsigned.
    for (size_t way = std::size(WARNINGS); way-- > 0;)
        askIfAny(GetMsg(WARNINGS[way]),
                 [&](const HeroData& hero) { return hero.isHighGradeHeroMessage(isCheckHeroGrade)[way]; });
    // A beginner's best have no more stars than what everybody uses up.
    askIfAny(GetMsg("Hero_FightsInTeam"), IsInAdventureTeam);
    if (!popupMsg.empty()) questions.push_back(popupMsg);
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    CheckAction_MessagePopUp(std::move(questions), std::move(callAction));
}

void CheckAction_MessagePopUp(std::vector<std::string> sHighGradeMessageList,
                              std::function<void()> callAction) {
    if (sHighGradeMessageList.empty()) return callAction();
    // Parentheses matter here: braces would deduce a vector of two iterators instead of the
    // remaining strings.
    std::vector rest(sHighGradeMessageList.begin() + 1, sHighGradeMessageList.end());
    // The lambda holds its own copies, so it doesn't depend on this call's locals when the answer
    // comes. With questions A and B, yes to A calls again with B alone, and yes to B calls with an
    // empty list, which runs the action.
    Ask(nullptr, sHighGradeMessageList.front(), [=] { CheckAction_MessagePopUp(rest, callAction); });
}

}  // namespace UtilFunction
