/*
 * Runs web requests side by side on one curl multi handle, a little in each frame. `Send` hands a
 * request to `WebTransfers::Begin`, which gives it a `Transfer`; from then on `Advance` lets curl
 * work, `Take` puts the arriving bytes into the body or the file, and `Finish` settles status and
 * error, drops the `Transfer` and calls back last. `m_transfer` is set while a request is on its
 * way and `m_isDone` once it is over, so each request is sent at most once. With a table of
 * answers no curl handle is made, and `Ask` replies in its place.
 */
#include "engine/device/WebRequest.h"

#include <curl/curl.h>

#include <csignal>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/device/NewFile.h"
#include "engine/objects/Frame.h"

/// What a request needs only while it is on its way.
struct WebRequest::Transfer {
    ~Transfer();
    void Prepare(WebRequest& request);
    static size_t Take(char* bytes, size_t size, size_t count, void* request);

    CURL* curl = nullptr;  // none when a test answers
    curl_slist* headers = nullptr;
    // Dropped before it is finished, it removes what it wrote.
    std::optional<NewFile> file;
    const float since = Clock::LogTime();
};

/// All requests that are on their way; they have their turn in each frame.
class WebTransfers {
public:
    ~WebTransfers();
    void Begin(WebRequest& request);
    void End(WebRequest& request);
    static void Update();

    // Looked up by the whole URL; once set, new requests get no curl handle.
    std::optional<std::map<std::string, WebRequest::Answer>> answers;

private:
    void Advance();
    void Ask(WebRequest& request);  // the table of a test
    void Finish(WebRequest& request, std::string_view error);

    CURLM* m_multi = nullptr;
    // These references keep a request alive while it is on its way, even when its sender has let
    // go of it.
    std::vector<Ptr<WebRequest>> m_active;
};

static Static<WebTransfers> s_transfers;
// Its initialisation registers `Update`; the value itself is never read.
[[maybe_unused]] static const bool s_runs = Frame::AlwaysRun(&WebTransfers::Update);

void WebRequest::Transfer::Prepare(WebRequest& request) {
    curl = curl_easy_init();
    // The handle gets plain pointers to the request and to its posted bytes, so it must be gone
    // before the request is, and the bytes must not change on the way.
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    set(CURLOPT_URL, request.m_url.c_str());
    set(CURLOPT_PRIVATE, &request);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // who gives up does not wait until the look-up of a name has ended
    set(CURLOPT_CONNECTTIMEOUT, 30L);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);  // bytes a second: a line that went dead ends by itself
    set(CURLOPT_LOW_SPEED_TIME, 60L);
    set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(request.m_limit));
    set(CURLOPT_USERAGENT, "Tarrowind");
    set(CURLOPT_WRITEFUNCTION, &Take);
    set(CURLOPT_WRITEDATA, &request);
    if (request.m_isPost) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.m_posted.size()));
        set(CURLOPT_POSTFIELDS, request.m_posted.c_str());
    }
    for (auto& [name, value] : request.m_headers) {
        // curl drops a header that is written `X-Mark:` with nothing behind; `X-Mark;` sends it
        // with an empty value.
        std::string line = value.empty() ? name + ";" : name + ": " + value;  // as curl takes them
        headers = curl_slist_append(headers, line.c_str());
    }
    set(CURLOPT_HTTPHEADER, headers);
}

WebRequest::Transfer::~Transfer() {
    // The handle goes first, since it points to the list. Both calls accept null, as when a test
    // answers.
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
}

/// Answers how much it took; less than came ends the request.
size_t WebRequest::Transfer::Take(char* bytes, size_t size, size_t count, void* context) {
    auto& request = *static_cast<WebRequest*>(context);
    Transfer& transfer = *request.m_transfer;
    std::string_view part(bytes, size * count);
    request.m_received += static_cast<int64_t>(part.size());
    if (transfer.curl) {
        // Asked for with each part, because the choice between body and file below depends on it.
        long status = 0;
        curl_easy_getinfo(transfer.curl, CURLINFO_RESPONSE_CODE, &status);
        request.m_status = static_cast<int>(status);
    }
    // Counts what really arrives, so an answer that did not announce its length is held to the
    // limit too.
    if (request.m_received > request.m_limit) {
        request.m_error = "the answer is longer than allowed";
    } else if (!transfer.file || request.m_status >= 300) {  // what a server says to its refusal is no file
        request.m_body += part;
    } else if (!transfer.file->Write(part)) {
        request.FailToSave(transfer.file->Error());
    }
    // For curl 0 means a failed write and ends the transfer; `Ask` ignores it and relies on
    // `m_error`.
    return request.m_error.empty() ? part.size() : 0;
}

