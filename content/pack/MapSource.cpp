/*
 * Turns drawings of maps, one sign for each hex, into tables for the bundle. ReadMapLines splits
 * the text into signs, HexOfSign translates each of them, and CutOffGround checks the result as a
 * whole. ReadMap notes what is wrong and reads on, so one run can show several mistakes. PackMaps
 * adds a table even for a map with faults; that is harmless to the output because Pack writes no
 * bundle once there is a fault.
 */
#include "content/pack/MapSource.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "content/pack/Files.h"
#include "content/pack/Recipes.h"
#include "engine/base/Checksum.h"

namespace Packing {

namespace {

// The values go into the table as they are, so their order must not change. A number on the map is
// such a value too: "1" means the same as ".".
enum MapTileType { NO_TILE, GROUND, WATER, SCENERY };

// `number` counts from 1 through all lines of the file, including empty ones and comments, so that
// a fault points to the right place.
struct MapLine {
    std::vector<std::string> signs;
    bool isIndented;
    int number;
};

/// The front row first.
std::vector<MapLine> ReadMapLines(const std::string& text) {
    std::vector<MapLine> lines;
    std::istringstream all(text);
    std::string line;
    for (int number = 1; std::getline(all, line); ++number) {
        std::istringstream words(line.substr(0, line.find('#')));
        std::vector<std::string> signs(std::istream_iterator<std::string>(words), {});
        // Inserting at the beginning turns the order round: the last line drawn becomes row 0.
        // Lines without signs are dropped, which also ensures that line[0] exists.
        if (!signs.empty()) lines.insert(lines.begin(), {signs, line[0] == ' ', number});
    }
    return lines;
}

// Two digits at most, so std::stoi can neither fail nor overflow on what passes.
bool IsSmallNumber(const std::string& text) {
    return !text.empty() && text.size() <= 2 && text.find_first_not_of("0123456789") == std::string::npos;
}

std::optional<MapHex> HexOfSign(const std::string& sign, int x, int y) {
    static const std::map<std::string, std::string> scenery = {{",", ""},          {"F", "Map_Forest"},
                                                               {"T", "Map_Tree"},  {"o", "Map_Stone"},
                                                               {"*", "Map_Plant"}, {"H", "Map_Building"}};
    if (sign == "-") return MapHex{x, y, NO_TILE, "none"};
    if (sign == ".") return MapHex{x, y, GROUND, "none"};
    if (sign == "~") return MapHex{x, y, WATER, "none"};
    if (auto thing = scenery.find(sign); thing != scenery.end())
        return MapHex{x, y, SCENERY, "deco", thing->second};
    // "P12" is the player's place 12 on plain ground. "P" alone or "P100" fits nothing here or
    // below and ends as an unknown sign.
    if ((sign[0] == 'P' || sign[0] == 'E') && IsSmallNumber(sign.substr(1)))
        return MapHex{x, y, GROUND, sign[0] == 'P' ? "player" : "enemy", sign.substr(1)};
    if (IsSmallNumber(sign)) return MapHex{x, y, std::stoi(sign), "none"};
    return {};
}

/// Ground that cannot be walked to from the first of it: a battle there might never end.
std::set<std::pair<int, int>> CutOffGround(const std::vector<MapHex>& hexes) {
    std::set<std::pair<int, int>> left;
    for (auto& hex : hexes)
        if (hex.tiletype == GROUND) left.insert({hex.posx, hex.posy});
    std::function<void(int, int)> walk = [&](int x, int y) {
        // Erasing marks a hex as visited, so the walk ends, and what is left at the end was never
        // reached.
        if (!left.erase({x, y})) return;
        // Odd rows are shifted half a hex to the right. So (2, 1) touches columns 2 and 3 in the
        // rows beside it, but (2, 2) touches columns 1 and 2.
        const int shift = y % 2;
        for (int side : {-1, 1}) {
            walk(x + side, y);
            walk(x + shift, y + side);
            walk(x + shift - 1, y + side);
        }
    };
    // The walk starts at the lowest column, then the lowest row. With two separate areas the other
    // one is reported, even if it is the larger.
    if (!left.empty()) walk(left.begin()->first, left.begin()->second);
    return left;
}

}  // namespace

std::vector<MapHex> ReadMap(const std::string& text, const std::string& file, Faults& faults) {
    const std::vector<MapLine> lines = ReadMapLines(text);
    size_t columns = 0;
    for (size_t y = 0; y < lines.size(); ++y) {
        columns = std::max(columns, lines[y].signs.size());
        if (lines[y].isIndented != (y % 2 == 1))
            faults.Add({file, lines[y].number}, "every second row is indented, and the last line is not");
    }

    std::vector<MapHex> hexes;
    std::set<std::string> slots;
    for (size_t x = 0; x < columns; ++x) {
        for (size_t y = 0; y < lines.size(); ++y) {
            const Place place{file, lines[y].number};
            // Short rows are filled up with "-", so the table has an entry for each column in each
            // row.
            const std::string sign = x < lines[y].signs.size() ? lines[y].signs[x] : "-";
            if (auto hex = HexOfSign(sign, static_cast<int>(x), static_cast<int>(y)))
                hexes.push_back(*hex);
            else
                faults.Add(place, "there is no sign " + sign);
            // The same place for a figure may be drawn only once; insert returns false for the
            // second.
            if ((sign[0] == 'P' || sign[0] == 'E') && !slots.insert(sign).second)
                faults.Add(place, sign + " stands twice");
        }
    }
    if (auto cutOff = CutOffGround(hexes); !cutOff.empty())
        faults.Add({file, lines[static_cast<size_t>(cutOff.begin()->second)].number},
                   "nobody can walk to the ground in column " + std::to_string(cutOff.begin()->first));
    return hexes;
}

/// "0101-GreenMeadow.txt" is the map 101.
void PackMaps(Workbench& bench) {
    for (auto& file : FilesIn(bench.content + "/maps", ".txt")) {
        const std::string name = std::filesystem::path(file).filename();
        const std::string id = name.substr(0, name.find_first_not_of("0123456789"));
        auto rows = nlohmann::ordered_json::array();
        for (auto& hex : ReadMap(ReadFile(file), file, bench.faults))
            rows.push_back({{"posx", hex.posx},
                            {"posy", hex.posy},
                            {"tiletype", hex.tiletype},
                            {"objecttype", hex.objecttype},
                            {"objecttype_param", hex.objecttype_param}});
        // Each number has just one spelling this way: "101" is too short, "00101" has a needless
        // zero, "0101" and "12345" pass. Otherwise two files could hold the same map under
        // different names.
        if (id.size() < 4 || (id.size() > 4 && id[0] == '0'))
            bench.faults.Add({file, 0},
                             "the name should begin with the map's number, filled up to four digits");
        else if (!bench.writer.Add("MapItemData_" + id + "_za", BundleKind::TABLE, Deflate(rows.dump())))
            bench.faults.Add({file, 0}, "there is another map " + id);
    }
}

}  // namespace Packing
