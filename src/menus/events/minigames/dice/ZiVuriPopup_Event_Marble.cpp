/*
 * Plays the dice game one roll at a time. A tap sends the request, and a good reply starts a
 * routine that tumbles the die, walks the piece, lets it leap if the slot calls for it and opens
 * the prize popup, whose closing ends the roll. m_isDiceButtonDisable is set from the tap to that
 * end and keeps out second taps and redraws of the board, so each way out of a reply has to reach
 * DiceFinish. With the automatic toggle on, DiceFinish rolls again by itself, and the prizes
 * gathered meanwhile are listed together when the chain stops or the page goes away.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/events/DataItem_event_Marble.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/minigames/MiniGamePage.h"
#include "menus/events/minigames/dice/DiceBoard.h"
#include "menus/shared/Replies.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/event/StagedGames.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/hero/HeroData.h"
#include "state/item/RewardShowData.h"
#include "ui/popups/Ask.h"
#include "util/event/GameRules.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The dice game: a roll, the walk, perhaps a jump, and the prize of the slot; by hand, or again and again.
class ZiVuriPopup_Event_Marble : public MiniGamePage {
public:
    ZiVuriPopup_Event_Marble() : MiniGamePage(_tagGMEVENT_TYPE::EVENTPAGE_MARBLE) {}
    void OnDisable() override {
        MiniGamePage::OnDisable();
        ShowCollected();  // whoever leaves between automatic rolls sees what they have brought
    }
    void OnCreate() override {
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_EventMarble,
                &ZiVuriPopup_Event_Marble::OnResponseEventMarble);
    }

protected:
    void MakeList() override;
    void OnButtonDice();
    void OnButtonAutoCancel();
    void OnButtonCheckEven() { Choose(*m_EvenCheckButton, *m_OddCheckButton); }
    void OnButtonCheckOdd() { Choose(*m_OddCheckButton, *m_EvenCheckButton); }
    void OnButtonRewardInfo() { SSSceneManager::PopUp("ZiVuriPopup_TowerReward", false); }
    void OnButtonGameDesc();

    Ref<DiceBoard> m_Board;
    Ref<Label> m_CompleteCountText, m_AutoCountText, m_EvenCountText, m_OddCountText;
    Ref<Toggle> m_AutoCheckButton, m_EvenCheckButton, m_OddCheckButton;
    Ref<Button> m_DiceStartButton, m_DiceCancelButton, m_RewardInfoButton, m_GameInfoButton;
    Ref<Object> m_DiceAni;
    Ref<Image> m_DiceResult;

private:
    void Choose(Toggle& choice, Toggle& other);
    void ChangeDiceButton();
    void OnResponseEventMarble(int nResult, const List& listParams);
    Routine PlayRoll(Ptr<DiceRoll> roll);
    Routine UpdateDiceAnimation(int face);
    const char* SoundOfJump(int landing) const;  // null when the piece stays there
    void ShowPrize(const NetworkManager::Goods& prize);
    void DiceFinish();
    void ShowCollected();

    // Set in MakeList alone, so it stays at the lap the piece is walking on while the stored
    // record may already be ahead.
    int m_shownLap = 0;
    bool m_isDiceButtonDisable = false;  // from the tap until the prize has been seen
    // Rolls made in the present automatic run, and the tickets there were when it began.
    int m_nAutoDiceNowCount = 0, m_nAutoDiceTotalCount = 0;
    RepeatWarListInventoryDatas m_lAutoInventoryDatas;  // since the automatic rolls began
};

COMPONENT(ZiVuriPopup_Event_Marble, MiniGamePage)
FIELDS(m_Board, m_CompleteCountText, m_AutoCountText, m_EvenCountText, m_OddCountText, m_AutoCheckButton,
       m_EvenCheckButton, m_OddCheckButton, m_DiceStartButton, m_DiceCancelButton, m_RewardInfoButton,
       m_GameInfoButton, m_DiceAni, m_DiceResult)
HANDLERS(OnButtonDice, OnButtonAutoCancel, OnButtonCheckEven, OnButtonCheckOdd, OnButtonRewardInfo,
         OnButtonGameDesc)
NEEDS(m_Board, m_AutoCheckButton, m_EvenCheckButton, m_OddCheckButton, m_DiceAni);

void ZiVuriPopup_Event_Marble::MakeList() {
    // During a roll the record already holds the final slot, so drawing now would put the piece
    // there before it has walked, and would change m_shownLap under SoundOfJump.
    if (m_isDiceButtonDisable) return;
    const EventMarbleData& piece = *UserData::sEventMarbleData;
    // The record counts finished laps and the board counts from 1, so with 0 finished the first
    // lap is shown.
    m_shownLap = piece.nCompleteCount + 1;
    m_Board->Show(m_shownLap, piece.nNowSlot);
    SetUI_TextNumber(m_CompleteCountText, piece.nCompleteCount);
    ChangeDiceButton();
}

void ZiVuriPopup_Event_Marble::ChangeDiceButton() {
    bool isIdle = !m_isDiceButtonDisable;
    int dice = Tickets();
    ShowTickets();
    // This is how an automatic run ends: once the last ticket's roll is over, the toggle goes off
    // here and DiceFinish finds it off. While a roll is still running it is left alone, even with
    // no tickets.
    if (isIdle && dice == 0) m_AutoCheckButton->SetOn(false);
    bool isAuto = m_AutoCheckButton->IsOn();
    // The total is frozen while the automatic toggle is on: with 12 tickets the text reads (0/12),
    // and after three automatic rolls (3/12), although fewer tickets remain.
    if (isIdle && !isAuto) {
        m_nAutoDiceNowCount = 0;
        m_nAutoDiceTotalCount = dice;
    }
    SetUI_Text(m_AutoCountText, Format("({0}/{1})", m_nAutoDiceNowCount, m_nAutoDiceTotalCount));
    SetUI_ToggleInteractable(m_AutoCheckButton, dice > 0);

    int choices = Tuning("c_event_marble_even_odd");
    // With a limit of 3 and 2 used, 1 is left; the lower bound keeps the text from going negative
    // if the limit falls below what was used.
    int left = std::max(0, choices - UserData::sEventMarbleData->nUseEvenOddCount);
    for (auto& text : {m_EvenCountText, m_OddCountText}) SetUI_Text(text, Format("({0}/{1})", left, choices));
    for (auto& toggle : {m_EvenCheckButton, m_OddCheckButton})
        SetUI_ToggleInteractable(toggle, isIdle && left > 0);

    // The two conditions are exact opposites, so one of the two buttons is shown: cancel during an
    // automatic roll, start otherwise.
    SetUI_ActiveSelf(m_DiceCancelButton, isAuto && !isIdle);
    SetUI_ActiveSelf(m_DiceStartButton, !isAuto || isIdle);
    SetUI_ButtonInteractable(m_DiceStartButton, isIdle && dice > 0);
    for (auto& button : {m_RewardInfoButton, m_GameInfoButton}) SetUI_ButtonInteractable(button, isIdle);
}

// A toggle that is being switched off ends here without touching the other. Switching one on
// clears the other and also stops automatic rolling.
void ZiVuriPopup_Event_Marble::Choose(Toggle& choice, Toggle& other) {
    if (!choice.IsOn()) return;
    other.SetOn(false);
    OnButtonAutoCancel();
}

// Does not break off the roll in progress; the chain stops when DiceFinish next looks at the
// toggle.
void ZiVuriPopup_Event_Marble::OnButtonAutoCancel() {
    m_AutoCheckButton->SetOn(false);
    ChangeDiceButton();
}

void ZiVuriPopup_Event_Marble::OnButtonGameDesc() {
    constexpr int TITLE = 21335, RULES = 21340;
    Explain(TITLE, RULES);
}

void ZiVuriPopup_Event_Marble::OnButtonDice() {
    if (m_isDiceButtonDisable) return;
    if (Tickets() > 0) {
        // Set before the request goes out, so that a second tap while the reply is awaited does
        // nothing.
        m_isDiceButtonDisable = true;
        m_nAutoDiceNowCount += m_AutoCheckButton->IsOn();
        AudioController::PlayEffect("MARBLE_dice_start");
        // The toggles are read when the lambda runs, not at the tap.
        NetworkManager::SendWhenFree(*this, [this] {
            NetworkManager::SendPacket_EventMarble(m_AutoCheckButton->IsOn(), m_EvenCheckButton->IsOn(),
                                                   m_OddCheckButton->IsOn());
        });
    }
    ChangeDiceButton();
}

void ZiVuriPopup_Event_Marble::OnResponseEventMarble(int nResult, const List& listParams) {
    // A choice of even or odd holds for one roll, and a failed reply clears it too.
    for (auto& toggle : {m_EvenCheckButton, m_OddCheckButton}) toggle->SetOn(false);
    if (nResult != 0) {
        // Has to come before DiceFinish, which would otherwise send the next roll at once and
        // could fail again and again.
        m_AutoCheckButton->SetOn(false);
        return DiceFinish();
    }
    m_isDiceButtonDisable = true;
    ChangeDiceButton();
    StartRoutine(PlayRoll(listParams.at(0).As<Ptr<DiceRoll>>()));
}

// Takes the roll by value, because the routine keeps using it after the caller has returned.
Routine ZiVuriPopup_Event_Marble::PlayRoll(Ptr<DiceRoll> roll) {
    // Collected before the first wait, so that leaving the page in the middle of the walk still
    // lists this prize. The deep copy keeps the list apart from the entry that ShowPrize hands to
    // its popup.
    if (roll->isAuto && roll->prize.entry) m_lAutoInventoryDatas.AddData(CopyDeep(roll->prize.entry));
    if (!roll->isAuto) HoldScreen("ZiVuriPopup_Event_Marble.PlayRoll");  // automatic ones can be stopped
    co_await UpdateDiceAnimation(roll->face);
    co_await m_Board->WalkTo(roll->landing);
    // The walk ends on the slot the die gave, the leap on the slot in the record. A null sound
    // means the piece stays, and both are skipped.
    if (const char* sound = SoundOfJump(roll->landing)) {
        co_await Seconds(0.5f);
        AudioController::PlayEffect(sound);
        co_await m_Board->LeapTo(UserData::sEventMarbleData->nNowSlot);
    }
    co_await Seconds(0.5f);
    ReleaseScreen();
    ShowPrize(roll->prize);
}

Routine ZiVuriPopup_Event_Marble::UpdateDiceAnimation(int face) {
    constexpr int TUMBLES = 7;
    auto show = [this](int shown) {
        SetUI_ImageEnabled(m_DiceResult, ResManager::GetResSprite(Format("marble_dice{0}", shown)));
    };
    m_DiceAni->SetActive(true);
    for (int tumble = 0; tumble < TUMBLES; ++tumble) {
        // The upper bound is excluded, hence the + 1 to let the highest face appear. Seven faces
        // share half a second, and then the real one stands for another half.
        show(Random::Range(1, DiceRules::FACES + 1));
        co_await Seconds(0.5f / TUMBLES);
    }
    show(face);
    AudioController::PlayEffect("MARBLE_dice_stop");
    co_await Seconds(0.5f);
    m_DiceAni->SetActive(false);
}

const char* ZiVuriPopup_Event_Marble::SoundOfJump(int landing) const {
    using enum DataItem_event_Marble::eMarbleSlotType;
    auto slot = DataItem_event_Marble::Instance()->GetResource(m_shownLap, landing);
    // A slot without a row counts as a normal one, so no jump follows.
    auto type =
        slot ? static_cast<DataItem_event_Marble::eMarbleSlotType>(slot->excelData.Slot_type) : NormalSlot;
    if (type == BackSlot) return "MARBLE_move_back";
    if (type == RestartSlot) return "MARBLE_move_start";
    if (type != JumpStartSlot) return nullptr;
    // One slot type leads both ways, and the record tells which: from 12 to 25 plays the jump
    // sound, from 12 to 4 the slide.
    return landing < UserData::sEventMarbleData->nNowSlot ? "MARBLE_move_jump" : "MARBLE_move_slide";
}

void ZiVuriPopup_Event_Marble::ShowPrize(const NetworkManager::Goods& prize) {
    // Without anything to show there is no popup whose closing could end the roll, so it is ended
    // here.
    if (!prize.entry || (prize.areHeroes && !prize.firstHero)) return DiceFinish();
    auto shown = RewardToShow(prize.entry, prize.firstHero, YOU_HAVE_RECEIVED);
    // Read only now, so cancelling during the walk leaves the popup open until it is closed by
    // hand. Otherwise its own closing calls DiceFinish and the run goes on without a tap.
    shown->isAutoClose = m_AutoCheckButton->IsOn();
    SSSceneManager::PopUp("ZiVuriPopup_GetRune", shown, {}, Safe([this](SSController&) { DiceFinish(); }));
}

void ZiVuriPopup_Event_Marble::DiceFinish() {
    // Must be cleared first, since MakeList and OnButtonDice both return at once while it is set.
    // MakeList must then come before the test below, as it switches the toggle off when the
    // tickets are gone.
    m_isDiceButtonDisable = false;
    MakeList();
    if (m_AutoCheckButton->IsOn()) return OnButtonDice();
    ShowCollected();
}

void ZiVuriPopup_Event_Marble::ShowCollected() {
    if (m_lAutoInventoryDatas.Datas.empty()) return;
    auto prizes = New<ListInventoryDatas>();
    // Takes the prizes out as it hands them over, so a later call, such as the one from OnDisable,
    // does not show them twice.
    prizes->Datas = std::exchange(m_lAutoInventoryDatas.Datas, {});
    SSSceneManager::PopUp("ZiVuriPopup_GetItemList", List{prizes, GetMsg(ITEMS_RECEIVED)});
}
