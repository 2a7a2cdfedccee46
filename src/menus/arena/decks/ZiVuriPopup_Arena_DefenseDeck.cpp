/*
 * Edits the arena's defence with an ArenaTeamPicker and sends it to the server. OnSet loads the
 * stored team into the picker, whose `changed` event redraws the popup, and Draw reads the team
 * back from there. OnClickStartGame sends it, and a successful reply closes the popup.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "menus/arena/decks/ArenaTeamPicker.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/hero/DeckData.h"
#include "ui/popups/Ask.h"

/// Changes who defends in the arena, without the map: they stand on its first four hexes.
class ZiVuriPopup_Arena_DefenseDeck : public MenuScene {
public:
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClickStartGame();

    Ref<ArenaTeamPicker> m_picker;
    Ref<ArenaSide> m_side;
    std::vector<Ref<Object>> listSlotEffect;  // the first free slot shines
};

COMPONENT(ZiVuriPopup_Arena_DefenseDeck, MenuScene)
FIELDS(m_picker, m_side, listSlotEffect) HANDLERS(OnClickStartGame) NEEDS(m_picker, m_side);

void ZiVuriPopup_Arena_DefenseDeck::OnEnable() {
    MenuScene::OnEnable();
    Listen(m_picker->changed, &MenuScene::Redraw);
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_Arena_Save_Defense_Deck, &MenuScene::Close);
}

void ZiVuriPopup_Arena_DefenseDeck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    for (auto& card : m_side->listHeroDeck)
        card->slotClickHandler =
            Safe([this](const Ptr<HeroShowData>& hero) { m_picker->CallRemove_HeroChoice(hero); });
    m_picker->MakeHeroList(OwnArenaTeam(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX));
}

void ZiVuriPopup_Arena_DefenseDeck::Draw() {
    const Team& team = m_picker->Heroes();
    m_side->ShowTeam(team);
    // {A, null, B, null} gives 1, so the second light shines. With a full team the result is the
    // team's size, which matches no slot.
    auto firstFree = std::ranges::find(team, nullptr) - team.begin();
    for (int slot = 0; auto& light : listSlotEffect) light->SetActive(slot++ == firstFree);
}

void ZiVuriPopup_Arena_DefenseDeck::OnClickStartGame() {
    constexpr int NOBODY_DEFENDS = 20792, KEY = _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX;
    const Team& team = m_picker->Heroes();
    // Stands before the comparison, so an empty defence is refused even if the stored one is empty
    // too.
    if (!FirstOf(team)) return Tell(ResManagerMessage::GetMsg(NOBODY_DEFENDS));
    auto serialOf = [](auto& hero) { return hero ? hero->HSN : 0; };
    // Compared slot by slot, so the same heroes in another order count as a change. An unchanged
    // team is sent again while the earlier save is unconfirmed.
    if (std::ranges::equal(team, OwnArenaTeam(KEY), {}, serialOf, serialOf) &&
        !NetworkManager::IsArenaDefenseUnconfirmed())
        return Close();
    NetworkManager::SendPacket_SaveArenaDefenseDeck(*DeckOf(team, KEY));
}
