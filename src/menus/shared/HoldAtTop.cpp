#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/scenes/SSController.h"

/// On a scroll view: whenever its scene opens, it begins at its top, or at its left. It stays where it is
/// when the scene only comes back from under another. The lists of the kit have it.
class HoldAtTop : public Component {
public:
    void OnEnable() override {
        Ref<SSController> scene = GetObject().FindAbove<SSController>();
        if (!scene || scene->IsOpenShow) return;
        ScrollView& view = *GetObject().Get<ScrollView>();
        if (view.IsVertical()) view.SetPosition(1, 1);
        if (view.IsHorizontal()) view.SetPosition(0, 0);
    }
};

COMPONENT(HoldAtTop, Component);
