/*
 * Keeps one overlay for each name in a shared map. `Make` looks there first, then builds from the
 * template, sorts the result into a layer, gives it the font and stores it. `Find` and `Hide` work
 * on what is there and create nothing.
 */
#include "framework/overlays/Overlay.h"

#include <map>

#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/AppState.h"
#include "framework/elements/LanguageFonts.h"
#include "framework/overlays/GameUI_Notice.h"

COMPONENT(Overlay, Component);

static Static<std::map<std::string, Ref<Overlay>>> s_overlays;

Ref<Overlay> Overlay::Find(const std::string& name) {
    // Uses `find`, as `[]` would add an empty entry for each name that is asked for.
    auto found = s_overlays->find(name);
    return found == s_overlays->end() ? Ref<Overlay>() : found->second;
}

Ref<Overlay> Overlay::Make(const std::string& name) {
    if (Ref<Overlay> there = Find(name)) return there;
    // This can come back into `Make`: a new notice makes its own overlays at once, perhaps the
    // very one wanted here.
    Ref<GameUI_Notice> notice = GameUI_Notice::Instance();
    if (!notice || UtilFunction::isShuttingDown()) return {};
    if (Ref<Overlay> there = Find(name)) return there;  // the notice has made it just now

    Ref<Object> made = Templates::Make("Prefabs/" + name, notice->screenNotice);
    Ref<Overlay> overlay = made ? made->Get<Overlay>() : Ref<Overlay>();
    if (!overlay) return {};
    // Which layer it belongs to is known only from the component, so it is made among the notices
    // first and then moved.
    if (overlay->IsFullView()) made->SetParent(notice->screenFullView);
    UtilFunction::ChangeTextFont(made);
    (*s_overlays)[name] = overlay;
    // Each new notice is put in after the touch effect, which therefore has to move to the end
    // again.
    if (Ref<Overlay> touches = Find("UITouchEffect")) touches->GetObject().SetLast();  // over all notices
    return overlay;
}

void Overlay::Hide(const std::string& name) {
    if (Ref<Overlay> there = Find(name)) there->HideAtOnce();
}
