#pragma once

/// What keeps a unit alive that should have fallen.
enum class _tagREVIVE_MAGIC_TYPE { NONE, BUFF, PASSIVE };
