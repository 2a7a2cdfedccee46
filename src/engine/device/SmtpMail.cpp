/*
 * Builds one letter out of MIME parts and sends it with curl in a single blocking transfer. The
 * addresses are checked first, also when a function set by `SendThrough` takes the letter in place
 * of the network.
 */
#include "engine/device/SmtpMail.h"

#include <curl/curl.h>

#include <memory>

#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/device/Worker.h"

static Static<std::function<std::string(const SmtpMail&)>> s_taker;

void SmtpMail::SendThrough(std::function<std::string(const SmtpMail&)> take) {
    *s_taker = std::move(take);
}

std::string SmtpMail::Send() const {
    constexpr long LONGEST = 10;  // seconds
    // The addresses end up in header lines between angle brackets, and the host in a URL. A line
    // end would begin a header of its own, and a `/` or `@` would change which part of the URL is
    // the host.
    if ((from + to + host).find_first_of("\r\n<>") != std::string::npos ||
        host.find_first_of("/@?#") != host.npos)
        return "an address has signs that none may have";
    if (*s_taker) return (*s_taker)(*this);

    std::unique_ptr<CURL, void (*)(CURL*)> curl(curl_easy_init(), curl_easy_cleanup);
    std::unique_ptr<curl_mime, void (*)(curl_mime*)> parts(curl_mime_init(curl.get()), curl_mime_free);
    curl_mimepart* text = curl_mime_addpart(parts.get());
    curl_mime_data(text, body.data(), body.size());
    curl_mime_type(text, "text/plain; charset=utf-8");
    curl_mime_encoder(text, "base64");
    if (!attachment.empty()) {
        curl_mimepart* file = curl_mime_addpart(parts.get());
        curl_mime_filedata(file, attachment.c_str());
        curl_mime_type(file, "application/octet-stream");
        curl_mime_encoder(file, "base64");
    }
    // curl keeps pointers to these lists and does not copy them, so they are freed by hand after
    // the transfer.
    curl_slist *recipients = curl_slist_append(nullptr, to.c_str()), *headers = nullptr;
    // Base64 keeps line ends and letters beyond ASCII out of the header: the subject `Hi` becomes
    // `=?utf-8?B?SGk=?=`.
    for (const std::string& header :
         {"From: <" + from + ">", "To: <" + to + ">", "Subject: =?utf-8?B?" + ToBase64(subject) + "?="})
        headers = curl_slist_append(headers, header.c_str());

    // `curl_easy_setopt` is variadic and converts nothing, so each number must arrive as the type
    // that curl reads, here `long`.
    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    set(CURLOPT_URL, ("smtp://" + host + ":587").c_str());
    set(CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_ALL));
    set(CURLOPT_USERNAME, user.c_str());
    set(CURLOPT_PASSWORD, password.c_str());
    set(CURLOPT_MAIL_FROM, from.c_str());
    set(CURLOPT_MAIL_RCPT, recipients);
    set(CURLOPT_HTTPHEADER, headers);
    set(CURLOPT_MIMEPOST, parts.get());
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_TIMEOUT, LONGEST);
    set(CURLOPT_NOPROGRESS, 0L);
    set(
        CURLOPT_XFERINFOFUNCTION, +[](void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) -> int {
            // Anything but 0 makes curl end the transfer.
            return Worker::IsEnding();  // then it gives up
        });
    CURLcode result = curl_easy_perform(curl.get());
    curl_slist_free_all(recipients);
    curl_slist_free_all(headers);
    return result == CURLE_OK ? "" : curl_easy_strerror(result);
}
