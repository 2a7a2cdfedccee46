#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/decks/Team.h"

class ArenaBadge;
class HeroModel;
class HeroPortrait;
class Image;
class Label;
class LeaderSkillPanel;
class SlotHeroCard;
class TeamStrength;
struct ArenaMatchUserData;
struct stArenaMatchShowData;

/// One side of a fight, wherever the arena shows one: who it is, its team, and what beating it brings. Every
/// part is optional. A tap on a hero's card shows the details.
class ArenaSide : public Component {
public:
    void Show(const stArenaMatchShowData& side);  // all of it, with its defence as the team
    void ShowPlayer(const std::string& name, int points, int masterGradeRatio);
    void ShowTeam(const Team& team);

    void OnCreate() override;

    std::vector<Ref<SlotHeroCard>> listHeroDeck;

protected:
    Ref<ArenaBadge> m_badge;
    Ref<Label> userName, arenaPointText, towerLvText;
    Ref<Image> heroIcon;
    Ref<Object> emptyHero, disableBG;
    Ref<Object> m_whenNobody;  // in place of a team
    Ref<HeroPortrait> m_portrait;
    std::vector<Ref<HeroModel>> m_models;
    Ref<LeaderSkillPanel> m_leaderSkill;
    Ref<TeamStrength> m_strength;
    Ref<Object> matchParent, match_rival, match_expert, match_hard, match_normal;
    Ref<Object> rewardParent;
    Ref<Label> rewardPointText, rewardStarText, rewardCacheText;

private:
    void ShowChallenge(const stArenaMatchShowData& side);

    bool m_isBeaten = false;
};

/// The player's own defence first, then the six opponents; one that is missing has no deck.
std::vector<Ptr<stArenaMatchShowData>> ArenaSides();
/// A copy. Until the player has chosen attackers, they are those of his last adventure.
Ptr<DeckData> OwnArenaAttackers();
Team OwnArenaTeam(int deckKey);
/// Leaves the opponent for the battle to come; `nRID` is the attack that it avenges.
void ChooseArenaOpponent(const Ptr<ArenaMatchUserData>& opponent, int slot, int nRID = 0);
