#include "boot/diagnostics/ErrorReports.h"

#include <deque>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "boot/diagnostics/AES.h"
#include "boot/diagnostics/ReportText.h"
#include "engine/base/Log.h"
#include "engine/base/Split.h"
#include "engine/base/Static.h"
#include "engine/device/SmtpMail.h"
#include "engine/device/Worker.h"
#include "framework/Logging.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "util/ServerStatus.h"

namespace ErrorReports {

namespace {

using UtilFunction::LogTime;

struct ReportKind {
    const char *suffix, *checkName;
    std::string Name() const { return std::string(UserVersion_kr::productName) + suffix; }
};
constexpr ReportKind EXCEPTIONS{"_Log_Exception", "CheckExceptionLog"}, ERRORS{"_Log_Error", "CheckLogError"},
    CONSOLE{"_Log", "CheckConsoleLog"};

/// Mails go out in the background, one after the other: a server may take seconds, or not answer at all.
class PostOffice {
public:
    /// The file goes when its mail has been accepted, unless more was written to it meanwhile.
    void Take(SmtpMail mail, const std::string& path) {
        std::error_code missing;
        std::lock_guard lock(m_lock);
        m_letters.push_back({std::move(mail), path, std::filesystem::file_size(path, missing)});
        if (!m_worker) m_worker = std::make_unique<Worker>([this] { return SendNext(); });
        m_worker->Wake();
    }
    bool IsBusy() const {
        std::lock_guard lock(m_lock);
        return !m_letters.empty();
    }

private:
    struct Letter {
        SmtpMail mail;
        std::string path;
        uintmax_t size;  // of the file
    };

    Worker::Rest SendNext() {
        if (!IsBusy()) return {-1};
        const Letter& letter = m_letters.front();  // only this thread takes one away
        if (std::string failure = letter.mail.Send(); !failure.empty())
            UtilFunction::LogWarning("*** Exception UtilFunction::CreateMessageWithAttachment() #2, " +
                                     failure);
        else
            Remove(letter);
        std::lock_guard lock(m_lock);
        m_letters.pop_front();
        return {m_letters.empty() ? -1.f : 0.f};
    }

    static void Remove(const Letter& letter) {
        std::error_code error;
        if (std::filesystem::file_size(letter.path, error) != letter.size) return;
        std::filesystem::remove(letter.path, error);
        if (error)
            UtilFunction::LogWarning(
                "*** Exception UtilFunction::::CreateMessageWithAttachment() #3, Message=" + error.message());
    }

    mutable std::mutex m_lock;
    std::deque<Letter> m_letters;  // the first one is under way
    std::unique_ptr<Worker> m_worker;
};

struct ReportsState {
    ~ReportsState() {
        if (!folder.empty()) Log::RemoveReceiver(receiver);
    }

    MailAccount account;
    std::string folder;  // empty: nothing is reported
    int receiver = 0;
    bool isRecording = false;
    int m_ExceptionCount = 0, m_LogErrorCount = 0;
    float m_LogErrorSendTime = -1;  // no mail goes before it
    PostOffice post;
};
Static<ReportsState> s_reports;

std::string PathOf(const std::string& logName) {
    return Format("{0}/{1}_{2}.txt", s_reports->folder, logName, UtilFunction::PLATFORM_NAME);
}

bool HoldsSomething(const std::string& path) {
    std::error_code missing;
    return std::filesystem::file_size(path, missing) > 0 && !missing;
}

/// The last lines of the file go into the body; a longer one goes along whole.
void AddFile(SmtpMail& mail, const std::string& path) {
    constexpr size_t MOST_LINES = 2048;
    std::vector<std::string> lines;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);)
        lines.push_back(line.substr(0, line.find_last_not_of('\r') + 1));
    size_t skip = lines.size() - std::min(lines.size(), MOST_LINES);
    mail.body +=
        Format("\r\n\r\n... File Start ..., Length={0}, lineLength={1}, skipCounter={2}, logtime={3}\r\n\r\n",
               std::filesystem::file_size(path), lines.size(), skip, LogTime());
    for (size_t i = skip; i < lines.size(); ++i) mail.body += "\r\n" + lines[i];
    mail.body +=
        Format("\r\n\r\n... File {0} ..., logtime={1}\r\n", skip == 0 ? "End" : "Attachment", LogTime());
    if (skip > 0) mail.attachment = path;
}

void CreateMessageWithAttachment(const ReportText& text, const std::string& path) {
    auto read = [](const std::string& setting) {
        return setting.empty() ? "" : std::string(Trim(DecryptMessage(setting)));
    };
    auto& [from, to, server, id, password] = s_reports->account;
    SmtpMail mail{read(server), read(id), read(password), read(from), read(to), text.subject, text.body};
    for (auto* setting : {&mail.host, &mail.user, &mail.password, &mail.from, &mail.to})
        if (setting->empty())
            return UtilFunction::LogWarning(
                "*** Error UtilFunction::CreateMessageWithAttachment() #0, empty logmsg_From.");
    if (HoldsSomething(path)) AddFile(mail, path);
    s_reports->post.Take(std::move(mail), path);
}

