/*
 * Lets a row of HUD elements grow by cloning and be reused, and connects an element's touches to
 * callbacks through a `UIItemCallback` on the same object.
 */
#include "battle/hud/UIObject.h"

#include "battle/terrain/BoardGameUI.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"

COMPONENT(UIItemCallback, Component);
COMPONENT(UIObject, Component) FIELDS(imgIcon, label);

// Needs a first element to copy. From a row of one, a count of 3 adds copies numbered 2 and 3; a
// smaller count later only hides the surplus.
void UIObject::ShowRow(std::vector<Ref<UIObject>>& row, size_t count, std::string_view name) {
    while (row.size() < count) {
        std::string numbered = Format("{0}{1}", name, static_cast<int>(row.size()) + 1);
        row.push_back(BoardGameUI::Clone(row.front()->GetObject(), numbered, 0, 0, 0)->Get<UIObject>());
    }
    for (size_t place = 0; place < row.size(); place++) row[place]->SetActive(place < count);
}

void UIObject::SetCallback(Callback enter, Callback exit, Callback down, Callback up) {
    // A second call replaces the callbacks and adds no second component.
    UIItemCallback& item = *GetObject().GetOrAdd<UIItemCallback>();
    item.enterCB = std::move(enter);
    item.exitCB = std::move(exit);
    item.downCB = std::move(down);
    item.upCB = std::move(up);
}

void UIObject::SetActive(bool flag) {
    GetObject().SetActive(flag);
}
