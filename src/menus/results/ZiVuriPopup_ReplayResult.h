#pragma once
#include "menus/shared/MenuScene.h"

class Image;
class Label;
struct HeroData;

/// One of the two players of a replay.
class SlotReplayUserInfo : public Component {
public:
    void Show(bool hasWon, const std::string& line, const Ptr<HeroData>& hero);

protected:
    Ref<Object> aniWin, aniLose;
    Ref<Image> heroSpineBase;
    Ref<Label> m_name;
};

/// The screen after a replay of the arena: who has won. It shows the replay that is selected.
class ZiVuriPopup_ReplayResult : public MenuScene {
public:
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override { OnButtonWorld(); }

protected:
    void OnButtonReplay();
    void OnButtonExit();
    void OnButtonWorld();

    Ref<SlotReplayUserInfo> sAttackerInfo, sDefenderInfo;
};
