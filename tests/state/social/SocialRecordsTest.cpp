/*
 * Checks what the player sees of others: a friend's record, the icon of a costume and the lines of
 * the chat. Records are decoded from the wire and compared with the player's own number, friends
 * and costumes in UserData, and the names and texts come from tables. A chat line is put into its
 * final wording while it is decoded, so those stores and tables must be filled before.
 */
#include "engine/draw/text/TextMarks.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"
#include "tests/state/PlayerTest.h"

namespace {

using SocialRecords = PlayerTest;

TEST_F(SocialRecords, AFriendsLoginTravelsBeforeTheLastHelp) {
    auto other = Decoded<FriendData>(Fields(1, 2, 0, 4, 0, 0, 7, 8, 500, 700, "Ann", 12, 13, "Oak", "Hi", "",
                                            17, 18, 19, 20, 21, 22, 1, 24, 25, 0));
    EXPECT_EQ(std::tuple(other->LoginDate, other->FriendHelpTime, other->IsOfficer()),
              std::tuple(500, 700, true));
}

TEST_F(SocialRecords, OnlyTheOwnLentCostumeIsKnownToBeOver) {
    Table("DataHero_HeroBase", R"([{"id": 1001, "heroIcon": "plain"}])");
    Table("DataHero_Costume", R"([{"id": 20, "heroIcon": "bought"}, {"id": 21},
                                  {"id": 900001, "heroIcon": "lent", "costume_period_limit": 7}])");
    UserData::CSN = 5;
    // The end of the lent costume, MONDAY + 10, stands in the player's own list. FriendData
    // carries only the costume's number here.
    UserData::dMyHeroCostumeListDatas->SetData(
        Decoded<HeroCostumeData>(Fields(900001, 1001, 0, MONDAY + 10)));
    // A costume without a row or an icon falls back to the hero's own icon. The lent one does so
    // from second 10 on, but for player 8 it stays, since the end date in the player's own list
    // says nothing about another player's costume.
    for (auto [csn, costume, second, icon] : {std::tuple{5, 1, 0, "plain"},
                                              {5, 20, 0, "bought"},
                                              {5, 21, 0, "plain"},
                                              {5, 900001, 9, "lent"},
                                              {5, 900001, 10, "plain"},
                                              {8, 900001, 10, "lent"}}) {
        FriendData player;
        player.FriendCSN = csn;
        player.DefenderHeroID = 1001;
        player.DefenderHeroCostume = costume;
        SetNow(MONDAY + second);
        EXPECT_EQ(player.GetHeroIcon(), icon) << csn << " " << costume << " " << second;
    }
}

// Gives each chat text its own number as wording, so that a result such as 20447(A) tells which
// text was chosen and what was put into it.
class ChatLines : public PlayerTest {
protected:
    using enum _tagChatType;
    static constexpr uint8_t WORLD = 0, GUILD = 1, WHISPER = 2;

    ChatLines() {
        std::string texts;
        for (int id : {20442, 20446, 20447, 20448, 20449, 20450, 20451, 20457, 20631, 21214, 21215, 21216,
                       21217, 22107})
            texts += Row(id, "({0})");
        for (int id : {20458, 20460, 20461, 21890}) texts += Row(id, "({0},{1})");
        // Each row ends in a comma; the last one is turned into the bracket that closes the array,
        // as JSON allows no comma there.
        texts.back() = ']';
        Table("MessageData_StringTable", "[" + texts);
        Table("DataHero_HeroBase", R"([{"id": 1, "name": "Elf"}])");
        Table("DataItem_Item", R"([{"index": 2, "name": "Rune"}])");
        Table("DataStage_AreaBase", R"([{"area_index": 3, "areaname": "Rift"}])");
        // Sender 5 is the player, 6 a friend and 7 someone who was merely invited, who must be
        // treated like a stranger.
        UserData::sCharacterData->CSN = 5;
        (UserData::dFriendDatas->Datas[6] = New<FriendData>())->Status = _tagFRIENDSTATUS::ACCEPTED;
        (UserData::dFriendDatas->Datas[7] = New<FriendData>())->Status = _tagFRIENDSTATUS::INVITED;
    }
    // Both languages get the same wording, so the results do not depend on which of the two is
    // set.
    static std::string Row(int id, const std::string& places) {
        std::string key = std::to_string(id), text = '"' + key + places + '"';
        return R"({"StringKey": ")" + key + R"(", "English": )" + text + R"(, "Korean": )" + text + "},";
    }
    static std::string Shown(_tagChatType type, uint8_t room, int serial, int sender, const char* name,
                             std::array<int, 3> params = {}, const char* typed = "hi") {
        auto line = Decoded<UserChatData>(Fields(serial, 0, sender, 0, name, static_cast<uint8_t>(type), room,
                                                 typed, params[0], params[1], params[2], MONDAY, ""));
        // Name and message are joined by one space, so a line without a name starts with a space
        // and one without a message ends with it.
        return line->_strChatName + " " + line->_strChatMessage;
    }
};

