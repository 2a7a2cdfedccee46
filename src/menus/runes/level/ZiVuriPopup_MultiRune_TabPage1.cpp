/*
 * Raises the chosen runes in rounds until each has reached the target, the player stops, the
 * silver runs short or a round brings nothing to show. `Start_MultiRuneUpgrade` copies the runes
 * that are too low into a working list and starts the routine. Each round sends one request for
 * those still too low; the reply handler writes the new state into `latest`, and `ShowResults`
 * then plays the entries one by one and moves `shown` forward. Prices and the end of the loop go
 * by `latest`, the sheet goes by `shown`. At the end the tried runes are reported, and the popup
 * closes.
 */
#include "menus/runes/level/ZiVuriPopup_MultiRune_TabPage1.h"

#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/level/RuneAnvil.h"
#include "menus/runes/level/RuneGrowthSheet.h"
#include "menus/runes/level/RuneRun.h"
#include "menus/runes/level/ZiVuriPopup_MultiRune.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "net/requests/item/RuneUpgrade.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/item/RuneUpgradeData.h"
#include "util/item/RunePrices.h"

COMPONENT(ZiVuriPopup_MultiRune_TabPage1, TabPageBase)
FIELDS(m_Sheet, m_Run, m_Anvil, uiTextPrice) NEEDS(m_Sheet, m_Run, m_Anvil, uiTextPrice);

void ZiVuriPopup_MultiRune_TabPage1::OnCreate() {
    scriptPopup_MultiRune = GetObject().FindAbove<ZiVuriPopup_MultiRune>();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_MultiRuneUpgrade,
            &ZiVuriPopup_MultiRune_TabPage1::HandleEventManagerCheckPacketResponse);
}

bool ZiVuriPopup_MultiRune_TabPage1::Start_MultiRuneUpgrade() {
    nTargetUpgradeLevel = scriptPopup_MultiRune->nAutoRuneLevel;
    m_hasRisen = false;
    listChoiceRune_Packet.clear();
    for (int place = 0; auto& chosen : scriptPopup_MultiRune->listChoiceRuneData) {
        auto wearer = chosen->GetCustomHeroData();
        auto& rune = chosen->sRuneData;
        // `place` counts all chosen runes, also those left out below, so `nSeqNo` stays a valid
        // index into the popup's list. A rune without a wearer gets `nHSN` 0.
        BeforeRuneData entry{place++, wearer ? wearer->HSN : 0, rune->ISN, rune, rune};
        if (IsTooLow(entry)) listChoiceRune_Packet.push_back(entry);
    }
    if (listChoiceRune_Packet.empty()) return false;
    DrawRuneItem(listChoiceRune_Packet.front());
    StartRoutine(WaitMultiRuneUpgradeTargetLevel());
    return true;
}

Routine ZiVuriPopup_MultiRune_TabPage1::WaitMultiRuneUpgradeTargetLevel() {
    auto send = [this] { Packet_MultiRuneItem(); };
    auto isTooLow = [this](auto& entry) { return IsTooLow(entry); };
    bool lacksSilver = false;
    co_await m_Run->Begin();
    // A stop takes effect only between rounds: a request already sent is still answered and its
    // results are shown.
    while (std::ranges::any_of(listChoiceRune_Packet, isTooLow) && !m_Run->isRepeatStop()) {
        scriptPopup_MultiRune->SelectChoiceCard(-1);
        uiTextPrice->Show(PriceOfRound());
        lacksSilver = !HasEnoughFor(PriceOfRound());
        // Checked before sending, so a round that cannot be paid in full is not tried even for
        // some of its runes.
        if (lacksSilver) break;
        co_await m_Run->Request(send);
        co_await ShowResults();
        // Without a success or failure to show, the levels may not have moved, and the loop could
        // send the same request again and again.
        if (!m_hasShownAny) break;
    }

    // The report comes only if at least one try succeeded; a run of failures closes without it.
    if (m_hasRisen) {
        CheckHitRuneResult();
        co_await Seconds(lacksSilver ? 1.2f : 0);
    }
    m_Run->End();
    // Still the price of the round that was not sent, since `latest` has not changed after the
    // loop.
    if (lacksSilver) CanPay(PriceOfRound());
    if (scriptPopup_MultiRune->isAutoAlarmEnd()) Device::Vibrate();
    scriptPopup_MultiRune->Close();
}

Price ZiVuriPopup_MultiRune_TabPage1::PriceOfRound() const {
    int silver = 0;
    for (auto& entry : listChoiceRune_Packet)
        if (IsTooLow(entry)) silver += RuneUpgradePrice(*entry.latest);
    return {_tagITEMID::SILVER, silver};
}

