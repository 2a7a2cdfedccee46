// Where each type of list finds its heroes, and which of them it admits.
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Tower.h"
#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_HeroFaceSpine.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Utf.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "util/hero/HeroChecks.h"

namespace {

enum LobbyListKind { LOBBY_HEROES, LOBBY_COSTUMES, LOBBY_FACES };
enum SkillListKind { ANY_SKILL, CHOSEN_SKILL };

bool IsFairy(const HeroShowData& hero, Fairy kind) {
    return hero.nSkillFairy == static_cast<int>(kind);
}

bool IsDefender(const HeroData& hero) {
    return hero.HSN == UserData::sCharacterData->DefenderHero;
}

/// Whether `hero` can be used up to raise a skill of `pupil`.
bool CanTeach(const HeroShowData& hero, const HeroData& pupil, int kind) {
    // A skill fairy's second parameter is the most stars that its pupil may be born with.
    constexpr int MOST_OF_PLAIN_FAIRY = 94, LEAST_OF_CHOOSING_FAIRY = 96;
    // In this mode just the one kind of fairy will do, so even a hero of the pupil's own kind is
    // turned down. In the other mode, the same kind teaches whatever its stars.
    if (kind == CHOSEN_SKILL && hero.HeroID != _tagDEFAULT::CHOOSING_FAIRY) return false;
    if (hero.HeroID == pupil.HeroID) return true;
    if (!IsFairy(hero, Fairy::SKILL) || !pupil.heroBaseData) return false;
    auto skill = FindRowOf<DataHero_SkillBase>(hero.heroBaseData->excelData.skill1);
    // For a pupil born with 5 stars, a reach of 5 passes for ANY_SKILL and a reach of 4 does not.
    // A reach of 96 passes only for CHOSEN_SKILL, and 95 for neither.
    int reach = skill->excelData.sub_act1_system_efx_param2;
    return reach >= pupil.heroBaseData->excelData.stargrade &&
           (kind == CHOSEN_SKILL ? reach >= LEAST_OF_CHOOSING_FAIRY : reach <= MOST_OF_PLAIN_FAIRY);
}

}  // namespace

void HeroItemList::Gather() {
    using enum eHeroList;
    // Heroes handed over by the screen replace the source only: they still pass through Offer, so
    // filter and type rules apply.
    if (listMakeHeroDatas) return GatherFrom(*listMakeHeroDatas);
    switch (itemListType) {
        case HeroBook:
        case HeroLatentList:
            // The keyword is lowered once, before the loop. An empty one is found at the start of
            // each name and so lets all rows through to Offer.
            for (std::string keyword = Lower(strKeyword);
                 auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
                if (Lower(row.excelData.name).find(keyword) != std::string::npos)
                    Offer(FromRow(row.excelData.id));
            return;
        case HeroCostume:
            for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
                Offer(FromRow(row.excelData.id, [](HeroShowData& hero) {
                    // KeysOf sorts this list by the same effect_marker, but looks it up itself;
                    // the value set here is for the entry.
                    auto onSale = DataHero_Costume::Instance()->GetResourceByHeroId(hero.HeroID);
                    hero.markerValue = onSale ? onSale->excelData.effect_marker : 0;
                }));
            return;
        case HeroRiftList:
            for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator())
                if (area.eAreaModeType == AreaModeType::RiftDungeon && area.excelData.rift_hero_ui_on)
                    if (Hero guide = FromRow(area.excelData.rift_join_guide_id); guide->heroBaseData)
                        listHeroShow.push_back(guide);
            return;
        case HeroLobby:
            return GatherLobby();
        case HeroTowerDefense:
            return GatherTowers();
        case HeroStorage:
            return GatherFrom(*UserData::dHeroStorageDatas);
        default:
            return GatherFrom(*UserData::dHeroDatas);
    }
}

void HeroItemList::GatherFrom(const HeroDatas& heroes) {
    for (auto& [hsn, data] : heroes.Datas) {
        auto hero = New<HeroShowData>();
        // Sort reads this value to tell the fallen from the standing, and ListSlotChoiceHandler
        // compares it for entries without an HSN.
        if (itemListType == eHeroList::HeroLabyrinthHeal)
            hero->nCardCustomValue = UserData::dMyLabyrinthUseHeroData->GetRemainHP(data->HeroID, hsn);
        hero->eAreaModeType = eAreaModeType;
        hero->customHeroData = customHeroData;
        hero->SetShowData(data);
        Offer(hero);
    }
}

