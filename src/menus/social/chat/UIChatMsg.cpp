/*
 * Shows new chat lines one at a time over the current screen. ShowChatIcon connects the chat
 * client to this ticker and to the operators' banner, then logs in. ShowChatMsg drops lines that
 * are old, held back or untimely, and starts ShowLine for the rest. ShowLine waits until nothing
 * covers the ticker, then fades it in and out, while KeepOutOfTheWay places it anew in each frame.
 * A newer line ends both routines of the one before.
 */
#include "menus/social/chat/UIChatMsg.h"

#include "battle/field/PlayerManager.h"
#include "battle/hud/TurnDisplay.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/StageChecks.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/Overlay.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/time/ServerTime.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/quests/alarm/UIQuestAlarm.h"
#include "menus/social/chat/ChatWords.h"
#include "menus/social/chat/UIGMMsg.h"
#include "net/Tuning.h"
#include "net/chat/NetworkChatManager.h"
#include "state/social/UserChatData.h"

using namespace UtilFunction;

COMPONENT(UIChatMsg, Overlay)
FIELDS(_screenChat, _text, _pos, _durationTime, _fadeTime)
HANDLERS(OnButtonChat, OnCloseButton) NEEDS(_screenChat, _text, _pos);

/// Below the order of turns, and below a boss's name and health.
static float LowerInBattle() {
    constexpr float BELOW_TURNS = 25, BELOW_BOSS = 111;
    if (!SSSceneManager::IsSceneActive("ZiVuriPlay02")) return 0;
    auto hasPanel = [](const Ref<PlayerBase>& unit) { return unit->m_bBoss || unit->IsBig(); };
    // A single boss or big unit on the field is enough for the larger distance.
    return std::ranges::any_of(PlayerManager::GetAllUnit(), hasPanel) ? BELOW_BOSS : BELOW_TURNS;
}

static constexpr char CHAT_POPUP[] = "ZiVuriPopup_Chatting";

/// A beginner can neither answer nor open the chat yet. `tells`: a toast names the stage that opens it.
static bool IsChatOpen(bool tells = false) {
    return CheckGame_StageClear(Tuning("c_store_summon_open"), tells);
}

/// Behind a popup, by a card of a quest that is done, by a battle's tip, or while a summon is revealed.
static bool IsCovered() {
    auto battle = TurnDisplay::GetInstance();
    return UIQuestAlarm::IsTelling() || (battle && battle->IsTipShown()) ||
           (SSSceneManager::Instance() &&
            (SSSceneManager::GetPopUpCount() > 0 || SSSceneManager::IsSceneActive("ZiVuriScreen_GetHero") ||
             SSSceneManager::IsSceneActive("ZiVuriScreen_GetItemGacha")));
}

void UIChatMsg::ShowChatIcon() {
    HideChatIcon();
    auto chat = NetworkChatManager::GetInstance();
    if (!chat || chat->isChatFirstLogin()) return;
    // Looks the ticker up for each line instead of holding on to one, and drops the line if there
    // is none.
    chat->showChatMsg.Add([](Ptr<UserChatData> line) {
        if (auto ticker = Instance()) ticker->ShowChatMsg(*line);
    });
    chat->showGMMsg.Add(
        [](const std::string& text, float duration) { UIGMMsg::ShowToolTip(text, duration); });
    // Sent last, so that the handlers are in place before the server answers.
    chat->SendPacket_ChatLogin();
}

void UIChatMsg::ShowChatMsg(const UserChatData& sChatData, float duration, float posY) {
    constexpr int OLDEST_SECONDS = 30;
    if (TutorialGate::IsShowTutorial() || !SSSceneManager::Instance() ||
        SSSceneManager::IsSceneActive("ZiVuriLoadData") || sChatData._strChatMessage.empty() || !IsChatOpen())
        return;
    int now = GetNowGmTimeSecond();
    if (duration == 0) duration = _durationTime;
    if (sChatData.eChatRoomType == _tagChatRoomType::Guild) Show_LastGuildMessageTime = now + ToInt(duration);
    // A guild line shown at second 100 for 5 seconds holds the world's lines back until 105. One
    // that comes at 103 is dropped, not kept for later; another guild line still gets through.
    if (sChatData.eChatRoomType == _tagChatRoomType::Normal && now < Show_LastGuildMessageTime) return;
    // Lines can arrive long after they were written. At second 1000, one from 969 is too old and
    // one from 970 still passes.
    if (sChatData.nDate < now - OLDEST_SECONDS) return;

    // Stops the routines of the line before, which would otherwise go on to fade or hide the new
    // one.
    HideAtOnce();
    posY -= LowerInBattle();
    ChatWords words(sChatData);
    // A line without a sender gets its message alone, without an empty bold name and a space in
    // front.
    _text->SetText(sChatData._strChatName.empty() ? words.message
                                                  : Format("<b>{0}</b> {1}", words.name, words.message));
    StartRoutine(ShowLine(duration, posY));
}

