/*
 * Finds one possible improvement for one hero of the defeated team and offers a way to the screens
 * for it. Show makes the choice and keeps the hero's HSN and the kind of tip; the button relies on
 * these two later. Show must therefore have found a tip before the button can lead anywhere.
 */
#include "menus/results/battle/ResultTip.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/results/ResultExits.h"
#include "menus/results/battle/BattleOutcome.h"
#include "menus/results/battle/RepeatRules.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/Defaults.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "util/stage/StageQueries.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(ResultTip, Component)
FIELDS(m_LoseUpgradeButton, m_advice, m_hero, m_LoseUpgradeIcon, m_LoseUpgradeTitle, m_LoseUpgradeTipDesc)
HANDLERS(OnButtonQuickUpgrade) NEEDS(m_hero);

namespace {

struct UpgradeTip {
    bool (HeroData::*isPossible)() const;
    bool isAboutRunes;
    int title, text;
};
// The order is the priority: a tip further up wins over those below it.
constexpr UpgradeTip UPGRADE_TIPS[] = {
    {&HeroData::GetPassibleExpUpgrade, false, 20046, 20638},
    {&HeroData::GetPassibleEquipRune, true, 20177, 20639},
    {&HeroData::GetPassibleSimpleRuneUpgrade, true, 20178, 20640},
};

// The tips are the outer loop, so experience for the last hero of the team comes before runes for
// the first. Within one tip the order of the team decides. Until the stage in
// OPEN_HERO_UPGRADE_TIP is cleared, the answer is an empty pair.
std::pair<const UpgradeTip*, Ptr<HeroData>> FindUpgradeTip(const BattleOutcome& outcome) {
    if (!IsStageCleared(_tagDEFAULT::OPEN_HERO_UPGRADE_TIP)) return {};
    for (const UpgradeTip& tip : UPGRADE_TIPS)
        for (const Ptr<EndGameHeroUnitData>& unit : outcome.sBattleResultData->aMyHeroData->aUnitDatas)
            if (Ptr<HeroData> hero = outcome.OwnHero(*unit); hero && (*hero.*tip.isPossible)())
                return {&tip, hero};
    return {};
}

}  // namespace

void ResultTip::Show(const BattleOutcome& outcome) {
    GetObject().SetActive(!outcome.IsWin());
    if (outcome.IsWin()) return;
    auto [tip, hero] = FindUpgradeTip(outcome);
    SetUI_ActiveSelf(m_LoseUpgradeButton, tip != nullptr);
    SetUI_ActiveSelf(m_advice, !tip);
    if (!tip) return;
    // Only the HSN is kept. The button looks the hero up again and does nothing if the store no
    // longer has him.
    m_nUpgradeTipHero = hero->HSN;
    m_isAboutRunes = tip->isAboutRunes;
    m_hero->SetHero(hero);
    SetUI_SetImage(m_LoseUpgradeIcon, tip->isAboutRunes ? "i_rune_up" : "i_exp_up");
    SetUI_Text(m_LoseUpgradeTitle, GetMsg(tip->title));
    SetUI_Text(m_LoseUpgradeTipDesc, GetMsg(tip->text));
}

void ResultTip::OnButtonQuickUpgrade() {
    static constexpr char INFO[] = "ZiVuriScreen_HeroInfo", LEVEL[] = "ZiVuriScreen_HeroLevel";
    constexpr int FIRST_TAB = 0, RUNE_TAB = 3;
    Ptr<HeroData> hero = UserData::dHeroDatas->GetData(m_nUpgradeTipHero);
    if (SSSceneManager::CheckSceneWaitKey() || RepeatRules::TellIfRunning() || ResultExits::IsNewDay() ||
        !hero)
        return;

    // Copied first, because the popups are closed before the value is used for the last time.
    bool isAboutRunes = m_isAboutRunes;
    CurrentHero::Choose(hero);
    ScreenChoices::selectHeroInfoTab = isAboutRunes ? RUNE_TAB : FIRST_TAB;
    SSSceneManager::CloseAllPopUp();
    UILoadScene::ShowWaiter(isAboutRunes ? INFO : LEVEL);
    // The screens are stacked from the bottom up: the list, the hero, and for experience the level
    // screen too. The waiter is given the name of the one that ends on top.
    SSSceneManager::Screen("ZiVuriScreen_HeroList", false);
    SSSceneManager::AddScreen(INFO);
    if (!isAboutRunes) SSSceneManager::AddScreen(LEVEL);
}
