#pragma once

/// Opens the next of the popups that greet the player after the login, if he stays at home.
void NextEvent();
