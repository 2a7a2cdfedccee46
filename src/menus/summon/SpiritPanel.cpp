#include "menus/summon/SpiritPanel.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/items/ZiVuriPopup_ItemHeroSelect.h"
#include "menus/shared/Prices.h"
#include "menus/summon/SlotSpiritChoiceCard.h"
#include "net/requests/shop/Summons.h"
#include "state/shop/ShopStore.h"
#include "util/hero/SummonRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using SummonRules::Spirits;

static constexpr int FIVE_STAR_SPIRITS = Spirits::LIGHT_DARK_STAR5 + Spirits::WATER_FIRE_TREE_STAR5;

static void ShowSpirits(const std::vector<Ref<SlotSpiritChoiceCard>>& slots, const Spirits& choice) {
    for (int i = 0; i < std::ssize(slots); ++i) {
        int stars = i < FIVE_STAR_SPIRITS ? 5 : 4, place = stars == 5 ? i : i - FIVE_STAR_SPIRITS;
        auto heroes = choice.GetHeroIDListByLD(place == 0, stars);
        slots[i]->SetCardDataNull(i);
        slots[i]->SetSlotUI(place == 0, stars);
        if (int inGroup = std::max(place - 1, 0); inGroup < std::ssize(heroes))
            slots[i]->SetCardData(heroes[inGroup]);
    }
}

/// The chosen heroes once more, to confirm the choice or to give it up. Opened with its `PopupType`.
class ZiVuriPopup_SpiritGachaList : public MenuScene {
public:
    enum class PopupType { Select, Reset };

    void OnSet(const Value& data) override {
        using enum PacketProtocol::EINTERCLIENT;
        MenuScene::OnSet(data);
        m_resets = Param(data, 0, PopupType::Select) == PopupType::Reset;
        OnReply(this, {IC_ChoiceSpiritGachaSetHeroList, IC_ChoiceSpiritGachaResetHeroList},
                &MenuScene::Close);
    }

protected:
    void Draw() override {
        constexpr int CONFIRM = 25076, ABOUT_CONFIRMING = 25077, RESET = 25078, ABOUT_RESETTING = 25079;
        ShowSpirits(m_slots, *UserData::sTempHeroDrawChoiceSpiritGachaData);
        SetUI_Text(m_title, GetMsg(m_resets ? RESET : CONFIRM));
        SetUI_Text(m_desc, GetMsg(m_resets ? ABOUT_RESETTING : ABOUT_CONFIRMING));
        SetUI_ActiveSelf(m_resetObj, m_resets);
        SetUI_Text(m_resetCost, Format("{0:#,0}", Cost()));
    }
    void OnButton_Confirm() {
        if (CheckSceneWaitKey()) return;
        if (!m_resets)
            NetworkManager::SendPacket_ChoiceSpiritGachaSetHeroList(
                SPIRIT_CHOICE_DRAW_ID, UserData::sTempHeroDrawChoiceSpiritGachaData->strHeroIDList);
        else if (CanPay(_tagITEMID::GEM, Cost()))
            NetworkManager::SendPacket_ChoiceSpiritGachaResetHeroList(SPIRIT_CHOICE_DRAW_ID);
    }

    std::vector<Ref<SlotSpiritChoiceCard>> m_slots;
    Ref<Label> m_title, m_desc, m_resetCost;
    Ref<Object> m_resetObj;

private:
    static int Cost() {
        return SummonRules::ResetCost(*UserData::sHeroDrawChoiceSpiritGachaData, GetNowGmTimeSecond());
    }

    bool m_resets = false;
};

COMPONENT(ZiVuriPopup_SpiritGachaList, MenuScene)
FIELDS(m_slots, m_title, m_desc, m_resetCost, m_resetObj) HANDLERS(OnButton_Confirm);

COMPONENT(SpiritPanel, Component)
FIELDS(m_slots, m_choose, m_reset) HANDLERS(OnButtonSpiritSelectHeroButton, OnClickSpiritResetButton);

static void OpenSpiritList(ZiVuriPopup_SpiritGachaList::PopupType type) {
    SSSceneManager::PopUp("ZiVuriPopup_SpiritGachaList", List{type});
}

bool SpiritPanel::IsConfirmed() {
    return SummonRules::IsComplete(*UserData::sHeroDrawChoiceSpiritGachaData);
}

void SpiritPanel::Draw() {
    Spirits& working = *UserData::sTempHeroDrawChoiceSpiritGachaData;
    working.SetNewHeroIDStr(IsConfirmed() ? UserData::sHeroDrawChoiceSpiritGachaData->strHeroIDList
                                          : UserPrefs::PreGetString(CHOSEN_SPIRITS_KEY));
    ShowSpirits(m_slots, working);
    for (auto& slot : m_slots)
        slot->slotClickHandler = [this](auto&, int index) { OnClickSpiritHeroSlot(index); };
    SetUI_ActiveSelf(m_choose, !IsConfirmed());
    SetUI_ActiveSelf(m_reset, IsConfirmed());
}

void SpiritPanel::OnClickSpiritHeroSlot(int index) {
    if (IsConfirmed()) return;
    auto closed = [this](SSController&) {
        Draw();
        if (SummonRules::IsComplete(*UserData::sTempHeroDrawChoiceSpiritGachaData))
            OpenSpiritList(ZiVuriPopup_SpiritGachaList::PopupType::Select);
    };
    SSSceneManager::PopUp("ZiVuriPopup_ItemHeroSelect",
                          List{int{ZiVuriPopup_ItemHeroSelect::GachaHeroSelect}, Value(), Value(),
                               SPIRIT_CHOICE_DRAW_ID, index < FIVE_STAR_SPIRITS ? 5 : 4, index},
                          {}, Safe(closed));
}

void SpiritPanel::OnButtonSpiritSelectHeroButton() {
    const Spirits& working = *UserData::sTempHeroDrawChoiceSpiritGachaData;
    auto fiveStars =
        std::ssize(working.GetHeroIDListByLD(true, 5)) + std::ssize(working.GetHeroIDListByLD(false, 5));
    OnClickSpiritHeroSlot(fiveStars == FIVE_STAR_SPIRITS ? FIVE_STAR_SPIRITS : 0);
}

void SpiritPanel::OnClickSpiritResetButton() {
    OpenSpiritList(ZiVuriPopup_SpiritGachaList::PopupType::Reset);
}
