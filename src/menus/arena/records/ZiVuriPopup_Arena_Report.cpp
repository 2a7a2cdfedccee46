/*
 * Compares how the two sides fought: turns, buffs, multiple hits, health left, survivors and the
 * hero with the most damage. OnSet shows the players and hands each side's team to ShowSide, which
 * fills the gauges through Slide. Side 0 is the player and side 1 the opponent, in the lists of
 * parts as in the arrays of the report, so that one index serves both. A comment picked from the
 * outcome is then written and spoken by the herald.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/parts/ArenaAnnouncement.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/results/report/BattleReports.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaReportData.h"
#include "state/arena/ArenaStore.h"
#include "state/stage/BattleReportData.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;

/// How both sides have fought, with the herald's word on it. Opened with `List{opponent, ArenaReportData,
/// BattleReportData}`. Its lists of parts hold the player's, then the opponent's.
class ZiVuriPopup_Arena_Report : public ArenaAnnouncement {
public:
    void OnSet(const Value& data) override;

protected:
    // Works on what OnSet has stored, since the button is pressed long after the opening list has
    // gone.
    void OnButtonBattleReport() { ShowBattleReport(AreaModeType::PVPDungeon, m_sBattleReportData); }

    std::vector<Ref<ArenaSide>> m_sides;  // each with one card, for who has dealt the most damage
    std::vector<Ref<Slider>> aUseTurnSlider, aHitBuffSlider, aMultiHitSlider, aRemainHPSlider;
    std::vector<Ref<Object>> m_survivors;  // each with a mark for each hero
    Ref<HeroPortrait> m_herald;
    Ref<Typewriter> HeroMessage;

private:
    void ShowSide(size_t side, const Team& team, const ArenaReportData& report);
    void Slide(const Ref<Slider>& gauge, const std::string& text, float share);

    Ptr<BattleReportData> m_sBattleReportData;
};

COMPONENT(ZiVuriPopup_Arena_Report, ArenaAnnouncement)
FIELDS(m_sides, aUseTurnSlider, aHitBuffSlider, aMultiHitSlider, aRemainHPSlider, m_survivors, m_herald,
       HeroMessage)
HANDLERS(OnButtonBattleReport)
NEEDS(m_herald, HeroMessage);

void ZiVuriPopup_Arena_Report::OnSet(const Value& data) {
    ArenaAnnouncement::OnSet(data);
    auto opponent = Param(data, 0, New<ArenaMatchUserData>());
    auto report = Param(data, 1, New<ArenaReportData>());
    m_sBattleReportData = Param(data, 2, New<BattleReportData>());
    AudioController::PlayEffect("ARENA_result_report");
    AudioController::PlayEffect("ARENA_result_point");

    const ArenaData& own = *UserData::sArenaData;
    m_sides.at(0)->ShowPlayer(UserData::sCharacterData->Name, own.nArenaPoint, own.nMasterGradeRatio);
    ShowSide(0, OwnArenaTeam(_tagDEFAULT::ARENA_ATTACK_DECK_INDEX), *report);
    m_sides.at(1)->ShowPlayer(opponent->sUserName, opponent->nArenaPoint, opponent->nMasterGradeRatio);
    ShowSide(1, TeamOf(*opponent->sDeckList, *opponent->mHeroDatas, ArenaRules::SLOTS), *report);

    // The comment depends on the result and on the share of health that the player's own side has
    // kept. Its number serves twice: as the id of the message, and as text for the key of the
    // voice.
    int comment = ArenaRules::CommentOn(report->eResult, report->aRemainHPPecent[0]);
    m_herald->Show(HeroShowData::OfKind(ArenaRules::HERALD));
    HeroMessage->Say(ResManagerMessage::GetMsg(comment));
    PlayStringBasedHeroVoice(std::to_string(comment));
}

// The lists are read with at(), so a side without its gauge or marks throws instead of reading
// past the end.
void ZiVuriPopup_Arena_Report::ShowSide(size_t side, const Team& team, const ArenaReportData& report) {
    // The counts at which a gauge is full. 15 turns fill half of it; 45 give a share of 1.5, which
    // Slide cuts to 1 while the text still says 45.
    constexpr float MANY_TURNS = 30, MANY_BUFFS = 15, MANY_MULTI_HITS = 10;
    auto count = [this](const Ref<Slider>& gauge, int number, float many) {
        Slide(gauge, std::to_string(number), static_cast<float>(number) / many);
    };
    count(aUseTurnSlider.at(side), report.aUseTurnCount[side], MANY_TURNS);
    count(aHitBuffSlider.at(side), report.aHitBuffCount[side], MANY_BUFFS);
    count(aMultiHitSlider.at(side), report.aMutilHitCount[side], MANY_MULTI_HITS);
    // A share, not a percentage: 0.756 is written as 75.6% and fills the gauge to 0.756.
    float health = report.aRemainHPPecent[side];
    Slide(aRemainHPSlider.at(side), Format("{0:F1}%", health * 100), health);
    // The marks are lit by count, not by hero: with 2 survivors the first two are opaque and the
    // rest fade to 0.12, whichever heroes are left.
    for (int place = 0; auto& mark : m_survivors.at(side)->FindAllIn<Image>())
        mark->SetColor({1, 1, 1, place++ < report.aRemainHeroCount[side] ? 1 : 0.12f});

    // The first hero stands in until someone has dealt more than 0. The comparison is strict, so
    // on a tie the earlier one stays: 300, 500, 500 gives the second. Empty places and heroes
    // without an entry in the damage table are passed over.
    Ptr<HeroShowData> best = FirstOf(team);
    int most = 0;
    for (auto& hero : team)
        if (const int* damage =
                hero ? report.mDamageHeroHSN.GetResEnumerator(static_cast<int>(side)).Find(hero->HSN)
                     : nullptr;
            damage && *damage > most) {
            most = *damage;
            best = hero;
        }
    // Both calls in OnSet have gone through m_sides.at() with the same index just before, so this
    // one is in range.
    m_sides[side]->ShowTeam({best});
}

// The text stands at once, while the bar is put back to 0 and then filled by the routine. The
// share is capped here, so callers may pass more than 1.
void ZiVuriPopup_Arena_Report::Slide(const Ref<Slider>& gauge, const std::string& text, float share) {
    constexpr float DELAY = 0.5f, SECONDS = 1;
    gauge->GetObject().FindIn<Label>()->SetText(text);
    gauge->SetValue(0);
    StartRoutine(UnitHPGaugeRoutine(DELAY, SECONDS, gauge, std::min(share, 1.f)));
}
