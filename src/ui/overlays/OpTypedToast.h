#pragma once
#include <functional>
#include <vector>

#include "framework/scenes/SSController.h"

class OpTypedToastControl;
struct OpTypedToastData;

/// A message as a scene of its own, for what must be tapped to go on: it closes by itself after 5 seconds.
/// For all others there is `UIToastMsg`.
///
///     SSSceneManager::PopUp("OpTypedToast", New<OpTypedToastMsg>(text, Safe([this](auto&) { … })));
class OpTypedToast : public SSController {
public:
    enum ToastType { TypedToastMsg, TypedToastImageMsg };
    using Callback = std::function<void(OpTypedToastData& data)>;

    void OnSet(const Value& data) override;
    static void CloseToast();

    OpTypedToastControl& ShowLayout(ToastType type);

protected:
    std::vector<Ref<OpTypedToastControl>> _ListToast;  // by ToastType
};
