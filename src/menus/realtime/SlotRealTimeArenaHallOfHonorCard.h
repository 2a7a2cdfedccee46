#pragma once
#include "menus/shared/Card.h"
#include "state/social/RankingData.h"

class Image;
class Label;

/// A season in the hall of honor: its number and dates, and its best three.
class SlotRealTimeArenaHallOfHonorCard : public Card {
public:
    struct SlotShowData {
        int nSeason = 0;
        Ptr<RankingDatas> rankingDatas;  // the best first
        RankType rankType = RankType::RealTimeArena;
    };
    void SetCardData(const SlotShowData& data);

protected:
    void Draw() override;
    void OnClick_InfoButton(int index);

    Ref<Label> season, seasonTime;
    std::vector<Ref<Label>> userName, guildName, pointText;  // of each place
    std::vector<Ref<Image>> heroIcon, guildMark;
    std::vector<Ref<Object>> m_emptySeats;

private:
    Ptr<RankingData> Holder(size_t place) const;  // empty when nobody has it
    void DrawPlace(size_t place);

    SlotShowData slotShowData;
};
