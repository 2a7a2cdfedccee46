/*
 * Builds the coloured meshes of one terrain piece and keeps them until the piece moves. `Draw`
 * picks the shape, and a `TerrainShaper` made for that one build turns it into grids of points,
 * each grid being one more draw with its own rank in the order. Light, roughness and picture
 * coordinates come from world places, so that neighbouring pieces continue one another without
 * knowing of each other. `Mesh` is separate: a bare hexagon in the object's own space, for FIELD
 * only.
 */
#include "battle/terrain/TerrainMesh.h"

#include "battle/field/map/MapManager.h"
#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/TerrainLook.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"

ENUM_NAMES(TerrainShape, FIELD, BLOCK, SIDE, CORNER, WATER, BANK, PLAIN);
COMPONENT(TerrainMesh, BoardPart) FIELDS(m_Shape, m_Length, m_Edge);

namespace {

constexpr float TERRAIN_PIXELS = 48;  // of a picture's art in one unit
constexpr float WATER_DEPTH = 0.34f;
constexpr glm::vec3 UPWARDS{0, 1, 0};

// What lies on top is drawn first, so that nothing below it costs time. Water is the exception: it is drawn,
// then a lid that cannot be seen, and that keeps the ground from closing over it.
enum TerrainOrder { SUNKEN = -50, SUNKEN_FOAM, LID, HEXES, GROUND, CLIFFS, LOWLAND, FOAM };

/// With the clock from the top, in columns and rows.
glm::vec2 HexCorner(int corner) {
    // The remainder makes corner 6 the same as corner 0, so that rings of 7 points close.
    constexpr glm::vec2 CORNERS[] = {{0, 2}, {1.5f, 1}, {1.5f, -1}, {0, -2}, {-1.5f, -1}, {-1.5f, 1}};
    return CORNERS[corner % 6] / 3.f;
}

glm::vec2 Flat(glm::vec3 place) {
    return {place.x, place.z};
}

Color Shaded(const Color& color, float light) {
    return color * Color{light, light, light, 1};
}

/// Sun and the shade of clouds.
float Daylight(glm::vec3 place) {
    // Between 0.76 and 1, as the noise runs from -1 to 1.
    return 0.88f + 0.12f * TerrainLook::Noise(Flat(place) * 0.23f);
}

/// Of a wall: the sun stands to the right, as in the pictures of trees.
float WallLight(glm::vec3 outwards) {
    // The sun's direction has length 1, so the light runs from 0.56 to 1: a wall facing +x gets
    // 0.956, one facing -x 0.604.
    return 0.78f + 0.22f * glm::dot(outwards, glm::vec3(0.8f, 0, -0.6f));
}

struct TerrainPoint {
    glm::vec3 place;
    Color color;
};

/// Makes the meshes of one piece, in the world.
class TerrainShaper {
public:
    TerrainShaper(Object& object, TerrainLook& look, std::vector<MeshDraw>& draws)
        : m_object(object), m_look(look), m_draws(draws), m_centre(object.WorldPosition()) {}

    void Field() {
        // The hash gives the whole hex its own tone, from 0.97 to 1.13 times the daylight.
        const float light = Daylight(m_centre) * (0.97f + 0.16f * TerrainLook::Hash(Flat(m_centre)));
        constexpr glm::vec2 RINGS[] = {{0, 1}, {0.72f, 1}, {0.93f, 0.93f}, {1, 0.56f}};  // reach and light
        // Ring 0 has reach 0, so its seven points all lie in the centre. The dark last ring draws
        // the line between hexes.
        Grid(m_look.field, HEXES, 7, 4, [&](int corner, int ring) {
            return TerrainPoint{Corner(corner, RINGS[ring].x),
                                Shaded(m_look.fieldColor, light * RINGS[ring].y)};
        });
    }

    void Block() {
        // A cell is two template units wide, so its corners are at -1 and 1.
        Grid(m_look.ground, GROUND, 2, 2, [&](int x, int z) { return Turf(World(x * 2 - 1, z * 2 - 1)); });
    }

    // The line runs where the piece meets the land, and the cliff falls from there towards -z.
    // Length 2 goes from x = -1 to 3.
    void Side(int length) { Cliff(World(-1, 1), World(length * 2 - 1, 1)); }

