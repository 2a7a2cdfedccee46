#pragma once
#include <string>

/// An account's name and password, for servers that ask for them. They stay in memory, and out of all logs.
class AuthenInfo {
public:
    void SetAuthenInfo(std::string sID, std::string sPWD) {
        m_sAccountName = std::move(sID);
        m_sAccountPWD = std::move(sPWD);
    }

protected:
    std::string m_sAccountName, m_sAccountPWD;
};
