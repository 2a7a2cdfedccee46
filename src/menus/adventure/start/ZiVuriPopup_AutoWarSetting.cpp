/*
 * Lets the player set how many battles are fought in a row, or how high a tower is climbed, and
 * which events end the series. OnSet turns the stage and the rift into a plan, and Draw copies the
 * stored settings into the controls. From then on the choices live in the controls and in two
 * counters until Save hands them back. With no series running, OnButtonStart saves and switches
 * the repeat status on; with one running, OnButtonLeave offers to apply the changes through
 * OnButtonUpdate, and OnButtonStop ends it. The series record is shared through g_SelectStageInfo,
 * so what is written to it here holds outside this popup too.
 */
#include "menus/adventure/start/ZiVuriPopup_AutoWarSetting.h"

#include "battle/field/GameManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/SharedTexts.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/AreaModeType.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/account/Mail.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/AutoWarSettingData.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/event/GMEventData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/item/HeldItems.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_AutoWarSetting, MenuScene)
FIELDS(m_PopupTitleText, m_countTitle, m_AutoCountText, APText, ShortageAPDescText, costText, eventCostText,
       m_MyHeroPieceItemCount)
FIELDS(m_GetHeroPieceTitle, m_HeroPieceCountText, m_HeroPieceItemImg, m_HeroPieceCountSlider,
       m_LoseStopToggle, m_AlarmRiftToggle)
FIELDS(m_RiftStopToggle, m_AlarmEndRepeatWarToggle, m_HeroPieceCountToggle, m_MaxLevelHeroToggle,
       m_TowerModeDeckToggle)
FIELDS(m_sNormalStatusBtnPanel, m_sRepeatStatusBtnPanel, MaxLevelControlPanel, HeroPieceControlPanel,
       ToweModeDeckControlPanel)
HANDLERS(OnStep, OnButtonMax, OnSliderHeroPiece, OnButtonStart, OnButtonStop, OnButtonReward, OnButtonLeave)
NEEDS(m_AutoCountText, m_HeroPieceCountSlider, m_LoseStopToggle, m_AlarmRiftToggle, m_RiftStopToggle,
      m_AlarmEndRepeatWarToggle, m_HeroPieceCountToggle);

namespace {

// Hands out the shared record itself, not a copy: an assignment through it takes effect at once,
// without Save. The record must exist, as nothing here checks for null.
AutoWarSettingData& Series() {
    return *g_SelectStageInfo->sRepeatWarSettingData;
}

// The planned total less what remains: 10 planned with 7 remaining gives 3, the battle under way
// included. Without a running series it is 0, whatever the two counts still hold.
int BattlesBegun() {
    return g_SelectStageInfo->IsRepeating() ? Series().nSaveAutoCount - Series().nRemainRepeatWarCount : 0;
}

// A negative place, for a group with nothing switched on, becomes 0, so the first choice stands
// in.
int ChosenOf(const std::vector<Ref<Toggle>>& group) {
    return std::max(0, FirstThatIsOn(group));
}

// A stored place outside the group is ignored and leaves the toggles as they are.
void ChooseIn(const std::vector<Ref<Toggle>>& group, int place) {
    if (place >= 0 && place < std::ssize(group)) group[static_cast<size_t>(place)]->SetOn(true);
}

// The reward list popup takes these by position: rewards, battles begun, wins, losses, reason. The
// count is worked out without asking whether a series is running, unlike BattlesBegun.
List OutcomeSoFar(_tagREPEATWAR_STOP_TYPE why) {
    Ptr<RepeatWarListInventoryDatas> rewards = UserData::lRepeatWarRewardDatas;
    return {rewards, Series().nSaveAutoCount - Series().nRemainRepeatWarCount, Series().nRepeatWarWinCount,
            Series().nRepeatWarLoseCount, why};
}

}  // namespace

void ZiVuriPopup_AutoWarSetting::OnCreate() {
    MenuScene::OnCreate();
    // A purchase or a gift can change the action points, so the count and its colour are drawn
    // again. A full Draw would read the stored settings back into the controls and lose choices
    // not yet saved.
    OnReply(this, {IC_ItemUse, IC_ItemBuy, IC_MailTakeGift}, &ZiVuriPopup_AutoWarSetting::DrawCount);
}

