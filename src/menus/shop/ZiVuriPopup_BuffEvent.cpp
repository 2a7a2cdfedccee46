/*
 * Lists the bonuses that ListBuffs returns and keeps the time on their cards running. The popup's
 * Draw first notes the listed records as seen and then fills the cards; a card renews its own
 * texts in OnUpdate when the second changes, through DrawEvent or DrawHeld depending on the
 * source. A subscription that runs out calls ranOut, which redraws the popup and so fetches the
 * list again.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shop/BuffList.h"
#include "menus/shop/SlotShopCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// One bonus, with the time that it lasts or is still to wait.
class SlotBuffEventCard : public Component {
public:
    void SetCardData(const ListedBuff& buff);
    void OnUpdate() override;

    std::function<void()> ranOut;  // of one that then leaves the list

protected:
    void OnBuyButton();
    void OnTimeInfoButton() { Tell(OpeningHoursText(*m_buff.record)); }

    Ref<Image> Icon;
    Ref<Label> TitleText, DescText, RemainTimeText, PeriodText;
    Ref<Object> ActivePanel, ActiveEffect, BuyButton, TimeInfoButton;

private:
    void DrawHeld();
    void DrawEvent();

    ListedBuff m_buff;
    // The second for which the texts were last drawn; 0 makes the next OnUpdate draw in any case.
    int m_shownSecond = 0;
};

COMPONENT(SlotBuffEventCard, Component)
FIELDS(Icon, TitleText, DescText, RemainTimeText, PeriodText, ActivePanel, ActiveEffect, BuyButton,
       TimeInfoButton)
HANDLERS(OnBuyButton, OnTimeInfoButton);

static std::string InColourOfState(bool isActive, const std::string& text) {
    return Format("<color={0}>{1}</color>", isActive ? "#ffe480" : "#6eaaff", text);
}

// The seconds must match the state: up to the end for an active bonus, up to the beginning for one
// that waits.
static std::string BuffTimeText(bool isActive, int seconds) {
    constexpr int ENDS_IN = 20692, BEGINS_IN = 21242;
    return InColourOfState(isActive,
                           GetMsg(isActive ? ENDS_IN : BEGINS_IN) + " " + GetRemainTimeStr24(seconds));
}

void SlotBuffEventCard::SetCardData(const ListedBuff& buff) {
    constexpr int UNCHANGED_PERCENT = 100;
    m_buff = buff;
    auto& row = buff.record->sBuffBase->excelData;
    SetUI_ImageEnabled(Icon, ResManager::GetResSprite(row.Icon));
    SetUI_Text(TitleText, GetMsg(row.Title));
    // nValue1 is the resulting percentage, so 150 is shown as 50. The sign is dropped, and 80 is
    // shown as 20.
    SetUI_Text(DescText, GetMsg(row.Title_desc, {std::abs(buff.record->nValue1 - UNCHANGED_PERCENT)}));
    SetUI_ActiveSelf(TimeInfoButton, !buff.record->lOpenTimeDatas->Datas.empty());
    // Without this reset, a card that receives another buff within the same second would keep the
    // old texts.
    m_shownSecond = 0;
    OnUpdate();
}

void SlotBuffEventCard::OnUpdate() {
    int now = GetNowGmTimeSecond();
    // The card may be updated before it has a buff. The exchange stores the new second and returns
    // the old one, so further frames of the same second stop here.
    if (!m_buff.record || std::exchange(m_shownSecond, now) == now) return;
    // Goods in stock count as active whatever dates their record has.
    bool isActive = m_buff.source == ListedBuff::STOCK || m_buff.record->isActive();
    SetUI_ActiveSelf(ActivePanel, isActive);
    SetUI_ActiveSelf(ActiveEffect, isActive);
    m_buff.source == ListedBuff::EVENT ? DrawEvent() : DrawHeld();
}

void SlotBuffEventCard::DrawHeld() {
    constexpr int SO_MANY_HELD = 22675;
    // Stock shows how many are held, from nValue4, and no time. The others show the time left, or
    // nothing once it has run out.
    int left = GetRemainTime(m_buff.record->nEndDate);
    SetUI_Text(PeriodText, "");
    SetUI_Text(RemainTimeText, m_buff.source == ListedBuff::STOCK
                                   ? InColourOfState(true, GetMsg(SO_MANY_HELD, {m_buff.record->nValue4}))
                               : left > 0 ? BuffTimeText(true, left)
                                          : "");
    // Only a booster that has run out, and for which there is a product, can be bought from its
    // card.
    SetUI_ActiveSelf(BuyButton, m_buff.source == ListedBuff::BOOSTER && left < 1 && m_buff.product > 0);
    // This stays last, because the redraw may give this very card another buff.
    if (m_buff.source == ListedBuff::SUBSCRIPTION && left < 1 && ranOut) ranOut();
}

void SlotBuffEventCard::DrawEvent() {
    constexpr int FROM_TO = 21268, AS_GOOD_AS_FOR_EVER = 90 * A_DAY;
    const GMEventData& event = *m_buff.record;
    bool isActive = event.isActive();
    auto window = CurrentWindow(event);
    // The time counts to the end of the window while the event is active and to its start before
    // that. Without a window it is 0 and no time is shown.
    int left = window ? GetRemainTime(isActive ? window->sEndTime : window->sStartTime) : 0;
    // With 90 days or more to go, both the remaining time and the dates are left out: 100 days
    // show neither, 89 show both.
    bool isLasting = isActive && left >= AS_GOOD_AS_FOR_EVER;
    DateTime from = GetConvertGmTimeSecondLocalDataTime(event.nStartDate),
             to = GetConvertGmTimeSecondLocalDataTime(event.nEndDate);
    SetUI_Text(RemainTimeText, window && !isLasting ? BuffTimeText(isActive, left) : "");
    SetUI_Text(PeriodText,
               isLasting
                   ? ""
                   : InColourOfState(isActive, GetMsg(FROM_TO, {from.month, from.day, to.month, to.day})));
    SetUI_ActiveSelf(BuyButton, false);
}

void SlotBuffEventCard::OnBuyButton() {
    if (!SSSceneManager::CheckSceneWaitKey())
        SSSceneManager::PopUp("ZiVuriPopup_ItemBuy",
                              List{OfferOf(m_buff.product), true, "ZiVuriPopup_BuffEvent"});
}

/// All bonuses: the player's own, then the events that run, then those to come.
class ZiVuriPopup_BuffEvent : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        // A purchase can change what the player holds, so the list is built again when its reply
        // arrives.
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_ItemBuy, &MenuScene::Redraw);
    }

protected:
    void Draw() override;

    Ref<CardList> m_List;
};

COMPONENT(ZiVuriPopup_BuffEvent, MenuScene) FIELDS(m_List) NEEDS(m_List);

void ZiVuriPopup_BuffEvent::Draw() {
    auto buffs = ListBuffs();
    // This is a reference to the stored list, so new entries go into it directly. The count keeps
    // an index from being added twice, however often the popup redraws.
    auto& seen = PreLocalStatus::g_SelectStageInfo->lGMEventIndicator;
    for (auto& buff : buffs)
        if (!std::ranges::count(seen, buff.record->nIndex)) seen.push_back(buff.record->nIndex);
    SaveJsonListInt(GameUserData::Setting::UserPrefs_GMEventIndicator(), seen);
    m_List->Show<SlotBuffEventCard>(buffs, [this](SlotBuffEventCard& card, const ListedBuff& buff) {
        // This must come before SetCardData, which already runs OnUpdate and may need the callback
        // there.
        card.ranOut = [this] { Redraw(); };
        card.SetCardData(buff);
    });
}
