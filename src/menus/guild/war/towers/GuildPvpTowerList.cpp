/*
 * Shows the three tower cards of a planned attack and opens the tower popup, either to choose a
 * tower or to raise the level. The chosen index is kept in the start popup above this card, not
 * here, so an answer is written there and the card is drawn from it again. `Draw` uses the
 * selected defender and the deck without a check, so both must be there before it runs.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/start/ZiVuriPopup_Start_Explore.h"
#include "menus/guild/war/towers/GuardTowers.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"

/// Before an attack: the player's tower, which can be chosen and raised here, and those of the defender.
class GuildPvpTowerList : public Card {
public:
    void OnCreate() override;
    void OnEnable() override { MarkDue(); }

protected:
    void Draw() override;
    void OnButton_GuildPvpTower();
    void OnButton_GuildPvpTowerUpgrade();

    Ref<SlotHeroCard> slotHero_TowerAttack, slotHero_TowerEnemy1, slotHero_TowerEnemy2;

private:
    Ref<ZiVuriPopup_Start_Explore> gameStartExplore;
};

COMPONENT(GuildPvpTowerList, Card)
FIELDS(slotHero_TowerAttack, slotHero_TowerEnemy1, slotHero_TowerEnemy2)
HANDLERS(OnButton_GuildPvpTower, OnButton_GuildPvpTowerUpgrade)
NEEDS(slotHero_TowerAttack, slotHero_TowerEnemy1, slotHero_TowerEnemy2);

void GuildPvpTowerList::OnCreate() {
    // This card has to sit below the start popup, as `Draw` and both the reading and the writing
    // of the choice go through this reference.
    gameStartExplore = GetObject().FindAbove<ZiVuriPopup_Start_Explore>();
    for (auto& card : {slotHero_TowerAttack, slotHero_TowerEnemy1, slotHero_TowerEnemy2})
        card->slotClickHandler = GuardTowers::ShowDetailOfUnit;
    // A raised level changes the card of the player's own tower, so a success redraws the cards.
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_GuildPVP_Tower_LevelUp, &Card::MarkDue);
}

void GuildPvpTowerList::Draw() {
    GuildPVPUserData& defender = *UserData::sSelectGuildPVPUserData;
    auto deck = defender.mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX);
    // `OfDefence` gives an empty card for a slot whose tower is unknown. Both slots show the same
    // level, but each has its own remaining health.
    slotHero_TowerEnemy1->SetCardData(GuardTowers::OfDefence(defender, *deck, 0));
    slotHero_TowerEnemy2->SetCardData(GuardTowers::OfDefence(defender, *deck, 1));
    slotHero_TowerAttack->SetCardData(GuardTowers::AsHero(gameStartExplore->m_nUseTowerIndex,
                                                          GuardTowers::OwnLevel(_tagGUILDTOWERTYPE::ATTACK)));
}

void GuildPvpTowerList::OnButton_GuildPvpTower() {
    auto takeChoice = [this](SSController& popup) {
        // Only an answer that holds an index replaces the choice; without one the former tower
        // stays in use.
        if (popup.m_paramRetData.Is<int>())
            gameStartExplore->m_nUseTowerIndex = popup.m_paramRetData.As<int>();
        MarkDue();
    };
    // The order is the one in which the popup's `OnSet` reads its parameters: the kind, whether to
    // raise, the tower in use.
    SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Tower",
                          List{_tagGUILDTOWERTYPE::ATTACK, false, gameStartExplore->m_nUseTowerIndex}, {},
                          Safe(takeChoice));
}

void GuildPvpTowerList::OnButton_GuildPvpTowerUpgrade() {
    // No tower is passed, so the popup falls back to the first one of the kind.
    SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Tower", List{_tagGUILDTOWERTYPE::ATTACK, true});
}
