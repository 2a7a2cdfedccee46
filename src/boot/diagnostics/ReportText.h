#pragma once
#include <string>

/// What an error report says of the client, the device and the time.
struct ReportText {
    static ReportText Of(const std::string& strLogName, const std::string& iniPath,
                         const std::string& checkName);
    static std::string WhoPlays();
    static std::string WhereItStands();  // the scene, and in a battle its stage

    std::string subject, body;
};
