#pragma once
#include "engine/objects/Component.h"

class Label;

/// For developers: frames in a second, the version, and a line of status. Seen while logs are on.
class ShowFrameVersion : public Component {
public:
    void SetStatusText(const std::string& text);

    void OnStart() override;
    void OnUpdate() override;

protected:
    Ref<Object> versionPanel;
    Ref<Label> FrameText, VersionText, StatusText;
    bool isVersionText = true;

private:
    double m_since = 0;
    int m_frames = 0;
};
