#pragma once
#include <functional>

#include "menus/shared/MenuScene.h"

class Button;
class Image;
class Label;
struct BattleResultData;
struct ListInventoryDatas;

/// Base of the results of both raids and of the guild's dungeon, which stand over their battle. Their list
/// begins with the battle's result and its rewards. The way on opens after a while.
class RaidResultScene : public MenuScene {
public:
    RaidResultScene();
    ~RaidResultScene() override;

    void OnSet(const Value& data) override;
    void OnKeyBack() override;

protected:
    void OnButtonContinue();
    virtual void Continue() = 0;  // called once

    void LockFor(float seconds);
    /// Shows the rewards under that text, if there are any, and then leaves that way.
    void HandOutRewards(int message, const std::function<void()>& leave);

    Ptr<BattleResultData> m_sBattleResultData;
    Ptr<ListInventoryDatas> m_lRewardInventory;
    Ref<Label> StageNameText;
    Ref<Image> m_land;
    Ref<Button> m_continue;

private:
    Routine WaitResult(float seconds);
    void AllowTouch(bool isAllowed);

    bool isValidTryTouch = false;
};
