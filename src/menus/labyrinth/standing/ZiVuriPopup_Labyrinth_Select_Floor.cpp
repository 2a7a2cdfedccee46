/*
 * Offers two ways to restart the labyrinth run, from the first floor or a set number of floors
 * back, and asks before either. Draw opens the second way only from a tuned floor onwards. Both
 * buttons end in AskToReset, which sends nothing until the question is confirmed.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_restart_reward.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "net/Tuning.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Begins the run anew: on the first floor, or some floors back.
class ZiVuriPopup_Labyrinth_Select_Floor : public MenuScene {
protected:
    void Draw() override {
        constexpr int FROM_FLOOR = 40392, OPENS_ON_FLOOR = 40395;
        int opening = Tuning("c_labyrinth_restart_activate_floor");
        // The button and its disabled look are switched from this one value, so exactly one of the
        // two labels' objects is active.
        bool isOpen = UserData::sLabyrinthData->nLabyrinthFloor >= opening;
        SetUI_ActiveSelf(m_startNFloor, isOpen);
        SetUI_ActiveSelf(m_startNFloorDisable, !isOpen);
        SetUI_ButtonInteractable(m_startNFloorButton, isOpen, false);
        SetUI_Text(m_startNFloor, GetMsg(FROM_FLOOR, {FloorFurtherBack()}));
        SetUI_Text(m_startNFloorDisableText, GetMsg(OPENS_ON_FLOOR, {opening}));
    }

    void OnClick_resetFirstFloorButton() {
        constexpr int LOSE_EVERYTHING = 40350, FROM_THE_FIRST = 1;
        AskToReset(GetMsg(LOSE_EVERYTHING), FROM_THE_FIRST);
    }

    void OnClick_resetNFloorButton() {
        constexpr int KEEP_SOME = 40393, FURTHER_BACK = 0;
        // The floor is held at 1 or above, because the subtraction can fall below it: on floor 6
        // with a distance of 10 it gives -4, which becomes 1. From floor 30 the result is 20.
        int floor = std::max(1, FloorFurtherBack());
        // The amounts in the question come from the row of the target floor. Without such a row no
        // question is asked and nothing is reset.
        if (auto start = RowOf<DataLabyrinth_Labyrinth_restart_reward>(floor))
            AskToReset(GetMsg(KEEP_SOME, {floor, start->excelData.talisman_max_cnt,
                                          start->excelData.labyrinthreward_cnt1}),
                       FURTHER_BACK);
    }

    Ref<Label> m_startNFloor, m_startNFloorDisableText;
    Ref<Button> m_startNFloorButton;
    Ref<Object> m_startNFloorDisable;

private:
    static int FloorFurtherBack() {
        return UserData::sLabyrinthData->nLabyrinthFloor - Tuning("c_labyrinth_restart_floor");
    }

    // Only the flag goes out with the request, 1 for the first floor and 0 for further back. The
    // floor named in the question is not sent.
    void AskToReset(const std::string& question, int flag) {
        // The flag is captured by value because the answer comes after this method has returned.
        // The popup closes before the request goes out, and nothing after the close uses `this`.
        Ask(this, question, [this, flag] {
            SSSceneManager::CheckSceneClose(GetObject().Name());
            NetworkManager::SendPacket_LabylinthReset(flag);
        });
    }
};

COMPONENT(ZiVuriPopup_Labyrinth_Select_Floor, MenuScene)
FIELDS(m_startNFloor, m_startNFloorDisableText, m_startNFloorButton, m_startNFloorDisable)
HANDLERS(OnClick_resetFirstFloorButton, OnClick_resetNFloorButton);
