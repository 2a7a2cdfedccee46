#pragma once
#include <vector>

/// Which stories of the adventure there are to be seen again.
namespace StoryArchive {

struct Scene {
    int stage = 0, story = 0;
};

std::vector<int> AreasOfSeason(int season);  // 0 or 1
std::vector<Scene> ScenesOfArea(int area);   // before and after each stage
/// On the way of the first difficulty: who wins a harder stage early has not seen the stories before it.
int FurthestStage();
bool IsAreaLocked(int area);
bool IsLocked(const Scene& scene);
std::vector<int> HeroesOfStory(int story);  // as they first appear

bool Exists(int story);
void Play(int story, int stage = 0);

}  // namespace StoryArchive
