#pragma once

#include <filesystem>

/// Keeps other processes away from what this one uses. The system ends the lock with the process, even after a kill;
/// the empty file remains.
class ProcessLock {
public:
    explicit ProcessLock(const std::filesystem::path& file);
    ~ProcessLock();
    ProcessLock(const ProcessLock&) = delete;
    ProcessLock& operator=(const ProcessLock&) = delete;

    /// Whether another process holds the lock. Where no file can be written, nobody can hold it.
    bool isTaken() const { return _isTaken; }

private:
    int _file;
    bool _isTaken = false;
};
