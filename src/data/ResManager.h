#pragma once
#include <string_view>

#include "engine/objects/Component.h"

class AnimatorController;
class Sprite;

/// Gives what screens and battles name: pictures, templates, animators, maps. Names ignore upper and lower
/// case; a missing thing is empty and gives a line in the log, an empty name does not.
///
/// Its object carries what lives as long as the client: all tables. The start-up loads it with the scene
/// ZiVuriLoadTable.
class ResManager : public Component {
public:
    static Ptr<Sprite> GetResSprite(std::string_view name);
    /// Asleep: `UtilFunction::AddChild` makes copies. A figure's name stands for an object that shows it.
    static Ref<Object> GetResPrefab(std::string_view name);
    static Ptr<AnimatorController> GetResAnimator(std::string_view name);
    static std::string GetResFont(std::string_view name);  // the family, as labels take it
    /// The packed map of a stage, valid until bundles change.
    static std::string_view GetResStageText(std::string_view name);

    static const Ref<ResManager>& Instance();  // empty before it was loaded
    /// Whether all tables are there, and how far that is, from 0 to 1.
    static bool IsLoadObject() { return LoadProgress() == 1; }
    static float LoadProgress();

    void OnCreate() override;
};
