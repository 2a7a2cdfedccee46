#include "boot/Play.h"

#include <cstdio>

#include "boot/Content.h"
#include "engine/draw/Window.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Object.h"
#include "engine/screen/Screens.h"
#include "engine/sound/Sounds.h"
#include "framework/SSSceneManager.h"

int Play() {
    Window window;
    if (!window.Open({})) {
        std::fputs("'./run --gallery DIR' needs no display: it writes a picture of every scene.\n", stderr);
        return 1;
    }
    if (!Content::Open()) return 1;
    Screens::Start(&window);
    Sounds::OpenDevice();
    Object::Make("ZiVuriManager")->Add<SSSceneManager>();
    SSSceneManager::Screen("WidgetsPage");
    while (!Screens::IsQuitAsked()) Frame::Run();
    Lifecycle::EndAll();
    Sounds::CloseDevice();
    return 0;
}
