/*
 * Lets the player mark one slot and hands its number to the callback that came with the data. A
 * tap only stores the slot and asks for a redraw; drawing then lights the matching mark and
 * enables the OK button. OK passes the slot on before it closes the popup, and closing in another
 * way reports nothing from here. Slot 0 stands for no choice yet.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/values/Callback.h"
#include "menus/shared/MenuScene.h"

/// The player chooses the slot of a rune. Opened with List{CallbackValue<int>}.
class ZiVuriPopup_SelectRuneSlot : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClick_Toggle(int slot);
    void OnButtonOk();

    std::vector<Ref<Object>> m_SelectList;  // a mark for each slot
    Ref<Button> m_OkButton;

private:
    Ptr<CallbackValue<int>> m_CallbackHandler;
    int m_slot = 0;
};

COMPONENT(ZiVuriPopup_SelectRuneSlot, MenuScene)
FIELDS(m_SelectList, m_OkButton) HANDLERS(OnClick_Toggle, OnButtonOk);

void ZiVuriPopup_SelectRuneSlot::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_CallbackHandler = Param<Ptr<CallbackValue<int>>>(data, 0);
    m_slot = 0;
}

void ZiVuriPopup_SelectRuneSlot::Draw() {
    // Slots count from 1, so the third mark lights when `m_slot` is 3, and none does while it is
    // 0.
    for (int slot = 1; auto& mark : m_SelectList) mark->SetActive(slot++ == m_slot);
    UtilFunction::SetUI_ButtonInteractable(m_OkButton, m_slot > 0);
}

void ZiVuriPopup_SelectRuneSlot::OnClick_Toggle(int slot) {
    m_slot = slot;
    Redraw();
}

void ZiVuriPopup_SelectRuneSlot::OnButtonOk() {
    if (m_slot < 1 || CheckSceneWaitKey()) return;
    if (m_CallbackHandler) m_CallbackHandler->call(m_slot);
    Close();
}
