/*
 * Shows the emblems as cards and hands the chosen one back through the GuildData that the popup
 * was opened with. A tap changes only m_choice, and OnButtonOK copies it into the shared object,
 * so leaving in another way changes nothing there. The first Draw after OnSet builds the cards and
 * later ones refresh them.
 */
#include "data/ResManagerMessage.h"
#include "data/guild/DataGuild_Guild_Emblem.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/social/GuildEmblem.h"
#include "state/guild/GuildData.h"
#include "ui/cards/SlotImageCard.h"
#include "ui/cards/SlotImageShowData.h"

/// Chooses one of the emblems that the guild's level allows. It is opened with a `GuildData`, and OK writes
/// the choice into that.
class ZiVuriPopup_Guild_Emblem : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonOK();

    Ref<CardList> invenItemList;
    Ref<Image> GuildMarkImage;

private:
    void MakeItemList();

    Ptr<GuildData> m_CreateGuildData;
    int m_choice = 0;
    bool m_hasList = false;
};

COMPONENT(ZiVuriPopup_Guild_Emblem, MenuScene)
FIELDS(invenItemList, GuildMarkImage) HANDLERS(OnButtonOK) NEEDS(invenItemList);

void ZiVuriPopup_Guild_Emblem::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Opened without data, the popup works on a new GuildData, so the other methods can use the
    // pointer without a test.
    m_CreateGuildData = Param(data, 0, New<GuildData>());
    m_choice = m_CreateGuildData->EmblemType;
    m_hasList = false;
}

void ZiVuriPopup_Guild_Emblem::Draw() {
    ShowGuildEmblem(GuildMarkImage, m_choice);
    // The exchange returns the old flag: false builds the list once, true refreshes it. Building
    // again after each tap would scroll back to the emblem stored in the GuildData.
    std::exchange(m_hasList, true) ? invenItemList->Refresh() : MakeItemList();
}

void ZiVuriPopup_Guild_Emblem::MakeItemList() {
    constexpr int FROM_LEVEL = 22110;
    std::vector<Ptr<SlotImageShowData>> cells;
    int current = 0;
    for (auto& row : DataGuild_Guild_Emblem::Instance()->GetResEnumerator()) {
        auto& emblem = row.excelData;
        auto cell = New<SlotImageShowData>();
        cell->slotSeqNo = static_cast<int>(cells.size());
        cell->itemIndexNo = emblem.emblem_index;
        cell->strIconName = emblem.emblem_img_small;
        cell->strLockLevel = ResManagerMessage::GetMsg(FROM_LEVEL, {emblem.emblem_open_lv});
        // The opening level itself is enough: at guild level 5 an emblem for level 5 is enabled
        // and one for level 6 is disabled.
        cell->SetDisable(GuildLevelOf(*m_CreateGuildData) < emblem.emblem_open_lv);
        cell->SetCheck(emblem.emblem_index == m_CreateGuildData->EmblemType);
        // SetCheck records the stored emblem while the list is built; this handler compares with
        // m_choice, which follows the taps.
        cell->slotCheckHandler = [this](SlotImageShowData& shown) { return shown.itemIndexNo == m_choice; };
        cell->slotClickHandler = Safe([this](SlotImageShowData& tapped) {
            m_choice = tapped.itemIndexNo;
            Redraw();
        });
        if (cell->isCheck()) current = cell->slotSeqNo;
        cells.push_back(cell);
    }
    invenItemList->Show<SlotImageCard>(cells, &SlotImageCard::SetCardData);
    invenItemList->ScrollTo(current);
}

void ZiVuriPopup_Guild_Emblem::OnButtonOK() {
    m_CreateGuildData->EmblemType = m_choice;
    Close();
}
