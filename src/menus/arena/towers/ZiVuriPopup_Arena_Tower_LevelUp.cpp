/*
 * Offers one skill's next level: the present level and effect, and beside them the next ones with
 * their price. OnSet keeps the skill's key, and Draw looks up the row and level afresh. The button
 * sends the request, and the popup closes when the event for a change of points arrives.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/arena/towers/SlotTowerCard.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "net/requests/arena/ArenaRequests.h"

/// Offers the next level of that skill of the guard tower with whose key it is opened.
class ZiVuriPopup_Arena_Tower_LevelUp : public MenuScene {
public:
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonLevelUp();

    Ref<Image> m_mark;
    Ref<Label> SkillText, SkillDesc, prevLevel, prevValue, nextLevel, nextValue;
    Ref<Object> nextPanel;
    Ref<PriceButton> ButtonLv;

private:
    // Any update of points closes the popup, not just the one that follows its own request. The
    // tower's popup waits for this scene to go before it shows its light.
    void OnPointsChanged(int, const List&) { Close(); }

    int nTowerSkillID = 0;
};

COMPONENT(ZiVuriPopup_Arena_Tower_LevelUp, MenuScene)
FIELDS(m_mark, SkillText, SkillDesc, prevLevel, prevValue, nextLevel, nextValue, nextPanel, ButtonLv)
HANDLERS(OnButtonLevelUp)
NEEDS(m_mark, ButtonLv);

void ZiVuriPopup_Arena_Tower_LevelUp::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkPointUpdate, &ZiVuriPopup_Arena_Tower_LevelUp::OnPointsChanged);
}

void ZiVuriPopup_Arena_Tower_LevelUp::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    nTowerSkillID = Param(data, 0, 0);
}

void ZiVuriPopup_Arena_Tower_LevelUp::Draw() {
    using namespace UtilFunction;
    // The id of a message that takes the level as its argument, used for both levels.
    constexpr int LEVEL = 20785;
    auto row = DataHero_Tower::Instance()->FindResource(nTowerSkillID);
    // An unknown key, such as the 0 that nTowerSkillID starts with if the table has no such row,
    // leaves nothing to offer.
    if (!row) {
        LogWarning(
            Format("*** Error {0}::ShowItemList() nTowerSkillID={1}", GetObject().Name(), nTowerSkillID));
        return Close();
    }
    TowerSkill skill(row);
    int nSkillCost = skill.NextCost();
    m_mark->SetSprite(skill.Mark());
    SetUI_Text(SkillText, row->excelData.tower_skill_text_id);
    SetUI_Text(SkillDesc, row->excelData.tower_skill_desc_id);
    SetUI_Text(prevLevel, ResManagerMessage::GetMsg(LEVEL, {skill.level}));
    SetUI_Text(prevValue, skill.EffectAt(skill.level));
    // At the top the cost is 0, which hides both the next level and the button.
    SetUI_ActiveSelf(nextPanel, nSkillCost > 0);
    SetUI_ActiveSelf(ButtonLv, nSkillCost > 0);
    ButtonLv->Show({_tagITEMID::HONORPOINT, nSkillCost});
    // EffectAt would throw for a level past the table. With 11 values, level 9 still shows 10 as
    // the next; level 10 stops here.
    if (nSkillCost < 1) return;
    SetUI_Text(nextLevel, ResManagerMessage::GetMsg(LEVEL, {skill.level + 1}));
    SetUI_Text(nextValue, skill.EffectAt(skill.level + 1));
}

void ZiVuriPopup_Arena_Tower_LevelUp::OnButtonLevelUp() {
    // Just the skill's id is sent, neither the level nor the price shown.
    if (!CheckSceneWaitKey()) NetworkManager::SendPacket_ArenaLevelUpTower(nTowerSkillID);
}
