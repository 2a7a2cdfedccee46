#pragma once
#include <functional>
#include <string>

#include "engine/objects/Component.h"

// Messages and questions in the generic popup. It closes by itself and is answered once. When `owner` is gone
// by then, nothing is called, so handlers may capture `this`; without an owner they are always called.
//
//     Ask(this, GetMsg(REALLY_LEAVE), [this] { NetworkManager::SendPacket_GuildLeave(); });

void Tell(const std::string& text);
/// `ok` also follows the back key.
void Tell(Component* owner, const std::string& text, std::function<void()> ok);
/// The back key says no.
void Ask(Component* owner, const std::string& text, std::function<void()> yes, std::function<void()> no = {});
/// Where a no gives something up: only the buttons answer, and neither the back key nor a touch beside them.
void AskToDecide(Component* owner, const std::string& text, std::function<void()> yes,
                 std::function<void()> no);

/// What a help button opens: the popup for long texts, with the texts of these numbers.
void Explain(int title, int text);
