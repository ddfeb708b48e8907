/*
 * Requests a write lock on a whole file without waiting, and notes whether another process already
 * has it.
 */
#include "base/ProcessLock.hpp"

#include <cerrno>
#include <fcntl.h>
#include <unistd.h>

ProcessLock::ProcessLock(const std::filesystem::path& file) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    _file = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);

    struct flock whole {};
    whole.l_type = F_WRLCK;
    _isTaken = _file >= 0 && fcntl(_file, F_SETLK, &whole) != 0 && (errno == EACCES || errno == EAGAIN);
}

ProcessLock::~ProcessLock() {
    // Closing the file also gives up the lock.
    if (_file >= 0) close(_file);
}
