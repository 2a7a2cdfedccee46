#pragma once
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

struct LastGuildPVPAttackResultData;
struct QuestKeyCount;

enum class _tagDUNGEON_TYPE { Rift, Speacial };  // the tabs of the dungeon list

namespace PreLocalStatus {

/// What menus remember while they are closed. Reached as members of `g_SelectStageInfo`.
struct MenuMemories : Counted {
    MenuMemories();
    ~MenuMemories() override;

    // The world map and its lists.
    int nAreaIndex = 0;
    int nAreaRootIndex = 0;                         // 30000 for all rifts, 40000 for the awakening dungeons …
    int nStatsStageIndex = 0, nStatsAreaIndex = 0;  // whose winning teams are shown
    bool bLastWorldMapUp = false;                   // it stood in its upper half
    int nWorldMapSoundBGMSkip = 0;                  // not 0: the next time it starts no music
    _tagDUNGEON_TYPE m_RiftDungeonCurrentTabMenu = _tagDUNGEON_TYPE::Rift;

    // What the last victory has opened, until it was celebrated.
    int Open_Clear_All_Stage_AreaId = 0, Open_Clear_All_Stage_Star = 0;
    int Open_Next_AreaID = 0;
    int Open_Area_Mode = 0;      // a root area
    int Open_Contents_Mode = 0;  // 1 to 8: the number of its effect

    // "1": the player was warned. Once in a run of the client is enough.
    std::string sLeaderSkillWarnning, sLowDeviceSpecBossRaidAniWarnning;

    bool bSelectHeroStateMessageMyLangaue = false;  // comments on heroes: only those in the player's language
    bool bMainQuestQuickClickMainPage = false;      // a main quest's button follows its shortcut
    Ptr<LastGuildPVPAttackResultData> sLastGuildPVPAttackResultData;

    // The player's own chat lines, counted against a flood. Times are GMT seconds.
    int nSendChatMessageCount = 0;
    int nSendLastChatMessageTime = 0;  // of the first line counted
    int nRequestChatFriend = 0;        // 1: somebody wants to be a friend

    // From here on all is stored for each character. Who changes a field stores it, under its key in
    // SettingKeys.h.

    int nSendChatBlockCoolTime = 0;  // until then the player may not write
    int nLastWorldMapModeStageIndex = 0;
    int nGetHeroPieceIndicate = 0;  // the summoning from pieces was visited
    int nLastGuildPVPMatchStartPopupKey = 0, nLastGuildPVPEndGamePopupKey = 0, nLastGuildPVPCrushPopupKey = 0;
    int nLastLabyrinthTicketPushKey = 0;  // day of the month of the last reminder
    std::vector<int> lGMEventIndicator;   // buffs that were seen

    // Quests that were announced as done.
    std::vector<int> lOnceQuestAlarmIndex, lDailyQuestAlarmIndex, lWeeklyQuestAlarmIndex;
    std::vector<std::string> lLatentAbilityQuestAlarmIndex;
    OrderedMap<int, Ptr<QuestKeyCount>> dChallengeMissionAlarm;  // by quest

    // What the player does only once. `Save…` stores the list, and is false when it held the number already.
    std::vector<int> lWriteUseHeromessage, lLikeUseHeromessage, lAccusationUseHeromessage, lReportHackUser;
    std::vector<int> lBossIntroSkipStageIndex, lBossPhaseSkipStageIndex;
    bool SaveUseHeroMessageWrite(int nHeroID);
    bool checkUseHeroMessageWrite(int nHeroID) const;
    bool SaveUseHeroMessageLike(int nSN);
    bool checkUseHeroMessageLike(int nSN) const;
    bool SaveUseHeroMessageAccusation(int nSN);
    bool checkUseHeroMessageAccusation(int nSN) const;
    bool SaveReportHackUser(int nCSN);
    bool checkReportHackUser(int nCSN) const;
    // A device with little memory skips these scenes in every stage.
    bool SaveBossIntroSkipStageIndex(int nStageIndex);
    bool checkBossIntroSkipStageIndex(int nStageIndex) const;
    bool SaveBossPhaseSkipStageIndex(int nStageIndex);
    bool checkBossPhaseSkipStageIndex(int nStageIndex) const;

    /// On a new day or week their quests can be announced again.
    void ForgetDailyQuestAlarms();
    void ForgetWeeklyQuestAlarms();

protected:
    void LoadMemories();
};

}  // namespace PreLocalStatus
