#pragma once
#include <optional>

#include "menus/items/HeroCandidates.h"
#include "menus/items/SpiritChoice.h"
#include "menus/shared/MenuScene.h"
#include "state/Stored.h"
#include "state/item/InventoryData.h"

class Button;
class CardList;
class Label;
class NewHeroCard;
class SlotSelectHeroCard;
class SlotSpiritChoiceCard;
class Toggle;

/// The player chooses among heroes: the one in a box, the one of the monthly summon, or those of the spirit
/// summon. Opened with a box; or with an `eSelectPopupType` as a number, the box, the `HeroSelectScoreDatas`,
/// and for a summon its id, the stars and the place that was tapped.
class ZiVuriPopup_ItemHeroSelect : public MenuScene {
public:
    enum eSelectPopupType { ItemHeroSelect = 1, GachaHeroSelect };
    static StoredValue<bool> IsInfoPopup;  // the next box is only looked into

    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnDestroy() override { IsInfoPopup = false; }

protected:
    void Draw() override;
    void OnToggle();
    void OnButtonOK();
    void OnButtonChoice();
    void OnButtonInfo();

    Ref<Label> m_Title, m_Desc;
    Ref<CardList> m_List;
    Ref<Toggle> m_HideOwned;
    Ref<NewHeroCard> m_Hero;
    Ref<Object> m_Stranger, m_OwnedMark, m_RateText, m_SlotPanel;
    Ref<Button> m_OkButton, m_ChoiceButton;
    std::vector<Ref<SlotSpiritChoiceCard>> m_lSpiritChoiceSlot;

private:
    HeroCandidates Listed() const;
    void KeepChoiceAmong(const HeroCandidates& listed);
    void Fill(SlotSelectHeroCard& card, const ItemHeroSelectData& candidate);
    void DrawHero();
    void DrawSpirits();
    void OpenBox();

    HeroCandidates m_candidates;
    ItemHeroSelectData m_chosen;
    Ptr<InventoryData> m_sInventoryData;  // the box; none for a summon
    std::optional<SpiritChoice> m_spirits;
    int m_drawnHero = 0;
    bool m_bGetHeroStorageData = false;  // was asked for
};
