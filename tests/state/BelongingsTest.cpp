/*
 * Builds the small world of heroes, items and popups that tests of a player's belongings start
 * from. The constructor fills the tables first, because the makers of heroes, runes and stacks
 * look up their base rows there. Those makers hand back loose records; only Own puts a hero among
 * the player's. Counters are read by the quests that AskFor set up, and popups are driven through
 * the scene they opened, with a few frames run to let them settle.
 */
#include "tests/state/BelongingsTest.h"

#include "engine/base/Format.h"
#include "state/UserData.h"
#include "ui/popups/OpTypedPopupMsg.h"

BelongingsTest::BelongingsTest() {
    UserData::CSN = UserData::sCharacterData->CSN = ME;
    Table("DataMain_Grade",
          R"([{"Grade": 1, "MaxLv": 15}, {"Grade": 2, "MaxLv": 20}, {"Grade": 3, "MaxLv": 30},
        {"Grade": 4, "MaxLv": 40}, {"Grade": 5, "MaxLv": 50}, {"Grade": 6, "MaxLv": 60}])");
    Table("DataMain_PlayerLv", R"([{"Level": 1, "Exp": 0, "MaxAP": 20}, {"Level": 2, "Exp": 100, "MaxAP": 25},
        {"Level": 3, "Exp": 9999}])");
    // The chain runs 100, 101, 102; a skill that names itself as the next has no further level, as
    // with 102 and the fairies' own.
    Table("DataHero_SkillBase", R"([{"id": 100, "skill_lv": 1, "skill_maxlv": 3, "nextskill": 101},
        {"id": 101, "skill_lv": 2, "skill_maxlv": 3, "nextskill": 102},
        {"id": 102, "skill_lv": 3, "skill_maxlv": 3, "nextskill": 102},
        {"id": 300, "nextskill": 300, "sub_act1_system_efx": "fairy_exp"},
        {"id": 400, "nextskill": 400, "sub_act1_system_efx": "fairy_skill"}])");
    // The skills named here are rows of the table above, and awakening is given to the first hero
    // alone.
    Table("DataHero_HeroBase", R"([
        {"id": 1, "type": 1, "stargrade": 5, "elenemt": 2, "skill1": 100, "awaken": 1, "awaken_id": 1, "latent_ability": 1},
        {"id": 2, "type": 1, "stargrade": 1, "elenemt": 4, "skill1": 100},
        {"id": 3, "type": 1, "stargrade": 1, "skill1": 300}, {"id": 4, "type": 1, "stargrade": 1, "skill1": 400},
        {"id": 10001, "type": 2, "skill1": 100}])");
    Table("DataItem_Item_SetData", R"([{"set_index": 9, "set_piece_required": 2}])");
    // Items 102 and 105 point at set 9 of the table above. The effect's name in a row is what
    // tells the special items apart.
    Table("DataItem_Item",
          R"([{"index": 6}, {"index": 10}, {"index": 11}, {"index": 100, "type": 1, "system_efx_param2": 1},
        {"index": 101, "Cumulative": 1}, {"index": 102, "type": 2, "name": "Fang", "star": 5, "setIndex": 9, "rarity": 2},
        {"index": 103, "type": 4, "system_efx": "Cash_hero", "system_efx_param1": 1, "checkHeroMax": 1},
        {"index": 104, "system_efx": "Cash_package", "item_type_warehouse": 80},
        {"index": 105, "system_efx": "Cash_rune_amplify", "setIndex": 9, "system_efx_param1": 1},
        {"index": 106, "system_efx": "Cash_costume", "system_efx_param1": 900001, "limitType": 2, "count": 2},
        {"index": 107, "system_efx": "Cash_rift_open"},
        {"index": 108, "system_efx": "Cash_straight_promotion", "system_efx_param1": 5},
        {"index": 109, "system_efx": "Cash_name_change"}, {"index": 110, "system_efx": "Cash_rune_set_select"},
        {"index": 111, "system_efx": "Cash_exist_random_hero", "system_efx_param1": 7},
        {"index": 900413, "system_efx_param1": 30}, {"index": 900500}, {"index": 900550, "system_efx": "Cash_split_offer", "count": 7},
        {"index": 900600, "system_efx_param1": 150}, {"index": 900604, "system_efx_param1": 120}])");
    // Known from the start, so that Question and Answer work without a call of Scenes.
    Scene("OpTypedPopup");
}

