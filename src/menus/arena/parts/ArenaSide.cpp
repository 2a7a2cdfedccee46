/*
 * Fills one side of an arena fight and supplies the data for it. ArenaSides gathers the player and
 * the opponents, and a screen passes each one to Show, which draws the person, the team and the
 * challenge in turn. ShowTeam can be called again afterwards to put another team in place of the
 * defence. OwnArenaTeam and OwnArenaAttackers find the player's teams, and ChooseArenaOpponent
 * writes the choice into the shared state.
 */
#include "menus/arena/parts/ArenaSide.h"

#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/parts/ArenaBadge.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/decks/HeroModel.h"
#include "menus/shared/decks/LeaderSkillPanel.h"
#include "menus/shared/decks/TeamStrength.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaStore.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/arena/stArenaMatchShowData.h"
#include "util/stage/Seasons.h"

using namespace UtilFunction;

COMPONENT(ArenaSide, Component)
FIELDS(listHeroDeck, m_badge, userName, arenaPointText, towerLvText, heroIcon, emptyHero, disableBG,
       m_portrait, m_models, m_leaderSkill, m_strength)
FIELDS(m_whenNobody, matchParent, match_rival, match_expert, match_hard, match_normal, rewardParent,
       rewardPointText, rewardStarText, rewardCacheText);

void ArenaSide::OnCreate() {
    for (auto& card : listHeroDeck) {
        card->ItemListType = eHeroList::HeroDeck;
        card->heroDispType = card == listHeroDeck.front() ? SlotHeroCard::SlotDispType::TypeD
                                                          : SlotHeroCard::SlotDispType::TypeE;
        // A handler that was set before OnCreate is kept, so a screen can give the cards a
        // different tap.
        if (!card->slotClickHandler) card->slotClickHandler = [](auto& hero) { ShowHeroDetail(hero); };
    }
}

void ArenaSide::Show(const stArenaMatchShowData& side) {
    // Must come before ShowTeam, which passes it to the models. A later ShowTeam alone keeps the
    // last value.
    m_isBeaten = side.isDisable;
    ShowPlayer(side.sUserName, side.nArenaPoint, side.nMasterGradeRatio);
    SetUI_TextNumber(towerLvText, side.towerLv);
    SetUI_ImageEnabled(heroIcon, side.heroSprite);
    SetUI_ActiveSelf(emptyHero, !side.heroSprite);
    SetUI_ActiveSelf(disableBG, side.isDisable);
    // Dereferences the deck and the heroes, so callers have to skip a side without a deck.
    ShowTeam(TeamOf(*side.sDeckList, *side.dHeroDatas, ArenaRules::SLOTS));
    ShowChallenge(side);
}

void ArenaSide::ShowPlayer(const std::string& name, int points, int masterGradeRatio) {
    SetUI_Text(userName, EscapeMarks(name));
    SetUI_TextNumber(arenaPointText, points);
    if (m_badge) m_badge->Show(points, masterGradeRatio);
}

void ArenaSide::ShowTeam(const Team& team) {
    auto heroIn = [&](size_t slot) { return slot < team.size() ? team[slot] : nullptr; };
    // Written into the hero objects themselves, before the cards and models are given them.
    for (auto& hero : team)
        if (hero) hero->eAreaModeType = AreaModeType::PVPDungeon;
    for (size_t slot = 0; auto& card : listHeroDeck) card->SetCardData(heroIn(slot++));
    for (size_t slot = 0; auto& model : m_models) {
        // A single model shows the first hero there is, even if slot 0 is empty. Several models
        // each show their own slot, and may get null.
        model->Show(m_models.size() == 1 ? FirstOf(team) : heroIn(slot++));
        model->SetBeaten(m_isBeaten);
    }
    if (m_portrait && FirstOf(team)) m_portrait->Show(FirstOf(team));
    SetUI_ActiveSelf(m_portrait, static_cast<bool>(FirstOf(team)));
    SetUI_ActiveSelf(m_whenNobody, !FirstOf(team));
    if (m_leaderSkill) m_leaderSkill->Show(heroIn(0), AreaModeType::PVPDungeon);
    if (m_strength) m_strength->Show(team);
}

