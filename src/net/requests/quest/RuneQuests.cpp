/*
 * Turns the runes that heroes wear into quest counters, in two ways. AddRuneQuestValueData raises
 * counters directly for one hero, while the two update functions fill a RuneReport, send it as one
 * packet and leave the stored counters alone until the reply comes. Sets are counted over the
 * stored heroes, grades over the heroes passed in, so the store must already hold the new runes.
 */
#include "net/requests/quest/RuneQuests.h"

#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/QuestStore.h"
#include "util/quest/Deeds.h"
#include "util/quest/QuestRules.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

namespace {

/// The counters to send: those of unfinished quests that have reached what they ask for.
class RuneReport {
public:
    /// `withProgress`: a kind of set is told even before there are enough of it.
    void AddSets(bool withProgress) {
        // Two heroes wearing sets 5, 5 and 5, 7 give a total of 4, with 3 for set 5 and 1 for set
        // 7.
        OrderedMap<int, int> bySet;
        int total = 0;
        for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
            for (auto& set : hero->listRuneSet) {
                ++bySet[set->excelData.set_index];
                ++total;
            }
        Add({_tagQUESTCATEGORY::RUNE_SET_EQUIP}, total);
        for (auto [set, count] : bySet)
            Add({_tagQUESTCATEGORY::RUNE_SET_EQUIP_SETID, set}, count, withProgress);
    }

    // Grades go without progress, so a counter is left out while this hero's count is below what
    // the quest requires.
    void AddGrades(const HeroData& hero) {
        using enum _tagQUESTCATEGORY;
        Add({RUNE_EQUIP_STARGRADE3}, CountRunes(hero, 3));
        Add({RUNE_EQUIP_STARGRADE4}, CountRunes(hero, 4));
        Add({RUNE_EQUIP_STARGRADE5}, CountRunes(hero, 5));
        Add({RUNE_EQUIP_STARGRADE6}, CountRunes(hero, 6));
    }

    void Send() const {
        if (m_counters.Datas.Count() == 0) return;
        SendRequest(CI_SendQuestData, m_counters);
    }

private:
    void Add(const QuestDeed& deed, int count, bool withProgress = false) {
        // With 4 required and 3 counted, the quest is reported if withProgress is true and left
        // out otherwise. A quest that has an entry in dOnceQuestDatas is skipped either way.
        for (auto& quest : QuestRules::Match(ThisPlayer(), deed)) {
            if (UserData::dOnceQuestDatas->GetData(quest->excelData.index)) continue;
            if (withProgress || count >= quest->excelData.require)
                m_counters.SetData(quest->sValueKey, count);
        }
    }

    QuestValueDatas m_counters;
};

}  // namespace

void AddRuneQuestValueData(const HeroData& sHeroData) {
    for (auto [category, runes] : WornRuneCounts(sHeroData)) AddQuestValueData(category, 0, 0, 0, runes);
}

void UpdateRuneEquipQuest(const HeroData& sHeroData) {
    RuneReport report;
    report.AddSets(true);
    report.AddGrades(sHeroData);
    report.Send();
}

void UpdateRuneEquipQuest_HeroList(const HeroDatas& dHeroDatas) {
    RuneReport report;
    report.AddSets(false);
    for (auto& [serial, hero] : dHeroDatas.Datas) report.AddGrades(*hero);
    report.Send();
}

static void OnResponseSendQuestData(InPacket& iPacket) {
    if (iPacket.Decode4() != 0) return;  // the player did not ask; the next change of runes tries again
    auto stored = Read<QuestValueDatas>(iPacket);
    // The reply carries the counts themselves, not differences to add.
    for (auto& [key, counter] : stored->Datas) UserData::dOnceQuestValueDatas->SetData(key, counter->Count);
}

static const PacketFamily s_runeQuests([] { AddPacketHandler(IC_SendQuestData, OnResponseSendQuestData); });

}  // namespace NetworkManager
