/*
 * Shows the level and experience of the season pass and lets gains run up as an animation. A
 * purchase or a quest's reward reaches OnExpGained, which starts UIFX_LevelUp from the gauge's
 * present place; other replies go to MakeList, which redraws at once. m_isLevelingUp keeps
 * MakeList from overwriting the gauge during the show and stands for one wait held with the scene
 * manager, which EndLevelUp gives back. before_Level stays at the old level until MakeLevelPanel
 * catches up.
 */
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/item/events/DataItem_event_Pass.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/EventPage.h"
#include "menus/events/pass/PassQuests.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/IndicatorType.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/shop/ShopData.h"
#include "util/event/SeasonPassRules.h"
#include "util/quest/QuestGates.h"

/// The season pass: its level, which rises before the player's eyes, and the red dots of its three tabs.
class ZiVuriPopup_Event_TarrowPass : public EventPage {
public:
    void OnCreate() override;
    // A page that is closed in the middle of the show must still give its wait back.
    void OnDisable() override { EndLevelUp(); }

protected:
    void MakeList() override;
    int EndTime() const override;
    void OnButton_BuyExp();
    void OnButton_LevelUpClose() { m_LevelUpPanel->SetActive(false); }

    std::vector<Ref<Object>> m_lRedDot;  // by PassQuests::Page
    Ref<Label> m_LevelText, m_ExpText, m_CrystalAmountText, m_LevelupLevelText;
    Ref<Slider> m_ExpSlider;
    Ref<Button> m_BuyExpButton;
    Ref<Object> m_LevelUpPanel;
    Ref<SlotItemCard> m_LevelupRewardItem, m_LevelupRewardItem_Sp;

private:
    static float ShareOfLevel();  // that the player has gained towards the next
    void MakeLevelPanel();
    void OnExpGained();
    Routine UIFX_LevelUp();
    Routine SlideGauge(float from, float to, float seconds);
    void EndLevelUp();
    void OpenLevelUpPanel();

    int before_Level = 0;  // that is shown
    bool m_isLevelingUp = false;
};

COMPONENT(ZiVuriPopup_Event_TarrowPass, EventPage)
FIELDS(m_lRedDot, m_LevelText, m_ExpText, m_CrystalAmountText, m_LevelupLevelText, m_ExpSlider,
       m_BuyExpButton, m_LevelUpPanel, m_LevelupRewardItem, m_LevelupRewardItem_Sp)
HANDLERS(OnButton_BuyExp, OnButton_LevelUpClose)
NEEDS(m_LevelText, m_ExpText, m_ExpSlider, m_LevelUpPanel, m_LevelupRewardItem, m_LevelupRewardItem_Sp);

void ZiVuriPopup_Event_TarrowPass::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    OnReply(this, {IC_ItemBuy, IC_QuestReward}, &ZiVuriPopup_Event_TarrowPass::OnExpGained);
    OnReply(this, {IC_EventTarrowPassReward, IC_UpdateValue}, &ZiVuriPopup_Event_TarrowPass::MakeList);
}

int ZiVuriPopup_Event_TarrowPass::EndTime() const {
    auto pass = UserData::lGMEventDatas->GetTarrowPassGMEventData();
    return pass ? pass->nEndDate : 0;
}

void ZiVuriPopup_Event_TarrowPass::MakeList() {
    UtilFunction::SetUI_TextNumber(m_CrystalAmountText, AmountOwned(_tagITEMID::GEM));
    // The enum's values index the dots. The rewards of levels count for the first page only,
    // beside its quests.
    for (auto page : {PassQuests::REWARDS, PassQuests::SEASON, PassQuests::WEEKLY})
        m_lRedDot.at(page)->SetActive(
            std::ranges::any_of(PassQuests::Of(page), PassQuests::IsWorthClaiming) ||
            (page == PassQuests::REWARDS && SeasonPassRules::HasRewardToClaim()));
    // During the show the gauge belongs to UIFX_LevelUp. Jumping ahead here would also overwrite
    // before_Level, from which the show tells how many levels to run through.
    if (!m_isLevelingUp) MakeLevelPanel();
    UtilEventManager::hitCheckIndicator(eIndicatorType::EventPage_TarrowPass);
}

float ZiVuriPopup_Event_TarrowPass::ShareOfLevel() {
    // The last level counts as full, whatever the experience.
    if (SeasonPassRules::IsAtLastLevel()) return 1;
    int level = NetworkManager::GetTarrowPassLevel(), from = SeasonPassRules::ExpOf(level);
    // At 250 points, with thresholds of 200 and 300, the share is 50 / 100 = 0.5. The divisor is
    // at least 1, so equal thresholds do not divide by zero.
    return static_cast<float>(UserData::sEventTarrowPassData->nGetTarrowPassExp - from) /
           static_cast<float>(std::max(SeasonPassRules::ExpOf(level + 1) - from, 1));
}

