/*
 * Turns the menus' choice of stage, map and theme into a loaded and centred stage item. The first
 * time it is enabled, the stage searches its children for a fitting item, or makes one, then lets
 * the round table replace map and theme, loads the data and moves itself so that the field's
 * middle is at the origin. Later rounds call FindMapStage directly, since enabling loads just
 * once. Templates are shared through a static store that outlives a single map.
 */
#include "battle/terrain/InGameMapStage.h"

#include "battle/camera/InGameCamera.h"
#include "battle/field/GameManager.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/InGameMapHurdle.h"
#include "battle/terrain/ItemData_StageItem.h"
#include "data/ResManager.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"
#include "state/stage/PreLocalStatus.h"

COMPONENT(InGameMapStage, Component);

namespace {

Static<Ref<InGameMapStage>> s_shownStage;
Static<std::map<std::string, Ref<Object>>> DicResPrefab;

struct MapChoice {
    int stage;
    std::string roundKey;
    int map, theme;
};

/// The first round is the menus' choice; later ones stand in the table.
MapChoice ForThisRound(MapChoice chosen) {
    const int group = GameManager::Battle().choice_RoundId;
    Ref<GameManager> game = GameManager::GetInstance();
    const int round = std::max(game ? game->m_nCurrentRoundStage : 1, 1);
    if (group < 1 || (round == 1 && chosen.theme != 0 && chosen.map != 0)) return chosen;
    auto row = DataStage_Roundgroup::Instance()->GetResource(group, round);
    if (!row) return chosen;
    return {chosen.stage, Format("{0:D6}_{1:D2}", group, round), row->excelData.map_id,
            row->excelData.map_theme};
}

// "Stage_17" gives 17. A name without a line, with its last line at the very start, or with no
// number behind it gives 0.
int NumberAtEnd(const std::string& name) {
    size_t line = name.rfind('_');
    return line == 0 || line == std::string::npos ? 0 : ParseInt(name.substr(line + 1)).value_or(0);
}

/// Of those that the scene brings. Without a chosen stage, one whose name begins with "_" makes the choice.
Ref<ItemData_StageItem> FindItemOfScene(Object& parent, MapChoice& chosen, bool mayTakeAny) {
    Ref<ItemData_StageItem> any;
    auto items = UtilFunction::ListFindChildByComponent<ItemData_StageItem>(&parent, false);
    std::ranges::reverse(items);
    for (auto& item : items) {
        // Items are switched off as they are visited, and FindMapStage switches the chosen one on
        // again.
        item->GetObject().SetActive(false);
        const std::string& name = item->GetObject().Name();
        if (name.starts_with('_')) {
            // This changes the caller's choice too, and the items visited after it are compared
            // with the new stage number.
            if (chosen.stage == 0)
                chosen = {item->stageIndex, item->stageRoundId, item->stageMapId, item->stageMapTheme};
            // A later find replaces an earlier one, so of several the first in the original order
            // remains, as the list was reversed.
            any = item;
            continue;
        }
        if (item->stageIndex < 1) item->stageIndex = NumberAtEnd(name);
        if (item->stageIndex == chosen.stage) return item;
    }
    return mayTakeAny ? any : nullptr;
}

}  // namespace

Ref<InGameMapStage> InGameMapStage::GetInstance() {
    return *s_shownStage;
}

// Each link may be missing while a map is not built yet, so callers must expect an empty result.
Ref<InGameMapBlock> InGameMapStage::Land() {
    Ref<ItemData_StageItem> item = GetInstance() ? GetInstance()->gameStageItem : nullptr;
    return item && item->mapStageHurdle ? item->mapStageHurdle->gameMapBlock : nullptr;
}

void InGameMapStage::OnEnable() {
    *s_shownStage = this;
    if (!isFindObjects) FindObjects();
}

void InGameMapStage::FindObjects() {
    // Set before the search, so that enabling the object again does not load the map a second
    // time.
    isFindObjects = true;
    IsFindMapStage = false;
    FindMapStage(true);
}

void InGameMapStage::FindMapStage(bool isGamePlaying) {
    const auto& info = GameManager::Battle();
    MapChoice chosen{info.StageIndex(), info.choice_RoundKey, info.choice_MapItemId, info.choice_MapTheme};
    gameStageItem = FindItemOfScene(GetObject(), chosen, !isGamePlaying);
    if (!gameStageItem) {
        // An item made for an earlier round is found again under this name and reused.
        Ref<Object> object = GetObject().FindPath("MapStageData");
        if (!object)
            object = Object::Make(
                isGamePlaying ? "MapStageData" : Format("MapStageData_{0:D3}", chosen.stage), &GetObject());
        gameStageItem = object->GetOrAdd<ItemData_StageItem>();
    }
    gameStageItem->GetObject().SetActive(true);

    chosen = ForThisRound(chosen);
    // FindStageData works from the item, so these four must be filled in before it, and
    // CentreField needs the tiles that it loads.
    gameStageItem->stageIndex = chosen.stage;
    gameStageItem->stageRoundId = chosen.roundKey;
    gameStageItem->stageMapId = chosen.map;
    gameStageItem->stageMapTheme = chosen.theme;
    gameStageItem->FindStageData(true);
    CentreField();
    IsFindMapStage = true;
}

void InGameMapStage::CentreField() {
    // The limits start inverted so that the first tile sets both. If no tile counts, they cancel
    // out to zero and the stage stays at the origin.
    glm::vec3 min(std::numeric_limits<float>::max()), max = -min;
    for (auto& tile : gameStageItem->listMapItemData) {
        const auto& row = tile->excelData;
        // Grass beside the field must not pull the middle towards it.
        if (row.tiletype == StageTile::NO_TILE || row.tiletype == StageTile::GRASS) continue;
        glm::vec3 place = MapManager::GetMapWorldPos(row.posx, row.posy, 0);
        min = glm::min(min, place);
        max = glm::max(max, place);
    }
    // Places from 0 to 9 along an axis move the stage by -4.5, times the map's scale.
    GetObject().SetPosition((min + max) * -0.5f * OverlayManager::MapScale());
}

void InGameMapStage::MapStageSound(bool isGamePlaying) {
    if (!isGamePlaying) return;
    auto stage = GameManager::Battle().tableStageBase;
    auto area = AreaOfStage(stage);
    if (area && static_cast<AreaModeType>(area->excelData.mode) == AreaModeType::BossRaidDungeon) return;
    if (auto camera = InGameCamera::GetInstance()) camera->ChangeChapter();
}

Ref<Object> InGameMapStage::GetStagePrefab(std::string_view strPrefabName) {
    // Names that differ just in case share one entry. A failed load leaves the entry empty, so the
    // next call tries again.
    Ref<Object>& kept = (*DicResPrefab)[Lower(strPrefabName)];
    if (!kept) kept = ResManager::GetResPrefab(strPrefabName);
    return kept;
}

void InGameMapStage::ClearStagePrefab() {
    DicResPrefab->clear();
}
