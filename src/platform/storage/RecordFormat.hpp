#pragma once

#include "platform/storage/LocalRecord.hpp"

/// The text of a record's file: XML that a person can read and mend, one line for each field.
std::string writeRecord(const RecordValue::Fields& fields);

/// Throws XmlError, with file and line, when the text is not a record or has another version.
RecordValue::Fields readRecord(std::string_view text, std::string_view fileName);
