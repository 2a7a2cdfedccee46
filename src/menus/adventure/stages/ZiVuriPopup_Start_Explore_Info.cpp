/*
 * Fills the panel of one stage from its table row: the goal, the turn limit, the star conditions
 * with their won or unwon look, and the drops. DrawUI does it all in one pass and can be called
 * again for another stage; a stage without a row leaves the panel as it was.
 */
#include "menus/adventure/stages/ZiVuriPopup_Start_Explore_Info.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/adventure/Progress.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Start_Explore_Info, Component)
FIELDS(listMissionText, listMissionStar, listReward, ClearText, TurnText, m_TurnLimitText, m_DropsTitle);

void ZiVuriPopup_Start_Explore_Info::DrawUI(int nStageIndex) {
    constexpr int DEFEAT_ALL = 20091, DEFEAT_BOSS = 20092, TURN_LIMIT = 20094;
    auto stage = RowOf<DataStage_StageBase>(nStageIndex);
    if (!stage) return;
    bool isBoss = stage->eStageClearType == DataStage_StageBase::StageClearType::BOSS_WAR;
    SetUI_Text(ClearText, GetMsg(isBoss ? DEFEAT_BOSS : DEFEAT_ALL));
    SetUI_Text(TurnText, GetMsg(TURN_LIMIT, {stage->excelData.turn}));
    SetUI_TextNumber(m_TurnLimitText, stage->excelData.starrank_2_param);

    auto area = AreaOfStage(stage);
    bool hasStars = area && area->eAreaModeType == AreaModeType::Explore;
    // The parent of each label is switched, not just the label, and only areas of the Explore mode
    // show it.
    for (auto& text : listMissionText) text->GetObject().Parent()->SetActive(hasStars);
    // The shortest of the three lists sets the limit: three labels and three stars with two
    // conditions fill just indexes 0 and 1.
    for (size_t i = 0;
         i < std::min({listMissionText.size(), listMissionStar.size(), stage->lStageStarRank.size()}); i++) {
        bool isWon = Adventure::HasStar(nStageIndex, static_cast<int>(i));
        listMissionText[i]->SetText(Adventure::TextOfCondition(stage->lStageStarRank[i]));
        listMissionText[i]->SetColor(HexToColor(isWon ? "#ffac40" : "#bdbdbd"));
        listMissionStar[i]->SetSprite(isWon ? "i_rating_on" : "i_rating_off");
    }

    // This is a copy, so the erase below does not alter the shared table row.
    std::vector<int> drops = stage->lStageRewardID;
    // Ids without an item row go before the cards are filled, which leaves no gap: of three drops
    // with the middle one unknown, the first two cards show the first and third.
    std::erase_if(drops, [](int item) { return !RowOf<DataItem_Item>(item); });
    SetUI_ActiveSelf(m_DropsTitle, !drops.empty());
    for (size_t i = 0; i < listReward.size(); i++) {
        SetUI_ActiveSelf(listReward[i], i < drops.size());
        if (i < drops.size()) listReward[i]->SetItem(drops[i]);
    }
}
