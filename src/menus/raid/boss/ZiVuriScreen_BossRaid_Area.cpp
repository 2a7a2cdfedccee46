/*
 * Shows the raid's bosses as cards and opens the one that is tapped. Each redraw hands
 * CallbackClickItem to the cards; a card refreshes its SelectAreaCard, then goes from its area to
 * the area's first stage, which gives the boss, the element, the best score and the grade. A tap
 * that passes the checks adds the boss's own screen with the area's index.
 */
#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/map/SelectAreaCard.h"
#include "menus/raid/boss/BossRaidGradeMark.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "menus/raid/boss/BossRaidStand.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "net/requests/stage/BossRaidRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AutoWarSettingData.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using enum PacketProtocol::EINTERCLIENT;

/// What a boss's card shows beside its `SelectAreaCard`: the boss, and the player's best score.
class BossRaidAreaCard : public BossRaidStand {
public:
    void Draw(const std::function<void(int nAreaIndex)>& tapped) {
        SelectAreaCard& card = *GetObject().Get<SelectAreaCard>();
        card.slotClickHandler = tapped;
        card.UpdateCardData();
        auto area = FindRowOf<DataStage_AreaBase>(card.nAreaIndex);
        // Without a row for the area there is no stage to go by, so the boss, score and grade are
        // left as they were.
        if (!area) return;
        Show(area->excelData.start_stage);
        int element = BossRaidMenus::ElementOfStage(area->excelData.start_stage),
            best = BossRaidMenus::BestScore(element);
        SetUI_TextNumber(m_best, best);
        m_grade->ShowScore(element, best);
    }

protected:
    Ref<Label> m_best;
    Ref<BossRaidGradeMark> m_grade;
};

/// The five bosses, to choose one.
class ZiVuriScreen_BossRaid_Area : public MenuScene {
public:
    void OnEnable() override {
        MenuScene::OnEnable();
        OnReply(this, {IC_ItemBuy, IC_QuestReward}, &MenuScene::Redraw);
        // Runs whenever the screen is enabled, so coming back to it sets the repeat status to STOP
        // as well.
        g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
    }

protected:
    void Draw() override {
        for (auto& card : SelectAreaList) card->Draw(CallbackClickItem);
    }
    // 0 is no boss's element, as those count from 1; a boss's own screen sends its element here.
    void OnClick_ButtonRank() { NetworkManager::SendPacket_BossRaidRanking(0); }
    // The popup takes a best score and an element, in this order. No boss is chosen yet, hence 0
    // and -1.
    void OnClick_ButtonReward() { SSSceneManager::PopUp("ZiVuriPopup_BossRaid_Reward", List{0, -1}); }
    void OnClick_ButtonAchievement() { BossRaidMenus::OpenAchievements(); }

    std::vector<Ref<BossRaidAreaCard>> SelectAreaList;

private:
    /// A card that is locked tells why by itself.
    static void CallbackClickItem(int nAreaIndex) {
        // The order matters: the row must exist before its mode is read, and the daily check,
        // which may leave for the lobby, runs last, just for a tap on a real raid area.
        auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
        if (!area || area->eAreaModeType != AreaModeType::BossRaidDungeon || CheckDailyDataUpdateGotoLobby())
            return;
        UserData::m_bAreaClickSelectExplore = true;
        SSSceneManager::AddScreen("ZiVuriScreen_BossRaid_Dungeon", List{nAreaIndex});
    }
};

COMPONENT(BossRaidAreaCard, BossRaidStand) FIELDS(m_best, m_grade) NEEDS(m_grade);
COMPONENT(ZiVuriScreen_BossRaid_Area, MenuScene)
FIELDS(SelectAreaList) HANDLERS(OnClick_ButtonRank, OnClick_ButtonReward, OnClick_ButtonAchievement);
