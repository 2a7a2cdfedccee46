#pragma once
#include <string>

#include "engine/base/Record.h"
#include "engine/objects/Ref.h"

class Image;
class Label;
struct HeroData;
struct HeroShowData;

// What all screens that show another player need.

bool IsChatBlocked(int csn);

/// The name and the small emblem, or that there is no guild.
void ShowGuildOfPlayer(const Ref<Label>& name, const Ref<Image>& emblem, int guildSN,
                       const std::string& guildName, int emblemType);

/// For a card of a profile: without lock and mission, which concern only its owner. Empty for no hero.
Ptr<HeroShowData> HeroOnShow(const Ptr<HeroData>& hero);
void OnClickHeroHandler(const Ptr<HeroShowData>& showData);
