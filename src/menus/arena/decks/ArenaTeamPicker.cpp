/*
 * Keeps a team in which null marks a free slot, and changes it by taps on a hero list or by a
 * whole saved team. MakeHeroList copies the given team and ties the list's questions to that copy;
 * later changes end in TellOfChange, which refreshes the list and raises `changed`. HSN finds the
 * very same hero, HeroID another of the same kind, which Add refuses.
 */
#include "menus/arena/decks/ArenaTeamPicker.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"

COMPONENT(ArenaTeamPicker, Component)
FIELDS(selectheroItemList, heroFilter) NEEDS(selectheroItemList, heroFilter);

void ArenaTeamPicker::MakeHeroList(const Team& team) {
    // Set before the list is made, because the handlers below read m_team.
    m_team = team;
    HeroItemList& list = *selectheroItemList;
    list.eAreaModeType = AreaModeType::PVPDungeon;
    list.callbackClickHandler = Safe([this](const Hero& hero) { CallbackClickItem(hero); });
    list.slotChoiceHandler = [this](const Hero& hero) { return Find(hero) != m_team.end(); };
    // True for a hero who is not in the team while another of the same kind is.
    list.slotIncludeDeckHandle = [this](const Hero& hero) {
        return HasKindOf(hero) && Find(hero) == m_team.end();
    };
    list.checkDisableHandler = HeroItemList::IsPassedOverByTutorial;
    heroFilter->Init({selectheroItemList});
    list.MakeHeroList();
    // Raised for the first team too, so that a listening screen draws it.
    changed.Raise();
}

Team::iterator ArenaTeamPicker::Find(const Hero& hero) {
    return std::ranges::find_if(m_team,
                                [&](const Hero& member) { return member && member->HSN == hero->HSN; });
}

bool ArenaTeamPicker::HasKindOf(const Hero& hero) const {
    return std::ranges::any_of(m_team,
                               [&](const Hero& member) { return member && member->HeroID == hero->HeroID; });
}

bool ArenaTeamPicker::Add(const Hero& hero) {
    auto free = std::ranges::find(m_team, nullptr);
    if (free == m_team.end() || HasKindOf(hero)) return false;
    *free = New<HeroShowData>(Ptr<HeroData>(hero));
    return true;
}

void ArenaTeamPicker::CallbackClickItem(const Hero& hero) {
    constexpr int TEAM_IS_FULL = 20625;
    if (Find(hero) != m_team.end()) {
        // A lesson points at a hero to have it put in, never taken out.
        if (!TutorialGate::IsShowTutorial()) CallRemove_HeroChoice(hero);
    } else if (Add(hero)) {
        TellOfChange(std::ranges::count(m_team, nullptr) > 0 ? "QUEUE_slot_add" : "QUEUE_slot_full");
    } else {
        UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(TEAM_IS_FULL));
    }
}

// Empties the slot instead of erasing it, so the others keep their places.
void ArenaTeamPicker::CallRemove_HeroChoice(const Hero& hero) {
    auto member = Find(hero);
    if (member == m_team.end()) return;
    *member = nullptr;
    TellOfChange("QUEUE_slot_remove");
}

void ArenaTeamPicker::OnChange_TeamDeck(const std::vector<int>& listTeamDeckHSN) {
    Team owned;
    for (int serial : listTeamDeckHSN)
        if (auto hero = UserData::dHeroDatas->GetData(serial)) owned.push_back(New<HeroShowData>(hero));
    // A saved team of which no hero is left does not clear the present one.
    if (owned.empty()) return;
    std::ranges::fill(m_team, nullptr);
    // Add closes gaps and drops a second hero of a kind: of {7, 8, 9} with 8 not owned, 7 takes
    // the first slot and 9 the second.
    for (const Hero& hero : owned) Add(hero);
    TellOfChange("QUEUE_slot_add");
}

void ArenaTeamPicker::TellOfChange(const char* sound) {
    AudioController::PlayEffect(sound);
    selectheroItemList->updateHeroList();
    changed.Raise();
}
