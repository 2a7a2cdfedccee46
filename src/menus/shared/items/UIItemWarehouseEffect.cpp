/*
 * Flies a copy of an item card towards the inventory when something is gained.
 * ShowItemWarehuseEffect decides whether the item and the open scenes allow it, and Send starts
 * the delay on the overlay. SendLater then clones the template card, and the clone runs its own
 * flight and destroys itself. Because of that split, a new Send cancels a start that is still
 * waiting but leaves a card already in flight alone.
 */
#include "data/RowOf.h"
#include "engine/motion/tweens/Glide.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/Overlay.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;

/// A card that springs up, flies to the inventory's button in the bar, or else into a chest, and is gone.
class SlotItemWarehouseEffectCard : public Component {
public:
    void SetCardData(int nItemID) {
        m_SlotItemCard->SetItem(nItemID);
        StartRoutine(Fly());
    }

protected:
    Ref<SlotItemCard> m_SlotItemCard;
    Ref<Object> m_ItemPanel, toast_move_end;
    Ref<Object> m_Arrival;  // shown when it is there

private:
    Routine Fly() {
        constexpr float SPRING = 0.3f, FLIGHT = 0.55f, REST = 0.5f;
        // Without the bar or its button, toast_move_end keeps the place it already has. This must
        // come before the glide, which reads that position.
        if (auto bar = ZiVuriLobbyMenu::Instance(); bar && bar->InventoryButton()) {
            toast_move_end->SetWorldPosition(bar->InventoryButton()->WorldPosition());
            SetUI_ImageEnabled(toast_move_end->Get<Image>(), nullptr);
        }
        co_await Seconds(SPRING);
        // The glide is not awaited. It runs along with the scaling below, which is given the same
        // FLIGHT time, so waiting for the scaling also covers the way to the target.
        Glide::To(*m_ItemPanel, toast_move_end->WorldPosition(), FLIGHT, Curve::Named("ease-in-out"), false);
        co_await ScaleRoutine(0, FLIGHT, 0.35f, m_ItemPanel);
        m_ItemPanel->SetActive(false);
        m_Arrival->SetActive(true);
        co_await Seconds(REST);
        // Removes the whole clone, about 1.35 seconds after it set out: 0.3 to spring, 0.55 to fly
        // and 0.5 to rest.
        GetObject().Destroy();
    }
};

/// Shows where a gain has gone.
class UIItemWarehouseEffect : public Overlay {
public:
    static Ref<UIItemWarehouseEffect> Instance() {
        return One<UIItemWarehouseEffect>("UIItemWarehouseEffect");
    }

    /// In place of one that has not set out yet.
    void Send(int nItemID, float delay) {
        // The overlay has no other routine than the waiting one, so of two gains in quick
        // succession only the later is shown if the first is still waiting.
        StopAllRoutines();
        StartRoutine(SendLater(nItemID, delay));
    }

protected:
    Ref<SlotItemWarehouseEffectCard> m_Card;

private:
    Routine SendLater(int nItemID, float delay) {
        co_await Seconds(delay);
        // The template stays with the overlay for the next gain, since the card destroys its own
        // object at the end.
        auto card = AddChild(&GetObject(), m_Card, true);
        card->GetObject().SetActive(true);
        ChangeChildRaycast(card);
        card->SetCardData(nItemID);
    }
};

COMPONENT(SlotItemWarehouseEffectCard, Component)
FIELDS(m_SlotItemCard, m_ItemPanel, toast_move_end, m_Arrival)
NEEDS(m_SlotItemCard, m_ItemPanel, toast_move_end, m_Arrival);
COMPONENT(UIItemWarehouseEffect, Overlay) FIELDS(m_Card) NEEDS(m_Card);

void UtilFunction::ShowItemWarehuseEffect(int nItemID, float delay) {
    using enum _tagInventoryItemType;
    constexpr const char* BUSY_SCENES[] = {"ZiVuriPopup_BattleResult", "ZiVuriPopup_BossRaid_BattleResult",
                                           "ZiVuriPopup_Guild_Dungeon_BattleResult",
                                           "ZiVuriPopup_GuildRaid_BattleResult", "ZiVuriPopup_Inventory"};
    auto item = FindRowOf<DataItem_Item>(nItemID);
    // An item without a row, or any one of these scenes being active, means that no card flies.
    if (!item || std::ranges::any_of(BUSY_SCENES, SSSceneManager::IsSceneActive)) return;
    auto kind = static_cast<_tagInventoryItemType>(item->excelData.item_type_warehouse);
    // Items used from the inventory pass, and so do summon tickets and the two kinds of pieces,
    // which are named here besides.
    if (!IsUsedFromInventory(kind) && kind != SUMMON_TICKET && kind != PIECE_ITEM && kind != PIECE_HERO)
        return;
    // Where there is no overlay the effect is left out, and the caller is not told.
    if (auto effect = UIItemWarehouseEffect::Instance()) effect->Send(nItemID, delay);
}
