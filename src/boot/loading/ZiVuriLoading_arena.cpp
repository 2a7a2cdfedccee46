/*
 * Fills the loading screen of an arena battle with its two sides, their win rates and a tip. Fill
 * first tells apart duel, replay, bot and ordinary match, and switches the optional parts on or
 * off accordingly. A duel takes both sides from the real-time room; the other kinds take the left
 * side from the replay or the player's own attack deck, and the right side from the opponent
 * passed in. All of them end in ShowSide, which writes the name and sets up the hero.
 */
#include "boot/loading/ZiVuriLoading_arena.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/DataMain_Loading.h"
#include "data/stage/arena/DataStage_Arena_NPC_Deck.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "net/pvp/RealTimeState.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/arena/ReplayData.h"
#include "state/hero/HeroStore.h"
#include "state/social/PlayerLevel.h"
#include "state/stage/PreLocalStatus.h"
#include "util/HeroSpine.h"
#include "util/arena/ArenaChecks.h"

using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;
using UtilFunction::SetUI_ActiveSelf;

COMPONENT(ZiVuriLoading_arena, LoadingScreen)
FIELDS(TipMessage, npcMessage, replayText, OtherBotImage, replayPanel, heroName, heroAttackPecent,
       OtherheroName, OtherheroAttackPecent, heroSpineBase, OtherheroSpineBase)
NEEDS(TipMessage, npcMessage, replayText, heroName, heroAttackPecent, OtherheroName, OtherheroAttackPecent);

namespace {

constexpr int ARENA_TIPS = 10, DUEL_TIPS = 15;  // modes of DataMain_Loading
constexpr size_t ARENA_SLOTS = 4;
constexpr int REPLAY = 22719, ATTACKS = 20795, DEFENCES = 20796, ARENA_TIP = 20797, RANK_AND_NAME = 20798;

// Finds the hero that stands for a deck: the first filled slot whose HSN is also among the heroes
// given. With slots 0, 17, 23, 0 and no entry for 17, the hero of 23 is returned; with no match at
// all, null. The deck must have at least `slots` slots.
Ptr<HeroData> FirstHero(const DeckData& deck, const HeroDatas& heroes, size_t slots) {
    for (size_t slot = 0; slot < slots; ++slot)
        if (int hsn = deck.aSlotHero[slot].nSlotHSN; hsn > 0)
            if (Ptr<HeroData> hero = DataAt(heroes.Datas, hsn)) return hero;
    return {};
}

// Asks for the rank's row alone, so the picture arguments stay empty. `otherwise` is the text for
// points that yield no rank.
std::string RankText(int points, int masterRatio, const std::string& otherwise) {
    auto rank = UtilFunction::DrawArenaRankImageSmall(points, masterRatio, {}, {}, {});
    return rank ? rank->excelData.rank_text : otherwise;
}

// Works on any type with these four counters, and so serves the player's own arena data and an
// opponent's alike.
template <class Counts>
std::string WinRates(const Counts& of) {
    auto line = [](int text, int wins, int losses) {
        float fights = static_cast<float>(wins) + static_cast<float>(losses);
        // 3 wins and 1 loss give 3 and 75. The test keeps the division away from zero fights, so a
        // side that has not fought yet reads 0 instead of an undefined number.
        return GetMsg(text, {wins, wins > 0 && fights >= 1 ? static_cast<float>(wins) / fights * 100 : 0.f});
    };
    return line(ATTACKS, of.nAttackSuccessCount, of.nAttackFailCount) + "\n" +
           line(DEFENCES, of.nDefenseSuccessCount, of.nDefenseFailCount);
}

}  // namespace

