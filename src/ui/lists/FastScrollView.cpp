/*
 * Shows or hides the panel by the object's height on the screen, asked anew with each update.
 */
#include "ui/lists/FastScrollView.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"
#include "engine/screen/Screens.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(FastScrollView, Component) FIELDS(m_Panel);

void FastScrollView::Show() {
    float height = GetObject().WorldPosition().y / Screens::Size().y;
    // On a screen 1000 high, this shows it from above -200 up to 1200.
    UtilFunction::SetActiveObject(m_Panel, height > -0.2f && height <= 1.2f);
}