TEST_F(ChatLines, WhatIsSaidTakesTheColoursOfItsSpeaker) {
    EXPECT_EQ(Shown(UserMessage, WORLD, 1, 5, "A"), "21214(A) 21215(hi)");
    EXPECT_EQ(Shown(UserMessage, WORLD, 1, 6, "A"), "21216(A) 21217(hi)");
    EXPECT_EQ(Shown(UserMessage, WORLD, 1, 7, "A"), "20447(A) 20448(hi)");
    // 20445 has no row in the table, and a text that is lacking shows as its bare number.
    EXPECT_EQ(Shown(UserMessage, WORLD, 1, 0, ""), "20445 20446(hi)");
    EXPECT_EQ(Shown(UserMessage, WORLD, 0, 0, ""), " 20442(hi)");
    // In the guild room the room decides the colours: friend 6 gets the guild's texts, not those
    // for friends.
    EXPECT_EQ(Shown(UserMessage, GUILD, 1, 6, "A"), "20449(A) 20450(hi)");
    EXPECT_EQ(Shown(UserMessage, GUILD, 1, 0, ""), " 20451(hi)");
    EXPECT_EQ(Shown(UserMessage, WHISPER, 1, 6, "A"), "A ");
    EXPECT_EQ(Shown(GM_Message, WORLD, 1, 0, "A"), "A hi");
}

TEST_F(ChatLines, AnAnnouncementThatMakesNoSenseShowsWhatWasTyped) {
    // Numbers that name nothing make the line fall back to the typed "hi": hero 9, grade 0 or area
    // -1. The kind of announcement matters too, as HeroGacha prints the unknown 44 while
    // ItemUse_GetHero gives up on it. For RuneGrade the third number picks the text, with 20 as
    // the first value that leads to 20460.
    for (auto [type, room, params, text] : {std::tuple{HeroGrade, WORLD, std::array{1, 6, 0}, "20458(Elf,6)"},
                                            {HeroGrade, WORLD, {1, 0, 0}, "hi"},
                                            {HeroGrade, WORLD, {9, 6, 0}, "hi"},
                                            {HeroGacha, WORLD, {1, -1, 0}, "20461(Elf,20780)"},
                                            {HeroGacha, WORLD, {1, 44, 0}, "20461(Elf,44)"},
                                            {HeroPieceCraft, WORLD, {1, 44, 0}, "20461(Elf,21729)"},
                                            {ItemUse_GetHero, WORLD, {1, 2, 0}, "20461(Elf,Rune)"},
                                            {ItemUse_GetHero, WORLD, {1, 44, 0}, "hi"},
                                            {RuneGrade, WORLD, {2, 15, 19}, "21890(Rune,15)"},
                                            {RuneGrade, WORLD, {2, 15, 20}, "20460(Rune,15)"},
                                            {RiftDungeon, GUILD, {3, 0, 0}, "22107(Rift)"},
                                            {RiftDungeon, WHISPER, {3, 0, 0}, "hi"},
                                            {Guild_Authority, GUILD, {2, 0, 0}, "21218"},
                                            {FirstClear, WORLD, {-1, 0, 0}, "hi"}})
        EXPECT_EQ(Shown(type, room, 1, 8, "A", params), std::string("20457(A) ") + text);
}

TEST_F(ChatLines, PlayersBringNeitherMarksNorPlacesOfTheirOwn) {
    const char* typed = "<size=99>{0}";
    // If escaping left this text as it is, the comparison below would hold even without any
    // escaping.
    ASSERT_NE(EscapeMarks(typed), typed);
    // The typed {0} must come out as plain characters and not be filled in like the place of the
    // text around it.
    EXPECT_EQ(Shown(UserMessage, WORLD, 1, 8, "A", {}, typed), "20447(A) 20448(" + EscapeMarks(typed) + ")");
}

}  // namespace
