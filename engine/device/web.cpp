/*
 * Runs web requests over one shared libcurl multi handle, without threads of its own. Each kind of
 * request fills a transfer and passes it to `start`, which either fails it at once or registers it
 * with curl. Nothing moves until `step` is called: it lets curl hand received bytes to `receive`
 * and ends completed transfers through `finish`. A WebCall shares ownership of its transfer, so
 * dropping the last copy destroys the transfer and cancels the request.
 */
#include "engine/device/web.h"

#include <curl/curl.h>
#include <strings.h>

#include <chrono>
#include <fstream>
#include <unordered_set>

#include "engine/base/encoding.h"
#include "engine/device/profile.h"

namespace engine {

// Owned jointly by the Web and its transfers, so a WebCall that outlives the Web can still release
// its transfer.
struct WebConnections {
    WebConnections() : multi(curl_multi_init()) {}
    ~WebConnections() { curl_multi_cleanup(multi); }
    WebConnections(const WebConnections&) = delete;
    WebConnections& operator=(const WebConnections&) = delete;

    CURLM* multi;
    // These pointers own nothing. A transfer enters in `begin` and leaves in `release`, which its
    // destructor calls too, so none of them dangles.
    std::unordered_set<WebTransfer*> running;
    // Bytes of all transfers together; `step` compares it around a pass to see whether anything
    // came in.
    int64_t received = 0;
    // Only counts up, so two downloads into the same file write to different names, such as
    // ".part0" and ".part1".
    int downloads = 0;
};

// Address, body and target file must be set before `begin`. Curl then holds pointers into this
// object, which is why it cannot be copied.
struct WebTransfer {
    explicit WebTransfer(std::shared_ptr<WebConnections> shared) : connections(std::move(shared)) {}
    ~WebTransfer() { release(); }
    WebTransfer(const WebTransfer&) = delete;
    WebTransfer& operator=(const WebTransfer&) = delete;

    bool isDownload() const { return !file.empty(); }
    bool addHeaders(const WebFields& fields);
    void begin(const WebLimits& limits);
    void finish(CURLcode result);
    void fail(std::string reason);
    // Frees the connection for later requests and leaves no unfinished file behind.
    void release();
    static size_t receive(const char* data, size_t, size_t size, WebTransfer* transfer);

    std::string address;
    std::string body;
    bool posts = false;
    std::filesystem::path file;  // of a download

    bool done = false;
    std::string error;
    long status = 0;
    // The announced length of the answer; 0 or less while none is known.
    curl_off_t expected = 0;
    int64_t received = 0;
    std::string answer;

    std::shared_ptr<WebConnections> connections;
    CURL* easy = nullptr;
    curl_slist* headers = nullptr;
    char curlError[CURL_ERROR_SIZE] = {};
    int64_t maxBytes = 0;
    std::filesystem::path unfinished;
    std::ofstream writer;
};

bool WebTransfer::addHeaders(const WebFields& fields) {
    for (const auto& [name, value] : fields) {
        // A line break would let a value add headers of its own.
        if ((name + value).find_first_of("\r\n") != std::string::npos) return false;
        // Curl drops a header written as "X-Tag:" with nothing behind it; the form "X-Tag;" sends
        // it with an empty value.
        headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
    }
    return true;
}

void WebTransfer::begin(const WebLimits& limits) {
    maxBytes = isDownload() ? limits.downloadBytes : limits.answerBytes;
    if (isDownload()) {
        unfinished = file.string() + ".part" + std::to_string(connections->downloads++);
        writer.open(unfinished, std::ios::binary | std::ios::trunc);
        if (!writer) return fail("cannot write " + unfinished.string());
    }

    easy = curl_easy_init();
    // curl_easy_setopt takes its value as a variadic argument, so the exact type matters: numbers
    // go in as long, or as curl_off_t for the _LARGE option.
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, address.c_str());
    set(CURLOPT_HTTPHEADER, headers);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 10L);
    // Curl does not copy the body here; it reads from `body` while sending, so the string must
    // stay unchanged until `release`.
    if (posts) {
        set(CURLOPT_POSTFIELDS, body.data());
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
    }
    set(CURLOPT_WRITEFUNCTION, &WebTransfer::receive);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_BUFFERSIZE, 512L << 10);
    set(CURLOPT_ERRORBUFFER, curlError);
    set(CURLOPT_CONNECTTIMEOUT_MS, long(limits.connectSeconds * 1000));
    // A download may take as long as it likes while bytes keep coming, and ends when it stays
    // below one byte a second for `silentSeconds`. Other answers have a limit on their total time.
    if (isDownload()) {
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, long(limits.silentSeconds));
    } else {
        set(CURLOPT_TIMEOUT_MS, long(limits.answerSeconds * 1000));
    }
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // a cancelled request does not wait for its name look-up

    connections->running.insert(this);
    curl_multi_add_handle(connections->multi, easy);
}