void WebRequest::FailToSave(const std::string& error) {
    // Tells a failure of the disk from one of the web.
    m_isUnsaved = true;
    m_error = "the file cannot be written: " + error;
}

WebTransfers::~WebTransfers() {
    // Requests may live longer than this object. Their handles have to go before the multi handle
    // that they belong to.
    for (auto& request : m_active) request->m_transfer = nullptr;
    if (m_multi) curl_multi_cleanup(m_multi);
}

void WebTransfers::Begin(WebRequest& request) {
    m_active.push_back(&request);
    request.m_transfer = std::make_unique<WebRequest::Transfer>();
    if (!request.m_file.empty()) request.m_transfer->file.emplace(request.m_file);
    if (answers) return;
    if (!m_multi) {
        std::signal(SIGPIPE, SIG_IGN);  // a server that hangs up must not end the client
        // Done once, with the first request that really goes out.
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_multi = curl_multi_init();
    }
    request.m_transfer->Prepare(request);
    curl_multi_add_handle(m_multi, request.m_transfer->curl);
}

void WebTransfers::End(WebRequest& request) {
    // The handle must leave the multi handle before the `Transfer` cleans it up. Erasing the
    // request below may drop the last reference to it, which is why `Finish` and `Cancel` hold one
    // of their own.
    if (request.m_transfer && request.m_transfer->curl)
        curl_multi_remove_handle(m_multi, request.m_transfer->curl);
    request.m_transfer = nullptr;
    std::erase_if(m_active, [&](auto& active) { return active.Get() == &request; });
}

void WebTransfers::Update() {
    if (!s_transfers->m_active.empty()) s_transfers->Advance();
}

