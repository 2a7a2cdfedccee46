/*
 * Shows two states of one rune side by side, both taken from the opening parameters and handed to
 * a description each.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/ItemShowData.h"
#include "menus/shared/runes/RuneDescription.h"

/// A rune before a run of tries and after it. Opened with List{ItemShowData, ItemShowData}.
class ZiVuriPopup_Rune_UpgradeInfo : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    Ref<RuneDescription> m_Before, m_After;

private:
    Ptr<ItemShowData> invenItem, afterInvenItem;
};

COMPONENT(ZiVuriPopup_Rune_UpgradeInfo, MenuScene) FIELDS(m_Before, m_After) NEEDS(m_Before, m_After);

void ZiVuriPopup_Rune_UpgradeInfo::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The order in the list decides the side: the earlier state comes first.
    invenItem = Param<Ptr<ItemShowData>>(data, 0);
    afterInvenItem = Param<Ptr<ItemShowData>>(data, 1);
}

void ZiVuriPopup_Rune_UpgradeInfo::Draw() {
    // Both items are checked before either side is drawn, so a missing one closes the popup
    // instead of leaving half a comparison.
    for (auto& item : {invenItem, afterInvenItem})
        if (!item || !item->itemBaseData) return Close();
    m_Before->Show(invenItem->sRuneData);
    m_After->Show(afterInvenItem->sRuneData);
}
