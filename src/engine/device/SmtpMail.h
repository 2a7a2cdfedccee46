#pragma once
#include <functional>
#include <string>

/// One letter, sent through a server that takes it on port 587, over TLS with a checked certificate.
struct SmtpMail {
    std::string host, user, password;
    std::string from, to, subject, body;
    std::string attachment;  // a file; empty: none

    /// Blocks for up to 10 seconds. Empty when the server has accepted it, else what went wrong.
    std::string Send() const;

    /// For tests: from here on this takes the letters, and answers as `Send` does.
    static void SendThrough(std::function<std::string(const SmtpMail&)> take);
};
