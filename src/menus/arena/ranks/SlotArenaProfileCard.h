#pragma once
#include "engine/objects/Component.h"

class ArenaBadge;
class Label;

/// How a player has done in the arena: at best, in the last season, or in this one.
class SlotArenaProfileCard : public Component {
public:
    enum ProfileType { BEST, PREVIOUS, CURRENT };
    struct ArenaShowData {
        ProfileType profileType = CURRENT;
        int arenaPoint = 0, ranking = 0, masterGradeRatio = 1000;
        int attackSuccess = 0, attackFail = 0, defenseSuccess = 0, defenseFail = 0;
    };

    void SetCardData(const ArenaShowData& data);

protected:
    Ref<ArenaBadge> m_badge;
    Ref<Object> bestPanel;
    Ref<Label> profileRecodeText, rankingText, attackText, defenseText, rank_Ratio;
};
