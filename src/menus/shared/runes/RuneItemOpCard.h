#pragma once
#include <functional>

#include "menus/shared/Card.h"
#include "state/item/RuneData.h"

class Label;

std::string AmplifiedPartText(const RuneOptionData& option);  // what a gem has added: "3%"

/// One further option of a rune, to be chosen: the kit's `RuneItemOpCard`. Its screen says whether it is.
class RuneItemOpCard : public Card {
public:
    using CheckItemHandler = std::function<bool(RuneItemOpCard&)>;

    /// `nSeqOP`: its place among the options, from 1; `convertSlot`: that of the one that a gem has replaced.
    void SetCardData(Ptr<RuneOptionData> data, int nSeqOP, int convertSlot);
    void OnClickSlotCard();

    Ptr<RuneOptionData> itemShowData;
    int nSeqRuneOP = 0, nRuneConvertSlot = 0;
    int nMsgValue1 = 0;  // a text that says why it cannot be chosen, or 0
    std::function<void(RuneItemOpCard&)> checkClickHandler;
    CheckItemHandler checkToggleHandler;  // whether it is the chosen one

protected:
    void Draw() override;

    Ref<Object> m_Panel, m_Chosen, DisableBG, rune_up, rune_refresh;
    Ref<Label> itemOp_0;
};
