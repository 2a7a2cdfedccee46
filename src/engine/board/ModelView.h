#pragma once
#include <string>

#include "engine/board/BoardCamera.h"
#include "engine/screen/RawImage.h"

/// Shows a template of the board inside a screen: a hero in a list, a boss beside its name. It draws into a
/// picture of its own; hiding the element lets go of the model and of the picture.
class ModelView : public RawImage {
public:
    void OnEnable() override;
    void OnLateUpdate() override;
    void OnDisable() override;

    /// Shows this template from now on, also after a hiding; an empty name shows nothing.
    void Show(std::string_view modelTemplate);
    const std::string& Template() const { return m_Template; }
    /// The copy that it shows; empty while it is hidden.
    Ref<Object> Model() const { return m_model; }
    Ref<BoardCamera> Camera() const { return m_camera; }

protected:
    void Draw(Look& look) override;

    std::string m_Template;
    glm::vec3 m_Shift{0};   // of the model, to bring it into the picture
    float m_Height = 2.5f;  // units of the board from the lower to the upper edge

private:
    void Make();
    void Release();

    Ref<Object> m_board, m_model;
    Ref<BoardCamera> m_camera;
};
