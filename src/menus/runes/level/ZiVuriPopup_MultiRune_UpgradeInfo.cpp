#include "engine/objects/ComponentClass.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/runes/RuneDescription.h"
#include "state/item/RuneData.h"

/// What has become of the runes that were raised together. Opened with one `RuneData`, or a list of them.
class ZiVuriPopup_MultiRune_UpgradeInfo : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    Ref<CardList> scrollView;

private:
    std::vector<Ptr<RuneData>> listHitItemData;
};

COMPONENT(ZiVuriPopup_MultiRune_UpgradeInfo, MenuScene) FIELDS(scrollView) NEEDS(scrollView);

void ZiVuriPopup_MultiRune_UpgradeInfo::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    listHitItemData.clear();
    for (size_t i = 0; i < (data.Is<List>() ? data.As<List>().size() : 1); ++i)
        if (auto rune = Param<Ptr<RuneData>>(data, i)) listHitItemData.push_back(rune);
}

void ZiVuriPopup_MultiRune_UpgradeInfo::Draw() {
    scrollView->Show<SlotRuneInfoCard>(listHitItemData, &SlotRuneInfoCard::Show);
}
