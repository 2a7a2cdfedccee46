#pragma once
#include <string>

#include "engine/objects/Component.h"

/// Base of what lies above all screens, once for the whole run: toast, tooltip, waiters, tutorial … It is
/// made from the template "Prefabs/" + its name when somebody first asks for it:
///
///     class UIToastMsg : public Overlay {
///     public:
///         static Ref<UIToastMsg> Instance() { return One<UIToastMsg>("UIToastMsg"); }
class Overlay : public Component {
public:
    /// The one of that name; empty without a template of it, and once the client quits.
    static Ref<Overlay> Make(const std::string& name);
    /// The one that is there already, or empty.
    static Ref<Overlay> Find(const std::string& name);
    /// Hides what that one shows, if it is there: for overlays of later rooms.
    static void Hide(const std::string& name);

    /// In the layer over everything, tutorial and touches included; else among the notices.
    virtual bool IsFullView() const { return false; }
    virtual void HideAtOnce() {}

protected:
    template <class T>
    static Ref<T> One(const std::string& name) {
        return Make(name).template As<T>();
    }
    template <class T>
    static Ref<T> Existing(const std::string& name) {
        return Find(name).template As<T>();
    }
};
