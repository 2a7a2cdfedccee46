#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "util/quest/RequestRules.h"

class Animator;
class Countdown;
class Image;
class Label;
class SlotItemCard;

/// What a request promises: its big reward, and the one that is certain. A cell without an item is hidden.
void ShowRequestRewards(const RequestMissionData& request, SlotItemCard& big, SlotItemCard& normal);
/// The land to which it leads. The image keeps its size.
void ShowRequestLand(const RequestMissionData& request, const Ref<Image>& image);

/// One slot of the board of requests: an offer, a party that is out, or one that is back.
class SlotRequestCard : public Component {
public:
    using State = RequestRules::State;

    /// `isRefresh`: a request that has just replaced another one makes its entrance. Without a request that
    /// the table knows the card is hidden.
    void SetCardData(const Ptr<RequestMissionData>& data, bool isLock, bool isRefresh);
    bool IsPossibleToRefresh() const;
    bool IsReadyToCollect() const { return !m_isLock && m_nType == State::FINISHED; }

    Ptr<RequestMissionData> m_RequestData;
    State m_nType = State::NONE;
    bool m_isLock = false;
    std::function<void(SlotRequestCard&)> m_ClickHandler;
    std::function<void()> m_ResetHandler;  // its party has just come back

protected:
    void OnButton();

    Ref<SlotItemCard> m_BigReward, m_NormalReward;
    Ref<Image> ElementBG, SlotBG, LabelBG, m_Land;
    Ref<Label> LvText, RequestText, StatusText, LockText;
    Ref<Countdown> RemainTimeText, EmergencyRemainTimeText;
    Ref<Object> EmergencyPanel, LockPanel, RefreshPanel, EndAnim, SelectImage;
    Ref<Animator> SlotAnim;

private:
    void UpdateCardData(bool isNew);
    void DrawState();
    void DrawUrgency();
    void DrawAnim(State before, bool isNew);
    void OnPartyBack();
};
