#pragma once
#include <functional>

#include "data/hero/DataHero_SkillBase.h"
#include "data/stage/AreaModeType.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"

class SlotHeroCard;
class Sprite;
struct GuildPVPHeroData;

/// What a hero's card shows: a copy of the hero, and how this place wants it drawn. For a hero that nobody
/// owns, fill an empty one and call `FindBaseData`.
struct HeroShowData : HeroData {
    using CustomHeroData = std::function<void(const Ptr<HeroShowData>&)>;

    HeroShowData();
    explicit HeroShowData(const Ptr<HeroData>& newData);
    explicit HeroShowData(const Ptr<HeroShowData>& newData);
    ~HeroShowData() override;
    /// One that nobody owns, with the stars that it is born with and without a level.
    static Ptr<HeroShowData> OfKind(int heroID);

    // Kept for the screen; the card does not read them.
    int slotSeqNo = -1;
    int CSN = 0;
    int nCardCustomValue = 0;
    Ptr<HeroUnitData> sHeroUnitData;  // the enemy that it was made from
    Ptr<HeroAccountStat> sHeroAccountStat = New<HeroAccountStat>();

    Ref<SlotHeroCard> slotHeroCard;  // the card that last took it
    bool isUpdateSlot = true;        // asks that card to draw anew

    AreaModeType eAreaModeType = AreaModeType::AwakenDungeon;  // decides whether a leader skill counts
    bool bDrawExpGague = false;                                // even without experience
    bool bMaxLevelDrawLevel = true;                            // "Max60", not "MAX"
    bool isRedDot = false, isYellowDot = false;
    bool isEventIcon = false;
    int markerValue = 0;  // 1: hot, 2: new, 3: event
    bool isRareFX = false;
    bool isPassDisable = false;  // takes taps even when it is drawn disabled
    bool useDisableSelectImg = false;
    bool isBossRaidEnemy = false;
    int typeHeroTower = 0;                   // above 0: a tower of a guild war
    Ptr<GuildPVPHeroData> guildPvpHeroData;  // its health in a guild war
    std::string strSkillDesc;                // empty: that of heroSkillLevelBase
    CustomHeroData customHeroData;           // the screen's last word in every FindBaseData

    // By FindBaseData.
    bool isFindBaseData = false;
    int nSkillFairy = 0;                                          // a `Fairy`
    Ptr<const DataHero_SkillBase::groupData> heroSkillLevelBase;  // its first skill, at the hero's level

    void SetShowData(const Ptr<HeroData>& newData);
    void SetShowData(const Ptr<HeroShowData>& newData);  // with how it is drawn, but not the dots
    void FindBaseData() override;
    Ptr<HeroData> CloneImpl() const override { return new HeroShowData(*this); }

    Ptr<Sprite> GetStarGrade() const;  // the picture of its stars, or empty

private:
    HeroShowData(const HeroShowData&);
};