void ZiVuriPopup_AutoWarSetting::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // A parameter that is not given falls back to the stage or rift of the plan held so far.
    m_plan = StartPlan(Param(data, 0, m_plan.m_nStageIndex), Param(data, 1, m_plan.m_nRID));
}

void ZiVuriPopup_AutoWarSetting::Draw() {
    constexpr int REPEAT = 21272, CLIMB = 22416, BEST_FLOOR = 22418, ENDS_WITHOUT_POINTS = 21282,
                  CLIMB_ENDS_WITHOUT_POINTS = 22435;
    if (!m_plan.m_sAreaBase) return Close();
    // A stored count may be more than is possible now: 50 stored with a maximum of 30 shows 30.
    // While a series runs, HasChanges then sees a difference from the stored 50.
    m_nAutoCount = std::min(GetRepeatMaxCount(), Series().nSaveAutoCount);
    m_AutoFloorCount = ChosenFloor();

    SetUI_Text(m_PopupTitleText, GetMsg(IsTower() ? CLIMB : REPEAT));
    SetUI_Text(m_countTitle, IsTower() ? GetMsg(BEST_FLOOR, {m_plan.BestFloor()}) : GetMsg("Repeat_Battles"));
    SetUI_Text(ShortageAPDescText, GetMsg(IsTower() ? CLIMB_ENDS_WITHOUT_POINTS : ENDS_WITHOUT_POINTS));
    SetUI_TextNumber(costText, m_plan.m_sStageBase->excelData.cost);
    SetUI_TextNumber(eventCostText, CostOfOne());
    // The label's parent is switched, so that whatever stands around the event price goes with it
    // when the mode has no price event.
    if (eventCostText)
        SetUI_ActiveSelf(eventCostText->GetObject().Parent(), ApPriceEvent(m_plan.m_eAreaMode) != nullptr);
    SetUI_ActiveSelf(m_sNormalStatusBtnPanel, !g_SelectStageInfo->IsRepeating());
    SetUI_ActiveSelf(m_sRepeatStatusBtnPanel, g_SelectStageInfo->IsRepeating());
    DrawHeroPieces();
    DrawRules();
    DrawCount();
}

// Besides drawing, this writes to the series which pieces the stage drops (0 for none) and which
// checks are to be skipped. Exactly one of the three panels is shown: the tower's in a tower,
// otherwise that for pieces or that for the highest level. bNoCheckMaxHeroLevel is true just when
// the panel for the highest level is hidden.
void ZiVuriPopup_AutoWarSetting::DrawHeroPieces() {
    constexpr int GATHER_PIECES = 22428, PIECE_OF_HERO = 3;
    auto item = RowOf<DataItem_Item>(m_plan.m_sStageBase->excelData.reward_draw_1);
    bool dropsPieces = item && item->excelData.type == PIECE_OF_HERO;
    Series().nGetHeroPieceItemID = dropsPieces ? item->excelData.index : 0;
    Series().bNoCheckMaxHeroLevel = dropsPieces || IsTower();
    Series().bNoCheckRemainRepeatWarCount = IsTower();
    SetUI_ActiveSelf(HeroPieceControlPanel, dropsPieces && !IsTower());
    SetUI_ActiveSelf(MaxLevelControlPanel, !dropsPieces && !IsTower());
    SetUI_ActiveSelf(ToweModeDeckControlPanel, IsTower());
    if (!dropsPieces) return;
    auto& row = item->excelData;
    SetUI_Text(m_MyHeroPieceItemCount,
               GetMsg(SharedText::SO_MANY_OF, {AmountOwned(row.index), row.system_efx_param2}));
    SetUI_Text(m_GetHeroPieceTitle, GetMsg(GATHER_PIECES, {row.name}));
    m_HeroPieceItemImg->SetSprite(row.icon);
}

