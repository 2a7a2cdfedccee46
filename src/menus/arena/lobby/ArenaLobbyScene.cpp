/*
 * Holds what the arena's starting screens share: the player's standing, the popups that greet the
 * player, and the buttons to other arena screens. Greet stores a list of greetings and GreetFrom
 * walks through it, each popup resuming the walk from its close callback. The TellOf functions are
 * such greetings; they return false when there is nothing to show, and keep in UserPrefs what has
 * been told, so that it is not told again or can still light the notice dot.
 */
#include "menus/arena/lobby/ArenaLobbyScene.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Calendar.h"
#include "engine/base/TimeSpans.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "menus/arena/ArenaGates.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/parts/ArenaBadge.h"
#include "menus/shared/Replies.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ArenaLobbyScene, MenuScene)
FIELDS(m_ownBadge, m_ownName, arenaPoint, arenaRanking, ui_ResultNoticeDot)
HANDLERS(OnButton_ArenaRank, OnButton_DefenseDeck, OnButton_ArenaTower, OnButton_ArenaProfile,
         OnButton_ArenaStarReward, OnButton_AllClearReward, OnButton_Help);

void ArenaLobbyScene::OnEnable() {
    MenuScene::OnEnable();
    // GreetFrom gives up without clearing the flag when the screen is inactive. Without this
    // reset, such a broken chain would block every later Greet.
    m_isGreeting = false;
    Listen(UtilEventManager::checkResponseArenaLevelUpTower, &ArenaLobbyScene::OnArenaChanged);
    Listen(UtilEventManager::checkResponseArenaMatchCreate, &ArenaLobbyScene::OnArenaChanged);
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_Arena_Save_Defense_Deck, &MenuScene::Redraw);
}

void ArenaLobbyScene::ShowStanding() {
    constexpr int POINTS = 22166, PLACE_SUFFIX = 22168, UNRANKED = 20880;
    const ArenaData& own = *UserData::sArenaData;
    m_ownBadge->ShowOwn();
    SetUI_Text(m_ownName, EscapeMarks(UserData::sCharacterData->Name));
    SetUI_Text(arenaPoint, GetMsg(POINTS, {GetNumberComma(own.nArenaPoint)}));
    // A ranking below 1 means that there is none: 0 shows the UNRANKED text, 1234 shows the number
    // with its comma and the suffix.
    SetUI_Text(arenaRanking,
               own.nRanking < 1 ? GetMsg(UNRANKED) : GetNumberComma(own.nRanking) + GetMsg(PLACE_SUFFIX));
    // The result popup clears the notices when it hides, so the count stored by TellOfDefences
    // keeps the dot lit after that.
    SetUI_ActiveSelf(ui_ResultNoticeDot, UserData::sArenaResultNoticeDatas->Datas.Count() > 0 ||
                                             UserPrefs::PreGetInt(ArenaMemory::NEW_RESULTS) > 0);
}

void ArenaLobbyScene::Greet(std::vector<Greeting> greetings, std::function<void()> last) {
    // Tests and sets the flag in one step. A Greet that comes while popups are open, as from a
    // redraw, is dropped together with its `last`.
    if (std::exchange(m_isGreeting, true)) return;
    m_greetings = std::move(greetings);
    m_afterGreetings = std::move(last);
    GreetFrom(0);
}

void ArenaLobbyScene::GreetFrom(size_t place) {
    if (!IsActive()) return;
    // A greeting that returns true has opened its popup, so the walk stops here until the popup
    // closes and calls in with the next place. One that returns false is passed over at once: with
    // no defences to tell of, place 0 gives false and place 1 is tried in the same loop.
    for (; place < m_greetings.size(); ++place)
        if (m_greetings[place](Safe([this, place](SSController&) { GreetFrom(place + 1); }))) return;
    // Cleared before the final callback, which therefore finds IsGreeting() false.
    m_isGreeting = false;
    if (m_afterGreetings) m_afterGreetings();
}

bool ArenaLobbyScene::TellOfDefences(SSCallBackDelegate closed) {
    int count = UserData::sArenaResultNoticeDatas->Datas.Count();
    if (count == 0) return false;
    UserPrefs::PreSetInt(ArenaMemory::NEW_RESULTS, count);
    SSSceneManager::PopUp("ZiVuriPopup_Arena_ResultNotice", {}, {}, closed);
    return true;
}

bool ArenaLobbyScene::TellOfNewWeek(SSCallBackDelegate closed) {
    // The region's offset in hours is added before the week is taken, so an offset of 3 makes the
    // week turn three hours earlier than on the unshifted clock.
    int week =
        DateTime::FromSeconds(GetNowGmTimeSecond() + GetResionSeasonInitOffSetTime() * AN_HOUR).WeekOfYear();
    if (UserPrefs::PreGetInt(ArenaMemory::PROFILE_WEEK) == week) return false;
    UserPrefs::PreSetInt(ArenaMemory::PROFILE_WEEK, week);
    SSSceneManager::PopUp("ZiVuriPopup_Arena_Profile", {}, {}, closed);
    return true;
}

bool ArenaLobbyScene::TellOfNewGrade(SSCallBackDelegate closed) {
    constexpr int LOWEST_TO_TELL = 203;
    int grade = UserData::sArenaData->_nArenaRankIndex, told = UserPrefs::PreGetInt(ArenaMemory::TOLD_GRADE);
    if (grade <= told) return false;
    // The grade is stored even when no popup follows. From 0 to 205 is silent, as nothing was told
    // before; from 201 to 202 is silent, being below 203; from 202 to 203 opens the popup. A fall
    // from 204 to 203 and back is silent too, since 204 stays stored.
    UserPrefs::PreSetInt(ArenaMemory::TOLD_GRADE, grade);
    if (grade < LOWEST_TO_TELL || told < 1) return false;
    SSSceneManager::PopUp("ZiVuriPopup_Arena_GradeUp", grade, {}, closed);
    return true;
}

void ArenaLobbyScene::OnButton_ArenaRank(int listType) {
    if (ArenaGates::IsSeasonOpen()) SSSceneManager::AddScreen("ZiVuriScreen_Arena_Rank", List{listType});
}

void ArenaLobbyScene::OnButton_DefenseDeck() {
    SSSceneManager::AddScreen("ZiVuriScreen_Arena_DefenseDeck");
}

void ArenaLobbyScene::OnButton_ArenaTower() {
    SSSceneManager::PopUp("ZiVuriPopup_Arena_Tower");
}

void ArenaLobbyScene::OnButton_ArenaProfile() {
    SSSceneManager::PopUp("ZiVuriPopup_Arena_Profile");
}

void ArenaLobbyScene::OnButton_ArenaStarReward() {
    SSSceneManager::PopUp("ZiVuriPopup_Arena_StarReward");
}

void ArenaLobbyScene::OnButton_AllClearReward() {
    ArenaGates::ShowAllClearReward();
}

void ArenaLobbyScene::OnButton_Help() {
    ArenaGates::ShowHelp();
}