void HeroItemList::GatherLobby() {
    if (nCustomListValue1 == LOBBY_COSTUMES) {
        for (auto& costume : DataHero_Costume::Instance()->GetResEnumerator()) {
            auto& row = costume.excelData;
            if (row.lobby_show < 1 ||
                !UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(row.basehero, row.id))
                continue;
            // The costume's ID goes into both fields: HeroCostume keeps two costumes of one hero
            // from counting as twins in IsLeftOutByType, and nCardCustomValue lets
            // ListSlotChoiceHandler tell their cells apart.
            Offer(FromRow(row.basehero,
                          [&](HeroShowData& hero) { hero.nCardCustomValue = hero.HeroCostume = row.id; }));
        }
        return;
    }
    // The book knows all that the player ever had; until it is loaded, those who are here must do.
    auto& book = UserData::dHeroBookDatas->Datas;
    auto offerIfKnown = [&](int heroID) {
        // Owned heroes are asked for only while the book is empty. Once it has entries, `owned`
        // stays null and the HSN is 0, so such cells are matched by place, kind and custom value.
        auto owned = book.Count() == 0 ? UserData::dHeroDatas->GetDataByHeroID(heroID) : nullptr;
        if (owned || UserData::dHeroBookDatas->GetData(heroID))
            Offer(FromRow(heroID, [&](HeroShowData& hero) { hero.HSN = owned ? owned->HSN : 0; }));
    };
    if (nCustomListValue1 == LOBBY_HEROES)
        for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator()) offerIfKnown(row.excelData.id);
    // Several face rows may name the same hero; the test for twins in IsLeftOutByType then keeps
    // the first.
    if (nCustomListValue1 == LOBBY_FACES)
        for (auto& face : DataHero_HeroFaceSpine::Instance()->GetResEnumerator())
            if (!face.excelData.SpineName.empty()) offerIfKnown(face.excelData.heroID);
}

void HeroItemList::GatherTowers() {
    constexpr int DEFENDING = 2;
    for (auto& tower : DataGuild_Guild_Tower::Instance()->GetResEnumerator()) {
        auto& row = tower.excelData;
        if (row.guildtower_type != DEFENDING || row.guildtower_illust.empty()) continue;
        Hero unit = FromRow(row.guildtower_heroid, [&](HeroShowData& hero) {
            // The tower's index serves as its HSN, so two towers that share a hero ID are still
            // chosen and found separately.
            hero.HSN = row.guildtower_index;
            hero.Level = 1;
            hero.typeHeroTower = row.guildtower_type;
            hero.strSkillDesc = row.guildtower_desc_summary;
        });
        // Offer would not do here: IsSkipFilterData lets everything through for this type, even a
        // unit without base data.
        if (unit->heroBaseData) listHeroShow.push_back(unit);
    }
}

/// A hero as it is born, without a level.
HeroItemList::Hero HeroItemList::FromRow(int heroID, const std::function<void(HeroShowData&)>& adjust) const {
    auto row = FindRowOf<DataHero_HeroBase>(heroID);
    auto hero = New<HeroShowData>();
    // An unknown ID still yields an object, with HeroID 0. Callers may therefore use the result
    // without a null test, but must look at heroBaseData.
    hero->HeroID = row ? heroID : 0;
    hero->StarGrade = row ? row->excelData.stargrade : 0;
    hero->eAreaModeType = eAreaModeType;
    hero->customHeroData = customHeroData;
    // The adjustment comes before FindBaseData, so the lookup works on the hero with its final
    // fields.
    if (adjust) adjust(*hero);
    hero->FindBaseData();
    return hero;
}

// Heroes are added one by one, and the rule for the lobby looks at those already in the list, so
// the order of offering decides which twin stays.
void HeroItemList::Offer(const Hero& hero) {
    if (!IsSkipFilterData(hero)) listHeroShow.push_back(hero);
}

bool HeroItemList::IsSkipFilterData(const Hero& item) {
    using enum eHeroList;
    if (itemListType == HeroTowerDefense) return false;
    // The lobby and the costume list ignore the masks, so a stored filter cannot hide heroes
    // there.
    bool isMasked = itemListType != HeroLobby && itemListType != HeroCostume;
    // Base data is tested first because the rules by type read its row without a test of their
    // own.
    if (!item->heroBaseData || (isMasked && !SelectFilter().Admits(*item))) return true;
    // This holds even where the screen has its own check; that check replaces only the rules in
    // IsLeftOutByType.
    if ((IsForTeam() || itemListType == HeroRune) && !IsFairy(*item, Fairy::NONE)) return true;
    return checkIsSkipFilterData ? checkIsSkipFilterData(item) : IsLeftOutByType(item);
}

