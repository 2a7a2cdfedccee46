#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shop/SlotShopCard.h"
#include "state/UserData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/PreLocalStatus.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A bonus that the player holds, or one of an event that runs or is announced.
class SlotBuffEventCard : public Card {
public:
    void SetCardData(const Ptr<GMEventData>& buff) {
        m_sGMEventData = buff;
        MarkDue();
    }

protected:
    void Draw() override;
    void OnBuyButton();

    Ref<Image> Icon;
    Ref<Label> TitleText, DescText, StateText;
    Ref<Countdown> RemainTimeText;
    Ref<Object> ActivePanel, BuyButton;

private:
    Ptr<GMEventData> m_sGMEventData;
};

COMPONENT(SlotBuffEventCard, Card)
FIELDS(Icon, TitleText, DescText, StateText, RemainTimeText, ActivePanel, BuyButton)
HANDLERS(OnBuyButton) NEEDS(RemainTimeText);

/// The product that gives it; 0 when none is sold.
static int ProductOfBuff(const GMEventData& buff) {
    constexpr int BOOSTER = 3, FREE_REMOVAL = 1070;
    int product = buff.Type() == _tagGMEVENT_TYPE::EXP_BOOSTER         ? BOOSTER
                  : buff.Type() == _tagGMEVENT_TYPE::RUNE_UNEQUIP_FREE ? FREE_REMOVAL
                                                                       : 0;
    return product > 0 && RowOf<DataItem_shop>(product) ? product : 0;
}

void SlotBuffEventCard::Draw() {
    constexpr int UNCHANGED_PERCENT = 100, TIME_LEFT = 20692, BEGINS_IN = 21242, HELD = 22675;
    const GMEventData& buff = *m_sGMEventData;
    auto& row = buff.sBuffBase->excelData;
    SetUI_ImageEnabled(Icon, ResManager::GetResSprite(row.Icon));
    SetUI_Text(TitleText, GetMsg(row.Title));
    SetUI_Text(DescText, GetMsg(row.Title_desc, {std::abs(buff.nValue1 - UNCHANGED_PERCENT)}));

    int now = GetNowGmTimeSecond();
    bool isAhead = now < buff.nStartDate, isTimed = now < buff.nEndDate;
    bool isStock = buff.nIndex == 0 && !isTimed && buff.nValue4 > 0;
    SetUI_ActiveSelf(ActivePanel, isStock || buff.isActive());
    SetUI_ActiveSelf(BuyButton, !isTimed && ProductOfBuff(buff) > 0);
    SetUI_Text(StateText, isStock   ? GetMsg(HELD, {buff.nValue4})
                          : isTimed ? GetMsg(isAhead ? BEGINS_IN : TIME_LEFT)
                                    : "");
    if (isTimed)
        RemainTimeText->Until(isAhead ? buff.nStartDate : buff.nEndDate, Safe([this] { MarkDue(); }));
    else
        RemainTimeText->Stop();
}

void SlotBuffEventCard::OnBuyButton() {
    SSSceneManager::PopUp("ZiVuriPopup_ItemBuy",
                          List{OfferOf(ProductOfBuff(*m_sGMEventData)), true, "ZiVuriPopup_BuffEvent"});
}

/// All bonuses: the player's own, then the events that run, then those to come.
class ZiVuriPopup_BuffEvent : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_ItemBuy, &MenuScene::Redraw);
    }

protected:
    void Draw() override;

    Ref<CardList> m_List;
};

COMPONENT(ZiVuriPopup_BuffEvent, MenuScene) FIELDS(m_List) NEEDS(m_List);

static std::vector<Ptr<GMEventData>> BuffsToList() {
    constexpr int HELD_KINDS[] = {999,    997,    800,    900400, 900410, 900420, 900502, 900500,
                                  900501, 906040, 906041, 906050, 906051, 906060, 906061, 906070,
                                  906000, 906001, 906010, 906011, 906020, 906021, 906030, 906031};
    GMEventDatas& schedule = *UserData::lGMEventDatas;
    std::vector<Ptr<GMEventData>> buffs;
    for (int kind : HELD_KINDS) {
        bool isDescribed = false;
        for (auto& row : DataMain_EventBuff::Instance()->GetResEnumerator())
            isDescribed |= row.excelData.Index == kind;
        if (!isDescribed) continue;
        auto asked = New<GMEventData>();
        asked->nType = kind;
        auto buff = schedule.GetBuffEventData(asked);
        if (!buff || !buff->sBuffBase) continue;
        if (asked->Type() == _tagGMEVENT_TYPE::EXP_BOOSTER || GetRemainTime(buff->nEndDate) > 0 ||
            buff->nValue4 > 0)
            buffs.push_back(buff);
    }
    auto held = std::ssize(buffs);
    for (auto& event : schedule.Datas)
        if (auto buff = schedule.GetBuffEventData(event); buff && buff->sBuffBase) buffs.push_back(buff);
    auto rank = [](const Ptr<GMEventData>& buff) {
        return buff->isActive() ? std::pair{0, buff->nEndDate} : std::pair{1, buff->nStartDate};
    };
    std::stable_sort(buffs.begin() + held, buffs.end(), [&](auto& a, auto& b) { return rank(a) < rank(b); });
    return buffs;
}

void ZiVuriPopup_BuffEvent::Draw() {
    auto buffs = BuffsToList();
    auto& seen = PreLocalStatus::g_SelectStageInfo->lGMEventIndicator;
    for (auto& buff : buffs)
        if (!std::ranges::count(seen, buff->nIndex)) seen.push_back(buff->nIndex);
    SaveJsonListInt(GameUserData::Setting::UserPrefs_GMEventIndicator(), seen);
    m_List->Show<SlotBuffEventCard>(buffs, &SlotBuffEventCard::SetCardData);
}