void WebTransfers::Advance() {
    if (Clock::IsTestClock()) Clock::Sleep(0);  // the stand-in servers have their turn
    int count = 0;
    if (m_multi) curl_multi_perform(m_multi, &count);
    while (CURLMsg* message = m_multi ? curl_multi_info_read(m_multi, &count) : nullptr) {
        WebRequest* request = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
        // Copied before `Finish`, which removes the handle and with it the memory of `message`.
        CURLcode result = message->data.result;
        Finish(*request, result == CURLE_OK ? "" : curl_easy_strerror(result));
    }
    for (auto& request : std::vector(m_active)) {  // a copy: those who are told may send others
        // It may have been cancelled by the callback of another one earlier in this loop.
        if (!request->m_transfer) continue;
        if (!request->m_transfer->curl) {
            Ask(*request);
            continue;
        }
        curl_off_t length = 0;
        // curl gives -1 for a length that it does not know; `Progress` then stays at 0.
        curl_easy_getinfo(request->m_transfer->curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        request->m_expected = length;
        float passed = Clock::LogTime() - request->m_transfer->since;
        // Counts from `Begin` and over the whole request, however busily bytes arrive. A limit of
        // 0 switches it off.
        if (request->m_timeout > 0 && passed >= request->m_timeout) Finish(*request, "no answer in time");
    }
}

void WebTransfers::Ask(WebRequest& request) {
    // A URL that the table lacks is answered with 404.
    WebRequest::Answer answer{.status = 404};
    if (auto found = answers->find(request.m_url); found != answers->end()) answer = found->second;
    if (answer.error.empty()) {
        request.m_status = answer.status;
        // Goes the way of curl's bytes, so the limit and the file work in tests as well.
        WebRequest::Transfer::Take(answer.body.data(), 1, answer.body.size(), &request);
    }
    Finish(request, answer.error);
}

void WebTransfers::Finish(WebRequest& request, std::string_view error) {
    // Keeps the request alive until its callback has returned.
    Ptr<WebRequest> kept(&request);
    WebRequest::Transfer& transfer = *request.m_transfer;
    if (transfer.curl) {
        long status = 0;
        // An answer without a body never came through `Take`, so the status is asked for here
        // again.
        curl_easy_getinfo(transfer.curl, CURLINFO_RESPONSE_CODE, &status);
        request.m_status = static_cast<int>(status);
    }
    // An error from `Take` stays, as it says more than curl's report of a failed write.
    if (request.m_error.empty()) request.m_error = error;
    // The check sum is compared before the file takes its place, so a damaged one leaves the older
    // file alone. A 304, for example, brings no file and becomes an error; from 400 on the status
    // itself tells of the refusal.
    if (request.m_error.empty() && transfer.file && request.m_status < 400) {
        if (request.m_status >= 300)
            request.m_error = "the server sent no file";
        else if (request.m_crc && *request.m_crc != transfer.file->Crc())
            request.m_error = "the file arrived damaged: its check sum is wrong";
        else if (!transfer.file->Finish())
            request.FailToSave(transfer.file->Error());
    }
    request.m_isDone = true;
    End(request);
    if (!request.m_done) return;
    try {
        // Emptied before the call, so that what the callback holds, perhaps the request itself, is
        // let go afterwards. An exception is logged and does not keep the other requests from
        // their turn.
        std::exchange(request.m_done, nullptr)(request);
    } catch (const std::exception& failure) {
        Log::Error(std::string("An answer from the web was not dealt with: ") + failure.what());
    }
}

// Stands behind the definition of `Transfer`, which must be complete where it is deleted.
WebRequest::~WebRequest() = default;

Ptr<WebRequest> WebRequest::Get(std::string url) {
    auto request = New<WebRequest>();
    request->m_url = std::move(url);
    return request;
}

Ptr<WebRequest> WebRequest::Post(std::string url, std::string body, std::string_view contentType) {
    auto request = Get(std::move(url));
    request->m_isPost = true;
    request->m_posted = std::move(body);
    request->SetHeader("Content-Type", contentType);
    return request;
}

void WebRequest::SetHeader(std::string_view name, std::string_view value) {
    // The length is given because the text would otherwise end at its zero.
    constexpr std::string_view LINE_ENDS("\r\n\0", 3);
    if (name.find_first_of(LINE_ENDS) != name.npos || value.find_first_of(LINE_ENDS) != value.npos) {
        Log::Warning("A header for the web with a line end in it is left out");
        return;
    }
    // A later value replaces the older one whatever the case: `content-type` takes the place of
    // the `Content-Type` that `Post` sets.
    std::erase_if(m_headers, [&](auto& header) { return Lower(header.first) == Lower(name); });
    m_headers.emplace_back(name, value);
}

void WebRequest::SaveTo(std::string file, std::optional<uint32_t> crc) {
    // Has to be set before `Send`, as `Begin` looks at it to set up the file. Without a check sum
    // the contents are not compared.
    m_file = std::move(file);
    m_crc = crc;
}

void WebRequest::Send(std::function<void(WebRequest&)> done) {
    // A second call does nothing, and its callback is dropped.
    if (m_isDone || m_transfer) return;
    m_done = std::move(done);
    s_transfers->Begin(*this);
}

void WebRequest::Cancel() {
    if (m_isDone) return;
    // Clearing the callback or ending the transfer may drop the last other reference. The callback
    // is not told, and a request cancelled before `Send` can't be sent any more.
    Ptr<WebRequest> kept(this);
    m_done = nullptr;
    m_isDone = true;
    m_error = "cancelled";
    s_transfers->End(*this);
}

float WebRequest::Progress() const {
    if (m_isDone) return IsFine() ? 1.f : 0.f;
    if (m_expected <= 0) return 0;
    // 300 of 1200 bytes give 0.25; more bytes than announced stay at 1.
    return std::min(1.f, static_cast<float>(m_received) / static_cast<float>(m_expected));
}

void WebRequest::AnswerFrom(std::map<std::string, Answer> answers) {
    // Requests that already have a curl handle go on with it.
    s_transfers->answers = std::move(answers);
}
