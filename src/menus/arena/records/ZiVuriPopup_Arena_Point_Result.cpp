/*
 * Fills the popup that tells what an attack has brought. OnSet unpacks the list that it is opened
 * with, switches on the part for the outcome, then takes the player's side from UserData and the
 * rival's from the opponent's data. For both sides CountArenaPoints lets the total run from the
 * old value to the new one. Both totals must already include the change when the popup opens,
 * since the old value is worked back from them.
 */
#include "data/ResManagerMessage.h"
#include "data/stage/arena/DataStage_Arena_NPC_Deck.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/UiElements.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/parts/ArenaAnnouncement.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/shared/Typewriter.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"

using namespace UtilFunction;

/// What an attack has brought both sides. Opened with `List{opponent, result, own points, the opponent's,
/// honour, crystals, the bonus for defences, stars}`.
class ZiVuriPopup_Arena_Point_Result : public ArenaAnnouncement {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<ArenaSide> m_own, m_other;
    Ref<Object> m_won, m_lost, m_drawn, AddDefenseBuffPointText;
    Ref<NumberAction> MyArenaPoint, OtherArenaPoint;
    Ref<Label> MyArenaGetPoint, OtherArenaGetPoint, GetHonorPoint, GetGem, GetArenaStar;
    Ref<Typewriter> OtherBotMessage;

private:
    void ShowRivalsWords(const ArenaMatchUserData& opponent, bool hasLost);
};

// NEEDS names the parts that the methods dereference themselves; the others just go through the
// SetUI_ helpers.
COMPONENT(ZiVuriPopup_Arena_Point_Result, ArenaAnnouncement)
FIELDS(m_own, m_other, m_won, m_lost, m_drawn, AddDefenseBuffPointText, MyArenaPoint, OtherArenaPoint)
FIELDS(MyArenaGetPoint, OtherArenaGetPoint, GetHonorPoint, GetGem, GetArenaStar, OtherBotMessage)
NEEDS(m_own, m_other, MyArenaPoint, OtherArenaPoint, MyArenaGetPoint, OtherArenaGetPoint, OtherBotMessage);

// The total before the fight is not passed in, so it is points - gain: 1520 with a gain of 20
// counts up from 1500, and 1485 with -15 counts down from 1500. The format has one section each
// for positive, negative and zero, which gives (+1,234), (-15) and (+0). A change of 0 takes the
// LOSS colour.
static void CountArenaPoints(NumberAction& total, Label& change, int points, int gain) {
    const Color GAIN{0.5f, 1, 0.7f, 1}, LOSS{0.96f, 0.29f, 0.42f, 1};
    total.SetAnimationText(points - gain, points, 1, false);
    change.SetText(Format("({0:+#,0;-#,0;+0})", gain));
    change.SetColor(gain > 0 ? GAIN : LOSS);
}

void ZiVuriPopup_Arena_Point_Result::OnSet(const Value& data) {
    using enum _tagGAME_RESULT_TYPE;
    ArenaAnnouncement::OnSet(data);
    auto opponent = Param(data, 0, New<ArenaMatchUserData>());
    auto result = Param(data, 1, WIN);
    SetUI_ActiveSelf(m_won, result == WIN);
    SetUI_ActiveSelf(m_lost, result == LOSE);
    SetUI_ActiveSelf(m_drawn, result == DRAW);
    // A win or a loss plays two effects, a draw just the second.
    if (result != DRAW) AudioController::PlayEffect("ARENA_result_point");
    AudioController::PlayEffect("ARENA_result");

    const ArenaData& own = *UserData::sArenaData;
    m_own->ShowPlayer(UserData::sCharacterData->Name, own.nArenaPoint, own.nMasterGradeRatio);
    m_own->ShowTeam(OwnArenaTeam(_tagDEFAULT::ARENA_ATTACK_DECK_INDEX));
    CountArenaPoints(*MyArenaPoint, *MyArenaGetPoint, own.nArenaPoint, Param(data, 2, 0));
    int ofOpponent = Param(data, 3, 0);
    m_other->ShowPlayer(opponent->sUserName, opponent->nArenaPoint, opponent->nMasterGradeRatio);
    m_other->ShowTeam(TeamOf(*opponent->sDeckList, *opponent->mHeroDatas, ArenaRules::SLOTS));
    CountArenaPoints(*OtherArenaPoint, *OtherArenaGetPoint, opponent->nArenaPoint, ofOpponent);
    // The words follow the sign of the rival's points, not the result: at -12 it speaks as the
    // loser, at 0 or more as the winner.
    ShowRivalsWords(*opponent, ofOpponent < 0);

    SetUI_TextNumber(GetHonorPoint, Param(data, 4, 0));
    SetUI_TextNumber(GetGem, Param(data, 5, 0));
    SetUI_ActiveSelf(AddDefenseBuffPointText, Param(data, 6, 0) != 0);
    SetUI_TextNumber(GetArenaStar, Param(data, 7, 0));
}

void ZiVuriPopup_Arena_Point_Result::ShowRivalsWords(const ArenaMatchUserData& opponent, bool hasLost) {
    // For a human opponent, or an NPC without a row in the table, this stays null, and the speech
    // is hidden instead of being filled.
    auto rival = opponent.nIsNPC > 0
                     ? DataStage_Arena_NPC_Deck::Instance()->FindResource(opponent.nDefenderCSN)
                     : nullptr;
    SetUI_ActiveSelf(OtherBotMessage, static_cast<bool>(rival));
    if (rival)
        OtherBotMessage->Say(hasLost ? rival->excelData.NPC_Speech_Lose : rival->excelData.NPC_Speech_Win);
}
