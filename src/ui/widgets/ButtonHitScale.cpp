/*
 * Hands the scale to the object's button once, on creation; the button does the shrinking. Without
 * a button there is only a warning.
 */
#include "ui/widgets/ButtonHitScale.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/Logging.h"

COMPONENT(ButtonHitScale, Component) FIELDS(scaleDown);

void ButtonHitScale::OnCreate() {
    if (Ref<Button> button = GetObject().Get<Button>())
        button->ShowHeldByScale(scaleDown);
    else
        UtilFunction::LogWarning("*** Error ButtonHitScale");
}
