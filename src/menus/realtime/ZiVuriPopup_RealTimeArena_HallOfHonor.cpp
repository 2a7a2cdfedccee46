/*
 * Turns the seasons it is opened with into cards of a list. OnSet keeps the seasons and the rank
 * type, and Draw makes the data of one card from each season. The type is handed on to the cards
 * and also picks the text for an empty list.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "menus/realtime/SlotRealTimeArenaHallOfHonorCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"

/// The best three of each past season, of the live arena or of the guild raid. It is opened with
/// `List{RealTimeArenaHallOfHonorData, RankType}`.
class ZiVuriPopup_RealTimeArena_HallOfHonor : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    Ref<CardList> tabScroll;

private:
    Ptr<RealTimeArenaHallOfHonorData> rankingData;
    RankType m_type = RankType::RealTimeArena;
};

COMPONENT(ZiVuriPopup_RealTimeArena_HallOfHonor, MenuScene) FIELDS(tabScroll) NEEDS(tabScroll);

void ZiVuriPopup_RealTimeArena_HallOfHonor::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The empty fallback keeps the pointer from being null, so Draw can go through the seasons
    // even when the popup is opened without data.
    rankingData = Param(data, 0, New<RealTimeArenaHallOfHonorData>());
    m_type = Param(data, 1, RankType::RealTimeArena);
}

void ZiVuriPopup_RealTimeArena_HallOfHonor::Draw() {
    constexpr int NO_SEASON_YET = 22157, NO_RAID_YET = 26027;
    using SeasonCard = SlotRealTimeArenaHallOfHonorCard;
    std::vector<SeasonCard::SlotShowData> seasons;
    // The cards stand in the order in which Datas is walked through; nothing is sorted here.
    for (auto& [season, best] : rankingData->Datas) seasons.push_back({season, best, m_type});
    tabScroll->SetEmptyText(
        ResManagerMessage::GetMsg(m_type == RankType::GuildRaid ? NO_RAID_YET : NO_SEASON_YET));
    tabScroll->Show<SeasonCard>(seasons, &SeasonCard::SetCardData);
}