/// It lies in what the top bar has free, else right under the bar, and leaves when something covers it.
static Routine KeepOutOfTheWay(Ref<CanvasGroup> line, Ref<Object> place, float posY) {
    constexpr float LEAST_WIDTH = 240, WIDEST = 560, UP_INTO_BAR = 35, MARGIN = 12;
    // Ends when ShowLine has hidden the line, or when something covers it. A line covered halfway
    // is hidden for good and does not come back.
    while (GetUI_ActiveSelf(line) && !IsCovered()) {
        Anchors anchors = place->GetAnchors();
        // Starts each frame from the place under the bar, so the line returns there as soon as the
        // free stretch gets too narrow.
        anchors.offset = {0, posY};
        anchors.size.x = WIDEST;
        auto bar = ZiVuriLobbyMenu::Instance();
        const Rect free = bar ? bar->FreeStretch() : Rect();
        // Turns the stretch from world units into the line's own. 600 at a scale of 1.5 gives 400
        // - 24 = 376, which fits into the bar; 390 gives 236, below LEAST_WIDTH. Without a lobby
        // bar the width is negative and the line stays below.
        const float width = free.Size().x / place->WorldScale().x - 2 * MARGIN;
        if (width >= LEAST_WIDTH) {
            // The offset counts in the parent's space, so the centre of the stretch is brought
            // there from world space.
            glm::vec3 centre = glm::inverse(place->Parent()->ToWorld()) * glm::vec4(free.Center(), 0, 1);
            anchors.offset = {centre.x, UP_INTO_BAR};
            anchors.size.x = std::min(width, WIDEST);
        }
        place->SetAnchors(anchors);
        co_await NextFrame();
    }
    SetUI_ActiveSelf(line, false);
}

/// While it would be covered the line waits, but not for long.
Routine UIChatMsg::ShowLine(float duration, float posY) {
    constexpr float STEP = 0.5f, LONGEST_WAIT = 10;
    // Looks every half second and gives up after 10.5 seconds, the first step beyond the limit.
    // Until then the line is not active, so IsShowingChatMsg says no.
    for (float waited = 0; IsCovered();) {
        co_await RealSeconds(STEP);
        if ((waited += STEP) > LONGEST_WAIT) co_return;
    }
    // Has to come before KeepOutOfTheWay, whose loop runs only while the line is active.
    SetUI_ActiveSelf(_screenChat, true);
    StartRoutine(KeepOutOfTheWay(_screenChat, _pos, posY));
    StartRoutine(FadeInRoutine(0, _fadeTime, _screenChat));
    // The fade is part of the duration: of 5 seconds, 4.9 pass before the last 0.1 fades the line
    // out.
    co_await FadeOutRoutine(duration - _fadeTime, _fadeTime, _screenChat);
    SetUI_ActiveSelf(_screenChat, false);
}

bool UIChatMsg::IsShowingChatMsg() const {
    return GetUI_ActiveSelf(_screenChat);
}

void UIChatMsg::HideAtOnce() {
    StopAllRoutines();
    SetUI_ActiveSelf(_screenChat, false);
}

void UIChatMsg::OnButtonChat() {
    // The same button closes the chat if it is open already.
    if (SSSceneManager::IsSceneActive(CHAT_POPUP)) return SSSceneManager::CheckSceneClose(CHAT_POPUP);
    if (IsChatOpen(true)) SSSceneManager::PopUp(CHAT_POPUP);
}
