/*
 * Turns a tap on one of two buttons into a run of upgrade requests, sent one after another, each
 * result being shown before the next request goes out. Start locks the tabs and hides the buttons,
 * WaitResultRuneUpgrade loops as a coroutine, and the reply reaches it through the event handler
 * and m_Run. The loop takes level and price from m_drawn, the copy of the rune last shown, so a
 * success has to pass through ShowRune before the next check. DrawItem holds back during a run,
 * and the redraw at its end brings the buttons back.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/StoredValues.h"
#include "menus/runes/level/RuneAnvil.h"
#include "menus/runes/level/RuneGrowthSheet.h"
#include "menus/runes/level/RuneLevelPage.h"
#include "menus/runes/level/RuneRun.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/ItemShowData.h"
#include "net/Tuning.h"
#include "net/requests/item/RuneUpgrade.h"
#include "state/hero/HeroData.h"
#include "state/item/RuneUpgradeData.h"
#include "ui/choices/DropDownList.h"
#include "util/item/RunePrices.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The page on which a rune rises: by one try, by ten, or by as many as it takes to a level.
class ZiVuriPopup_Rune_Level_BuildUp : public RuneLevelPage {
public:
    void OnCreate() override;
    void OnEnable() override;
    // Without a copy Start refuses to run, and the next ShowRune hands the sheet no earlier state
    // to compare with.
    void OnDisable() override { m_drawn = nullptr; }

protected:
    void DrawItem(const Ptr<RuneData>& rune) override;
    // The level sets no limit of its own here; one try ends the run.
    void OnButton_Upgrade() { Start(1, RuneData::MAX_LEVEL); }
    void OnButton_Repeat();
    // For whoever works on the effect: it alone, without a request.
    void Test_PowerUp() { StartRoutine(m_Anvil->Strike(true, false)); }
    void Test_PowerFail() { StartRoutine(m_Anvil->Strike(false, false)); }

    Ref<RuneGrowthSheet> m_Sheet;
    Ref<RuneRun> m_Run;
    Ref<RuneAnvil> m_Anvil;
    Ref<PriceTag> uiTextPrice;
    Ref<Label> uiRepeatCount;
    Ref<Object> uiButtonPanel, uiRepeatPanel;
    Ref<Button> uiUpgradeBtn, uiRepeatBtn;
    Ref<DropDownList> dropDownList;

private:
    static constexpr auto TARGET_KEY = "UserPrefs_RuneLevelRepeat";
    // The place in the list times three is the level aimed at: 1 stands for level 3, 5 for level
    // 15.
    static constexpr int TARGETS = 6, LEVELS_OF_A_TARGET = 3;  // the first is ten tries, the others a level
    // ANY_NUMBER leaves the end of the run to the level, and tells ShowCounter to count up instead
    // of down.
    static constexpr int TEN_TRIES = 10, ANY_NUMBER = INT32_MAX;

    bool ShowRune(const Ptr<RuneData>& rune);  // true when an option lights up
    void ShowTarget(int level);
    void SortSelectionChangedDropList(int index);

    void Start(int tries, int level);
    Routine WaitResultRuneUpgrade(int tries, int level);
    void Send() const;
    void ShowCounter(int tries, int made);
    // The coroutine is waiting in Request at this time; Answer gives it the result to go on with.
    void HandleEventManagerCheckRuneUpgrade(int nResult, const List&) { m_Run->Answer(nResult); }

    Ptr<RuneData> m_drawn;  // a copy
    int nSelectDopDownIndex = 0;
    bool IsSelectDopDownIndex = true;  // by the player
};

COMPONENT(ZiVuriPopup_Rune_Level_BuildUp, RuneLevelPage)
FIELDS(m_Sheet, m_Run, m_Anvil, uiTextPrice, uiRepeatCount, uiButtonPanel, uiRepeatPanel, uiUpgradeBtn,
       uiRepeatBtn, dropDownList)
HANDLERS(OnButton_Upgrade, OnButton_Repeat, Test_PowerUp, Test_PowerFail)
NEEDS(m_Sheet, m_Run, m_Anvil, uiTextPrice, uiUpgradeBtn, dropDownList);

void ZiVuriPopup_Rune_Level_BuildUp::OnCreate() {
    constexpr int FIRST_TARGET = 21363;
    RuneLevelPage::OnCreate();
    // The entries take consecutive messages, 21363 to 21368, in the order of the targets.
    for (int i = 0; i < TARGETS; ++i)
        dropDownList->Items.push_back(New<DropDownListItem>(GetMsg(FIRST_TARGET + i)));
    dropDownList->OnSelectionChanged.Add(this, &ZiVuriPopup_Rune_Level_BuildUp::SortSelectionChangedDropList);
}

void ZiVuriPopup_Rune_Level_BuildUp::OnEnable() {
    RuneLevelPage::OnEnable();
    Listen(UtilEventManager::checkRuneUpgrade,
           &ZiVuriPopup_Rune_Level_BuildUp::HandleEventManagerCheckRuneUpgrade);
    // A single try on an earlier visit may have turned this off.
    uiUpgradeBtn->SetCareful(true);
}

// What it shows

void ZiVuriPopup_Rune_Level_BuildUp::DrawItem(const Ptr<RuneData>& rune) {
    // Drawing now would also replace m_drawn under the running loop and show the button panel
    // again.
    if (m_Run->IsRunning()) return;  // the run shows each result in its time
    ShowRune(rune);
    SetUI_ActiveSelf(uiButtonPanel, rune->RuneLevel < RuneData::MAX_LEVEL);
    SetUI_ActiveSelf(uiRepeatPanel, false);
    dropDownList->RebuildPanel();
}

bool ZiVuriPopup_Rune_Level_BuildUp::ShowRune(const Ptr<RuneData>& rune) {
    // The deep copy keeps the rune as it is at this moment, even if the player's own changes in
    // place. The copy it replaces becomes the state that the sheet compares with.
    Ptr<RuneData> before = std::exchange(m_drawn, rune->DeepCopy());
    uiTextPrice->Show({_tagITEMID::SILVER, RuneUpgradePrice(*rune)});
    // Must come after m_drawn is set, since the repeat button is judged by the level in it.
    ShowTarget(rune->RuneLevel);
    return m_Sheet->ShowGrowth(rune, script_RuneLevel->Wearer(), before);
}

/// A level that the rune has already gives way to the next one, without being remembered.
void ZiVuriPopup_Rune_Level_BuildUp::ShowTarget(int level) {
    // The clamp keeps a stored number outside the list from choosing an entry that does not exist.
    int target = std::clamp(LoadLocalInt(TARGET_KEY), 0, TARGETS - 1);
    // With target 2 saved, which is level 6, a rune at level 7 gets 7 / 3 + 1 = 3, which is level
    // 9. At MAX_LEVEL there is no next target, so the saved one stays.
    if (target > 0 && level >= target * LEVELS_OF_A_TARGET && level < RuneData::MAX_LEVEL)
        target = level / LEVELS_OF_A_TARGET + 1;
    // The flag is down for both calls below, so a target moved on by the code does not overwrite
    // the player's choice. The direct call brings the index and the button up to date even when
    // the list's own index has not changed.
    IsSelectDopDownIndex = false;
    dropDownList->SetItemIndex(target);
    SortSelectionChangedDropList(target);
    IsSelectDopDownIndex = true;
}

void ZiVuriPopup_Rune_Level_BuildUp::SortSelectionChangedDropList(int index) {
    nSelectDopDownIndex = index;
    // Ten tries are open at any level, a target only below its own: entry 2 needs a rune under
    // level 6. With no rune drawn, the level targets stay shut.
    SetUI_ButtonInteractable(uiRepeatBtn,
                             index == 0 || (m_drawn && m_drawn->RuneLevel < index * LEVELS_OF_A_TARGET));
    if (IsSelectDopDownIndex) SaveLocalInt(TARGET_KEY, index);
}

void ZiVuriPopup_Rune_Level_BuildUp::ShowCounter(int tries, int made) {
    constexpr int TRIES_LEFT = 20189, TRIES_MADE = 21372;
    // Ten tries count down, so after three of them 7 is shown. An open number counts up and shows
    // nothing before the first result.
    SetUI_Text(uiRepeatCount, tries != ANY_NUMBER ? GetMsg(TRIES_LEFT, {tries - made})
                              : made > 0          ? GetMsg(TRIES_MADE, {made})
                                                  : "");
}

// A run of tries

void ZiVuriPopup_Rune_Level_BuildUp::OnButton_Repeat() {
    if (nSelectDopDownIndex == 0) return Start(TEN_TRIES, RuneData::MAX_LEVEL);
    // Entry 3 runs on until level 9, however many tries that takes.
    Start(ANY_NUMBER, nSelectDopDownIndex * LEVELS_OF_A_TARGET);
}

void ZiVuriPopup_Rune_Level_BuildUp::Start(int tries, int level) {
    // The loop reads m_drawn without asking, so a rune must have been drawn. A second run beside
    // the first would share its m_Run.
    if (m_Run->IsRunning() || !m_drawn) return;
    // Stays locked until the last lines of the coroutine open it again.
    script_RuneLevel->ShowTabMenu(false);
    uiUpgradeBtn->SetCareful(tries > 1);  // who taps on after a single try means the next one
    SetUI_ActiveSelf(uiButtonPanel, false);
    SetUI_ActiveSelf(uiRepeatPanel, tries > 1);
    ShowCounter(tries, 0);
    StartRoutine(WaitResultRuneUpgrade(tries, level));
}

// The wearer decides what enchantIndex means, a slot on the hero or a serial in the bag, so the
// request has to be chosen by the same test.
void ZiVuriPopup_Rune_Level_BuildUp::Send() const {
    if (int hero = script_RuneLevel->WearerHSN())
        NetworkManager::SendPacket_HeroRuneUpgrade(hero, script_RuneLevel->enchantIndex);
    else
        NetworkManager::SendPacket_InventoryRuneUpgrade(script_RuneLevel->enchantIndex);
}

// Runs until the tries are used up, the level is reached, the rune is gone, the player stops it,
// silver runs short or the server gives another answer than success or failure. All paths out of
// the loop lead through the closing steps, which unlock the screen.
Routine ZiVuriPopup_Rune_Level_BuildUp::WaitResultRuneUpgrade(int tries, int level) {
    auto send = [this] { Send(); };
    // ShowRune puts a new copy in m_drawn and leaves this one alone, so it still shows the rune as
    // the run began.
    Ptr<RuneData> before = m_drawn;
    bool hasRisen = false, lacksSilver = false;
    co_await m_Run->Begin();
    for (int made = 0; made < tries && m_drawn->RuneLevel < level && Rune() && !m_Run->isRepeatStop();) {
        // Reckoned anew for each try, because a success changes the rune that the price comes
        // from. This only looks; CanPay waits until the run is over.
        lacksSilver = !HasEnoughFor({_tagITEMID::SILVER, RuneUpgradePrice(*m_drawn)});
        if (lacksSilver) break;
        co_await m_Run->Request(send);
        bool succeeds = m_Run->Result() == MultiRuneUpgradeResultData::SUCCEEDED;
        // Such an answer ends the run without being counted as a try.
        if (!succeeds && m_Run->Result() != MultiRuneUpgradeResultData::FAILED) break;
        ShowCounter(tries, ++made);
        co_await m_Anvil->Strike(succeeds);
        hasRisen |= succeeds;
        // The new level appears only after the strike, so the effect does not come too late. A
        // failure leaves the drawn copy as it is, and the pause is taken only when an option
        // lights up.
        bool hasFlashed = succeeds && Rune() && ShowRune(Rune());
        if (hasFlashed) co_await Seconds(1);
    }

    // Once for the whole run, with the final state, and not for each level gained.
    if (hasRisen) RuneRun::Boast({m_drawn}, Tuning("c_chat_rune_up"));
    if (hasRisen && tries > 1) {
        SSSceneManager::PopUp("ZiVuriPopup_Rune_UpgradeInfo",
                              List{New<ItemShowData>(before), New<ItemShowData>(m_drawn)});
        // Leaves the comparison a moment on the screen before CanPay takes its turn.
        if (lacksSilver) co_await Seconds(1.2f);
    }
    // Has to come before Redraw: while the run counts as running, DrawItem returns at once and the
    // buttons would stay hidden.
    m_Run->End();
    if (lacksSilver) CanPay({_tagITEMID::SILVER, RuneUpgradePrice(*m_drawn)});
    script_RuneLevel->ShowTabMenu(true);
    script_RuneLevel->Redraw();
    script_RuneLevel->ReportRune();
}
