/*
 * Lists the quests of the awakening event and adds an icon and a coloured count to those that ask
 * for a material. A button opens the popup with the list of awakening resources.
 */
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/QuestStatus.h"

/// A day's gifts, and rewards for the materials of awakening that are found today.
class ZiVuriPopup_Event_Awakening : public EventPage {
protected:
    void MakeList() override {
        EventQuests::Show(
            m_QuestCard, EventQuests::Of(EventBlocks::AWAKENING), [](auto& cell, auto& quest, auto& texts) {
                auto& row = quest->excelData;
                // A quest whose value0 matches no item row gets no icon, and its value text is not
                // replaced.
                auto material = FindRowOf<DataItem_Item>(row.value0);
                UtilFunction::SetUI_ImageEnabled(
                    cell.IconImage, material ? ResManager::GetResSprite(material->excelData.icon) : nullptr);
                // The progress is not capped here, so 250 found of 200 reads 250/200, with the
                // first number coloured.
                if (material)
                    texts.value =
                        Format("<color=#ffe47f>{0:#,0}</color>/{1:#,0}", ProgressOf(*quest), row.require);
            });
    }

    void OnButtonAwakenResource() { SSSceneManager::PopUp("ZiVuriPopup_AwakenResourceList"); }

    Ref<SlotQuestEventCard> m_QuestCard;
};

COMPONENT(ZiVuriPopup_Event_Awakening, EventPage)
FIELDS(m_QuestCard) HANDLERS(OnButtonAwakenResource) NEEDS(m_QuestCard);
