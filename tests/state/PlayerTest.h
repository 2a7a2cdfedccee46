#pragma once
#include "engine/base/Record.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "state/event/GMEventData.h"
#include "tests/data/TableFiles.h"
#include "tests/framework/ScenesUnderTest.h"

/// A player whose state, tables and clock a test sets by hand. Tables have no rows until it gives some; a
/// text shows as its number. The region is "gl", whose days are GMT days.
class PlayerTest : public ScenesUnderTest {
protected:
    using Bytes = std::vector<uint8_t>;
    static constexpr int HOUR = 3600, DAY = 24 * HOUR, WEEK = 7 * DAY;
    static constexpr int MONDAY = 1'799'020'800;  // 2027-01-04 00:00, where the clock stands at first

    PlayerTest();

    void Table(const std::string& name, std::string_view json);
    void Quests(std::string_view json) { Table("DataQuest_Achievement", json); }
    void Tune(const std::map<std::string, double>& values);  // the others stay; at first all are 0
    static void SetNow(int time);

    /// An event of the operators that runs from a day before MONDAY for a year.
    static Ptr<GMEventData> Schedule(int type, std::array<int, 4> values = {});
    static void Clear(int stage, int stars = 3);
    static void Finish(int quest);  // one that is done once
    static void Give(int item, int amount);
    static int CountOf(std::string_view key);  // by the counters that never begin anew

    /// The bytes of these: ints, bytes, texts, records.
    template <class... T>
    static Bytes Fields(const T&... fields) {
        OutPacket packet(0);
        (Put(packet, fields), ...);
        return {packet.GetOutputSegment().begin(), packet.GetOutputSegment().end()};
    }
    /// A record from exactly these bytes.
    template <class T>
    static Ptr<T> Decoded(const Bytes& bytes) {
        InPacket packet(bytes);
        Ptr<T> record = New<T>();
        record->DecodeData(packet);
        EXPECT_EQ(Fields(record), bytes) << "it is written otherwise than it was read";
        return record;
    }

private:
    static void Put(OutPacket& packet, int number) { packet.Encode4(number); }
    static void Put(OutPacket& packet, uint8_t byte) { packet.Encode1(byte); }
    static void Put(OutPacket& packet, const char* text) { packet.EncodeStr(text); }
    static void Put(OutPacket& packet, const Bytes& bytes) { packet.EncodeBuffer(bytes); }
    static void Put(OutPacket& packet, const Record& record) { record.EncodeData(packet); }
    template <class T>
    static void Put(OutPacket& packet, const Ptr<T>& record) {
        record->EncodeData(packet);
    }

    TableFiles m_files;
    std::map<std::string, Ref<TableBase>> m_tables;
    std::map<std::string, double> m_tuning;
};
