/*
 * Runs the web client against an HTTP server in the same process and checks what each call
 * reports. The fixture's handlers give fixed kinds of answer, and a test starts a call on Web and
 * then steps Web until the call is done. Profile and limits are shared by the calls of one test,
 * so a test that narrows them does so after the calls that need them wide. Downloads go to a
 * folder that is emptied before and after each test. The slow handler blocks a server thread until
 * release() is called, which the destructor does at the latest.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include <fstream>
#include <future>
#include <thread>

#include "engine/device/profile.h"
#include "engine/device/web.h"
#include "tests/site.h"

namespace {

using namespace engine;
namespace fs = std::filesystem;

// The order of the members matters: the server exists before the Site that is built on it, and the
// profile before the Web that is built on it. They are destroyed in reverse, so Web ends first,
// while the server is still there.
class WebTest : public testing::Test {
protected:
    WebTest() {
        server.Get("/text", [](const httplib::Request& request, httplib::Response& response) {
            // The byte order mark in front lets a test tell text(), which drops it, from bytes(),
            // which keeps it.
            response.set_content(
                "\xEF\xBB\xBF" + request.get_header_value("Authorization") + "|" + request.get_param_value("q"),
                "text/plain");
        });
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.get_header_value("Content-Type") + "|" + request.body, "text/plain");
        });
        server.Get("/moved", [](const httplib::Request& request, httplib::Response& response) {
            response.set_redirect(request.get_param_value("to"));
        });
        server.Get("/large", [this](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(large, 'x'), "application/octet-stream");
        });
        // Promises more than it sends.
        server.Get("/torn", [](const httplib::Request&, httplib::Response& response) {
            // After the first 9 of 1000 announced bytes the provider is asked again with offset 9
            // and returns false, which breaks the answer off.
            response.set_content_provider(1000, "application/octet-stream",
                                          [](size_t offset, size_t, httplib::DataSink& sink) {
                                              return offset == 0 && sink.write("only this", 9);
                                          });
        });
        // Sends a little, and the rest when the test lets it.
        server.Get("/slow", [this](const httplib::Request&, httplib::Response& response) {
            response.set_content_provider(100, "text/plain", [this](size_t offset, size_t, httplib::DataSink& sink) {
                // The second request for data comes with offset 50 and waits here, so the client
                // stays at 50 of 100 bytes until release().
                if (offset > 0) released.wait();
                return sink.write(std::string(50, 's').data(), 50);
            });
        });
        // Files left from an earlier run would spoil the counts of filesInFolder().
        fs::remove_all(folder);
        fs::create_directories(folder);
    }
    ~WebTest() override {
        // Comes before the members are destroyed, since a handler still waiting for the promise
        // would hold its server thread.
        release();
        fs::remove_all(folder);
    }

    void release() {
        // A test may release before the destructor does. Setting a promise twice throws, so the
        // flag turns the second call into nothing.
        if (!std::exchange(m_isReleased, true)) m_release.set_value();
    }
    // Goes on, frame by frame, until the test holds.
    template <class Test>
    bool stepUntil(const Test& test) {
        // The limit turns a call that never ends into a failed test instead of a hanging one.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!test() && std::chrono::steady_clock::now() < end) {
            web.step();
            std::this_thread::yield();
        }
        // Asks once more, so a condition that came true in the last step counts even when the time
        // is over.
        return test();
    }
    // Returns the reference it was given. With a temporary call the result may be used only within
    // the same statement.
    const WebCall& await(const WebCall& call) {
        EXPECT_TRUE(stepUntil([&] { return call.done(); })) << call.address();
        return call;
    }
    std::string error(const std::string& address) { return await(web.get(address)).error(); }
    size_t filesInFolder() const { return size_t(std::distance(fs::directory_iterator(folder), {})); }

    std::promise<void> m_release;
    bool m_isReleased = false;
    std::shared_future<void> released = m_release.get_future().share();
    const size_t large = 3'000'000;
    // The process number keeps test programs that run side by side out of each other's folder.
    const fs::path folder = fs::temp_directory_path() / ("web_test_" + std::to_string(getpid()));
    httplib::Server server;
    Site site{server};
    DeviceProfile profile;
    Web web{profile};
};

TEST_F(WebTest, AnswersCarryStatusTextAndBytes) {
    const WebCall call = web.get(site.base + "/text?q=1", {{"Authorization", "Bearer abc"}});
    EXPECT_FALSE(call.done());
    await(call);
    EXPECT_EQ(call.error(), "");
    EXPECT_EQ(call.status(), 200);
    EXPECT_EQ(call.text(), "Bearer abc|1");
    // The literal is split because B is a hexadecimal digit and would otherwise be read as part of
    // the escape \xBF.
    EXPECT_EQ(call.bytes(),
              "\xEF\xBB\xBF"
              "Bearer abc|1");
    EXPECT_EQ(call.progress(), 1);
}

TEST_F(WebTest, BodiesAreJsonAFormOrWhatTheHeadersSay) {
    const std::string echo = site.base + "/echo";
    EXPECT_EQ(await(web.post(echo, R"({"a":1})")).text(), R"(application/json|{"a":1})");
    // The header name is in lower case and still replaces the JSON type that post() sets by
    // default.
    EXPECT_EQ(await(web.post(echo, "x", {{"content-type", "text/plain"}})).text(), "text/plain|x");
    EXPECT_EQ(await(web.postForm(echo, {{"code", "4/a b&c"}, {"empty", ""}})).text(),
              "application/x-www-form-urlencoded|code=4%2Fa%20b%26c&empty=");
}

TEST_F(WebTest, FailuresAreTold) {
    const WebCall missing = web.get(site.base + "/nothing");
    EXPECT_EQ(await(missing).error(), "the server answered 404");
    EXPECT_EQ(missing.status(), 404);

    EXPECT_NE(error("http://127.0.0.1:1/"), "");
    EXPECT_NE(error("no address"), "");
    EXPECT_NE(error(site.base + "/torn"), "");

    // The limits stay changed for the rest of the test. /slow sends only 50 bytes before it waits,
    // so below it is the time limit that ends the call and not this one.
    web.limits.answerBytes = 1000;
    EXPECT_EQ(error(site.base + "/large"), "the answer is larger than 1000 bytes");
    web.limits.answerSeconds = 0.1;
    EXPECT_NE(error(site.base + "/slow"), "");

    // The change reaches a Web that was built earlier, so the profile is looked at when a call is
    // made or run.
    profile.reachability = Reachability::None;
    EXPECT_EQ(error(site.base + "/text"), "no network");
}

TEST_F(WebTest, SpeaksOnlyHttpAlsoAfterARedirect) {
    // %3F and %3D arrive as "?" and "=", so the redirect leads to /text?q=2. No Authorization was
    // sent, hence nothing before the bar.
    EXPECT_EQ(await(web.get(site.base + "/moved?to=/text%3Fq%3D2")).text(), "|2");
    // The temporary stream closes at the end of the statement, so the file is complete before an
    // address points to it.
    std::ofstream(folder / "secret") << "secret";
    const std::string local = "file://" + (folder / "secret").string();
    for (const std::string& address : {local, site.base + "/moved?to=" + local}) {
        const WebCall call = web.get(address);
        EXPECT_NE(await(call).error(), "");
        EXPECT_EQ(call.text(), "");
    }
    // A line break in a header value would begin a second header, so such a call has to fail.
    EXPECT_NE(await(web.get(site.base + "/text", {{"A", "b\r\nAuthorization: stolen"}})).error(), "");
}

TEST_F(WebTest, DownloadsAppearWhenTheyAreComplete) {
    const fs::path file = folder / "bundle";
    const WebCall call = web.download(site.base + "/large", file);
    EXPECT_FALSE(fs::exists(file));
    EXPECT_EQ(await(call).error(), "");
    EXPECT_EQ(fs::file_size(file), large);
    // A download writes its body to the file and keeps none of it in the call.
    EXPECT_EQ(call.bytes(), "");

    const WebCall half = web.download(site.base + "/slow", folder / "half");
    EXPECT_TRUE(stepUntil([&] { return half.progress() > 0; }));
    EXPECT_EQ(half.progress(), 0.5f);
    EXPECT_FALSE(fs::exists(folder / "half"));
    release();
    EXPECT_EQ(await(half).error(), "");
    EXPECT_EQ(fs::file_size(folder / "half"), 100u);

    // What was there stays when the new one fails, and nothing unfinished is left.
    for (const char* path : {"/torn", "/nothing"}) EXPECT_NE(await(web.download(site.base + path, file)).error(), "");
    // The folder "none" does not exist, so the file cannot be made there even though the server
    // answers well.
    EXPECT_NE(await(web.download(site.base + "/large", folder / "none" / "bundle")).error(), "");
    EXPECT_EQ(fs::file_size(file), large);
    // Just "bundle" and "half" remain; a leftover of a failed download would be a third.
    EXPECT_EQ(filesInFolder(), 2u);
}

TEST_F(WebTest, DroppingACallCancelsIt) {
    // The optional lets the test end the life of the call in the middle of the transfer.
    std::optional<WebCall> call = web.download(site.base + "/slow", folder / "file");
    EXPECT_TRUE(stepUntil([&] { return call->progress() > 0; }));
    // This one file is the unfinished download, which has to vanish together with the call.
    EXPECT_EQ(filesInFolder(), 1u);
    call.reset();
    EXPECT_EQ(filesInFolder(), 0u);
    EXPECT_EQ(await(web.get(site.base + "/text")).error(), "");
}

TEST_F(WebTest, CallsOutliveTheDevice) {
    auto brief = std::make_unique<Web>(profile);
    const WebCall call = brief->get(site.base + "/slow");
    brief.reset();
    // No step is needed here: the end of Web itself completes its open calls with an error.
    EXPECT_TRUE(call.done());
    EXPECT_NE(call.error(), "");
}

TEST_F(WebTest, RefusesAServerThatCannotProveItsName) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509_set_version(certificate.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
    // Valid from an hour ago to an hour ahead, so the dates are no reason for the refusal.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("127.0.0.1"), -1, -1, 0);
    // Issuer and subject are the same, so the certificate vouches for itself and no known
    // authority stands behind it.
    X509_set_issuer_name(certificate.get(), name);
    X509_set_pubkey(certificate.get(), key.get());
    // Signing comes last because the signature covers the fields set above. The result is the
    // signature's size, or 0 on failure.
    ASSERT_GT(X509_sign(certificate.get(), key.get(), EVP_sha256()), 0);

    httplib::SSLServer secure(certificate.get(), key.get());
    // Atomic because the handler counts on a server thread while the test reads the value.
    std::atomic<int> asked = 0;
    secure.Get("/", [&](const httplib::Request&, httplib::Response&) { ++asked; });
    const Site secureSite(secure, "https");
    EXPECT_NE(error(secureSite.base + "/").find("certificate"), std::string::npos);
    EXPECT_EQ(asked, 0);
}

}  // namespace
