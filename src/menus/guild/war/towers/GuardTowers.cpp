/*
 * Turns rows of the tower table into hero cards and skill steps for the war menus. A tower's row
 * names a row of the hero table, and the functions go through that link, so a tower whose hero has
 * no row is left out of lists and gives an empty card or no skill. The card carries the tower's
 * index as its `HSN`, which lets a popup get back from the card to the tower.
 */
#include "menus/guild/war/towers/GuardTowers.h"

#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Tower.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"

namespace GuardTowers {

static Ptr<const DataHero_HeroBase::groupData> HeroRowOf(int tower) {
    auto row = FindRowOf<DataGuild_Guild_Tower>(tower);
    return row ? FindRowOf<DataHero_HeroBase>(row->excelData.guildtower_heroid) : nullptr;
}

// Leaves out rows without a picture's name or a hero, so an index from this list gives a card in
// `AsHero`.
std::vector<int> OfKind(_tagGUILDTOWERTYPE kind) {
    std::vector<int> towers;
    for (auto& tower : DataGuild_Guild_Tower::Instance()->GetResEnumerator()) {
        auto& row = tower.excelData;
        if (row.guildtower_type == static_cast<int>(kind) && !row.guildtower_illust.empty() &&
            HeroRowOf(row.guildtower_index))
            towers.push_back(row.guildtower_index);
    }
    return towers;
}

int OwnLevel(_tagGUILDTOWERTYPE kind) {
    const GuildPVPUserData& own = *UserData::sMyGuildPVPUserData;
    // A level below 1 counts as 1, since the first skill is that of level 1.
    return std::max(kind == _tagGUILDTOWERTYPE::ATTACK ? own.nAttackTowerLevel : own.nTowerLevel1, 1);
}

Ptr<HeroShowData> AsHero(int tower, int level) {
    auto row = HeroRowOf(tower);
    if (!row) return {};
    Ptr<HeroShowData> hero = HeroShowData::OfKind(row->excelData.id);
    hero->HSN = tower;
    hero->Level = level;
    // `ShowDetailOfUnit` goes by this number: above 0 it opens the tower's popup, else the hero's.
    hero->typeHeroTower = RowOf<DataGuild_Guild_Tower>(tower)->excelData.guildtower_type;
    return hero;
}

Ptr<HeroShowData> OfDefence(const GuildPVPUserData& defender, const GuildPVPDeckData& deck, size_t slot) {
    Ptr<HeroShowData> tower = AsHero(deck.aSlotTowerID[slot], defender.nTowerLevel1);
    if (!tower) return {};
    tower->isPassDisable = true;
    tower->guildPvpHeroData = New<GuildPVPHeroData>();
    tower->guildPvpHeroData->nRemainHP = slot == 0 ? defender.nTowerHP1 : defender.nTowerHP2;
    return tower;
}

void ShowDetailOfUnit(const Ptr<HeroShowData>& unit) {
    if (!unit || !unit->heroBaseData) return;
    SSSceneManager::PopUp(
        unit->typeHeroTower > 0 ? "ZiVuriPopup_Guild_TowerInfo" : "ZiVuriPopup_HeroInfo_Detail01",
        List{unit});
}

Skills::Skills(int tower, int level) {
    auto after = [](const Ptr<const DataHero_SkillBase::groupData>& skill) {
        auto& row = skill->excelData;
        return row.nextskill != row.id ? FindRowOf<DataHero_SkillBase>(row.nextskill) : nullptr;
    };
    auto hero = HeroRowOf(tower);
    now = hero ? FindRowOf<DataHero_SkillBase>(hero->listSkill.front()) : nullptr;
    if (!now) return;
    // Each level above 1 moves one skill along the chain: with A, B, C, D and level 3 it ends with
    // C as `now` and D as `next`. A skill that names itself as the next one ends the chain, and a
    // level beyond the end stays at the last skill.
    for (next = after(now); next && level > 1; --level) now = std::exchange(next, after(next));
}

}  // namespace GuardTowers
