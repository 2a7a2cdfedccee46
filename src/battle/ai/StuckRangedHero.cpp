// Most bows strike at exactly their range: a last archer who is walled in could only pass until the limit.
#include "battle/ai/UnitSkills.h"
#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/MapCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/field/map/MapRanges.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "data/ResManagerMessage.h"
#include "engine/board/Board.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/Ask.h"

namespace {

constexpr int HERO_IS_STUCK = 21943;
constexpr int WANT_TO_GIVE_UP = 21944;
constexpr Color STUCK_TIP_COLOR{220 / 255.f, 35 / 255.f, 65 / 255.f, 1};

// Touch stays blocked while the question is open. Only a refusal sets the game back to play.
void OfferSurrender(GameManager& game) {
    if (!SSSceneManager::Instance()) return;
    game.SetGamePlayStatus(GamePlayStutas::NoTouch);
    auto answer = [&game](bool givesUp) {
        Board::SetAmbientLight(PlayerManager::GetInstance()->m_InitRightColor);
        if (givesUp)
            g_Map->Surrender();
        else
            game.SetGamePlayStatus(GamePlayStutas::Play);
    };
    // The answer comes after this function has returned, so each callback carries its own copy of
    // `answer`. That holds a reference to the game itself, not to a local.
    Ask(&game, ResManagerMessage::GetMsg(WANT_TO_GIVE_UP), [=] { answer(true); }, [=] { answer(false); });
}

}  // namespace

void MapRanges::CheckStuckRangedHero(PlayerBase& unit) {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game || game->m_bGameOver) return;
    const int limit = game->m_nRanged_hero_surrender;
    // A reference into the game, so the count outlasts this call and is shared by the units that
    // get here.
    int& count = game->m_nCurrentRanged_hero_surrenderCount;
    // A limit below 1 turns the check off. With a limit of 3, the tip shows three times; the
    // fourth time raises the count to 4 and asks, and from then on this line returns, so the
    // question comes only once.
    if (limit < 1 || count > limit || MapManager::GetInstance()->m_lMoveAbleHexs.size() > 1) return;
    if (!UnitBuffs::checkAttackStopped(unit) || UnitSkills::PreCheckPossbleAttackTarket(unit)) return;
    if (count++ < limit)
        g_Hud->DrawIngameTip(ResManagerMessage::GetMsg(HERO_IS_STUCK), STUCK_TIP_COLOR);
    else if (!GameManager::IsRepeatRun())  // there nobody may be looking: the battle goes on to its limit
        OfferSurrender(*game);
}
