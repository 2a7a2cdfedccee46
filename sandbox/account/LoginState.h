#pragma once
#include "engine/base/Record.h"
#include "net/requests/account/LoginRecords.h"

class Account;

/// A feature's share of what the client is told at its login, and in part again with each refresh. It changes
/// nothing; what has to be made first is made `ON(CATCH_UP, …)`.
///
///     AT_LOGIN(Tower) {
///         login.sTowerStageData = player.Part<Tower>().stage;
///         login.sIndicatorData->MailCount = 1;   // or a field of a record that several fill
///     }
#define AT_LOGIN(Name)                                                                \
    static void AtLogin_##Name(const Account&, LoginState&);                          \
    static const bool s_atLogin_##Name = LoginState::AddShare(#Name, AtLogin_##Name); \
    static void AtLogin_##Name([[maybe_unused]] const Account& player, LoginState& login)

/// One record of the login: a new one, or a shallow copy of what a feature assigns.
template <class T>
class LoginSlot {
public:
    void operator=(const T& record) { m_record = new T(record); }
    void operator=(const Ptr<T>& record) { *this = *record; }
    T* operator->() { return &**this; }
    T& operator*() {
        if (!m_record) m_record = New<T>();
        return static_cast<T&>(*m_record);
    }

private:
    Ptr<Record> m_record;
};

/// The records have the names that they have in the client's `UserData`.
struct LoginState {
#define SLOT(Type, name, ...) LoginSlot<struct Type> name;
    LOGIN_RECORDS(SLOT, SLOT)
#undef SLOT
    LoginSlot<struct FriendData> ownMemberData;
    int m_isShowConsecutiveLoginEvent = 0;
    // Of the hard tower's last season; with no floor, neither the ranks nor its rewards are sent.
    int nPrevTowerHardFloor = 0, nPrevTowerHardRanking = 0, nPrewTowerHardRankingRatio = 0;

    /// Asks all features.
    explicit LoginState(const Account& player);
    static bool AddShare(const char* name, void (*share)(const Account& player, LoginState& login));
};
