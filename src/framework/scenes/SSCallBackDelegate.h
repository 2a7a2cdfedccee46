#pragma once
#include <functional>

class SSController;

/// Told once when a scene opens or closes. Its opener reads the answer in `scene.m_paramRetData` there. Make
/// it with `Safe(…)`: the scene may outlive the opener.
using SSCallBackDelegate = std::function<void(SSController& scene)>;
