#pragma once
#include "engine/device/BundleStore.h"
#include "tests/TempFolder.h"
#include "tests/menus/LobbyTest.h"

class BundleWriter;

/// The game from its intro on, on a device that has seen the opening. The sandbox's web server has a folder
/// of its own here, which at first holds what lies beside the program.
class StartTest : public LobbyTest {
protected:
    StartTest();

    /// Begins anew, and runs up to the first thing that waits for the player.
    void Start();
    void AwaitPlayer();
    /// From the terms or from "Touch to start" to the home screen, as a guest.
    void Enter();

    std::string Notice();  // what the intro's popup says; empty when it is not shown
    bool IsAtLogin() { return IsShown("ZiVuriLoadData"); }

    /// Puts that file on the server, and into its version file.
    void Publish(const std::string& bundle, const std::string& bytes);
    void WriteOnServer(const std::string& file, const std::string& bytes);
    /// The bundle of the texts, in which "Loading_Caption" says that.
    static std::string TextsThatSay(const std::string& caption);
    static std::string BytesOf(const BundleWriter& writer);
    std::vector<std::string> Downloads() const;  // names of the bundles

    const TempFolder folder;
    std::vector<BundleVersion> published;
};
