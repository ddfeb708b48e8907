#pragma once

#include "platform/storage/LocalRecord.hpp"

/// The text of a record's file: XML that a person can read and mend, one line for each field.
std::string writeRecord(const RecordValue::Fields& fields);

/// Throws XmlError, with the place, when the text is no record or one of a later kind.
RecordValue::Fields readRecord(std::string_view text, std::string_view fileName);
