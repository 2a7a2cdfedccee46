#pragma once

/// The end of the client, and its beginning anew.
namespace UtilFunction {

/// Called once at the start. From then on `Settings::Save` runs whenever the client pauses or quits.
void WatchApplication();
int nPauseCount();  // how often the player has left the client and come back

void AppQuit();

/// Begins the game anew. With `isStartInrto` at its very first scene, and all managers are made again; else
/// at the login screen.
void GameReStart(bool isStartInrto = true);
/// Forgets what one screen has left for another, such as the chosen stage. Defined in `state/`.
void ForgetScreenChoices();

}  // namespace UtilFunction
