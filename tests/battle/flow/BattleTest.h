#pragma once
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "state/stage/BattleResultData.h"
#include "tests/GameTest.h"

struct DeckData;

/// Whole battles in the real scene, against the stand-in server.
///
///     LogIn();
///     Enter(100101);
///     PlayToEnd();
///     EXPECT_EQ(result->eResult, _tagGAME_RESULT_TYPE::WIN);
class BattleTest : public GameTest {
protected:
    using FrameSeconds = std::function<double()>;

    BattleTest();

    /// With heroes of that level, and the same dice each time: what the monsters carry is drawn there.
    void LogInAtLevel(int level);
    /// So many of the player's heroes, from that place among all on.
    static Ptr<DeckData> Deck(int stage, int heroes = 3, int first = 0);
    /// Asks the server, and waits until the teams stand. The player's team plays by itself.
    void Enter(int stage, const Ptr<DeckData>& deck = {}, int key = 0);
    /// Waits for a battle that has been asked for in another way.
    void AwaitBattle();
    /// Until the last round is over and the server has answered.
    void PlayToEnd(const FrameSeconds& frame = [] { return 0.1; });
    void PlayUntil(const std::function<bool()>& isSo, const FrameSeconds& frame = [] { return 0.1; });
    void Leave();
    void TapHex(const Ref<Hex>& hex);

    /// A row of the real tables, for this test to change.
    template <class Table, class... Key>
    static auto& Edit(Key... key) {
        return const_cast<typename Table::groupData&>(*Table::Instance()->GetResource(key...));
    }
    /// Makes the first area of the adventure one of that mode.
    static void PlayFirstAreaAs(AreaModeType mode);

    static GameManager& Game() { return *GameManager::GetInstance(); }
    static PlayerManager& All() { return *PlayerManager::GetInstance(); }

    Ptr<BattleResultData> result;      // of the battle that was entered last
    std::vector<std::string> digests;  // one for each of its turns, and one of its end
};
