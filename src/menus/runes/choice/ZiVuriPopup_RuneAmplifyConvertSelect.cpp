/*
 * Keeps the choice in two numbers, the set in m_Sets and the gem in m_number, and draws both lists
 * from them. Choosing goes through Choose, which stores the gem's number and redraws; a change of
 * set passes 0, because a number from the old set would point to a different gem in the new one.
 * OK sends the item, the set and the number, and not the id of the gem.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/choice/RuneSetChoice.h"
#include "menus/runes/gems/RuneWorkCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/runes/RuneSetMark.h"
#include "net/requests/item/ItemUse.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Turns an item into the gem that the player chooses: first its set, then its option. Opened with List{one
/// of the item, the `RuneSetChoice::Stock` of its kind of gems}.
class ZiVuriPopup_RuneAmplifyConvertSelect : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClick_ToggleRuneType() { Choose(0); }
    void OnButtonOK();

    Ref<RuneSetChoice> m_Sets;
    Ref<CardList> m_Gems;
    Ref<Label> m_DescText;
    Ref<Button> m_OkButton;

private:
    std::vector<Ptr<ItemShowData>> GemsOfSet() const;
    void Choose(int number);

    Ptr<InventoryData> m_sInventoryData;
    int nRuneNum = 0;
    int m_number = 0;  // of the chosen gem within its set, from 1
};

COMPONENT(ZiVuriPopup_RuneAmplifyConvertSelect, MenuScene)
FIELDS(m_Sets, m_Gems, m_DescText, m_OkButton)
HANDLERS(OnClick_ToggleRuneType, OnButtonOK) NEEDS(m_Sets, m_Gems);

void ZiVuriPopup_RuneAmplifyConvertSelect::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_sInventoryData = Param<Ptr<InventoryData>>(data, 0);
    nRuneNum = Param(data, 1, 0);
    // Both are cleared together, so the popup opens without a set, with an empty list of gems.
    m_Sets->chosen = m_number = 0;
}

/// Each with its number in `slotSeqNo`. Their ids follow the one of their set, and may have gaps.
std::vector<Ptr<ItemShowData>> ZiVuriPopup_RuneAmplifyConvertSelect::GemsOfSet() const {
    constexpr int NEXT_SET = 100, MOST_GEMS = 7;
    std::vector<Ptr<ItemShowData>> gems;
    auto box = m_sInventoryData ? RowOf<DataItem_Item>(m_sInventoryData->ItemID) : nullptr;
    // No set chosen, a missing item or an item with another effect all give an empty list.
    if (!box || m_Sets->chosen < 1 || box->excelData.system_efx != "Cash_rune_amplify_convert_select")
        return gems;
    // With a first parameter of 1000 and set 3, the set's own id is 1300 and its gems are sought
    // from 1301 to 1307. Without a row for 1300, none are listed.
    int ofSet = box->excelData.system_efx_param1 + m_Sets->chosen * NEXT_SET;
    if (!FindRowOf<DataItem_Item>(ofSet)) return gems;
    // A gap does not shift the numbers: if 1302 is missing, the gem 1303 is still number 3, as the
    // request needs it.
    for (int number = 1; number <= MOST_GEMS; ++number)
        if (auto gem = FindRowOf<DataItem_Item>(ofSet + number))
            gems.emplace_back(New<ItemShowData>(gem))->slotSeqNo = number;
    return gems;
}

void ZiVuriPopup_RuneAmplifyConvertSelect::Draw() {
    constexpr int CHOOSE_A_SET = 21797;
    RuneSet set = RowOf<DataItem_Item_SetData>(m_Sets->chosen);
    m_Sets->Show(nRuneNum);
    // Until a set is chosen, the place of its bonus holds the request to choose one.
    SetUI_Text(m_DescText, set ? RuneSetBonusText(set) : GetMsg(CHOOSE_A_SET));
    m_Gems->Show<RuneWorkCard>(GemsOfSet(), [this](RuneWorkCard& card, auto& gem) {
        int number = gem->slotSeqNo;
        card.SetCardData(gem, number == m_number, Safe([this, number] { Choose(number); }));
    });
    SetUI_ButtonInteractable(m_OkButton, m_number > 0);
}

void ZiVuriPopup_RuneAmplifyConvertSelect::Choose(int number) {
    m_number = number;
    Redraw();
}

void ZiVuriPopup_RuneAmplifyConvertSelect::OnButtonOK() {
    constexpr int CHOOSE_ONE_FIRST = 21295;
    // The handler checks for itself and does not rely on Draw having disabled the button.
    if (m_number < 1) return UIToastMsg::ShowToolTip(GetMsg(CHOOSE_ONE_FIRST));
    // Comes after the check of the choice, so the hint appears in either case. If it holds,
    // nothing is sent and the popup stays open.
    if (CheckSceneWaitKey()) return;
    NetworkManager::SendPacket_ItemUseRuneWorkSelect(m_sInventoryData, m_Sets->chosen, m_number);
    Close();
}
