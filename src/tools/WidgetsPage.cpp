#include "tools/WidgetsPage.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Hierarchy.h"
#include "framework/SSSceneManager.h"
#include "framework/UILoadScene.h"
#include "framework/UIWaiter.h"
#include "framework/UiElements.h"
#include "ui/DropDownList.h"
#include "ui/LoopScrollView.h"
#include "ui/OpTypedPopupDataC.h"
#include "ui/OpTypedPopupMsg.h"
#include "ui/OpTypedPopupPrice.h"
#include "ui/OpTypedPopupResult.h"
#include "ui/SlotImageCard.h"
#include "ui/SlotPowerCard.h"
#include "ui/UIToastMsg.h"
#include "ui/UITouchEffect.h"
#include "ui/ZiVuriPopup_ChangeText.h"
#include "ui/ZiVuriPopup_InputText.h"

COMPONENT(WidgetsPage, SSController)
FIELDS(m_Told, m_Few, m_Many, m_List, m_Power, m_Picture)
HANDLERS(OnAddScreen, OnReplace, OnLoadingScreen, OnSpinner, OnMessage, OnLocked, OnPrice, OnHeadline,
         OnResult, OnToast, OnDescription, OnTexts, OnInputText, OnChangeText, OnPowerSaving, OnListCount,
         OnListRow)
NEEDS(m_Told, m_Few, m_Many, m_List);

namespace {

constexpr const char* LONG_TEXT =
    "Maerin becomes a six-star hero.\nFive heroes are used up for it and do not return.";

void PopUp(const Value& data) {
    SSSceneManager::PopUp("OpTypedPopup", data);
}

void Fill(DropDownList& list, const std::vector<std::string>& captions) {
    for (auto& caption : captions) list.Items.push_back(New<DropDownListItem>(caption));
    list.RebuildPanel();
    list.SetItemIndex(0);
}

/// A copy beside the cell itself, which is hidden.
template <class T>
Ref<T> Add(const Ref<T>& cell) {
    Ref<T> copy = UtilFunction::AddCell(cell->GetObject().Parent(), cell);
    copy->GetObject().SetActive(true);
    return copy;
}

}  // namespace

void WidgetsPage::OnCreate() {
    SSController::OnCreate();
    Fill(*m_Few, {"Newest first", "Oldest first"});
    std::vector<std::string> many;
    for (int i = 1; i <= 20; ++i) many.push_back(Format("Choice {0}", i));
    Fill(*m_Many, many);
    for (auto& list : {m_Few, m_Many})
        list->OnSelectionChanged.Add(
            Safe([this, list](int) { Tell("Chosen: " + list->SelectedItem()->Caption()); }));
    m_List->Setup(10'000);
    ShowPowers();
    ShowPictures();
}

void WidgetsPage::ShowPowers() {
    std::vector<Ptr<SlotPowerShowData>> powers;
    for (int index : {1, 2, 3, 1}) powers.push_back(New<SlotPowerShowData>(index));
    powers[0]->skillLevel = 3;
    powers[1]->remainTurn = 2;
    powers[2]->cooltime = 0.6f;
    powers[3]->isCardDisable = true;
    powers.push_back(nullptr);  // an empty card
    for (auto& power : powers) Add(m_Power)->SetCardData(power);
}

void WidgetsPage::ShowPictures() {
    const char* const names[] = {"Item_Banner", "Item_Buckler", "Item_Sword", "Item_Statue", "Item_Altar"};
    for (const char* name : names) {
        auto data = New<SlotImageCard::ImageShowData>();
        data->slotSeqNo = static_cast<int>(m_pictures.size());
        data->strIconName = name;
        data->SetCheck(data->slotSeqNo == 0);
        data->SetDisable(data->slotSeqNo > 3);
        data->strLockLevel = "Guild level 5";
        data->slotClickHandler = Safe([this](SlotImageCard::ImageShowData& chosen) {
            for (auto& picture : m_pictures) picture->SetSelect(picture.Get() == &chosen);
        });
        Add(m_Picture)->SetCardData(data);
        m_pictures.push_back(data);
    }
}

void WidgetsPage::Tell(const std::string& what) {
    m_Told->SetText(what);
}

// Screens

void WidgetsPage::OnAddScreen(int number) {
    SSSceneManager::AddScreen(Format("SampleScreen_{0}", number));
}
void WidgetsPage::OnReplace() {
    SSSceneManager::Screen("SampleScreen_1");
}
void WidgetsPage::OnLoadingScreen() {
    UILoadScene::ShowWaiter("SampleScreen_2", "Loading …");
    SSSceneManager::AddScreen("SampleScreen_2");
}
void WidgetsPage::OnSpinner() {
    UIWaiter::ShowWaiter(true, "WidgetsPage", "Waiting for a reply that never comes …");
}

// Popups

void WidgetsPage::OnMessage(int style) {
    auto answer = [this](const char* text) {
        return Safe([this, text](OpTypedPopupData& data) {
            Tell(text);
            data.ClosePopup();
        });
    };
    PopUp(New<OpTypedPopupMsg>(static_cast<OpTypedPopupMsg::PopupStyle>(style), LONG_TEXT, answer("Yes"),
                               answer("No")));
}

void WidgetsPage::OnLocked() {
    PopUp(List{New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "For three seconds this can't be answered."),
               3.f});
}

