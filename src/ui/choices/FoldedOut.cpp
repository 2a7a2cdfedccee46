/*
 * Remembers one folded-out panel at a time; opening another drops the earlier `foldIn` uncalled.
 */
#include "ui/choices/FoldedOut.h"

#include "engine/base/Static.h"

namespace {

struct Fold {
    Ref<Object> panel;
    std::function<void()> foldIn;
};
Static<Fold> s_fold;

}  // namespace

void FoldedOut::Open(Ref<Object> panel, std::function<void()> foldIn) {
    *s_fold = {panel, std::move(foldIn)};
}

bool FoldedOut::Close() {
    if (!s_fold->panel || !s_fold->panel->ActiveInScene()) return false;
    // Emptied before the call, so `foldIn` may itself open something new.
    std::exchange(*s_fold, {}).foldIn();
    return true;
}