void ZiVuriPopup_Event_TarrowPass::MakeLevelPanel() {
    before_Level = NetworkManager::GetTarrowPassLevel();
    int from = SeasonPassRules::ExpOf(before_Level), to = SeasonPassRules::ExpOf(before_Level + 1);
    bool isLast = SeasonPassRules::IsAtLastLevel();
    m_LevelText->SetText(Format("Lv.{0}", before_Level));
    m_ExpSlider->SetValue(ShareOfLevel());
    m_ExpText->SetText(
        isLast ? "Max"
               : Format("{0}/{1}", UserData::sEventTarrowPassData->nGetTarrowPassExp - from, to - from));
    UtilFunction::SetUI_ButtonInteractable(m_BuyExpButton, !isLast);
}

void ZiVuriPopup_Event_TarrowPass::OnExpGained() {
    StopAllRoutines();  // a gain during the last one's show: it goes on from where the gauge stands
    // Adds a single wait even if gains overlap, because EndLevelUp removes just one.
    if (!std::exchange(m_isLevelingUp, true)) SSSceneManager::AddWaitSceneCoroutine(GetObject().Name());
    // The flag is already set, so this refreshes the gems and dots but not the gauge.
    MakeList();
    StartRoutine(UIFX_LevelUp());
}

Routine ZiVuriPopup_Event_TarrowPass::UIFX_LevelUp() {
    constexpr float WHOLE_GAUGE = 0.3f, REST_OF_GAUGE = 0.2f;
    AudioController::PlayEffect("LVL_progress_02");
    // From level 3 at 0.4 to level 5, the gauge runs from 0.4 to 1 in 0.2 seconds, from 0 to 1 in
    // 0.3, then from 0 to its new share in 0.3. Without a new level only the last slide runs.
    int next_Level = NetworkManager::GetTarrowPassLevel();
    float from = m_ExpSlider->GetValue();
    for (int level = before_Level; level < next_Level; ++level) {
        co_await SlideGauge(from, 1, from > 0 ? REST_OF_GAUGE : WHOLE_GAUGE);
        from = 0;
        m_LevelText->SetText(Format("Lv.{0}", level + 1));
    }
    co_await SlideGauge(from, ShareOfLevel(), WHOLE_GAUGE);
    // Comes before MakeLevelPanel, which sets before_Level to the new level and would hide the
    // rise.
    if (before_Level < next_Level) OpenLevelUpPanel();
    MakeLevelPanel();
    EndLevelUp();
}

Routine ZiVuriPopup_Event_TarrowPass::SlideGauge(float from, float to, float seconds) {
    // The loop ends before passed / seconds reaches 1, so the gauge stops just short of its goal;
    // MakeLevelPanel sets the exact value after the last slide.
    for (float passed = 0; passed < seconds; passed += Clock::Delta()) {
        m_ExpSlider->SetValue(std::lerp(from, to, passed / seconds));
        co_await NextFrame();
    }
}

void ZiVuriPopup_Event_TarrowPass::EndLevelUp() {
    // Does nothing when no show is running, so UIFX_LevelUp and OnDisable may both call it.
    if (std::exchange(m_isLevelingUp, false)) SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name());
}

void ZiVuriPopup_Event_TarrowPass::OpenLevelUpPanel() {
    int level = NetworkManager::GetTarrowPassLevel();
    // The rewards are those of the level reached, not of levels passed on the way.
    auto& rewards = RowOf<DataItem_event_Pass>(level)->excelData;
    AudioController::PlayEffect("VLP_level_up");
    UtilFunction::SetUI_TextNumber(m_LevelupLevelText, level);
    m_LevelupRewardItem->SetItem(rewards.normal_reward, rewards.normal_reward_amount);
    m_LevelupRewardItem_Sp->SetItem(rewards.special_reward, rewards.special_reward_amount);
    m_LevelupRewardItem_Sp->GetObject().SetActive(rewards.special_reward > 0 &&
                                                  SeasonPassRules::HoldsTicket());
    m_LevelUpPanel->SetActive(true);
}

void ZiVuriPopup_Event_TarrowPass::OnButton_BuyExp() {
    constexpr int PASS_EXP_PRODUCT = 99;
    // The product is built here from its fixed number and handed to the purchase popup. The reply
    // IC_ItemBuy then leads to OnExpGained.
    auto product = New<ShopData>();
    product->ShopID = PASS_EXP_PRODUCT;
    product->FindBaseData();
    SSSceneManager::PopUp("ZiVuriPopup_ItemBuy", List{product, true, "ZiVuriPopup_TarrowPass"});
}
