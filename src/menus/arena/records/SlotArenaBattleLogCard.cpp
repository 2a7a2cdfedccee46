/*
 * Draws one past arena fight from the player's point of view and opens its report or replay.
 * SetCardData keeps the ReplayData and marks the card as due; Draw places the two sides and calls
 * SetBattleResultInfo for the outcome. KindOf decides whether the fight was an attack, a defence
 * or a revenge, and the sides, the colours, the sign of the points and the report all depend on
 * it.
 */
#include "menus/arena/records/SlotArenaBattleLogCard.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/parts/ArenaSide.h"
#include "net/requests/arena/ArenaRecordRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/arena/ArenaChecks.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotArenaBattleLogCard, Card)
FIELDS(m_own, m_other, HeadIcon, m_light, ReplayButton, HeadText, BattleResultPoint, BattleResultText,
       TimeText, RSN)
HANDLERS(OnClickBattleReportBtn, OnClickReplayBtn)
NEEDS(m_own, m_other, HeadIcon, m_light, HeadText, BattleResultPoint, BattleResultText);

static constexpr int FORCE_QUIT = 3, FORCE_QUIT_IN_BREAK = 4;  // of `nReplayDataError`

// Who attacked comes before what kind of attack it was: a revenge that another player took on this
// one is a DEFENSE, and only the player's own is a REVENGE. A result outside the six listed is
// UNKNOWN, whoever attacked.
SlotArenaBattleLogCard::Kind SlotArenaBattleLogCard::KindOf(const ReplayData& fight) {
    using enum _tagARENA_RESULT_TYPE;
    auto result = fight.nArenaResult;
    bool isRevenge = result == REVENGE_LOSE || result == REVENGE_WIN || result == REVENGE_DRAW;
    if (!isRevenge && result != ATTACK_LOSE && result != ATTACK_WIN && result != ATTACK_DRAW) return UNKNOWN;
    return fight.nAttackerCSN != UserData::sCharacterData->CSN ? DEFENSE : isRevenge ? REVENGE : ATTACK;
}

void SlotArenaBattleLogCard::SetCardData(const Ptr<ReplayData>& fight) {
    sReplayData = fight;
    MarkDue();
}

// Needs a fight from SetCardData, as do the click handlers; the pointer is not tested.
void SlotArenaBattleLogCard::Draw() {
    const ReplayData& fight = *sReplayData;
    bool isDefender = KindOf(fight) == DEFENSE;
    // The player's side is always m_own, so the roles are swapped for a defence: the attacker's
    // data then goes to m_other.
    ArenaSide &attacker = *(isDefender ? m_other : m_own), &defender = *(isDefender ? m_own : m_other);
    attacker.ShowPlayer(fight.sAttackerName, fight.nAttackerPoint, fight.nAttackerMasterGradeRatio);
    attacker.ShowTeam(
        TeamOf(*fight.sAttackerHeroData->sDeckData, *fight.sAttackerHeroData->mHeroDatas, ArenaRules::SLOTS));
    defender.ShowPlayer(fight.sDefenderName, fight.nDefenderPoint, fight.nDefenderMasterGradeRatio);
    defender.ShowTeam(
        TeamOf(*fight.sDefenderHeroData->sDeckData, *fight.sDefenderHeroData->mHeroDatas, ArenaRules::SLOTS));
    SetBattleResultInfo();
    SetUI_Text(TimeText, GetLastTimeStr(-GetRemainTime(fight.nRegDate)));
    ShowReplayMark(ReplayButton, sReplayData);
    // The serial number of the fight is shown on servers other than "Live"; there the label is
    // emptied.
    SetUI_Text(RSN, ServerType() == "Live" ? "" : Format("rsn : {0}", fight.nRSN));
}

