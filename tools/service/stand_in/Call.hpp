#pragma once

#include "base/Xml.hpp"
#include "stand_in/Content.hpp"
#include "stand_in/State.hpp"

#include <climits>

class Random;

namespace standin {

/// The status codes that the stand-in refuses with. docs/service.md says what each means.
enum class Code {
    WrongPassword = 1001,
    WrongToken = 1002,
    LoggedInElsewhere = 1003,
    BadRequest = 3000,
    WrongGameCheck = 3100,
    ShopClosed = 4201,
    TrainingOff = 4202,
    PrizesOff = 4203,
    NotEnoughCrowns = 6201,
    ShopPriceChanged = 6202,
    AlreadyBought = 6206,
    CannotBeUsed = 6207,
    SnackGone = 6208,
    NotEnoughEnergy = 7100,
    QuickPriceChanged = 7202,
};

/// Thrown to end a call. Whatever the call has changed so far is undone.
struct Refusal {
    /// Without a code the session is refused, and the answer is the bare text "FAIL=" and the message.
    std::optional<Code> code;
    /// What the player is told.
    std::string message;
    /// What the game did wrong. It is empty when a correct game can meet this refusal too.
    std::string complaint;
};

/// Refuses a request that a correct game never sends.
[[noreturn]] void complain(const std::string& complaint, Code code = Code::BadRequest);

/// What a call or a page may see and change.
struct Context {
    const Content& content;
    State& state;
    Random& random;
    Time now;
    const StandIn::Options& options;
};

/// Returns the first value of this name, or null.
const std::string* findField(const Fields& fields, std::string_view name);

/// One call while it is answered. Everything that reads the request throws a Refusal when it is not in order.
class Call : public Context {
public:
    Call(const Context& context, const Request& request) : Context(context), _request(request) {}

    bool has(std::string_view field) const;
    void require(std::string_view field) const;
    const std::string& text(std::string_view field) const;
    int number(std::string_view field, int min = 0, int max = INT_MAX) const;
    std::string mapId(std::string_view field) const;

    /// Makes this the call's account, and the CSID of its newest session the one that the answer carries.
    void actFor(Account& account);
    /// The session that the cookie names, whatever has become of it, or null. The call then acts for its account.
    Session* findSession();
    /// Insists that the cookie, and the field csid if there is one, are those of the account's newest session.
    void checkSession();
    /// Only valid after a session has been found or made.
    Account& account() const { return *_account; }
    /// The account's character that the field charId names.
    Character& character() const;
    /// The character's hatched pet of this id.
    Pet& pet(const std::string& petId) const;

    /// Adds an element to the answer.
    void add(XmlNode element) { _elements.push_back(std::move(element)); }
    void add(std::string_view name, std::string_view text);
    const std::vector<XmlNode>& elements() const { return _elements; }
    /// It is empty while the call acts for no account.
    const std::string& csid() const { return _csid; }

private:
    const Request& _request;
    Account* _account = nullptr;
    std::string _csid;
    std::vector<XmlNode> _elements;
};

/// Whether a text can be a map id. The lists of maps and scores could not hold a comma, a bar or an equals sign.
bool isMapId(std::string_view text);

} // namespace standin
