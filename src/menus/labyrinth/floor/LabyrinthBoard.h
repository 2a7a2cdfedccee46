#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <map>

#include "engine/objects/Component.h"
#include "menus/labyrinth/floor/FloorPlan.h"

class InGameManager;
class LabyrinthTile;
class TextOnBoard;

/// What is seen of a floor: the land of the lobby's map, the tiles on it with the ways between them, the
/// player's figure, and the boss of a cursed floor. On the root of the lobby.
class LabyrinthBoard : public Component {
public:
    /// Of the run as it is now, with the figure on the player's tile.
    void MakeStageMapData();
    /// Lights the tiles, and lets those be tapped to which the player can go.
    void Update_MapMove();
    void ShowMarkers(bool areShown);  // while they are hidden nothing can be tapped
    /// The figure has come to that tile; the boss steps aside when it is near.
    void TakeOver(int tile);
    void ShowMapEnemy();  // none once the labyrinth is conquered
    void ShowCursesLeft();

    bool Has(int tile) const { return dicLobbyHexa.contains(tile); }
    glm::vec3 PlaceOf(int tile) const;  // among the figures
    int SelectTile() const { return selectTile; }
    Ref<Object> Player() const;  // empty when there is no figure
    Ref<Object> Boss() const;
    int CursesLeft() const;
    const std::string& CurseEffect() const { return m_curseEffect; }  // a template; may be empty

    FloorPlan plan;
    std::function<void(int tile)> tileTapped;

protected:
    Ref<InGameManager> instGameManager;
    Ref<Object> uiStageMap;  // counts from the map's first hex; all that follows stands below it
    Ref<Object> m_tiles, m_ways, uiTargetPlayer, uiTargetEnemy, m_door;
    Ref<LabyrinthTile> prefabMapStage;
    Ref<Object> m_wayStone;
    Ref<Object> remaindCursePanel, areaTopImage_0, areaTopImage_1;
    Ref<TextOnBoard> textRemaindCurseCount;

private:
    void ShowLand();
    void AddTile(int index);
    void AddWay(int from, int to);
    void ShowMapPlayer();

    std::map<int, glm::vec3> dicMakeLobbyTile;  // the places that the map has for tiles
    std::map<int, Ref<LabyrinthTile>> dicLobbyHexa;
    int selectTile = 0;  // on which the figure stands
    bool m_showsMarkers = true;
    std::string m_curseEffect;
};
