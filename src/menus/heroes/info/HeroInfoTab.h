#pragma once

/// The tabs of a hero's screen, for `ScreenChoices::selectHeroInfoTab`. With ABILITY it opens as it was left.
namespace HeroInfoTab {
enum : int { ABILITY, SKILL, AWAKEN, RUNE };
}
