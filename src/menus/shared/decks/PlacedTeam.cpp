/*
 * Keeps a team of heroes and towers with the hex each stands on, and ties the board, the lists and
 * the cards to it. Open must come first, as it sizes the slots that Restore then fills. A tap in a
 * list puts a hero into mapAddheroData, and a tap on a free hex moves it from there into the first
 * empty slot. Changes end in Draw, which shows everything anew from this state and raises changed.
 * A place of 0 marks an empty slot, and both the counting and the search for a slot rely on that.
 */
#include "menus/shared/decks/PlacedTeam.h"

#include "data/ResManagerMessage.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/decks/LeaderSkillPanel.h"
#include "menus/shared/decks/PlacementBoard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;

COMPONENT(PlacedTeam, Component)
FIELDS(board, selectHeroItemList, selectTowerItemList, listChoiceHero, listChoiceTower, heroFilter,
       m_leaderSkill, m_hint)
NEEDS(board, selectHeroItemList);

const std::vector<Ref<SlotHeroCard>>& PlacedTeam::Cards(Kind kind) const {
    return kind == HEROES ? listChoiceHero : listChoiceTower;
}

void PlacedTeam::OnCreate() {
    board->ownHexTapped = Safe([this](PlacementHex& hex) { OnClickRangeMap(hex); });
    for (Kind kind : {HEROES, TOWERS})
        for (auto& card : Cards(kind)) {
            card->ItemListType = eHeroList::HeroDeck;
            card->heroDispType = SlotHeroCard::SlotDispType::TypeD;
            card->slotClickHandler = Safe([this](const Hero& hero) { RemoveHeroChoice(hero); });
            // Slot 0 leads the team. front() needs Open to have run, since there are no slots
            // before it.
            card->slotLeaderHandler = [this](const Hero& hero) { return hero == Members().front().hero; };
        }
    Bind(*selectHeroItemList);
    if (selectTowerItemList) Bind(*selectTowerItemList);
}

void PlacedTeam::Bind(HeroItemList& list) {
    list.callbackClickHandler = Safe([this](const Hero& hero) { CalcChoiceCount(hero); });
    // A hero who waits for a hex is shown as chosen too, though it has no slot yet.
    list.slotChoiceHandler = [this](const Hero& hero) { return Find(hero) || IsPicked(hero); };
    // Marks those who cannot join the present team: another copy of the same HeroID is placed
    // already, or the screen bars them.
    list.slotIncludeDeckHandle = [this](const Hero& hero) {
        return HasTwinOf(hero) || (isBarred && isBarred(hero));
    };
    // In a team that cannot be edited, only its own members stay enabled.
    list.checkDisableHandler = [this](const Hero& hero) {
        return HeroItemList::IsPassedOverByTutorial(hero) || (!m_setting.isEditable && !Find(hero));
    };
}

void PlacedTeam::Open(const Setting& setting) {
    m_setting = setting;
    mapAddheroData = nullptr;
    auto stage = DataStage_StageBase::Instance()->GetResource(setting.stage);
    // At least one slot is kept, because the code calls Members().front() once the team is open; a
    // stage that says 0 gives 1.
    int slots = std::clamp(stage ? stage->excelData.deck_slotcount : DeckData::SLOTS, 1, DeckData::SLOTS);
    m_members[HEROES].assign(static_cast<size_t>(slots), {});
    m_members[TOWERS].assign(listChoiceTower.size(), {});
    board->ShowStage(setting.stage, setting.side);
    for (auto& list : {selectHeroItemList, selectTowerItemList})
        if (list) list->eAreaModeType = setting.mode;
    if (heroFilter) heroFilter->Init({selectHeroItemList});
    for (auto& list : {selectHeroItemList, selectTowerItemList})
        if (list) list->MakeHeroList();
    Draw();
}

