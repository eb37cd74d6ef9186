#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

struct DeviceProfile;
struct WebConnections;
struct WebTransfer;

using WebFields = std::vector<std::pair<std::string, std::string>>;

// One web request, under way or answered. It is asked each frame how far it is; dropping it cancels it.
class WebCall {
public:
    bool done() const;
    // Empty while under way and after a success. A status of 400 and above is an error too.
    const std::string& error() const;
    int status() const;
    const std::string& address() const;
    // 0 to 1; stays 0 while the server has not told a size.
    float progress() const;
    // What came back, without the mark that some editors put in front of a text.
    std::string_view text() const;
    std::string_view bytes() const;

private:
    friend class Web;
    explicit WebCall(std::shared_ptr<WebTransfer> transfer) : m_transfer(std::move(transfer)) {}

    std::shared_ptr<WebTransfer> m_transfer;
};

struct WebLimits {
    double connectSeconds = 10;
    double answerSeconds = 30;  // an answer kept in memory, from the first step to the last
    int silentSeconds = 30;     // a download that receives nothing
    int64_t answerBytes = 64ll << 20;
    int64_t downloadBytes = 4ll << 30;
};

// Web requests that never hold up a frame. Only http and https are spoken, and certificates are checked.
class Web {
public:
    // A profile that is offline lets every request fail.
    explicit Web(const DeviceProfile& profile);
    ~Web();
    Web(const Web&) = delete;
    Web& operator=(const Web&) = delete;

    WebCall get(std::string address, const WebFields& headers = {});
    // The body counts as JSON unless the headers name another type.
    WebCall post(std::string address, std::string body, WebFields headers = {});
    WebCall postForm(std::string address, const WebFields& form, WebFields headers = {});
    // Straight into a file, which appears only when it is complete.
    WebCall download(std::string address, std::filesystem::path file, const WebFields& headers = {});

    // Once a frame; the only place where anything is sent or received.
    void step();

    // Whether a step waits for every answer, so that a run without a window repeats exactly.
    bool waitsForAnswers = false;
    WebLimits limits;  // for the requests that follow

private:
    WebCall start(std::shared_ptr<WebTransfer> transfer, std::string address, const WebFields& headers);

    const DeviceProfile& m_profile;
    std::shared_ptr<WebConnections> m_connections;
};

}  // namespace engine
