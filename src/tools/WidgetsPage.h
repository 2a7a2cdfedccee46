#pragma once
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSController.h"

class Label;

/// Where a developer tries by hand what all screens use; a `WidgetsTab` stands behind each of its tabs. From
/// here he also comes to the other pages of this kind.
class WidgetsPage : public SSController {
public:
    void Say(std::string_view text);  // what something answered

    void OnEnable() override;
    void OnKeyBack() override;

protected:
    void OnPage(const std::string& scene);
    void OnServer();
    void OnBeginAnew();
    void OnReply(PacketProtocol::EINTERCLIENT packet, int nResult, const List& listParams);

    Ref<Label> m_Answer;
};
