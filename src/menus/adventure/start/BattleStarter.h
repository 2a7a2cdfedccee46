#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/decks/Team.h"
#include "state/hero/DeckData.h"

struct StartPlan;

/// The start and repeat buttons of the screen before a battle: checks all that the mode asks, and sends its
/// request.
class BattleStarter : public Component {
public:
    void OnEnable() override;

protected:
    void OnButton_Start();
    void OnButton_RepeatWar();

private:
    const StartPlan& Plan() const;
    /// Again after each question that it has asked.
    void OnClickStartGame();
    std::string FaultOfTeam() const;
    bool CheckHeroSlot();
    Team ChosenTeam() const;

    // Each is true when the battle is on its way. `fault` is the text for what is wrong with the team.
    bool StartStage(const DeckData& deck, const std::string& fault);
    bool StartArena(const DeckData& deck, const std::string& fault);
    bool StartGuildWar(DeckData& deck, const std::string& fault);
    bool StartGuildDungeon(const DeckData& deck, const std::string& fault);
    bool StartBossRaid(const Ptr<DeckData>& deck, const std::string& fault);
    bool StartGuildRaid(const Ptr<DeckData>& deck, const std::string& fault);
    bool WarnsOfLowMemory();
    bool StartPractice(const Ptr<DeckData>& deck);

    bool m_mayHaveFreePlace = false;   // the player has said so since the button was pressed
    float m_tLastStartPacketTime = 0;  // log time
};
