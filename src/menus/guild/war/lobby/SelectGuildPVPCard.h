/*
 * Declares the card of one fort: SetCardData takes the record that says whose fort it is, on which
 * side and at which place, and slotClickHandler takes the same kind of record.
 */
#pragma once
#include <functional>

#include "menus/shared/Card.h"
#include "state/guild/GuildPVPUserData.h"

class Image;
class Label;
class Slider;

// One made without values has no combatant, which its holder can test to learn that no fort is
// meant.
struct SelectGuildWorldShowData {
    Ptr<GuildPVPSimpleUserData> combatant;
    int warSlotType = 0;    // the side
    int warSlotNumber = 0;  // on the map, from 1
    bool isWarSlotRecoomend = false;
};

/// The fort of one who takes part, on the war's map.
class SelectGuildPVPCard : public Card {
public:
    void SetCardData(const SelectGuildWorldShowData& showData);
    void OnUpdate() override;

    std::function<void(const SelectGuildWorldShowData&)> slotClickHandler;

protected:
    void Draw() override;
    void OnClickSlotCard();

    Ref<Object> warSlotDead, warSlotLock, slotMeImg, recommendText, m_smoke;
    Ref<Image> warSlotImg, slotLevelImg, heroIcon, hpGaugeImage, warSlotName;
    Ref<Label> heroName, heroLv;
    Ref<Slider> powerSlider, hpSlider;

private:
    SelectGuildWorldShowData slotShowData;
};
