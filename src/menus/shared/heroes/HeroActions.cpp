/*
 * Checks and starts what a player can do with a hero from several screens, and answers questions
 * about heroes from the data tables. The actions look at the account's present state first, then
 * send a request, ask for consent or tell why not. They change no local data themselves.
 */
#include "menus/shared/heroes/HeroActions.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_HeroMix.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SystemLanguage.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"
#include "util/hero/EffectRules.h"
#include "util/hero/HeroChecks.h"
#include "util/item/StorageLimits.h"

using ResManagerMessage::GetMsg;

void ToggleHeroLock(int hsn) {
    Ptr<HeroData> hero = UserData::dHeroDatas->GetData(hsn);
    if (!hero) return;
    // Only unlocking is refused here: a defender whose `Lock` is still 0 can be locked.
    if (hero->Lock > 0 && hsn == UserData::sCharacterData->DefenderHero)
        return SlotHeroCard::ShowDeckHeroToastMsg(DeckConflict::DEFENDER);
    // The second argument is the wanted state: a `Lock` of 0 sends true, a `Lock` of 1 sends
    // false.
    NetworkManager::SendPacket_HeroLock(hsn, hero->Lock < 1);
}

void AskToMakeDefender(Component* owner, int hsn) {
    constexpr int REALLY_LEAD = 20382;
    Ptr<HeroData> hero = UserData::dHeroDatas->GetData(hsn);
    // The base data is needed for the name in the question, so a hero without it is not offered.
    if (!hero || !hero->heroBaseData || hsn == UserData::sCharacterData->DefenderHero) return;
    Ask(owner, GetMsg(REALLY_LEAD, {hero->heroBaseData->excelData.name}),
        [hsn] { NetworkManager::SendPacket_ChangeDefenderHero(hsn, 0); });
}

void ShowHeroStatistics(const Ptr<HeroShowData>& hero) {
    int language = LanguageCode(PlayerPrefManager::Setting_Language.Get());
    // The popup is opened from here only when the call for the statistics returns false. A null
    // hero does neither.
    if (hero && !NetworkManager::SendPacket_Hero_Stats(hero->HeroID, language))
        SSSceneManager::PopUp("ZiVuriPopup_HeroStats", hero);
}

bool CanAddHeroSlots() {
    return UserData::sCharacterData->HeroInventorySlotLimitCount < Tuning("c_unit_slot_max");
}

void OfferHeroSlots(Component* owner) {
    constexpr int NO_MORE_SLOTS = 20087, MORE_SLOTS = 20064;
    int slots = UserData::sCharacterData->HeroInventorySlotLimitCount, step = Tuning("c_unit_slot_extend_no");
    // A step is sold whole or not at all: with a maximum of 300 and steps of 10, 290 slots can
    // still grow, 291 cannot.
    if (slots + step > Tuning("c_unit_slot_max")) return Tell(GetMsg(NO_MORE_SLOTS));
    AskPrice(owner, GetMsg(MORE_SLOTS, {step, UserData::dHeroDatas->Datas.Count(), slots}),
             {_tagITEMID::SILVER, UtilFunction::HeroSlotPrice(slots)},
             NetworkManager::SendPacket_UpgradeHeroSlot);
}

LeaderSkills LeaderSkillsOf(const HeroData& hero, AreaModeType mode) {
    LeaderSkills skills;
    for (int id : hero.SkillID) {
        auto skill = FindRowOf<DataHero_SkillBase>(id);
        // The skill has to be a leader skill, unlocked by the hero's awakening and valid in
        // `mode`. IDs without a row are passed over.
        if (skill && skill->excelData.leaderskill > 0 && hero.Awaken >= skill->excelData.awakenskill &&
            UtilFunction::GetLeaderSkillMode(*skill, mode))
            skills.push_back(skill);
    }
    return skills;
}

bool IsFighter(const HeroData& hero) {
    auto& row = hero.heroBaseData;
    // The null check has to come first. A class type or star grade of 0 also rules a hero out.
    return row && row->excelData.classtype && row->excelData.stargrade && !UtilFunction::IsExceptionHero(row);
}

int MixGroupOf(int heroID) {
    // Walks the whole table on each call and stops at the first match, so the order of the rows
    // decides when a kind stands in several.
    for (auto& node : DataMain_HeroMix::Instance()->GetResEnumerator())
        if (node.excelData.mix_material == heroID) return node.excelData.mix_group;
    return 0;
}