void WidgetsPage::OnPrice(int sprite) {
    auto pay = [this](OpTypedPopupData& data) {
        Tell("Paid");
        data.ClosePopup();
    };
    PopUp(New<OpTypedPopupPrice>(OpTypedPopupPrice::YesNo, LONG_TEXT,
                                 static_cast<OpTypedPopup::SpriteType>(sprite), "60,000", Safe(pay),
                                 "Raise the grade"));
}

void WidgetsPage::OnHeadline(int style) {
    PopUp(New<OpTypedPopupDataC>(static_cast<OpTypedPopupDataC::PopupStyle>(style), "A gift from Ravenhold",
                                 LONG_TEXT, OpTypedPopup::Cash, "It lies in your mailbox for seven days."));
}

void WidgetsPage::OnResult(int stars) {
    PopUp(New<OpTypedPopupResult>(stars, Safe([](OpTypedPopupData& data) { data.ClosePopup(); })));
}

void WidgetsPage::OnToast(const std::string& text) {
    UIToastMsg::ShowToolTip(text);
}

// Texts

void WidgetsPage::OnDescription() {
    std::string text;
    for (int i = 1; i <= 12; ++i)
        text += Format(
            "{0}. The gate holds until dawn. Choose your company well: who stands in front takes the "
            "blows, and who stands behind them heals.\n\n",
            i);
    SSSceneManager::PopUp("ZiVuriPopup_Desc", List{"How battles work", text});
}

void WidgetsPage::OnTexts() {
    List rows;
    for (int i = 1; i <= 20; ++i) rows.push_back(Format("Quest {0}: defeat {1} wolves", i, i * 5));
    SSSceneManager::PopUp("ZiVuriPopup_DescEx", List{"Open quests", rows});
}

void WidgetsPage::OnInputText() {
    auto param = New<ZiVuriPopup_InputText::stParamData>();
    param->strTitle = "Coupon";
    param->strDesc = "Type the code as it stands on the card.";
    param->isPasteButton = true;
    param->callbackHandler = Safe([this](const std::string& text) { Tell("Typed: " + text); });
    SSSceneManager::PopUp("ZiVuriPopup_InputText", param);
}

void WidgetsPage::OnChangeText() {
    auto param = New<ZiVuriPopup_ChangeText::stParamData>();
    param->strTitleName = "Name of the team";
    param->strDefalutName = "Up to 14 letters";
    param->strButtonText = "Change";
    param->callbackChangeTextHandler = Safe([this](const std::string& text, auto&) {
        Tell("Renamed: " + text);
        SSSceneManager::CheckSceneClose("ZiVuriPopup_ChangeText", false);
    });
    SSSceneManager::PopUp("ZiVuriPopup_ChangeText", param);
}

void WidgetsPage::OnPowerSaving() {
    UITouchEffect::SetBlackScreen(true, false);
}

// Lists

void WidgetsPage::OnListCount(int count) {
    m_List->Setup(count);
}
void WidgetsPage::OnListRow(int row) {
    m_List->SetMoveIndexRow(row, true);
}
