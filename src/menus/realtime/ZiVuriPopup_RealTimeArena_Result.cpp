/*
 * Shows how a live duel ended and what it changed for both players. OnSet reads the result, the
 * two changes and the reward, picks the sounds and the banner, and fills two sides, which fetch
 * their player and leading hero from the room by themselves. The session's state is reset on the
 * way in and once more on the way out, before the new login is sent.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/UiElements.h"
#include "menus/arena/parts/ArenaAnnouncement.h"
#include "menus/realtime/LiveArena.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/arena/ArenaStore.h"
#include "state/social/PlayerLevel.h"
#include "state/stage/BattleResultData.h"

using ResManagerMessage::GetMsg;

/// One of the two players after their duel.
class DuelResultSide : public Component {
public:
    /// `word`: the key of what stands over the player.
    void Show(bool isOwn, const char* word, bool hasWon, int pointsBefore, int change);

protected:
    Ref<HeroPortrait> m_portrait;
    Ref<Object> m_glory;
    Ref<Label> m_word, m_name, m_change;
    Ref<NumberAction> m_points;
};

COMPONENT(DuelResultSide, Component)
FIELDS(m_portrait, m_glory, m_word, m_name, m_change, m_points)
NEEDS(m_portrait, m_glory, m_word, m_name, m_change, m_points);

void DuelResultSide::Show(bool isOwn, const char* word, bool hasWon, int pointsBefore, int change) {
    constexpr int LEVEL_AND_NAME = 20798;
    // The flag picks the side of the room, here for the player and in the next line for the deck,
    // so name and portrait belong together.
    const RealTimePVPData& player = *LiveArena::Room().GetPVPData(isOwn);
    m_portrait->Show(LiveArena::Room().GetPVPDeckData(isOwn)->GetLeadingHero());
    m_glory->SetActive(hasWon);
    m_word->SetText(GetMsg(word));
    m_word->SetColor(*Color::Parse(hasWon ? "#f4cf74" : "#9fb0d0"));
    m_name->SetText(GetMsg(LEVEL_AND_NAME, {PlayerLevelText(player.nPlayerExp), EscapeMarks(player.sName)}));
    // The number runs from the old total to the new one: 1480 with a change of 20 goes up to 1500.
    m_points->SetAnimationText(pointsBefore, pointsBefore + change, 1, false, true, 0);
    // A negative number brings its own sign, so -10 reads (-10), while 20 reads (+20) and 0 reads
    // (+0).
    m_change->SetText(Format(change < 0 ? "({0})" : "(+{0})", change));
    // No change has the same color as a loss of points.
    m_change->SetColor(*Color::Parse(change > 0 ? "#7fffb2" : "#f54a6a"));
}

/// The end of a duel. It is opened with `List{result, the player's change of points, the opponent's, the
/// amount of the reward}`; a touch leads back to the arena's lobby, by way of a new login there.
class ZiVuriPopup_RealTimeArena_Result : public ArenaAnnouncement {
public:
    void OnSet(const Value& data) override;

protected:
    void Leave() override;

    Ref<Object> m_victory, m_defeat, m_draw;
    Ref<DuelResultSide> m_own, m_other;
    Ref<Label> GetRewardCnt;
};

COMPONENT(ZiVuriPopup_RealTimeArena_Result, ArenaAnnouncement)
FIELDS(m_victory, m_defeat, m_draw, m_own, m_other, GetRewardCnt)
NEEDS(m_victory, m_defeat, m_draw, m_own, m_other, GetRewardCnt);

// Sets each part anew for the given result, so it can be called again on a popup that is already
// open.
void ZiVuriPopup_RealTimeArena_Result::OnSet(const Value& data) {
    ArenaAnnouncement::OnSet(data);
    auto eResultType = Param(data, 0, _tagGAME_RESULT_TYPE::WIN);
    int ownChange = Param(data, 1, 0), otherChange = Param(data, 2, 0);
    bool hasWon = eResultType == _tagGAME_RESULT_TYPE::WIN;
    // Whatever is neither a win nor a draw counts as a defeat, so exactly one of the three banners
    // is shown.
    bool isDraw = eResultType == _tagGAME_RESULT_TYPE::DRAW, hasLost = !hasWon && !isDraw;
    LiveArena::Session().SetCurState(LiveArena::State::None);
    if (isDraw) {
        AudioController::PlayResult("ARENA_result");
    } else {
        AudioController::PlayResult(hasWon ? "RESULT_win" : "RESULT_lose");
        AudioController::PlayEffect("ARENA_result_point");
        AudioController::PlayEffect("ARENA_result");
    }

    m_victory->SetActive(hasWon);
    m_defeat->SetActive(hasLost);
    m_draw->SetActive(isDraw);
    // Takes whether the side in question has won. A draw gives both sides the same word, whatever
    // is passed.
    auto word = [isDraw](bool isWinner) {
        return isDraw ? "Duel_Even" : isWinner ? "Duel_Won" : "Duel_Lost";
    };
    // The player's stored points already include the change, so it is taken off again to get the
    // start: 1500 after a gain of 20 starts at 1480. The opponent's points in the room are used as
    // the start just as they are.
    m_own->Show(true, word(hasWon), hasWon, UserData::dMyRealTimePVPData->nArenaPoint - ownChange, ownChange);
    m_other->Show(false, word(hasLost), hasLost, LiveArena::Room().GetPVPData(false)->nArenaPoint,
                  otherChange);
    UtilFunction::SetUI_TextNumber(GetRewardCnt, Param(data, 3, 0));
}

// The state is reset before the login is sent, so the login starts from None.
void ZiVuriPopup_RealTimeArena_Result::Leave() {
    LiveArena::Session().SetCurState(LiveArena::State::None);  // a late reply may have set another
    LiveArena::Session().SendPacket_PostPVPLogin();
}
