#pragma once

/// What input a battle takes. Units act only in `Play`.
enum class GamePlayStutas { Arrange, Play, Info = 10, NoTouch };

/// How far a round is prepared. Reports count only when it is `Complete`.
enum class GameReadyStatus { None, Arrange, Complete };
