#pragma once

#include "platform/storage/LocalRecord.hpp"

/// Opens and clears the records that the device keeps between runs (RecordNames). The first failure switches all of
/// them off until the next run: the game then plays on with what it has in memory.
class SharedObjectManager {
public:
    static SharedObjectManager& getInstance();

    /// Opens the record, or makes an empty one. Returns null once storage has failed in this run.
    std::shared_ptr<LocalRecord> getSharedObject(std::string_view name);
    /// Empties the record and removes its file.
    void clearObject(std::string_view name);

private:
    SharedObjectManager() = default;
    bool _allowsSharedObjects = true;
};
