/*
 * Fills the list of donations made to the guild. `MakeItemList` sorts the stored donations,
 * scrolls the list to its top and gives each card its donation; the card keeps it and draws later,
 * once it is marked due. What was given is not in the donation itself but is looked up through
 * `GuildDonationRowData`.
 */
#include "menus/guild/donation/GuildDonateReport.h"

#include "data/ResManagerMessage.h"
#include "engine/base/TolerantSort.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/donation/GuildDonationRowData.h"
#include "menus/shared/Card.h"
#include "menus/shared/CardList.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildStore.h"

using namespace UtilFunction;

/// One donation of a member.
class SlotGuildDonateCard : public Card {
public:
    void SetCardData(const Ptr<GuildBuyDonationData>& donation, bool isItemEffect) {
        m_donation = donation;
        SetUI_ActiveSelf(itemEffect, isItemEffect);
        MarkDue();
    }

protected:
    void Draw() override;

    Ref<Label> heroName, lastTime, donationText, requireCount;
    Ref<Image> requireImage;
    Ref<Object> itemEffect;

private:
    Ptr<GuildBuyDonationData> m_donation;
};

COMPONENT(SlotGuildDonateCard, Card)
FIELDS(heroName, lastTime, donationText, requireCount, requireImage, itemEffect);
COMPONENT(GuildDonateReport, Component);

void SlotGuildDonateCard::Draw() {
    constexpr int HAS_GIVEN = 21931;
    // The buy count serves as the step, counted from 0: a count of 2 reads the third entry of the
    // kind's lists. Beyond the last entry the icon is empty and the amount 0.
    GuildDonationRowData given(m_donation->DonationIndex, m_donation->DonationBuyCount);
    // The name is a player's own text, so its marks are escaped before the label reads it.
    SetUI_Text(heroName, EscapeMarks(m_donation->Name));
    // For a moment in the past the remaining time is negative; the minus turns it into the time
    // gone by.
    SetUI_Text(lastTime, GetLastTimeStr(-GetRemainTime(m_donation->BuyTime)));
    SetUI_Text(donationText,
               ResManagerMessage::GetMsg(HAS_GIVEN, {DonationTypeName(m_donation->DonationGrade)}));
    SetUI_ImageEnabled(requireImage, given.ItemIcon());
    SetUI_TextNumber(requireCount, given.matCount);
}

void GuildDonateReport::MakeItemList(bool isEffect) {
    auto donations = UserData::mGuildBuyDonationDatas->Datas;
    TolerantSort(donations, [](auto& a, auto& b) {
        // Comparing with `>` puts the highest `BuyTime` first. `SN` decides between equal times,
        // so the order stays the same from one drawing to the next.
        return std::pair(a->BuyTime, a->SN) > std::pair(b->BuyTime, b->SN);
    });
    CardList& list = *GetObject().FindIn<CardList>();
    // The flag is shared, not captured by value, so that all copies of the callback see it
    // cleared.
    auto isEffectDue = std::make_shared<bool>(isEffect);
    list.ScrollToTop();
    list.Show<SlotGuildDonateCard>(
        donations, [isEffectDue](SlotGuildDonateCard& card, auto& donation, int place) {
            // `&&` reaches the exchange only at place 0, so other cards cannot use up the flag. If
            // place 0 is filled again later, the effect stays off.
            card.SetCardData(donation, place == 0 && std::exchange(*isEffectDue, false));
        });
}
