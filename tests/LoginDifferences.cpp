#include "tests/LoginDifferences.h"

#include <fnmatch.h>

#include "engine/base/Clock.h"
#include "engine/base/Describe.h"
#include "net/requests/account/LoginRecordTypes.h"
#include "state/shop/ShopData.h"

namespace {

/// What may differ, and why: patterns for the beginning of a line.
const char* const MAY_DIFFER[] = {
    // The server tells of them only at a login, or with a refresh that the test may not have waited for.
    "sCharacterData.*InitGMTime",
    "sGuildData.DailyInitGMTime",
    "*.LoginDate",
    "sIndicatorData",
    "lGMEventDatas",
    "lBannerDatas",
    "lNoticeDatas",
    "sLastBattleData",
    "dStageClearAreaProgressDatas.*.nNotUsedFriendHighStageIndex",
    // Both sides move them on while the tickets are full, each when it happens to look.
    "sTicketData.*GenTime",
    // Both sides begin the offer of an awakening package, each by its own clock.
    "dShopBuyDatas.*.nExpireTime",
    // The tutorial keeps the finished lessons itself.
    "lTutorialCompleteDatas",
    // A new character has had its pre-login before it was there.
    "dHeroBookDatas.*: held none",
    "dMyHeroCostumeListDatas.CSN",
    "sMyHeroAccountStat.nCSN",
    // Weeks and seasons end unseen; the client hears of it when it enters the arena or the guild.
    "sArenaData",
    "mMyGuildDungeonDatas.*, sent 0",
    // The client notes them when a stage is looked at, the server when it is entered.
    "dSpecialDungeonTicketDatas.*: held one",
    "sCharacterData.mStageDeckData.*: held one",
    // Only the replies about the war tell of the attacks on the player.
    "sMyGuildPVPUserData.*HP",
    "sMyGuildPVPUserData.?LastOther",
    // Others play on and vote; the client hears of it when it asks.
    "dFriendDatas.*.mGuildDungeonDatas",
    "lEventTournamentDatas.*.nVoteCount",
    // Told once.
    "m_mArenaWeekRewardInventoryDatas",
    "m_mTowerStageRewardInventoryDatas",
    // The client makes up the grades of dungeons without them.
    "dStageClearGrades.*.aLastClearStar",
    // No request tells the server of skills that still cool down.
    "dMyLabyrinthUseHeroData.*.dLabyrinthHeroSkillDatas",
    // The client does not follow its own entry as a member.
    "sGuildData.dMemberDatas.*.PlayerExp",
    "sGuildData.dMemberDatas.*.Name",
    "sGuildData.dMemberDatas.*.GuildEmblemType",
    "sGuildData.dMemberDatas.*.DefenderHero*",
    // A login brings that entry also to a player who has just lost the guild.
    "sGuildData.dMemberDatas.Datas?1000000?: held none",
};

/// Looking something up often leaves an entry behind that holds nothing but its key.
bool HoldsNothing(const FieldType& type, void* value) {
    Record* record = type.record ? type.record(value) : nullptr;
    if (auto* counter = dynamic_cast<QuestValueData*>(record))
        return counter->Count == 0 && counter->Flow == 0;
    if (auto* stack = dynamic_cast<InventoryData*>(record)) return stack->Amount == 0;
    if (auto* uses = dynamic_cast<HeroDrawResetData*>(record)) return uses->nAmount == 0;
    if (auto* deck = dynamic_cast<DeckData*>(record))
        return std::ranges::all_of(deck->aSlotHero, [](auto& slot) { return slot.nSlotHSN == 0; });
    if (auto* deck = dynamic_cast<GuildPVPDeckData*>(record))
        return deck->aSlotHeroHSN == std::array<int, 4>{};
    return false;
}

/// The client begins the next period of a product, a summon or a monthly counter when it looks at it, the
/// server when it is used.
bool HasRenewedItself(Record& held, Record& sent) {
    if (auto* uses = dynamic_cast<HeroDrawResetData*>(&held))
        return uses->nAmount == 0 && dynamic_cast<HeroDrawResetData&>(sent).nResetTime < Clock::ServerTime();
    if (auto* counter = dynamic_cast<QuestValueData*>(&held)) {
        int end = dynamic_cast<QuestValueData&>(sent).ResetDate;
        return counter->Count == 0 && end > 0 && end < Clock::ServerTime();
    }
    auto *now = dynamic_cast<ShopBuyData*>(&held), *old = dynamic_cast<ShopBuyData*>(&sent);
    return now && now->nBuyAmount == 0 && old->nResetTime > 0 && old->nResetTime < Clock::ServerTime();
}

std::string ValueText(const FieldType& type, const void* value) {
    if (type.kind == FieldType::TEXT) return '"' + *static_cast<const std::string*>(value) + '"';
    if (type.kind == FieldType::FLOAT) return std::to_string(*static_cast<const float*>(value));
    int64_t number = 0;
    std::memcpy(&number, value, type.size);
    return std::to_string(type.size == 4 ? static_cast<int32_t>(number) : number);
}

bool IsWithinASecond(const FieldType& type, const void* held, const void* sent) {
    return std::abs(std::stoll(ValueText(type, held)) - std::stoll(ValueText(type, sent))) <= 1;
}

class Comparison {
public:
    void Records(const std::string& path, Record& held, Record& sent) {
        if (HasRenewedItself(held, sent)) return;
        for (auto& field : held.Class().Fields())
            if (field.sent) Fields(path + "." + field.name, *field.type, field.In(held), field.In(sent));
    }
    std::vector<std::string> differences;

private:
    void Fields(const std::string& path, const FieldType& type, void* held, void* sent) {
        if (type.record) {
            if (type.record(held) && type.record(sent)) Records(path, *type.record(held), *type.record(sent));
        } else if (type.kind == FieldType::MAP) {
            Maps(path, type, held, sent);
        } else if (type.element) {
            Lists(path, type, held, sent);
        } else if (path.ends_with(".ExpireTime") && IsWithinASecond(type, held, sent)) {
            // each side has read its own clock
        } else if (type.kind <= FieldType::TEXT && ValueText(type, held) != ValueText(type, sent)) {
            Differs(path, ValueText(type, held), ValueText(type, sent));
        }
    }