void WriteRecord(const ReportKind& kind, const std::string& record) {
    constexpr uintmax_t LARGEST = 4 << 20;  // bytes: while no mail goes out, the file must not fill the disk
    std::string path = PathOf(kind.Name());
    bool isNew = !HoldsSomething(path);
    if (!isNew && std::filesystem::file_size(path) > LARGEST) return;
    std::ofstream file(path, std::ios::app);
    if (isNew)
        file << ReportText::Of(kind.Name(), path, kind.checkName).subject << "\n"
             << ReportText::WhoPlays() << "\n\n";
    file << record << "\n" << std::flush;
    if (!file)
        UtilFunction::LogWarning("*** Exception UtilFunction::Setup_LogErrorHandler() cannot write " + path);
}

void ExceptionHandlerLog(const std::string& line) {
    int count = ++s_reports->m_ExceptionCount;
    if (UtilFunction::retCheckAvailable & UtilFunction::Log_Exception)
        WriteRecord(EXCEPTIONS, Format("[{0}] Exception: {1}\n\n logtime={2}{3}", count, line, LogTime(),
                                       ReportText::WhereItStands()));
}

void Send_LogErrorHandler(const std::string& line) {
    constexpr float PAUSE = 3;  // seconds
    if (!(UtilFunction::retCheckAvailable & UtilFunction::Log_Error)) return;
    std::string record =
        Format("[{0}] LogError: {1}\n{2}", ++s_reports->m_LogErrorCount, line, ReportText::WhereItStands());
    WriteRecord(ERRORS, record);
    if (LogTime() <= s_reports->m_LogErrorSendTime || s_reports->post.IsBusy()) return;
    s_reports->m_LogErrorSendTime = LogTime() + PAUSE;  // errors until then are only recorded
    ReportText text = ReportText::Of(ERRORS.Name(), PathOf(ERRORS.Name()), ERRORS.checkName);
    text.body += "\r\n\r\n" + record;
    CreateMessageWithAttachment(text, PathOf(ERRORS.Name()));
}

void Hear(Log::Level level, const std::string& line) {
    if (level != Log::Level::ERROR || !s_reports->isRecording) return;
    try {
        line.starts_with("*** Exception") ? ExceptionHandlerLog(line) : Send_LogErrorHandler(line);
    } catch (const std::exception& error) {  // must not reach who has logged
        UtilFunction::LogWarning(
            Format("*** Exception UtilFunction::Send_LogErrorHandler() {0}", error.what()));
    }
}

std::string WithReportKey(std::string (AES::*operation)(std::string_view) const, const char* name,
                          const std::string& strData) {
    const UtilFunction::GameConfig& config = UtilFunction::GetGameConfig();
    if (config.ReportKey.empty()) return {};
    try {
        AES cipher(config.ReportKey, config.ReportIV);
        return cipher.isKeyCheck ? (cipher.*operation)(strData) : "";
    } catch (const std::invalid_argument& error) {  // only deciphering throws, so nothing plain is logged
        UtilFunction::LogError(
            Format("*** Error {0} strData [{1}] Exception={2}", name, strData, error.what()));
        return {};
    }
}

}  // namespace

MailAccount& Account() {
    return s_reports->account;
}

void Open(const std::string& folder) {
    if (s_reports->folder.empty()) s_reports->receiver = Log::AddReceiver(Hear);
    s_reports->folder = folder;
}

void SendLeftOvers() {
    if (s_reports->folder.empty() || s_reports->isRecording) return;
    for (auto& kind : {EXCEPTIONS, ERRORS, CONSOLE})
        if (std::string path = PathOf(kind.Name()); HoldsSomething(path))
            CreateMessageWithAttachment(ReportText::Of(kind.Name(), path, kind.checkName), path);
    s_reports->isRecording = true;
}

void SendConsoleLog(const std::string& strLogName, const std::string& lines) {
    if (s_reports->folder.empty()) return;
    std::string name = strLogName.empty() ? CONSOLE.Name() : strLogName, path = PathOf(name);
    ReportText text = ReportText::Of(name, path, "");
    if (!(std::ofstream(path) << "\r\n" << text.body << "\r\n\n" << lines << std::flush))
        throw std::runtime_error("cannot write " + path);
    CreateMessageWithAttachment(text, path);
}

std::string DecryptMessage(const std::string& strData) {
    return WithReportKey(&AES::Decrypt, "DecryptMessage", strData);
}

std::string EncryptMessage(const std::string& strData) {
    return WithReportKey(&AES::Encrypt, "EncryptMessage", strData);
}

}  // namespace ErrorReports
