#pragma once

#include "platform/storage/LocalRecord.hpp"

/// Opens and clears the records that the device keeps between runs (RecordNames). The first failure switches all of
/// them off until the next run, with a message on the terminal: the game then plays on with what it has in memory.
class SharedObjectManager {
public:
    static SharedObjectManager& getInstance();

    /// Opens the record, or makes an empty one. Returns null once storage has failed in this run.
    std::shared_ptr<LocalRecord> getSharedObject(std::string_view name);
    /// Empties the record and removes its file.
    void clearObject(std::string_view name);

private:
    SharedObjectManager() = default;
    void switchOff(std::string_view failedName);

    bool _allowsSharedObjects = true;
};

/// Short for getSharedObject(). It returns null while storage is off.
std::shared_ptr<LocalRecord> openRecord(std::string_view name);
/// Writes one field of a record. While storage is off, nothing happens.
void storeField(std::string_view recordName, std::string_view field, RecordValue value);
/// Reads one field of a record. While storage is off, every field is absent.
RecordValue storedField(std::string_view recordName, std::string_view field);
