/*
 * Keeps what the player has chosen but not yet sent, and checks each choice against phase, turn
 * and teams in the session and its room. Begin sizes the list for the step that is due, taps fill
 * or empty its places, Complete fills what is left, and Send passes it on. One list serves all
 * three phases: several places while picking, a single one for a ban or a leader.
 */
#include "menus/realtime/draft/Draft.h"

#include "data/RowOf.h"
#include "data/main/DataMain_Config.h"
#include "framework/AudioController.h"
#include "menus/realtime/LiveArena.h"
#include "menus/shared/heroes/HeroActions.h"

using namespace LiveArena;

static RealTimePVPDeckData& DraftedTeam(bool isOwn) {
    return *Room().GetPVPDeckData(isOwn);
}

/// The skill after so many rises, or the last that there is.
static int RaisedSkill(int skillID, int rises) {
    // Follows the chain one row per rise. It ends at a skill that names itself as the next or
    // whose next has no row: with 101, 102 and 103 as the chain, one rise from 101 gives 102 and
    // five give 103. An ID without a row comes back unchanged.
    for (auto skill = FindRowOf<DataHero_SkillBase>(skillID); skill && rises > 0; --rises) {
        int next = skill->excelData.nextskill;
        skill = next == skillID ? nullptr : FindRowOf<DataHero_SkillBase>(next);
        if (skill) skillID = next;
    }
    return skillID;
}

bool Draft::IsChoosing() {
    // Relies on the order of the enum: a state inserted between these two would count as choosing.
    return CurState() >= State::Select_Hero && CurState() <= State::Leader_Hero;
}

bool Draft::IsMyTurn() {
    // The creator picks at even steps, the other player at odd ones. Bans and leaders are chosen
    // by both at once, so there the turn lasts until the player's own choice is in the room; a ban
    // is noted in the team it hits.
    if (CurState() == State::Select_Hero) return (Room().nSelectHeroIndex % 2 == 0) == IsCreator();
    if (CurState() == State::Ban_Hero) return DraftedTeam(false).nBanHSN == 0;
    return CurState() == State::Leader_Hero && DraftedTeam(true).nLeaderHSN == 0;
}

bool Draft::IsSelectedHero(int heroID) {
    return DraftedTeam(true).mHeroDatas->GetDataByHeroID(heroID) ||
           DraftedTeam(false).mHeroDatas->GetDataByHeroID(heroID);
}

Ptr<HeroData> Draft::HeroIn(bool isOwn, int slot) {
    const RealTimePVPDeckData& team = DraftedTeam(isOwn);
    return DataAt(team.mHeroDatas->Datas, team.mDeckData->aSlotHero.at(static_cast<size_t>(slot)).nSlotHSN);
}

Ptr<HeroData> Draft::LastPick() {
    // Searches from the last slot down, which finds the latest pick because the steps fill the
    // slots in rising order.
    for (int slot = PvpPicks::HEROES - 1; slot >= 0; --slot)
        if (auto hero = HeroIn(false, slot)) return hero;
    return {};
}

Ptr<HeroData> Draft::SetHeroBuff(const HeroData& hero) {
    constexpr int HIGHEST_LEVEL = 70, ALL_EXPERIENCE = 999'999'999;
    // The qualified call bypasses overriding, so a derived hero is also copied by HeroData's own
    // CloneImpl.
    Ptr<HeroData> copy = hero.HeroData::CloneImpl();  // a plain record: it goes over the wire
    if (DataMain_Config::GetConfigValue("c_realtime_arena_event_buff_01") > 0) {
        copy->StarGrade = HeroData::MAX_STARS;
        copy->Awaken = 1;
        copy->Level = HIGHEST_LEVEL;
        copy->Exp = ALL_EXPERIENCE;
    }
    // Comes after the level is raised, since the rises are counted from it: 69 at level 70, but 11
    // for a hero left at level 12.
    if (DataMain_Config::GetConfigValue("c_realtime_arena_event_buff_02") > 0)
        for (int& skill : copy->SkillID) skill = RaisedSkill(skill, copy->Level - 1);
    copy->FindBaseData();
    return copy;
}

void Draft::Begin(bool isNewPhase, bool isByCreator) {
    if (!IsMyTurn()) return select_heroList.clear();
    if (CurState() == State::Select_Hero) {
        auto [first, end] = PvpPicks::OfStep(Room().nSelectHeroIndex);
        // The range excludes its end, so slots 1 to 3 ask for two heroes and give two empty
        // places.
        select_heroList.assign(static_cast<size_t>(end - first), nullptr);
    } else if (isNewPhase || isByCreator == IsCreator() || select_heroList.size() != 1) {
        // Reached only if the phase is new, the player made the step or the list does not have its
        // one place. Otherwise the hero already pointed at stays.
        select_heroList = {nullptr};
    }
}

