#pragma once

/// Texts that several features show, by their keys.
namespace SharedText {

inline constexpr int SO_MANY_OF = 20492;    // {0} that are there or done, {1} that are wanted
inline constexpr int RANK_TOO_LOW = 22728;  // in the arena, for an offer
inline constexpr int NOT_ON_SALE = 22729;

}  // namespace SharedText
