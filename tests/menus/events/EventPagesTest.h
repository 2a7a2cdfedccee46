#pragma once
#include "data/quest/DataQuest_Achievement.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventType.h"
#include "tests/menus/LobbyTest.h"

/// The pages of events, played by taps.
class EventPagesTest : public LobbyTest {
protected:
    static constexpr int DAY = 86400;

    void OpenHub(_tagEVENT_TYPE tab) {
        ScreenChoices::m_SelectEventTabMenu = static_cast<int>(tab);
        PopUp("ZiVuriPopup_Event");
    }

    /// And closes the popup of the reward.
    void Claim(std::string_view path, const std::string& popup = "ZiVuriPopup_GetRune") {
        Push(path);
        Push(popup + "/CloseButton");
    }

    /// Sets the counter of that quest, and files so many from it on as claimed.
    static void Reach(Account& player, int index, int count, int claimed = 0) {
        auto& table = DataQuest_Achievement::Instance();
        auto quest = table->GetResource(index);
        QuestsOf(player)->StoresOf(quest->Type()).counters.SetData(quest->sValueKey, count);
        for (int i = 0; i < claimed; ++i) QuestClaims::Finish(player, *table->GetResource(index + i));
    }
};
