/*
 * Keeps the team for the coming battle and ties its slots to the hero list, the lent heroes and
 * the presets. Open cleans the stored deck and loads it into m_team; from then on taps change only
 * m_team, and each change ends in DrawTeam, which also refreshes the marks in both lists. Deck
 * turns the team back into deck data, and LocalSaveDeck stores it if the player has changed
 * something. The rules come from the plan of the popup on the same object, which is read anew each
 * time.
 */
#include "menus/adventure/start/TeamSlots.h"

#include "data/ResManagerMessage.h"
#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/adventure/start/FriendHelpItemList.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/adventure/start/ZiVuriPopup_Start_Explore.h"
#include "menus/adventure/start/ZiVuriPopup_Start_Explore_TeamDeck.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/cells/eHeroList.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

COMPONENT(TeamSlots, Component)
FIELDS(listChoiceHero, heroLeaderSkillDescStageText, heroLeaderSkillText, LeaderSlotSkillCard,
       selectheroItemList, heroFilter)
FIELDS(friendHelpItemList, m_presets, m_heroesTab, m_presetsTab)
NEEDS(LeaderSlotSkillCard, selectheroItemList, heroFilter, friendHelpItemList, m_presets, m_heroesTab,
      m_presetsTab);

// Compares numbers and not pointers, because the lists and the team hold separate objects for the
// same hero. The owner's CSN is part of it, so a lent hero is never taken for an own one with the
// same serial. An empty slot equals nothing.
static bool IsSameHero(const Ptr<HeroShowData>& one, const Ptr<HeroShowData>& other) {
    return one && other && one->HSN == other->HSN && one->CSN == other->CSN;
}

const StartPlan& TeamSlots::Plan() const {
    return GetObject().Get<ZiVuriPopup_Start_Explore>()->plan;
}

// This is the stored deck itself and not a copy: Open changes it in place, while Deck copies it
// first.
Ptr<DeckData> TeamSlots::StoredDeck() const {
    return UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(Plan().m_nStageIndex);
}

void TeamSlots::OnCreate() {
    for (auto& card : listChoiceHero) {
        card->ItemListType = eHeroList::HeroDeck;
        card->slotClickHandler = Safe([this](const Hero& hero) { Remove(hero); });
        // Comparing pointers is enough here, since DrawTeam gives the cards the very objects of
        // m_team.
        card->slotLeaderHandler = [this](const Hero& hero) { return hero == m_team.front(); };
        card->updateCardCustomHandler = [this](SlotHeroCard& drawn) { UpdateCardCustomHandler(drawn); };
    }
    BindLists();
    m_presets->team = this;
    OnReply(this, IC_FriendHeroList, &TeamSlots::ShowFriendHeroList);
}

// Both lists get the same handlers, so own and lent heroes follow the same rules for tapping,
// marking and filtering.
void TeamSlots::BindLists() {
    HeroItemList& list = *selectheroItemList;
    list.callbackClickHandler = friendHelpItemList->callbackClickHandler =
        Safe([this](const Hero& hero) { CallbackClickItem(hero); });
    list.slotChoiceHandler =
        friendHelpItemList->slotChoiceHandler = [this](const Hero& hero) { return IsInTeam(hero); };
    list.slotIncludeDeckHandle = friendHelpItemList->slotIncludeDeckHandle = [this](const Hero& hero) {
        return ListSlotIncludeDeckHandler(hero);
    };
    // Heroes of the wrong element vanish from the lists. Barred ones stay visible and are marked
    // through ListSlotIncludeDeckHandler.
    list.checkIsSkipFilterData = friendHelpItemList->checkIsSkipFilterData = [this](const Hero& hero) {
        return Plan().IsOfOtherElement(*hero);
    };
    list.checkAddDeckHandler = [this](const Hero& hero) { return !HasKindOf(hero); };
    list.checkDisableHandler = [](const Hero& hero) {
        return TutorialGate::Skip_CheckTutorial(hero->slotHeroCard);
    };
    list.updateCardCustomHandler = [this](SlotHeroCard& card) { UpdateCardCustomHandler(card); };
}

