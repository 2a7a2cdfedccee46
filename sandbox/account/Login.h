#pragma once

class Account;

/// Where the reply to the login sends the client for all further requests.
void SetDirectPort(int port);

/// Days and weeks begin as in the region of the last login. For a process that has no client to choose one.
void TakeRegionOf(const Account& player);
