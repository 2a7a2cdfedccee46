#pragma once
#include "engine/objects/Component.h"

class Label;

/// Gives the `TextOnBoard` of its object the words of a label.
class CustomFontMeshGenerator : public Component {
public:
    void OnStart() override { FindObjects(); }
    void FindObjects();

protected:
    Ref<Label> FontText;  // may be empty
    int fontSize = 0;     // units of the board; below 1, those of the label
};
