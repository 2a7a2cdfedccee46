/*
 * Shows a saved team as a row of hero cards with its title and its leader's skill, and builds the
 * list of presets that such cards can show. TeamPresets supplies one record per unlocked slot,
 * SetCardData takes a copy of one and marks the card due, and Draw later fills the parts from that
 * copy. The hero cards get their handlers from this card.
 */
#include "menus/shared/heroes/SlotTeamDeckCard.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"

COMPONENT(SlotTeamDeckCard, Card)
FIELDS(listSlotHeroCard, ResultButton, TeamNameText, LeaderSlotSkillCard)
HANDLERS(OnClickResultBtn) NEEDS(TeamNameText, LeaderSlotSkillCard);

std::string TeamPresetTitle(int number, const std::string& title) {
    constexpr int TEAM_NUMBER = 22642;
    return title.empty() ? ResManagerMessage::GetMsg(TEAM_NUMBER, {number}) : title;
}

void SlotTeamDeckCard::SetCardData(const Ptr<SaveDeckData>& deck) {
    // Draw reads the copy, so later changes to the caller's record show only after another
    // SetCardData. With null, Draw returns before it touches any part.
    sDeckData = deck ? New<SaveDeckData>(*deck) : nullptr;
    MarkDue();
}

void SlotTeamDeckCard::Draw() {
    if (!sDeckData) return;
    auto& serials = sDeckData->aSaveSlotHSN;
    TeamNameText->SetText(EscapeMarks(TeamPresetTitle(sDeckData->nKey, sDeckData->sDeckTitle)));
    // The shorter of the two lists sets the limit: five serials on four cards fill places 0 to 3.
    for (size_t slot = 0; slot < std::min(serials.size(), listSlotHeroCard.size()); ++slot) {
        SlotHeroCard& card = *listSlotHeroCard[slot];
        // Handed over on each Draw, so a handler that is changed on this card reaches the hero
        // cards at the next one.
        card.slotClickHandler = slotClickHandler;
        card.slotIncludeDeckHandler = slotIncludeDeckHandler;
        card.checkDisableHandler = checkDisableHandler;
        card.updateCardCustomHandler = updateCardCustomHandler;
        card.updateCardAfterHandler = updateCardAfterHandler;
        card.SetHero(UserData::dHeroDatas->GetData(serials[slot]));
    }
    // The hero in the first place is the leader. Without one the skill list is empty, which hides
    // the skill card.
    Ptr<HeroData> leader = UserData::dHeroDatas->GetData(serials.front());
    auto skills = leader ? LeaderSkillsOf(*leader, AreaModeType::TowerDungeon) : LeaderSkills{};
    UtilFunction::SetUI_ActiveSelf(LeaderSlotSkillCard, !skills.empty());
    if (!skills.empty()) LeaderSlotSkillCard->SetSkill(skills.front()->excelData.id);
}

void SlotTeamDeckCard::OnClickResultBtn() {
    // Passes the whole card, so the receiver can read sDeckData from it; a card without a team
    // stays silent.
    if (auto apply = slotTeamDeckHandler; apply && sDeckData) apply(*this);
}

/// The first one, until it is saved, is the team that defends the player in the arena.
static Ptr<SaveDeckData> PresetOrBlank(int key) {
    // A saved preset wins; the blank built below is only returned, not put into the store.
    if (auto saved = UserData::dSaveDeckDatas->GetData(key)) return saved;
    auto preset = New<SaveDeckData>();
    preset->nKey = key;
    auto defense =
        DataAt(UserData::sCharacterData->mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX);
    // Copies just the serials, place by place, so aSaveSlotHSN must have at least as many places
    // as aSlotHero.
    if (key == 1 && defense)
        std::ranges::transform(defense->aSlotHero, preset->aSaveSlotHSN.begin(),
                               &SelectDeckHeroData::nSlotHSN);
    return preset;
}

std::vector<Ptr<SaveDeckData>> TeamPresets() {
    std::vector<Ptr<SaveDeckData>> presets;
    // Keys start at 1 while the vector starts at 0: with a limit of 3, keys 1 to 3 land at indexes
    // 0 to 2.
    for (int key = 1; key <= UserData::sCharacterData->SaveDeckDataSlotLimitCount; key++)
        presets.push_back(PresetOrBlank(key));
    return presets;
}
