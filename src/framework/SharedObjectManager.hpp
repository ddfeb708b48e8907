#pragma once

#include "platform/storage/LocalRecord.hpp"

/// Opens and clears the records that the device keeps between runs (RecordNames). The first failure switches all of
/// them off until the next run: the game then plays on with what it has in memory.
class SharedObjectManager {
public:
    static SharedObjectManager& getInstance();

    std::shared_ptr<LocalRecord> getSharedObject(
        std::string_view name);              // Empty when it is new; none once they are off.
    void clearObject(std::string_view name); // All of it, also on the disk.

private:
    SharedObjectManager() = default;
    bool _allowsSharedObjects = true;
};
