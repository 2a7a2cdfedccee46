#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/StageChecks.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/summon/SummonButton.h"
#include "net/Tuning.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroShowData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/choices/UITabControl.h"
#include "util/hero/OpenSummons.h"

using namespace UtilFunction;

/// The tabs of the summons and their marks; each page draws itself. `ScreenChoices` says with which it
/// begins.
class ZiVuriScreen_Gacha : public MenuScene {
public:
    void OnEnable() override;

protected:
    void Draw() override;
    void OnTab(int tab);
    void OnButtonNotOpenHeroMixMode() { CheckGame_StageClear(Tuning("c_button_summon_mystery_open"), 1); }

    Ref<Toggle> m_ItemTab;
    Ref<Object> m_NotOpenHeroMixBtn;  // lies over the tab of the items until that opens
    Ref<Object> m_GachaIndicator, m_ItemGachaIndicator, m_HeroPieceBallon;
    Ref<HeroPortrait> m_HeroSpineBase;

private:
    enum Tab { HEROES, ITEMS, PIECES };

    void OnNews(int, const List&) { Redraw(); }
    void UpdateIndicator();
};

COMPONENT(ZiVuriScreen_Gacha, MenuScene)
FIELDS(m_ItemTab, m_NotOpenHeroMixBtn, m_GachaIndicator, m_ItemGachaIndicator, m_HeroPieceBallon,
       m_HeroSpineBase)
HANDLERS(OnTab, OnButtonNotOpenHeroMixMode) NEEDS(m_HeroSpineBase);

void ZiVuriScreen_Gacha::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnEnable();
    OnReply(this, {IC_HeroMix, IC_ItemUse, IC_HeroLock}, &MenuScene::Redraw);
    Listen(UtilEventManager::checkGachaUpdate, &ZiVuriScreen_Gacha::OnNews);
    Listen(UtilEventManager::checkNaviMenuUpdate, &ZiVuriScreen_Gacha::OnNews);
}

void ZiVuriScreen_Gacha::Draw() {
    SetUI_ToggleInteractable(m_ItemTab, IsItemSummonOpen());
    SetUI_ActiveSelf(m_NotOpenHeroMixBtn, !IsItemSummonOpen());
    if (int tab = ScreenChoices::m_selectGachaTab; tab >= 0)
        GetObject().Get<UITabControl>()->OnSelectTab(tab == ITEMS && !IsItemSummonOpen() ? HEROES : tab);
    ScreenChoices::m_selectGachaTab = ScreenChoices::NO_TAB;
    UpdateIndicator();
}

void ZiVuriScreen_Gacha::OnTab(int tab) {
    if (tab == PIECES) {
        m_HeroSpineBase->Show(HeroShowData::OfKind(KEEPER_OF_THE_ALTAR));
        if (std::exchange(PreLocalStatus::g_SelectStageInfo->nGetHeroPieceIndicate, 1) < 1)
            SaveLocalInt(Setting::UserPrefs_GetHeroPieceIndicate(), 1);
    }
    UpdateIndicator();
}

void ZiVuriScreen_Gacha::UpdateIndicator() {
    const InventoryDatas& bag = *UserData::dInventoryDatas;
    SetUI_ActiveSelf(m_HeroPieceBallon, PreLocalStatus::g_SelectStageInfo->nGetHeroPieceIndicate < 1 &&
                                            bag.GetPossibleHeroPieceCount() > 0);
    SetUI_ActiveSelf(m_GachaIndicator, bag.GetPossibleGachaCount() > 0);
    SetUI_ActiveSelf(m_ItemGachaIndicator, HasFreeItemSummon());
}
