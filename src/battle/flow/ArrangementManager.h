#pragma once
#include "engine/objects/Component.h"

class Hex;
class Image;
class Label;
class PlayerBase;
class SlotHeroCard;

/// The time before a battle in which the player moves his heroes between their starting places: its panels
/// and its countdown. The moving itself is `MapArrangement`'s.
class ArrangementManager : public Component {
public:
    static Ref<ArrangementManager> GetInstance();
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

    void StartArrangement();
    void FinishArrangement();
    // While the details of a unit, or another screen, lie over it. The countdown does not come back.
    void StopArrangeMode();
    void RestartArrangeMode();

    void ShowArrangeUI(bool bActive);
    void StopArrangeTimer();
    /// Writes where the heroes stand into the deck that fights here.
    static void SaveSlotOrder();
    static std::string AutomaticSpriteName(int n);

protected:
    void OnClickBattleStart();
    void OnClickAutoBattle();
    void OnClickNextRoundArrange();

    std::vector<Ref<Object>> m_rfUIPanels;
    Ref<Object> m_rfCounter, m_rfNextRoundArrange, m_rfHeroInfo;
    Ref<Image> m_countIcon, m_autoIcon, m_nextRoundArrangeIcon;
    Ref<Image> m_heroElenemt, m_heroClass;
    Ref<Label> m_heroName;
    Ref<SlotHeroCard> m_slotHeroCard;

private:
    Routine RunArrangeTimer();
    void DrawTicks();
    void OnSelectHex(Ref<Hex> hex);
    void ShowHeroInfoUI(bool bActive);
    void UpdateHeroInfoUI(const PlayerBase& selectUnit);

    Ptr<RunningRoutine> coArrangeTimer;
};