// Curl calls this with each piece of the body. Returning anything but `size` makes it abort the
// transfer, and `finish` then reports the reason left in `error`.
size_t WebTransfer::receive(const char* data, size_t, size_t size, WebTransfer* transfer) {
    transfer->received += int64_t(size);
    transfer->connections->received += int64_t(size);
    // The piece is counted before it is stored, so an answer of exactly `maxBytes` passes and one
    // byte more does not.
    if (transfer->received > transfer->maxBytes) {
        transfer->error = "the answer is larger than " + std::to_string(transfer->maxBytes) + " bytes";
        return 0;
    }
    if (!transfer->isDownload()) {
        transfer->answer.append(data, size);
    } else if (!transfer->writer.write(data, std::streamsize(size))) {
        transfer->error = "cannot write " + transfer->unfinished.string();
        return 0;
    }
    // The length is asked for until one is known; without it `progress` stays at 0.
    if (transfer->expected <= 0)
        curl_easy_getinfo(transfer->easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &transfer->expected);
    return size;
}

// Reasons are tried from the most telling to the least: our own from `receive`, then curl's
// detailed text or its general one, then the status. With our own error set, curl's result would
// only say that writing failed.
void WebTransfer::finish(CURLcode result) {
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    if (!error.empty()) return fail(error);
    if (result != CURLE_OK) return fail(*curlError ? curlError : curl_easy_strerror(result));
    if (status >= 400) return fail("the server answered " + std::to_string(status));
    if (isDownload()) {
        writer.close();
        std::error_code problem;
        // Closing flushes what is still buffered, so a full disk may show only now; the stream is
        // checked before the file gets its final name.
        if (writer) std::filesystem::rename(unfinished, file, problem);
        if (!writer || problem) return fail("cannot write " + file.string());
        // The file has its final name, so `release` has nothing left to delete.
        unfinished.clear();
    }
    done = true;
    release();
}

void WebTransfer::fail(std::string reason) {
    error = std::move(reason);
    done = true;
    release();
}

// May run more than once, as each resource is cleared after it is freed. The handle leaves the
// multi handle before its clean-up, and the header list goes after the handle that uses it.
void WebTransfer::release() {
    if (easy) {
        curl_multi_remove_handle(connections->multi, easy);
        curl_easy_cleanup(easy);
        connections->running.erase(this);
        easy = nullptr;
    }
    curl_slist_free_all(headers);
    headers = nullptr;
    if (!unfinished.empty()) {
        writer.close();
        std::error_code ignored;
        std::filesystem::remove(unfinished, ignored);
        unfinished.clear();
    }
}

bool WebCall::done() const { return m_transfer->done; }
const std::string& WebCall::error() const { return m_transfer->error; }
int WebCall::status() const { return int(m_transfer->status); }
const std::string& WebCall::address() const { return m_transfer->address; }

