#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <memory>
#include <string>

// The game has many single instances that live as long as the process, so each test needs a process of its own. CTest
// starts the program once for each test. When the program is started directly, it starts the processes itself.
namespace {

/// Prints the tests and their failures, without the headings that would be repeated for each process.
class BriefPrinter : public testing::EmptyTestEventListener {
public:
    explicit BriefPrinter(testing::TestEventListener* printer) : _printer(printer) {}

    void OnTestStart(const testing::TestInfo& test) override { _printer->OnTestStart(test); }
    void OnTestPartResult(const testing::TestPartResult& result) override { _printer->OnTestPartResult(result); }
    void OnTestEnd(const testing::TestInfo& test) override { _printer->OnTestEnd(test); }

private:
    std::unique_ptr<testing::TestEventListener> _printer;
};

bool namesOneTest(const std::string& filter) {
    return filter.find_first_of("*?:-") == std::string::npos;
}

/// The exit code of a process for which no test was left.
constexpr int NO_TEST = 2;

/// Runs the test with this index among those that the filter selects.
int runOnly(int index) {
    testing::UnitTest& tests = *testing::UnitTest::GetInstance();
    // With as many shards as there are tests, each shard has one test at most.
    setenv("GTEST_TOTAL_SHARDS", std::to_string(tests.total_test_count()).c_str(), 1);
    setenv("GTEST_SHARD_INDEX", std::to_string(index).c_str(), 1);
    testing::TestEventListeners& listeners = tests.listeners();
    listeners.Append(new BriefPrinter(listeners.Release(listeners.default_result_printer())));
    const int result = RUN_ALL_TESTS();
    return tests.test_to_run_count() > 0 ? result : NO_TEST;
}

/// Returns the exit code of the process.
int runInChild(int index) {
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) std::exit(runOnly(index));
    int status = 0;
    const bool hasExited = waitpid(child, &status, 0) == child && WIFEXITED(status);
    return hasExited ? WEXITSTATUS(status) : EXIT_FAILURE;
}

int runEachInItsOwnProcess() {
    const int count = testing::UnitTest::GetInstance()->total_test_count();
    int run = 0;
    int failed = 0;
    for (; run < count; ++run) {
        const int result = runInChild(run);
        if (result == NO_TEST) break;
        if (result != EXIT_SUCCESS) ++failed;
    }
    std::printf("%d tests were run, and %d failed.\n", run, failed);
    return failed == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}

} // namespace

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    if (GTEST_FLAG_GET(list_tests) || namesOneTest(GTEST_FLAG_GET(filter))) return RUN_ALL_TESTS();
    return runEachInItsOwnProcess();
}
