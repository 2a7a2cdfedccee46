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

/// Each hero stands for one material, though a recipe may ask for two of his kind.
template <class IsFit>
static int CountMaterials(int group, int node, IsFit isFit) {
    std::set<int> taken;
    for (auto& material : MaterialsOf(group, node))
        for (auto& row = material->excelData; auto& [hsn, hero] : UserData::dHeroDatas->Datas)
            if (hero->HeroID == row.mix_material && isFit(*hero, row) && taken.insert(hsn).second) break;
    return static_cast<int>(taken.size());
}

int CountOwned(int group, int node) {
    return CountMaterials(group, node, [](auto&, auto&) { return true; });
}

int CountReady(int group, int node) {
    return CountMaterials(group, node,
                          [](auto& hero, auto& row) { return hero.GetPossibleHeroMix(row.mix_need_star); });
}

}  // namespace HeroMix
