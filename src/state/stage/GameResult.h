/*
 * Numbers how a battle can end; no result has the number 2.
 */
#pragma once

enum class _tagGAME_RESULT_TYPE { LOSE = 0, WIN = 1, DRAW = 3 };
