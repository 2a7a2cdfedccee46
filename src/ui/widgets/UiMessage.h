#pragma once
#include <string>
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Component.h"

class Label;

/// Fills texts of a scene by the keys of their messages, also when the player changes the language. A text
/// that needs no parameter and no such change simply names its key: `text="System_Ok"`.
class UiMessage : public Component {
public:
    struct st_UiText : Record {
        Ref<Label> uiText;
        std::string stringKey;
        std::string strParameter;
    };
    std::vector<st_UiText> listText;

    void RefreshMessage();

    void OnCreate() override;

protected:
    void HandleEventManagerChangeLanguage(const std::string& strLanguage, const List& listParams);
};