void PlacedTeam::Restore(const DeckData& deck) {
    // Slots keep their numbers: a hero who is gone, barred or without HP leaves a gap. If that is
    // slot 0, the hero of slot 1 does not move up to lead.
    for (int slot = 0; slot < std::ssize(Members()); ++slot) {
        auto owned = UserData::dHeroDatas->GetData(deck.aSlotHero[static_cast<size_t>(slot)].nSlotHSN);
        if (!owned) continue;
        Hero hero = New<HeroShowData>(owned);
        const int* place = deck.slotOrders.Find(slot);
        if (isBarred && isBarred(hero)) continue;
        // A slot without a stored order asks for place 0. The board numbers its hexes from 1, so
        // it gets the first free one.
        if (!remainHP || remainHP(hero) > 0) Restore(HEROES, slot, hero, place ? *place : 0);
    }
}

void PlacedTeam::Restore(Kind kind, int slot, const Hero& hero, int place) {
    if (!hero || slot >= std::ssize(m_members[kind])) return;
    std::vector<int> free;
    // Read anew for each unit, as those restored before it have taken their hexes.
    for (auto& hex : board->OwnHexes())
        if (IsFreeFor(kind, hex->place)) free.push_back(hex->place);
    if (free.empty()) return LogWarning(Format("*** Warning PlacedTeam: no hex is left for slot {0}", slot));
    // With hexes 2 and 5 free in that order, a wish for 5 gets 5, and a wish for 4 gets 2.
    m_members[kind][static_cast<size_t>(slot)] = {hero,
                                                  std::ranges::count(free, place) ? place : free.front()};
    Draw();
}

Team PlacedTeam::Heroes() const {
    Team heroes;
    // Empty slots go in as null, so an index in the result is still the slot's number.
    for (const Member& member : Members()) heroes.push_back(member.hero);
    return heroes;
}

int PlacedTeam::Count(Kind kind) const {
    return static_cast<int>(
        std::ranges::count_if(m_members[kind], [](auto& member) { return member.place > 0; }));
}

Ptr<DeckData> PlacedTeam::Deck(int key) const {
    Ptr<DeckData> deck = DeckOf(Heroes(), key);
    // The counter also rises for empty slots: heroes in slots 0 and 2 are stored under 0 and 2,
    // which is how Restore looks them up.
    for (int slot = 0; const Member& member : Members()) {
        if (member.hero) deck->slotOrders.Set(slot, member.place);
        ++slot;
    }
    return deck;
}

PlacedTeam::Member* PlacedTeam::Find(const Hero& hero) {
    // Compared by HSN and not by pointer, as Restore makes HeroShowData objects of its own.
    for (Member& member : m_members[KindOf(hero)])
        if (member.hero && member.hero->HSN == hero->HSN) return &member;
    return nullptr;
}

bool PlacedTeam::IsPicked(const Hero& hero) const {
    // The kind is compared too, so a hero and a tower with the same HSN are not confused.
    return mapAddheroData && KindOf(mapAddheroData) == KindOf(hero) && mapAddheroData->HSN == hero->HSN;
}

bool PlacedTeam::HasTwinOf(const Hero& hero) const {
    // A hero is not its own twin, and towers may repeat.
    return KindOf(hero) == HEROES && std::ranges::any_of(Members(), [&](const Member& member) {
               return member.hero && member.hero->HeroID == hero->HeroID && member.hero->HSN != hero->HSN;
           });
}

bool PlacedTeam::IsFreeFor(Kind kind, int place) const {
    constexpr int LAST_OF_HEROES = 9;
    auto isThere = [place](auto& members) { return std::ranges::count(members, place, &Member::place) > 0; };
    // Both kinds are searched, so a hero and a tower cannot share a hex. Place 10 can only be free
    // for a tower.
    return (kind == TOWERS || place <= LAST_OF_HEROES) && std::ranges::none_of(m_members, isThere);
}