Ptr<HeroData> BelongingsTest::Hero(int hsn, int kind, int stars, int level) {
    auto hero = New<HeroData>();
    hero->UserCSN = ME;
    hero->HSN = hsn;
    hero->HeroID = kind;
    hero->StarGrade = stars;
    hero->Level = level;
    // Whatever the kind, so a fairy made here also carries the knight's first skill, not the one
    // in its row.
    hero->SkillID[0] = FIRST_SKILL;
    // Comes last, as the base row is found by the ids set before.
    hero->FindBaseData();
    return hero;
}

Ptr<HeroData> BelongingsTest::Own(Ptr<HeroData> hero) {
    // Kept by serial, so heroes owned together need different ones.
    UserData::dHeroDatas->Datas.Set(hero->HSN, hero);
    return hero;
}

Ptr<RuneData> BelongingsTest::Rune(int isn, int slot, int level) {
    auto rune = New<RuneData>();
    rune->ISN = isn;
    rune->ItemID = RUNE;
    rune->RuneSlot = slot;
    rune->RuneLevel = level;
    rune->FindBaseData();
    return rune;
}

Ptr<InventoryData> BelongingsTest::Stack(int item, int amount, int isn) {
    auto stack = New<InventoryData>();
    // A serial of 0 stands for the item's id; two stacks of one item need serials of their own.
    stack->ISN = isn ? isn : item;
    stack->ItemID = item;
    stack->Amount = amount;
    stack->FindBaseData();
    return stack;
}

// The stack takes the rune's serial and holds the rune itself, so a later change to it shows
// through the stack.
Ptr<InventoryData> BelongingsTest::Stack(const Ptr<RuneData>& rune) {
    auto stack = Stack(RUNE, 1, rune->ISN);
    stack->sRuneData = rune;
    return stack;
}

// Gives the quest table one row for each deed and remembers the deeds for Counts. There must be at
// least one, since the opening bracket comes with the first row. The 99999 keeps the quests from
// being completed while a test counts.
void BelongingsTest::AskFor(const std::vector<Deed>& deeds) {
    m_deeds = deeds;
    std::string rows;
    int index = 0;
    for (auto& deed : deeds)
        rows += Format(
            R"({0}{{"index":{1},"type":10,"category":{2},"value0":{3},"value1":{4},"require":99999}})",
            rows.empty() ? "[" : ",", ++index, static_cast<int>(deed.category), deed.value0, deed.value1);
    Quests(rows + "]");
}

std::vector<int> BelongingsTest::Counts() const {
    std::vector<int> counts;
    // The key has to be spelled as the counters spell it: category 12 with values 3 and 0 gives
    // "12|0|3|0|0".
    for (auto& deed : m_deeds)
        counts.push_back(
            CountOf(Format("{0}|0|{1}|{2}|0", static_cast<int>(deed.category), deed.value0, deed.value1)));
    return counts;
}

void BelongingsTest::Texts(const std::map<std::string, std::string>& texts) {
    std::string rows;
    // Texts go into the JSON as they are, so a quote or backslash must come already escaped. The
    // table is replaced as a whole.
    for (auto& [key, text] : texts)
        rows += Format(R"({0}{{"StringKey":"{1}","English":"{2}"}})", rows.empty() ? "[" : ",", key, text);
    Table("MessageData_StringTable", rows + "]");
}

void BelongingsTest::Scenes(std::initializer_list<const char*> names) {
    for (const char* name : names) Scene(name);
}

bool BelongingsTest::IsOpen(const std::string& scene) {
    // A scene opens or closes over some frames, so asking moves the game on by five.
    Frames(5);
    return SSSceneManager::IsSceneActive(scene);
}

std::string BelongingsTest::Question() {
    return IsOpen("OpTypedPopup") ? m_given["OpTypedPopup"].As<Ptr<OpTypedPopupMsg>>()->_text : "";
}

void BelongingsTest::Answer(bool yes) {
    ASSERT_TRUE(IsOpen("OpTypedPopup"));
    auto question = m_given["OpTypedPopup"].As<Ptr<OpTypedPopupData>>();
    // With a handler, closing is left to it; without one the popup is closed here, so either
    // answer works for a plain message.
    if (auto handler = yes ? question->_yesHandler : question->_noHandler)
        handler(*question);
    else
        question->ClosePopup();
    Frames(5);
}

void BelongingsTest::Close(const std::string& scene) {
    ASSERT_TRUE(IsOpen(scene)) << scene;
    SSSceneManager::CheckSceneClose(scene);
    Frames(5);
}
