/*
 * Shows a player's defending heroes and the leader's skill for one of two modes, chosen by
 * m_guildWar. Show looks up a hero for each slot, turns it into show data, and passes the row to
 * the cells and the first hero to the skill card. A slot without a hero stays in the row as null,
 * so positions keep their meaning; if no slot has a hero, the empty panel takes the deck's place.
 */
#include "data/hero/DataHero_SkillBase.h"
#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/profile/ProfilePart.h"
#include "state/Datas.h"
#include "state/Defaults.h"
#include "state/guild/GuildPVPDeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/social/OtherUserDetailData.h"

using namespace UtilFunction;

/// The heroes with whom a player defends in the arena or in a guild war, and their leader's skill: the kit's
/// `ProfileDeck`.
class ProfileDeck : public ProfilePart {
public:
    void Show(const Ptr<OtherUserDetailData>& profile) override {
        AreaModeType mode = m_guildWar ? AreaModeType::Guild_PVP_Dungeon : AreaModeType::PVPDungeon;
        std::vector<Ptr<HeroShowData>> heroes;
        for (size_t slot = 0; slot < SLOTS; ++slot) {
            // Appended even when null, so the index in the vector equals the slot. The reference
            // is used up before the next round, whose append may move the elements.
            auto& hero = heroes.emplace_back(HeroOnShow(HeroIn(*profile, slot)));
            if (hero) hero->eAreaModeType = mode;
        }
        bool hasDeck = std::ranges::any_of(heroes, [](auto& hero) { return static_cast<bool>(hero); });
        SetUI_ActiveSelf(m_DeckPanel, hasDeck);
        SetUI_ActiveSelf(m_EmptyPanel, !hasDeck);
        ShowCells(m_DeckList, m_SlotHeroCard, heroes,
                  [](SlotHeroCard& card, const Ptr<HeroShowData>& hero, int slot) {
                      card.slotClickHandler = OnClickHeroHandler;
                      // The first slot leads. The slot is captured by value because the card calls
                      // this after the cell function has returned.
                      card.slotLeaderHandler = [slot](auto&) { return slot == 0; };
                      card.SetCardData(hero);
                  });
        // The vector has SLOTS entries by now, so front() exists, but it may be null. With slot 0
        // empty and slot 2 filled, the deck is shown without a leader's skill.
        ShowLeaderSkill(heroes.front() ? LeaderSkillsOf(*heroes.front(), mode) : LeaderSkills());
    }

    bool m_guildWar = false;
    Ref<Object> m_DeckPanel, m_EmptyPanel, m_DeckList, m_LeaderSlotSkillEmpty;
    Ref<SlotHeroCard> m_SlotHeroCard;
    Ref<SlotSkillCard> m_LeaderSlotSkillCard;

private:
    static constexpr size_t SLOTS = 4;

    // Finds a slot's hero in two steps: the deck gives the hero's number, and the mode's own hero
    // table gives the data for it.
    Ptr<HeroData> HeroIn(const OtherUserDetailData& profile, size_t slot) const {
        if (!m_guildWar)
            return DataAt(profile.mArenaDeckHeros->Datas, profile.sArenaDeckData->aSlotHero[slot].nSlotHSN);
        const GuildPVPDeckData& deck = *profile.sGuildPVPDeckData;
        // A player without a guild, or a deck whose key is not that of the defence deck, gives
        // null for each slot, and so the empty panel.
        if (profile.nGuildSN < 1 || deck.nKey != _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX) return {};
        return DataAt(profile.mGuildPVPDeckHeros->Datas, deck.aSlotHeroHSN[slot]);
    }

    void ShowLeaderSkill(const LeaderSkills& skills) {
        // The placeholder and the skill card exclude each other.
        SetUI_ActiveSelf(m_LeaderSlotSkillEmpty, skills.empty());
        SetUI_ActiveSelf(m_LeaderSlotSkillCard, !skills.empty());
        // Of several skills the last one is shown; the check also keeps back() from an empty list.
        if (!skills.empty()) m_LeaderSlotSkillCard->SetSkill(skills.back()->excelData.id);
    }
};

COMPONENT(ProfileDeck, ProfilePart)
FIELDS(m_guildWar, m_DeckPanel, m_EmptyPanel, m_DeckList, m_LeaderSlotSkillEmpty, m_SlotHeroCard,
       m_LeaderSlotSkillCard)
NEEDS(m_DeckList, m_SlotHeroCard, m_LeaderSlotSkillCard);
