#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
class SlotItemCard;
struct ItemShowData;
struct RequestMissionResultData;

/// What one party has brought home: alone in its popup, or as a row among others. Its template of a hero says
/// whether the experience is shown (a `ResultHeroDeck`) or only who went (a `SlotHeroCard`).
class SlotRequestResultCard : public Component {
public:
    void SetCardData(const Ptr<RequestMissionResultData>& result);  // and hides itself
    void UpdateUI();                                                // and shows itself
    bool GetBigSuccess() const;
    void RewardItemUpdate();  // a rune may have been sold

protected:
    Ref<Object> m_Heroes, m_HeroCell;
    Ref<Label> _ResultText, _RequestText;
    Ref<SlotItemCard> m_BigReward, m_NormalReward;
    Ref<Object> fxEffect, Disable, m_Glory;  // the big reward was won, or missed
    Ref<Image> SpecialTag, m_Cloth;

private:
    void DrawHeroes();
    void DrawRewards();
    int RuneSerial() const;  // 0: none was won
    void OnClickItem(const Ptr<ItemShowData>& shown);
    bool OnCheckSellItemInfo(const Ptr<ItemShowData>& shown) const;

    Ptr<RequestMissionResultData> requestData;
};

/// What the keeper of the board calls out.
void CheerRequestResult(bool isBigSuccess);
