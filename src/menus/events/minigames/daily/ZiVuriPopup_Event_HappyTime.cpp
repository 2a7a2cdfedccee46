/*
 * Shows the gifts of the day's quarters with their state and claims the current one or the bonus.
 * MakeList draws everything from the account's claims; it runs again after a successful reply and
 * when OnUpdate notices that the quarter has changed. Two clocks are in play: quarters and the
 * hand of the dial follow the region's time, while the written hours follow the device's.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/events/DataItem_Happytime.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/events/EventPage.h"
#include "menus/events/minigames/daily/HappyHours.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/event/EventGames.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "util/event/GameRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A gift for each quarter of the day, on a dial of 24 hours, and a bonus for three of them. Its lists have
/// an entry for each quarter; the gifts and their stamps one more, for the bonus.
class ZiVuriPopup_Event_HappyTime : public EventPage {
public:
    void OnCreate() override {
        OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_HappyTime, &ZiVuriPopup_Event_HappyTime::MakeList);
    }
    void OnUpdate() override;

protected:
    void MakeList() override;
    void OnButton_HappyTime();
    void OnButton_BonusTime();

    std::vector<Ref<SlotItemCard>> m_Gifts;
    std::vector<Ref<Object>> completedIcon, selectIcon, timenoneIcon, listBonusTime;
    std::vector<Ref<Label>> timeHourText, m_StateText;
    Ref<Object> pointerHours;
    Ref<Label> localTimeText;
    Ref<Button> m_ClaimButton, ButtonBonus;

private:
    static const HappyTimeDatas& Claims() { return *UserData::sCharacterData->dHappyTimeDatas; }
    // Asked for the present moment, since a zone's offset can change during the year.
    static int DeviceOffset() { return static_cast<int>(Clock::LocalOffset(GetNowGmTimeSecond())); }
    void ShowClock();

    // -1 is no quarter, so OnUpdate cannot take an undrawn page for a current one.
    int nBeforeTime = -1;  // the quarter for which it was drawn
};

COMPONENT(ZiVuriPopup_Event_HappyTime, EventPage)
FIELDS(m_Gifts, completedIcon, selectIcon, timenoneIcon, listBonusTime, timeHourText, m_StateText,
       pointerHours, localTimeText, m_ClaimButton, ButtonBonus)
HANDLERS(OnButton_HappyTime, OnButton_BonusTime) NEEDS(pointerHours, localTimeText);

void ZiVuriPopup_Event_HappyTime::MakeList() {
    using namespace HappyTimeRules;
    // Stored first, because the loop below compares against it and OnUpdate uses it to tell when
    // to draw again.
    nBeforeTime = CurrentSlot();
    // The end is included: the bonus has its gift and stamp at the index after the last quarter.
    for (int slot = 0; slot <= HappyTimeData::BONUS; ++slot) {
        bool isTaken = IsTaken(Claims(), slot);
        if (auto gift = FindRowOf<DataItem_Happytime>(slot))
            m_Gifts.at(slot)->SetItem(gift->excelData.happytime_reward,
                                      gift->excelData.happytime_reward_count);
        completedIcon.at(slot)->SetActive(isTaken);
        // The lists from here on have no entry for the bonus, and at() would throw.
        if (slot == HappyTimeData::BONUS) break;
        // A gift that is taken shows neither of these two marks, only its stamp. One that is not
        // taken shows the first in its own quarter and the second outside of it.
        selectIcon.at(slot)->SetActive(!isTaken && slot == nBeforeTime);
        timenoneIcon.at(slot)->SetActive(!isTaken && slot != nBeforeTime);
        std::string start = HappyHourText(slot, GetResionOffSetTime(), DeviceOffset());
        timeHourText.at(slot)->SetText(start);
        // A quarter that is over can still lie ahead on the device's day, when the region's next
        // day begins before the device's midnight.
        bool isToCome = slot > nBeforeTime ||
                        ComesAgainToday(slot, GetNowGmTimeSecond(), GetResionOffSetTime(), DeviceOffset());
        // A full hour comes back without minutes, so "21" is completed to "21:00" while "20:30"
        // stays as it is.
        m_StateText.at(slot)->SetText(
            isToCome ? GetMsg("Happy_From", {start.find(':') == start.npos ? start + ":00" : start})
                     : GetMsg("Happy_Missed"));
    }
    // Lights as many lamps as gifts are counted, from the front: with 2 taken, lamps 0 and 1.
    for (int lamp = 0; auto& light : listBonusTime) light->SetActive(lamp++ < CountTaken(Claims()));
    SetUI_ButtonInteractable(m_ClaimButton, !IsTaken(Claims(), nBeforeTime));
    SetUI_ButtonInteractable(ButtonBonus, IsBonusDue(Claims()));
    ShowClock();
}

void ZiVuriPopup_Event_HappyTime::OnUpdate() {
    ShowClock();
    // The clock moves with each update, but the lists are redrawn only when the quarter changes.
    // MakeList stores the new one, which ends the difference.
    if (nBeforeTime == HappyTimeRules::CurrentSlot()) return;
    MakeList();
    // A new quarter can bring a gift to claim, so the page's indicator is checked anew.
    UtilEventManager::hitCheckIndicator(eIndicatorType::EventPage_HappyTime);
}

void ZiVuriPopup_Event_HappyTime::ShowClock() {
    DateTime inRegion = GetNowGmTimeAddHour(0, GetResionOffSetTime());
    // One turn takes 24 hours, a quarter of a degree a minute, and clockwise is negative: 18:00 is
    // minute 1080, hence -270.
    pointerHours->SetAngle(-static_cast<float>(inRegion.hour * 60 + inRegion.minute) * 360 / (24 * 60));
    localTimeText->SetText(FormatTime("HH:mm:ss", GetTimeZoneOffsetNowTime(DeviceOffset())));
}

void ZiVuriPopup_Event_HappyTime::OnButton_HappyTime() {
    // Asked anew rather than read from nBeforeTime, since the quarter may have changed after the
    // last drawing.
    int slot = HappyTimeRules::CurrentSlot();
    if (HappyTimeRules::IsTaken(Claims(), slot)) return;
    AudioController::PlayEffect("EVENT_happytime");
    NetworkManager::SendPacket_EventHappyTime(slot);
}

void ZiVuriPopup_Event_HappyTime::OnButton_BonusTime() {
    // The bonus goes out as the same request as a gift, with its own index in place of a quarter.
    if (HappyTimeRules::IsBonusDue(Claims())) NetworkManager::SendPacket_EventHappyTime(HappyTimeData::BONUS);
}
