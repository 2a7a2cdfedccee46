#pragma once
#include "engine/objects/Component.h"
#include "util/arena/ArenaGrades.h"

class ArenaBadge;
class Image;
class Label;

/// One step of a grade.
class SlotArenaRankGroupItemCard : public Component {
public:
    void SetCard(const ArenaGrade& step, bool isMarked);

protected:
    Ref<Label> m_rankPoint;
    Ref<Image> m_rankGradeRoman;
    Ref<Object> m_curRank;
};

/// A grade with all its steps, on the ladder of the profile and in the table of grades.
class SlotArenaRankGroupCard : public Component {
public:
    static std::vector<int> Groups();  // the `rank_origin_id` of each, from the lowest

    /// `markedGrade`: the key of the step that is the player's.
    void SetCard(int rank_origin_id, int markedGrade);
    bool IsMarked() const { return m_isMarked; }

protected:
    Ref<ArenaBadge> m_badge;
    Ref<Label> m_rewardPoint;
    Ref<Object> m_rankItemLayoutRoot, m_mark;
    Ref<SlotArenaRankGroupItemCard> m_rankItemCard;

private:
    bool m_isMarked = false;
};