    void Diagonal(int length) {
        // `x * z` lets the two points of row 0 fall together, so each notch is a triangle: in step
        // 0 it is (-1, -1), (-1, 1), (1, 1).
        for (int step = 0; step < length * 2; step += 2)  // the notches between the steps
            Grid(m_look.ground, GROUND, 2, 2,
                 [&](int x, int z) { return Turf(World(step - 1 + 2 * x * z, step - 1 + 2 * z)); });
        Cliff(World(-1, -1), World(length * 2 - 1, length * 2 - 1));
    }

    void Water() {
        Grid(m_look.water, SUNKEN, 7, 2, [&](int corner, int ring) {
            return TerrainPoint{Corner(corner, ring) - UPWARDS * WATER_DEPTH, m_look.waterColor};
        });
        // Lies just above ground level, so that ground drawn later falls behind it.
        Grid(nullptr, LID, 7, 2, [&](int corner, int ring) {
            return TerrainPoint{Corner(corner, ring) + UPWARDS * 0.005f, {0, 0, 0, 0}};
        });
    }

    void Bank(int edge) {
        // Twice the centre minus both corners points from the middle of the edge to the centre,
        // the side from which the wall is seen.
        const glm::vec3 inwards = glm::normalize(m_centre * 2.f - Corner(edge, 1) - Corner(edge + 1, 1));
        auto at = [&](int end, float reach, float depth) {
            return Corner(edge + end, reach) - UPWARDS * depth;
        };
        // Set before the rock, whose picture would smear down the wall if it were mapped from
        // above.
        m_isWall = true;
        Grid(m_look.rock, SUNKEN, 2, 2, [&](int end, int low) {
            return TerrainPoint{at(end, 1, low * WATER_DEPTH),
                                Shaded(m_look.rockColor, WallLight(inwards) * (low ? 0.6f : 1))};
        });
        Grid(nullptr, SUNKEN_FOAM, 2, 2, [&](int end, int out) {
            // Begins at the rock with full foam and fades out at 0.8 of the reach, 0.01 above the
            // water.
            return TerrainPoint{at(end, out ? 0.8f : 1, WATER_DEPTH - 0.01f), Foam(!out)};
        });
    }

