/*
 * Picks a line for the keeper of the request board, then shows and voices it. A caller may name a
 * topic; with ANY, TopicOfTheBoard derives one from the state of the requests. SetBalloonScript
 * draws a random line for it and keeps its ID in prevScript, so that the next call can avoid
 * repeating it.
 */
#include "menus/production/dispatch/RequestGuide.h"

#include <set>

#include "data/ResManagerMessage.h"
#include "data/quest/DataQuest_Request_Script.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Sound.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Typewriter.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "util/hero/HeroVoice.h"
#include "util/quest/RequestRules.h"

COMPONENT(RequestGuide, Component) FIELDS(m_BalloonText) HANDLERS(OnButtonHero) NEEDS(m_BalloonText);

/// The most pressing one, four times out of five; else the next.
static int TopicOfTheBoard() {
    using enum RequestRules::State;
    const RequestMissionDatas& board = *UserData::dRequestMissionDatas;
    bool hasFreeParty = board.GetRequestMissionRunningPartyCount() < board.GetRequestMissionOpenPartyCount();
    int now = UtilFunction::GetNowGmTimeSecond();
    // The set drops duplicates and runs from the highest topic down, so the order of the Topic
    // enum is the order of urgency.
    std::set<int, std::greater<>> topics;
    for (auto& [slot, request] : board.Datas) {
        auto state = RequestRules::StateOf(*request, now);
        // Tested before COULD_SEND: an idle request whose reset time still lies ahead counts as
        // urgent, even with no party free.
        if (state == IDLE && request->nAutoResetTime > now)
            topics.insert(RequestGuide::URGENT);
        else if (state == FINISHED)
            topics.insert(RequestGuide::PARTY_IS_BACK);
        else if (state == IDLE && hasFreeParty)
            topics.insert(RequestGuide::COULD_SEND);
    }
    for (int topic : topics)
        if (Random::Range(0, 10) <= 7) return topic;
    return RequestGuide::SMALL_TALK;
}

void RequestGuide::SetBalloonScript(int topic) {
    constexpr int MOST_DRAWS = 10;  // the table may have nothing but the last line
    // After a repeat the topic becomes ANY, so the next draw consults the board again. The tenth
    // draw is accepted even if it repeats.
    for (int draw = 1;; ++draw, topic = ANY) {
        auto line =
            DataQuest_Request_Script::Instance()->GetRandomResource(topic > ANY ? topic : TopicOfTheBoard());
        if (!line) return Say("21499");
        if (line->excelData.script_id == prevScript && draw < MOST_DRAWS) continue;
        prevScript = line->excelData.script_id;
        return Say(prevScript);
    }
}

void RequestGuide::Say(const std::string& key) {
    m_BalloonText->Say(ResManagerMessage::GetMsg(key));
    UtilFunction::PlayStringBasedHeroVoice(key);
}
