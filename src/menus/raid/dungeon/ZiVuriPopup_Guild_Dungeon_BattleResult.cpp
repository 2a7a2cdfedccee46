/*
 * Shows the outcome of a guild dungeon try and then leads through its rewards back to the dungeon
 * screen. OnSet adds three values to those that the base scene reads, and Draw uses two of them
 * for the closing notice and the record panel. The third, the list of first-clear rewards, is used
 * up by Continue, which shows one entry at a time and calls itself again through the popup's
 * callback. Only when that list is empty are the other rewards handed out.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/raid/RaidResultScene.h"
#include "menus/results/ResultExits.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/RewardShowData.h"
#include "state/stage/BattleResultData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/guild/GuildDungeons.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// How many rounds a try has cleared. After the result and its rewards come the first-clear rewards, whether
/// it is a new record, and whether the dungeon has closed meanwhile.
class ZiVuriPopup_Guild_Dungeon_BattleResult : public RaidResultScene {
public:
    void OnSet(const Value& data) override {
        RaidResultScene::OnSet(data);
        // The fallback is an empty list rather than null, because Continue reads its `Datas`
        // without a check.
        m_lFirstClearRewardInventory = Param(data, 2, New<ListInventoryDatas>());
        m_bNewRecord = Param(data, 3, false);
        m_bEndGuildDungeon = Param(data, 4, false);
    }

protected:
    void Draw() override {
        constexpr int DUNGEON_HAS_CLOSED = 21984;
        constexpr float SECONDS_TO_LOOK = 2;
        if (m_bEndGuildDungeon) UIToastMsg::ShowToolTip(GetMsg(DUNGEON_HAS_CLOSED), SECONDS_TO_LOOK);
        Ptr<HeroData> hero = FirstHero();
        SetUI_ActiveSelf(UI_HeroSpinePanel, hero != nullptr);
        if (hero) UI_HeroSpinePanel->Show(hero);

        // One cleared round is enough for the winning sound; only a try with none counts as lost
        // here.
        int cleared = GuildDungeons::RoundsCleared(*m_sBattleResultData);
        AudioController::PlayResult(cleared > 0 ? "RESULT_win" : "RESULT_lose");
        AudioController::PlayEffect("ARENA_result");
        if (cleared > 0) AudioController::PlayEffect("ARENA_result_point");
        ClearRoundText->SetAnimationText(0, cleared, 1, false);
        SetUI_ActiveSelf(NewRecordPanel, m_bNewRecord);
        LockFor(SECONDS_TO_LOOK);
    }

    /// The first-clear rewards one by one, then the others.
    void Continue() override {
        constexpr int FIRST_VICTORY = 20488, FROM_THE_DUNGEON = 21583;
        // A reference to the list itself, not a copy: the erase below has to last until the next
        // call of Continue.
        auto& firsts = m_lFirstClearRewardInventory->Datas;
        if (firsts.empty()) return HandOutRewards(FROM_THE_DUNGEON, ResultExits::ToGuildDungeon);
        Ptr<RewardShowData> shown = RewardToShow(firsts.front(), nullptr, FIRST_VICTORY);
        shown->nFirstItem = shown->nLongEffect = 1;
        // The entry is removed before the popup opens, so that the callback finds the next one at
        // the front. `shown` has to be built earlier, while the entry is still there.
        firsts.erase(firsts.begin());
        SSSceneManager::PopUp("ZiVuriPopup_GetRune", List{shown, true, Value()}, {},
                              Safe([this](SSController&) { Continue(); }));
    }

    Ref<HeroPortrait> UI_HeroSpinePanel;
    Ref<NumberAction> ClearRoundText;
    Ref<Object> NewRecordPanel;

private:
    Ptr<HeroData> FirstHero() const {
        // Units with an index of 0 or less are passed over. The first other unit decides: if the
        // store has no hero for it, the result is null and Draw hides the hero panel instead of
        // trying the next unit.
        for (auto& unit : m_sBattleResultData->aMyHeroData->aUnitDatas)
            if (unit->nUnitIndex > 0) return UserData::dHeroDatas->GetData(unit->nHSN);
        return {};
    }

    Ptr<ListInventoryDatas> m_lFirstClearRewardInventory;
    bool m_bNewRecord = false, m_bEndGuildDungeon = false;
};

COMPONENT(ZiVuriPopup_Guild_Dungeon_BattleResult, RaidResultScene)
FIELDS(UI_HeroSpinePanel, ClearRoundText, NewRecordPanel) NEEDS(UI_HeroSpinePanel, ClearRoundText);
