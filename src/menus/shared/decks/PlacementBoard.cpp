/*
 * Builds the map of a stage from its floor tiles and puts hexes on those with a numbered slot.
 * ShowStage clears the old cells, lays the tiles around their common centre, adds the hexes and
 * scales the map to the room it has. A PlacementHex shows a unit or an invitation; taps on the own
 * side go to ownHexTapped, while those on the other side open the hero's detail.
 */
#include "menus/shared/decks/PlacementBoard.h"

#include "battle/terrain/ItemData_StageItem.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/decks/HeroModel.h"
#include "state/stage/PreLocalStatus.h"

using namespace UtilFunction;

COMPONENT(PlacementHex, Component)
FIELDS(m_model, mapDamageSlider, mapAddEmpty, mapBossIcon, mapLeaderIcon, mapDeadBG, m_target, m_button)
HANDLERS(OnTap)
NEEDS(m_model, m_target, m_button);

void PlacementHex::Show(const Unit& unit) {
    m_hero = unit.hero;
    // A unit below 1 percent is dead: it is shaded and has no HP bar. The bar shows from 1 to 99
    // percent, so an unhurt unit has none either.
    bool isDead = m_hero && unit.remainHP < 1;
    m_model->Show(m_hero);
    m_model->LookLeft(side == eMapObjType::enemy);
    m_model->SetBeaten(isDead);
    SetUI_ActiveSelf(mapLeaderIcon, m_hero && unit.isLeader);
    SetUI_ActiveSelf(mapBossIcon, m_hero && unit.isBoss);
    SetUI_ActiveSelf(mapDeadBG, isDead);
    SetUI_ActiveSelf(mapDamageSlider, m_hero && !isDead && unit.remainHP < 100);
    SetUI_Slider(mapDamageSlider, static_cast<float>(unit.remainHP));
    Invite(Invitation::NONE);
}

void PlacementHex::Invite(Invitation invitation) {
    SetUI_ActiveSelf(mapAddEmpty, invitation != Invitation::NONE);
    m_target->SetActive(invitation == Invitation::TARGET);
    // The button is there only where a tap has a use. A hex that is merely marked FREE does not
    // react, as nobody waits to be put on it.
    m_button->SetActive(m_hero || invitation == Invitation::TARGET);
}

COMPONENT(PlacementBoard, Component)
FIELDS(m_map, uiStageMap, uiTargetSlot, prefabMapStage, prefabMapType2, prefabSlotPlayer, prefabSlotEnemy)
NEEDS(m_map, uiStageMap, uiTargetSlot, prefabMapStage, prefabMapType2, prefabSlotPlayer, prefabSlotEnemy);

namespace {

constexpr glm::vec2 HEX_STEP{60, 52};

glm::vec2 GetMapPoint(const StageTile& tile) {
    int column = tile.excelData.posx, row = tile.excelData.posy;
    // Odd rows are shifted by half a hex: column 2 of row 3 lies at x = 60 * 2.5 = 150 and y = 52
    // * 3 = 156. Testing for != 0 covers negative odd rows too, whose remainder is -1.
    return HEX_STEP * glm::vec2(static_cast<float>(column) + (row % 2 != 0 ? 0.5f : 0), row);
}

// Works through the shared stage selection: it writes the stage there, resets nRID and reads the
// round and map keys back, so this stage stays selected for other code afterwards.
std::vector<Ptr<const StageTile>> FloorOfStage(Object& owner, int stageIndex) {
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nStageIndex = stageIndex;
    choice.nRID = 0;
    Ref<ItemData_StageItem> map = owner.GetOrAdd<ItemData_StageItem>();
    map->stageIndex = stageIndex;
    map->stageRoundId = choice.choice_RoundKey;
    map->stageMapId = choice.choice_MapItemId;
    map->stageMapTheme = choice.choice_MapTheme;
    map->FindStageData(false);
    // A copy, so that dropping the other tiles leaves the component's own list whole.
    auto floor = map->listMapItemData;
    std::erase_if(floor, [](auto& tile) {
        return tile->excelData.tiletype != StageTile::GROUND && tile->excelData.tiletype != StageTile::WATER;
    });
    return floor;
}

}  // namespace

