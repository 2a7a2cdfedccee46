#pragma once
#include <string>
#include <vector>

#include "framework/motions/SSMotion.h"
#include "framework/scenes/SceneCompanion.h"

class Image;

/// Plays the motion with which a scene comes or goes, and holds the black cover under which screens change.
class SceneMotions : public SceneCompanion {
public:
    /// `isActive`: the scene is being shown, and hears `OnAnimEnded`. Without a motion it all happens inside
    /// this call.
    Routine IEPlayAnimation(std::string sn, bool isActive, AnimType animType);
    /// Out of sight, so that a scene that has just loaded is not seen before its motion begins.
    static void BringAnimationToVeryFar(Object& root);

    /// The scene is on top now: it was opened, or what stood on it has closed.
    void ShowAndBgmChangeOpen(const std::string& sceneName);
    void ShowAndBgmChangeClose(const std::string& sceneName);

    // The cover is up while anybody holds it, and opaque while two or more do.
    bool HasCover() const { return static_cast<bool>(m_SSMotionFadeShield); }
    void MakeCover();
    void AddMotionFade(const std::string& strSceneName);
    void RemoveMotionFade(const std::string& strSceneName);
    void ColorMotionFade(float timeAlpha);
    Routine StartMotionFade(std::string strSceneName, float mMaxTime);     // from black
    Routine StartMotionFadeOut(std::string strSceneName, float mMaxTime);  // to black

private:
    static Ref<SSMotion> MotionOf(Object& root);
    Routine Pause(float time, Ref<SSMotion> motion);

    Ref<Object> m_SSMotionFadeShield;
    Ref<Image> m_SSMotionFadeImage;
    std::vector<std::string> listMotionFade;
};