    void Plain(float farEdge) {
        // Column 15 lies on the centre, so the plain spans 45 units to both sides.
        constexpr int COLUMNS = 31, ROWS = 12;
        constexpr float CELL = 3;
        const float fades = farEdge + TerrainMesh::PLAIN_FADES, ends = farEdge + TerrainMesh::PLAIN_ENDS;
        auto at = [&](int column, float z, float alpha) {
            glm::vec3 place(m_centre.x + (column - COLUMNS / 2) * CELL, m_centre.y - TerrainMesh::PLAIN_DEPTH,
                            z);
            // The haze takes over within the last 12 units before the end.
            Color color =
                Color::Between(m_look.plainColor, m_look.hazeColor, glm::smoothstep(ends - 12, ends, z));
            return TerrainPoint{place, Shaded(color, Daylight(place)).WithAlpha(alpha)};
        };
        // Rows go from the fading line towards smaller z, 33 units in all.
        Grid(m_look.plain, LOWLAND, COLUMNS, ROWS,
             [&](int column, int row) { return at(column, fades - row * CELL, 1); });
        // Joins the first strip where both have alpha 1, then falls row by row: 1, 0.84, 0.5,
        // 0.16, 0. Only this strip is marked as transparent.
        Grid(m_look.plain, LOWLAND, COLUMNS, 5, [&](int column, int row) {
            return at(column, std::lerp(fades, ends, row / 4.f), 1 - glm::smoothstep(0.f, 4.f, float(row)));
        });
        m_draws.back().isTransparent = true;
    }

private:
    /// The land reaches a little beyond the line and falls to the plain. Both ends are rounded, so that
    /// pieces meet at any angle.
    void Cliff(glm::vec3 from, glm::vec3 to) {
        constexpr int END_STEPS = 4;
        // `out` lies to the right of the way from `from` to `to`, so swapping the ends would turn
        // the cliff towards the land.
        const glm::vec3 along = glm::normalize(to - from), out(along.z, 0, -along.x);
        // About one point every 0.28 units, plus four at each end for the rounding: a line of 3
        // units has 10 steps and 19 points. The line must be at least 0.28 long, because `foot`
        // divides by `steps`.
        const int steps = static_cast<int>(glm::distance(from, to) / 0.28f),
                  count = steps + 2 * END_STEPS + 1;
        auto foot = [&](int i) {
            // The clamp holds the outer points at the two ends, while `outwards` turns there in
            // steps of 22.5 degrees, up to 90.
            return glm::mix(from, to, std::clamp(float(i - END_STEPS) / steps, 0.f, 1.f));
        };
        auto outwards = [&](int i) {
            float turn = glm::radians(90.f) / END_STEPS * (i - std::clamp(i, END_STEPS, END_STEPS + steps));
            return out * std::cos(turn) + along * std::sin(turn);
        };
        auto edge = [&](int i, float further, float depth, float roughness) {
            glm::vec2 near = Flat(foot(i) + outwards(i) * 0.5f);
            // This noise is read half a unit out whatever the depth, so all ledges follow the same
            // coastline, with a reach between 0.29 and 0.75. `roughness` then shifts the ledges
            // against each other, as its noise also changes with the depth.
            float reach =
                0.52f + 0.17f * TerrainLook::Noise(near * 0.7f) + 0.06f * TerrainLook::Noise(near * 2.9f);
            reach += further + roughness * TerrainLook::Noise(near * 2.3f + depth * 7);
            return foot(i) + outwards(i) * reach - UPWARDS * depth;
        };

        Grid(m_look.ground, GROUND, count, 3, [&](int i, int ring) {
            // Ring 0 is the line itself, ring 1 the edge of the turf, and ring 2 a darker lip that
            // bends down over the rock.
            if (ring < 2) return Turf(ring == 0 ? foot(i) : edge(i, 0, 0, 0));
            TerrainPoint lip = Turf(edge(i, 0.1f, 0.13f, 0.04f));
            return TerrainPoint{lip.place, Shaded(lip.color, 0.6f)};
        });
        constexpr float DEPTH = TerrainMesh::PLAIN_DEPTH;
        constexpr glm::vec3 LEDGES[] = {// further out, deeper, and their light
                                        {-0.1f, 0.03f, 0.25f},
                                        {0.06f, DEPTH * 0.3f, 0.85f},
                                        {0.2f, DEPTH * 0.52f, 1.1f},
                                        {0.2f, DEPTH * 0.75f, 0.8f},
                                        {0.4f, DEPTH + 0.02f, 0.6f}};
        // Only now, as the turf above is mapped flat. It is not set back, since nothing flat with
        // a picture follows in this piece.
        m_isWall = true;
        // The first ledge starts 0.1 inside the turf's edge and just below it, and has no
        // roughness that could push it out. The last one ends 0.02 under the plain, so that no gap
        // shows at the foot.
        Grid(m_look.rock, CLIFFS, count, 5, [&](int i, int ledge) {
            glm::vec3 place = edge(i, LEDGES[ledge].x, LEDGES[ledge].y, ledge ? 0.13f : 0);
            float cracks = 1 + 0.3f * TerrainLook::Noise(Flat(place) * 3.1f + LEDGES[ledge].y);
            return TerrainPoint{place,
                                Shaded(m_look.rockColor, WallLight(outwards(i)) * LEDGES[ledge].z * cracks)};
        });
        Grid(nullptr, FOAM, count, 2, [&](int i, int ring) {
            bool isEnd = i < END_STEPS || i > END_STEPS + steps;  // where the next piece has its own
            // Spreads from the rock outwards, 0.02 above the plain, and loses its alpha at the
            // outer ring.
            TerrainPoint foam{edge(i, ring ? 0.85f : 0.3f, DEPTH - 0.02f, 0.1f), Foam(ring == 0)};
            if (isEnd) foam.color.a *= 0.5f;
            return foam;
        });
        m_draws.back().isTransparent = true;
    }

