#pragma once
#include "menus/events/minigames/MiniGamePage.h"

class Button;
class SlotItemCard;

/// Draws for tickets from a pool that runs out, turn by turn. The story's cauldron is the same machine.
class ZiVuriPopup_Event_LuckMachine : public MiniGamePage {
public:
    explicit ZiVuriPopup_Event_LuckMachine(_tagGMEVENT_TYPE kind = _tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA)
        : MiniGamePage(kind) {}

    static std::string TurnText(int turn);

protected:
    void MakeList() override;
    void ShowDrawCount(const Ref<Button>& button, int count);

    void OnButtonGacha1();
    void OnButtonGacha10();
    void OnButtonNextFlow();
    virtual void OnButtonRewardInfo();
    void SendNextFlow();

    Ref<Label> m_FlowText, m_TotalRewardText;
    Ref<Button> m_NextButton, m_GachaButton1, m_GachaButton10;
    std::vector<Ref<SlotItemCard>> m_lSlotItemCard;  // by slot, as the next two are
    std::vector<Ref<Label>> m_lGachaCountText;
    std::vector<Ref<Object>> m_lGone;
    Ref<ClipPlayer> m_Machine;
    int m_nRemainGachaCount = 0;  // that can be drawn at once

private:
    void DrawPrizes(int count);

    int m_emptiedFlow = 0;  // the turn after which it has asked for the next by itself
};
