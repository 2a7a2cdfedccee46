/*
 * Subscribes guild screens and tab pages to the guild event each time they are enabled; a page
 * also marks itself due at once, so its first drawing needs no reply.
 */
#include "menus/guild/GuildScene.h"

#include "engine/objects/ComponentClass.h"
#include "net/wire/PacketProtocol.h"

COMPONENT(GuildScene, MenuScene);
COMPONENT(GuildPage, Card);

void GuildScene::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkEventGuild, &GuildScene::HandleManagerCheckEventGuild);
}

void GuildPage::OnEnable() {
    Listen(UtilEventManager::checkEventGuild, &GuildPage::HandleManagerCheckEventGuild);
    MarkDue();
}
