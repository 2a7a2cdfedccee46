/*
 * Shows the dungeons of one family with the stages of the chosen one, and leads on to the battle.
 * Taps and tabs only write to the shared `g_SelectStageInfo` and ask for a redraw; `Draw` then
 * builds the screen from it. `OnEnable` first settles tab and root index, on which the rest
 * depends, and asks for the rifts if they are stale. Their reply goes through `OnRifts`, which
 * drops a choice that is gone before it redraws.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ShopType.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Modes.h"
#include "menus/dungeons/DungeonInfo.h"
#include "menus/dungeons/DungeonList.h"
#include "menus/dungeons/DungeonStageList.h"
#include "menus/dungeons/SelectDungeonCard.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "net/WhenFree.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/stage/StageRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/stage/MenuMemories.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/popups/Ask.h"
#include "util/item/Price.h"
#include "util/shop/Purchases.h"
#include "util/stage/StageEntry.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

/// The dungeons of one family, and the stages of the chosen one. Rifts and special dungeons share it under
/// two tabs. It has no parameters: all choices stand in `g_SelectStageInfo`, where the start of the battle
/// finds them.
class ZiVuriScreen_DungeonList : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnTab(int tab);
    void OnClickDungeonInfo();
    void OnClick_ButtonStart();
    void OnClick_ButtonAlarm() { SSSceneManager::PopUp("ZiVuriPopup_RiftDungeonAlarm"); }
    void OnClick_ButtonAwaken() { SSSceneManager::PopUp("ZiVuriPopup_AwakenResourceList"); }
    void OnClick_ButtonHeroPiece() { SSSceneManager::PopUp("ZiVuriPopup_HeroPiece"); }
    void OnClick_ButtonStall() { NetworkManager::Open_ShopList(_tagSHOPTYPE::SHOP); }
    void OnButtonGameDesc();

    Ref<DungeonList> m_DungeonList;
    Ref<DungeonStageList> m_DungeonStageList;
    std::vector<Ref<Toggle>> m_TabMenu;
    Ref<Object> TabPanel, ButtonAlarm, ButtonAwaken, ButtonHeroPiece, m_stallButton, rewardPanel, m_chosen;
    Ref<Button> ButtonStart;
    Ref<Label> m_stallText, DungeonModeName, DungeonInfoName, ButtonStartText, rewardCount;
    Ref<Image> rewardIcon, m_infoSign;

private:
    void KeepRiftsFresh();
    void OnRifts();
    void CallbackClickItem(const SelectDungeonCardShowData& card);
    int AreaToShow() const;
    void DrawButtons();
    void DrawStartButton();
    Ptr<RiftDungeonData> ChosenRift() const;

    bool isGoStartKey = false;  // the music goes on
};

COMPONENT(ZiVuriScreen_DungeonList, MenuScene)
FIELDS(m_DungeonList, m_DungeonStageList, m_TabMenu, TabPanel, ButtonAlarm, ButtonAwaken, ButtonHeroPiece,
       m_stallButton, m_stallText, rewardPanel, m_chosen)
FIELDS(ButtonStart, DungeonModeName, DungeonInfoName, ButtonStartText, rewardCount, rewardIcon, m_infoSign)
HANDLERS(OnTab, OnClickDungeonInfo, OnClick_ButtonStart, OnClick_ButtonAlarm, OnClick_ButtonAwaken,
         OnClick_ButtonHeroPiece, OnClick_ButtonStall, OnButtonGameDesc)
NEEDS(m_DungeonList, m_DungeonStageList, m_TabMenu, rewardIcon, m_infoSign);

namespace {

// An index without a row gives `None`, which matches no family, so callers can pass an index that
// may be unset.
AreaModeType ModeOfArea(int index) {
    auto area = RowOf<DataStage_AreaBase>(index);
    return area ? area->eAreaModeType : AreaModeType::None;
}

bool HasTab(AreaModeType family) {
    return family == AreaModeType::RiftDungeon || family == AreaModeType::SpecialDungeon;
}

// Tab and root index are set together, so that the lit toggle and the family shown agree. The
// chosen dungeon stays; who needs it cleared, as `OnTab` does, must do so himself.
void ChooseTab(_tagDUNGEON_TYPE tab) {
    g_SelectStageInfo->m_RiftDungeonCurrentTabMenu = tab;
    g_SelectStageInfo->nAreaRootIndex = tab == _tagDUNGEON_TYPE::Speacial
                                            ? _tagDEFAULT::SPECIAL_DUNGEON_ROOT_INDEX
                                            : _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX;
}

/// The tab of the last visit, unless the opener has chosen a stage: then that one's tab and dungeon.
void ChooseFirstTab() {
    auto& choice = *g_SelectStageInfo;
    int area = choice.tableStageBase ? choice.tableStageBase->excelData.area : 0;
    // Without a stage, or with one from another family, only the tab is restored; `nAreaIndex`
    // stays as it was.
    if (!HasTab(ModeOfArea(area))) return ChooseTab(choice.m_RiftDungeonCurrentTabMenu);
    bool isRift = ModeOfArea(area) == AreaModeType::RiftDungeon;
    ChooseTab(isRift ? _tagDUNGEON_TYPE::Rift : _tagDUNGEON_TYPE::Speacial);
    auto& rifts = *UserData::lRiftDungeonDatas;
    // If the choice names rift 77 and that is unknown, the first rift of the same area takes its
    // place, say 81. If there is none, both `nRID` and the area become 0, which stands for no
    // choice.
    if (isRift && !rifts.GetData(choice.nRID)) {  // it is gone, or the opener had yet to hear of it
        auto rift = FirstWith(rifts.Datas, &RiftDungeonData::AreaIndex, area);
        choice.nRID = rift ? rift->RID : 0;
        if (!rift) area = 0;
    }
    choice.nAreaIndex = area;
}

}  // namespace

void ZiVuriScreen_DungeonList::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnReply(this, {IC_RiftList, IC_UpdateValue}, &ZiVuriScreen_DungeonList::OnRifts);
    // The list of a rift's visitors does not affect which dungeon is chosen, so it needs no step
    // before the redraw.
    OnReply(this, IC_RiftUserList, &MenuScene::Redraw);
    m_DungeonList->callbackClickHandler =
        Safe([this](const Ptr<SelectDungeonCardShowData>& card) { CallbackClickItem(*card); });
    // When the chosen dungeon opens or closes, the start button alone is drawn again, not the
    // whole list.
    m_DungeonList->redrawStartButtonHandler = Safe([this] { DrawStartButton(); });
    m_DungeonStageList->callbackClickHandler = Safe([this](int stage) {
        g_SelectStageInfo->nStageIndex = stage;
        Redraw();
    });
}

void ZiVuriScreen_DungeonList::OnEnable() {
    MenuScene::OnEnable();
    // Reset at each return from the battle popup, so that the next way out changes the music
    // again.
    isGoStartKey = false;
    AreaModeType family = ModeOfArea(g_SelectStageInfo->nAreaRootIndex);
    // These two families have no tabs and no rifts: the opener's root stands.
    if (family == AreaModeType::RuneDungeon || family == AreaModeType::AwakenDungeon) return;
    ChooseFirstTab();  // also when the world map, opened over a guild's rifts, has chosen another root
    KeepRiftsFresh();
}

/// Not all ways to the rifts ask for them. Who only passes on his way home does not: the reply would bring
/// him back.
void ZiVuriScreen_DungeonList::KeepRiftsFresh() {
    // The special tab asks for nothing; `OnTab` calls this again when the player changes over to
    // the rifts.
    if (g_SelectStageInfo->m_RiftDungeonCurrentTabMenu == _tagDUNGEON_TYPE::Rift &&
        !NetworkManager::AreRiftsFresh())
        CallLater("Rifts", 0,
                  [this] { NetworkManager::SendWhenFree(*this, NetworkManager::SendPacket_RiftList); });
}

/// The chosen one may have closed meanwhile, or new ones stand before it.
void ZiVuriScreen_DungeonList::OnRifts() {
    auto& choice = *g_SelectStageInfo;
    // The mode is checked first because `nRID` is 0 for dungeons that are not rifts: by the number
    // alone, a chosen special dungeon would look gone.
    bool isGone = ModeOfArea(choice.nAreaIndex) == AreaModeType::RiftDungeon &&
                  !UserData::lRiftDungeonDatas->GetData(choice.nRID);
    if (isGone) {
        choice.nAreaIndex = 0;
        // The stage belongs to the dungeon, so it must go with it.
        choice.nStageIndex = 0;
    }
    m_DungeonList->ShowChosenNext();
    Redraw();
}

void ZiVuriScreen_DungeonList::OnDisable() {
    MenuScene::OnDisable();
    if (!isGoStartKey) SSSceneManager::Audio_PlayMusic("bgm_worldmap");
}

/// Who comes back from a story's stage finds the dungeon that he left, or the first rift. This waits for
/// `Draw`: who only passes the list may be on his way to such a stage.
int ZiVuriScreen_DungeonList::AreaToShow() const {
    int area = g_SelectStageInfo->nAreaIndex;
    AreaModeType family = ModeOfArea(g_SelectStageInfo->nAreaRootIndex), mode = ModeOfArea(area);
    // Under the tabs, a rift or special dungeon is kept whichever of the two tabs is lit; anything
    // else becomes 0.
    if (HasTab(family)) return HasTab(mode) ? area : 0;  // a feast's dungeon may be open as a rift
    if (area == 0 || mode == family) return area;
    // If the root is the rune dungeons but the area is a story's, the card still selected in the
    // list gives the dungeon to return to, provided it is a rune dungeon itself.
    auto left = m_DungeonList->GetSelectDungeon();
    return left && ModeOfArea(left->nDifficulty) == family ? left->nDifficulty : 0;
}

void ZiVuriScreen_DungeonList::Draw() {
    constexpr float BELOW_TABS = -52;
    auto& choice = *g_SelectStageInfo;
    // Written back, since the lists and buttons below read the shared choice and must all see the
    // same dungeon.
    choice.nAreaIndex = AreaToShow();
    auto root = RowOf<DataStage_AreaBase>(choice.nAreaRootIndex);
    bool hasTabs = root && HasTab(root->eAreaModeType);
    SetUI_Text(DungeonModeName, root ? root->excelData.areaname : "");
    SetUI_ActiveSelf(ButtonAlarm, hasTabs);
    SetUI_ActiveSelf(TabPanel, hasTabs);
    if (hasTabs) m_TabMenu.at(static_cast<size_t>(choice.m_RiftDungeonCurrentTabMenu))->SetOn(true);
    Object& list = m_DungeonList->GetObject();
    // Only the upper edge moves: 52 down to make room for the tabs, or back to 0 without them.
    list.SetOffsets(list.OffsetMin(), {list.OffsetMax().x, hasTabs ? BELOW_TABS : 0});

    m_DungeonList->MakeDungeonList();
    // Must follow `MakeDungeonList`: `ChosenRift` reads the selected card, which would otherwise
    // be that of the last drawing.
    m_DungeonStageList->MakeStageList(ChosenRift());
    // Comes after the stage list, which may have just chosen a stage where none was set.
    GetObject().Get<DungeonInfo>()->Show(choice.nAreaIndex, choice.nStageIndex);
    SetUI_ActiveSelf(m_chosen, choice.nAreaIndex > 0);
    SSSceneManager::Audio_PlayMusic(Adventure::MusicOfFeast(choice.nAreaIndex).value_or("bgm_worldmap"));
    DrawButtons();
    DrawStartButton();
}

void ZiVuriScreen_DungeonList::DrawButtons() {
    constexpr int MOST_USED_HEROES = 20463, VISITS = 20475, OPENING_HOURS = 21446;
    AreaModeType mode = ModeOfArea(g_SelectStageInfo->nAreaIndex);
    auto rift = ChosenRift();
    SetUI_ActiveSelf(ButtonAwaken, mode == AreaModeType::AwakenDungeon);
    SetUI_ActiveSelf(ButtonHeroPiece, mode == AreaModeType::RiftDungeon);
    auto& stage = g_SelectStageInfo->tableStageBase;
    // The stall appears only while the chosen stage gives festival tokens and its dungeon is open.
    // No stage means no stall.
    SetUI_ActiveSelf(m_stallButton, stage && std::ranges::count(stage->lStageRewardID, FESTIVAL_TOKEN) > 0 &&
                                        !IsDungeonClosed(g_SelectStageInfo->nAreaIndex, rift));
    SetUI_Text(m_stallText, GetMsg("Dungeon_Stall", {AmountOwned(FESTIVAL_TOKEN)}));
    bool hasHours = mode == AreaModeType::SpecialDungeon;
    // A rift comes first, whatever its area's mode, so sign and text both speak of its visitors.
    // Next come the special dungeons with their hours, then all others.
    m_infoSign->SetSprite(rift ? "Sign_People" : hasHours ? "Sign_Clock" : "Sign_Chart");
    SetUI_Text(DungeonInfoName, rift ? GetMsg(VISITS, {rift->TotalEnterCount})
                                     : GetMsg(hasHours ? OPENING_HOURS : MOST_USED_HEROES));
}

void ZiVuriScreen_DungeonList::DrawStartButton() {
    constexpr int TO_BATTLE = 20159;
    auto& choice = *g_SelectStageInfo;
    auto area = RowOf<DataStage_AreaBase>(choice.nAreaIndex);
    if (!area || !choice.tableStageBase) return;
    auto rift = ChosenRift();
    bool isClosed = IsDungeonClosed(choice.nAreaIndex, rift);
    // A limit of 0 means that entries are not counted. With a limit of 5 and 2 used, 3 are left
    // and the button reads "(3/5)"; with 5 used it is disabled. A closed rift gets 0 to drop the
    // count from the text, while `isClosed` still keeps the button off.
    int limit = HasTab(area->eAreaModeType) && !(rift && isClosed) ? area->excelData.rift_enter_count : 0;
    // Without a limit this is 0 or less and means nothing; both uses below look at `limit` first.
    int left = limit - EntriesUsed(*area, choice.nRID);
    bool canStart = !isClosed && (limit < 1 || left > 0);
    SetUI_Text(ButtonStartText,
               limit > 0 ? Format("{0} ({1}/{2})", GetMsg(TO_BATTLE), left, limit) : GetMsg(TO_BATTLE));
    SetUI_ButtonInteractable(ButtonStart, canStart);

    auto& stage = choice.tableStageBase->excelData;
    auto prize = RowOf<DataItem_Item>(stage.first_reward_id);
    // The prize is for the first clearing, so it disappears once the stage is cleared, and also
    // while the stage cannot be started.
    SetUI_ActiveSelf(rewardPanel,
                     canStart && prize && stage.first_reward_count > 0 && !IsStageCleared(stage.Index));
    if (prize) rewardIcon->SetSprite(prize->excelData.icon);
    SetUI_Text(rewardCount, std::to_string(stage.first_reward_count));
}

// Null both when no card is selected and when the selected dungeon is not a rift. It follows the
// card, not `nRID`.
Ptr<RiftDungeonData> ZiVuriScreen_DungeonList::ChosenRift() const {
    auto card = m_DungeonList->GetSelectDungeon();
    return card ? card->sRiftDungeonData : nullptr;
}

void ZiVuriScreen_DungeonList::CallbackClickItem(const SelectDungeonCardShowData& card) {
    // A second tap on the chosen dungeon would otherwise reset its stage to 0 and lose the
    // player's choice.
    if (card.bCheck) return;
    g_SelectStageInfo->nAreaIndex = card.nDifficulty;
    g_SelectStageInfo->nRID = card.sRiftDungeonData ? card.sRiftDungeonData->RID : 0;
    // 0 leaves it to the stage list to choose the deepest open stage of the new dungeon.
    g_SelectStageInfo->nStageIndex = 0;
    Redraw();
}

void ZiVuriScreen_DungeonList::OnTab(int tab) {
    auto& choice = *g_SelectStageInfo;
    // A toggle that is not on, or the tab already current, changes nothing; otherwise the chosen
    // dungeon would be cleared without need.
    if (!m_TabMenu.at(static_cast<size_t>(tab))->IsOn() ||
        tab == static_cast<int>(choice.m_RiftDungeonCurrentTabMenu))
        return;
    ChooseTab(static_cast<_tagDUNGEON_TYPE>(tab));
    choice.nAreaIndex = 0;
    choice.nStageIndex = 0;
    // Called after `ChooseTab`, since it looks at the current tab. The redraw does not wait for
    // the reply: it shows the rifts already known, and `OnRifts` draws again later.
    KeepRiftsFresh();
    Redraw();
}

void ZiVuriScreen_DungeonList::OnClickDungeonInfo() {
    auto& choice = *g_SelectStageInfo;
    if (!m_DungeonList->GetSelectDungeon()) return;
    if (ModeOfArea(choice.nAreaIndex) == AreaModeType::SpecialDungeon)
        return SSSceneManager::PopUp("ZiVuriPopup_BuffEvent");
    if (auto rift = ChosenRift()) return NetworkManager::SendPacket_RiftUserList(rift->RID);
    // If this returns true, nothing more is done here. Otherwise the popup opens at once; it gets
    // no parameters, so area and stage are stored first.
    if (NetworkManager::SendPacket_StageClear_HeroDeck_Stats(choice.nStageIndex,
                                                             UserData::sTowerStageData->nTowerCurrentMonth))
        return;
    choice.nStatsAreaIndex = choice.nAreaIndex;
    choice.nStatsStageIndex = choice.nStageIndex;
    SSSceneManager::PopUp("ZiVuriPopup_StageClearHeroDeckStats");
}

void ZiVuriScreen_DungeonList::OnClick_ButtonStart() {
    if (CheckSceneWaitKey()) return;
    auto rift = ChosenRift();
    // A rift is checked again at the tap, because its time may have run out since the button was
    // drawn.
    if (rift && TellIfShut(IsDungeonClosed(rift->AreaIndex, rift) ? Door::CLOSED : Door::OPEN)) return;
    g_SelectStageInfo->nRID = rift ? rift->RID : 0;
    // Set before the popup is added, so that `OnDisable` finds it and leaves the music as it is.
    isGoStartKey = true;
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

void ZiVuriScreen_DungeonList::OnButtonGameDesc() {
    constexpr int TITLE = 40609, RULES = 40610;
    Explain(TITLE, RULES);
}
