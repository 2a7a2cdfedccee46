/*
 * Carries a test through a whole battle: it builds a deck, asks for a stage, runs frames until
 * something has come true, and leaves the scene. The digests, texts that describe the battle, are
 * collected by two cues and double as the sign that turns go on. A test logs in before it enters,
 * and Enter or AwaitBattle must come before anything that plays, because they fetch the result
 * object that PlayToEnd reads.
 */
#include "tests/battle/flow/BattleTest.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/field/FlowCues.h"
#include "battle/field/TurnDigest.h"
#include "battle/field/map/Hex.h"
#include "battle/flow/InGamePlay03.h"
#include "battle/flow/ScreenCues.h"
#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/Frame.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/Chance.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

BattleTest::BattleTest() {
    g_Flow->TurnDecided.Add([this] { digests.push_back(TurnDigest()); });
    g_Screen->ClearHeroTurnUI.Add([this] { digests.push_back(TurnDigest()); });
}

void BattleTest::LogInAtLevel(int level) {
    LogIn("advanced", [=](Account& player) {
        Dice(player).state = 1;
        for (auto& [serial, hero] : Heroes(player)) SetLevel(*hero, level);
    });
}

Ptr<DeckData> BattleTest::Deck(int stage, int heroes, int first) {
    auto deck = New<DeckData>();
    deck->nKey = UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(stage)->nKey;
    deck->SetSlotOrders("");
    // Counting starts below zero to skip heroes: with first = 16 the first sixteen get negative
    // slots, and the seventeenth lands in slot 0.
    for (int slot = -first; auto& [hsn, hero] : UserData::dHeroDatas->Datas) {
        if (slot >= 0 && slot < heroes) deck->aSlotHero[size_t(slot)].nSlotHSN = hsn;
        slot++;
    }
    return deck;
}

void BattleTest::PlayFirstAreaAs(AreaModeType mode) {
    auto& area = Edit<DataStage_AreaBase>(101);
    area.eAreaModeType = mode;
    // The mode is held twice, as a number and as an enum, and both must agree.
    area.excelData.mode = static_cast<int>(mode);
}

void BattleTest::Enter(int stage, const Ptr<DeckData>& deck, int key) {
    UserData::m_bSaveIngameAuto = true;
    NetworkManager::SendPacket_StartExploreStage(stage, key, deck ? *deck : *Deck(stage));
    ASSERT_TRUE(AwaitReply()) << "The server has refused the stage.";
    AwaitBattle();
}

void BattleTest::AwaitBattle() {
    // Emptied before the teams appear, so that entries of an earlier battle are not taken for
    // turns of this one.
    digests.clear();
    Until([] { return !PlayerManager::GetAllUnit().empty(); }, 20);
    // Held here because it is still read when the GameManager has gone with its scene.
    result = Game().m_sBattleResultData;
}

void BattleTest::PlayUntil(const std::function<bool()>& isSo, const FrameSeconds& frame) {
    constexpr double LONGEST_TURN = 60, TEST_FRAME = 1 / 60.f;
    size_t turns = digests.size();
    for (double turnBegan = Clock::RealTime(); !isSo(); Frame::Run()) {
        // A new digest restarts the time limit, so it applies to a single turn and not to the
        // battle.
        if (std::exchange(turns, digests.size()) != digests.size()) turnBegan = Clock::RealTime();
        if (Clock::RealTime() > turnBegan + LONGEST_TURN)
            throw std::runtime_error("The battle hangs:\n" + TurnDigest() + (log.empty() ? "" : log.back()));
        // A frame already counts as 1/60 s, so the rest is added: 0.1 leaves about 0.083. For
        // frames shorter than 1/60 s the difference is negative.
        Clock::Advance(frame() - TEST_FRAME);
    }
}

void BattleTest::PlayToEnd(const FrameSeconds& frame) {
    auto isOver = [] { return !GameManager::GetInstance() || Game().m_bGameOver; };
    // The game counts as over between two rounds as well; the recorded end time tells the last
    // round from the others.
    PlayUntil([&] { return result->nRecordEndTime != 0 && isOver(); }, frame);
    AwaitReply();
}

void BattleTest::Leave() {
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::CheckSceneClose(InGamePlay03::SCENE);
    // The scene goes some frames later. A battle entered before that would meet the old
    // GameManager.
    Until([] { return !GameManager::GetInstance() && !SSSceneManager::CheckSceneWaitKey(); });
}

void BattleTest::TapHex(const Ref<Hex>& hex) {
    TapAt(InGameCameraControl::GetInstance()->camera->ToScreen(hex->WorldPosition()));
}
