/*
 * Starts the service as a separate process and speaks to it over HTTP, to test what the in-memory
 * fixture cannot: the command line, the port, restarts and raw requests. Program launches it
 * through a shell, takes the first line it prints as its address and sends requests there. Later
 * lines can be read from the same pipe, and an empty one tells that the program has ended.
 */
#include "Client.hpp"

#include <httplib.h>
#include <spawn.h>
#include <sys/wait.h>

namespace {

const char* const FORM = "application/x-www-form-urlencoded";

/// Runs the program through the shell, and kills it at the end.
class Program {
public:
    // With "exec" the shell turns into the program, so _pid is the program itself. With an empty
    // launch the shell stays as its parent. The arguments are read by the shell too, so they may
    // hold redirections and "&".
    Program(const TemporaryFolder& home, const std::string& arguments = "", const std::string& launch = "exec") {
        std::string command = launch + " '" SERVICE_PROGRAM "' --home '" + home.path().string() + "' " + arguments;
        std::string shell = "/bin/sh", flag = "-c";
        char* const words[] {shell.data(), flag.data(), command.data(), nullptr};
        int ends[2];
        // Close-on-exec keeps the child from inheriting these two descriptors. The copy that
        // becomes its standard output does not carry the flag and stays open.
        if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("No pipe can be made");
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
        if (posix_spawn(&_pid, words[0], &actions, nullptr, words, environ) != 0) throw std::runtime_error("No shell");
        posix_spawn_file_actions_destroy(&actions);
        // If this end stayed open here, the pipe would never report its end and readLine would
        // wait forever after the program is gone.
        close(ends[1]);
        _output = ends[0];
        // Waits until the program has printed its address. If it ends without printing, the
        // address is empty.
        address = readLine();
    }
    ~Program() {
        killShell();
        close(_output);
    }

    /// Returns an empty text once the program has ended.
    std::string readLine() const {
        std::string line;
        // Reads byte by byte so that nothing after the line break is taken from the pipe and lost
        // to the next call.
        for (char letter; read(_output, &letter, 1) == 1 && letter != '\n';) line += letter;
        return line;
    }

    void killShell() {
        // kill with 0 would hit the whole process group of the test. The exchange below sets _pid
        // to 0, so the destructor can call this again after a test has.
        if (_pid == 0) return;
        // SIGKILL gives the program no chance to save, so whatever a restart finds was written
        // while it ran.
        kill(_pid, SIGKILL);
        waitpid(std::exchange(_pid, 0), nullptr, 0);
    }

    standin::Response send(const standin::Request& request) const {
        httplib::Client http(address);
        const httplib::Headers headers(request.headers.begin(), request.headers.end());
        const httplib::Params form(request.form.begin(), request.form.end());
        const auto result = request.post ? http.Post(request.url, headers, form) : http.Get(request.url, headers);
        // Status 0 stands for no answer at all, such as a refused connection.
        if (!result) return {.status = 0};
        return {.status = result->status, .body = result->body};
    }

