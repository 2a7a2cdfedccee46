#pragma once

/// Opens the next of the popups that greet the player after the login.
void NextEvent();