void PlacementBoard::ShowStage(int stageIndex, eMapObjType ownSide) {
    m_ownSide = ownSide;
    // Emptied before the early return, so a stage without floor leaves a blank board and no hexes
    // of the one before.
    m_hexes.clear();
    Cells::Clear(uiStageMap);
    Cells::Clear(uiTargetSlot);
    auto floor = FloorOfStage(GetObject(), stageIndex);
    if (floor.empty()) return;

    // Starts at a real tile and not at zero, which would stretch the bounds to the origin.
    Rect bounds{GetMapPoint(*floor.front()), GetMapPoint(*floor.front())};
    for (auto& tile : floor)
        bounds = {glm::min(bounds.min, GetMapPoint(*tile)), glm::max(bounds.max, GetMapPoint(*tile))};
    for (auto& tile : floor) {
        // Measured from the centre: if x runs from 0 to 240, the leftmost tile lies at -120.
        glm::vec2 point = GetMapPoint(*tile) - bounds.Center();
        bool isWater = tile->excelData.tiletype == StageTile::WATER;
        Ref<Object> ground = AddChild(uiStageMap, isWater ? prefabMapType2 : prefabMapStage, true);
        ground->SetName(Format("map_[{0},{1}]", tile->excelData.posx, tile->excelData.posy));
        ground->SetPosition({point, 0});
        if (tile->IsSlot() && tile->slotnumber >= 1) AddHex(*tile, point);
    }

    auto backToFront = m_hexes;  // who stands in front hides the feet of those behind
    // The highest y comes first and each hex is then moved to the end, so the lowest is drawn
    // last. Only the copy is sorted: m_hexes keeps the order of the tiles, by which PlacedTeam
    // finds its first free hex.
    std::ranges::stable_sort(backToFront, std::greater(),
                             [](auto& hex) { return hex->GetObject().Position().y; });
    for (auto& hex : backToFront) hex->GetObject().SetLast();
    // The bounds join the centres of the tiles, so a margin is added for their size. A single tile
    // gives 60 by 78, which also keeps the division in OnResize from being by zero.
    m_extent = bounds.Size() + HEX_STEP * glm::vec2(1, 1.5f);
    OnResize();
}

/// Of two hexes of one side and number, the first counts.
void PlacementBoard::AddHex(const StageTile& tile, glm::vec2 point) {
    auto isSame = [&](auto& hex) { return hex->side == tile.mapObjType && hex->place == tile.slotnumber; };
    if (std::ranges::any_of(m_hexes, isSame)) return;
    bool isOwn = tile.mapObjType == m_ownSide;
    Ref<Object> object = AddChild(uiTargetSlot, isOwn ? prefabSlotPlayer : prefabSlotEnemy, true);
    object->SetName(Format("{0}_{1}", isOwn ? "Own" : "Other", tile.slotnumber));
    object->SetPosition({point, 0});
    Ref<PlacementHex> hex = object->Get<PlacementHex>();
    hex->side = tile.mapObjType;
    hex->place = tile.slotnumber;
    hex->tapped = Safe([this, hex, isOwn] {
        if (!isOwn) return ShowHeroDetail(hex->Hero());
        if (ownHexTapped) ownHexTapped(*hex);
    });
    hex->Show({});
    m_hexes.push_back(hex);
}

void PlacementBoard::OnResize() {
    constexpr float LARGEST = 1.25f;
    // The smaller ratio wins, so the whole map fits: ratios of 2 and 1 give a scale of 1, and
    // ratios of 2 and 3 stop at 1.25.
    glm::vec2 fits = GetObject().Size() / m_extent;
    m_map->SetScale(glm::vec3(std::min({fits.x, fits.y, LARGEST})));
}

std::vector<Ref<PlacementHex>> PlacementBoard::OwnHexes() const {
    auto own = m_hexes;
    std::erase_if(own, [this](auto& hex) { return hex->side != m_ownSide; });
    return own;
}

Ref<PlacementHex> PlacementBoard::OtherHex(int place) const {
    // Gives an empty reference when no hex matches, so the caller has to check.
    for (auto& hex : m_hexes)
        if (hex->side != m_ownSide && hex->place == place) return hex;
    return {};
}
