#pragma once

#include "base/Xml.hpp"

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// A value that a record keeps. Absent is not the same as an empty text.
struct RecordValue {
    using List = std::vector<RecordValue>;
    using Fields = std::map<std::string, RecordValue, std::less<>>;
    std::variant<std::monostate, bool, std::int32_t, double, std::string, List, Fields, XmlNode> value;

    template <class T> const T* as() const { return std::get_if<T>(&value); }
    bool isAbsent() const { return value.index() == 0; }

    /// The stored flag, or the fallback when the value is absent or of another type.
    bool flagOr(bool fallback) const;
    /// The stored number, cut to a whole one, or the fallback when the value is absent or no number.
    int integerOr(int fallback) const;
    /// The stored number, or the fallback when the value is absent or no finite number.
    double realOr(double fallback) const;
    /// The stored text, or the fallback when the value is absent or of another type.
    std::string textOr(std::string_view fallback) const;

    bool operator==(const RecordValue&) const = default;
};

/// Named values that outlive the program. Opening a name twice gives the same record.
class LocalRecord {
public:
    virtual ~LocalRecord() = default;
    /// Returns an absent value for an unknown key.
    virtual const RecordValue& get(std::string_view key) const = 0;
    /// Stores a copy of the value. An absent value removes the key.
    virtual void set(std::string_view key, RecordValue value) = 0;
    virtual void remove(std::string_view key) = 0;
    /// Writes the record to disk. Returns false on failure, and the file then keeps its old contents.
    virtual bool flush() = 0;
    /// Empties the record and removes its file. Returns false when the file cannot be removed.
    virtual bool clear() = 0;
};

/// All records, in one folder.
class LocalRecords {
public:
    virtual ~LocalRecords() = default;
    /// Returns null when the folder or the file cannot be used. A damaged file is renamed, and its record starts empty.
    /// A sealed record is encrypted, so that only this installation can read it.
    virtual std::shared_ptr<LocalRecord> open(std::string_view name, bool sealed = false) = 0;
    /// Writes the records that have changed. Returns false when one of them could not be written.
    virtual bool flushAll() = 0;
};

/// The destructor of the result also writes all changes.
std::unique_ptr<LocalRecords> openLocalRecords(const std::filesystem::path& folder);
