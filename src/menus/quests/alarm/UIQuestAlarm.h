#pragma once
#include <deque>
#include <optional>

#include "engine/objects/Object.h"
#include "framework/overlays/Overlay.h"

class SlotQuestAlarmCard;

/// Tells what the player has just achieved, one small card after the other, in what the top bar has free. A
/// card waits while there is nothing. It remembers what it has told, also across restarts.
class UIQuestAlarm : public Overlay {
public:
    static Ref<UIQuestAlarm> Instance() { return One<UIQuestAlarm>("UIQuestAlarm"); }

    /// Whether the top bar's free place is taken by a card. One that waits for room takes none.
    static bool IsTelling();
    /// Tells that the hero can now learn its latent abilities, if it has any.
    void AddLatentAbilityAwakeningHero(int nHeroID);
    void LoadLatentHeroList();

    void OnEnable() override;
    void OnLateUpdate() override;
    void HideAtOnce() override { GetObject().SetActive(false); }

protected:
    Ref<Object> m_ListPanel;
    Ref<SlotQuestAlarmCard> m_SlotQuestAlarmCard;

private:
    struct News {
        int QuestIndex = 0, LatentAbilityHeroID = 0;
        std::string latentQuest;  // as it is noted when it was told of
    };

    void OnSceneShow(const std::string& sceneName);
    Routine DrawSlotCard();
    std::optional<News> NextNews() const;
    std::optional<News> GetAlarmData_LatentAbilityQuest() const;
    void Announce(const News& news);
    void MarkAsTold(const News& news);

    std::vector<int> lLatentAbilityQuestHeroes;     // serials
    std::deque<int> lLatentAbilityAwakeningHeroes;  // kinds
    float nFirstDelay = 1.5f;                       // seconds
    double m_lackedRoomAt = 0;                      // while there was a card
};