    std::string address;

private:
    pid_t _pid = 0;
    int _output = -1;
};

// Takes the text between the mark and the next quotation mark, or returns an empty text if the
// page has no token.
std::string tokenOf(const std::string& page) {
    const std::string_view mark = "id=\"token\" value=\"";
    const std::size_t at = page.find(mark);
    if (at == std::string::npos) return "";
    const std::size_t begin = at + mark.size();
    return page.substr(begin, page.find('"', begin) - begin);
}

TEST(Program, ANewPlayerSignsUpTrainsBuysAndFindsItAllAfterARestart) {
    const TemporaryFolder home;
    std::optional<Program> program(home);
    // Captures the optional by reference, so the same client reaches the new program after emplace
    // below, even at another address.
    Client client([&](const standin::Request& request) { return program->send(request); });

    EXPECT_EQ(textAt(client.call("getSystemInfo"), "MobileRegistrationUrl"), program->address + "/sign-up");
    const standin::Response form = client.send({"/sign-up?deviceId=localTest&platform=Linux_test_app"});
    EXPECT_NE(form.body.find("<form"), std::string::npos);
    // Holds a letter outside ASCII and the characters that have a meaning in a form, so a mistake
    // in encoding either way would spoil the later login.
    const std::string password = "crème & 100% =+";
    const std::string token =
        tokenOf(client.send({"/sign-up", true, {{"username", "Tilly"}, {"password", password}}}).body);
    ASSERT_TRUE(token.starts_with("Tilly|"));

    const XmlNode login = client.logIn({{"sessionToken", token}});
    EXPECT_EQ(login.children("CharacterData").size(), 1);
    EXPECT_EQ(login.children("PetData").size(), 1);
    for (int game = 0; game < 3; ++game) {
        client.call("startMinigame");
        client.call("getPetTrainingRewards");
    }
    client.call("buyCrownShopItem", client.offerOf("MW-TOWER-STAR"));

    // Kills the first program and then starts another on the same home. The client still holds the
    // old session, which must remain valid.
    program.emplace(home);
    EXPECT_EQ(numberAt(client.call("isSessionValid"), "Status/Code"), 0);
    const XmlNode again = client.logIn({{"username", "Tilly"}, {"password", password}});
    EXPECT_EQ(numberAt(again, "PetData/PetLevel"), 2);
    // Three games at 2 energy each leave 34 of 40, and the tower for 800 leaves 1700 of 2500
    // crowns.
    EXPECT_EQ(numberAt(again, "CharacterData/Energy"), 40 - 3 * 2);
    EXPECT_EQ(numberAt(again, "Inventory/Crowns"), 2500 - 800);
    EXPECT_EQ(textAt(again, "Inventory/Item/Sku"), "MW-TOWER-STAR");
    EXPECT_EQ(textAt(again, "MapsCompleted"), "MAP-QA-001");
}

TEST(Program, RefusesBadRequestsAndGoesOn) {
    const TemporaryFolder home;
    const Program program(home, "--order 'getPetNames http 503'");
    const std::string info = CALLS + "getSystemInfo";
    // The last row spells "Munchwall" with %77 for the w and must pass, while "%4" and "%zzz" are
    // no valid escapes. The row with 20 MiB must be turned down for its size.
    const struct {
        std::string method, path, type, body;
        int status;
    } cases[] {
        {"POST", CALLS + "getCharacterList", FORM, "minigameId=Munchwall", 404},
        {"POST", "/rest/getSystemInfo", FORM, "minigameId=Munchwall", 404},
        {"GET", info, "", "", 405},
        {"DELETE", info, "", "", 405},
        {"POST", info, "text/xml", "", 415},
        {"POST", info, FORM, "minigameId=%4", 400},
        {"POST", info, FORM, "minigameId=%zzz", 400},
        {"POST", info, FORM, "minigameId=" + std::string(20 << 20, 'x'), 413},
        {"GET", "/file/../content/accounts.xml", "", "", 400},
        {"GET", "/file/%2e%2e%2fcontent%2faccounts.xml", "", "", 400},
        {"GET", "/file//etc/passwd", "", "", 404},
        {"POST", CALLS + "getPetNames", FORM, "minigameId=Munchwall", 503},
        {"POST", info, FORM, "minigameId=Munch%77all", 200},
    };
    for (const auto& [method, path, type, body, status] : cases) {
        httplib::Request request;
        request.method = method;
        request.path = path;
        request.body = body;
        request.set_header("Content-Type", type);
        httplib::Client http(program.address);
        // Sends the path as written. Otherwise the client could encode the dots and percent signs
        // that these cases are about.
        http.set_url_encode(false);
        const auto result = http.send(request);
        // An answer must come each time, which also shows that the previous request did not bring
        // the program down.
        ASSERT_TRUE(result) << method << ' ' << path;
        EXPECT_EQ(result->status, status) << method << ' ' << path << ' ' << body.substr(0, 20);
    }
}

TEST(Program, AnswersNoPageOfAnotherSite) {
    const TemporaryFolder home;
    const Program program(home);
    const std::string port = program.address.substr(program.address.rfind(':'));
    // Both headers have to fit. The right host with another port in the origin is refused, and so
    // is a foreign host whose origin agrees with it.
    const struct {
        std::string host, origin;
        int status;
    } cases[] {
        {"127.0.0.1" + port, "", 200},
        {"localhost" + port, "", 200},
        {"127.0.0.1" + port, program.address, 200}, // Its own page with crowns.
        {"127.0.0.1" + port, "http://elsewhere.example", 403},
        {"127.0.0.1" + port, "http://127.0.0.1:1", 403},
        {"127.0.0.1" + port, "null", 403},
        {"elsewhere.example" + port, "", 403},
        {"elsewhere.example" + port, "http://elsewhere.example" + port, 403},
    };
    for (const auto& [host, origin, status] : cases) {
        standin::Request request {"/crowns", true, {{"username", "demo"}}, {{"Host", host}}};
        if (!origin.empty()) request.headers.emplace_back("Origin", origin);
        EXPECT_EQ(program.send(request).status, status) << host << ' ' << origin;
    }
}

TEST(Program, PrintsNoControlCharactersOfARequest) {
    const TemporaryFolder home;
    // Sends the error output into the pipe as well, so that readLine can fetch the complaint after
    // the address.
    const Program program(home, "2>&1");
    // The path decodes to an escape character, "[2J", the control character U+009B and "2J". Only
    // the printable part may appear in the output.
    program.send({"/%1B%5B2J%C2%9B2J"});
    EXPECT_EQ(program.readLine(), "stand-in: /[2J2J: There is no such call or page");
}

TEST(Program, ListensOnLoopbackAloneAndDoesNotShareItsPort) {
    const TemporaryFolder home;
    const Program first(home);
    ASSERT_TRUE(first.address.starts_with("http://127.0.0.1:"));
    const std::string port = first.address.substr(first.address.rfind(':') + 1);
    EXPECT_FALSE(httplib::Client("http://127.0.0.2:" + port).Get("/"));
    // The second program must end without printing an address, because the first still holds the
    // port.
    EXPECT_EQ(Program(home, "--port " + port).address, "");
}

TEST(Program, EndsWhenItsParentIsKilled) {
    const TemporaryFolder home;
    // The shell replaces $$ with its own process id, runs the program in the background and waits.
    // Killing the shell therefore leaves the program without the parent it was told to watch.
    Program program(home, "--parent $$ & wait", "");
    EXPECT_EQ(program.send({"/"}).status, 200);
    program.killShell();
    // Returns once the program has closed its end of the pipe. If it lived on, the test would hang
    // here.
    EXPECT_EQ(program.readLine(), "");
}

} // namespace