/// A draw counts for the defender.
void SlotArenaBattleLogCard::SetBattleResultInfo() {
    constexpr struct {
        const char* icon;
        int head, won, lost;
    } KINDS[] = {{"arena_attack", 22118, 25182, 25183},
                 {"arena_defense", 22119, 25184, 25185},
                 {"arena_revenge", 20806, 25186, 25187}};
    constexpr int NO_POINTS = 22789, IN_THE_BREAK = 22790;
    const Color BLUE{0.47f, 0.67f, 1, 1}, RED{0.96f, 0.31f, 0.45f, 1}, GREY{0.55f, 0.63f, 0.75f, 1};
    const ReplayData& fight = *sReplayData;
    Kind kind = KindOf(fight);
    bool attackerHasWon = fight.nArenaResult == _tagARENA_RESULT_TYPE::ATTACK_WIN ||
                          fight.nArenaResult == _tagARENA_RESULT_TYPE::REVENGE_WIN;
    // True when the player came out ahead. A draw is no win for the attacker, so it is good in a
    // defence and bad in an attack or revenge.
    bool isGood = attackerHasWon != (kind == DEFENSE), isVoid = fight.nReplayDataError == FORCE_QUIT_IN_BREAK;
    const auto& look = KINDS[kind];
    // The name of the sprite is put together from kind and outcome, for example
    // "arena_defense_blue" for a defence that held. Icon and heading keep this colour even when
    // the fight is void.
    HeadIcon->SetSprite(std::string(look.icon) + (isGood ? "_blue" : "_red"));
    HeadText->SetText(GetMsg(look.head));
    HeadText->SetColor(isGood ? BLUE : RED);

    // A defender's change is taken as the reverse of the attacker's: if the attacker gained 12,
    // the defence shows -12. The format writes a plus before gains and a bare 0 for none.
    int points = kind == DEFENSE ? -fight.nAttackerGetPoint : fight.nAttackerGetPoint;
    Color color = isVoid ? GREY : isGood ? BLUE : RED;
    BattleResultPoint->SetText(isVoid ? GetMsg(NO_POINTS) : Format("{0:+#;-#;0}", points));
    BattleResultText->SetText(GetMsg(isVoid ? IN_THE_BREAK : isGood ? look.won : look.lost));
    BattleResultPoint->SetColor(color);
    BattleResultText->SetColor(color);
    // The light gets the same colour at 0.3 opacity. This must follow the labels, which need the
    // full one.
    color.a = 0.3f;
    m_light->SetColor(color);
}

void SlotArenaBattleLogCard::OnClickBattleReportBtn() {
    constexpr int HAS_NO_REPORT = 22783;
    // A fight that was quit or that has no hero entries opens no report, only a tip.
    if (sReplayData->nReplayDataError == FORCE_QUIT ||
        sReplayData->sBattleReportData->m_heroReportDatas.Count() == 0)
        return UIToastMsg::ShowToolTip(GetMsg(HAS_NO_REPORT));
    // The loop below writes hero IDs into the report, so it works on a deep copy and the stored
    // fight stays as it was.
    Ptr<BattleReportData> report = CopyDeep(sReplayData->sBattleReportData);
    List heroes;
    for (auto& [serial, unit] : report->m_heroReportDatas) {
        // The report's player team is the attacker's, even when this player was the one defending.
        const auto& side =
            unit->bPlayerTeam() ? sReplayData->sAttackerHeroData : sReplayData->sDefenderHeroData;
        auto hero = side->mHeroDatas->GetData(unit->HSN());
        // A unit whose HSN is not among its side's heroes is taken for the tower; it stays in the
        // report but adds nothing to the list of heroes.
        unit->m_nHeroID = hero ? hero->HeroID : ArenaRules::TOWER;
        if (hero) heroes.push_back(New<HeroShowData>(hero));
    }
    // The last value tells the popup whether this player was the attacker, since the report itself
    // only knows attacker and defender.
    SSSceneManager::PopUp("ZiVuriPopup_BattleReport_TypeB",
                          List{report, heroes, AreaModeType::PVPDungeon, KindOf(*sReplayData) != DEFENSE});
}

void SlotArenaBattleLogCard::OnClickReplayBtn() {
    // The log is requested only once the check has passed, and the flag is set only if the request
    // returns true, so a failed click leaves no trace in ArenaMemory.
    if (CheckReplayDataAndShowToolTip(sReplayData) &&
        NetworkManager::SendPacket_Arena_GetReplayLog(sReplayData->nRSN))
        ArenaMemory::s_isOpenBattleLogScene = true;
}
