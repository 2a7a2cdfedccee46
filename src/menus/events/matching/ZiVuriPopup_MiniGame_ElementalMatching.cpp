/*
 * Deals a small matching game: one card in a random zone, portals in others, and an arrow from the
 * card to the right portal. Each `Draw` is a full new deal by `MakeSlotItem`. A drop reaches
 * `OnDropMatchZone` through the zone's handler, which either redraws, and so deals again, or sends
 * the result. The zones are kept from deal to deal, while their contents are made anew.
 */
#include "engine/base/Random.h"
#include "engine/motion/tweens/TweenPosition.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/ScreenSpace.h"
#include "menus/events/matching/SlotMatchCard.h"
#include "menus/events/matching/SlotMatchZone.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/account/Options.h"

/// Now and then it stands before a battle: a card is to be dragged to the portal of its element. A wrong one
/// deals anew. The reply to its result shows the prize, and closes it.
class ZiVuriPopup_MiniGame_ElementalMatching : public MenuScene {
public:
    void OnCreate() override;
    // Left empty so that the back key does not close the game.
    void OnKeyBack() override {}

protected:
    void Draw() override { MakeSlotItem(); }
    void EndGame();

    Ref<Object> UIFX_Arrow;
    std::vector<Ref<Object>> listPortal;  // by element
    std::vector<Ref<SlotMatchCard>> listMatchCard;
    std::vector<Ref<SlotMatchZone>> listCotainerZone;

private:
    void MakeSlotItem();
    void PointArrow(const Object& home, const Object& target);
    void OnDropMatchZone(SlotMatchZone& zone);

    Ref<SlotMatchCard> placeMatchCard;
};

COMPONENT(ZiVuriPopup_MiniGame_ElementalMatching, MenuScene)
FIELDS(UIFX_Arrow, listPortal, listMatchCard, listCotainerZone)
HANDLERS(EndGame) NEEDS(UIFX_Arrow, listMatchCard, listCotainerZone);

void ZiVuriPopup_MiniGame_ElementalMatching::OnCreate() {
    MenuScene::OnCreate();
    // Set once, since the same zones serve every deal.
    for (auto& zone : listCotainerZone)
        zone->m_ClickHandler = Safe([this](SlotMatchZone& dropped) { OnDropMatchZone(dropped); });
}

void ZiVuriPopup_MiniGame_ElementalMatching::MakeSlotItem() {
    AudioController::PlayEffect("MINIGAME_popup");
    // Destroyed by itself because a card being dragged hangs outside its zone, where clearing the
    // zones would not reach it.
    if (placeMatchCard) placeMatchCard->GetObject().Destroy();
    UIFX_Arrow->SetActive(false);
    for (auto& zone : listCotainerZone) {
        Cells::Clear(zone);
        zone->GetObject().SetActive(false);
    }

    // A copy to draw from: a zone that is taken leaves it, so no zone is used twice, and the full
    // list stays whole for the next deal.
    auto free = listCotainerZone;
    auto takeZone = [&](int matchType) -> Object& {
        auto chosen = free.begin() + Random::Range(0, static_cast<int>(free.size()));
        // Refers to the zone itself and not to its entry in `free`, so it remains valid after the
        // erase. At least one zone must be free when this is called.
        SlotMatchZone& zone = **chosen;
        free.erase(chosen);
        zone.matchType = matchType;
        zone.GetObject().SetActive(true);
        return zone.GetObject();
    };
    // The card's own zone gets 0, as it has no portal.
    Object& home = takeZone(0);
    placeMatchCard = UtilFunction::AddChild(
        &home, listMatchCard[Random::Range(0, static_cast<int>(listMatchCard.size()))]);
    // Elements count from 1 and the list from 0, so element 1 uses `listPortal[0]`. It takes one
    // zone more than there are portals to place them all; with fewer, the last elements get none.
    for (int element = 1; element <= std::ssize(listPortal) && !free.empty(); ++element) {
        Object& zone = takeZone(element);
        Ref<Object> portal = UtilFunction::AddChild(&zone, listPortal[element - 1]);
        bool isTarget = element == placeMatchCard->matchType;
        portal->SetName(isTarget ? "Target" : "Portal");
        if (isTarget) PointArrow(home, zone);
    }
}

void ZiVuriPopup_MiniGame_ElementalMatching::PointArrow(const Object& home, const Object& target) {
    constexpr float UNITS_A_SECOND = 200, FROM_CARD = 20, BEFORE_PORTAL = 40;
    // At a distance of 300 the arrow flies from -20 to -260 on its own x axis in 1.5 seconds. A
    // distance of 100 would take 0.5 seconds and is raised to 1; one of 500 would take 2.5 and is
    // cut to 2.
    float length = glm::distance(home.Position(), target.Position());
    UIFX_Arrow->SetPosition(home.Position());
    UIFX_Arrow->SetAngle(UtilFunction::AngleToXY(target.Position(), home.Position()));
    TweenPosition& flight = *UIFX_Arrow->FindIn<TweenPosition>();
    flight.from = {-FROM_CARD, 0, 0};
    flight.to = {BEFORE_PORTAL - length, 0, 0};
    flight.duration = std::clamp(length / UNITS_A_SECOND, 1.f, 2.f);
    // Rewound before it is shown, so the arrow starts at the card on each deal.
    flight.ResetToBeginning();
    UIFX_Arrow->SetActive(true);
}

void ZiVuriPopup_MiniGame_ElementalMatching::OnDropMatchZone(SlotMatchZone& zone) {
    // The redraw deals everything again, so the wrong card does not stay where it was dropped.
    if (zone.matchType != placeMatchCard->matchType) return Redraw();
    AudioController::PlayEffect("MINIGAME_success");
    UIFX_Arrow->SetActive(false);
    EndGame();
}

void ZiVuriPopup_MiniGame_ElementalMatching::EndGame() {
    NetworkManager::SendPacket_MiniGameResult();
}
