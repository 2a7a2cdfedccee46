#pragma once
#include "engine/objects/Component.h"

class CanvasGroup;
class Label;
class LabyrinthBoard;

/// What happens on the board: a tap asks for a move, the figure walks, the boss may curse it, the tile acts,
/// and at last the floor gives way to the next. On the root of the lobby, beside its `LabyrinthBoard`.
class LabyrinthWalk : public Component {
public:
    /// Builds the floor, and opens the choice of a talisman when one waits.
    void ShowFloor();
    /// While an effect has the screen to itself.
    bool CheckNextFloorEffectTime() const;

    Event<> changed;  // the run is another than before

    void OnCreate() override;
    void OnDisable() override;

protected:
    void OnButton_EditorEfx();  // plays the curse again

    Ref<Object> topPanel, m_doorEffect, curseEffectPanel, TicketEffectObject;
    Ref<CanvasGroup> toastGroup;
    Ref<Label> toast_text;
    Ref<Object> toast_move_image, toast_move_start, toast_move_end;
    float m_nMoveStep = 2;  // units in a second
    float aniTime_curseEffect = 3, toast_move_time = 2;

private:
    enum class Passage { DOOR, FADE, RESET };
    void OnClickRangeMap(int tile);
    void AskToMove(int tile);
    void OnMoved(int nResult, const List& listParams);
    void OnCompleted(int tileType);
    void OnReset() { StartRoutine(NextFloorMoveEffect(Passage::RESET)); }

    void OnMapTile_MoveStart(int tile, bool isCurseEffect);
    Routine MovePlayer(int tile, bool isCurseEffect);
    Routine WalkTo(glm::vec3 target);
    Routine CurseEffect();
    Routine CurseEffect_Toast();
    void OnMapTile_MoveComplete();
    Routine NextFloorMoveEffect(Passage passage);
    Routine ShowTalismans();
    Routine Arrive();
    void ShowTopUIMenu(bool bShow);

    Ref<LabyrinthBoard> m_board;
    bool m_isWalking = false, m_isChangingFloor = false;
    Ptr<RunningRoutine> coPlayerMove;
};
