/*
 * Gives each red dot a number, as plain int constants rather than an enum, so they pass wherever
 * an int is taken and the compiler does not check that a number is a known kind. Each value is
 * written out and there are gaps, so adding a constant moves no other.
 */
#pragma once

/// The kinds of red dots, as `hitCheckIndicator` and scene files name them.
namespace eIndicatorType {

inline constexpr int None = 0;  // raised: all of them
// MailDatas raises this one after a recount, once the new MailCount is in the indicator record.
inline constexpr int MailCount = 1;
inline constexpr int FriendCount = 2;
inline constexpr int RiftCount = 3;
// The numbers 4 to 10 have no name here.
inline constexpr int HeroCount = 11;
inline constexpr int InvenCount = 12;
inline constexpr int AllQuestCount = 13;
inline constexpr int Home_MailCount = 14;
inline constexpr int Home_Gacha = 15;
inline constexpr int Home_Event = 17;
// The event pages are not one block: OptionCount, GuildCount and others lie between them, and the
// last page is 80. A range test from 18 to 58 would therefore take in kinds that are no event
// page.
inline constexpr int EventPage_GoodLock = 18;
inline constexpr int EventPage_HappyTime = 19;
inline constexpr int OptionCount = 20;
inline constexpr int EventPage_GradeUp6 = 21;
inline constexpr int EventPage_Awakening = 22;
inline constexpr int EventPage_RunArthur = 23;
inline constexpr int EventPage_Silver = 24;
inline constexpr int EventPage_Arena = 25;
inline constexpr int EventPage_RuneChristmas = 26;
inline constexpr int GuildQuestCount = 27;
inline constexpr int EventPage_CapsuleMachine = 28;
inline constexpr int EventPage_Tower = 29;
inline constexpr int GuildCount = 30;
inline constexpr int EventPage_SantaGift = 31;
inline constexpr int EventPage_EventGacha = 32;
inline constexpr int EventPage_GuildSubjugation = 33;
inline constexpr int EventPage_NewYear = 34;
inline constexpr int EventPage_SpecialWeek = 35;
inline constexpr int EventPage_RuneBonus = 36;
inline constexpr int EventPage_ValentineDay = 37;
inline constexpr int EventPage_FairyReward = 38;
inline constexpr int EventPage_GetHeroPiece = 39;
inline constexpr int EventPage_WhiteDay = 40;
inline constexpr int EventPage_Bingo = 41;
inline constexpr int SilverStore = 42;
inline constexpr int ChatRequestFriend = 43;
inline constexpr int EventPage_HeroMixMaster = 44;
inline constexpr int RuneCount = 45;
inline constexpr int EventPage_Marble = 46;
inline constexpr int EventPage_SecretShop = 47;
inline constexpr int EventPage_SummerShop = 48;
// A dot of its own, apart from EventPage_GradeUp6 with 21.
inline constexpr int EventPage_GradeUp6_2 = 49;
inline constexpr int EventPage_Chuseok = 50;
inline constexpr int Request_Mission = 51;
inline constexpr int EventPage_Jewel = 52;
inline constexpr int EventPage_EventGacha_Story = 53;
inline constexpr int Hero_CollectionQuest = 54;
inline constexpr int EventPage_Snow = 55;
inline constexpr int EventPage_TarrowPass = 56;
inline constexpr int EventPage_Tournament = 57;
inline constexpr int EventPage_TournamentShop = 58;
inline constexpr int ChallengeMission = 59;
inline constexpr int Hero_Piece = 60;
inline constexpr int Navi_Menu = 61;
inline constexpr int Hero_New = 62;
// From here on the gaps are frequent: 63, 64, 66, 72, 73, 75 to 79 and 81 have no name.
inline constexpr int EventPage_TreasureHunt = 65;
inline constexpr int EventPage_GrowUp = 67;
inline constexpr int EventPage_7DaysLogin = 68;
inline constexpr int AncientShop_Refresh = 69;
inline constexpr int Shop = 70;
inline constexpr int Production = 71;
inline constexpr int HeroLatent = 74;
inline constexpr int EventPage_Connected_Shop = 80;
// The highest number: a table indexed by kind would need 83 places, with None at 0.
inline constexpr int Item_Warehouse = 82;

}  // namespace eIndicatorType
