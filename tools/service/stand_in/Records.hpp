#pragma once

#include "stand_in/Call.hpp"

/// The records that answers are made of.
namespace standin {

void addText(XmlNode& parent, std::string_view name, std::string_view text);
void addNumber(XmlNode& parent, std::string_view name, std::int64_t number);

/// Escapes commas and markup as %hh, and what lies beyond ASCII as %uhhhh.
std::string percentEncoded(std::string_view text);

std::string_view salesTypeOf(ProductKind kind);
std::string mapScoresText(const Counts& bestScores);

XmlNode characterRecord(const Call& call, const Character& character);
XmlNode petRecord(const Call& call, const Pet& pet);
/// The pet's id and those values that differ from before.
XmlNode changedPetRecord(const Call& call, const Pet& before, const Pet& pet);
XmlNode gainsRecord(const Stats& gains, int experience);

/// The crowns alone. Only some answers may carry it: in the others the game takes it for an empty list of items.
XmlNode balanceRecord(const Account& account);
/// The crowns and every item.
XmlNode inventoryRecord(const Content& content, const Account& account);

/// Adds a record for every snack that the character owns.
void addSnackRecords(Call& call, const Character& character);

} // namespace standin
