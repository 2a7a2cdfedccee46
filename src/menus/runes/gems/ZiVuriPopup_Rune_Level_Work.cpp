/*
 * Pairs an option of the rune with an owned gem and opens the popup that works it in. The chosen
 * place and the tab decide what is listed; changing either by hand resets the gem list and
 * redraws. DrawItem then goes from the option rows to the gems and on to the cost, as each step
 * reads what the one before has settled. OnButton_Work checks the pair again before it opens the
 * popup.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/gems/OwnedGems.h"
#include "menus/runes/gems/RuneWorkList.h"
#include "menus/runes/level/RuneLevelPage.h"
#include "menus/runes/level/RuneOptionSheet.h"
#include "menus/shared/Prices.h"
#include "menus/shared/runes/RuneItemOpCard.h"
#include "state/hero/HeroData.h"
#include "ui/choices/UITabControl.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The page on which an option of the rune and a gem for it are chosen; `ZiVuriPopup_Rune_SubOpUp` does the
/// rest.
class ZiVuriPopup_Rune_Level_Work : public RuneLevelPage {
public:
    void OnCreate() override;

protected:
    void DrawItem(const Ptr<RuneData>& rune) override;
    void OnTabValueChanged();
    void OnButton_Cancel() { ChooseOption(0); }
    void OnButton_Work();

    Ref<RuneOptionSheet> m_Sheet;
    Ref<RuneWorkList> runeWorkList;
    Ref<Toggle> m_AllSets;
    std::vector<Ref<Label>> tabCount;  // of the two kinds
    Ref<Label> m_CostLabel, m_Hint;
    Ref<PriceTag> m_Price;
    Ref<Button> m_AmplifyButton, m_ConvertButton;
    Ref<Object> m_Blind;

private:
    eRuneWorkType runeWorkType() const;
    void ChooseOption(int place);
    void MakeRuneOpList(const Ptr<RuneData>& rune);
    void ShowCost(const RuneData& rune);

    int m_place = 0;  // of the chosen option
    // Zero while no gem is chosen; that also turns the button off and stops OnButton_Work.
    int nRuneWorkCost = 0;
};

COMPONENT(ZiVuriPopup_Rune_Level_Work, RuneLevelPage)
FIELDS(m_Sheet, runeWorkList, m_AllSets, tabCount, m_CostLabel, m_Price, m_Hint, m_AmplifyButton,
       m_ConvertButton, m_Blind)
HANDLERS(OnTabValueChanged, OnButton_Cancel, OnButton_Work)
NEEDS(m_Sheet, runeWorkList, m_AllSets, m_Price, m_Blind);

static constexpr int LEVEL_IS_TOO_LOW = 21681;

void ZiVuriPopup_Rune_Level_Work::OnCreate() {
    RuneLevelPage::OnCreate();
    for (auto& card : m_Sheet->listRuneItemOpCard) {
        // The rows ask `m_place` whether they are on, so the choice is recorded in one place only.
        card->checkToggleHandler = [this](RuneItemOpCard& row) { return row.nSeqRuneOP == m_place; };
        card->checkClickHandler = [this](RuneItemOpCard& row) {
            // A second tap on the chosen row takes the choice back: with place 2 chosen, row 2
            // gives 0 and row 3 gives 3.
            ChooseOption(row.nSeqRuneOP == m_place ? 0 : row.nSeqRuneOP);
        };
    }
}

eRuneWorkType ZiVuriPopup_Rune_Level_Work::runeWorkType() const {
    return GetObject().Get<UITabControl>()->Selected() == 0 ? eRuneWorkType::Amplify : eRuneWorkType::Convert;
}

void ZiVuriPopup_Rune_Level_Work::OnTabValueChanged() {
    ChooseOption(0);
    for (bool isShown : {false, true}) m_Blind->SetActive(isShown);  // it fades whenever it is shown
}

// Whether a gem fits depends on the option, so a gem chosen for the previous one is forgotten
// along with it.
void ZiVuriPopup_Rune_Level_Work::ChooseOption(int place) {
    m_place = place;
    runeWorkList->Reset();
    Redraw();
}

void ZiVuriPopup_Rune_Level_Work::DrawItem(const Ptr<RuneData>& rune) {
    // Has to come first, because it may set `m_place` to 0 and the gems are judged by that place.
    MakeRuneOpList(rune);
    int set = m_AllSets->IsOn() ? 0 : rune->itemBaseData->excelData.setIndex;
    runeWorkList->ShowInvenList(runeWorkType(), set, *rune, m_place);
    // Both tabs count the stacks of the set whether they fit or not, so a tab may show 4 while no
    // gem can be chosen.
    SetUI_TextNumber(tabCount.at(0), static_cast<int>(OwnedGems(eRuneWorkType::Amplify, set).size()));
    SetUI_TextNumber(tabCount.at(1), static_cast<int>(OwnedGems(eRuneWorkType::Convert, set).size()));
    ShowCost(*rune);
}

void ZiVuriPopup_Rune_Level_Work::MakeRuneOpList(const Ptr<RuneData>& rune) {
    m_Sheet->ShowOptions(rune, script_RuneLevel->Wearer());
    for (auto& card : m_Sheet->listRuneItemOpCard) {
        card->nMsgValue1 = RuneGems::WhyPlaceIsShut(*rune, card->nSeqRuneOP, runeWorkType());
        // The choice is dropped when its place is shut for this kind of work or its card has no
        // option to show. Switching from one rune to another can cause either.
        if (card->nSeqRuneOP == m_place && (card->nMsgValue1 || !card->itemShowData)) m_place = 0;
    }
}

void ZiVuriPopup_Rune_Level_Work::ShowCost(const RuneData& rune) {
    constexpr int COST_OF_AMPLIFYING = 21671, COST_OF_CONVERTING = 21672;
    bool amplifies = runeWorkType() == eRuneWorkType::Amplify;
    auto gem = runeWorkList->Chosen();
    nRuneWorkCost = gem ? RuneGems::Cost(rune, gem->itemBaseData->excelData) : 0;
    SetUI_Text(m_CostLabel, GetMsg(amplifies ? COST_OF_AMPLIFYING : COST_OF_CONVERTING));
    m_Price->Show({_tagITEMID::SILVER, nRuneWorkCost});
    // The first case that holds wins, so the player is told of one obstacle at a time: the rune's
    // level, then the option, then the gem. A rune of too low a level gets that text even with an
    // option chosen.
    SetUI_Text(m_Hint, rune.RuneLevel < RuneGems::LEAST_RUNE_LEVEL ? GetMsg(LEVEL_IS_TOO_LOW)
                       : !m_place                                  ? GetMsg("Runes_PickOption")
                       : gem                                       ? GetMsg("Runes_GemIsSpent")
                       : runeWorkList->HasFitting()                ? GetMsg("Runes_PickGem")
                                                                   : GetMsg("Runes_NoGemFits"));
    SetUI_ActiveSelf(m_AmplifyButton, amplifies);
    SetUI_ActiveSelf(m_ConvertButton, !amplifies);
    // Only the button of the current kind is set, as the other one has just been hidden.
    SetUI_ButtonInteractable(amplifies ? m_AmplifyButton : m_ConvertButton, nRuneWorkCost != 0);
}

void ZiVuriPopup_Rune_Level_Work::OnButton_Work() {
    auto rune = Rune();
    auto gem = runeWorkList->Chosen();
    // Rune and option are read anew at the tap; the cost is the one that ShowCost last put on the
    // screen.
    auto option = rune ? RuneGems::OptionAt(*rune, m_place) : nullptr;
    if (!option || !gem || nRuneWorkCost == 0 || script_RuneLevel->CheckSceneWaitKey()) return;
    if (rune->RuneLevel < RuneGems::LEAST_RUNE_LEVEL)
        return UIToastMsg::ShowToolTip(GetMsg(LEVEL_IS_TOO_LOW));
    if (!CanPay({_tagITEMID::SILVER, nRuneWorkCost})) return;
    // A result other than 0 is the text of the reason. The player is told, and the popup does not
    // open.
    if (int why = RuneGems::WhyItGainsNothing(*option, gem->itemBaseData->excelData))
        return Tell(GetMsg(why));
    SSSceneManager::PopUp(
        "ZiVuriPopup_Rune_SubOpUp",
        List{runeWorkType(), script_RuneLevel, m_Sheet->listRuneItemOpCard.at(m_place - 1), gem}, {},
        Safe([this](SSController&) { Redraw(); }));
}
