#include "framework/SharedObjectManager.hpp"

#include "framework/GameStateManager.hpp"
#include "platform/device/Device.hpp"
#include "settings/RecordNames.hpp"

#include <iostream>

SharedObjectManager& SharedObjectManager::getInstance() {
    static auto& instance = *new SharedObjectManager;
    return instance;
}

std::shared_ptr<LocalRecord> SharedObjectManager::getSharedObject(std::string_view name) {
    if (!_allowsSharedObjects) return nullptr;
    // A stored screen may hold an answer of the service, and with it the client session id.
    const bool holdsSecrets = name == SHARED_OBJECT_SESSION_DATA || name == GameStateManager::STORED_GAME_STATE;
    std::shared_ptr<LocalRecord> record = Device::current().records().open(name, holdsSecrets);
    if (!record) switchOff(name);
    return record;
}

void SharedObjectManager::clearObject(std::string_view name) {
    const std::shared_ptr<LocalRecord> record = getSharedObject(name);
    if (record && !record->clear()) switchOff(name);
}

void SharedObjectManager::switchOff(std::string_view failedName) {
    _allowsSharedObjects = false;
    std::cerr << "Nothing will be saved in this run: the record " << failedName << " in "
              << (Device::current().home() / "records").string() << " cannot be used.\n";
}

std::shared_ptr<LocalRecord> openRecord(std::string_view name) {
    return SharedObjectManager::getInstance().getSharedObject(name);
}

void storeField(std::string_view recordName, std::string_view field, RecordValue value) {
    if (const auto record = openRecord(recordName)) record->set(field, std::move(value));
}

RecordValue storedField(std::string_view recordName, std::string_view field) {
    const auto record = openRecord(recordName);
    return record ? record->get(field) : RecordValue();
}
