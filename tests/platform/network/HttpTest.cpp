/*
 * Checks the network against a real local server that gives scripted answers. A transfer reports
 * its outcome as one of three events, and the fixture turns each into a letter in heard: c for
 * complete, i for an input or output error, s for a security error. Events are told while the
 * network is stepped, not inside send(), so a test sends, calls run() with the number of letters
 * it expects and then compares. The cases cover outcomes, encoding, refusals, closing, time limits
 * and shutdown.
 */
#include "platform/network/Http.hpp"

#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"
#include "support/ScriptedServer.hpp"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

using namespace std::string_literals;

namespace {

struct Http : testing::Test {
    ScriptedServer server;
    std::unique_ptr<Network> network = openNetwork();
    std::string heard; // One letter for each event.
    Listenings listenings;

    // Listening begins after the request has been sent. That loses nothing as long as send()
    // itself tells no event, which the first test checks.
    std::shared_ptr<HttpTransfer> send(HttpRequest request) {
        auto transfer = network->send(std::move(request));
        listenings.on(*transfer, EventType::COMPLETE, [this] { heard += 'c'; });
        listenings.on(*transfer, EventType::IO_ERROR, [this] { heard += 'i'; });
        listenings.on(*transfer, EventType::SECURITY_ERROR, [this] { heard += 's'; });
        return transfer;
    }

