/*
 * Shows the guard tower with its total level, the honour points owned and a card for each skill in
 * the table. It listens for two events: a change of points redraws it, and the answer to a raise
 * also starts an effect of light. While the light is on, a scene wait is held under this object's
 * name. EndEffect releases both together, whether the routine finishes, is replaced or the popup
 * is disabled.
 */
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/towers/SlotTowerCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/decks/HeroModel.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/GuardTowerData.h"

/// The guard tower of the player's defence, and all that can be raised in it.
class ZiVuriPopup_Arena_Tower : public MenuScene {
public:
    void OnEnable() override;
    void OnDisable() override;

protected:
    void Draw() override;

    Ref<CardList> skillPanel;
    Ref<HeroModel> defenseTowerObject;
    Ref<Label> TowerLevelText, HonorPointText;
    Ref<Object> UIFX_Tower_lvup;

private:
    void OnPointsChanged(int, const List&) { Redraw(); }
    void OnTowerRaised(int, const List&);
    Routine UIFX_ArenaLevelUpTower();
    void EndEffect();
};

COMPONENT(ZiVuriPopup_Arena_Tower, MenuScene)
FIELDS(skillPanel, defenseTowerObject, TowerLevelText, HonorPointText, UIFX_Tower_lvup)
NEEDS(skillPanel, defenseTowerObject, UIFX_Tower_lvup);

void ZiVuriPopup_Arena_Tower::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkPointUpdate, &ZiVuriPopup_Arena_Tower::OnPointsChanged);
    Listen(UtilEventManager::checkResponseArenaLevelUpTower, &ZiVuriPopup_Arena_Tower::OnTowerRaised);
}

void ZiVuriPopup_Arena_Tower::OnDisable() {
    EndEffect();  // first: the base takes a wait that is left for a fault
    MenuScene::OnDisable();
}

void ZiVuriPopup_Arena_Tower::Draw() {
    defenseTowerObject->ShowKind(ArenaRules::TOWER);
    UtilFunction::SetUI_Text(TowerLevelText, Format("Lv.{0}", UserData::mGuardTowerDatas->GetTotalLevel()));
    UtilFunction::SetUI_TextNumber(HonorPointText, AmountOwned(_tagITEMID::HONORPOINT));
    std::vector<Ptr<const DataHero_Tower::groupData>> skills;
    for (auto& skill : DataHero_Tower::Instance()->GetResEnumerator()) skills.push_back(&skill);
    skillPanel->Show<SlotTowerCard>(skills, &SlotTowerCard::SetCardData);
}

void ZiVuriPopup_Arena_Tower::OnTowerRaised(int, const List&) {
    Redraw();
    // A second raise may come while the light is on. Stopping the routine keeps it from reaching
    // its own EndEffect, so that is called here; otherwise the wait would stay held. The new
    // routine then starts from a dark tower.
    StopAllRoutines();
    EndEffect();
    StartRoutine(UIFX_ArenaLevelUpTower());
}

/// The popup stays, and takes no tap, until the light has been seen.
Routine ZiVuriPopup_Arena_Tower::UIFX_ArenaLevelUpTower() {
    // The popup for the level lies on top and closes on its own, so the light waits until it has
    // gone and no other wait is held.
    while (SSSceneManager::IsWaitSceneCoroutine() ||
           SSSceneManager::IsSceneActive("ZiVuriPopup_Arena_Tower_LevelUp"))
        co_await NextFrame();
    // No co_await stands between taking the wait and lighting the effect. EndEffect relies on
    // that: an active effect means that the wait is held.
    SSSceneManager::AddWaitSceneCoroutine(GetObject().Name());
    UIFX_Tower_lvup->SetActive(true);
    co_await Seconds(1);
    EndEffect();
}

void ZiVuriPopup_Arena_Tower::EndEffect() {
    // The effect's own state tells whether there is a wait to release, so calling this twice, or
    // before the light has begun, does nothing.
    if (!UIFX_Tower_lvup || !UIFX_Tower_lvup->ActiveSelf()) return;
    UIFX_Tower_lvup->SetActive(false);
    SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name());
}
