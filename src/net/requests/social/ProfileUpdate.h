#pragma once

/// What `SendPacket_UserInfoDataUpdate` changes. No store holds a profile, so the event of the reply carries
/// it: the kind, the `UserInfoData`, and for the showcase its `HeroDatas`.
namespace ProfileUpdate {
inline constexpr int SHOWCASE = 0, INTRODUCTION = 1, BACKGROUND = 2;
}
