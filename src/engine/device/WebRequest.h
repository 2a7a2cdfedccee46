#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ptr.h"

/// One request to a web server, by http or https. It goes on from frame to frame; ask `IsDone`, or give
/// `Send` a function. To try again, make a new one.
class WebRequest : public Counted {
public:
    static Ptr<WebRequest> Get(std::string url);
    static Ptr<WebRequest> Post(std::string url, std::string body,
                                std::string_view contentType = "application/x-www-form-urlencoded");
    ~WebRequest() override;

    // Before `Send`.
    void SetHeader(std::string_view name, std::string_view value);  // in place of an earlier one of this name
    void SetTimeout(float seconds) { m_timeout = seconds; }         // from `Send` to the end; 0: none
    void SetLimit(int64_t bytes) { m_limit = bytes; }               // a longer answer is a failure
    /// The answer goes into this file, and not into `Body`. It appears there, in place of an older one, when
    /// it is whole and its check sum is right.
    void SaveTo(std::string file, std::optional<uint32_t> crc = {});

    /// `done` is called once, in one of the next frames, however the request ends; not after `Cancel`.
    void Send(std::function<void(WebRequest& request)> done = {});
    void Cancel();

    const std::string& Url() const { return m_url; }
    bool IsDone() const { return m_isDone; }
    float Progress() const;                          // 0 to 1; stays at 0 while the length is unknown
    int64_t Received() const { return m_received; }  // bytes of the answer

    /// The server's answer, such as 200 or 404; 0 when none came.
    int Status() const { return m_status; }
    /// What went wrong on the way, or with the file; empty when the answer came whole, whatever its status.
    const std::string& Error() const { return m_error; }
    /// The answer came, but the disk did not take it.
    bool IsUnsaved() const { return m_isUnsaved; }
    /// Came whole, with a status below 400.
    bool IsFine() const { return m_isDone && m_error.empty() && m_status >= 200 && m_status < 400; }
    const std::string& Body() const { return m_body; }

    /// For tests: from here on answers come from this table, by address, and none from the network. What it
    /// does not have is a 404.
    struct Answer {
        int status = 200;
        std::string body;
        std::string error;  // not empty: nothing came
    };
    static void AnswerFrom(std::map<std::string, Answer> answers);

private:
    friend class WebTransfers;
    struct Transfer;  // what belongs to curl
    void FailToSave(const std::string& error);

    std::string m_url, m_posted;
    bool m_isPost = false;
    std::vector<std::pair<std::string, std::string>> m_headers;
    float m_timeout = 0;
    int64_t m_limit = 64 << 20;
    std::string m_file;
    std::optional<uint32_t> m_crc;

    std::function<void(WebRequest&)> m_done;
    std::unique_ptr<Transfer> m_transfer;
    bool m_isDone = false, m_isUnsaved = false;
    int m_status = 0;
    int64_t m_received = 0, m_expected = 0;
    std::string m_error, m_body;
};
