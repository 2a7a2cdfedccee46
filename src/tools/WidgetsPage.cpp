#include "tools/WidgetsPage.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Button.h"
#include "engine/screen/Label.h"
#include "engine/screen/Toggle.h"
#include "framework/Hierarchy.h"
#include "framework/SSSceneManager.h"
#include "framework/UiElements.h"
#include "net/requests/Common.h"
#include "tools/PopupSamples.h"
#include "ui/DropDownList.h"
#include "ui/LoopScrollView.h"
#include "ui/SlotImageCard.h"
#include "ui/SlotPowerCard.h"
#include "ui/UIBlind.h"
#include "ui/UIScreenSlider.h"
#include "ui/UIToastMsg.h"
#include "ui/UITouchEffect.h"

COMPONENT(WidgetsPage, SSController)
FIELDS(m_Tabs, m_Answer, m_PopupButton, m_OtherPopups, m_Few, m_Many, m_Power, m_Picture, m_Slider, m_List,
       m_Banner, m_Cards, m_Blind)
HANDLERS(OnPage, OnServer, OnToast, OnPowerSaving, OnSlide, OnListCount, OnListRow)
NEEDS(m_Tabs, m_Answer, m_PopupButton, m_OtherPopups, m_Few, m_Many, m_Power, m_Picture, m_Slider, m_List,
      m_Banner, m_Cards, m_Blind);

/// A copy of a cell that is hidden itself; without a parent it stands beside it.
template <class T>
static Ref<T> Add(const Ref<T>& cell, Ref<Object> parent = {}) {
    Ref<T> copy = UtilFunction::AddChild(parent ? parent : cell->GetObject().Parent(), cell);
    copy->GetObject().SetActive(true);
    return copy;
}

void WidgetsPage::OnCreate() {
    SSController::OnCreate();
    ShowPopups();
    ShowChoices();
    ShowPowers();
    ShowPictures();
    ShowLists();
}

void WidgetsPage::OnEnable() {
    SSController::OnEnable();
    Listen(UtilEventManager::checkPacketResponse, &WidgetsPage::OnReply);
}

void WidgetsPage::OnKeyBack() {
    if (SSSceneManager::GetScreenCount() > 1) SSController::OnKeyBack();  // else there is nowhere to go
}

int WidgetsPage::PageCount() const {
    return m_Tabs->ChildCount();
}

std::string WidgetsPage::ShowPage(int page) {
    m_Tabs->Child(page)->Get<Toggle>()->SetOn(true);
    return m_Tabs->Child(page)->Name();
}

void WidgetsPage::OnPage(const std::string& scene) {
    SSSceneManager::AddScreen(scene);
}

/// Any request would do; this one changes nothing that is seen.
void WidgetsPage::OnServer() {
    m_Answer->SetText("Asking the server");
    NetworkManager::SendPacket_ChatUserBlock(1, 0);
}
void WidgetsPage::OnReply(PacketProtocol::EINTERCLIENT, int nResult, const List&) {
    m_Answer->SetText(nResult ? Format("The server refused: {0}", nResult) : "The server has answered");
}

// What comes over the page

/// Each stands in the panel that bears the name of its scene, or in that of the others.
void WidgetsPage::ShowPopups() {
    auto answered = Safe([this](const std::string& what) { m_Answer->SetText(what); });
    for (auto& sample : PopupSamples(answered)) {
        Ref<Object> panel = GetObject().Find(sample.scene);
        Ref<Button> button = Add(m_PopupButton, panel ? panel : m_OtherPopups);
        button->GetObject().SetName(sample.name);
        UtilFunction::SetUI_ButtonText(button, sample.name);
        button->click.Add([sample] { SSSceneManager::PopUp(sample.scene, sample.data); });
    }
}

void WidgetsPage::OnToast(const std::string& text) {
    UIToastMsg::ShowToolTip(text);
}

void WidgetsPage::OnPowerSaving() {
    UITouchEffect::SetBlackScreen(true, false);
}

// What stands on it

void WidgetsPage::ShowChoices() {
    for (const char* coin : {"Coins", "Crystal"})
        m_Few->Items.push_back(
            New<DropDownListItem>(coin, coin, ResManager::GetResSprite(Format("Item_{0}", coin))));
    for (int i = 1; i <= 20; ++i) m_Many->Items.push_back(New<DropDownListItem>(Format("Choice {0}", i)));
    for (auto& list : {m_Few, m_Many}) {
        list->RebuildPanel();
        list->SetItemIndex(0);
        list->OnSelectionChanged.Add(
            Safe([this, list](int) { m_Answer->SetText(list->SelectedItem()->Caption()); }));
    }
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
    auto choose = Safe([this](SlotImageShowData& chosen) {
        for (auto& picture : m_pictures) picture->SetSelect(picture.Get() == &chosen);
    });
    for (const char* name : {"Item_Banner", "Item_Buckler", "Item_Sword", "Item_Statue", "Item_BowElven",
                             "Item_Anvil", "Item_Flower", "Item_Altar"}) {
        auto data = New<SlotImageShowData>();
        data->slotSeqNo = static_cast<int>(m_pictures.size());
        data->strIconName = name;
        data->strLockLevel = "Guild level 5";
        data->slotClickHandler = choose;
        data->SetCheck(data->slotSeqNo == 0);
        data->SetDisable(data->slotSeqNo == 7);
        Add(m_Picture)->SetCardData(data);
        m_pictures.push_back(data);
    }
}

void WidgetsPage::OnSlide(bool in) {
    in ? m_Slider->SlideIn() : m_Slider->SlideOut();
}

void WidgetsPage::ShowLists() {
    LoopScrollView::SkipItem banner;
    banner.index = 3;
    banner.object = m_Banner;
    m_List->listSkip = {banner};
    m_List->Setup(10'000);
    m_Cards->Setup(10'000);
}

void WidgetsPage::OnListCount(int count) {
    m_Blind->SetBlind();
    m_List->Setup(count);
    m_Blind->FadeOutBlind();
}
void WidgetsPage::OnListRow(int row) {
    m_List->SetMoveIndexRow(row, true);
}
