/*
 * Answers events with 0 by default and reports each showing to the callback, if set.
 */
#include "ui/choices/TabPageBase.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TabPageBase, Component) FIELDS(tabPageType);

int TabPageBase::SetPage_Event(const std::string&, int) {
    return 0;
}

void TabPageBase::OnEnable() {
    if (callback_OnEnable) callback_OnEnable();
}
