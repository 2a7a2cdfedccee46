/*
 * Lists the battle help as cards, each of which opens the tutorial popup at its first page. The
 * stage given on opening leads to its area, and the area's mode decides which entries the second
 * tab offers. Draw reads the selected tab and fills the list from the help table, so nothing but
 * the stage is remembered in between.
 */
#include "data/RowOf.h"
#include "data/quest/DataQuest_HelpBE.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "ui/choices/UITabControl.h"

using HelpEntry = Ptr<const DataQuest_HelpBE::groupData>;

class SlotIngameTipCard : public Component {
public:
    void SetCardData(const HelpEntry& entry) {
        // Only the page number and the title are taken from the entry; the card does not hold on
        // to it.
        m_firstPage = entry->excelData.Help_start_index;
        UtilFunction::SetUI_Text(TitleText, entry->excelData.Help_start_title);
    }

protected:
    void OnClickSlotCard() { SSSceneManager::PopUp("ZiVuriPopup_IngameTutorial", List{m_firstPage}); }

    Ref<Label> TitleText;

private:
    int m_firstPage = 0;
};
COMPONENT(SlotIngameTipCard, Component) FIELDS(TitleText) HANDLERS(OnClickSlotCard);

/// The help for battles: what holds for all of them, and for the mode of the stage with which it is opened.
class ZiVuriPopup_IngameTip : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Data without a stage leaves the one from before in place.
        m_nStageIndex = Param(data, 0, m_nStageIndex);
    }

protected:
    // The values are compared with the table's tab column and with the selected tab, so common
    // tips must stay 0 and mode tips 1.
    enum _tagGameTipTYPE { COMMON_TIP, MODE_TIP };

    static std::vector<HelpEntry> EntriesOf(int tab, AreaModeType mode) {
        std::vector<HelpEntry> entries;
        for (auto& entry : DataQuest_HelpBE::Instance()->GetResEnumerator())
            if (entry.excelData.Help_tab_no == tab &&
                (tab == COMMON_TIP || entry.excelData.Mode_index == static_cast<int>(mode)))
                entries.emplace_back(&entry);
        return entries;
    }

    void Draw() override {
        auto stage = FindRowOf<DataStage_StageBase>(m_nStageIndex);
        auto area = AreaOfStage(stage);
        if (!area) return Close();
        AreaModeType mode = area->eAreaModeType;
        // Explore never gets a tab of its own, and neither does a mode without entries, whose list
        // would be empty.
        bool hasOwnTips = mode != AreaModeType::Explore && !EntriesOf(MODE_TIP, mode).empty();
        m_ModeTab->SetActive(hasOwnTips);
        if (hasOwnTips)
            for (auto& text : m_ModeTab->FindAllIn<Label>()) text->SetText(area->excelData.areaname);
        UI_Content->Show<SlotIngameTipCard>(EntriesOf(GetObject().Get<UITabControl>()->Selected(), mode),
                                            &SlotIngameTipCard::SetCardData);
        // The cards have been replaced, so the scroll position of the former list means nothing
        // any more.
        UI_Content->ScrollToTop();
    }

    Ref<Object> m_ModeTab;
    Ref<CardList> UI_Content;

private:
    int m_nStageIndex = 0;
};
COMPONENT(ZiVuriPopup_IngameTip, MenuScene) FIELDS(m_ModeTab, UI_Content) NEEDS(m_ModeTab, UI_Content);
