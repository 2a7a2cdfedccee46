/*
 * Sends the requests that raise heroes or make room for more, and applies the replies. A handler
 * reads its packet strictly in the order of the fields, and changes the hero store and the
 * character as it goes. It then tells the screens through the hitCheck events and counts for
 * quests. Heroes used up travel as serials in both directions and leave the store only when the
 * reply names them.
 */
#include "net/requests/hero/HeroGrowth.h"

#include <algorithm>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/hero/Awakening.h"
#include "net/requests/hero/HeroResult.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/hero/Feeding.h"
#include "util/item/GetItemPopups.h"
#include "util/quest/Deeds.h"
#include "util/quest/StarQuests.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

// Only the serials go out, in the caller's order; the pointers must not be null.
static NumberList SerialsOf(const std::vector<Ptr<HeroShowData>>& heroes) {
    NumberList serials;
    for (auto& hero : heroes) serials.Datas.push_back(hero->HSN);
    return serials;
}

static std::vector<int> ReadNumbers(InPacket& iPacket) {
    return Read<NumberList>(iPacket)->Datas;
}

// The test for a positive serial keeps 0 from matching an EventHeroSN of 0. Even the chosen hero
// counts only while the store holds data for the New Year's event.
bool IsEventHero(int nHSN) {
    return nHSN > 0 && nHSN == UserData::sCharacterData->EventHeroSN &&
           UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_NEWYEAR);
}

// The counts come from the whole hero store and are set, not added. So call this after the used-up
// heroes are deleted and the changed ones stored, or the quests keep the state from before.
void SetHeroLevelQuest() {
    for (auto [category, count] : HeroLevelCounts(*UserData::dHeroDatas))
        SetQuestValueData(category, 0, 0, 0, count, 0, true);
}

// Levels

void SendPacket_LevelUpHero(int nHSN, const std::vector<Ptr<HeroShowData>>& sSelectHeroData,
                            bool byTutorial) {
    SendRequest(CI_LevelUpHero, nHSN, SerialsOf(sSelectHeroData), byTutorial);
}

// `materials` is the number of heroes used up, and the quests grow by it: feeding three heroes in
// one request adds 3, not 1.
static void CountLevelUp(const HeroData& hero, int materials) {
    using enum _tagQUESTCATEGORY;
    AddQuestValueData(HERO_LEVELUP_COUNT, 0, 0, 0, materials);
    AddStarQuests(
        hero.StarGrade, 2,
        {HERO_LEVELUP_STARGRADE2, HERO_LEVELUP_STARGRADE3, HERO_LEVELUP_STARGRADE4, HERO_LEVELUP_STARGRADE5},
        0, materials);
    // Feeding may bring experience without a new level. The counts above grow in either case,
    // while those in this block wait for `isLevelUp`.
    if (hero.isLevelUp) {
        if (hero.isMaxLevel()) AddQuestValueData(HERO_MAXLEVEL, hero.StarGrade);
        SetQuestValueData(HERO_LEVELUP, 0, 0, 0, hero.Level);
        if (IsEventHero(hero.HSN)) SetQuestValueData(SELECTHERO_LEVELUP, 0, 0, 0, LevelForEvent(hero));
    }
    SetHeroLevelQuest();
}

static void OnResponse_LevelUpHero(InPacket& iPacket) {
    int nResult = ReadResult(iPacket);
    if (nResult == 0) {
        // The reads follow the packet: hero, cost, serials of the materials, bonus experience.
        // Moving one of them would make those after it read the wrong bytes.
        auto hero = TakeHero(iPacket);
        TakeCost(iPacket);
        std::vector<int> materials = ReadNumbers(iPacket);
        for (int hsn : materials) {
            // Looked up before the deletion below, because the serial alone doesn't tell whether
            // the material was an experience fairy. One that is not in the store just misses that
            // quest.
            auto material = UserData::dHeroDatas->GetData(hsn);
            if (material && FairyOf(material->heroBaseData) == Fairy::EXP)
                AddQuestValueData(_tagQUESTCATEGORY::HERO_LEVELUP_BY_EXPFAIRY);
            UserData::dHeroDatas->DeleteData(hsn);
        }
        int bonusExp = iPacket.Decode4();  // of a great success
        hitCheckHeroLevelUp(hero->HSN, List{bonusExp});
        CountLevelUp(*hero, static_cast<int>(materials.size()));
    }
    // Sent on failure too, with the result code, so that a listener hears of either outcome.
    hitCheckPacketResponse(IC_LevelUpHero, nResult);
}

// Skills

void SendPacket_HeroSkillLevelUp(int nHSN, const std::vector<Ptr<HeroShowData>>& sSelectHeroData) {
    SendRequest(CI_HeroSkillLevelUp, nHSN, SerialsOf(sSelectHeroData));
}

void SendPacket_HeroSelectSkillLevelUp(int nHSN, const std::vector<Ptr<HeroShowData>>& sSelectHeroData,
                                       int nSkillID) {
    SendRequest(CI_HeroSelectSkillLevelUp, nHSN, SerialsOf(sSelectHeroData), nSkillID);
}

