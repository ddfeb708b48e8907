#pragma once

#include "stand_in/Account.hpp"

class XmlNode;

namespace standin {

class Content;
class Element;

/// Reads an account of the state file or of accounts.xml, which has the same form but no ids and sessions.
/// Species and snacks must be in the content.
Account readAccount(const Element& element, const Content& content);
XmlNode writeAccount(const Account& account);

/// Reads the attributes "strength" to "power". A missing one is 0.
Stats readStats(const Element& element);

} // namespace standin