    // Takes in the object's turn and scale, which side pieces need to face their way.
    glm::vec3 World(int x, int z) const { return m_object.ToWorld() * glm::vec4(x, 0, z, 1); }
    glm::vec3 Corner(int corner, float reach) const {
        // Uses only the object's place: hexes keep their size and direction however the object is
        // turned or scaled.
        glm::vec2 offset = HexCorner(corner) * reach;
        return m_centre + MapManager::GetMapWorldPosTheme(offset.x, offset.y, 0);
    }
    TerrainPoint Turf(glm::vec3 place) const { return {place, Shaded(m_look.groundColor, Daylight(place))}; }
    Color Foam(bool isAtRock) const { return isAtRock ? m_look.foamColor : m_look.foamColor.WithAlpha(0); }

    /// One more mesh, of so many points across and deep.
    void Grid(const Ptr<Sprite>& picture, int order, int across, int deep,
              const std::function<TerrainPoint(int, int)>& pointAt) {
        auto mesh = New<MeshData>();
        // How many units one picture covers: one that is 96 wide spans 2. Without a picture it is
        // 1, since the division below still happens.
        const glm::vec2 repeat = picture ? picture->size / TERRAIN_PIXELS : glm::vec2(1);
        for (int row = 0; row < deep; ++row) {
            for (int column = 0; column < across; ++column) {
                auto [place, color] = pointAt(column, row);
                // On walls the height gives the vertical coordinate, and z is mixed into the
                // horizontal one, so that the picture does not smear on walls that run along z.
                glm::vec2 on = m_isWall ? glm::vec2(place.x + place.z * 0.45f, place.y) : Flat(place);
                const int here = static_cast<int>(mesh->vertices.size()), below = here - across;
                mesh->vertices.push_back({place, on / repeat, color.Bytes()});
                // The first row and column only supply points; every later point closes the cell
                // behind it with two triangles.
                if (row == 0 || column == 0) continue;
                // Indices have 16 bits, so a grid must stay within 65536 points; the larger part
                // of the plain has 372.
                for (int index : {below - 1, below, here, below - 1, here, here - 1})
                    mesh->indices.push_back(static_cast<uint16_t>(index));
            }
        }
        m_draws.push_back({.mesh = mesh, .material = m_look.MaterialFor(picture), .order = order});
    }

    Object& m_object;
    TerrainLook& m_look;
    std::vector<MeshDraw>& m_draws;
    const glm::vec3 m_centre;
    bool m_isWall = false;  // from now on pictures stand upright
};

}  // namespace

Ptr<MeshData> TerrainMesh::Mesh() {
    if (m_Shape != TerrainShape::FIELD) return nullptr;
    auto mesh = New<MeshData>();
    for (int corner = 0; corner < 6; ++corner) {
        // The factor 0.75 is the distance between rows in hex heights. The top corner comes to 2/3
        // * 0.75 = half a height, and the next one to half a width and a quarter of a height.
        glm::vec2 at = HexCorner(corner) * glm::vec2(MapManager::m_nHexW, MapManager::m_nHexH * 0.75f);
        mesh->vertices.push_back({{at.x, 0, at.y}});
    }
    // A fan of four triangles around corner 0.
    mesh->indices = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5};
    return mesh;
}

void TerrainMesh::Draw(const BoardCamera&, std::vector<MeshDraw>& draws) {
    // Only a change of the object's transform rebuilds the meshes. New colours, another length or
    // another far edge do not show until then.
    if (m_madeAt != GetObject().ToWorld()) {
        Ref<TerrainLook> look = TerrainLook::Of(*this);
        if (!look) return;
        // Noted only once there is a look, so that a piece without one tries again at the next
        // call.
        m_madeAt = GetObject().ToWorld();
        m_draws.clear();
        TerrainShaper shaper(GetObject(), *look, m_draws);
        switch (m_Shape) {
            case TerrainShape::FIELD:
                shaper.Field();
                break;
            case TerrainShape::BLOCK:
                shaper.Block();
                break;
            case TerrainShape::SIDE:
                shaper.Side(m_Length);
                break;
            case TerrainShape::CORNER:
                shaper.Diagonal(m_Length);
                break;
            case TerrainShape::WATER:
                shaper.Water();
                break;
            case TerrainShape::BANK:
                shaper.Bank(m_Edge);
                break;
            case TerrainShape::PLAIN:
                shaper.Plain(GetObject().FindAbove<InGameMapBlock>()->FarEdge());
                break;
        }
    }
    // Added as copies, so that the kept draws serve further calls and other cameras.
    draws.insert(draws.end(), m_draws.begin(), m_draws.end());
}
