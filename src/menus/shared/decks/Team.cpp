/*
 * Turns a stored deck, which knows its heroes by HSN, into a team of shown heroes and back, and
 * handles what comes before a battle: the question about a weak choice and a spoken line. Both
 * forms use the same slot numbers, so a free slot stays in a team as a null entry, and code that
 * walks a team has to expect nulls.
 */
#include "menus/shared/decks/Team.h"

#include "data/ResManagerMessage.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/base/Random.h"
#include "framework/AudioController.h"
#include "menus/shared/heroes/HeroActions.h"
#include "state/hero/DeckData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroVoice.h"

// The result has exactly `slots` entries, which must not be more than `aSlotHero` holds, as
// `first` does not check it.
Team TeamOf(const DeckData& deck, HeroDatas& heroes, int slots) {
    Team team;
    for (auto& slot : std::span(deck.aSlotHero).first(static_cast<size_t>(slots))) {
        // An HSN of 0 or less is a free slot. A hero that `heroes` no longer has becomes a free
        // slot as well.
        auto hero = slot.nSlotHSN > 0 ? heroes.GetData(slot.nSlotHSN) : nullptr;
        team.push_back(hero ? New<HeroShowData>(hero) : nullptr);
    }
    return team;
}

// Slots without a hero keep the default of a new `DeckData`. A team longer than the deck makes
// `at` throw.
Ptr<DeckData> DeckOf(const Team& team, int key) {
    auto deck = New<DeckData>();
    deck->nKey = key;
    for (size_t slot = 0; slot < team.size(); ++slot)
        if (team[slot]) deck->aSlotHero.at(slot).nSlotHSN = team[slot]->HSN;
    return deck;
}

Ptr<HeroShowData> FirstOf(const Team& team) {
    for (auto& hero : team)
        if (hero) return hero;
    return {};
}

bool ConfirmTeam(Component* owner, const Team& team, AreaModeType mode, bool mayHaveFreePlace,
                 std::function<void()> again) {
    constexpr int LEADER_SKILL_IS_IDLE = 20943, A_SLOT_IS_EMPTY = 20944;
    std::string& warned = PreLocalStatus::g_SelectStageInfo->sLeaderSkillWarnning;
    // Takes null too, so a free leader's place counts as one that cannot lead.
    auto couldLead = [mode](auto& hero) { return hero && !LeaderSkillsOf(*hero, mode).empty(); };
    int question = 0;
    // At most one question is asked, the free slot first. `exchange` stands last in its condition,
    // so the mark is set only when the leader question is really put. An empty team never reaches
    // `front`, because `any_of` is false for it.
    if (!mayHaveFreePlace && std::ranges::count(team, nullptr) > 0)
        question = A_SLOT_IS_EMPTY;
    else if (std::ranges::any_of(team, couldLead) && !couldLead(team.front()) &&
             std::exchange(warned, "1").empty())
        question = LEADER_SKILL_IS_IDLE;
    if (question == 0) return true;
    Ask(owner, ResManagerMessage::GetMsg(question), std::move(again),
        [] { PreLocalStatus::g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP); });
    return false;
}

void PlayStartVoice(const Team& team) {
    std::vector<std::string> voices;
    for (auto& hero : team)
        if (hero)
            voices.push_back(UtilFunction::GetHeroVoiceAudioID(hero->HeroID, hero->HeroCostume,
                                                               DataVoice_HeroVoice::battle_start));
    // Heroes without a line give an empty ID. They go before the draw, so that a silent one is
    // never picked and a voice still playing is not cut off for nothing.
    std::erase(voices, "");
    if (voices.empty()) return;
    AudioController::StopLastVoice();
    UtilFunction::PlayHeroIngameVoice(
        voices[static_cast<size_t>(Random::Range(0, static_cast<int>(voices.size())))]);
}
