/*
 * Fills a column with one card for each choice and reports the key of a tapped one. The selection
 * isn't stored here: the caller passes the chosen key to Show and must call it again to move the
 * mark.
 */
#include "menus/raid/RaidChoices.h"

#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;

class RaidChoiceCard : public Component {
public:
    void Show(const RaidChoices::Choice& choice, bool isChosen, std::function<void()> tapped) {
        SetUI_Text(ModeName, choice.name);
        SetUI_ImageEnabled(buttonImage, ResManager::GetResSprite(choice.picture));
        SetUI_ActiveSelf(selectBG, isChosen);
        // The chosen card gets no callback, so tapping it again does nothing.
        m_tapped = isChosen ? nullptr : std::move(tapped);
    }

protected:
    void OnClickSlotCard() {
        if (m_tapped) m_tapped();
    }

    Ref<Label> ModeName;
    Ref<Image> buttonImage;
    Ref<Object> selectBG;

private:
    std::function<void()> m_tapped;
};

COMPONENT(RaidChoiceCard, Component) FIELDS(ModeName, buttonImage, selectBG) HANDLERS(OnClickSlotCard);
COMPONENT(RaidChoices, Component) FIELDS(m_column, m_template) NEEDS(m_column, m_template);

void RaidChoices::Show(const std::vector<Choice>& choices, int chosenKey,
                       const std::function<void(int)>& chosen) {
    ShowCells(m_column, m_template, choices, [=](RaidChoiceCard& card, const Choice& choice) {
        // The callback outlives this call, so it holds its own copies of the handler and the key
        // rather than references to the list.
        card.Show(choice, choice.key == chosenKey, [chosen, key = choice.key] { chosen(key); });
    });
}
