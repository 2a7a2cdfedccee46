#pragma once
#include <list>

#include "sandbox/server/Answer.h"
#include "state/item/InventoryData.h"
#include "tests/battle/flow/BattleTest.h"

/// Battles whose lobby, server and result screen the test plays itself.
class ModeTest : public BattleTest {
protected:
    ModeTest();

    /// From now on the server answers that request so.
    void Answering(PacketProtocol::ECLIENTINTER request, Answer::Shape shape,
                   const std::function<void(InPacket& request, OutPacket& reply)>& answer);
    /// Empty scenes take the place of these, and keep what they are opened with.
    static void StandIn(std::initializer_list<std::string> scenes);
    /// A scene counts as the topmost already while it is loaded.
    static bool IsReady(const std::string& scene) {
        return SSSceneManager::GetTopSceneName() == scene && SSSceneManager::IsSceneActive(scene) &&
               SSSceneManager::GetController(scene) && !SSSceneManager::CheckSceneWaitKey();
    }
    /// Waits until that stand-in is on top.
    List Given(const std::string& scene);
    static void CloseTop() { SSSceneManager::CheckSceneClose(SSSceneManager::GetTopSceneName()); }

    /// Loads the stage that is chosen, and leaves the team as it stands.
    void Begin(bool isAuto = true);
    static Ptr<ListInventoryDatas> Items(std::initializer_list<std::pair<int, int>> amounts);

private:
    std::list<Answer> m_answers;
};
