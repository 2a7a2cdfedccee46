/*
 * Opens a promotion mission on the one panel that suits its kind and hides the others. `OnSet`
 * keeps the mission, `Draw` turns its number into a place in `m_PanelList` and passes the mission
 * on, and closing may lead to the next greeting.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/events/NextEvent.h"
#include "menus/events/login/ZiVuriPopup_Event_PromotionMission.h"
#include "menus/shared/MenuScene.h"
#include "state/quest/PromotionMissionData.h"

/// Shows a promotion mission on the page of its kind. Opened with List{the `PromotionMissionData`, whether
/// the next greeting follows it}.
class ZiVuriPopup_PromotionMission : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_sPromotionMissionData = Param<Ptr<PromotionMissionData>>(data, 0);
        m_isNextPopup = Param(data, 1, false);
    }

    void OnDisable() override {
        MenuScene::OnDisable();
        // The flag is cleared as it is read, so closing asks for the next greeting once.
        if (std::exchange(m_isNextPopup, false)) NextEvent();
    }

protected:
    void Draw() override {
        // No mission gives -1, which matches no panel, so all of them are hidden.
        int chosen = m_sPromotionMissionData ? PanelOf(m_sPromotionMissionData->MissionID) : -1;
        for (int i = 0; i < std::ssize(m_PanelList); ++i) {
            m_PanelList[i]->GetObject().SetActive(i == chosen);
            // The mission goes to the chosen panel only, after it has been made active.
            if (i == chosen) m_PanelList[i]->ShowMission(m_sPromotionMissionData);
        }
    }

    // The order matters: `PanelOf` gives 0 for the fifth star, 1 for the sixth and 2 for the sixth
    // by element.
    std::vector<Ref<ZiVuriPopup_Event_PromotionMission>> m_PanelList;

private:
    static int PanelOf(int mission) {
        switch (static_cast<_tagPROMOTION_MISSION>(mission)) {
            using enum _tagPROMOTION_MISSION;
            case GRADE5:
                return 0;
            case GRADE6:
                return 1;
            // The five elements share one panel, which tells them apart by the mission itself.
            case GRADE6_WATER:
            case GRADE6_FIRE:
            case GRADE6_TREE:
            case GRADE6_LIGHT:
            case GRADE6_DARK:
                return 2;
        }
        // A number outside the known kinds shows no panel.
        return -1;
    }

    Ptr<PromotionMissionData> m_sPromotionMissionData;
    bool m_isNextPopup = false;
};

COMPONENT(ZiVuriPopup_PromotionMission, MenuScene) FIELDS(m_PanelList);