// An id without a row counts as mastered, so an empty slot doesn't hold the hero back. Skills at 5
// of 5 and 3 of 3 beside an id without a row give true; one skill at 4 of 5 gives false.
static bool HasMasteredSkills(const HeroData& hero) {
    return std::ranges::all_of(hero.SkillID, [](int id) {
        auto skill = RowOf<DataHero_SkillBase>(id);
        return !skill || skill->excelData.skill_lv == skill->excelData.skill_maxlv;
    });
}

// Puts the numbers into a List, the form in which the popup below takes its arguments.
static List ReadSkillLevels(InPacket& iPacket) {
    List levels;
    for (int level : ReadNumbers(iPacket)) levels.push_back(level);
    return levels;
}

// Serves the replies to both skill requests and treats them alike: nothing here depends on whether
// the player picked the skill.
static void OnResponse_HeroSkillLevelUp(InPacket& iPacket) {
    int nResult = ReadResultForHeroScreen(iPacket);
    if (nResult == 0) {
        auto hero = TakeHero(iPacket);
        TakeCost(iPacket);
        std::vector<int> materials = ReadNumbers(iPacket);
        for (int hsn : materials) {
            UserData::dHeroDatas->DeleteData(hsn);
            hitCheckHero(hero->HSN);
        }
        // The levels from before the change come first in the packet, then the new ones. Both
        // lists must be read in this order, or the popup would get them reversed.
        List before = ReadSkillLevels(iPacket);
        List after = ReadSkillLevels(iPacket);
        AddQuestValueData(_tagQUESTCATEGORY::HERO_SKILLLEVEL, 0, 0, 0, static_cast<int>(materials.size()));
        if (HasMasteredSkills(*hero)) AddQuestValueData(_tagQUESTCATEGORY::HERO_SKILLLEVEL_ALL_MAX);
        // The callback reports 0 through the same event by which ReadResultForHeroScreen reports a
        // refusal's code, so the hero's screens learn of both outcomes in one place.
        SSSceneManager::PopUp("ZiVuriPopup_HeroSkillUpResult",
                              List{hero->HeroID, hero->Awaken, before, after}, {},
                              [](SSController&) { hitCheckHeroSkillUp(0); });
        SetHeroLevelQuest();
    }
    hitCheckPacketResponse(IC_HeroSkillLevelUp, nResult);
}

// Awakening and latent abilities

void SendPacket_HeroAwaken(int nTargetHSN, int nIsDefenderHero) {
    SendRequest(CI_AwakenHero, nTargetHSN, nIsDefenderHero);
}

// The reply names the hero only by serial instead of sending it whole, so MarkAwakened makes the
// change on the hero in the store. If the store has no such hero, the costs are still taken and
// the screens still told, but nothing is marked or reported.
static void OnResponse_AwakenHero(InPacket& iPacket) {
    if (int nResult = ReadResultForHeroScreen(iPacket))
        return hitCheckPacketResponse(IC_AwakenHero, nResult, List{0});
    int nHSN = iPacket.Decode4();
    auto hero = UserData::dHeroDatas->GetData(nHSN);
    // Whether it is the first must be kept from here: MarkAwakened sets the book entry, so asking
    // the book later would find it awake already.
    bool isFirst = hero && MarkAwakened(*hero);
    TakeCosts(iPacket);
    hitCheckHero(nHSN);
    hitCheckInven(0);
    if (hero) ReportAwakening(*hero, isFirst);
    hitCheckPacketResponse(IC_AwakenHero, 0, List{nHSN});
}

void SendPacket_HeroLatentAbility(int nHSN, int nLatentAbilityIndex, int nResourceHSN) {
    SendRequest(CI_LatentAbilityHero, nHSN, nLatentAbilityIndex, nResourceHSN);
}

// Reads the ability's index, the changed hero, the costs and the hero used up, in that order. The
// stores are up to date before the first event goes out.
static void OnResponse_LatentAbilityHero(InPacket& iPacket) {
    using enum _tagQUESTCATEGORY;
    if (Refused(iPacket)) return;
    int nLatentAbilityIndex = iPacket.Decode4();
    auto hero = TakeHero(iPacket);
    TakeCosts(iPacket);
    int nResourceHSN = iPacket.Decode4();
    // A serial of 0 or less means that no hero was used up; then there is nothing to delete and no
    // second hero event.
    if (nResourceHSN > 0) UserData::dHeroDatas->DeleteData(nResourceHSN);

    hitCheckInven(0);
    hitCheckHero(hero->HSN);
    if (nResourceHSN > 0) hitCheckHero(nResourceHSN);
    hitCheckPacketResponse(IC_LatentAbilityHero, 0, List{nLatentAbilityIndex, nResourceHSN});
    if (hero->heroBaseData)
        AddStarQuests(hero->heroBaseData->excelData.stargrade, 3,
                      {HERO_LATENT_STARGRADE3, HERO_LATENT_STARGRADE4, HERO_LATENT_STARGRADE5});
    SetHeroLevelQuest();
}

