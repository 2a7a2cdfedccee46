/*
 * Shows the rune's present options on the left, reveals the rolled ones on the right in a timed
 * routine, and sends the player's pick to the server. Draw looks the rune up and starts the
 * reveal; ShowButton opens the select button once the reveal is over and a toggle is on. The popup
 * closes on the server's successful reply, not on the tap.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/level/RuneOptionSheet.h"
#include "menus/runes/reset/WaitingOptions.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/item/RuneUpgrade.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"

/// A rune's options beside those that were rolled for it, which come to light one by one. The player must
/// choose. Opened with List{RuneOptionResetData}, or with nothing for those that wait.
class ZiVuriPopup_RuneOptionReset : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    // The back key does nothing, so it cannot be used to get round the choice.
    void OnKeyBack() override {}

protected:
    void Draw() override;
    void ShowButton();
    void OnButton_OptionSelect();

    Ref<RuneOptionSheet> m_Left, m_Right;
    std::vector<Ref<Toggle>> listToggleOption;  // by the number that the server knows the choice by
    Ref<Button> m_SelectButton;
    float effect_duration = 1;  // seconds from one option to the next

private:
    Routine MakeRuneOpList_right(Ptr<HeroData> wearer);
    int nSelectNo() const;  // -1: none

    Ptr<RuneOptionResetData> sRuneOptionResetData;  // a copy: the reply empties the player's
    bool m_isRevealed = false;
};

COMPONENT(ZiVuriPopup_RuneOptionReset, MenuScene)
FIELDS(m_Left, m_Right, listToggleOption, m_SelectButton, effect_duration)
HANDLERS(ShowButton, OnButton_OptionSelect) NEEDS(m_Left, m_Right);

void ZiVuriPopup_RuneOptionReset::OnCreate() {
    MenuScene::OnCreate();
    // Until this reply comes the popup stays open, so a request that fails leaves the choice
    // standing.
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_SelectRuneOptionReset, &MenuScene::Close);
}

void ZiVuriPopup_RuneOptionReset::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    sRuneOptionResetData = Param<Ptr<RuneOptionResetData>>(data, 0, UserData::sRuneOptionResetData)->Clone();
}

void ZiVuriPopup_RuneOptionReset::Draw() {
    auto present = RuneThatOptionsWaitFor(*sRuneOptionResetData);
    // Without its rune the choice has no object any more.
    if (!present) return Close();
    auto wearer = UserData::dHeroDatas->GetData(sRuneOptionResetData->nHSN);
    m_Left->ShowOptions(present, wearer);
    // A redraw begins the reveal again from the first option. Left running, the old routine would
    // light options and play sounds alongside the new one.
    StopAllRoutines();
    StartRoutine(MakeRuneOpList_right(wearer));
}

Routine ZiVuriPopup_RuneOptionReset::MakeRuneOpList_right(Ptr<HeroData> wearer) {
    Ptr<RuneOptionResetData> rolled = sRuneOptionResetData;
    // The shortest of the three sets the number of rows. Places count from 1 and aUpgradeCount is
    // read by place, so its entry 0 is skipped: with five entries, at most four rows come to
    // light.
    int rows = std::min({rolled->sRuneData->dRuneOptionDatas->Datas.Count(),
                         static_cast<int>(m_Right->listRuneItemOpCard.size()),
                         static_cast<int>(rolled->aUpgradeCount.size()) - 1});
    // Locks the button for the length of the reveal, also when a redraw starts it over.
    m_isRevealed = false;
    ShowButton();
    m_Right->ShowOptions(rolled->sRuneData, wearer, 0);
    co_await Seconds(effect_duration);
    for (int place = 1; place <= rows; ++place) {
        m_Right->ShowOptions(rolled->sRuneData, wearer, place);
        m_Right->ShowBonus(place, rolled->aUpgradeCount[static_cast<size_t>(place)]);
        m_Right->Flash(place);
        AudioController::PlayEffect("RUNE_option");
        co_await Seconds(effect_duration);
    }
    // Set only after the last option has had its time; the button then has to be judged again, as
    // a toggle may have been chosen meanwhile.
    m_isRevealed = true;
    ShowButton();
}

int ZiVuriPopup_RuneOptionReset::nSelectNo() const {
    return FirstThatIsOn(listToggleOption);
}

void ZiVuriPopup_RuneOptionReset::ShowButton() {
    // Needs both, so the -1 for no choice does not reach the server through an enabled button.
    UtilFunction::SetUI_ButtonInteractable(m_SelectButton, m_isRevealed && nSelectNo() >= 0);
}

void ZiVuriPopup_RuneOptionReset::OnButton_OptionSelect() {
    if (!CheckSceneWaitKey())
        NetworkManager::SendPacket_SelectRuneOptionReset(sRuneOptionResetData->sRuneData->ISN, nSelectNo());
}