// Puts the stored rules into the controls, overwriting what the player has set but not saved.
// Stored numbers above 0 mean a toggle is on.
void ZiVuriPopup_AutoWarSetting::DrawRules() {
    const AutoWarSettingData& series = Series();
    ChooseIn(m_MaxLevelHeroToggle, series.nMaxLevelStopType);
    ChooseIn(m_TowerModeDeckToggle, series.nTowerModeDeckType);
    // One toggle serves two stored values, one for towers and one for other battles. Save and
    // HasChanges must make the same choice between them.
    m_LoseStopToggle->SetOn((IsTower() ? series.nTowerModeLoseStopStatus : series.nLoseStopStatus) > 0);
    m_AlarmRiftToggle->SetOn(series.nRiftAlarm > 0);
    m_RiftStopToggle->SetOn(series.nOpenRiftStop > 0);
    m_AlarmEndRepeatWarToggle->SetOn(series.nEndRepeatWarAlarm > 0);
    m_HeroPieceCountToggle->SetOn(series.nGetHeroPieceOn > 0);
    m_HeroPieceCountSlider->SetValue(static_cast<float>(series.nGetHeroPieceCount));
    // Called directly, so that the label agrees with the slider without relying on SetValue to
    // raise an event.
    OnSliderHeroPiece();
    // Hidden outside Explore, yet Save and HasChanges still read both toggles, so they must carry
    // the stored values there too.
    for (auto& ofRifts : {m_AlarmRiftToggle, m_RiftStopToggle})
        SetUI_ActiveSelf(ofRifts, m_plan.Is(AreaModeType::Explore));
}

// Also runs when a reply comes in, which is why it checks for the area itself.
void ZiVuriPopup_AutoWarSetting::DrawCount() {
    if (!m_plan.m_sAreaBase) return;
    int points = UserData::sTicketData->AP;
    int most = NetworkManager::MaxApAtLevel(UserData::sCharacterData->GetPlayerLevel());
    SetUI_Text(APText, Format("{0}/{1}", points, most));
    SetUI_TextNumber(m_AutoCountText, IsTower() ? m_AutoFloorCount : m_nAutoCount);
    // The colour turns red when the points don't cover the battles still to be paid for. At a cost
    // of 6, with 10 chosen and 3 begun, 42 points are needed, so 41 shows red. A tower's floor
    // stays white.
    m_AutoCountText->SetColor(
        HexToColor(IsTower() || points >= CostOfOne() * BattlesToPay() ? "#ffffff" : "#f54b69"));
}

// The highest value the counter may take. In a tower without an entry limit that is a floor: the
// best one reached, at least 1 and at most the top floor. Elsewhere it is a number of battles from
// the tuning value, and for special and rift dungeons with an entry limit it depends on the
// entries left.
int ZiVuriPopup_AutoWarSetting::GetRepeatMaxCount() const {
    int most = Tuning("c_battle_repeat_max_count"), limit = m_plan.m_sAreaBase->excelData.rift_enter_count;
    if (limit < 1) return IsTower() ? std::clamp(m_plan.BestFloor(), 1, _tagDEFAULT::TOWER_TOP_FLOOR) : most;
    if (!m_plan.Is(AreaModeType::SpecialDungeon) && !m_plan.Is(AreaModeType::RiftDungeon))
        return std::max(most, 1);
    int left = limit - EntriesUsed(*m_plan.m_sAreaBase, m_plan.m_nRID);
    // A rift counts an entry once it is won, so that of the battle under way is still among those left.
    bool isCountedTwice =
        m_plan.Is(AreaModeType::RiftDungeon) && BattlesBegun() > 0 && GameManager::GetInstance();
    // Battles already begun are added because the count covers the whole series, while their
    // entries are gone from those left. In a rift with a limit of 5, 2 entries used and the third
    // battle under way, 3 + 3 - 1 gives 5. The result stays at 1 or more even with no entries
    // left.
    return std::max(BattlesBegun() + left - isCountedTwice, 1);
}

// In a tower the goal is at least the floor after the current one. With floor 12 current and 20
// the maximum, a stored 10 becomes 13 and a stored 40 becomes 20. Elsewhere the stored floor is
// passed through, so that Save writes it back unchanged.
int ZiVuriPopup_AutoWarSetting::ChosenFloor() const {
    int floor = Series().nSaveTowerModeFloorAutoCount;
    return IsTower() ? std::min(GetRepeatMaxCount(), std::max(m_plan.CurrentFloor() + 1, floor)) : floor;
}

int ZiVuriPopup_AutoWarSetting::CostOfOne() const {
    return ApCostOf(m_plan.m_sStageBase->excelData.cost, m_plan.m_eAreaMode);
}

// Battles already begun are not paid for again: 10 chosen with 3 begun leaves 7. The upper bound
// is at least the chosen count, so it cuts nothing off while the number begun is not negative.
int ZiVuriPopup_AutoWarSetting::BattlesToPay() const {
    return std::clamp(m_nAutoCount - BattlesBegun(), 0,
                      std::max(Tuning("c_battle_repeat_max_count"), m_nAutoCount));
}

