/*
 * Draws one selectable option of a rune and passes taps on to its screen. `SetCardData` only
 * stores the values and marks the card as due; `Draw` fills the parts and asks the screen's
 * handler whether this card is the chosen one.
 */
#include "menus/shared/runes/RuneItemOpCard.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(RuneItemOpCard, Card)
FIELDS(m_Panel, m_Chosen, DisableBG, rune_up, rune_refresh, itemOp_0) HANDLERS(OnClickSlotCard);

std::string AmplifiedPartText(const RuneOptionData& option) {
    std::string gain = std::to_string(option.AmplifyValue);
    // The gain borrows the unit from the end of the option's text, in plain or full-width form: a
    // gain of 3 on "+12%" gives "3%", on "+12" just "3".
    for (const char* unit : {"%", "％"})
        if (option.EffectText.ends_with(unit)) gain += unit;
    return gain;
}

/// "Attack +12% (+3%)": with the part that a gem has added.
static std::string TextWithAmplified(const RuneOptionData& option) {
    constexpr int VALUE_AND_GAIN = 20389;
    if (option.AmplifyValue < 1) return option.EffectText;
    return GetMsg(VALUE_AND_GAIN, {option.EffectText, AmplifiedPartText(option)});
}

void RuneItemOpCard::SetCardData(Ptr<RuneOptionData> data, int nSeqOP, int convertSlot) {
    itemShowData = std::move(data);
    nSeqRuneOP = nSeqOP;
    nRuneConvertSlot = convertSlot;
    MarkDue();
}

void RuneItemOpCard::Draw() {
    SetUI_ActiveSelf(m_Panel, static_cast<bool>(itemShowData));
    if (!itemShowData) return;
    SetUI_ActiveSelf(m_Chosen, checkToggleHandler && checkToggleHandler(*this));
    SetUI_ActiveSelf(DisableBG, nMsgValue1 != 0);
    SetUI_ActiveSelf(rune_up, itemShowData->AmplifyValue > 0);
    SetUI_ActiveSelf(rune_refresh, nSeqRuneOP == nRuneConvertSlot);
    SetUI_Text(itemOp_0, TextWithAmplified(*itemShowData));
}

void RuneItemOpCard::OnClickSlotCard() {
    if (!itemShowData) return;
    // A blocked card still reacts to a tap, but only with the reason; the click handler is not
    // reached.
    if (nMsgValue1 > 0) return UIToastMsg::ShowToolTip(GetMsg(nMsgValue1));
    // Calls a copy, so that the function stays alive even if the handler replaces or clears
    // `checkClickHandler`.
    if (auto handler = checkClickHandler) handler(*this);
}
