#pragma once
#include "engine/objects/Component.h"

class Label;
struct RequestMissionData;

/// The classes or heroes that do better on a request.
class RequestBonusPanel : public Component {
public:
    void Show(const RequestMissionData& request);

protected:
    void OnButtonHeroDetailInfo();

    Ref<Label> bonusTypeText, bonusDescText;
    Ref<Object> bonusGroupPanel, bonusHelp, m_BonusSlot;

private:
    int m_requestID = 0;
};
