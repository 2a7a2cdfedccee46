/*
 * Looks up the rows of a recipe and matches its materials against the heroes of the player. The
 * counts and the mix popup build on MaterialsOf, which leaves out slots without a row, so its
 * result can be shorter than MATERIALS or empty.
 */
#include "menus/heroes/growth/mix/MixRecipes.h"

#include <set>

#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"

namespace HeroMix {

Node NodeOf(int group, int node) {
    return DataMain_HeroMix::Instance()->FindResource(group, node);
}

std::vector<Node> MaterialsOf(int group, int node) {
    std::vector<Node> materials;
    // A node without a start slot has no materials, and the loop does not run.
    for (int i = 0, first = GetStartSlot(node); first > 0 && i < MATERIALS; ++i)
        if (Node material = NodeOf(group, first + i)) materials.push_back(material);
    return materials;
}

Ptr<HeroShowData> WantedHero(const Node& material) {
    auto hero = HeroShowData::OfKind(material->excelData.mix_material);
    hero->StarGrade = material->excelData.mix_need_star;
    hero->Awaken = 1;
    hero->isPassDisable = true;
    return hero;
}

// Counts materials, not heroes: if two ask for the same kind, one hero of it makes 2 here but 1 in
// CountReady.
int CountOwned(int group, int node) {
    int count = 0;
    for (auto& material : MaterialsOf(group, node))
        if (UserData::dHeroDatas->GetDataByHeroID(material->excelData.mix_material)) ++count;
    return count;
}

/// Each hero stands for one material, though a recipe may ask for two of his kind.
int CountReady(int group, int node) {
    // Serials already used. The insert comes last in the test, so only a hero who fits is taken,
    // and one taken before sends the search on to the next.
    std::set<int> taken;
    for (auto& material : MaterialsOf(group, node))
        for (auto& row = material->excelData; auto& [hsn, hero] : UserData::dHeroDatas->Datas)
            if (hero->HeroID == row.mix_material && hero->GetPossibleHeroMix(row.mix_need_star) &&
                taken.insert(hsn).second)
                break;
    return static_cast<int>(taken.size());
}

}  // namespace HeroMix
