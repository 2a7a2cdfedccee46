/*
 * Lays out a chip for each kind of ability, lights the present one, bars the one that is taken and
 * answers the caller with the kind that is tapped.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/runes/RuneListFilter.h"

/// Answers with a `RuneAbility`. Opened with List{the present one, one that cannot be had or 0}.
class ZiVuriPopup_RuneFilter_Detail : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        int present = Param(data, 0, 0), taken = Param(data, 1, 0);
        // One more than COUNT, because kind 0 has a chip too.
        Cells::Show(m_Group, m_Chip, RuneAbility::COUNT + 1, [&](Object& chip, int kind) {
            Ref<Button> button = chip.Get<Button>();
            chip.FindPath("SelectImage")->SetActive(kind == present);
            UtilFunction::SetUI_ButtonText(button, RuneAbility::Caption(kind));
            UtilFunction::SetUI_SetImage(chip.FindPath("Mark")->Get<Image>(), RuneAbility::Mark(kind));
            // Kind 0 needs its own test: taken is also 0 when nothing is barred, and would
            // otherwise lock it.
            UtilFunction::SetUI_ButtonInteractable(button, kind == 0 || kind != taken);
            // The tap comes after this loop is over, so kind is captured by value.
            button->click.Add(Safe([this, kind] { Answer(kind); }));
        });
    }

protected:
    Ref<Object> m_Group, m_Chip;
};

COMPONENT(ZiVuriPopup_RuneFilter_Detail, MenuScene) FIELDS(m_Group, m_Chip) NEEDS(m_Group, m_Chip);