    // Turns as the main loop does, until so many events have come.
    void run(std::size_t events) {
        // The deadline makes a missing event fail the test instead of hanging it. The count is of
        // all letters in heard, not of new ones, so a second run() in the same test needs the sum.
        // One step is taken even when enough have come.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        for (network->step(); heard.size() < events && std::chrono::steady_clock::now() < end; network->step())
            network->wait(100);
    }
};

TEST_F(Http, TellsExactlyOneOutcomeWithWhatCame) {
    const std::string xml = "<a>é</a>";
    // The status alone does not tell success: the answer that was cut off has 200 and fails,
    // keeping the part that came. One longer than maxBytes, 2000 against 1000, leaves an empty
    // body instead of a shortened one. Redirects are not followed; one to another host counts as a
    // security error.
    const struct {
        const char* what;
        ScriptedServer::Answer answer;
        char outcome;
        int status;
        std::string body;
    } cases[] {
        {"right", {xml}, 'c', 200, xml},
        {"empty", {""}, 'c', 200, ""},
        {"zeros", {"a\0b"s}, 'c', 200, "a\0b"s},
        {"failure with an answer", {xml, 500}, 'i', 500, xml},
        {"cut off", {"half", 200, {}, 100}, 'i', 200, "half"},
        {"junk", {"", 200, {}, 0, false, "\x16\x03 junk\r\n"}, 'i', 0, ""},
        {"nothing", {"", 200, {}, 0, false, "\r\n"}, 'i', 0, ""},
        {"too long", {std::string(2000, 'x')}, 'i', 200, ""},
        {"redirect", {"moved", 302, {{"Location", "/right"}}}, 'i', 302, "moved"},
        {"redirect elsewhere", {"", 302, {{"Location", "https://elsewhere.example/"}}}, 's', 302, ""}};
    for (const auto& [what, answer, outcome, status, body] : cases) {
        // run(1) would return at once if the letter of the case before were still there.
        heard.clear();
        server.answer("/call", answer);
        const auto transfer = send({.url = server.address("/call"), .maxBytes = 1000});
        EXPECT_TRUE(heard.empty()) << what; // Never inside the call.
        std::string failureBody;
        const auto note = [&](FailureEvent& event) {
            EXPECT_EQ(event.id, 2032);
            failureBody = event.body;
        };
        const Listening failure = transfer->on(EventType::IO_ERROR, note),
                        refusal = transfer->on(EventType::SECURITY_ERROR, note);
        run(1);
        // One more step, so that a second outcome for the same transfer would show as a second
        // letter.
        network->step();
        EXPECT_EQ(heard, std::string(1, outcome)) << what;
        EXPECT_EQ(transfer->status(), status) << what;
        EXPECT_EQ(transfer->body(), body) << what;
        EXPECT_EQ(failureBody, outcome == 'c' ? "" : body) << what;
    }
}

TEST_F(Http, PostsFormsAndHeadersAsTheyAre) {
    // The server knows the address in its encoded form, while the request below is given a plain
    // space.
    server.answer("/login?a=b%20c", {"ok"});
    const std::string longText(200'000, 'x');
    const auto transfer = send(
        {.url = server.address("/login?a=b c"),
         .post = true,
         .form = {{"userName", "Zoë & Co"}, {"empty", ""}, {"userName", "a+b=c\n"}, {"log", longText}},
         .headers = {{"Cookie", "session=1; x=\"2\""}, {"X-Empty", ""}}});
    run(1);
    ASSERT_EQ(heard, "c");
    const auto request = server.requests().at(0);
    EXPECT_EQ(request.method, "POST");
    // Fields keep their order, a repeated name and an empty value included. A space becomes a
    // plus, a real plus %2B, and the ë its two UTF-8 bytes.
    EXPECT_EQ(request.body, "userName=Zo%C3%AB+%26+Co&empty=&userName=a%2Bb%3Dc%0A&log=" + longText);
    // Framed by line breaks, a text matches whole lines only. "X-Empty:" shows that a header
    // without a value is still sent.
    for (const char* const line :
         {"Content-Type: application/x-www-form-urlencoded", "Cookie: session=1; x=\"2\"", "X-Empty:"})
        EXPECT_NE((request.head + "\r\n").find("\r\n"s + line + "\r\n"), std::string::npos) << line;
    // With an Expect header a client holds back the body until the server agrees. None may be
    // sent, even for a body of more than 200,000 bytes.
    EXPECT_EQ(request.head.find("Expect"), std::string::npos);
}

// The server may have done what it read, so a second POST could buy the same thing twice.
TEST_F(Http, APostIsSentOnceAlsoWhenTheServerHangsUp) {
    // The first answer leaves the connection open, so the purchase can travel over a used one. A
    // hang-up there is where HTTP clients commonly try again by themselves.
    server.answer("/list", {.body = "ok", .keepsAlive = true});
    server.answer("/buy", {.hangsUp = true});
    const auto list = send({.url = server.address("/list"), .post = true});
    run(1);
    const auto purchase = send({.url = server.address("/buy"), .post = true, .form = {{"item", "1"}}});
    // Two letters in all: the c of the list and the i of the purchase.
    run(2);
    EXPECT_EQ(heard, "ci");
    EXPECT_EQ(server.requests().size(), 2u);
}

TEST_F(Http, RefusesWhatIsNotSafe) {
    const std::vector<HttpRequest> requests {
        {.url = "http://example.com/"},
        {.url = "http://127.example.com/"},
        {.url = "http://127.0.0.1@example.com/"},
        {.url = "file:///etc/passwd"},
        {.url = "ftp://127.0.0.1/"},
        {.url = ""},
        {.url = server.address("/\r\nX: y")},
        {.url = server.address(), .headers = {{"Cookie", "a\r\nHost: b"}}},
        {.url = server.address(), .headers = {{"Cookie: a\r\nX", "b"}}}};
    std::vector<std::shared_ptr<HttpTransfer>> transfers;
    for (const HttpRequest& request : requests) transfers.push_back(send(request));
    EXPECT_TRUE(heard.empty());
    // A refused request still counts as under way until a step has told its event.
    EXPECT_TRUE(network->isBusy());
    run(requests.size());
    EXPECT_EQ(heard, std::string(requests.size(), 's'));
    EXPECT_TRUE(server.requests().empty());
}

TEST_F(Http, SeveralGoAtOnceAndClosedOnesAreSilent) {
    server.answer("/slow", {.silent = true});
    server.answer("/icon", {"icon"});
    const auto closed = send({.url = server.address("/slow")});
    auto dropped = send({.url = server.address("/slow")});
    send({.url = server.address("/icon")})->close(); // Before it has connected.
    std::vector<std::shared_ptr<HttpTransfer>> icons;
    for (int icon = 0; icon < 12; ++icon) icons.push_back(send({.url = server.address("/icon")}));
    // The two slow requests are still open and must not hold up the icons.
    run(12);
    EXPECT_EQ(heard, std::string(12, 'c'));
    // Twelve icons and two slow ones; the icon closed at once is not among them.
    ASSERT_TRUE(server.awaitRequests(14));

    closed->close();
    // Letting go of the last handle has to end a transfer just as close() does.
    dropped.reset();
    EXPECT_TRUE(server.awaitSilence());
    network->step();
    EXPECT_EQ(heard.size(), 12u);
    EXPECT_FALSE(network->isBusy());
}

TEST_F(Http, AListenerMayCloseTheNextOneAndSendAnother) {
    server.answer("/a", {"a"});
    // Sent past the fixture's send(), so these two write an x from their own listener and no c.
    auto first = network->send({.url = server.address("/a")}), second = network->send({.url = server.address("/a")});
    std::shared_ptr<HttpTransfer> third;
    const auto listen = [&](std::shared_ptr<HttpTransfer>& own, std::shared_ptr<HttpTransfer>& other) {
        return own->on(EventType::COMPLETE, [&] {
            // This drops the test's handle to the very transfer whose event is being told, so the
            // step that tells it has to cope with that.
            own.reset();
            if (other) other->close();
            // A request started from within a listener, once only. It goes through the fixture and
            // ends in the c.
            if (!third) third = send({.url = server.address("/a")});
            heard += "x";
        });
    };
    const Listening a = listen(first, second), b = listen(second, first);
    run(2);
    EXPECT_TRUE(heard == "xc" || heard == "xxc") << heard; // The second may have ended in an earlier step.
}

TEST_F(Http, GivesUpOnASilentServerWhenToldTo) {
    server.answer("/slow", {.silent = true});
    const auto patient = send({.url = server.address("/slow")});
    const auto hasty = send({.url = server.address("/slow"), .timeoutSeconds = 1});
    // The hasty one gives up after its second. The patient one set no limit and keeps the network
    // busy.
    run(1);
    EXPECT_EQ(heard, "i");
    EXPECT_TRUE(network->isBusy());
}

TEST_F(Http, GivesUpOnWhatWouldNeverEnd) {
    // The body is a single byte, so maxBytes has no hold on it. What goes on is the trailer after
    // the last chunk, some 300,000 bytes, and no time limit is set here.
    std::string trailers = "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n1\r\na\r\n0\r\n";
    for (int i = 0; i < 300; ++i) trailers += "More: " + std::string(1000, 'x') + "\r\n";
    server.answer("/trailers", {.raw = trailers + "\r\n"});
    server.answer("/trickle", {.missingBytes = 1000, .trickles = true});
    const auto longTail = send({.url = server.address("/trailers")});
    // Bytes keep coming, so a limit on idle time would not end this one; the second has to cover
    // the whole transfer.
    const auto trickle = send({.url = server.address("/trickle"), .timeoutSeconds = 1});
    // An https address for a server that speaks plain HTTP: the handshake cannot finish, and the
    // limit must cover that phase too.
    const auto noHandshake = send({.url = replaceAll(server.address(), "http", "https"), .timeoutSeconds = 1});
    run(3);
    EXPECT_EQ(heard, "iii");
}

TEST_F(Http, AForgottenRequestLeavesAllTheSame) {
    server.answer("/log", {"ok"});
    network->sendAndForget({.url = server.address("/log"), .post = true, .form = {{"text", "bye"}}});
    network->sendAndForget({.url = "http://example.com/"});
    // No step has run since the requests were handed over, so the network has to get the post out
    // before it is gone. The refused one must not prevent that.
    network.reset(); // The end of the program.
    ASSERT_EQ(server.requests().size(), 1u);
    EXPECT_EQ(server.requests()[0].body, "text=bye");
}

TEST_F(Http, AnAnswerThatCameDuringAStallIsThereInTheNextStep) {
    server.answer("/call", {std::string(50'000, 'x')});
    const auto transfer = send({.url = server.address("/call")});
    while (server.requests().empty()) {
        network->step();
        network->wait(10);
    }
    // The network is not stepped while the server is waited for, which plays the stall. The single
    // step that follows has to take in all 50,000 bytes and tell the outcome.
    server.awaitSilence();
    network->step();
    EXPECT_EQ(heard, "c");
}

// A server with a certificate that nobody has signed.
TEST_F(Http, AStrangeCertificateIsRefused) {
    const TemporaryFolder folder;
    const std::string key = folder.path() / "key", certificate = folder.path() / "certificate";
    // The certificate is made out to localhost, the name used in the address below, so the missing
    // signature is what remains to object to.
    const std::string make = "openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -keyout " + key
        + " -out " + certificate + " 2>/dev/null";
    ASSERT_EQ(std::system(make.c_str()), 0);
    int output[2];
    ASSERT_EQ(pipe(output), 0);
    const pid_t secureServer = fork();
    if (secureServer == 0) {
        dup2(output[1], STDOUT_FILENO);
        // Port 0 lets the system choose a free one, so the real number has to be read from what
        // the server prints into the pipe.
        execlp(
            "openssl", "openssl", "s_server", "-accept", "127.0.0.1:0", "-www", "-key", key.c_str(), "-cert",
            certificate.c_str(), nullptr);
        // Reached only if the program could not be started; without it the child would run on as a
        // second copy of the tests.
        _exit(1);
    }
    // With the parent's copy of this end closed, a server that dies gives an end of file, and the
    // read below fails instead of waiting forever.
    close(output[1]);
    std::string said;
    // Reading goes on to the end of the line, because the port may arrive in pieces and half a
    // number would look like a valid one.
    for (char character; said.find("ACCEPT 127.0.0.1:") == std::string::npos || said.back() != '\n'; said += character)
        ASSERT_EQ(read(output[0], &character, 1), 1) << said;
    const std::string port = trim(said.substr(said.rfind(':') + 1));

    const auto transfer = send({.url = "https://localhost:" + port + "/"});
    run(1);
    EXPECT_EQ(heard, "s");
    EXPECT_EQ(transfer->body(), "");
    kill(secureServer, SIGKILL);
    waitpid(secureServer, nullptr, 0);
}

} // namespace
