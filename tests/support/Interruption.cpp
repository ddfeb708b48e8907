#include "support/Interruption.hpp"

#include <csignal>
#include <stdexcept>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

bool runUntilCall(int call, const std::function<void()>& action) {
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("no process for the action");
    if (child == 0) {
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(2);
        std::raise(SIGSTOP); // The parent takes over here.
        action();
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // The system stops the child at the beginning of a call and again at its end.
    for (int stop = 0; WIFSTOPPED(status); ++stop) {
        if (stop == 2 * call - 1) {
            kill(child, SIGKILL);
            waitpid(child, &status, 0);
            return true;
        }
        ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
        waitpid(child, &status, 0);
    }
    if (!WIFEXITED(status) || WEXITSTATUS(status) != 0) throw std::runtime_error("the action cannot be watched");
    return false;
}
