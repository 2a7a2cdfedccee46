#pragma once
#include <string>

#include "engine/base/Record.h"

/// A place on the battle map. Of a hex: column, row, and row - column. Distances are measured between cube
/// coordinates, whose three numbers add up to 0.
struct MapPoint : Record {
    int X = 0, Y = 0, Z = 0;

    MapPoint() = default;
    MapPoint(int x, int y, int z) : X(x), Y(y), Z(z) {}

    bool operator==(const MapPoint& other) const { return X == other.X && Y == other.Y && Z == other.Z; }
    MapPoint operator+(const MapPoint& other) const { return {X + other.X, Y + other.Y, Z + other.Z}; }
    int GetHashCode() const { return (X * 397 ^ Y) * 397 ^ Z; }
    std::string ToString() const;  // [3 4 1]

    /// Column and row alone, as replays hold them. Such a point finds its hex by `MapManager::GetHex`, never
    /// by comparing.
    void EncodeData2(OutPacket& oPacket) const;
    void DecodeData2(InPacket& iPacket);
};