void TeamSlots::Open() {
    const StartPlan& plan = Plan();
    m_heroesTab->SetOn(true);
    HeroItemList& list = *selectheroItemList;
    // Must run before the mode is overwritten below: it still holds the mode of the last opening.
    // The filter is remembered only if that was no element dungeon, so going from Explore to an
    // element dungeon and back brings the player's own filter back.
    if (list.eAreaModeType != AreaModeType::ElementDungeon) m_usualFilter = list.SelectFilter();
    list.eAreaModeType = friendHelpItemList->eAreaModeType = plan.m_eAreaMode;
    list.SetSelectFilter(plan.Is(AreaModeType::ElementDungeon) ? HeroListFilter() : m_usualFilter);
    heroFilter->Init({&list});
    heroFilter->SetFilterUI_Attr(plan.Element() == 0, plan.Element());

    // A hero is lent for one battle; and who has become a defender of the guild does not attack.
    Ptr<DeckData> deck = StoredDeck();
    // The whole slot is emptied, serial included, or UpdateMyDeck would look up the lender's
    // serial among the player's own heroes.
    for (auto& slot : deck->aSlotHero)
        if (slot.nFriendCSN > 0) slot = {};
    if (plan.Is(AreaModeType::Guild_PVP_Dungeon))
        for (int& serial :
             UserData::sMyGuildPVPUserData->mGuildPVPDeckData->GetData(deck->nKey)->aSlotHeroHSN)
            if (auto hero = UserData::dHeroDatas->GetData(serial); hero && plan.IsBarred(*hero)) serial = 0;
    UpdateMyDeck();
}

// Loads the team from storage, so it counts as unchanged. Only the slots open at this stage are
// read. A hero who is gone or barred leaves a gap, and the others keep their places.
void TeamSlots::UpdateMyDeck() {
    m_isChanged = false;
    bool isArena = Plan().Is(AreaModeType::PVPDungeon);
    Ptr<DeckData> deck = isArena ? OwnArenaAttackers() : StoredDeck();
    m_team = {};
    for (size_t slot = 0; slot < static_cast<size_t>(Plan().Slots()); slot++) {
        auto hero = UserData::dHeroDatas->GetData(deck->aSlotHero[slot].nSlotHSN);
        if (hero && !Plan().IsBarred(*hero)) m_team[slot] = New<HeroShowData>(hero);
    }
    DrawTeam();
}

void TeamSlots::DrawLists() {
    // The team is brought up to date before the lists are made, because they ask it who is in.
    // Lent heroes are passed over, as they are not in the player's store.
    for (Hero& hero : m_team)  // it may have been sold or raised on a screen above
        if (hero && hero->CSN == 0) {
            auto owned = UserData::dHeroDatas->GetData(hero->HSN);
            hero = owned ? New<HeroShowData>(owned) : nullptr;
        }
    selectheroItemList->MakeHeroList();
    m_presets->MakeTeamDeckUI();
    ShowFriendHeroList();
    DrawTeam();
}

void TeamSlots::ShowFriendHeroList() {
    // The reply can arrive before a stage is chosen, and without an area the rules cannot be
    // asked.
    if (Plan().m_sAreaBase) friendHelpItemList->MakeHeroList();
}

