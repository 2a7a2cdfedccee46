#pragma once
#include "engine/screen/controls/Button.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/start/TeamSlots.h"
#include "menus/adventure/start/ZiVuriPopup_Start_Explore.h"
#include "menus/shared/Cells.h"
#include "tests/menus/adventure/AdventureTest.h"

/// From the home screen into a dungeon or a tower, and through its battle.
class DelveTest : public AdventureTest {
protected:
    void GoTo(std::string_view place, const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        OpenWorldMap();
        Choose(place);
    }

    /// Taps it, and waits for what follows.
    void Choose(std::string_view path) {
        TapWhenReady(path);
        AwaitReply();
        Seconds(1);
    }

    /// The five strongest kinds of heroes, for the chosen stage.
    void ChooseTeam() {
        Choose("EnterButton");
        auto& last =
            Get<TeamSlots>(START)->Heroes().at(Get<ZiVuriPopup_Start_Explore>(START)->plan.Slots() - 1);
        for (int hero = 1; !last; ++hero) TapWhenReady(Cells::Name("HeroItem", hero));
    }

    void Fight(const std::function<bool()>& isOver) {
        ChooseTeam();
        TapWhenReady("StartButton");
        GoOnUntil(isOver);
    }

    static bool IsOnTop(std::string_view scene) { return SSSceneManager::GetTopSceneName() == scene; }
    bool CanEnter() { return Get<Button>("EnterButton")->IsInteractable(); }
};
