/*
 * Raises heroes by a star at the cost of others and takes in the promotion missions that the reply
 * brings along. The handler stores the promoted heroes, counts each for quests, deletes the
 * materials, and then replaces and greets the missions.
 */
#include "net/requests/hero/HeroPromotion.h"

#include "framework/UtilEventManager.h"
#include "framework/device/Attribution.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/hero/Awakening.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/PopupData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

void SendPacket_HeroGradeUp(const std::vector<int>& heroes, const std::vector<int>& materials) {
    SendRequest(CI_GradeUpHeroes, NumberList(heroes), NumberList(materials));
}

void GreetPromotionMissions(const PromotionMissionDatas& missions) {
    constexpr int DAYS_OF_GIFTS = 5;
    for (auto& mission : missions.Datas)
        if (mission->LoginCount <= DAYS_OF_GIFTS && mission->ExpireTime >= UtilFunction::GetNowGmTimeSecond())
            m_lAfterLoginPopupDatas->SetData(
                New<PopupData>("ZiVuriPopup_PromotionMission", List{mission, true}));
}

static void CountPromotion(const HeroData& hero) {
    using enum _tagQUESTCATEGORY;
    AddQuestValueData(HERO_GRADEUP_STARGRADE, hero.StarGrade);
    // Fetched after the line above has counted this hero, so a Count of 1 is taken as the first
    // hero with full stars. Without an entry no event is sent.
    auto sixes = UserData::dOnceQuestValueDatas->GetData(
        GetQuestValueKey(static_cast<int>(HERO_GRADEUP_STARGRADE), 0, HeroData::MAX_STARS, 0, 0));
    if (hero.StarGrade == HeroData::MAX_STARS && sixes && sixes->Count == 1)
        SendAttributionEvent("af_First6starHero");
    if (IsEventHero(hero.HSN)) SetQuestValueData(SELECTHERO_GRADEUP, 0, 0, 0, hero.StarGrade);
}

static void OnResponseGradeUpHeroes(InPacket& iPacket) {
    int nResult = ReadResult(iPacket);
    if (nResult == 0) {
        TakeCost(iPacket);
        auto promoted = TakeHeroes(iPacket);
        // Counts heroes, not requests: three promoted together add 3.
        AddQuestValueData(_tagQUESTCATEGORY::HERO_GRADEUP_TOTAL, 0, 0, 0, promoted->Datas.Count());
        for (auto& [hsn, hero] : promoted->Datas) {
            UtilEventManager::hitCheckHero(hsn);
            CountPromotion(*hero);
            AnnounceLatentAbilities(*hero);
        }
        // The serials follow the promoted heroes in the packet, and the missions follow the
        // serials, so these reads can't change places.
        UserData::dHeroDatas->DeleteData(Read<NumberList>(iPacket)->Datas);
        auto missions = Read<PromotionMissionDatas>(iPacket);
        UserData::lPromotionMissionData->SetDatas(*missions);
        GreetPromotionMissions(*missions);
        // Waits until the promoted heroes are stored and the materials gone, because it counts
        // what the store holds.
        SetHeroLevelQuest();
    }
    Announce(IC_GradeUpHeroes, nResult);
}

static const PacketFamily s_heroPromotion([] {
    AddPacketHandler(IC_GradeUpHeroes, OnResponseGradeUpHeroes);
});

}  // namespace NetworkManager