void TeamSlots::DrawTeam() {
    constexpr int NO_LEADER_SKILL = 20163;
    // Only the first gap gets the glow, which is where Add would put the next hero. If none is
    // free, this is one past the end and matches no card.
    auto firstFree = std::ranges::find(m_team, nullptr) - m_team.begin();
    for (int slot = 0; auto& card : listChoiceHero) {
        const Hero& hero = m_team.at(static_cast<size_t>(slot));
        if (hero) hero->eAreaModeType = Plan().m_eAreaMode;
        card->SetCardData(hero);
        SetUI_ActiveSelf(card, slot < Plan().Slots());
        SetUI_ActiveSelf(card->GetObject().Parent()->Find("UIFX_slot_effect"), slot == firstFree);
        // The slot number goes up in the last statement of the loop, so whatever uses it has to
        // stand above.
        SetUI_ActiveSelf(card->GetObject().Parent(), slot++ < Plan().Slots());
    }

    // The leader is whoever stands in the first slot. If that is empty there is no leader skill,
    // even with others in the team. Of several skills the last one is shown.
    auto skills = m_team.front() ? LeaderSkillsOf(*m_team.front(), Plan().m_eAreaMode) : LeaderSkills{};
    if (!skills.empty()) LeaderSlotSkillCard->SetSkill(skills.back()->excelData.id);
    SetUI_Text(heroLeaderSkillDescStageText,
               skills.empty() ? GetMsg(NO_LEADER_SKILL) : skills.back()->excelData.skilldesc);
    SetUI_ActiveSelf(LeaderSlotSkillCard, !skills.empty());
    SetUI_ActiveSelf(heroLeaderSkillText, skills.empty());
    selectheroItemList->updateHeroList();
    friendHelpItemList->updateHeroList();
}

// A tap on a member takes it out, a tap on another hero tries to add it. During a tutorial a
// member leaves only if the tutorial lets its card through.
void TeamSlots::CallbackClickItem(const Hero& hero) {
    if (hero->HeroID == 0) {  // the list's way to the presets
        heroFilter->InitHeroFilter();
        return m_presetsTab->SetOn(true);
    }
    auto freeSlots = [this] { return std::ranges::count(m_team, nullptr); };
    auto before = freeSlots();
    if (IsInTeam(hero)) {
        if (!TutorialGate::IsShowTutorial() || TutorialGate::Skip_CheckTutorial(hero->slotHeroCard))
            Remove(hero);
    } else if (Add(hero)) {
        // All slots of the deck are counted, and those closed at this stage stay empty. If a deck
        // had 5 slots and the stage opened 3, the team would be full with 2 still free. Swapping
        // one lent hero for another fills no slot and so gets the plain sound.
        bool isFull = freeSlots() < before && freeSlots() <= DeckData::SLOTS - Plan().Slots();
        AudioController::PlayEffect(isFull ? "QUEUE_slot_full" : "QUEUE_slot_add");
        DrawTeam();
    }
}

// Leaves a gap and moves nobody, so the leader's slot does not pass to another hero. A hero who is
// not in the team changes nothing.
void TeamSlots::Remove(const Hero& hero) {
    auto place = std::ranges::find_if(m_team, [&](const Hero& member) { return IsSameHero(member, hero); });
    if (place == m_team.end()) return;
    *place = nullptr;
    m_isChanged = true;
    AudioController::PlayEffect("QUEUE_slot_remove");
    DrawTeam();
}

/// Into the first free slot; a lent hero takes the place of the last one. Says why when it cannot.
bool TeamSlots::Add(const Hero& hero) {
    constexpr int KIND_IS_IN_TEAM = 20623, TEAM_IS_FULL = 20625;
    auto slots = std::span(m_team).first(static_cast<size_t>(Plan().Slots()));
    // Looks for a lent member only if the new hero is lent too, which keeps the team at one lent
    // hero.
    auto place = std::ranges::find_if(
        slots, [&](const Hero& member) { return member && member->CSN > 0 && hero->CSN > 0; });
    // The same kind may not stand twice. Two lent ones are no clash, because the new one replaces
    // the old; an own and a lent hero of one kind are.
    bool isTwin = std::ranges::any_of(slots, [&](const Hero& member) {
        return member && member->HeroID == hero->HeroID && (member->CSN == 0 || hero->CSN == 0);
    });
    // A free slot is sought only if no lent hero is to be replaced, so the swap works in a full
    // team as well.
    if (place == slots.end()) place = std::ranges::find(slots, nullptr);
    if (isTwin || place == slots.end()) {
        UIToastMsg::ShowToolTip(GetMsg(isTwin ? KIND_IS_IN_TEAM : TEAM_IS_FULL));
        return false;
    }
    *place = New<HeroShowData>(Ptr<HeroData>(hero));
    (*place)->CSN = hero->CSN;
    m_isChanged = true;
    return true;
}

