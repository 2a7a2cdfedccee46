/*
 * Numbers the kinds of quest and maps the main quest's two seasons to their types and back. The
 * values are written out, with gaps, because table data and casts may depend on them, and the
 * guide types are not contiguous.
 */
#pragma once

enum class _tagQUESTTYPE {
    NONE = -1,
    DAILY_QUEST = 0,
    PLAYER_LEVEL = 1,
    TOTAL_LOGIN = 2,
    GUIDE_QUEST_1 = 4,  // the first season of the main quest
    GUIDE_QUEST_2 = 5,
    GUIDE_QUEST_3 = 6,
    GUIDE_QUEST_4 = 7,
    GUIDE_QUEST_5 = 8,
    GUIDE_QUEST_6 = 9,
    ONCE_QUEST = 10,
    MONTHLY_QUEST = 11,
    GUILD_QUEST = 20,
    GUILDDUNGEON_QUEST = 21,
    GUIDE_QUEST_7 = 40,
    TOWER_HARD_QUEST = 41,
    TOWER_ELEMENT_QUEST = 42,
    GUIDE_QUEST_8 = 43,
    GUIDE_QUEST_9 = 44,
    GUIDE_QUEST_10 = 45,  // its second season
    LABYRINTH_REWARD_QUEST = 46,
    CHALLENGE_MISSION = 50,
    STAGE_QUEST = 80,
    GACHA_QUEST = 90,
};

enum class _tagMAINQUEST_SEASON { NONE, SEASON_1, SEASON_2 };

/// The main quest and the guides.
constexpr bool IsGuideQuest(_tagQUESTTYPE type) {
    using enum _tagQUESTTYPE;
    // Three ranges are needed because other quests lie between the guides: 9 and 40 are guides,
    // but 10, 20, 41 and 42 are not.
    return (type >= GUIDE_QUEST_1 && type <= GUIDE_QUEST_6) || type == GUIDE_QUEST_7 ||
           (type >= GUIDE_QUEST_8 && type <= GUIDE_QUEST_10);
}

/// NONE for a type that is not of the main quest.
constexpr _tagMAINQUEST_SEASON MainQuestSeason(_tagQUESTTYPE type) {
    // Being a guide is not enough: GUIDE_QUEST_2 passes IsGuideQuest and still has no season.
    if (type == _tagQUESTTYPE::GUIDE_QUEST_1) return _tagMAINQUEST_SEASON::SEASON_1;
    return type == _tagQUESTTYPE::GUIDE_QUEST_10 ? _tagMAINQUEST_SEASON::SEASON_2
                                                 : _tagMAINQUEST_SEASON::NONE;
}

// The inverse of MainQuestSeason; a new season has to be added to both.
constexpr _tagQUESTTYPE MainQuestType(_tagMAINQUEST_SEASON season) {
    if (season == _tagMAINQUEST_SEASON::SEASON_1) return _tagQUESTTYPE::GUIDE_QUEST_1;
    return season == _tagMAINQUEST_SEASON::SEASON_2 ? _tagQUESTTYPE::GUIDE_QUEST_10 : _tagQUESTTYPE::NONE;
}
