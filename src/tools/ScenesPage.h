#pragma once
#include "framework/scenes/SSController.h"

class Label;

/// For trying out how screens open, cover each other, close and come back. Its scenes open one another.
class ScenesPage : public SSController {
public:
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    void OnKeyBack() override;

protected:
    void OnButton_Add();
    void OnButton_Replace();
    void OnButton_PopUp(const std::string& scene);
    void OnButton_Both();
    void OnButton_Load();
    void OnButton_Result();
    void OnButton_Wait();
    void OnButton_Back();
    void OnButton_First();

    Ref<Label> m_State;   // what is open now, the top first
    Ref<Label> m_Answer;  // of the last popup
};