void PlacedTeam::CalcChoiceCount(const Hero& hero) {
    constexpr int TEAM_IS_FULL = 20625;
    if (!m_setting.isEditable || !hero || hero->HSN < 1) return;
    if (Find(hero)) return RemoveHeroChoice(hero);
    // Remembered before the pick is cleared, so a second tap on the same hero just drops it. A tap
    // on another hero replaces the pick, and one that is refused still ends the earlier pick.
    bool wasPicked = IsPicked(hero);
    mapAddheroData = nullptr;
    if (!wasPicked && (!mayPick || mayPick(hero))) {
        if (IsFull(KindOf(hero)))
            UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(TEAM_IS_FULL));
        else
            mapAddheroData = hero;
    }
    Draw();
}

void PlacedTeam::ClearAddheroData() {
    if (std::exchange(mapAddheroData, nullptr)) Draw();
}

void PlacedTeam::OnClickRangeMap(PlacementHex& hex) {
    // In an editable team, a tap on a unit takes it off even while another waits, and ends that
    // pick too; the two are not swapped.
    if (Hero standing = hex.Hero()) return RemoveHeroChoice(standing);
    if (!mapAddheroData || !IsFreeFor(KindOf(mapAddheroData), hex.place)) return;
    // Read before the exchange below empties mapAddheroData. The search needs a slot with place 0,
    // which is why CalcChoiceCount refuses a pick for a full kind. With places 3, 0 and 7, slot 1
    // is filled.
    Kind kind = KindOf(mapAddheroData);
    *std::ranges::find(m_members[kind], 0, &Member::place) = {std::exchange(mapAddheroData, nullptr),
                                                              hex.place};
    AudioController::PlayEffect(IsFull(kind) ? "QUEUE_slot_full" : "QUEUE_slot_add");
    Draw();
}

void PlacedTeam::RemoveHeroChoice(const Hero& hero) {
    Member* member = m_setting.isEditable ? Find(hero) : nullptr;
    if (!member) return;
    *member = {};
    mapAddheroData = nullptr;
    AudioController::PlayEffect("QUEUE_slot_remove");
    Draw();
}

void PlacedTeam::Draw() {
    if (Members().empty()) return;  // not opened yet
    for (Kind kind : {HEROES, TOWERS})
        for (size_t slot = 0; auto& card : Cards(kind)) {
            // The slot number stops at the team's size, so the cards left over are hidden: with
            // five cards and three slots, the last two.
            bool isUsed = slot < m_members[kind].size();
            Hero hero = isUsed ? m_members[kind][slot++].hero : nullptr;
            if (hero) hero->eAreaModeType = m_setting.mode;
            card->SetCardData(hero);
            SetUI_ActiveSelf(card, isUsed);
        }
    for (auto& hex : board->OwnHexes()) DrawHex(*hex);
    if (m_leaderSkill) m_leaderSkill->Show(Members().front().hero, m_setting.mode);
    SetUI_ActiveSelf(m_hint, static_cast<bool>(mapAddheroData));
    for (auto& list : {selectHeroItemList, selectTowerItemList})
        if (list) list->updateHeroList();
    changed.Raise();
}

void PlacedTeam::DrawHex(PlacementHex& hex) const {
    // The first member on this hex is drawn and ends the method; what follows is for an empty hex.
    for (auto& members : m_members)
        for (const auto& [hero, place] : members)
            if (place == hex.place)
                return hex.Show({.hero = hero,
                                 .isLeader = hero == Members().front().hero &&
                                             !LeaderSkillsOf(*hero, m_setting.mode).empty(),
                                 .remainHP = remainHP ? remainHP(hero) : 100});
    // Has to come before Invite, because Show itself ends by withdrawing any invitation.
    hex.Show({});
    // With nobody picked, hexes for heroes are marked until all heroes stand, then those for
    // towers. Without tower slots, IsFull(TOWERS) holds at 0 of 0, and nothing more is marked.
    Kind wanted = mapAddheroData ? KindOf(mapAddheroData) : IsFull(HEROES) ? TOWERS : HEROES;
    if (m_setting.isEditable && !IsFull(wanted) && IsFreeFor(wanted, hex.place))
        hex.Invite(mapAddheroData ? PlacementHex::Invitation::TARGET : PlacementHex::Invitation::FREE);
}
