/*
 * Shows one rift in a popup, from which the player enters it, confirms it or asks its finder to be
 * friends. OnSet reads the argument list into the members, plays a sound and may tell the chat;
 * Draw then looks up the rows again and fills the labels, the guide and the countdown. DrawButton
 * and OnClickRiftDungeon branch on the same finder and flags, so a change to one needs the
 * matching change in the other. EnterRift hands the rift on through g_SelectStageInfo, then leaves
 * for the list of rifts.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Routine.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "menus/shared/heroes/detail/HeroSkillRow.h"
#include "menus/shared/social/FriendInvite.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/Reply.h"
#include "net/requests/stage/StageRequests.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/AutoWarSettingData.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroShowData.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/stage/StageEntry.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

/// A rift that the player has just opened, or that somebody has announced in the chat. It is opened with
/// `List{area, finder's CSN, finder's name, RID, its end, is opened now, tells the chat, came from an item}`.
/// A guild's rift has no finder.
class ZiVuriPopup_OpenRiftDungeon : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClickRiftDungeon();

    Ref<Label> MainTitleText, BottomEnterText, ItemDesc, FinderName, DungeonName, DungeonDesc, BtnText;
    Ref<Countdown> TimeText;
    Ref<Button> MoveBtn;
    Ref<HeroSheet> m_guide;
    Ref<SlotItemCard> sSlotItemCard;
    Ref<Object> heroSkillInfoPanel, DungeonInfoPanel, panelBuff;
    Ref<Image> effectBuff;

private:
    void Announce(const DataStage_AreaBase::Row& area) const;
    void DrawButton();
    void EnterRift();
    Routine CloseSoon();

    // A finder below 1 stands for a guild's rift; Announce, DrawButton and the click all test it
    // that way. OnSet alone writes these members and the flags below.
    int m_nAreaIndex = 0, m_nFinderCSN = 0, m_nRID = 0, m_nTime = 0;
    std::string m_sFinderName;
    bool m_bOpenRift = true, m_bBroadCast = true, m_bUseItem = false;
    bool m_bAutoCloseMode = false;  // during a run of battles
};

COMPONENT(ZiVuriPopup_OpenRiftDungeon, MenuScene)
FIELDS(MainTitleText, BottomEnterText, ItemDesc, FinderName, DungeonName, DungeonDesc, BtnText, TimeText,
       MoveBtn)
FIELDS(m_guide, sSlotItemCard, heroSkillInfoPanel, DungeonInfoPanel, panelBuff, effectBuff)
HANDLERS(OnClickRiftDungeon) NEEDS(TimeText, m_guide, sSlotItemCard, panelBuff, effectBuff);

void ZiVuriPopup_OpenRiftDungeon::OnSet(const Value& data) {
    constexpr int MIDWINTER = 90006;
    MenuScene::OnSet(data);
    m_nAreaIndex = Param(data, 0, 0);
    m_nFinderCSN = Param(data, 1, 0);
    m_sFinderName = Param(data, 2, std::string());
    m_nRID = Param(data, 3, 0);
    m_nTime = Param(data, 4, 0);
    m_bOpenRift = Param(data, 5, true);
    m_bBroadCast = Param(data, 6, true);
    m_bUseItem = Param(data, 7, false);
    // Only a rift opened now gets the timer that Draw starts. One that was announced by somebody
    // stays open even while battles repeat.
    m_bAutoCloseMode = m_bOpenRift && g_SelectStageInfo->IsRepeating();

    auto area = FindRowOf<DataStage_AreaBase>(m_nAreaIndex);
    // The members are set before this return, so Draw meets the same unknown area and closes the
    // popup. No sound is played and the chat is told nothing.
    if (!area) return;
    AudioController::PlayEffect(m_nAreaIndex == MIDWINTER ? "POPUP_open_santa" : "Ancient_popup_select");
    if (m_bOpenRift && m_bBroadCast) Announce(area->excelData);
}

void ZiVuriPopup_OpenRiftDungeon::Announce(const DataStage_AreaBase::Row& area) const {
    auto chat = NetworkChatManager::GetInstance();
    if (!chat || area.rift_join_guide_id < 1) return;
    // The room follows the finder: CSN 0 sends the notice to the guild's room, CSN 57 to the
    // normal one.
    chat->SendPacket_NoticeMessage(_tagChatType::RiftDungeon,
                                   m_nFinderCSN < 1 ? _tagChatRoomType::Guild : _tagChatRoomType::Normal,
                                   area.area_index, area.rift_join_guide_id, m_nTime);
}

void ZiVuriPopup_OpenRiftDungeon::Draw() {
    constexpr int RIFT_FOUND = 20498, FRIENDS_MAY_ENTER = 20499, GUILD_RIFT = 22105,
                  MEMBERS_MAY_ENTER = 22106, GIVES = 20497, FOUND_BY = 20325;
    auto area = FindRowOf<DataStage_AreaBase>(m_nAreaIndex);
    auto stage = area ? FindRowOf<DataStage_StageBase>(area->excelData.start_stage) : nullptr;
    // A rift whose first stage or guide has no row is not shown. This test comes before the guide
    // is made, because his skills are read through guide->heroBaseData further down without
    // another check.
    if (!stage || !RowOf<DataHero_HeroBase>(area->excelData.rift_join_guide_id)) return Close();
    auto guide = HeroShowData::OfKind(area->excelData.rift_join_guide_id);

    SetUI_Text(MainTitleText, GetMsg(m_nFinderCSN != 0 ? RIFT_FOUND : GUILD_RIFT));
    SetUI_Text(BottomEnterText, GetMsg(m_nFinderCSN != 0 ? FRIENDS_MAY_ENTER : MEMBERS_MAY_ENTER));
    // The finder is named only when the rift has one and was not opened just now. The name is a
    // player's own text, so its marks are escaped before it goes into the message.
    SetUI_ActiveSelf(FinderName, m_nFinderCSN > 0 && !m_bOpenRift);
    SetUI_Text(FinderName, GetMsg(FOUND_BY, {EscapeMarks(m_sFinderName)}));
    if (auto prize = RowOf<DataItem_Item>(stage->excelData.reward_draw_1)) {
        sSlotItemCard->SetItem(prize->excelData.index);
        SetUI_Text(ItemDesc, GetMsg(GIVES, {prize->excelData.name}));
    }

    bool showsHero = area->excelData.rift_hero_ui_on == 1;
    auto dungeon = RowOf<DataStage_Difficulty>(m_nAreaIndex);
    SetUI_ActiveSelf(heroSkillInfoPanel, showsHero);
    SetUI_ActiveSelf(DungeonInfoPanel, !showsHero);
    SetUI_Text(DungeonName, area->excelData.areaname);
    SetUI_Text(DungeonDesc, dungeon ? dungeon->excelData.difficulty_desc : "");
    m_guide->Show(guide);
    ShowEffectsOfSkills(panelBuff, effectBuff, guide->heroBaseData->listSkill);

    // The countdown gets DrawButton alone, not Draw: once m_nTime has passed, a call of it
    // switches the button to IS_OVER and leaves the rest of the popup as it is.
    TimeText->Until(m_nTime, Safe([this] { DrawButton(); }));
    DrawButton();
    if (m_bAutoCloseMode) StartRoutine(CloseSoon());
}

Routine ZiVuriPopup_OpenRiftDungeon::CloseSoon() {
    co_await Seconds(3.5f);
    Close();
}

void ZiVuriPopup_OpenRiftDungeon::DrawButton() {
    constexpr int CONFIRM = 20000, IS_OVER = 20609, TO_THE_RIFT = 20592, IN_PROGRESS = 20309,
                  WAS_ASKED = 20630, ASK_FINDER = 20603;
    auto show = [this](int text, bool isEnabled) {
        SetUI_Text(BtnText, GetMsg(text));
        SetUI_ButtonInteractable(MoveBtn, isEnabled);
    };
    auto finder = UserData::dFriendDatas->GetData(m_nFinderCSN);
    // The first match wins, so the order matters. Time comes first: an ended rift can't be
    // pressed, whoever found it. A guild's rift is settled before the tests on friends. A rift
    // opened now comes before the test on the player's own CSN, which would otherwise disable the
    // button for a finder who has just opened it.
    if (GetRemainTime(m_nTime) <= 0) return show(IS_OVER, false);
    if (m_nFinderCSN < 1) return show(CONFIRM, true);
    if (m_bOpenRift) return show(m_bBroadCast && !m_bAutoCloseMode ? TO_THE_RIFT : CONFIRM, true);
    if (m_nFinderCSN == UserData::sCharacterData->CSN ||
        (finder && finder->Status == _tagFRIENDSTATUS::ACCEPTED))
        return show(IN_PROGRESS, false);
    if (finder && finder->Status == _tagFRIENDSTATUS::WAIT) return show(WAS_ASKED, false);
    show(ASK_FINDER, true);
}

void ZiVuriPopup_OpenRiftDungeon::OnClickRiftDungeon() {
    if (m_nFinderCSN > 0 && !m_bOpenRift)
        return AskToBeFriends(this, m_nFinderCSN, m_sFinderName, [this] { Close(); });
    // EnterRift runs under the same conditions under which DrawButton writes TO_THE_RIFT; where it
    // writes CONFIRM, the click only closes the popup.
    m_nFinderCSN > 0 && m_bBroadCast && !m_bAutoCloseMode ? EnterRift() : Close();
}

void ZiVuriPopup_OpenRiftDungeon::EnterRift() {
    auto area = RowOf<DataStage_AreaBase>(m_nAreaIndex);
    // The door is tested at the click, because the rift may have shut while the popup was open.
    // Nothing in g_SelectStageInfo has changed yet at that point.
    if (DoorOf(*area, m_nRID) == Door::CLOSED) return void(TellIfShut(Door::CLOSED));
    g_SelectStageInfo->nAreaRootIndex = _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX;
    g_SelectStageInfo->nAreaIndex = 0;
    g_SelectStageInfo->nStageIndex = area->excelData.start_stage;
    g_SelectStageInfo->nRID = m_nRID;

    const std::string WORLD_MAP = "ZiVuriScreen_Area", RIFTS = "ZiVuriScreen_DungeonList";
    // CloseAllPopUp can take this popup with it, so the flag is copied first and askForRifts
    // captures nothing. Code after that call must not touch the members.
    bool staysAbove = m_bUseItem;
    auto askForRifts = [] { NetworkManager::SendPacket_RiftList(); };
    SSSceneManager::CloseAllPopUp();
    if (!staysAbove) return NetworkManager::GoByWayOf(WORLD_MAP, RIFTS, askForRifts);
    UILoadScene::ShowWaiter(RIFTS);
    SSSceneManager::AddScreen(WORLD_MAP, {}, false, [=](SSController&) { askForRifts(); });
}
