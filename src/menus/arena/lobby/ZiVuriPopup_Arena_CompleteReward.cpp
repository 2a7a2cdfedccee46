/*
 * Shows the prizes behind a key in a popup that serves both arena grades and guild stages. OnSet
 * reads the key and the list type, and the type decides whether ShowGrade or ShowGuildStage looks
 * up the key, names the prize group and sets the texts. Only when that succeeds does ShowPrizes
 * build the list and fit the frame; an unknown key is logged and the popup closes.
 */
#include "data/ResManagerMessage.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "menus/arena/parts/ArenaAnnouncement.h"
#include "menus/shared/items/InvenItemList.h"
#include "net/Tuning.h"

/// What beating all six may give at a grade; or, in the same form, the added rewards of a guild's dungeon.
/// Opened with the key of the grade, or with `List{stage, InvenItemList::eInvenList::GUILD_REWARD}`.
class ZiVuriPopup_Arena_CompleteReward : public ArenaAnnouncement {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<InvenItemList> invenItemList;
    Ref<Label> m_TitleText, m_DescText;
    Ref<Object> m_frame;

private:
    void ShowPrizes();
    // False when the table has no such key; the texts and the prize group are then left untouched.
    bool ShowGrade(int key);
    bool ShowGuildStage(int key);
};

COMPONENT(ZiVuriPopup_Arena_CompleteReward, ArenaAnnouncement)
FIELDS(invenItemList, m_TitleText, m_DescText, m_frame)
NEEDS(invenItemList, m_TitleText, m_DescText, m_frame);

void ZiVuriPopup_Arena_CompleteReward::OnSet(const Value& data) {
    using enum InvenItemList::eInvenList;
    ArenaAnnouncement::OnSet(data);
    int key = Param(data, 0, 0);
    // A bare key brings no second value, so the type falls back to ITEM_DROP and the key is taken
    // for a grade.
    invenItemList->itemListType = Param(data, 1, ITEM_DROP);
    if (invenItemList->itemListType == GUILD_REWARD ? ShowGuildStage(key) : ShowGrade(key))
        return ShowPrizes();
    UtilFunction::LogWarning(Format("*** Error {0}::OnSet(), nRank_Reward={1}", GetObject().Name(), key));
    Close();
}

/// The popup is as high as its rows of prizes.
void ZiVuriPopup_Arena_CompleteReward::ShowPrizes() {
    constexpr size_t IN_A_ROW = 5;
    constexpr float ONE_ROW_HEIGHT = 304, TWO_ROWS_HEIGHT = 398;
    // The list is built first, because the height is worked out from its entries: five prizes give
    // one row and 304, six give 398. The width is kept.
    invenItemList->MakeInvenList();
    bool hasOneRow = invenItemList->listHeroShow.size() <= IN_A_ROW;
    m_frame->SetSize({m_frame->Size().x, hasOneRow ? ONE_ROW_HEIGHT : TWO_ROWS_HEIGHT});
}

bool ZiVuriPopup_Arena_CompleteReward::ShowGrade(int key) {
    constexpr int TITLE = 22123, TEXT = 22124;
    auto grade = DataStage_Arena_Rank_Reward::Instance()->FindResource(key);
    if (!grade) return false;
    // The prize group is a column of the grade's row, whereas for a guild stage the stage's key is
    // itself the group.
    invenItemList->nDropRewardGroup = grade->excelData.complete_reward_draw2;
    m_TitleText->SetText(ResManagerMessage::GetMsg(TITLE, {grade->excelData.rank_origin_text}));
    m_DescText->SetText(ResManagerMessage::GetMsg(TEXT));
    return true;
}

bool ZiVuriPopup_Arena_CompleteReward::ShowGuildStage(int key) {
    constexpr int TITLE = 21579, TEXT = 21580;
    auto stage = DataStage_StageBase::Instance()->FindResource(key);
    if (!stage) return false;
    invenItemList->nDropRewardGroup = key;
    m_TitleText->SetText(ResManagerMessage::GetMsg(TITLE, {stage->excelData.stagename}));
    // The number in the text is looked up by name in the tuning values, so it follows a change
    // there.
    m_DescText->SetText(ResManagerMessage::GetMsg(TEXT, {Tuning("c_guild_dungeon_additional_bonus_round")}));
    return true;
}
