#pragma once

/// What a list of heroes is for. It decides which heroes it holds, and how its cards are drawn and tapped.
enum class eHeroList {
    None,
    HeroList,
    HeroLevel,
    HeroGrade,
    HeroDeck,
    HeroSkill,
    HeroBook,
    HeroLobby,
    HeroListNoDot,
    HeroStorage,
    HeroTrainning,
    HeroRune,
    HeroTowerDefense,
    HeroStorageMyList,
    HeroRiftList,
    HeroCostume,
    HeroListCostume,
    HeroProduction,
    HeroLatentList,
    HeroLabyrinthHeal,
};
