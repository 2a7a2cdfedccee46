/*
 * Keeps a row of portraits in step with the turn queue. A change of the order starts Reposition,
 * which plays the deaths, waits, enlarges the portraits that jump ahead, waits again and leaves
 * the rearranging to PlayReposition. TurnMoves matches old places with new ones. The list of
 * portraits is replaced in one go, with no wait in between, so a routine stopped at a wait does
 * not leave it half changed.
 */
#include "battle/hud/panels/HeroTurnManager.h"

#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/HudHelpers.h"
#include "battle/hud/panels/SlotHeroTurn.h"
#include "battle/rules/TurnOrder.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/elements/Hierarchy.h"
#include "net/Tuning.h"

COMPONENT(HeroTurnManager, Component)
FIELDS(m_panel, m_heroPosList, m_template) NEEDS(m_panel, m_heroPosList, m_template);

// A portrait takes the first free place of its unit. With A B A C shown and B A C D coming the
// result is LEAVES, 0, 1, 2, and place 3 is left for a new portrait of D.
std::vector<int> TurnMoves::Between(const Units& shown, const Units& coming) {
    std::vector<int> moves(shown.size(), LEAVES);
    std::vector<bool> isTaken(coming.size());
    // With A B A both shown and coming, place 0 counts as taken, so the later A goes to place 2
    // and not to the front.
    if (!shown.empty() && !coming.empty()) isTaken[0] = shown[0] == coming[0];  // an extra turn comes in anew
    for (size_t from = 1; from < shown.size(); from++)
        for (size_t to = 0; to < coming.size() && moves[from] == LEAVES; to++) {
            if (isTaken[to] || !shown[from] || shown[from] != coming[to]) continue;
            isTaken[to] = true;
            moves[from] = static_cast<int>(to);
        }
    return moves;
}

bool HeroTurnManager::IsUsed() {
    return GameManager::Mode() != AreaModeType::TrainnigStage && Tuning("c_ingame_ui_turn_info") != 0;
}

void HeroTurnManager::OnEnable() {
    Listen(g_Hud->TurnOrderChanged, &HeroTurnManager::UpdateHeroTurnUI);
    Listen(g_Screen->ClearHeroTurnUI, &HeroTurnManager::ClearHeroTurnUI);
}

void HeroTurnManager::UpdateHeroTurnUI() {
    if (!IsUsed()) return;
    m_panel->GetObject().SetActive(true);
    // Two of these routines at once would both rearrange the list.
    StopAllRoutines();
    StartRoutine(Reposition());
}

void HeroTurnManager::ClearHeroTurnUI() {
    // A Reposition still waiting would otherwise fill the emptied list again.
    StopAllRoutines();
    for (auto& portrait : std::exchange(m_slotHeroTurnList, {})) portrait->GetObject().Destroy();
    m_panel->GetObject().SetActive(false);
}

void HeroTurnManager::SetActiveTurnUI(bool isActive) {
    ShowGroup(*m_panel, isActive);
}

std::vector<int> HeroTurnManager::Moves(const Units& coming) const {
    Units shown;
    for (auto& portrait : m_slotHeroTurnList)
        shown.push_back(portrait->IsDead() ? nullptr : portrait->m_playerBase);
    return TurnMoves::Between(shown, coming);
}

Routine HeroTurnManager::Reposition() {
    bool hasDead = false, hasJump = false;
    for (auto& portrait : m_slotHeroTurnList) {
        if (!portrait->IsDead()) continue;
        portrait->PlayDeathEffect();
        hasDead = true;
    }
    if (hasDead) co_await Seconds(SlotHeroTurn::DEATH_SECONDS);

    std::vector<int> moves = Moves(TurnOrder::GetPlayerTurnQueue(TURNS));
    for (size_t from = 0; from < moves.size(); from++) {
        // One place forward is the usual step: from 3 to 2 gets no effect, from 3 to 1 does.
        if (moves[from] == TurnMoves::LEAVES || static_cast<int>(from) - moves[from] < 2) continue;
        m_slotHeroTurnList[from]->PlayScaleUpEffect();
        hasJump = true;
    }
    if (hasJump) co_await Seconds(SlotHeroTurn::SCALE_UP_SECONDS);
    PlayReposition();
}

void HeroTurnManager::PlayReposition() {
    // Asked anew, since the queue and the dead may have changed during the waits.
    Units coming = TurnOrder::GetPlayerTurnQueue(TURNS);
    std::vector<int> moves = Moves(coming);
    auto before = std::exchange(m_slotHeroTurnList, std::vector<Ref<SlotHeroTurn>>(coming.size()));
    for (size_t from = 0; from < before.size(); from++) {
        if (moves[from] == TurnMoves::LEAVES)
            before[from]->RemoveSlotHero();
        else
            m_slotHeroTurnList[static_cast<size_t>(moves[from])] = before[from];
    }
    // Places still empty need a new portrait. There must be a marker for each unit of the queue,
    // as at() throws beyond the end.
    for (size_t place = 0; place < coming.size(); place++) {
        Ref<SlotHeroTurn>& portrait = m_slotHeroTurnList[place];
        int turn = static_cast<int>(place) + 1;
        if (portrait) {
            portrait->MoveSlotHero(*m_heroPosList.at(place), turn);
            continue;
        }
        portrait = UtilFunction::AddChild(m_template->GetObject().Parent(), m_template, true);
        portrait->UpdateHero(coming[place]);
        portrait->AddSlotHero(*m_heroPosList.at(place), turn);
    }
}
