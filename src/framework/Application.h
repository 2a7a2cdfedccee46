#pragma once

/// The end of the client, and its beginning anew.
namespace UtilFunction {

/// Goes with the client from its start: remembers on time what is to be stored, and counts its pauses.
void WatchApplication();
int nPauseCount();  // how often it came back

void AppQuit();

/// Begins anew: from the first scene, with everything made again, or from the login screen.
void GameReStart(bool isStartInrto = true);
/// Forgets what screens have left for each other; the player's state does it.
void ForgetScreenChoices();

}  // namespace UtilFunction
