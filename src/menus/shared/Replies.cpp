/*
 * Spreads server replies to the components that registered for their id. A single function,
 * TellListeners, joins the event bus on the first Add, and Add and KeepWhileCovered maintain the
 * shared list that it reads. An active owner is called at once; one that is covered and marked as
 * kept gets its call through a coroutine started on it.
 */
#include "menus/shared/Replies.h"

#include "engine/base/Static.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSController.h"
#include "menus/shared/Covered.h"

namespace Replies {

namespace {

struct Listener {
    Ref<Component> owner;
    PacketProtocol::EINTERCLIENT id;
    std::string operation;
    Call call;
    bool isKept = false;  // while another screen covers the owner
};
Static<std::vector<Listener>> s_listeners;

bool IsCovered(const Component& owner) {
    auto scene = owner.GetObject().FindAbove<SSController>();
    return scene && scene->IsOpenShow && !scene->GetObject().ActiveInScene();
}

// The parameters are taken by value, since a coroutine can outlive the references that
// TellListeners was given.
Routine TellLater(Call call, int nResult, List listParams) {
    call(nResult, listParams);
    co_return;
}

void TellListeners(PacketProtocol::EINTERCLIENT id, int nResult, const List& listParams) {
    // The matches are copied first: a call may itself reach Add, which erases from and appends to
    // the list.
    std::vector<Listener> told;
    for (const Listener& listener : *s_listeners)
        if (listener.id == id) told.push_back(listener);
    for (const Listener& listener : told)
        if (listener.owner && listener.owner->IsActive())
            listener.owner->Guard("OnReply", [&] { listener.call(nResult, listParams); });
        else if (listener.owner && listener.isKept && IsCovered(*listener.owner))
            listener.owner->StartLasting(TellLater(listener.call, nResult, listParams));
}

}  // namespace

void Add(Component& owner, const Ids& ids, const std::string& operation, const Call& call) {
    static Ptr<Counted> s_joined;  // the bus has other listeners after a `RemoveAll`
    if (auto& bus = UtilEventManager::checkPacketResponse; s_joined.Get() != bus.Added().Get()) {
        s_joined = bus.Added();
        bus.Add(&TellListeners);
    }
    for (auto id : ids) {
        // A repeated registration replaces its predecessor, so one reply does not call twice.
        // Entries whose owner is gone are dropped on the way.
        std::erase_if(*s_listeners, [&](const Listener& other) {
            return !other.owner ||
                   (other.owner.Get() == &owner && other.id == id && other.operation == operation);
        });
        s_listeners->push_back({&owner, id, operation, call});
    }
}

}  // namespace Replies

// Marks entries that exist already, so it has to come after the registration of these ids.
void KeepWhileCovered(Component& owner, const Replies::Ids& ids) {
    for (Replies::Listener& listener : *Replies::s_listeners)
        if (listener.owner.Get() == &owner && std::ranges::count(ids, listener.id) > 0)
            listener.isKept = true;
}