// A step down is held at the lower bound and a step up at the maximum, so a large step simply
// lands on the bound. With 3 battles begun, a count of 5 stepped by -10 becomes 3, since a running
// series can't be planned shorter than what has been fought.
void ZiVuriPopup_AutoWarSetting::OnStep(int by) {
    int& count = IsTower() ? m_AutoFloorCount : m_nAutoCount;
    int least = IsTower() ? std::min(m_plan.CurrentFloor() + 1, _tagDEFAULT::TOWER_TOP_FLOOR)
                          : std::max(BattlesBegun(), 1);
    count = by < 0 ? std::max(count + by, least) : std::min(count + by, GetRepeatMaxCount());
    DrawCount();
}

/// As many as the action points pay for; in a tower, as high as the player has ever been.
void ZiVuriPopup_AutoWarSetting::OnButtonMax() {
    constexpr int NOT_WHILE_REPEATING = 21953;
    // A step as large as the whole tower is cut by OnStep to the highest floor allowed.
    if (IsTower()) return OnStep(_tagDEFAULT::TOWER_TOP_FLOOR);
    if (g_SelectStageInfo->IsRepeating()) return Tell(GetMsg(NOT_WHILE_REPEATING));
    // With 50 points at a cost of 6 this gives 8, if the maximum allows it. A cost of 0 would
    // divide by zero, so 1 is taken instead. Too few points for a single battle also give 1, which
    // DrawCount then shows in red.
    m_nAutoCount = std::max(
        1, std::min(GetRepeatMaxCount(), CostOfOne() > 0 ? UserData::sTicketData->AP / CostOfOne() : 1));
    DrawCount();
}

void ZiVuriPopup_AutoWarSetting::OnSliderHeroPiece() {
    constexpr int SO_MANY_PIECES = 22429;
    SetUI_Text(m_HeroPieceCountText,
               GetMsg(SO_MANY_PIECES, {static_cast<int>(m_HeroPieceCountSlider->GetValue())}));
}

/// If not, more of them are offered.
bool ZiVuriPopup_AutoWarSetting::HasActionPointsFor(int battles) const {
    // More than a test: when points are short it leaves the whole price, not the missing part, in
    // autoWarCnt and requests the mail list for buying points. 10 battles at 6 with 40 points
    // leave 60 there. When there are enough, the note is reset to 0.
    bool isEnough = UserData::sTicketData->AP >= battles * CostOfOne();
    NetworkManager::autoWarCnt = isEnough ? 0 : battles * CostOfOne();
    if (!isEnough) NetworkManager::SendMailList(MailListFor::BUYING_AP);
    return isEnough;
}

// The count and the loss rule exist separately for towers and other battles, and those not edited
// here are passed back as stored. In a tower m_nAutoCount was capped by a number of floors, so it
// must not replace the stored count. The arguments are plain numbers and booleans, so the compiler
// won't notice two that are swapped.
void ZiVuriPopup_AutoWarSetting::Save() {
    const AutoWarSettingData& series = Series();
    int stopsAtLoss = m_LoseStopToggle->IsOn();
    g_SelectStageInfo->SaveAutoWarSetting(
        IsTower() ? series.nSaveAutoCount : m_nAutoCount, ChosenOf(m_MaxLevelHeroToggle),
        IsTower() ? series.nLoseStopStatus : stopsAtLoss, m_AlarmRiftToggle->IsOn(), m_RiftStopToggle->IsOn(),
        m_AlarmEndRepeatWarToggle->IsOn(), m_HeroPieceCountToggle->IsOn(),
        static_cast<int>(m_HeroPieceCountSlider->GetValue()), m_AutoFloorCount,
        ChosenOf(m_TowerModeDeckToggle), IsTower() ? stopsAtLoss : series.nTowerModeLoseStopStatus);
}

// The points are checked last, because a shortage sends a request, which is pointless if the stage
// is shut. A tower asks for the price of one battle, as its goal is a floor and not a number of
// battles. The settings are saved before the status changes, and the status before closing, since
// the opener looks for a running series then.
void ZiVuriPopup_AutoWarSetting::OnButtonStart() {
    if (g_SelectStageInfo->IsRepeating() || TellIfShut(m_plan.GetDoor()) ||
        !HasActionPointsFor(IsTower() ? 1 : m_nAutoCount))
        return;
    Save();
    Series().nCurrentGetHeroPieceCount = 0;
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
    Close();
}

