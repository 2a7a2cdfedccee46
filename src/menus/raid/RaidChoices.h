#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

class RaidChoiceCard;

/// A column of weekdays, bosses or enemies, each with its picture, of which one is chosen: the kit's
/// `RaidChoices`. Its scene keeps the choice, and shows it anew when it hears of another.
class RaidChoices : public Component {
public:
    struct Choice {
        int key = 0;
        std::string name, picture;
    };

    void Show(const std::vector<Choice>& choices, int chosenKey, const std::function<void(int key)>& chosen);

protected:
    Ref<Object> m_column;
    Ref<RaidChoiceCard> m_template;
};