bool HeroItemList::IsLeftOutByType(const Hero& item) const {
    using enum eHeroList;
    constexpr int LEAST_STARS_IN_LOBBY = 3;
    HeroShowData& hero = *item;
    auto& row = hero.heroBaseData->excelData;
    // May be empty when no hero is selected. The cases below test it before they call isSpare,
    // which reads its HSN.
    const Hero& current = CurrentHero::selectHero();
    auto isTwin = [&](const Hero& other) {
        return other->HeroID == hero.HeroID && other->HeroCostume == hero.HeroCostume;
    };
    auto isSpare = [&] {
        // With isUseRequestMissionLock, an unlocked hero that is away and is not the defender is
        // listed all the same. Choose still refuses it in lists that use heroes up, since
        // IsProtected ignores this flag.
        bool isListed = !IsProtected(hero) || (isUseRequestMissionLock && hero.RequestMissionStatus > 0 &&
                                               hero.Lock < 1 && !IsDefender(hero));
        return hero.HSN != current->HSN && isListed && !UtilFunction::IsDeckHero(item, false);
    };
    switch (itemListType) {
        case HeroBook:
            return row.book == 0;
        case HeroLobby:
            return row.stargrade < LEAST_STARS_IN_LOBBY || !IsFairy(hero, Fairy::NONE) ||
                   std::ranges::any_of(listHeroShow, isTwin);
        case HeroTrainning:
            return !IsFairy(hero, Fairy::NONE) || UtilFunction::IsDeckHero(item, false) > 0;
        case HeroListNoDot:
            return UtilFunction::IsDeckHero(item, false) > 0;
        case HeroCostume:
        case HeroListCostume:
            // Here the screen's handler for the mark on a card also decides who is left out;
            // without a handler everyone stays.
            return slotIncludeDeckHandle && slotIncludeDeckHandle(item);
        case HeroLatentList:
            // With a hero selected, all rows stay; without one, only those with a latent ability.
            return !current && row.latent_ability < 1;
        case HeroGrade:
            // Only heroes with the same stars as the selected one remain, for instance four for
            // four. Without a selected hero nothing is left out.
            return current && (!isSpare() || IsFairy(hero, Fairy::SKILL) || IsFairy(hero, Fairy::EXP) ||
                               hero.StarGrade != current->StarGrade);
        case HeroLevel:
        case HeroProduction:
            // Before a hero is selected, everyone is listed and the yellow dot is not set. Only
            // the cases that break reach the line after the switch.
            if (!current) return false;
            if (!isSpare() || IsFairy(hero, Fairy::EVOLVE) || IsFairy(hero, Fairy::SKILL)) return true;
            break;
        case HeroSkill:
            if (!current || (nCustomListValue1 != ANY_SKILL && nCustomListValue1 != CHOSEN_SKILL))
                return false;
            if (!isSpare() || !CanTeach(hero, *current, nCustomListValue1)) return true;
            break;
        default:
            return false;
    }
    hero.isYellowDot = hero.isHighGradeHero(false, false);  // it is about to be used up
    return false;
}

bool HeroItemList::IsProtected(const HeroData& hero) {
    return hero.Lock > 0 || hero.RequestMissionStatus > 0 || IsDefender(hero);
}

std::string HeroItemList::EmptyText() const {
    using enum eHeroList;
    using ResManagerMessage::GetMsg;
    constexpr int NO_HERO = 25006, NONE_TO_SPARE = 20627, NONE_OF_THAT_GRADE = 20642, NO_TEACHER = 20391,
                  NO_SKILL_FAIRY = 22736, NO_COSTUME = 21780, NO_FACE = 25213, NONE_TO_DRESS = 21793;
    // This goes before the screen's own text: heroes are there and only the filter hides them, so
    // the player has to be told of it.
    if (m_hidesAll) return GetMsg(NO_HERO) + "\n" + GetMsg("List_FilterIsOn");
    if (!m_emptyText.empty()) return GetMsg(m_emptyText);
    int kind = nCustomListValue1;
    if (itemListType == HeroLevel || itemListType == HeroProduction) return GetMsg(NONE_TO_SPARE);
    if (itemListType == HeroGrade) return GetMsg(NONE_OF_THAT_GRADE);
    // The texts follow the same kinds as the gathering, so a new value of nCustomListValue1 needs
    // a look here, too.
    if (itemListType == HeroSkill) return GetMsg(kind == CHOSEN_SKILL ? NO_SKILL_FAIRY : NO_TEACHER);
    if (itemListType == HeroLobby && kind != LOBBY_HEROES)
        return GetMsg(kind == LOBBY_FACES ? NO_FACE : NO_COSTUME);
    return GetMsg(itemListType == HeroListCostume ? NONE_TO_DRESS : NO_HERO);
}
