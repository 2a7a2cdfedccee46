/*
 * Builds an account by name: it is emptied, given its language, and then filled by one of two
 * routes or left without a character. The advanced route begins a character and adds heroes, then
 * items, stages, a guild and mails, each step using what the ones before it left in the account.
 * The share that other features contribute runs last, so that they find all of this in place.
 */
#include "sandbox/player/Samples.h"

#include "data/hero/DataHero_HeroBase.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemTypes.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/account/Words.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/OrdinaryLife.h"
#include "sandbox/quest/Lessons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/account/OptionData.h"

namespace {

constexpr int SAMPLE_LEVEL = 45, SAMPLE_DAYS = 24, SAMPLE_GUILD = 2;
constexpr int SAMPLE_HEROES = 100, SAMPLE_HERO_SLOTS = 150, SAMPLE_VETERANS = 15, SAMPLE_RUNES = 300;

/// A veteran has the most stars, its level and runes; others are as they come from the summons, or a bit on.
void GrantSampleHeroes(Account& player) {
    Chance& dice = Dice(player);
    std::vector<int> kinds = SummonedHeroIDs();
    // Steps of seven through the list, wrapping at its end, mix the kinds: with 30 of them the
    // picks are 0, 7, 14, 21, 28, 5. What ends the loop is the number of heroes held, not the
    // number of grants.
    for (size_t i = 0; Heroes(player).Count() < SAMPLE_HEROES; i += 7)
        GrantHero(player, kinds[i % kinds.size()]);

    for (int place = 0; auto& [serial, hero] : Heroes(player)) {
        // Below this line `place` counts from 1, so the veterans are 1 to 15. Of the others, even
        // places stay as granted, 17 draws a level from 2 up, and 25 gets its highest.
        if (place++ >= SAMPLE_VETERANS) {
            if (place % 2)
                SetLevel(*hero, place % 5 ? dice.Between(2, HighestLevel(*hero)) : HighestLevel(*hero));
            continue;
        }
        hero->StarGrade = place <= 10 ? 6 : 5;
        SetLevel(*hero, HighestLevel(*hero) - dice.Below(place));
        for (auto& rolled : RollRunesToWear(dice, hero->StarGrade, place <= 5 ? 12 : 9)) {
            // Each rune passes through the bag, then leaves it for the hero. Without the removal
            // it would be worn and lie in the bag at once.
            Ptr<InventoryData> stack = GrantRune(player, rolled);
            Stacks(player).Remove(stack->ISN);
            hero->dRuneDatas->SetData(stack->sRuneData);
        }
    }
    SetDeck(player, DeckOf(Heroes(player), _tagDEFAULT::ARENA_ATTACK_DECK_INDEX, 4));
    SetDeck(player, DeckOf(Heroes(player), _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX, 4));
}

void GrantSampleItems(Account& player) {
    using namespace _tagITEMID;
    Grant(player, {{SILVER, 5'000'000}, {GEM, 12'000}});
    for (int points : {GUILDPOINT, FRIENDPOINT, HONORPOINT, SPIRIT_STONE, COSTUME_COIN, BOSSRAID_POINT,
                       LABYRINTH_POINT, ANCIENT_GOLD, REALTIMEARENA_POINT, GUILDRAIDBOSS_POINT})
        Grant(player, points, 3000);

    // Some of all that lies in the bag; of the pieces of heroes, too few of some.
    Chance& dice = Dice(player);
    for (auto& row : DataItem_Item::Instance()->GetResEnumerator()) {
        auto& item = row.excelData;
        auto type = static_cast<_tagITEMTYPE>(item.type);
        bool isStack = type != _tagITEMTYPE::RUNE && type != _tagITEMTYPE::HERO && item.limitType == 0;
        // Items with a set index are skipped about three times in four, and come in ones to threes
        // instead of 20 to 120.
        if (!isStack || item.item_type_warehouse == 0 || (item.setIndex > 0 && !dice.Percent(25))) continue;
        Grant(player, item.index, item.setIndex > 0 ? dice.Between(1, 3) : dice.Between(20, 120));
    }

    // Reckons six worn runes for each of the 15 veterans, so it starts at 90 and puts 210 more in
    // the bag. The remainder by six takes the second argument of the item's number through 1 to 6
    // in turn.
    for (int count = SAMPLE_VETERANS * 6; count < SAMPLE_RUNES; ++count) {
        int stars = dice.Between(3, 6), set = dice.Between(1, 6), rarity = dice.Below(5);
        Ptr<RuneData> rune = RollRune(dice, RuneItemID(stars, 1 + count % 6, set, rarity));
        for (int levels = dice.Percent(30) ? dice.Between(1, 12) : 0; levels > 0; --levels)
            RaiseRune(dice, *rune);
        GrantRune(player, rune);
    }
}

/// All of it at the first difficulty, and the first areas of the others.
void ClearSampleAdventure(Account& player) {
    // The last stage to clear at difficulties 1, 2 and 3. Stages are compared by their index
    // alone; a difficulty outside that range uses the nearest entry.
    constexpr int LAST_STAGES[] = {101307, 110703, 120506};
    for (auto& row : DataStage_StageBase::Instance()->GetResEnumerator()) {
        auto area = DataStage_AreaBase::Instance()->FindResource(row.excelData.area);
        if (area && area->eAreaModeType == AreaModeType::Explore &&
            row.excelData.Index <= LAST_STAGES[std::clamp(row.excelData.difficulty, 1, 3) - 1])
            ClearStage(player, row.excelData.Index);
    }
}

void MakeAdvanced(Account& player) {
    BeginCharacter(player);
    CharacterData& character = Character(player);
    character.Name = "Rowan";
    character.RegDate -= SAMPLE_DAYS * A_DAY;
    // Halfway between the experience for level 45 and that for 46, so the level is well inside its
    // range.
    character.PlayerExp = (ExpOfPlayerLevel(SAMPLE_LEVEL) + ExpOfPlayerLevel(SAMPLE_LEVEL + 1)) / 2;
    character.HeroInventorySlotLimitCount = SAMPLE_HERO_SLOTS;
    FillTickets(player);
    GrantSampleHeroes(player);
    GrantSampleItems(player);
    ClearSampleAdventure(player);
    JoinGuild(player, *OtherGuild(player, SAMPLE_GUILD), _tagGUILDAUTHORITY::MANAGER);
    // Drops whatever mail the steps above have brought, so that the three below come first.
    Mails(player).clear();
    SendMail(player, Words(player, "Welcome back! The roads have been quiet without you.",
                           "돌아오신 것을 환영합니다! 그동안 길이 참 조용했어요."));
    SendMail(player,
             Words(player, "For your patience during the last maintenance.",
                   "지난 점검을 기다려 주셔서 감사합니다."),
             _tagITEMID::GEM, 100);
    SendMail(player, Words(player, "Provisions for the road.", "길에서 쓸 식량입니다."), _tagITEMID::AP, 50);
    FinishAllLessons(player);
    // Has to follow the heroes: the share of the request board, for one, needs nine that can still
    // grow from beyond the sixtieth place.
    Moment::Run(Moment::ADVANCED_SAMPLE, player);
}

}  // namespace

// A name added here needs its own branch in MakeSample, or it gives the same empty account as
// "new".
bool IsSample(std::string_view name) {
    return name == "new" || name == "ordinary" || name == "advanced";
}

void MakeSample(Account& player, std::string_view name, int language) {
    // Refused before anything is cleared, so a wrong name costs the account nothing.
    if (!IsSample(name))
        throw std::invalid_argument("there is no sample account '" + std::string(name) + "'");
    player.Clear();
    // Set after the clearing, which would wipe it, and before the filling, which writes mails in
    // this language.
    player.Part<OptionData>().Language = language;
    if (name == "ordinary") LiveForWeeks(player);
    if (name == "advanced") MakeAdvanced(player);
}
