/*
 * Shows the rank, floor and percentage of a finished season with its two prizes, and keeps itself
 * open for the first 1.5 seconds. OnSet stores the data and the callback, Draw fills the widgets
 * from them, and both the button and the back key end in OnButtonOk. The flag m_mayClose ties the
 * timer to that method: UnlockSoon raises it, and the first press that is accepted lowers it
 * again.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/DataStage_Tower_Rank.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Routine.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/Callback.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/event/SeasonRewardShowData.h"
#include "state/item/InventoryData.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// How the last season of the hard tower has ended for the player. It is opened with
/// `List{TowerSeasonRewardShowData, CallbackValue<> for when it closes}`, and cannot be closed in its first
/// moment.
class ZiVuriPopup_TowerStageSeasonReward : public MenuScene {
public:
    void OnEnable() override {
        MenuScene::OnEnable();
        StartRoutine(UnlockSoon());
    }

    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Either parameter may be missing and is then null: Draw leaves the widgets alone, and
        // OnButtonOk closes without a call.
        m_PopupShowData = Param(data, 0, Ptr<TowerSeasonRewardShowData>());
        m_CallbackHandler = Param(data, 1, Ptr<CallbackValue<>>());
    }

    // The back key takes the same way as the button, or it would get round the lock and leave out
    // the callback.
    void OnKeyBack() override { OnButtonOk(); }

protected:
    void Draw() override {
        constexpr int RANK = 20362, FLOOR = 23549, TOP_PERCENT = 23553;
        if (!m_PopupShowData) return;
        const TowerSeasonRewardShowData& season = *m_PopupShowData;
        // When no tier matches the ratio, both grade images stay as they are.
        if (auto tier = DataStage_Tower_Rank::Instance()->GetRankRatio(season.nRatio)) {
            SetUI_ImageEnabled(m_GradeImg, ResManager::GetResSprite(tier->excelData.rank_image));
            SetUI_ImageEnabled(m_GradeRomanImg, ResManager::GetResSprite(tier->excelData.rank_image_roman));
        }
        SetUI_Text(m_RankingText, GetMsg(RANK, {season.nRank}));
        SetUI_Text(m_RankingClearFloorText, GetMsg(FLOOR, {season.nFloor}));
        // The ratio is divided by 10 as a float to keep its decimal: 125 becomes 12.5. Anything
        // below 10 is raised to 1, so 4 shows 1 and not 0.4.
        SetUI_Text(m_RankingRatioText,
                   GetMsg(TOP_PERCENT, {std::max(static_cast<float>(season.nRatio) / 10, 1.f)}));
        ShowPrize(*m_SlotItemCard1, *season.sInventoryData1);
        ShowPrize(*m_SlotItemCard2, *season.sInventoryData2);
    }

    void OnButtonOk() {
        // Reads and clears the flag in one step, so a press during the lock does nothing, and a
        // second press cannot run the callback again.
        if (!std::exchange(m_mayClose, false)) return;
        if (m_CallbackHandler) m_CallbackHandler->call();
        Close();
    }

    Ref<Image> m_GradeImg, m_GradeRomanImg;
    Ref<Label> m_RankingText, m_RankingClearFloorText, m_RankingRatioText;
    Ref<SlotItemCard> m_SlotItemCard1, m_SlotItemCard2;

private:
    static void ShowPrize(SlotItemCard& card, const InventoryData& prize) {
        // Draw dereferences both prizes, so each must be there as an object. One whose ItemID has
        // no row in DataItem_Item hides its card.
        bool isKnown = FindRowOf<DataItem_Item>(prize.ItemID) != nullptr;
        SetUI_ActiveSelf(&card, isKnown);
        if (isKnown) card.SetItem(prize.ItemID, prize.Amount);
    }

    Routine UnlockSoon() {
        m_mayClose = false;
        co_await Seconds(1.5f);
        m_mayClose = true;
    }

    Ptr<TowerSeasonRewardShowData> m_PopupShowData;
    Ptr<CallbackValue<>> m_CallbackHandler;
    bool m_mayClose = false;
};

COMPONENT(ZiVuriPopup_TowerStageSeasonReward, MenuScene)
FIELDS(m_GradeImg, m_GradeRomanImg, m_RankingText, m_RankingClearFloorText, m_RankingRatioText,
       m_SlotItemCard1, m_SlotItemCard2)
HANDLERS(OnButtonOk) NEEDS(m_SlotItemCard1, m_SlotItemCard2);
