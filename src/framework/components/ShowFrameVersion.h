#pragma once
#include "engine/objects/Component.h"

class Label;

/// For developers: frames in a second, the version, and a line of status. The frames are seen while logs are
/// on.
class ShowFrameVersion : public Component {
public:
    /// The speed that the scene has set for the game; another one holds at once.
    float ShowTimeScale() const { return _ftimescale; }
    void SetShowTimeScale(float scale);
    void SetStatusText(const std::string& text);

    void OnStart() override;
    void OnUpdate() override;

protected:
    Ref<Object> versionPanel;
    Ref<Label> FrameText, VersionText, StatusText;
    bool isShowFps = false, isVersionText = false;
    float _ftimescale = 1;

private:
    double timeA = 0;  // real time when the count began
    int fps = 0;
};
