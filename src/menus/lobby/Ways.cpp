/*
 * Gathers the steps that come before some screens open: checks, messages and the choices that a
 * screen finds when it starts. Open places a screen according to whether the home screen is
 * active, and ToGuild uses it after finding out where the player belongs. ChooseSummon and
 * ChooseQuestTab open nothing; they write to ScreenChoices, so they must run before the screen
 * that reads it.
 */
#include "menus/lobby/Ways.h"

#include "data/ResManagerMessage.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "data/quest/DataQuest_Achievement.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/time/ServerTime.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"

namespace Ways {

bool IsHome() {
    return SSSceneManager::IsSceneActive(HOME);
}

void Open(const std::string& screen, const Value& data) {
    IsHome() ? SSSceneManager::AddScreen(screen, data) : SSSceneManager::Screen(screen, data);
}

void ToGuild() {
    using ResManagerMessage::GetMsg;
    constexpr int HAS_JUST_LEFT = 21902, TIME_TO_WAIT = 21906;
    // A true result ends the call here. The lines below run only on false and decide from the
    // guild data already held.
    if (NetworkManager::SendPacket_MyGuildInfo(false)) return;
    if (UserData::sGuildData->GuildSN > 0) return Open("ZiVuriScreen_Guild_Lobby");
    // Without a guild, a cool time that still runs bars the way to joining, and the message names
    // the time left.
    int seconds = UtilFunction::GetRemainTime(UserData::sCharacterData->GuildCoolTime);
    if (seconds > 0)
        return Tell(GetMsg(HAS_JUST_LEFT) + "\n" +
                    GetMsg(TIME_TO_WAIT, {UtilFunction::GetRemainTimeNumberStr(seconds)}));
    SSSceneManager::CloseAllPopUp();
    Open("ZiVuriScreen_GuildJoin");
}

/// A pick-up summon that runs now goes before the plain one.
static int FirstSummonToShow() {
    constexpr int PLAIN = 1;
    // Takes the first match in table order: on sale, always_on above 1 and a pick-up event active
    // for that very summon. If several events run, the earlier row wins.
    for (const auto& row : DataMain_DrawStructure::Instance()->GetResEnumerator()) {
        const auto& summon = row.excelData;
        if (summon.OnSale && summon.always_on > 1 &&
            UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA, summon.ID))
            return summon.ID;
    }
    return PLAIN;
}

void ChooseSummon(int tab) {
    constexpr int OF_THE_TUTORIAL = 2;
    ScreenChoices::m_selectGachaTab = tab;
    // During the tutorial the first tab begins with a fixed summon, whatever events are running.
    ScreenChoices::m_selectGachaID =
        tab == 0 && TutorialGate::IsShowTutorial() ? OF_THE_TUTORIAL : FirstSummonToShow();
}

void ChooseQuestTab() {
    // Without new challenges the tab chosen before is left as it was.
    if (UserData::sIndicatorData->nAddChallengeMissionCount > 0)
        ScreenChoices::m_SelectQuestType = static_cast<int>(_tagQUESTTYPE::CHALLENGE_MISSION);
}

Value HeroForRunes() {
    // Brings the selected hero's mission status up to that of the owned hero with the same number.
    // If the player does not own it, the selected hero is handed over unchanged.
    if (Ptr<HeroData> owned = UserData::dHeroDatas->GetData(CurrentHero::GetSelectHeroHSN()))
        CurrentHero::selectHero()->RequestMissionStatus = owned->RequestMissionStatus;
    return CurrentHero::selectHero();
}

}  // namespace Ways
