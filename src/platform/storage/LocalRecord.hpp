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
    virtual const RecordValue& get(std::string_view key) const = 0; // An absent value when there is none.
    virtual void set(
        std::string_view key, RecordValue value) = 0; // Copies; later changes of the original stay outside.
    virtual void remove(std::string_view key) = 0;
    virtual bool flush() = 0; // On disk when it returns true. Nothing is lost of the old state when it fails.
    virtual bool clear() = 0; // Also the file; false when that cannot be removed.
};

/// All records, in one folder.
class LocalRecords {
public:
    virtual ~LocalRecords() = default;
    /// None when the folder cannot be used. A damaged file is put aside and its record starts empty. The values of a
    /// sealed record can be read on this installation only.
    virtual std::shared_ptr<LocalRecord> open(std::string_view name, bool sealed = false) = 0;
    /// Writes the records that have changed. Returns false when one of them could not be written.
    virtual bool flushAll() = 0;
};

/// Changes are also written when this ends.
std::unique_ptr<LocalRecords> openLocalRecords(const std::filesystem::path& folder);
