/*
 * Fills a tab with samples of drop-down lists, power cards and picture cards, each in a different
 * state. Everything is built once in OnCreate; afterwards only the handlers act. The picture data
 * stay in m_pictures, because choosing one has to change the others too.
 */
#include "tools/ChoicesTab.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "ui/cards/SlotImageCard.h"
#include "ui/cards/SlotPowerCard.h"
#include "ui/choices/DropDownList.h"
#include "ui/effects/UIScreenSlider.h"

COMPONENT(ChoicesTab, WidgetsTab)
FIELDS(m_Few, m_Many, m_Power, m_Picture, m_Slider)
HANDLERS(OnSlide)
NEEDS(m_Few, m_Many, m_Power, m_Picture, m_Slider);

void ChoicesTab::OnCreate() {
    ShowDropDowns();
    ShowPowers();
    ShowPictures();
}

void ChoicesTab::ShowDropDowns() {
    m_Few->Items = {New<DropDownListItem>("Coins", "", ResManager::GetResSprite("Item_Coins")),
                    New<DropDownListItem>("Crystals", "", ResManager::GetResSprite("Item_Crystal"))};
    for (int i = 1; i <= 20; ++i) m_Many->Items.push_back(New<DropDownListItem>(Format("Choice {0}", i)));
    // The items must be in place before the panel is rebuilt. The handler is added last, so
    // setting the first item doesn't report a choice. It captures its own list, since both share
    // this code.
    for (auto& list : {m_Few, m_Many}) {
        list->RebuildPanel();
        list->SetItemIndex(0);
        list->OnSelectionChanged.Add(Safe([this, list](int) { Say(list->SelectedItem()->Caption()); }));
    }
}

void ChoicesTab::ShowPowers() {
    std::vector<Ptr<SlotPowerShowData>> powers;
    // Power 1 comes twice, as two separate data objects: the first gets a skill level, the last is
    // disabled, and neither affects the other.
    for (int index : {1, 2, 3, 1}) powers.push_back(New<SlotPowerShowData>(index));
    powers[0]->skillLevel = 3;
    powers[1]->remainTurn = 2;
    powers[2]->cooltime = 0.6f;
    powers[3]->isCardDisable = true;
    powers.push_back(nullptr);  // an empty card
    for (auto& power : powers) Show(m_Power)->SetCardData(power);
}

void ChoicesTab::ShowPictures() {
    auto choose = Safe([this](SlotImageShowData& chosen) {
        // Compares addresses, so just the clicked picture ends up selected. The vector is read at
        // the time of the click and thus includes pictures added after this handler was made.
        for (auto& picture : m_pictures) picture->SetSelect(picture.Get() == &chosen);
    });
    for (const char* name : {"Item_Banner", "Item_Buckler", "Item_Sword", "Item_Statue", "Item_BowElven",
                             "Item_Anvil", "Item_Flower", "Item_Altar"}) {
        auto data = New<SlotImageShowData>();
        // Taken before the push_back, so the numbers run from 0 to 7.
        data->slotSeqNo = static_cast<int>(m_pictures.size());
        data->strIconName = name;
        data->strLockLevel = "Guild level 5";
        data->slotClickHandler = choose;
        Show(m_Picture)->SetCardData(data);
        m_pictures.push_back(data);
    }
    m_pictures.front()->SetCheck(true);
    m_pictures.back()->SetDisable(true);
}

void ChoicesTab::OnSlide(bool in) {
    in ? m_Slider->SlideIn() : m_Slider->SlideOut();
}
