#pragma once
#include "data/item/ItemID.h"
#include "data/quest/QuestCategory.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfo.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "tests/state/PlayerTest.h"

/// A player in a small world of heroes and items. A stack's serial is its item's id, unless a test names
/// another.
class BelongingsTest : public PlayerTest {
protected:
    static constexpr int ME = 42;
    // Kinds of heroes. The knight is of fire, born with five stars, and can awaken.
    static constexpr int KNIGHT = 1, SQUIRE = 2, EXP_FAIRY = 3, SKILL_FAIRY = 4;
    static constexpr int FIRST_SKILL = 100, LAST_SKILL = 102;  // the levels of the knight's
    // Items. The rune has five stars and is of set 9, which takes two.
    static constexpr int SILVER = _tagITEMID::SILVER, SHARD = 100, POTION = 101, RUNE = 102,
                         KNIGHT_CARD = 103, BOX = 104, GEM_STONE = 105, SILK_ROBE = 106, RIFT_KEY = 107,
                         PROMOTION = 108, NAME_TAG = 109, RUNE_CHOICE = 110, KNOWN_HERO_BOX = 111;

    BelongingsTest();

    static Ptr<HeroData> Hero(int hsn, int kind = KNIGHT, int stars = 5, int level = 1);
    static Ptr<HeroData> Own(Ptr<HeroData> hero);  // as a login would
    static Ptr<RuneData> Rune(int isn, int slot, int level = 0);
    static Ptr<InventoryData> Stack(int item, int amount, int isn = 0);
    static Ptr<InventoryData> Stack(const Ptr<RuneData>& rune);
    static int Held(int item) { return InventoryDatas::GetAmountByItemID(item); }

    struct Deed {
        _tagQUESTCATEGORY category;
        int value0 = 0, value1 = 0;
    };
    /// Only what a quest asks for is counted.
    void AskFor(const std::vector<Deed>& deeds);
    std::vector<int> Counts() const;  // of those, in their order

    void Texts(const std::map<std::string, std::string>& texts);
    void Scenes(std::initializer_list<const char*> names);
    bool IsOpen(const std::string& scene);
    std::string Question();  // the text of the generic popup; empty when it is not open
    void Answer(bool yes);
    void Close(const std::string& scene);

private:
    std::vector<Deed> m_deeds;
};