void ArenaSide::ShowChallenge(const stArenaMatchShowData& side) {
    // The player's own side has nMatchUser 0, which hides the challenge and the rewards.
    bool isOpponent = side.nMatchUser > 0, isRival = side.sArenaMatchUserData->nIsNPC > 0;
    int stars = side.nRewardArenaStar;
    SetUI_ActiveSelf(matchParent, isOpponent);
    SetUI_ActiveSelf(match_rival, isRival);
    // A rival shows only that mark, whatever his stars. For others 3 or more stars are expert, 2
    // hard, and 1 or 0 normal.
    SetUI_ActiveSelf(match_expert, !isRival && stars >= 3);
    SetUI_ActiveSelf(match_hard, !isRival && stars == 2);
    SetUI_ActiveSelf(match_normal, !isRival && stars < 2);

    SetUI_ActiveSelf(rewardParent, isOpponent && !side.isDisable);
    for (auto& [label, amount] : {std::pair{rewardPointText, side.nRewardPoint},
                                  {rewardStarText, stars},
                                  {rewardCacheText, side.sArenaMatchUserData->_NPC_Reward_Count}}) {
        SetUI_TextNumber(label, amount);
        // An amount of 0 hides the label's parent, and with it whatever else stands there.
        if (label) label->GetObject().Parent()->SetActive(amount > 0);
    }
}

std::vector<Ptr<stArenaMatchShowData>> ArenaSides() {
    constexpr int OPPONENTS = 6;
    std::vector sides{stArenaMatchShowData::OfPlayer()};
    // Missing opponents get an entry too, so the list has seven entries and its index equals the
    // slot.
    for (int slot = 1; slot <= OPPONENTS; ++slot)
        sides.push_back(
            stArenaMatchShowData::OfOpponent(slot, UserData::sArenaMatchUserDatas->GetData(slot)));
    return sides;
}

static Team ArenaTeamOf(const DeckData& deck) {
    return TeamOf(deck, *UserData::dHeroDatas, ArenaRules::SLOTS);
}

Ptr<DeckData> OwnArenaAttackers() {
    const CharacterData& player = *UserData::sCharacterData;
    auto chosen = player.mStageDeckData->LookAt(_tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX);
    // An arena deck counts as chosen only if it yields at least one hero; an empty one falls
    // through to the last adventure.
    if (FirstOf(ArenaTeamOf(*chosen))) return chosen;
    auto adventurers = player.mStageDeckData->LookAt(player.StageClear);
    // Slots with a friend's hero are blanked, so the team may have gaps or nobody in it. Callers
    // should test it with FirstOf.
    for (auto& slot : adventurers->aSlotHero)
        if (slot.nFriendCSN > 0) slot = {};
    return adventurers;
}

Team OwnArenaTeam(int deckKey) {
    // Only the attack deck has the fallback; any other key must belong to an existing deck, as it
    // is dereferenced.
    if (deckKey == _tagDEFAULT::ARENA_ATTACK_DECK_INDEX) return ArenaTeamOf(*OwnArenaAttackers());
    return ArenaTeamOf(*UserData::sCharacterData->mStageDeckData->GetData(deckKey));
}

void ChooseArenaOpponent(const Ptr<ArenaMatchUserData>& opponent, int slot, int nRID) {
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nStageIndex = _tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX;
    choice.nRID = nRID;
    choice.nLastArenaWeekBuffIndex = GetArenaWeekHeroBuffCurrentWeek();
    // Changes the opponent's record itself, which must not be null.
    opponent->nMatchSlot = slot;
    UserData::sCurrentBattleMatchUserData = opponent;
}