void ZiVuriPopup_AutoWarSetting::OnButtonUpdate() {
    constexpr int SETTINGS_WERE_CHANGED = 20254;
    if (!IsTower()) {
        // Worked out before Save passes on the new total, because BattlesBegun compares the stored
        // total with the remainder. With 10 stored, 7 remaining and 15 chosen, 12 are to come, and
        // 15 - 12 still gives 3 begun. If the points don't suffice, the series is left as it was.
        int toCome = BattlesToPay();
        if (!HasActionPointsFor(toCome)) return;
        Series().nRemainRepeatWarCount = toCome;
    }
    Save();
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::UPDATE);
    Close();
    UIToastMsg::ShowAtAnySpeed(SETTINGS_WERE_CHANGED);
}

void ZiVuriPopup_AutoWarSetting::OnButtonStop() {
    constexpr int STOP_REPEATING = 21293, STOP_CLIMBING = 22440;
    Ask(this, GetMsg(IsTower() ? STOP_CLIMBING : STOP_REPEATING), [this] {
        // Read before the status is set to STOP, so that the figures are those of the series while
        // it still ran.
        List outcome = OutcomeSoFar(_tagREPEATWAR_STOP_TYPE::USER_STOP);
        g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
        SSSceneManager::PopUp("ZiVuriPopup_RepeatWarRewardList", outcome, {},
                              Safe([this](SSController&) { Close(); }));
    });
}

// Shows the same list as stopping does, but leaves the status alone, so the series goes on.
void ZiVuriPopup_AutoWarSetting::OnButtonReward() {
    SSSceneManager::PopUp("ZiVuriPopup_RepeatWarRewardList",
                          OutcomeSoFar(_tagREPEATWAR_STOP_TYPE::CONFIRM_REWARD));
}

// A tower's floor is compared with ChosenFloor and not with the stored number: Draw may have
// raised or lowered it, and that alone is no change by the player.
bool ZiVuriPopup_AutoWarSetting::HasChanges() const {
    const AutoWarSettingData& series = Series();
    auto differs = [](const Ref<Toggle>& toggle, int stored) { return toggle->IsOn() != (stored > 0); };
    return (IsTower() ? m_AutoFloorCount != ChosenFloor() : m_nAutoCount != series.nSaveAutoCount) ||
           (IsTower() && ChosenOf(m_TowerModeDeckToggle) != series.nTowerModeDeckType) ||
           differs(m_LoseStopToggle, IsTower() ? series.nTowerModeLoseStopStatus : series.nLoseStopStatus) ||
           differs(m_AlarmRiftToggle, series.nRiftAlarm) || differs(m_RiftStopToggle, series.nOpenRiftStop) ||
           differs(m_AlarmEndRepeatWarToggle, series.nEndRepeatWarAlarm) ||
           differs(m_HeroPieceCountToggle, series.nGetHeroPieceOn) ||
           ChosenOf(m_MaxLevelHeroToggle) != series.nMaxLevelStopType ||
           static_cast<int>(m_HeroPieceCountSlider->GetValue()) != series.nGetHeroPieceCount;
}

// Without a running series, choices are dropped unasked, since OnButtonStart is what saves them.
// If the player agrees to apply them but lacks the points, OnButtonUpdate returns early and this
// popup stays open.
void ZiVuriPopup_AutoWarSetting::OnButtonLeave() {
    constexpr int APPLY_THE_CHANGES = 21326;
    if (!g_SelectStageInfo->IsRepeating() || !HasChanges()) return Close();
    Ask(this, GetMsg(APPLY_THE_CHANGES), [this] { OnButtonUpdate(); }, [this] { Close(); });
}

// Takes the same way out as the button, so that the back key can't skip the question about
// changes.
void ZiVuriPopup_AutoWarSetting::OnKeyBack() {
    if (!CheckSceneWaitKey()) OnButtonLeave();
}

/// What a dropped series lacked must not be offered with later purchases.
void ZiVuriPopup_AutoWarSetting::OnClosed() {
    NetworkManager::autoWarCnt = 0;
}
