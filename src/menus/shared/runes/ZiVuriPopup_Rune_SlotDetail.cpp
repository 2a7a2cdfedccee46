/*
 * Shows one rune to read and keeps the tapped item selected meanwhile. OnSet finds the rune and
 * places the panel, Draw describes the rune or closes the popup, and OnDisable takes the selection
 * off. Changes of m_tapped go through Mark, so this popup never leaves an earlier item selected.
 */
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneDescription.h"

/// Anybody's rune, only to be read. Opened with the card that shows it, or with List{none, rune}; a third
/// value puts it into the middle of the screen.
class ZiVuriPopup_Rune_SlotDetail : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    void Draw() override;

    Ref<Object> GamePopupPanel;
    Ref<RuneDescription> m_Description;
    glm::vec2 m_aside{};  // where it stands otherwise

private:
    void Mark(Ptr<ItemShowData> tapped);

    Ptr<RuneData> slotRuneData;
    Ptr<ItemShowData> m_tapped;
};

COMPONENT(ZiVuriPopup_Rune_SlotDetail, MenuScene)
FIELDS(GamePopupPanel, m_Description, m_aside) NEEDS(GamePopupPanel, m_Description);

void ZiVuriPopup_Rune_SlotDetail::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Data that is no list counts as one value, the card itself.
    size_t values = data.Is<List>() ? data.As<List>().size() : 1;
    Ref<SlotItemCard> equipSlot = values == 1 ? Param<Ref<SlotItemCard>>(data, 0) : nullptr;
    Mark(equipSlot ? equipSlot->itemShowData : nullptr);
    slotRuneData = m_tapped ? m_tapped->sRuneData : Param<Ptr<RuneData>>(data, 1);
    // Only the number of values decides: a third one centres the panel even if it is false.
    GamePopupPanel->SetPosition(glm::vec3(values > 2 ? glm::vec2() : m_aside, 0));
}

void ZiVuriPopup_Rune_SlotDetail::OnDisable() {
    MenuScene::OnDisable();
    Mark({});
}

void ZiVuriPopup_Rune_SlotDetail::Mark(Ptr<ItemShowData> tapped) {
    // The old item is released before the new one is selected, so opening the same item again
    // still leaves it selected.
    if (m_tapped) m_tapped->SetSelect(false);
    m_tapped = std::move(tapped);
    if (m_tapped) m_tapped->SetSelect(true);
}

void ZiVuriPopup_Rune_SlotDetail::Draw() {
    // A rune without a row in the item table cannot be described.
    if (!slotRuneData || !FindRowOf<DataItem_Item>(slotRuneData->ItemID)) return Close();
    m_Description->Show(slotRuneData);
}
