#pragma once
#include "menus/shared/MenuScene.h"

class Image;
class SlotHeroCard;
class SlotItemCard;
struct BattleResultData;
struct StageClearGrade;

/// A stage's result in short. It is opened with `List{result, rewards, rewards for its stars, grade}`, or
/// with the outcome alone.
class ZiVuriPopup_StageResult : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void OnOkButton();
    void OnCancelButton();

    Ref<Object> m_win, m_lose, m_draw;
    std::vector<Ref<Image>> listStar;
    Ref<Object> m_heroes, RewardSlotItemPerent;
    Ref<SlotHeroCard> m_heroCell;
    Ref<SlotItemCard> SlotItem;

private:
    void MakeHeroItem(const BattleResultData& result);
};
