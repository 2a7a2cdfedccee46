/*
 * Lets the player pick a rune set and, if the opener wants one, a slot, then reports the choice
 * through one of two callbacks. The chosen set lives in the panel from the first tap to the
 * report. OK either opens the slot popup, whose answer comes back to
 * CallbackHandlerSelectRuneSlot, or calls that method at once with slot 0, so both ways end in the
 * same place.
 */
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/runes/choice/RuneSetChoice.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/runes/RuneSetMark.h"

using namespace UtilFunction;

/// The player chooses a set of runes. Opened with List{title, text, CallbackValue<int> for the set, a
/// `RuneSetChoice::Stock`, asks for a slot (above 0), CallbackValue<int, int> for set and slot}; the last
/// three may be missing. The second callback goes before the first.
class ZiVuriPopup_SelectRuneType : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonOk();

    Ref<RuneSetChoice> m_Panel;
    Ref<Label> m_TitleText, m_DescText;
    Ref<Button> m_OkButton;

private:
    void CallbackHandlerSelectRuneSlot(int slot);

    Ptr<CallbackValue<int>> m_CallbackHandler;
    Ptr<CallbackValue<int, int>> m_ProductionCallbackHandler;
    // `m_nRuneType` holds the stock that the panel is told to show, not the chosen set.
    // `m_nSlotIndex` is tested only for being above 0; its value is not passed on.
    int m_nRuneType = 0, m_nSlotIndex = 0;
};

COMPONENT(ZiVuriPopup_SelectRuneType, MenuScene)
FIELDS(m_Panel, m_TitleText, m_DescText, m_OkButton) HANDLERS(OnButtonOk) NEEDS(m_Panel);

void ZiVuriPopup_SelectRuneType::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    SetUI_Text(m_TitleText, Param<std::string>(data, 0));
    SetUI_Text(m_DescText, Param<std::string>(data, 1));
    m_CallbackHandler = Param<Ptr<CallbackValue<int>>>(data, 2);
    m_nRuneType = Param(data, 3, 0);
    m_nSlotIndex = Param(data, 4, 0);
    m_ProductionCallbackHandler = Param<Ptr<CallbackValue<int, int>>>(data, 5);
    m_Panel->chosen = 0;
}

void ZiVuriPopup_SelectRuneType::Draw() {
    m_Panel->Show(m_nRuneType);
    // When the lookup finds no set, the text that the opener gave stays in place.
    if (RuneSet set = RowOf<DataItem_Item_SetData>(m_Panel->chosen))
        SetUI_Text(m_DescText, RuneSetBonusText(set));
    SetUI_ButtonInteractable(m_OkButton, m_Panel->chosen > 0);
}

void ZiVuriPopup_SelectRuneType::OnButtonOk() {
    if (m_Panel->chosen < 1 || CheckSceneWaitKey()) return;
    // A slot is asked for only when the callback that can take it is there. This popup stays open
    // meanwhile, so the set is still at hand when the slot arrives.
    if (m_ProductionCallbackHandler && m_nSlotIndex > 0)
        return SSSceneManager::PopUp(
            "ZiVuriPopup_SelectRuneSlot",
            List{CallbackOf<int>(Safe([this](int slot) { CallbackHandlerSelectRuneSlot(slot); }))});
    CallbackHandlerSelectRuneSlot(0);
}

void ZiVuriPopup_SelectRuneType::CallbackHandlerSelectRuneSlot(int slot) {
    // One callback at most is called: set 5 with slot 3 gives (5, 3) here, while the other one
    // gets just 5.
    if (m_ProductionCallbackHandler)
        m_ProductionCallbackHandler->call(m_Panel->chosen, slot);
    else if (m_CallbackHandler)
        m_CallbackHandler->call(m_Panel->chosen);
    Close();
}
