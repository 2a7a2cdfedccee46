/*
 * Draws the rune's options with the price of a new roll, checks whether one may be bought, and
 * asks before sending. The reply to the roll opens the choice popup; the reply to the choice is
 * only noted in nReset_RuneOptions. When the popup closes, its callback redraws the page and, if
 * the new options were taken, lights them one after another.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/level/RuneLevelPage.h"
#include "menus/runes/level/RuneOptionSheet.h"
#include "menus/runes/reset/WaitingOptions.h"
#include "menus/shared/Prices.h"
#include "menus/shared/runes/RuneItemOpCard.h"
#include "net/requests/item/RuneUpgrade.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/item/RunePrices.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The page that has all options of the rune rolled anew; in `ZiVuriPopup_RuneOptionReset` the player then
/// takes or leaves them.
class ZiVuriPopup_Rune_Level_OptionReset : public RuneLevelPage {
public:
    void OnCreate() override;

protected:
    void DrawItem(const Ptr<RuneData>& rune) override;
    void OnButton_OptionReset();

    Ref<RuneOptionSheet> m_Sheet;
    Ref<Label> m_GradeText, m_BonusText;
    Ref<PriceTag> m_SilverPrice, m_PowderPrice;
    Ref<Button> m_ResetButton;
    float effect_duration = 0.2f;  // seconds from one option's light to the next

private:
    void Send_RuneOptionReset();
    void OpenChoice();
    void NoteChoice(int, const List& listParams);
    Routine Effect_RundOption_Start();

    int nReset_RuneOptions = 0;  // above 0: the player has taken the new ones
};

COMPONENT(ZiVuriPopup_Rune_Level_OptionReset, RuneLevelPage)
FIELDS(m_Sheet, m_GradeText, m_BonusText, m_SilverPrice, m_PowderPrice, m_ResetButton, effect_duration)
HANDLERS(OnButton_OptionReset) NEEDS(m_Sheet, m_SilverPrice, m_PowderPrice);

void ZiVuriPopup_Rune_Level_OptionReset::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    RuneLevelPage::OnCreate();
    // Two replies belong to one reset: the first brings the rolled options, the second tells which
    // ones the player has kept.
    OnSuccess(this, IC_RuneOptionReset, &ZiVuriPopup_Rune_Level_OptionReset::OpenChoice);
    OnSuccess(this, IC_SelectRuneOptionReset, &ZiVuriPopup_Rune_Level_OptionReset::NoteChoice);
}

void ZiVuriPopup_Rune_Level_OptionReset::DrawItem(const Ptr<RuneData>& rune) {
    constexpr int FIRST_GRADE = 20165, FIRST_BONUS = 21867, FIRST_COLOUR = 20197, HIGHEST_RARITY = 4;
    m_Sheet->ShowOptions(rune, script_RuneLevel->Wearer());
    // The messages lie in rows by rarity, so the clamp keeps the sums below inside them. Rarity 2
    // takes grade 20167, bonus 21869 and colour 20199.
    int rarity = std::clamp(rune->itemBaseData->excelData.rarity, 0, HIGHEST_RARITY);
    SetUI_Text(m_GradeText, GetMsg(FIRST_COLOUR + rarity, {GetMsg(FIRST_GRADE + rarity)}));
    SetUI_Text(m_BonusText, GetMsg(FIRST_COLOUR + rarity, {GetMsg(FIRST_BONUS + rarity)}));

    RuneResetPrice price(*rune);
    m_SilverPrice->Show({_tagITEMID::SILVER, price.silver});
    m_PowderPrice->Show({RUNE_POWDER_ITEM, price.powder});
    // A zero in either price turns the button off, so a reset without a price cannot be started
    // here.
    SetUI_ButtonInteractable(m_ResetButton, price.silver != 0 && price.powder != 0);
}

void ZiVuriPopup_Rune_Level_OptionReset::OnButton_OptionReset() {
    constexpr int LEVEL_IS_TOO_LOW = 21879, REALLY_RESET = 21880;
    auto rune = Rune();
    if (!rune || script_RuneLevel->CheckSceneWaitKey()) return;
    if (rune->RuneLevel < RuneResetPrice::LEAST_RUNE_LEVEL)
        return UIToastMsg::ShowToolTip(GetMsg(LEVEL_IS_TOO_LOW));
    // This asks about the rune that the waiting options belong to, which need not be the one on
    // this page. It stands before the check of the price, so that a player who is short of silver
    // still gets to the choice.
    if (RuneThatOptionsWaitFor(*UserData::sRuneOptionResetData)) return OpenChoice();  // they are paid for
    RuneResetPrice price(*rune);
    // Silver is asked for first, and powder only when there is enough silver.
    if (!CanPay({_tagITEMID::SILVER, price.silver}) || !CanPay({RUNE_POWDER_ITEM, price.powder})) return;
    Ask(this, GetMsg(REALLY_RESET), [this] { Send_RuneOptionReset(); });
}

void ZiVuriPopup_Rune_Level_OptionReset::Send_RuneOptionReset() {
    // Looks the rune up again, since it may have gone while the question was open.
    if (auto rune = Rune())
        NetworkManager::SendPacket_RuneOptionReset(script_RuneLevel->WearerHSN(), rune->ISN);
}

void ZiVuriPopup_Rune_Level_OptionReset::OpenChoice() {
    Ptr<RuneOptionResetData> rolled = UserData::sRuneOptionResetData;
    // The serial is taken now, because the player's record is emptied by the reply to the choice
    // and could no longer name the rune when the popup closes.
    auto closed = [this, serial = rolled->sRuneData->ISN](SSController&) {
        // The sheet gets its present options before the lights run over them, and lights still
        // running from an earlier choice are stopped.
        Redraw();
        StopAllRoutines();
        // The exchange sets the note back to 0, so one choice lights the options once. The serial
        // must match, since the choice may have been about another rune.
        if (std::exchange(nReset_RuneOptions, 0) > 0 && Rune() && Rune()->ISN == serial)
            StartRoutine(Effect_RundOption_Start());
    };
    SSSceneManager::PopUp("ZiVuriPopup_RuneOptionReset", List{rolled}, {}, Safe(closed));
}

void ZiVuriPopup_Rune_Level_OptionReset::NoteChoice(int, const List& listParams) {
    // A reply without parameters counts as keeping the old options. The number waits here until
    // the popup's callback takes it.
    nReset_RuneOptions = listParams.empty() ? 0 : listParams[0].As<int>();
}

Routine ZiVuriPopup_Rune_Level_OptionReset::Effect_RundOption_Start() {
    // The wait comes before each card, and an empty one uses up its time without a light: at 0.2
    // seconds, the third card has its turn after 0.6.
    for (auto& card : m_Sheet->listRuneItemOpCard) {
        co_await Seconds(effect_duration);
        if (card->itemShowData) m_Sheet->Flash(card->nSeqRuneOP);
    }
}
