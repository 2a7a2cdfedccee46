/*
 * Draws one side's team in the draft, with m_isOwn deciding whose. Show places the cards by the
 * order of turns, fills each from the draft, including picks not yet sent, and then shows the
 * leader's skill. Phase and turn are read from the session when needed, and taps are passed on
 * through tapped instead of being judged here.
 */
#include "menus/realtime/draft/SlotDeckInfo.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/realtime/LiveArena.h"
#include "menus/realtime/draft/Draft.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"

using namespace LiveArena;
using UtilFunction::SetUI_ActiveSelf;

COMPONENT(SlotDeckInfo, Component)
FIELDS(m_isOwn, userName, m_leaderText, leaderSlotSkillCard, listHeroDeck, m_places, listTurnEffect)
NEEDS(userName, m_leaderText, leaderSlotSkillCard);

void SlotDeckInfo::OnCreate() {
    // Set once for each card, as both handlers read the phase at the moment they are called. A
    // card is disabled if its hero is banned, or while the player has to choose from the other
    // team: own heroes during the ban, the opponent's during the choice of a leader.
    for (auto& card : listHeroDeck) {
        card->slotClickHandler = [this](const Ptr<HeroShowData>& hero) { tapped(hero); };
        card->checkDisableHandler = [this](const Ptr<HeroShowData>& hero) {
            bool isOthersPhase = CurState() == (m_isOwn ? State::Ban_Hero : State::Leader_Hero);
            return hero->HSN == Room().GetPVPDeckData(m_isOwn)->nBanHSN ||
                   (isOthersPhase && Draft::IsMyTurn());
        };
    }
}

void SlotDeckInfo::Show(const Draft& draft) {
    constexpr int OPPONENT = 8810;
    // A player's name may contain characters that the label would read as marks, so it is escaped.
    userName->SetText(m_isOwn ? EscapeMarks(UserData::sCharacterData->Name)
                              : ResManagerMessage::GetMsg(OPPONENT));
    Arrange();
    for (int slot = 0; slot < std::ssize(listHeroDeck); ++slot) ShowPlace(draft, slot);
    ShowLeaderSkill(DataAt(Room().GetPVPDeckData(m_isOwn)->mHeroDatas->Datas, draft.Leader(m_isOwn)));
}

/// A row for each of this side's turns: one, two and two heroes for who begins.
void SlotDeckInfo::Arrange() {
    constexpr glm::vec2 PITCH{98, 116};
    // The side that begins owns steps 0, 2 and 4, the other 1, 3 and 5. The comparison also holds
    // for the opponent's panel: if the player is not the creator, the opponent begins.
    for (int step = m_isOwn == IsCreator() ? 0 : 1; step < PvpPicks::STEPS; step += 2) {
        auto [first, end] = PvpPicks::OfStep(step);
        for (int slot = first; slot < end; ++slot) {
            // Centres the row: slots 1 and 2 get columns -0.5 and 0.5, so x is -49 and 49, while a
            // single hero stands at 0. Steps 0, 2 and 4 give y 116, 0 and -116.
            float column = static_cast<float>(slot) - static_cast<float>(first + end - 1) / 2;
            float row = static_cast<float>(1 - step / 2);
            m_places.at(static_cast<size_t>(slot))->SetPosition({column * PITCH.x, row * PITCH.y, 0});
        }
    }
}

void SlotDeckInfo::ShowPlace(const Draft& draft, int slot) {
    SlotHeroCard& card = *listHeroDeck[static_cast<size_t>(slot)];
    Ptr<HeroData> hero = draft.ShownIn(m_isOwn, slot);
    card.SetHero(hero);
    // Set before the return for an empty place, because the places still to be picked must light
    // up too.
    listTurnEffect.at(static_cast<size_t>(slot))->SetActive(IsAskedFor(slot, hero));
    if (!hero) return;
    card.heroShowData->eAreaModeType = AreaModeType::RealTime_PVPDungeon;
    // Marks own heroes who would bring no leader skill while a leader is being chosen; they can
    // still be pointed at.
    bool leadsInVain = m_isOwn && CurState() == State::Leader_Hero &&
                       LeaderSkillsOf(*hero, AreaModeType::RealTime_PVPDungeon).empty();
    card.cardCustom->Find("BanImage")->SetActive(hero->HSN == draft.Banned(m_isOwn));
    card.cardCustom->Find("LeaderImage")->SetActive(hero->HSN == draft.Leader(m_isOwn));
    card.cardCustom->Find("LeaderDisableBG")->SetActive(leadsInVain);
}

/// Whether the step that is due concerns that slot.
bool SlotDeckInfo::IsAskedFor(int slot, const Ptr<HeroData>& hero) const {
    if (CurState() == State::Select_Hero) {
        auto [first, end] = PvpPicks::OfStep(Room().nSelectHeroIndex);
        // On the player's turn the own panel lights up, otherwise the opponent's, and only in the
        // slots of the current step.
        return m_isOwn == Draft::IsMyTurn() && slot >= first && slot < end;
    }
    // A ban concerns the opponent's heroes and a leader the own ones. The light goes out once the
    // player's choice is in the room, as the turn ends with it.
    bool isItsPhase = CurState() == (m_isOwn ? State::Leader_Hero : State::Ban_Hero);
    return isItsPhase && Draft::IsMyTurn() && hero && hero->HSN != Room().GetPVPDeckData(m_isOwn)->nBanHSN;
}

void SlotDeckInfo::ShowLeaderSkill(const Ptr<HeroData>& leader) {
    // No leader and a leader without a skill both leave this list empty and the card blank; only
    // the text below tells them apart. If there are several skills, the last one is shown.
    LeaderSkills skills = leader ? LeaderSkillsOf(*leader, AreaModeType::PVPDungeon) : LeaderSkills();
    leaderSlotSkillCard->SetCardData(skills.empty() ? nullptr
                                                    : New<SkillShowData>(skills.back()->excelData.id, false));
    m_leaderText->SetText(!skills.empty()
                              ? skills.back()->excelData.skillname
                              : ResManagerMessage::GetMsg(leader ? "Duel_NoSkill" : "Duel_NoLeader"));
}
