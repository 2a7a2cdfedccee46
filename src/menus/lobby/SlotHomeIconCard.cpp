/*
 * Draws a shop row as a home screen button with title, icon and remaining time. SetData stores the
 * row's number and end and marks the card due; Draw then fills in the title and icon, while
 * OnUpdate keeps the time label current by itself. The row for buffs is a special case, in its
 * look as well as in where a tap leads.
 */
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/shop/DataItem_shop.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Card.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"

using namespace UtilFunction;

/// A row of the shop as a button of the home screen: it leads to the row's event, or to the list of buffs.
class SlotHomeIconCard : public Card {
public:
    void SetData(int nShopID, int nExpireTime) {
        m_nShopID = nShopID;
        m_nExpireTime = nExpireTime;
        MarkDue();
    }
    // Marks the card due again, since the number of active buffs can change while it is hidden.
    void OnEnable() override { MarkDue(); }
    void OnUpdate() override {
        constexpr int TWO_DAYS = 48 * AN_HOUR;
        // A row without an end counts as exactly two days, which the test below no longer shows.
        // With three hours left, 10,800 is under 172,800 and the label appears.
        int seconds = m_nExpireTime > 0 ? GetRemainTime(m_nExpireTime) : TWO_DAYS;
        SetUI_ActiveSelf(m_RemainTimeText, seconds < TWO_DAYS);
        if (seconds < TWO_DAYS) SetUI_Text(m_RemainTimeText, GetRemainTimeNumberShortStr(seconds));
    }

protected:
    static constexpr int BUFFS = 3;

    void Draw() override {
        if (auto shop = FindRowOf<DataItem_shop>(m_nShopID)) {
            auto& row = shop->excelData;
            SetUI_Text(m_TitleText, row.home_short_text.empty() ? row.name : row.home_short_text);
            if (!row.home_icon_name.empty())
                SetUI_ImageEnabled(m_Icon, ResManager::GetResSprite(row.home_icon_name));
        }
        // The tint and the effect belong to the buffs alone: grey and without effect while no buff
        // is active.
        if (m_nShopID != BUFFS) return;
        bool isAnyOn = UserData::lGMEventDatas->GetEventBuffCount() > 0;
        m_Icon->SetColor(isAnyOn ? Color() : Color{0.5f, 0.5f, 0.5f, 1});
        SetUI_ActiveSelf(m_Effect, isAnyOn);
    }
    void OnButton() {
        // The buffs are handled before the row is looked up, so their button needs no shortcut
        // code. Any other row without a code above 0 ignores the tap.
        if (m_nShopID == BUFFS) return SSSceneManager::PopUp("ZiVuriPopup_BuffEvent");
        auto shop = FindRowOf<DataItem_shop>(m_nShopID);
        if (shop && shop->excelData.home_icon_shortcut_code > 0)
            SSSceneManager::PopUp("ZiVuriPopup_EventNotice",
                                  List{shop->excelData.home_icon_shortcut_code, false});
    }

    Ref<Image> m_Icon;
    Ref<Object> m_Effect;
    Ref<Label> m_TitleText, m_RemainTimeText;
    int m_nShopID = 0;
    int m_nExpireTime = 0;  // GMT seconds; 0: it lasts
};

COMPONENT(SlotHomeIconCard, Card)
FIELDS(m_Icon, m_Effect, m_TitleText, m_RemainTimeText, m_nShopID, m_nExpireTime)
HANDLERS(OnButton) NEEDS(m_Icon);
