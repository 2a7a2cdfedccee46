#pragma once
#include <map>
#include <set>

#include "engine/base/Ptr.h"
#include "framework/sdk/LPUtils.h"

/// The publisher's SDK, as far as the client sees it: methods that are called by name, and answers that come
/// later as "key|method|param". This one stands in for it: every device is a member, and what a phone would
/// do is left to `Device`.
class LPFacade : public Counted {
public:
    using Arguments = std::vector<LPValue>;

    /// Throws when there is no such method, or when the arguments do not fit.
    virtual LPValue Call(const std::string& method, const Arguments& arguments);

    std::vector<std::string> answers;  // the bridge takes them in its next frame
    bool isReachable = true;           // else all that needs the platform's servers times out

private:
    void Answer(const LPValue& key, const char* method, const std::string& param);
    std::string Member(const std::string& who) const;

    std::map<std::string, bool> m_consents;
    std::set<std::string> m_permissions;
    std::string m_pushGroup;
};
