#pragma once
#include "menus/shared/Card.h"
#include "menus/social/records/PlayerRecords.h"
#include "state/hero/HeroShowData.h"

class Image;
class Label;
class SlotHeroCard;

/// The best in one dungeon, tower or raid, with the heroes who did it: the kit's `SlotBestRecordCard`.
class SlotBestRecordCard : public Card {
public:
    void SetCardData(const BestRecord& best);

protected:
    void Draw() override;

    Ref<Label> TitleText, RecordText, GradeText;
    Ref<Image> GradeImage, BGImage;
    std::vector<Ref<SlotHeroCard>> lSlotHeroCard;
    std::vector<Ref<Label>> lSlotBossRaidScore;  // one for each card

private:
    void DrawDeck();

    BestRecord m_best;
};

/// A record names only the kinds of its heroes; empty for an unknown one.
Ptr<HeroShowData> HeroOfRecord(int heroID, AreaModeType mode);
