#pragma once
#include <functional>

#include "engine/base/Record.h"

/// A function among the values that a scene is opened with. A screen makes its own with `Safe(…)`.
///
///     PopUp("ZiVuriPopup_SelectHero", List{title, text, heroes, CallbackOf<int>(OnChosen)});
///     m_onChosen = values[3].As<Ptr<CallbackValue<int>>>()->call;
template <class... Args>
struct CallbackValue : Record {
    std::function<void(Args...)> call;
};

template <class... Args, class F>
Ptr<CallbackValue<Args...>> CallbackOf(F call) {
    auto value = New<CallbackValue<Args...>>();
    value->call = std::move(call);
    return value;
}