// With 50 of 200 bytes received this gives 0.25. A failed request stays at the share it had
// reached.
float WebCall::progress() const {
    if (m_transfer->done && m_transfer->error.empty()) return 1;
    if (m_transfer->expected <= 0) return 0;
    return std::min(1.0f, float(double(m_transfer->received) / double(m_transfer->expected)));
}

// The view points into the transfer and lasts only as long as some copy of this WebCall. For a
// download it is empty, since the bytes went to the file.
std::string_view WebCall::bytes() const { return m_transfer->answer; }
std::string_view WebCall::text() const {
    constexpr std::string_view mark = "\xEF\xBB\xBF";
    return bytes().starts_with(mark) ? bytes().substr(mark.size()) : bytes();
}

Web::Web(const DeviceProfile& profile) : m_profile(profile), m_connections(std::make_shared<WebConnections>()) {}

// `fail` takes the transfer out of the set, so each round looks at the beginning again instead of
// keeping an iterator. Calls still held elsewhere end up done, with this error.
Web::~Web() {
    while (!m_connections->running.empty()) (*m_connections->running.begin())->fail("the device was switched off");
}

// A request refused here comes back already done with its error, so callers handle it like one
// that failed later.
WebCall Web::start(std::shared_ptr<WebTransfer> transfer, std::string address, const WebFields& headers) {
    transfer->address = std::move(address);
    if (!m_profile.online())
        transfer->fail("no network");
    else if (!transfer->addHeaders(headers))
        transfer->fail("a header holds a line break");
    else
        transfer->begin(limits);
    return WebCall(std::move(transfer));
}

WebCall Web::get(std::string address, const WebFields& headers) {
    return start(std::make_shared<WebTransfer>(m_connections), std::move(address), headers);
}

WebCall Web::post(std::string address, std::string body, WebFields headers) {
    // Header names are compared without regard to case, so "content-type" also counts as a type
    // given by the caller.
    const bool typed = std::any_of(headers.begin(), headers.end(), [](const auto& header) {
        return !strcasecmp(header.first.c_str(), "Content-Type");
    });
    if (!typed) headers.emplace_back("Content-Type", "application/json");
    auto transfer = std::make_shared<WebTransfer>(m_connections);
    transfer->posts = true;
    transfer->body = std::move(body);
    return start(std::move(transfer), std::move(address), headers);
}

WebCall Web::postForm(std::string address, const WebFields& form, WebFields headers) {
    std::string body;
    for (const auto& [name, value] : form) {
        if (!body.empty()) body += '&';
        body += percentEscaped(name) + '=' + percentEscaped(value);
    }
    // Added before `post` looks for a type, which would otherwise declare the form to be JSON.
    headers.emplace_back("Content-Type", "application/x-www-form-urlencoded");
    return post(std::move(address), std::move(body), std::move(headers));
}

WebCall Web::download(std::string address, std::filesystem::path file, const WebFields& headers) {
    auto transfer = std::make_shared<WebTransfer>(m_connections);
    transfer->file = std::move(file);
    return start(std::move(transfer), std::move(address), headers);
}

void Web::step() {
    // One pass reads one buffer per request; a fast download has more waiting, as far as the frame has time for it.
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(2);
    int64_t before;
    int running;
    do {
        before = m_connections->received;
        curl_multi_perform(m_connections->multi, &running);
    } while (m_connections->received != before && std::chrono::steady_clock::now() < end);
    // Ends when no transfer runs any more, which the time limits set in `begin` bring about even
    // for a silent server. The 100 milliseconds only cap a single wait.
    while (waitsForAnswers && running > 0) {
        curl_multi_poll(m_connections->multi, nullptr, 0, 100, nullptr);
        curl_multi_perform(m_connections->multi, &running);
    }

    int left;
    while (const CURLMsg* message = curl_multi_info_read(m_connections->multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        // Everything needed is read from the message first: `finish` frees the easy handle, and
        // the message does not outlive it.
        const CURLcode result = message->data.result;
        WebTransfer* transfer;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->finish(result);
    }
}

}  // namespace engine
