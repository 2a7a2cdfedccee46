#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Button.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/summon/SpiritPanel.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "state/account/ScreenChoices.h"
#include "ui/choices/UITabControl.h"
#include "ui/popups/Ask.h"
#include "util/hero/SummonRules.h"
#include "util/item/StorageLimits.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using SummonRules::MOST_AT_ONCE;
using SummonRules::Summon;

static void ShowSummonMoney(const Ref<Image>& icon, int itemID) {
    if (auto item = RowOf<DataItem_Item>(itemID))
        SetUI_ImageEnabled(icon, ResManager::GetResSprite(item->excelData.icon));
}

static bool PassScrollPays(const Summon& summon, int count) {
    return summon.ID == SCROLL_DRAW_ID && count == MOST_AT_ONCE && AmountOwned(_tagITEMID::PASS_SCROLL) > 0;
}

/// A kind of summon in the list.
class SlotGachaCard : public Component {
public:
    void SetCardData(const Summon& summon) {
        m_ID = summon.ID;
        SetUI_Text(TitleText, summon.name);
        ShowSummonMoney(ResourceIcon, summon.resource1);
        SetUI_ActiveSelf(Select, m_ID == ScreenChoices::m_selectGachaID);
        bool isMoney = summon.resource1 == _tagITEMID::GEM || summon.resource1 == _tagITEMID::SILVER;
        SetUI_ActiveSelf(RedDot, (!isMoney && AmountOwned(summon.resource1) >= summon.count) ||
                                     PassScrollPays(summon, MOST_AT_ONCE));
    }

    std::function<void(int id)> m_ClickHandler;

protected:
    void OnButton() {
        if (m_ClickHandler) m_ClickHandler(m_ID);
    }

    Ref<Label> TitleText;
    Ref<Image> ResourceIcon;
    Ref<Object> Select, RedDot;

private:
    int m_ID = 0;
};

COMPONENT(SlotGachaCard, Component) FIELDS(TitleText, ResourceIcon, Select, RedDot) HANDLERS(OnButton);

/// The summons of heroes, and the pages of pieces and mixes. `ScreenChoices` says with which it begins.
class ZiVuriScreen_Gacha : public MenuScene {
protected:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnReply(this,
                {PacketProtocol::EINTERCLIENT::IC_ChoiceSpiritGachaSetHeroList,
                 PacketProtocol::EINTERCLIENT::IC_ChoiceSpiritGachaResetHeroList},
                &MenuScene::Redraw);
    }
    void Draw() override;
    void OnButtonGacha(int count);
    void OnButtonHelp();

    Ref<CardList> m_GachaScrollList;
    Ref<Button> m_GachaButton01, m_GachaButton10;
    Ref<SpiritPanel> m_SpiritGachaPanel;
    Ref<Object> m_HeroSpineBase;
    Ref<Label> m_NameText, m_StarsText, m_TicketAmount, m_CountText10, m_PriceText1, m_PriceText10;
    Ref<Image> m_TicketIcon, m_PriceIcon1, m_PriceIcon10;

private:
    void MakeGachaList();
    void UpdateGachaButton(const Summon& summon);
};

COMPONENT(ZiVuriScreen_Gacha, MenuScene)
FIELDS(m_GachaScrollList, m_GachaButton01, m_SpiritGachaPanel, m_HeroSpineBase, m_GachaButton10, m_NameText,
       m_StarsText, m_TicketAmount, m_CountText10, m_PriceText1, m_PriceText10, m_TicketIcon, m_PriceIcon1,
       m_PriceIcon10)
HANDLERS(OnButtonGacha, OnButtonHelp) NEEDS(m_GachaScrollList, m_SpiritGachaPanel);

static auto SelectedSummon() {
    return FindRowOf<DataMain_DrawStructure>(int{ScreenChoices::m_selectGachaID});
}

/// How many the second button summons.
static int ManySummons(const Summon& summon) {
    if (summon.is_tenth || summon.count < 1) return MOST_AT_ONCE;
    return std::min(MOST_AT_ONCE, AmountOwned(summon.resource1) / summon.count);
}

static std::string StarsOfSummon(const Summon& summon) {
    return GetMsg(summon.NoticeText, {summon.star_min == summon.Star_max
                                          ? Format("{0}", summon.star_min)
                                          : Format("{0}〜{1}", summon.star_min, summon.Star_max)});
}

