#pragma once
#include "state/item/RuneData.h"
#include "ui/choices/TabPageBase.h"
#include "util/item/Price.h"

class PriceTag;
class RuneAnvil;
class RuneGrowthSheet;
class RuneRun;
class ZiVuriPopup_MultiRune;

/// The page that raises several runes: round after round, with one try for each that is still too low. It
/// closes its popup at the end.
class ZiVuriPopup_MultiRune_TabPage1 : public TabPageBase {
public:
    bool Start_MultiRuneUpgrade();  // false when all are high enough

    void OnCreate() override;

protected:
    Ref<RuneGrowthSheet> m_Sheet;
    Ref<RuneRun> m_Run;
    Ref<RuneAnvil> m_Anvil;
    Ref<PriceTag> uiTextPrice;

private:
    struct BeforeRuneData {
        int nSeqNo = 0;  // among the chosen ones
        int nHSN = 0, nISN = 0;
        Ptr<RuneData> shown, latest;  // they differ from a reply until it is its turn on the anvil
        int nTryCount = 0;
        int nRespondeResult = -1;  // in this round
    };

    Routine WaitMultiRuneUpgradeTargetLevel();
    Routine ShowResults();
    bool IsTooLow(const BeforeRuneData& entry) const { return entry.latest->RuneLevel < nTargetUpgradeLevel; }
    Price PriceOfRound() const;
    void Packet_MultiRuneItem();
    void HandleEventManagerCheckPacketResponse(int nResult, const List& listParams);
    bool DrawRuneItem(const BeforeRuneData& entry, const Ptr<RuneData>& before = {});
    void CheckHitRuneResult();

    Ref<ZiVuriPopup_MultiRune> scriptPopup_MultiRune;
    std::vector<BeforeRuneData> listChoiceRune_Packet;
    int nTargetUpgradeLevel = 0;
    bool m_hasRisen = false, m_hasShownAny = false;  // in the whole run; in this round
};
