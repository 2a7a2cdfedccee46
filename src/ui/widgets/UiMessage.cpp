/*
 * Looks up the message for each listed key and writes it into its label, once on creation and
 * again with each change of language. An entry without a key is passed over, so its label keeps
 * its text.
 */
#include "ui/widgets/UiMessage.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"

using st_UiText = UiMessage::st_UiText;
DESCRIBE(st_UiText, uiText, stringKey, strParameter)
COMPONENT(UiMessage, Component) FIELDS(listText);

void UiMessage::OnCreate() {
    RefreshMessage();
    // For good: while it is hidden the language may change, too.
    UtilEventManager::changeLanguage.Add(this, &UiMessage::HandleEventManagerChangeLanguage);
}

void UiMessage::HandleEventManagerChangeLanguage(const std::string&, const List&) {
    RefreshMessage();
}

// Reads the list afresh, so whoever changes a key or a parameter in it calls this afterwards.
void UiMessage::RefreshMessage() {
    for (auto& entry : listText)
        if (!entry.stringKey.empty())
            UtilFunction::SetUI_Text(entry.uiText,
                                     ResManagerMessage::GetMsg(entry.stringKey, {entry.strParameter}));
}