void ZiVuriLoading_arena::Fill(const Value& data) {
    auto opponent = Param<Ptr<ArenaMatchUserData>>(data, 0);
    // The duel is tested first because it rules out the other kinds: isReplay and isBot are both
    // false in it, whatever data was passed.
    bool isDuel = g_SelectStageInfo->nStageIndex == REALTIME_ARENA_STAGE;
    bool isReplay = !isDuel && g_SelectStageInfo->bReplayMode();
    bool isBot = !isDuel && opponent && opponent->nIsNPC > 0;
    SetUI_ActiveSelf(heroAttackPecent, !isDuel && !isReplay);
    // A bot has no win rates to show; its speech takes part in the picture instead.
    SetUI_ActiveSelf(OtherheroAttackPecent, !isDuel && !isReplay && !isBot);
    SetUI_ActiveSelf(npcMessage, isBot);
    SetUI_ActiveSelf(OtherBotImage, isBot);
    SetUI_ActiveSelf(replayPanel, isReplay);
    replayText->SetText(GetMsg(REPLAY));
    ShowTip(isDuel ? DUEL_TIPS : ARENA_TIPS);
    // A duel returns here, so it never reads the opponent, which may be null.
    if (isDuel) {
        ShowDuelist(LEFT);
        ShowDuelist(RIGHT);
        return;
    }
    ShowAttacker();
    if (opponent) ShowDefender(*opponent);
}

void ZiVuriLoading_arena::ShowTip(int mode) {
    // Without a tip for the mode, the label keeps the text it has.
    if (auto tip = DataMain_Loading::Instance()->GetRandomResource(mode))
        TipMessage->SetText(GetMsg(ARENA_TIP, {tip->excelData.LoadingSpeech}));
}

void ZiVuriLoading_arena::ShowAttacker() {
    constexpr int OWN_POINTS = 0, NO_MASTER = 1000;
    heroAttackPecent->SetText(WinRates(*UserData::sArenaData));
    // In a replay the attacker is whoever was recorded, with the heroes, points and name of that
    // record, so the player's present deck must not be used.
    if (Ptr<ReplayData> replay = g_SelectStageInfo->sReplayData) {
        auto& team = *replay->sAttackerHeroData;
        return ShowSide(LEFT, FirstHero(*team.sDeckData, *team.mHeroDatas, ARENA_SLOTS),
                        RankText(replay->nAttackerPoint, replay->nAttackerMasterGradeRatio, ""),
                        replay->sAttackerName);
    }
    CharacterData& player = *UserData::sCharacterData;
    auto deck = player.mStageDeckData->GetData(_tagDEFAULT::ARENA_ATTACK_DECK_INDEX);
    // The player's level stands in where the lookup yields no rank.
    ShowSide(LEFT, FirstHero(*deck, *UserData::dHeroDatas, ARENA_SLOTS),
             RankText(OWN_POINTS, NO_MASTER, PlayerLevelText(player.PlayerExp)), player.Name);
}

void ZiVuriLoading_arena::ShowDefender(const ArenaMatchUserData& opponent) {
    ShowSide(RIGHT, FirstHero(*opponent.sDeckList, *opponent.mHeroDatas, ARENA_SLOTS),
             RankText(opponent.nArenaPoint, opponent.nMasterGradeRatio, PlayerLevelText(opponent.nPlayerExp)),
             opponent.sUserName);
    // Real opponents end here with their win rates. For a bot, nDefenderCSN is used as the key of
    // its deck row, which holds the speech.
    if (opponent.nIsNPC < 1) return OtherheroAttackPecent->SetText(WinRates(opponent));
    if (auto bot = FindRowOf<DataStage_Arena_NPC_Deck>(opponent.nDefenderCSN))
        npcMessage->SetText(bot->excelData.NPC_Speech);
}

void ZiVuriLoading_arena::ShowDuelist(Side side) {
    auto deck = UserData::dRealTimePVPRoomData->GetPVPDeckData(side == LEFT);
    auto player = UserData::dRealTimePVPRoomData->GetPVPData(side == LEFT);
    // The room may lack the data of a side; that side is then left as it is, and the other is
    // still shown.
    if (!deck || !player) return;
    ShowSide(side, deck->GetLeadingHero(), PlayerLevelText(player->nPlayerExp), player->sName);
}

void ZiVuriLoading_arena::ShowSide(Side side, const Ptr<HeroData>& hero, const std::string& rank,
                                   const std::string& name) {
    // Name and picture go together: without a hero, or with one that has no row, neither is
    // touched.
    if (!hero || !FindRowOf<DataHero_HeroBase>(hero->HeroID)) return;
    (side == LEFT ? heroName : OtherheroName)->SetText(GetMsg(RANK_AND_NAME, {rank, EscapeMarks(name)}));
    UtilFunction::FindHeroSpine(side == LEFT ? heroSpineBase : OtherheroSpineBase, hero);
}
