#pragma once
#include <functional>
#include <initializer_list>
#include <string>

#include "engine/objects/Component.h"

namespace PacketProtocol {
enum class EINTERCLIENT : int;
}  // namespace PacketProtocol

/// How screens, pages and cells hear of replies, after these have changed the player's state:
///
///     void ZiVuriScreen_Mail::OnCreate() {
///         MenuScene::OnCreate();
///         OnReply(this, {IC_MailDelete, IC_MailTakeGift}, &MenuScene::Redraw);
///         OnSuccess(this, IC_MailWrite, &ZiVuriScreen_Mail::ShowSent);
///     }
///
/// The operation takes nothing, `(int nResult)` or `(int nResult, const List& listParams)`. It is called only
/// while its component is shown. Saying the same again changes nothing, so `OnEnable` may say it, too.
namespace Replies {

struct Ids : std::vector<PacketProtocol::EINTERCLIENT> {
    Ids(PacketProtocol::EINTERCLIENT id) : vector{id} {}
    Ids(std::initializer_list<PacketProtocol::EINTERCLIENT> ids) : vector(ids) {}
};
using Call = std::function<void(int nResult, const List& listParams)>;

/// `operation` tells the calls of one owner apart.
void Add(Component& owner, const Ids& ids, const std::string& operation, const Call& call);

template <class X, class Operation>
void Bind(X* owner, const Ids& ids, Operation operation, bool hearsRefusals) {
    std::string name(reinterpret_cast<const char*>(&operation), sizeof operation);
    Add(*owner, ids, name, [=](int nResult, [[maybe_unused]] const List& listParams) {
        if (nResult != 0 && !hearsRefusals) return;
        if constexpr (requires { (owner->*operation)(); })
            (owner->*operation)();
        else if constexpr (requires { (owner->*operation)(nResult); })
            (owner->*operation)(nResult);
        else
            (owner->*operation)(nResult, listParams);
    });
}

}  // namespace Replies

/// Whatever its result.
template <class X, class Operation>
void OnReply(X* owner, const Replies::Ids& ids, Operation operation) {
    Replies::Bind(owner, ids, operation, true);
}

/// Only when its result is 0.
template <class X, class Operation>
void OnSuccess(X* owner, const Replies::Ids& ids, Operation operation) {
    Replies::Bind(owner, ids, operation, false);
}
