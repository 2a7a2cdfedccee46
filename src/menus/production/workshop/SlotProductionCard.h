#pragma once
#include <functional>

#include "engine/objects/Component.h"

class Image;
class Label;

/// A recipe in the workshop's list.
class SlotProductionCard : public Component {
public:
    void SetCardData(int nProductionIndex, bool isChosen);

    std::function<void()> chosen;

protected:
    void OnClick() { std::function{chosen}(); }  // a copy: the list is drawn anew

    Ref<Label> m_name, m_sub_name, m_periodLimit;
    Ref<Image> m_icon;
    Ref<Object> m_whenChosen;
};

/// The tab of a category of recipes.
class SlotProductionCategoryCard : public Component {
public:
    void SetUI(int nProductionCategory, bool isChosen);

    std::function<void()> chosen;

protected:
    void OnClick() { chosen(); }

    Ref<Label> m_name;
    Ref<Image> m_icon;
    Ref<Object> m_whenChosen, m_reddot;
};