    void Lists(const std::string& path, const FieldType& type, void* held, void* sent) {
        size_t count = type.count(held);
        if (count != type.count(sent))
            return Differs(path, std::to_string(count) + " entries", std::to_string(type.count(sent)));
        for (size_t i = 0; i < count; ++i)
            Fields(path + "[" + std::to_string(i) + "]", *type.element, type.at(held, i), type.at(sent, i));
    }

    void Maps(const std::string& path, const FieldType& type, void* held, void* sent) {
        std::map<std::string, std::pair<void*, void*>> entries;
        type.walk(held,
                  [&](const void* key, void* value) { entries[ValueText(*type.key, key)].first = value; });
        type.walk(sent,
                  [&](const void* key, void* value) { entries[ValueText(*type.key, key)].second = value; });
        for (auto& [key, both] : entries) {
            auto [inHeld, inSent] = both;
            if (inHeld && inSent)
                Fields(path + "[" + key + "]", *type.element, inHeld, inSent);
            else if (!HoldsNothing(*type.element, inHeld ? inHeld : inSent))
                Differs(path + "[" + key + "]", inHeld ? "one" : "none", inSent ? "one" : "none");
        }
    }

    void Differs(const std::string& path, const std::string& held, const std::string& sent) {
        std::string difference = path + ": held " + held + ", sent " + sent;
        for (std::string pattern : MAY_DIFFER)
            if (fnmatch((pattern + "*").c_str(), difference.c_str(), 0) == 0) return;
        differences.push_back(difference);
    }
};

}  // namespace

HeldRecords CopyLoginRecords() {
    HeldRecords copies;
#define COPY_NESTED(Type, name, place) copies[#name] = CopyDeep(*UserData::place);
#define COPY(Type, name) COPY_NESTED(Type, name, name)
    LOGIN_RECORDS(COPY, COPY_NESTED)
#undef COPY
#undef COPY_NESTED
    return copies;
}

std::vector<std::string> LoginDifferences(const HeldRecords& held, const HeldRecords& sent) {
    Comparison comparison;
    for (auto& [name, record] : held) comparison.Records(name, *record, *sent.at(name));
    return comparison.differences;
}
