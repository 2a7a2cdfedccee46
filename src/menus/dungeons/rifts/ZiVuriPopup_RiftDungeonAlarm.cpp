/*
 * Lists heroes with a mark for whether the notices of their rifts are on, and lets the player
 * switch them one by one or all off. The hero list draws itself through the handlers set in
 * OnCreate, which find a hero's rift and read its stored setting. A tap only sends a request;
 * ShowSaved updates the list after a successful reply, so a failed one leaves the marks alone.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/ComponentClass.h"
#include "framework/StageChecks.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/Tuning.h"
#include "net/requests/account/Options.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "ui/overlays/UIToastMsg.h"

namespace {

/// The first rift that this hero guides; 0 when there is none.
int RiftOfGuide(const HeroData& hero) {
    for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator())
        if (area.eAreaModeType == AreaModeType::RiftDungeon &&
            area.excelData.rift_join_guide_id == hero.HeroID)
            return area.excelData.area_index;
    return 0;
}

bool IsRiftAlarmOn(int area) {
    // A rift without a stored entry counts as on, so the first tap on it sends 0. Area 0, the
    // answer of RiftOfGuide for a hero without a rift, is off even though nothing is stored for
    // it.
    auto stored = UserData::dRiftDungeonAlarmDatas->GetData(area);
    return area > 0 && (!stored || stored->PushOn == 1);
}

}  // namespace

/// Of whose rifts the server sends a notice. The marks change with its reply.
class ZiVuriPopup_RiftDungeonAlarm : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        auto never = [](auto&) { return false; };
        heroItemList->checkDisableHandler = heroItemList->slotChoiceHandler =
            heroItemList->checkIsSkipFilterData = never;
        heroItemList->slotAlarmHandler = [](auto& hero) { return IsRiftAlarmOn(RiftOfGuide(*hero)); };
        heroItemList->callbackClickHandler = [](auto& hero) {
            int area = RiftOfGuide(*hero);
            RiftDungeonAlarmDatas change;
            change.SetData(area, !IsRiftAlarmOn(area));
            // A hero without a rift gives area 0, and his tap sends nothing.
            if (area > 0) NetworkManager::SendPacket_RiftPushOption(change);
        };
        // Both the single tap and OnClickTurnOffAll send this option, so one handler serves the
        // two.
        OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_Rift_Push_Option,
                  &ZiVuriPopup_RiftDungeonAlarm::ShowSaved);
    }

protected:
    void Draw() override { heroItemList->MakeHeroList(); }

    void OnClickTurnOffAll() {
        RiftDungeonAlarmDatas change;
        // Rifts that hide their hero, or whose guide has no row, are left out. The rest go into
        // one change, so a single request turns them all off, including those that are off
        // already.
        for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator())
            if (auto& row = area.excelData; area.eAreaModeType == AreaModeType::RiftDungeon &&
                                            row.rift_hero_ui_on &&
                                            RowOf<DataHero_HeroBase>(row.rift_join_guide_id))
                change.SetData(row.area_index, 0);
        NetworkManager::SendPacket_RiftPushOption(change);
    }

    void OnButton_Setting() {
        if (UtilFunction::CheckGame_StageClear(Tuning("c_store_summon_open"), 1))
            SSSceneManager::PopUp("ZiVuriPopup_Push");
    }

    Ref<HeroItemList> heroItemList;

private:
    void ShowSaved() {
        constexpr int SAVED = 21577;
        UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(SAVED));
        heroItemList->updateHeroList();
    }
};

COMPONENT(ZiVuriPopup_RiftDungeonAlarm, MenuScene)
FIELDS(heroItemList) HANDLERS(OnClickTurnOffAll, OnButton_Setting) NEEDS(heroItemList);
