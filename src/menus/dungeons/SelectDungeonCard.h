#pragma once
#include <functional>

#include "data/stage/AreaModeType.h"
#include "engine/base/Record.h"
#include "menus/shared/Card.h"
#include "state/stage/RiftDungeonData.h"

class Image;
class Label;

struct SelectDungeonCardShowData : Record {
    int nDifficulty = 0;  // a row of the difficulties; for a dungeon also its area
    bool bLock = false;   // set by the card: the stage that opens it was not cleared
    bool bCheck = false;
    bool bStatsPopup = false;
    bool isUpdateSlot = false;  // asks its card to draw anew
    Ptr<RiftDungeonData> sRiftDungeonData;
    std::function<void(const Ptr<SelectDungeonCardShowData>&)> slotClickHandler;
    std::function<void()> redrawStartButtonHandler;  // the chosen special dungeon has opened or closed
};

/// A dungeon, a rift or a difficulty to choose, with the time for which it is open: the kit's
/// `SelectDungeonCard`.
class SelectDungeonCard : public Card {
public:
    using SelectDungeonCardShowData = ::SelectDungeonCardShowData;

    void SetCardData(const Ptr<SelectDungeonCardShowData>& data);
    void OnUpdate() override;

    Ptr<SelectDungeonCardShowData> itemShowData;

protected:
    void Draw() override;
    void OnClickSlotCard();

    Ref<Image> m_picture, ElementIcon;
    Ref<Label> ModeName, FinderName, remainTime;
    Ref<Object> selectBG, eventPanel, ClosePanel, GuildIcon, SpecialDungeonIcon;

private:
    struct Hours {
        bool isOpen = true;
        std::string text;
    };
    Hours HoursNow() const;
    void DrawHours(const Hours& hours);

    AreaModeType m_eAreaMode = AreaModeType::Explore;
    bool m_wasOpen = true;
};
