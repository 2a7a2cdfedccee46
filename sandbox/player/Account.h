#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Record.h"
#include "net/wire/OutPacket.h"

/// The one player that the stand-in servers know: everything that outlives a connection, in parts. A part is
/// a described record that a feature declares for itself; only the fields that `DESCRIBE` names are kept.
///
///     struct Coupons : Record {
///         std::vector<std::string> used;
///     };
///     DESCRIBE(Coupons, used)
///
///     player.Part<Coupons>().used.push_back(code);
class Account {
public:
    /// A new one at its first use.
    template <class T>
    T& Part() {
        return static_cast<T&>(Writable(typeid(T)));
    }
    template <class T>
    const T& Part() const {
        return static_cast<const T&>(*Find(typeid(T)).record);
    }

    /// All or nothing: when `change` returns, the account is on the disk; when it throws, it is as before.
    void Change(const std::function<void()>& change);
    /// Makes every part new: the player has given up the account.
    void Clear();

    /// Takes what the file holds, and keeps the account there from now on. False when there is none, or a
    /// damaged one: that is set aside.
    bool Open(const std::string& file);

    /// The first part that the next start would bring otherwise, as it was changed through the `Part` that
    /// only reads. Empty when there is none, as it should be between two changes.
    std::string UnsavedPart() const;

    /// What the game server sends unasked, as soon as the client is there.
    std::vector<OutPacket> pushes;

private:
    struct Kept {
        Ptr<Record> record;  // empty until somebody asks for it
        std::string json;    // as it is on the disk; empty when the record may have changed since
        Ptr<Record> saved;   // a copy, as the last change left it, for `UnsavedPart`; empty likewise
    };
    Kept& Find(std::type_index type) const;
    Record& Writable(std::type_index type);
    void Touch(const std::string& name, Kept& part);
    void Undo();
    void Save();

    mutable std::map<std::string, Kept> m_parts;  // by the name of the record
    std::map<std::string, Kept> m_before;         // copies of those that the change under way has touched
    bool m_isChanging = false;
    std::string m_file;  // empty: it lives in memory only
};
