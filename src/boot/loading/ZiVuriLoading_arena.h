#pragma once
#include "boot/loading/LoadingScreen.h"

class Label;
struct ArenaMatchUserData;
struct HeroData;

/// While a battle of the arenas loads, its two sides face each other. Opened with the opponent, an
/// ArenaMatchUserData; a duel needs none.
class ZiVuriLoading_arena : public LoadingScreen {
protected:
    void Fill(const Value& data) override;

    Ref<Label> TipMessage, npcMessage, replayText;
    Ref<Object> OtherBotImage, replayPanel;
    Ref<Label> heroName, heroAttackPecent, OtherheroName, OtherheroAttackPecent;
    Ref<Object> heroSpineBase, OtherheroSpineBase;

private:
    enum Side { LEFT, RIGHT };
    void ShowTip(int mode);
    void ShowAttacker();
    void ShowDefender(const ArenaMatchUserData& opponent);
    void ShowDuelist(Side side);
    void ShowSide(Side side, const Ptr<HeroData>& hero, const std::string& rank, const std::string& name);
};
