/*
 * Hands a tab's text to the WidgetsPage above it, so a tab must stand below one.
 */
#include "tools/WidgetsTab.h"

#include "engine/objects/ComponentClass.h"
#include "tools/WidgetsPage.h"

COMPONENT(WidgetsTab, Component);

void WidgetsTab::Say(std::string_view text) {
    GetObject().FindAbove<WidgetsPage>()->Say(text);
}
