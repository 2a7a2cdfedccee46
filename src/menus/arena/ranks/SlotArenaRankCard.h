#pragma once
#include "menus/shared/Card.h"
#include "state/arena/ArenaResultData.h"
#include "state/social/RankingData.h"
#include "util/arena/ArenaGrades.h"

class ArenaBadge;
class ArenaSide;
class Image;
class Label;
class SlotItemCard;

/// What an `ArenaRankItemList` lists, and how its cards are drawn.
enum class eArenaRankList {
    ArenaRank_Result,   // the attacks on the player
    ArenaRank_MyOrder,  // those around the player
    ArenaRank_World,
    ArenaRank_Reward,   // the grades, with their weekly rewards
    ArenaRank_Defense,  // the attacks of which the player has not heard yet
    TowerRank_World,
    ArenaRank_Revenge,  // those that can be avenged
};

/// A row of an `ArenaRankItemList`: an attack, a place in a ranking, or a grade. Each of the three has a
/// template of its own, with its share of the parts.
class SlotArenaRankCard : public Card {
public:
    struct SlotShowData {  // one of them
        Ptr<ArenaResultData> arenaResultData;
        Ptr<RankingData> arenaRankingData;
        ArenaGrade grade;
    };

    void SetCardData(const SlotShowData& data, eArenaRankList listType);

protected:
    void Draw() override;
    void OnClickSlotCard();
    void OnClickBattleButton();
    void OnClickReplayButton();

    // An attack.
    Ref<ArenaSide> m_attacker;
    Ref<Label> resultTime, pointText, rewardPointText, rewardArenaStarText;
    Ref<Object> resultTextSuccess, resultTextFail, battleButton, battleResultSuccess, battleResultFail;
    Ref<Image> replayButton;
    // A place, beside what its `RankRow` shows; and a grade.
    Ref<ArenaBadge> m_badge;
    Ref<Label> m_firstLine, m_secondLine;
    Ref<Object> arena_my_list, rewardItemParent;
    Ref<SlotItemCard> m_itemCell;

private:
    void DrawAttack(const ArenaResultData& attack);
    void DrawRevenge(const ArenaResultData& attack);
    void DrawPlace(const Ptr<RankingData>& player);
    void DrawGrade(const ArenaGrade& grade);

    SlotShowData slotShowData;
    eArenaRankList cardType = eArenaRankList::ArenaRank_Result;
};