void ZiVuriPopup_MultiRune_TabPage1::Packet_MultiRuneItem() {
    auto round = New<MultiRuneUpgradeReqeustDatas>();
    round->nUpgradeLevel = nTargetUpgradeLevel;
    for (auto& entry : listChoiceRune_Packet) {
        // Reset for runes that are not sent too; otherwise one that reached the target last round
        // would be shown a second time.
        entry.nRespondeResult = -1;
        if (!IsTooLow(entry)) continue;
        auto wanted = New<MultiRuneUpgradeReqeustData>();
        // Slots number only the runes in this request: if the entries 0 and 2 are too low, they
        // get slots 0 and 1. That is why the reply is matched by `nISN` and not by position.
        wanted->nUpgradeSlot = round->Datas.Count();
        wanted->nHSN = entry.nHSN;
        wanted->nISN = entry.nISN;
        round->SetData(wanted);
    }
    NetworkManager::SendPacket_MultiRuneUpgrade(round);
}

void ZiVuriPopup_MultiRune_TabPage1::HandleEventManagerCheckPacketResponse(int nResult,
                                                                           const List& listParams) {
    // This only stores the result; the waiting routine looks at it on a later frame, when the
    // entries below are up to date.
    m_Run->Answer(nResult);
    if (listParams.empty()) return;
    for (auto& [key, result] : listParams[0].As<Ptr<MultiRuneUpgradeResultDatas>>()->Datas) {
        auto entry = std::ranges::find(listChoiceRune_Packet, result->nISN, &BeforeRuneData::nISN);
        // An unknown rune or one without a positive `ISN` is logged and skipped. Its entry, if
        // there is one, keeps -1, so `ShowResults` passes over it.
        if (entry == listChoiceRune_Packet.end() || result->sRuneData->ISN < 1) {
            UtilFunction::LogError(
                Format("*** Error {0}::HandleEventManagerCheckPacketResponse() #1, nSeqNo={1}",
                       UtilFunction::LogComponentName(this), key));
            continue;
        }
        entry->nRespondeResult = result->nResult;
        entry->latest = result->sRuneData;
        ++entry->nTryCount;
    }
}

Routine ZiVuriPopup_MultiRune_TabPage1::ShowResults() {
    m_hasShownAny = false;
    for (auto& entry : listChoiceRune_Packet) {
        bool succeeds = entry.nRespondeResult == MultiRuneUpgradeResultData::SUCCEEDED;
        // Passes over entries that got no reply this round, or a result other than success or
        // failure.
        if (!succeeds && entry.nRespondeResult != MultiRuneUpgradeResultData::FAILED) continue;
        m_hasShownAny = true;
        // Renewed for each rune, because a long list can take more time to show than one hold
        // lasts.
        m_Run->Hold();
        DrawRuneItem(entry);
        co_await m_Anvil->StrikeBriefly(succeeds);
        if (!succeeds) continue;

        m_hasRisen = true;
        // The sheet needs both states: the new one to show, and the old one to tell which options
        // have changed.
        Ptr<RuneData> before = std::exchange(entry.shown, entry.latest);
        scriptPopup_MultiRune->ShowRisen(entry.nSeqNo, entry.shown);
        bool hasFlashed = DrawRuneItem(entry, before);
        // Leaves time to see the flash; a rise that changes no option goes straight on to the next
        // rune.
        if (hasFlashed) co_await Seconds(1);
    }
}

bool ZiVuriPopup_MultiRune_TabPage1::DrawRuneItem(const BeforeRuneData& entry, const Ptr<RuneData>& before) {
    scriptPopup_MultiRune->SelectChoiceCard(entry.nSeqNo);
    return m_Sheet->ShowGrowth(entry.shown, UserData::dHeroDatas->GetData(entry.nHSN), before);
}

/// Tells the chat, the other screens and the player what has become of the runes that were tried.
void ZiVuriPopup_MultiRune_TabPage1::CheckHitRuneResult() {
    std::vector<Ptr<RuneData>> tried;
    // Counts replies, not successes, so runes that failed each time are in the report as well.
    for (auto& entry : listChoiceRune_Packet)
        if (entry.nTryCount > 0) tried.push_back(entry.latest);
    RuneRun::Boast(tried, Tuning("c_chat_rune_up2"));
    List runes;
    runes.assign(tried.begin(), tried.end());
    UtilEventManager::hitReportRuneUpgrade(0, runes);
    SSSceneManager::PopUp("ZiVuriPopup_MultiRune_UpgradeInfo", runes);
}