void SendPacket_HeroLatentAbilityReset(int nHSN) {
    SendRequest(CI_LatentAbilityHeroReset, nHSN);
}

/// So that its quests are announced again when they are done.
static void ForgetLatentAlarms(int nHSN) {
    auto& announced = PreLocalStatus::g_SelectStageInfo->lLatentAbilityQuestAlarmIndex;
    // The underscore closes the serial. For hero 12 the start is "12_", which matches "12_3" but
    // leaves "123_3" of hero 123 alone.
    std::erase_if(announced,
                  [start = Format("{0}_", nHSN)](auto& alarm) { return alarm.starts_with(start); });
    // Written back at once, so that the stored list agrees with the one in memory.
    UtilFunction::SaveJsonList(Setting::UserPrefs_LatentAbilityQuestAlarmIndex(), announced);
}

// What the reset gives back comes in two parts, gains and heroes. They are joined into one list
// for a single reward window; the hero that was reset follows them in the packet.
static void OnResponse_LatentAbilityHeroReset(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    TakeCost(iPacket);
    auto givenBack = TakeGains(iPacket);
    AppendHeroEntries(*givenBack, *TakeHeroes(iPacket));
    auto hero = TakeHero(iPacket);
    // Sorted only after the heroes have been appended, so that they take their places among the
    // items.
    SortByItem(*givenBack);
    ShowRewardList(givenBack, ITEMS_RECEIVED);

    hitCheckInven(0);
    hitCheckHero(hero->HSN);
    hitCheckPacketResponse(IC_LatentAbilityHeroReset, 0);
    ForgetLatentAlarms(hero->HSN);
    SetHeroLevelQuest();
}

// Room

void SendPacket_UpgradeHeroSlot() {
    SendRequest(CI_UpgradeHeroSlot);
}

void SendPacket_UpgradeHeroStorageSlot() {
    SendRequest(CI_UpgradeHeroStorageSlot);
}

// Shared by the two kinds of room. `limit` refers to the character's own field, so writing to it
// here changes the player's data; `reply` tells which kind it is and under which name the outcome
// is announced.
static void TakeMoreSlots(InPacket& iPacket, EINTERCLIENT reply, int& limit) {
    using ResManagerMessage::GetMsg;
    constexpr int SLOTS_EXTENDED = 20401, STORAGE_OPENED = 20942;
    int nResult = ReadResult(iPacket);
    if (nResult == 0) {
        // Stores the new limit and keeps the old one for the message: with 100 before and 110 in
        // the packet, `before` is 100 and `limit` 110.
        int before = std::exchange(limit, iPacket.Decode4());
        TakeCost(iPacket);
        bool isStorage = reply == IC_UpgradeHeroStorageSlot;
        if (!isStorage) AddQuestValueData(_tagQUESTCATEGORY::HERO_SLOT_UPGRADE);
        // A storage limit that was 0 means there was no storage yet, so the message tells of its
        // opening. From 20 to 30 it is the usual one, with both numbers.
        UIToastMsg::ShowToolTip(isStorage && before == 0 ? GetMsg(STORAGE_OPENED)
                                                         : GetMsg(SLOTS_EXTENDED, {before, limit}));
        hitCheckHero(0, List{0, 0, 1});
        AudioController::PlayEffect("FE_heroM_slot_extend");
    }
    // After a refusal `limit` is untouched, so the listeners get the room the player already has.
    hitCheckPacketResponse(reply, nResult, List{limit});
}

static void OnResponseUpgradeHeroSlot(InPacket& iPacket) {
    TakeMoreSlots(iPacket, IC_UpgradeHeroSlot, UserData::sCharacterData->HeroInventorySlotLimitCount);
}

static void OnResponseUpgradeHeroStorageSlot(InPacket& iPacket) {
    TakeMoreSlots(iPacket, IC_UpgradeHeroStorageSlot, UserData::sCharacterData->HeroStorageSlotLimitCount);
}

// Joins each reply to its handler. The handlers are static and used nowhere else, so one left out
// here would never run.
static const PacketFamily s_heroGrowth([] {
    AddPacketHandler(IC_LevelUpHero, OnResponse_LevelUpHero);
    AddPacketHandler(IC_HeroSkillLevelUp, OnResponse_HeroSkillLevelUp);
    AddPacketHandler(IC_HeroSelectSkillLevelUp, OnResponse_HeroSkillLevelUp);
    AddPacketHandler(IC_AwakenHero, OnResponse_AwakenHero);
    AddPacketHandler(IC_LatentAbilityHero, OnResponse_LatentAbilityHero);
    AddPacketHandler(IC_LatentAbilityHeroReset, OnResponse_LatentAbilityHeroReset);
    AddPacketHandler(IC_UpgradeHeroSlot, OnResponseUpgradeHeroSlot);
    AddPacketHandler(IC_UpgradeHeroStorageSlot, OnResponseUpgradeHeroStorageSlot);
});

}  // namespace NetworkManager
