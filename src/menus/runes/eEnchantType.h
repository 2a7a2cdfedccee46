#pragma once

/// Where the rune is that ZiVuriPopup_Rune_Level is opened for; its serial, or its slot, follows.
enum class eEnchantType { None, ItemInven, ItemHero };
