/*
 * Turns pointer callbacks into log lines: `Trace` puts the component's log name before the word.
 */
#include "battle/terrain/InGameMouseButton.h"

#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"

COMPONENT(InGameMouseButton, Component);

void InGameMouseButton::Trace(const std::string& what) const {
    UtilFunction::Log(UtilFunction::LogComponentName(this) + ": " + what);
}
