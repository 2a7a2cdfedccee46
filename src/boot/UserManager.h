#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

/// A queue of what is to be loaded from the web or saved there for the player. The game server keeps all of
/// that now, so nothing is queued.
class UserManager : public Component {
public:
    enum enumLoadStep { LoadData_Start, LoadData_Step1, LoadData_End, SaveData_Start, SaveData_Step1 };
    enum enumRequestType {
        NoRequest = -1,
        Account,
        UserInfo,
        StatusData,
        MailBoxData,
        OfflineData,
        SupportTime,
        LogData
    };
    struct stLoadRequest_Base {
        enumLoadStep nLoad_Step = LoadData_Start;
        enumRequestType requestType = NoRequest;
        std::function<std::string()> funcSaveUserData;
    };

    static Ref<UserManager> Instance();  // made at first use; stays for the whole run
    static std::string Base64Encoding(std::string_view text);
    static std::string Base64Decoding(std::string_view text);  // empty when it is no Base64

    void Start_LoadData();

    std::vector<stLoadRequest_Base> listLoadRequest;
    bool IsStartLoading = false, IsWebLoading = false;
    int stepWebLoading = 0;
};
