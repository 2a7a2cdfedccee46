/*
 * Moves items from their screen onto the dark of the overlay and back. ItemOrder_Start leaves a
 * placeholder with the item's anchors, sibling place and layout wishes, SubItemPosition copies
 * scale, size and position from it to the item, and ItemOrder_Stop puts the item back by it. The
 * three share isLifted and before_posRect, so they must be given the same TutorialItemOrder.
 */
#include "menus/tutorial/engine/Lifting.h"

#include "engine/screen/controls/Button.h"
#include "engine/screen/layout/LayoutElement.h"
#include "engine/screen/layout/LayoutPart.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/RectTransformExtensions.h"

static void PlaceLike(Object& object, const Object& model) {
    object.SetAnchors(model.GetAnchors());
    object.SetScale(model.Scale());
    object.SetRotation(model.Rotation());
    object.SetSiblingPlace(model.SiblingPlace());
}

/// Of an element that wishes nothing a layout decides alone: a wish in its name would move its neighbours.
static void WishLike(LayoutElement& wish, Object& model) {
    // Axis 0 is the width, 1 the height. Without a wish, minimum and preferred size stay unset on
    // that axis, while the flexible share is copied either way.
    LayoutSize across = LayoutPart::Measure(model, 0), upright = LayoutPart::Measure(model, 1);
    if (across.isWish) {
        wish.SetMinWidth(across.min);
        wish.SetPreferredWidth(across.preferred);
    }
    if (upright.isWish) {
        wish.SetMinHeight(upright.min);
        wish.SetPreferredHeight(upright.preferred);
    }
    wish.SetFlexibleWidth(across.flexible);
    wish.SetFlexibleHeight(upright.flexible);
    if (Ref<LayoutElement> own = model.Get<LayoutElement>()) wish.SetIgnored(own->IsIgnored());
}

void Lifting::ItemOrder_Start(TutorialItemOrder& exObj, Object& dark, const Ref<Object>& prefab_posRect) {
    Ref<Object> item = exObj.before_trans;
    if (!item) return;
    // isLifted stays false here, so the other two functions leave this item alone.
    if (UtilFunction::FindParentByName(item, dark.Parent()->Name())) return;  // lifted with another

    Ref<Object> place = prefab_posRect ? UtilFunction::AddChild(item->Parent(), prefab_posRect)
                                       : Object::Make("", item->Parent());
    place->SetName("tutorial_posRect_" + item->Name());
    place->SetActive(true);
    PlaceLike(*place, *item);
    WishLike(*place->GetOrAdd<LayoutElement>(), *item);
    exObj.before_posRect = place;
    exObj.isLifted = true;

    for (auto& button : item->FindAllIn<Button>()) button->TakeAllTaps(true);

    // Pivot and size are read before the parent changes, as stretching anchors would take their
    // size from the new one.
    Anchors free{.pivot = item->GetAnchors().pivot, .size = item->Size()};
    item->SetParent(&dark, true);
    item->SetAnchors(free);
    SubItemPosition(exObj);
}

void Lifting::ItemOrder_Stop(TutorialItemOrder& exObj) {
    // Both fields are cleared at once, so a second call does nothing.
    Ref<Object> item = exObj.before_trans, place = std::exchange(exObj.before_posRect, nullptr);
    if (!std::exchange(exObj.isLifted, false)) return;
    if (item)
        for (auto& button : item->FindAllIn<Button>()) button->TakeAllTaps(false);
    // ActiveSelf, not ActiveInScene: an item whose screen is merely hidden still goes back.
    if (item && place && place->ActiveSelf()) {
        item->SetParent(place->Parent());
        PlaceLike(*item, *place);
    } else if (item) {
        item->SetActive(false);
        item->Destroy();
    }
    // Comes last, because the steps above still read the parent and anchors from it.
    if (place) place->DestroyNow();
}

bool Lifting::SubItemPosition(TutorialItemOrder& exObj) {
    constexpr float NOTICED = 0.001f;  // what rests is not written, and so not drawn anew
    // An item that was not lifted counts as being in place.
    if (!exObj.isLifted) return true;
    Ref<Object> item = exObj.before_trans, place = exObj.before_posRect;
    if (!item || !place || !place->ActiveInScene()) return false;
    if (glm::distance(item->WorldScale(), place->WorldScale()) > NOTICED)
        RectTransformExtensions::SetGlobalScale(*item, place->WorldScale());
    if (glm::distance(item->Size(), place->Size()) > NOTICED) item->SetSize(place->Size());
    if (glm::distance(item->WorldPosition(), place->WorldPosition()) > NOTICED)
        item->SetWorldPosition(place->WorldPosition());
    return true;
}