bool Draft::Holds(int hsn) const {
    return CurState() == State::Select_Hero &&
           std::ranges::any_of(select_heroList, [=](auto& held) { return held && held->HSN == hsn; });
}

bool Draft::CanPick(const HeroData& hero) const {
    if (CurState() != State::Select_Hero || IsSelectedHero(hero.HeroID)) return false;
    auto isOfItsKind = [&](auto& held) { return held && held->HeroID == hero.HeroID; };
    auto isFree = [](auto& held) { return !held; };
    // A held hero can always be taken back. A new one needs a free place, and no other hero of its
    // kind may be held, even under another HSN.
    return Holds(hero.HSN) || (std::ranges::any_of(select_heroList, isFree) &&
                               std::ranges::none_of(select_heroList, isOfItsKind));
}

bool Draft::Toggle(const HeroData& hero) {
    if (!CanPick(hero)) return false;
    // Looks for the hero's own place to empty it, or for 0, which stands for a free place. CanPick
    // has made sure that one of them exists, so the result is used without a test for the end.
    int wanted = Holds(hero.HSN) ? hero.HSN : 0;
    auto place = std::ranges::find(select_heroList, wanted, [](auto& held) { return held ? held->HSN : 0; });
    *place = wanted ? nullptr : SetHeroBuff(hero);
    return true;
}

Ptr<HeroData> Draft::ShownIn(bool isOwn, int slot) const {
    // Turns a slot of the team into a place in the list: in a step that begins at slot 1, slot 2
    // is place 1. Slots outside the step come from the room.
    int place = slot - PvpPicks::OfStep(Room().nSelectHeroIndex).first;
    bool isPicked =
        isOwn && CurState() == State::Select_Hero && place >= 0 && place < std::ssize(select_heroList);
    return isPicked ? select_heroList[static_cast<size_t>(place)] : HeroIn(isOwn, slot);
}

bool Draft::Point(bool isOwn, const Ptr<HeroData>& hero) {
    bool fits = isOwn ? CurState() == State::Leader_Hero : CurState() == State::Ban_Hero;
    if (!hero || !fits || !IsMyTurn() || hero->HSN == DraftedTeam(isOwn).nBanHSN) return false;
    select_heroList = {hero};
    return true;
}

int Draft::Banned(bool isOwn) const {
    int banned = DraftedTeam(isOwn).nBanHSN;
    // A ban in the room goes before one that is only pointed at.
    return banned == 0 && !isOwn && CurState() == State::Ban_Hero ? PointedAt() : banned;
}

int Draft::Leader(bool isOwn) const {
    int leader = DraftedTeam(isOwn).nLeaderHSN;
    return leader == 0 && isOwn && CurState() == State::Leader_Hero ? PointedAt() : leader;
}

bool Draft::IsComplete() const {
    // An empty list must be ruled out, because all_of is true for it.
    return IsMyTurn() && !select_heroList.empty() &&
           std::ranges::all_of(select_heroList, [](auto& held) { return held != nullptr; });
}

void Draft::Complete(const std::vector<Ptr<HeroData>>& heroes) {
    // Held heroes are skipped, since Toggle would take them back. The others may all be tried:
    // Toggle refuses them once the places are full.
    for (auto& hero : heroes)
        if (!Holds(hero->HSN)) Toggle(*hero);
    bool isOwn = CurState() == State::Leader_Hero;
    // For a leader the first pass accepts only heroes with a leader skill and the second takes
    // anyone not banned. IsComplete ends the search at once if the player has already pointed at
    // someone.
    for (bool needsSkill : {isOwn, false})
        for (int slot = 0; slot < PvpPicks::HEROES && !IsComplete(); ++slot) {
            Ptr<HeroData> hero = HeroIn(isOwn, slot);
            if (hero && (!needsSkill || !LeaderSkillsOf(*hero, AreaModeType::RealTime_PVPDungeon).empty()))
                Point(isOwn, hero);
        }
}

void Draft::Send() {
    if (!IsMyTurn() || select_heroList.empty()) return;
    if (CurState() == State::Select_Hero) return Session().SendPacket_SelectPVPHero(select_heroList);
    if (!IsComplete()) return;
    bool isBan = CurState() == State::Ban_Hero;
    // A ban goes into the other team, a leader into the own. Writing it to the room before sending
    // also ends the player's turn, so a second call sends nothing.
    RealTimePVPDeckData& team = DraftedTeam(!isBan);
    (isBan ? team.nBanHSN : team.nLeaderHSN) = PointedAt();
    Session().SendPacket_SelectPVPHero(team);
    AudioController::PlayEffect(isBan ? "REQUEST_urgent" : "FE_heroM_slot_extend");
}
