/*
 * Gathers what the arena shows of one side into a single record. An opponent's record is filled
 * from his match data. The player's takes the same path: GetMatchDefenceDeck first dresses his own
 * state as match data, and OfPlayer afterwards puts in all his heroes and the icon of his attack
 * deck.
 */
#include "util/arena/stArenaMatchShowData.h"

#include "data/ResManager.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/hero/HeroStore.h"

static Ptr<Sprite> FirstHeroIcon(const DeckData& deck, HeroDatas& heroes) {
    constexpr size_t ARENA_SLOTS = 4;
    // An empty slot, or a hero whose icon is not found, passes the turn to the next slot.
    for (auto& slot : std::span(deck.aSlotHero).first(ARENA_SLOTS))
        if (auto hero = heroes.GetData(slot.nSlotHSN))
            if (auto icon = ResManager::GetResSprite(hero->GetHeroIcon())) return icon;
    return {};
}

Ptr<stArenaMatchShowData> stArenaMatchShowData::OfPlayer() {
    auto side = OfOpponent(0, GetMatchDefenceDeck());
    // The map that came with the defence holds just the heroes of that deck, and the attack deck
    // may use others, so the full set has to be in place before the icon is sought.
    side->dHeroDatas = UserData::dHeroDatas;
    auto attackers = UserData::sCharacterData->mStageDeckData->GetData(_tagDEFAULT::ARENA_ATTACK_DECK_INDEX);
    side->heroSprite = FirstHeroIcon(*attackers, *side->dHeroDatas);
    return side;
}

Ptr<stArenaMatchShowData> stArenaMatchShowData::OfOpponent(int nMatchUser,
                                                           const Ptr<ArenaMatchUserData>& opponent) {
    auto side = New<stArenaMatchShowData>();
    side->nMatchUser = nMatchUser;
    if (!opponent) return side;
    side->sArenaMatchUserData = opponent;
    side->sDeckList = opponent->sDeckList;
    side->dHeroDatas = opponent->mHeroDatas;
    side->towerLv = opponent->mGuardTowerData->GetTotalLevel();
    side->heroSprite = FirstHeroIcon(*side->sDeckList, *side->dHeroDatas);
    side->sUserName = opponent->sUserName;
    side->nArenaPoint = opponent->nArenaPoint;
    side->nMasterGradeRatio = opponent->nMasterGradeRatio;
    side->nRewardArenaStar = opponent->nRewardArenaStar;
    side->isDisable = opponent->isAlive == 0;

    // The points for a win go by the player's own grade, not the opponent's; without a grade they
    // stay 0.
    const ArenaData& own = *UserData::sArenaData;
    if (auto rank =
            DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(own.nArenaPoint, own.nMasterGradeRatio))
        side->nRewardPoint = rank->excelData.win_honor_count;
    return side;
}

Ptr<ArenaMatchUserData> stArenaMatchShowData::GetMatchDefenceDeck() {
    const CharacterData& character = *UserData::sCharacterData;
    auto defence = New<ArenaMatchUserData>();
    defence->nAttackerCSN = defence->nDefenderCSN = UserData::CSN;
    defence->sUserName = character.Name;
    defence->nPlayerExp = character.PlayerExp;
    // OfOpponent turns a 0 into `isDisable`, so the player's side must count as alive.
    defence->isAlive = 1;

    defence->sDeckList = character.mStageDeckData->GetData(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    // A slot whose serial number finds no hero adds nothing, so the map can hold fewer heroes than
    // the deck has slots.
    for (auto& slot : defence->sDeckList->aSlotHero)
        if (auto hero = UserData::dHeroDatas->GetData(slot.nSlotHSN))
            defence->mHeroDatas->Datas.Set(hero->HSN, hero);
    defence->mGuardTowerData = UserData::mGuardTowerDatas;
    defence->sHeroCostumeListDatas = UserData::dMyHeroCostumeListDatas;
    defence->sHeroAccountStat = UserData::sMyHeroAccountStat;

    const ArenaData& standing = *UserData::sArenaData;
    defence->nArenaPoint = standing.nArenaPoint;
    defence->nMasterGradeRatio = standing.nMasterGradeRatio;
    defence->nAttackSuccessCount = standing.nAttackSuccessCount;
    defence->nAttackFailCount = standing.nAttackFailCount;
    defence->nDefenseSuccessCount = standing.nDefenseSuccessCount;
    defence->nDefenseFailCount = standing.nDefenseFailCount;
    return defence;
}
