/*
 * Checks the encryption of reports, the mailing of error logs and the log console. The cipher is
 * tested alone against fixed results; the other tests run on a fixture that writes a
 * configuration, fills in encrypted mail settings and catches outgoing mail in a list. From there
 * the path is the same: something is logged or left in a report file, the game runs for some
 * frames, and the test reads the last mail and looks whether the report file is still there.
 */
#include <fstream>

#include "boot/diagnostics/AES.h"
#include "boot/diagnostics/ErrorReports.h"
#include "boot/diagnostics/LogConsole.h"
#include "engine/base/Utf.h"
#include "engine/device/SmtpMail.h"
#include "framework/Logging.h"
#include "framework/settings/GameConfig.h"
#include "tests/boot/StartTest.h"

namespace {

const std::string KEY_16 = "0123456789abcdef", KEY_32 = KEY_16 + "ghijklmnopqrstuv";

TEST(Cipher, AgreesWithAnotherImplementation) {
    const std::string text = "A text that is longer than one block.";
    EXPECT_EQ(AES(KEY_16, KEY_16).Encrypt(text),
              "/V4D9Fj373roIwJmNRQwxzYZ+W97lPv5t+1szCDp4cvbwZSIjuLMQXAk+4SRk5f9");
    // The block is as long as the second argument, and the text of 37 bytes is padded to whole
    // blocks. With 16 that makes 48 bytes or 64 characters of Base64, with 32 it makes 64 bytes or
    // 88 characters.
    EXPECT_EQ(AES(KEY_16, KEY_32).Encrypt(text),
              "zEljeH6Tfm9IUwDej1yaGgK7UVHg5IIAWucDKEhWo2uqFASFU1j+De9NTEz6ba4kkS2p1Fbv5czy8DQ+8L49kg==");
    EXPECT_EQ(AES(KEY_32, KEY_16).Encrypt(text),
              "6XKFwBWWRu1gBMqNaDG6yJcHYgAP/LDQkfnovOFKjtK8+rtGUZNrpLWITDadEwXl");
    EXPECT_EQ(AES(KEY_32, KEY_32).Encrypt(text),
              "mQpqF9SS/icicEPnSjopREI+2kMIoHjJ5gXHqvD5ZZEz0jUbaWAPToZEJEF6tQljy+mfK0WGieA5ptY6991/Vw==");
    AES cipher(KEY_32, KEY_32);
    EXPECT_EQ(cipher.Decrypt(cipher.Encrypt("비밀번호")), "비밀번호");
    // Three kinds of bad input: text that is not Base64, bytes that do not fill a block, and whole
    // blocks made with a different key. Each has to end in an exception, not in garbled text.
    for (std::string bad : {std::string("not base64!"), ToBase64("short"), AES(KEY_16, KEY_32).Encrypt(text)})
        EXPECT_THROW(cipher.Decrypt(bad), std::invalid_argument);
}

class Diagnostics : public StartTest {
protected:
    Diagnostics() {
        // The unnamed stream closes at the end of the statement, so the file is complete when the
        // next line reads it.
        std::ofstream(folder / "GameConfig.ini")
            << "[Tarrowind]\nReportKey=" << KEY_32 << "\nReportIV=" << KEY_32;
        UtilFunction::ReadGameConfig(folder.path);
        ErrorReports::Open(folder.path);
        SmtpMail::SendThrough([this](const SmtpMail& mail) {
            // Kept even when the mail is then refused, so the list counts attempts, not
            // deliveries. A test sets refusal to make sending fail and clears it to let mail
            // through.
            mails.push_back(mail);
            return refusal;
        });
        auto& file = *sandbox.status;
        file.checkAvailable = 3;
        file.logmsg_From = file.logmsg_To = file.logmsg_ID = ErrorReports::EncryptMessage("ops@example");
        // The blank and the line break are deliberate: the server's name must arrive trimmed, as
        // the first test checks.
        file.logmsg_Server = ErrorReports::EncryptMessage(" mail.example\n");
        file.logmsg_PW = ErrorReports::EncryptMessage("secret");
    }
    bool Has(const char* report) {
        return std::filesystem::exists(folder / Format("Tarrowind_{0}_Android.txt", report));
    }
    bool LastMailHolds(const std::string& words) {
        return !mails.empty() && mails.back().body.find(words) != std::string::npos;
    }

    std::vector<SmtpMail> mails;
    std::string refusal;
};

TEST_F(Diagnostics, WhatTheLastRunLeftIsMailedOnceTheAccountIsKnown) {
    {
        // The inner block closes the file, so its lines are on disk before Start looks for them.
        std::ofstream report(folder / "Tarrowind_Log_Exception_Android.txt");
        for (int number = 1; number <= 3000; ++number) report << "line " << number << ".\n";
    }
    Start();
    ASSERT_EQ(mails.size(), 1u);
    EXPECT_EQ(mails[0].host + mails[0].password, "mail.examplesecret");
    EXPECT_TRUE(LastMailHolds("skipCounter=952") && LastMailHolds("line 953.") &&
                !LastMailHolds("line 952."));
    EXPECT_FALSE(mails[0].attachment.empty() || Has("Log_Exception"));
}

TEST_F(Diagnostics, AnErrorIsKeptUntilItsMailIsAccepted) {
    Start();
    refusal = "no route";
    UtilFunction::LogError("first");
    EXPECT_TRUE(mails.empty()) << "the picture waits for the mail server";
    UtilFunction::LogError("second");
    Frames(2);
    EXPECT_EQ(mails.size(), 1u);
    // Both errors went into one attempt. It was refused, so the report has to stay on disk.
    EXPECT_TRUE(Has("Log_Error"));
    refusal.clear();
    Seconds(3.1f);
    UtilFunction::LogError("third");
    Frames(2);
    // The mail after the third error also carries the two that were refused before, in their
    // order. Only now may the file go.
    EXPECT_TRUE(LastMailHolds("[1] LogError: first") && LastMailHolds("[2] LogError: second"));
    EXPECT_FALSE(Has("Log_Error"));
    log.clear();
}

TEST_F(Diagnostics, TheConsoleShowsSavesAndTrimsTheLog) {
    Start();
    Ref<LogConsole> console = LogConsole::Watch();
    Press(Key::BACK_QUOTE);
    EXPECT_FALSE(IsShown("LogConsoleWindow"));
    console->ClearListLog();
    for (int number = 1; number <= 4097; ++number) Log::Info(Format("<b>{0}.", number));
    // The list keeps 4000 entries, so the oldest 97 of the 4097 were dropped.
    EXPECT_EQ(console->listlogs.size(), 4000u);
    UtilFunction::SetConsoleLog(true);
    Press(Key::BACK_QUOTE);
    std::string lines = Text("LogConsoleWindow/Lines");
    // The window shows the last 200 entries, 3898 to 4097, so 3897 must be missing.
    EXPECT_TRUE(lines.find("3898.") != lines.npos && lines.find("3897.") == lines.npos);
    Tap("LogSave");
    Frames(2);
    // The saved log keeps the markup as it was written, with no tag removed.
    EXPECT_TRUE(LastMailHolds("(Log) <b>4097."));
    Tap("Tools/Console");
    EXPECT_FALSE(IsShown("LogConsoleWindow") || UtilFunction::isConsoleLog());
}

}  // namespace
