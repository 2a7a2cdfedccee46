/*
 * Lists the rewards for attendance and marks the row that yesterday's count falls into. The popup
 * copies the rows of the attendance table and gives one to each card; the card keeps its own copy
 * and draws it once it is due. The heading and the marks take the count from the same function, so
 * they agree. This code only displays: it neither claims a reward nor sends a request.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Attendance.h"
#include "data/item/DataItem_Item.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/Card.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// What so many attendants earn: for each member, and for the guild.
class SlotGuildLoginRewardCard : public Card {
public:
    void SetCardData(const DataGuild_Guild_Attendance::Row& row) {
        m_sAttendanceBase = row;
        MarkDue();
    }

protected:
    void Draw() override;

    Ref<Label> Title;
    Ref<SlotItemCard> MySlotItemCard, GuildSlotItemCard1, GuildSlotItemCard2;
    Ref<Object> Line, m_Reached;
    Ref<Image> BG;

private:
    // A copy, because the rows come from a vector that is local to the popup's `Draw` while the
    // card draws later.
    DataGuild_Guild_Attendance::Row m_sAttendanceBase;
};

/// Shows the rewards for attendance. The server hands them out with the first visit of a day.
class ZiVuriPopup_Guild_LoginReward : public MenuScene {
protected:
    void Draw() override;

    Ref<CardList> m_ScrollRect;
    Ref<Label> m_PrevAttendantCountText;
};

COMPONENT(SlotGuildLoginRewardCard, Card)
FIELDS(Title, MySlotItemCard, GuildSlotItemCard1, GuildSlotItemCard2, Line, m_Reached, BG)
NEEDS(MySlotItemCard, GuildSlotItemCard1, GuildSlotItemCard2, BG);

COMPONENT(ZiVuriPopup_Guild_LoginReward, MenuScene)
FIELDS(m_ScrollRect, m_PrevAttendantCountText) NEEDS(m_ScrollRect);

// Caps the count at what the guild can hold: 32 attendants with room for 30 are shown and matched
// as 30.
static int AttendantsOfYesterday() {
    return std::min(UserData::sGuildData->PrevAttendantCount, GuildCapacity());
}

void SlotGuildLoginRewardCard::Draw() {
    constexpr int AT_LEAST = 22067, UP_TO = 22098;
    auto& row = m_sAttendanceBase;
    auto show = [](const Ref<SlotItemCard>& card, int itemID, int amount) {
        // An ID without a row in the item table hides its cell, so a row of the table may offer
        // fewer than three rewards.
        bool isItem = static_cast<bool>(FindRowOf<DataItem_Item>(itemID));
        SetUI_ActiveSelf(card, isItem);
        if (isItem) card->SetItem(itemID, amount);
    };
    // The lowest bracket starts at 0, where "at least 0" would say nothing, so it names its upper
    // end instead. A row from 0 to 9 gives `UP_TO` with 9, and one from 10 gives `AT_LEAST` with
    // 10.
    SetUI_Text(Title, row.attendance_user_min != 0 ? GetMsg(AT_LEAST, {row.attendance_user_min})
                                                   : GetMsg(UP_TO, {row.attendance_user_max}));
    show(MySlotItemCard, row.private_reward_item_1, row.private_reward_count_1);
    show(GuildSlotItemCard1, row.guild_reward_item_1, row.guild_reward_count_1);
    show(GuildSlotItemCard2, row.guild_reward_item_2, row.guild_reward_count_2);
    // Odd and even indexes alternate between two backgrounds. The index comes from the table, not
    // from the place in the list, so the stripes rely on the table being numbered without gaps.
    BG->SetColor(HexToColor(row.attendance_index % 2 ? "#232d40" : "#303f5c"));
    // The row with index 1 goes without the line.
    SetUI_ActiveSelf(Line, row.attendance_index != 1);
    // Both ends belong to the bracket, and only the matching one is marked: a count of 20 lights
    // the row from 20 to 29, but not the one from 10 to 19 that it has passed.
    SetUI_ActiveSelf(m_Reached, AttendantsOfYesterday() >= row.attendance_user_min &&
                                    AttendantsOfYesterday() <= row.attendance_user_max);
}

void ZiVuriPopup_Guild_LoginReward::Draw() {
    constexpr int CAME_YESTERDAY = 22097;
    SetUI_Text(m_PrevAttendantCountText, GetMsg(CAME_YESTERDAY, {AttendantsOfYesterday()}));
    std::vector<DataGuild_Guild_Attendance::Row> rows;
    // Collects the plain rows, since these are what `SetCardData` takes, and keeps them in the
    // order of the table.
    for (auto& row : DataGuild_Guild_Attendance::Instance()->GetResEnumerator())
        rows.push_back(row.excelData);
    m_ScrollRect->Show<SlotGuildLoginRewardCard>(rows, &SlotGuildLoginRewardCard::SetCardData);
}
