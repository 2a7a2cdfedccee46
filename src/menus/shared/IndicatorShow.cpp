#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Card.h"
#include "menus/shared/Indicators.h"
#include "state/account/IndicatorType.h"

/// The red dot on a button behind which something waits: the kit's `Indicator`. It looks again when it is
/// shown, when `hitCheckIndicator` names its kind, and, if it is told to, every few seconds.
class IndicatorShow : public Card {
public:
    void OnCreate() override {
        m_type = Indicators::KindOf(indicatorType);
        if (m_type == eIndicatorType::None) Log::Warning("There is no red dot of the kind " + indicatorType);
    }
    void OnEnable() override {
        MarkDue();
        Listen(UtilEventManager::checkIndicator, &IndicatorShow::HandleEventManagerCheckIndicator);
    }
    void OnUpdate() override {
        if (!isRealTimeUpdate) return;
        m_deltaTime += Clock::Delta();
        if (m_deltaTime <= m_RealTimeUpdateCheckTime) return;
        m_deltaTime = 0;
        MarkDue();
    }

protected:
    void Draw() override {
        using UtilFunction::SetUI_ActiveSelf;
        std::optional<bool> isOn = Indicators::IsOn(m_type);
        if (!isOn) return;
        SetUI_ActiveSelf(rectPoint, *isOn);
        if (m_type == eIndicatorType::HeroCount)
            SetUI_ActiveSelf(SubRectPoint,
                             SubRectPoint && !*isOn && Indicators::CheckShow_HeroLatent_Quest());
        if (m_type != eIndicatorType::RiftCount) return;
        SetUI_ActiveSelf(SubRectPoint, Indicators::HasSpecialDungeonTicket());
        SetUI_ActiveSelf(ThirdRectPoint, Indicators::HasRiftWithAlarm());
    }

    std::string indicatorType;
    Ref<Object> rectPoint;
    Ref<Object> SubRectPoint, ThirdRectPoint;  // only rifts have all three, and heroes the second
    bool isRealTimeUpdate = false;
    float m_RealTimeUpdateCheckTime = 3;
    bool m_bcheckForciblyUpdate = false;  // it looks again whatever kind is named

private:
    void HandleEventManagerCheckIndicator(int kind, const List&) {
        using namespace eIndicatorType;
        bool isPost = m_type == Home_MailCount && (kind == InvenCount || kind == MailCount);
        if (kind == None || kind == m_type || isPost || m_bcheckForciblyUpdate) MarkDue();
    }

    int m_type = eIndicatorType::None;
    float m_deltaTime = 0;
};

COMPONENT(IndicatorShow, Card)
FIELDS(indicatorType, rectPoint, SubRectPoint, ThirdRectPoint, isRealTimeUpdate, m_RealTimeUpdateCheckTime,
       m_bcheckForciblyUpdate);