void ZiVuriScreen_Gacha::Draw() {
    // Callers count a tab of item summons as the second.
    if (int tab = ScreenChoices::m_selectGachaTab; tab >= 0)
        GetObject().Get<UITabControl>()->OnSelectTab(std::max(tab - 1, 0));
    ScreenChoices::m_selectGachaTab = -1;
    MakeGachaList();
    if (auto summon = SelectedSummon()) UpdateGachaButton(summon->excelData);
}

void ZiVuriScreen_Gacha::MakeGachaList() {
    std::vector<Summon> summons;
    for (auto& row : DataMain_DrawStructure::Instance()->GetResEnumerator()) {
        const Summon& summon = row.excelData;
        if (SummonRules::IsHeroSummon(summon) && (!summon.prev_stage || IsStageCleared(summon.prev_stage)) &&
            (summon.always_on == 1 || (summon.always_on == 0 && AmountOwned(summon.resource1) > 0)))
            summons.push_back(summon);
    }
    if (!summons.empty() && !std::ranges::count(summons, int{ScreenChoices::m_selectGachaID}, &Summon::ID))
        ScreenChoices::m_selectGachaID = summons.front().ID;
    m_GachaScrollList->Show<SlotGachaCard>(summons, [this](SlotGachaCard& card, const Summon& summon) {
        card.SetCardData(summon);
        card.m_ClickHandler = [this](int id) {
            ScreenChoices::m_selectGachaID = id;
            Redraw();
        };
    });
}

void ZiVuriScreen_Gacha::UpdateGachaButton(const Summon& summon) {
    constexpr int OWNED = 20426, SUMMON_SO_MANY = 20769;
    int many = ManySummons(summon);
    bool byScroll = PassScrollPays(summon, many);
    SetUI_Text(m_NameText, summon.name);
    SetUI_Text(m_StarsText, StarsOfSummon(summon));
    ShowSummonMoney(m_TicketIcon, summon.resource1);
    SetUI_Text(m_TicketAmount, GetMsg(OWNED, {AmountOwned(summon.resource1)}));
    ShowSummonMoney(m_PriceIcon1, summon.resource1);
    SetUI_Text(m_PriceText1, Format("{0:#,0}", summon.count));
    bool isSpirit = summon.ID == SPIRIT_CHOICE_DRAW_ID, isReady = !isSpirit || SpiritPanel::IsConfirmed();
    SetUI_ActiveSelf(m_SpiritGachaPanel, isSpirit);
    SetUI_ActiveSelf(m_HeroSpineBase, !isSpirit);
    if (isSpirit) m_SpiritGachaPanel->Draw();
    SetUI_ActiveSelf(m_GachaButton01, isReady);
    SetUI_ActiveSelf(m_GachaButton10, isReady && many > 1);
    SetUI_Text(m_CountText10, GetMsg(SUMMON_SO_MANY, {many}));
    ShowSummonMoney(m_PriceIcon10, byScroll ? _tagITEMID::PASS_SCROLL : summon.resource1);
    SetUI_Text(m_PriceText10, Format("{0:#,0}", byScroll ? 1 : summon.count * many));
}

void ZiVuriScreen_Gacha::OnButtonGacha(int count) {
    constexpr int REALLY_SUMMON = 20551;
    auto row = SelectedSummon();
    if (CheckSceneWaitKey() || !row) return;
    const Summon& summon = row->excelData;
    if (summon.Type != 0 && !CheckGame_StageClear(Tuning("c_store_summon_open"), 1)) return;
    if (count > 1) count = ManySummons(summon);
    bool byScroll = PassScrollPays(summon, count);
    auto money = RowOf<DataItem_Item>(byScroll ? _tagITEMID::PASS_SCROLL : summon.resource1);
    if (!money) return;
    if (!byScroll) {
        if (!CanPay(summon.resource1, summon.count * count)) return;
        bool mayOverfill =
            summon.resource1 == _tagITEMID::GEM || summon.resource1 == _tagITEMID::SPIRIT_STONE;
        if (!mayOverfill && CheckMaxHeroInventory(0, count, 1)) return;
    }
    Ask(this,
        GetMsg(REALLY_SUMMON, {money->excelData.name, summon.name, count}) + "\n" + StarsOfSummon(summon),
        [id = summon.ID, count, byScroll] {
            NetworkManager::SendPacket_HeroGacha(id, count, byScroll, 0, false);
        });
}

void ZiVuriScreen_Gacha::OnButtonHelp() {
    if (!CheckSceneWaitKey())
        SSSceneManager::PopUp("ZiVuriPopup_GachaInfo", List{int{ScreenChoices::m_selectGachaID}});
}
