#pragma once
#include "engine/objects/Object.h"

class Label;
namespace StructResource {
struct stDataGameUI_SceneMenu;
}

/// One balance in the top bar; the name of its object says which. A currency counts to its new value in
/// steps. Tickets stand beside their maximum, over the time until the next one.
class TopMenu : public Component {
public:
    struct Kind;

    /// Shows or hides it, as the screen's row asks.
    void ShowFor(const StructResource::stDataGameUI_SceneMenu& row);

    void OnEnable() override;
    void OnUpdate() override;

protected:
    Ref<Object> Icon;
    Ref<Label> Amount;
    Ref<Object> m_remainPanel;
    Ref<Label> m_remainText;

private:
    const Kind& GetKind();
    void CountTo(int value);
    void DrawMoney();
    void DrawTickets();

    const Kind* m_kind = nullptr;
    int nValue = 0, m_target = 0;  // what it shows, and what it counts to
    int nAdd = 0, m_stepsLeft = 0;
    double m_nextStep = 0;  // real time
};