bool TeamSlots::IsInTeam(const Hero& hero) const {
    return std::ranges::any_of(m_team, [&](const Hero& member) { return IsSameHero(member, hero); });
}

// Goes by kind, where IsInTeam goes by serial and owner: another copy of a member counts here but
// not there.
bool TeamSlots::HasKindOf(const Hero& hero) const {
    return std::ranges::any_of(m_team,
                               [&](const Hero& member) { return member && member->HeroID == hero->HeroID; });
}

// The list's own entry for the presets has HeroID 0 and must never look taken. Barred heroes are
// marked just like members.
bool TeamSlots::ListSlotIncludeDeckHandler(const Hero& hero) const {
    return hero->HeroID > 0 && (HasKindOf(hero) || Plan().IsBarred(*hero));
}

// Does not look at who is already in the team; Add refuses a second hero of the same kind.
bool TeamSlots::CanJoinFromPreset(const Hero& hero) const {
    return !Plan().IsOfOtherElement(*hero) && !Plan().IsBarred(*hero);
}

/// In the dungeons of the elements, the humbler heroes are made stronger.
void TeamSlots::UpdateCardCustomHandler(SlotHeroCard& card) const {
    // Measured by the star grade in the hero's base row, so raising a hero does not take the mark
    // away. Grades 1 to 4 show it, 5 does not.
    constexpr int NEEDS_NO_HELP = 5;
    const Hero& hero = card.heroShowData;
    if (card.cardCustom)
        SetUI_ActiveSelf(card.cardCustom->Find("SlotCustom_PowerUp"),
                         Plan().Is(AreaModeType::ElementDungeon) && hero && hero->heroBaseData &&
                             hero->heroBaseData->excelData.stargrade < NEEDS_NO_HELP);
}

// Replaces the whole team with the preset, in its order. Serials of heroes who are gone are
// skipped, and one that Add refuses counts as 0, so later ones move up: with 3 slots and the first
// of 4 heroes gone, the other three join.
void TeamSlots::OnChange_TeamDeck(const std::vector<int>& listTeamDeckHSN) {
    m_team = {};
    for (int placed = 0; int serial : listTeamDeckHSN)
        if (auto hero = UserData::dHeroDatas->GetData(serial); hero && placed < Plan().Slots())
            placed += Add(New<HeroShowData>(hero));
    AudioController::PlayEffect("QUEUE_slot_add");
    DrawTeam();
}

// Begins with a copy of the stored deck, so its other fields are kept and the stored one is
// untouched until LocalSaveDeck. Each slot is written, and those without a hero become 0.
Ptr<DeckData> TeamSlots::Deck() const {
    Ptr<DeckData> deck = new DeckData(*StoredDeck());
    for (size_t slot = 0; slot < m_team.size(); slot++) {
        deck->aSlotHero[slot].nSlotHSN = m_team[slot] ? m_team[slot]->HSN : 0;
        deck->aSlotHero[slot].nFriendCSN = m_team[slot] ? m_team[slot]->CSN : 0;
    }
    return deck;
}

/// Who may only not fight here keeps his place for other stages.
void TeamSlots::LocalSaveDeck() {
    // UpdateMyDeck leaves barred heroes out without marking a change, so just opening the screen
    // does not overwrite the stored deck. The area is tested first; without one the mark is not
    // cleared and the change is still waiting.
    if (Plan().m_sAreaBase && std::exchange(m_isChanged, false))
        UserData::sCharacterData->mStageDeckData->SetData(Deck());
}
