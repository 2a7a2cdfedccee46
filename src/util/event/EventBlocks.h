#pragma once

/// The first and the last of some numbers of quests.
struct QuestBlock {
    int first, last;
};

/// The numbers of quests that are set aside for each event, which need not fill them. Its page and its red
/// dot go by them alike.
namespace EventBlocks {

// For beginners
inline constexpr QuestBlock SEVEN_DAYS{60311, 60317};
inline constexpr QuestBlock SIX_STARS{80200, 80205};
inline constexpr QuestBlock TOWER{79532, 79541};
inline constexpr QuestBlock FUSION{79982, 79985};

// Festivals: five chains, and the days of the gifts by mail, which nobody claims
inline constexpr QuestBlock HARVEST[] = {
    {80250, 80279}, {80290, 80299}, {80310, 80315}, {80320, 80322}, {80330, 80330}};
inline constexpr QuestBlock HARVEST_DAYS{80220, 80226};
inline constexpr QuestBlock LANTERNS[] = {
    {79600, 79619}, {79625, 79631}, {79635, 79638}, {79640, 79642}, {79650, 79650}};
inline constexpr QuestBlock LANTERN_DAYS{79590, 79597};
inline constexpr QuestBlock FAIRIES[] = {
    {80400, 80419}, {80420, 80429}, {80430, 80434}, {80435, 80435}, {80436, 80436}};

// The others: what is new each day, and the way through the whole event
inline constexpr QuestBlock AWAKENING{80540, 80546};
inline constexpr QuestBlock ARENA_BOXES{80480, 80483}, ARENA_FIGHTS{80484, 80487};
inline constexpr QuestBlock GUILD_DUNGEONS{80440, 80444}, GUILD_WINS{80445, 80450};
inline constexpr QuestBlock CHOSEN_HERO{79570, 79575};
inline constexpr QuestBlock RUNES_TODAY{80470, 80472}, RUNES_IN_ALL{80473, 80478};
inline constexpr QuestBlock SPENT_TODAY{80520, 80521}, SPENT_IN_ALL{80522, 80537};
inline constexpr QuestBlock EARNED_TODAY{80490, 80492}, EARNED_IN_ALL{80493, 80504};
inline constexpr QuestBlock SECRET_SHOP{80340, 80342};
inline constexpr QuestBlock JEWELS{80390, 80397};  // the last one for all seven

/// The long march has one for each of the heroes that it can be about, who is the first value of its event.
struct March {
    int hero;
    QuestBlock daily, miles;
};
inline constexpr March MARCHES[] = {{9201, {89690, 89692}, {89700, 89799}},
                                    {9515, {89890, 89892}, {89900, 89999}},
                                    {9101, {89490, 89492}, {89500, 89599}}};

}  // namespace EventBlocks
