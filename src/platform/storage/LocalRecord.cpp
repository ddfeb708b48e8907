/*
 * Keeps each record as a map in memory and as an XML file in one folder. open() loads a record
 * once and then hands out the same object; set() and remove() change the map and mark it, and
 * flush() writes it if marked. RecordFolder writes what is left in its destructor, so changes made
 * after that need a flush() of their own.
 */
#include "platform/storage/LocalRecord.hpp"

#include "base/Files.hpp"
#include "platform/storage/RecordFormat.hpp"
#include "platform/storage/Seal.hpp"

#include <iostream>

namespace {

// get() returns a reference, so the absent value must outlive the call.
const RecordValue ABSENT;

class RecordFile : public LocalRecord {
public:
    /// With a seal its text is kept as <sealed>...</sealed>.
    RecordFile(std::filesystem::path file, std::optional<Seal> seal) : _file(std::move(file)), _seal(std::move(seal)) {}

    /// False when there is a file that cannot be read now: to start empty would overwrite it.
    bool load() {
        const std::optional<std::string> text = Files::read(_file);
        if (!text) {
            std::error_code error;
            // A missing file is a new, empty record. Where even this cannot be determined, loading
            // fails.
            return !std::filesystem::exists(_file, error) && !error;
        }
        try {
            _fields = readRecord(_seal ? unsealed(*text) : *text, name());
        } catch (const XmlError& fault) {
            std::filesystem::path aside = _file;
            aside += ".damaged";
            std::error_code error;
            std::filesystem::rename(_file, aside, error);
            std::cerr << fault.what() << "; the file is put aside as " << aside.filename() << '\n';
            // When the rename fails, open() returns null, so that no later flush overwrites the
            // damaged file.
            return !error;
        }
        return true;
    }

    const RecordValue& get(std::string_view key) const override {
        const auto found = _fields.find(key);
        return found == _fields.end() ? ABSENT : found->second;
    }

    void set(std::string_view key, RecordValue value) override {
        // An equal value causes no write, and neither does an absent one for an unknown key.
        if (get(key) == value) return;
        if (value.isAbsent()) {
            remove(key);
            return;
        }
        _fields.insert_or_assign(std::string(key), std::move(value));
        _changed = true;
    }

    void remove(std::string_view key) override {
        const auto found = _fields.find(key);
        if (found == _fields.end()) return;
        _fields.erase(found);
        _changed = true;
    }

    bool flush() override {
        if (!_changed) return true;
        std::string text = writeRecord(_fields);
        if (_seal) text = "<sealed>" + _seal->encrypt(text, name()) + "</sealed>\n";
        // After a failed write the mark stays, so the next flush tries again.
        _changed = !Files::write(_file, text);
        return !_changed;
    }

    bool clear() override {
        _fields.clear();
        _changed = !Files::remove(_file); // What could not be removed is replaced by the next flush.
        return !_changed;
    }

private:
    std::string name() const { return _file.filename().string(); }

    // The XmlError makes load() put the file aside like a damaged one. That also happens to a
    // plain record opened as sealed, and to a sealed one opened as plain, so a name must keep the
    // same flag.
    std::string unsealed(const std::string& text) const {
        const XmlNode node = readXml(text, name());
        if (node.name() == "sealed")
            if (auto opened = _seal->decrypt(node.text(), name())) return *std::move(opened);
        throw XmlError(name() + ":1: The record was not sealed here");
    }

    std::filesystem::path _file;
    std::optional<Seal> _seal;
    RecordValue::Fields _fields;
    bool _changed = false;
};

class RecordFolder : public LocalRecords {
public:
    explicit RecordFolder(std::filesystem::path folder) : _folder(std::move(folder)) {}
    ~RecordFolder() override { writeChanges(); }

    std::shared_ptr<LocalRecord> open(std::string_view name, bool sealed) override {
        // For a record that is already open, `sealed` has no effect.
        if (const auto found = _records.find(name); found != _records.end()) return found->second;
        std::error_code error;
        std::filesystem::create_directories(_folder, error);
        // The folder may have existed before, so this test decides and not the result of creating
        // it.
        if (!Files::isSafeName(name) || !std::filesystem::is_directory(_folder, error)) return nullptr;

        std::optional<Seal> seal;
        // The key file has no ".xml", so a record called "key" does not collide with it.
        if (sealed && !(seal = Seal::withKeyFile(_folder / "key"))) return nullptr;
        const auto record = std::make_shared<RecordFile>(_folder / (std::string(name) + ".xml"), std::move(seal));
        if (!record->load()) return nullptr;
        _records.emplace(name, record);
        return record;
    }

    bool flushAll() override { return writeChanges(); }

private:
    bool writeChanges() {
        bool allWritten = true;
        for (const auto& [name, record] : _records) {
            // One failure does not keep the other records from being written.
            if (record->flush()) continue;
            std::cerr << "The record " << name << " could not be written.\n";
            allWritten = false;
        }
        return allWritten;
    }

    std::filesystem::path _folder;
    std::map<std::string, std::shared_ptr<RecordFile>, std::less<>> _records;
};

} // namespace

std::unique_ptr<LocalRecords> openLocalRecords(const std::filesystem::path& folder) {
    return std::make_unique<RecordFolder>(folder);
}
