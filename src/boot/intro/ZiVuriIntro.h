#pragma once
#include "engine/objects/Component.h"

class ForceLandscape;
class IntroMusic;
class IntroNotice;
class IntroRegion;
class TitleLayer;

/// The first scene, also when the game begins anew. Behind the title it settles country and region, has the
/// content brought up to date, loads the tables, and gives way to the scene manager.
class ZiVuriIntro : public Component {
public:
    static Ref<ZiVuriIntro> Instance();
    /// `step` is the number of a status text; `subString` tells the support where a start has stopped.
    static void Indicator_StepText(int step, std::string_view subString = {});

    void OnCreate() override;
    void OnStart() override;

    /// Ends when the title has had its time to come in, and so many seconds more.
    Routine WaitIntroTime(float more = 0);

    bool CheckPermission();  // to list the device's accounts
    void GrantPermissions();

    Ref<TitleLayer> _gameloadingUI;
    Ref<IntroNotice> notice;
    Ref<IntroMusic> music;

protected:
    Ref<IntroRegion> popupRegionServer;
    Ref<ForceLandscape> forceLandscape;
    float waitTime_AniLoading = 4;

private:
    void InitVask();
    void CheckCountryCode();
    void ResponceCountryCode(const std::string& country);
    Routine Check_RegionServer();
    Routine updateLoad();
    Routine Patch();
    Routine LoadTables();

    float checkIntroTime = 0;   // on the LogTime clock
    Ref<Object> m_systemTexts;  // its own table of them, until the resource manager brings all tables
};
