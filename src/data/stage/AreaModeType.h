#pragma once

/// The modes in which one can fight. Areas, decks, battles and results know themselves by it.
enum class AreaModeType {
    None,
    Explore,
    RuneDungeon,
    RiftDungeon,
    AwakenDungeon,
    TowerDungeon,
    Guild_PVP_Dungeon = 7,
    GuildDungeon,
    SpecialDungeon,
    PVPDungeon,
    RequestDeck,
    BossRaidDungeon,
    ElementDungeon,
    LabyrinthDungeon,
    RealTime_PVPDungeon,
    Guild_Raid,
    ALL = 99,
    TrainnigStage = 999,
};
