#pragma once
#include "menus/shared/Card.h"

/// Base of the pages of the arena's rankings. They draw when they are shown, and when rankings have come.
class ZiVuriScreen_Arena_Rank_Tab : public Card {
public:
    void OnEnable() override;

    int MyArenaRankGradeIndex = 0;  // the grade that it shows as the player's; 0: none

private:
    void UpdateArenaRank(int, const List&) { MarkDue(); }
};
