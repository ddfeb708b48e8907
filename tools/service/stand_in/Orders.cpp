/*
 * Keeps the orders by which a test makes the service misbehave, as lists of words. An order is
 * checked when it is added and parsed again each time it is asked for, so the words are the only
 * state. For a request, takeFault picks the fault, letsRequestThrough tells whether the work is
 * still done, and spoil damages the answer.
 */
#include "stand_in/Orders.hpp"

#include "stand_in/Content.hpp"
#include "stand_in/Text.hpp"

#include <stdexcept>
#include <utility>

namespace standin {

namespace {

constexpr int MAX_ORDERED_PRICE = 1'000'000;

/// How a fault is written. N stands for a number in the range.
struct FaultForm {
    std::string_view pattern;
    Fault::Kind kind;
    int min = 0, max = 0;
};
// A form without N keeps the range 0 to 0, which fits the number 0 that Fault::read supplies for
// it. N must be the second word, the only one that is replaced.
constexpr FaultForm FAULT_FORMS[] {
    {"ok", Fault::Kind::None},
    {"empty", Fault::Kind::Empty},
    {"broken", Fault::Kind::Broken},
    {"half", Fault::Kind::Half},
    {"fail", Fault::Kind::Fail},
    {"foreign-csid", Fault::Kind::ForeignCsid},
    {"no-csid", Fault::Kind::NoCsid},
    {"code N", Fault::Kind::Code, 0, 99'999},
    {"http N", Fault::Kind::Http, 200, 599},
    {"http N with-body", Fault::Kind::HttpWithBody, 200, 599},
    {"late N", Fault::Kind::Late, 0, 3600},
    {"silent", Fault::Kind::Silent},
};

void checkFeature(const Words& words) {
    const bool isKnown = words.size() == 3 && findBy(FEATURES, &FeatureName::word, words[1]);
    if (isKnown && (words[2] == "on" || words[2] == "off")) return;
    std::string message = "Write \"feature NAME on\" or \"feature NAME off\". The names are:";
    for (const FeatureName& feature : FEATURES) message.append(" ").append(feature.word);
    throw std::invalid_argument(message);
}

void checkPrice(const Words& words, const Content& content) {
    if (words.size() != 3 || !findBy(content.products, &Product::sku, words[1]))
        throw std::invalid_argument("Write \"price SKU CROWNS\", with a sku of the catalogue");
    // Only the check matters here; changedPrice reads the number again from the stored words.
    readOrderedNumber(words[2], 1, MAX_ORDERED_PRICE);
}

} // namespace

// The range is checked on the wider number, before the cast to int could cut it.
int readOrderedNumber(const std::string& word, int min, int max) {
    const auto number = readNumber(word);
    if (number && *number >= min && *number <= max) return static_cast<int>(*number);
    throw std::invalid_argument(word + " is no number from " + std::to_string(min) + " to " + std::to_string(max));
}

// For "late 30 once", the last word is taken off and sets isOnce, 30 is set aside, and "late N" is
// looked up. The number is then held against the range of that form. A lone "once" is not taken
// off and matches no form.
Fault Fault::read(Words words) {
    const bool isOnce = words.size() > 1 && words.back() == "once";
    if (isOnce) words.pop_back();
    // Kept for the message, before the number gives way to N.
    const std::string written = joinList(words, " ");
    const std::string number = words.size() > 1 ? std::exchange(words[1], "N") : "0";
    for (const FaultForm& form : FAULT_FORMS)
        if (form.pattern == joinList(words, " "))
            return {form.kind, readOrderedNumber(number, form.min, form.max), isOnce};

    Words patterns;
    for (const FaultForm& form : FAULT_FORMS) patterns.emplace_back(form.pattern);
    throw std::invalid_argument('"' + written + "\" is none of the faults: " + joinList(patterns, ", "));
}

// Spares the work for faults whose answer replaces the real one. HttpWithBody is not among them,
// since it needs the real body.
bool Fault::letsRequestThrough() const {
    return kind != Kind::Fail && kind != Kind::Code && kind != Kind::Http && kind != Kind::Silent;
}

// Kinds that change neither bytes nor transport, such as Code and the two about the csid, fall to
// the default and leave the response as it is.
void Fault::spoil(Response& response) const {
    switch (kind) {
    case Kind::Empty: response.body.clear(); break;
    case Kind::Broken: response.body.insert(response.body.size() / 2, "</<Broken>"); break;
    // Rounds down: of 11 bytes, 5 remain.
    case Kind::Half: response.body.resize(response.body.size() / 2); break;
    case Kind::Fail: response.body = "FAIL=Your session has expired. You must login again."; break;
    // A whole new response, so the body goes as well; HttpWithBody changes the status alone.
    case Kind::Http: response = {.status = number}; break;
    case Kind::HttpWithBody: response.status = number; break;
    case Kind::Late: response.delay = number * 1000.; break;
    case Kind::Silent: response = {.isLost = true}; break;
    default: break;
    }
}

// A first word other than the three known ones is taken as the name of a call, file or group, with
// a fault after it. Checks come before remove, so a refused order leaves the earlier one in force.
void Orders::add(const Words& words, const Content& content) {
    if (words.size() < 2) throw std::invalid_argument("An order has at least two words");
    if (words[0] == "feature") {
        checkFeature(words);
        remove({words[0], words[1]});
    } else if (words[0] == "price") {
        checkPrice(words, content);
        remove({words[0], words[1]});
    } else if (words[0] == "minimum-version") {
        remove({words[0]});
    } else {
        Fault::read({words.begin() + 1, words.end()});
        remove({words[0]});
    }
    _lines.push_back(words);
}

Fault Orders::takeFault(std::string_view name, std::string_view group) {
    // The name goes before the group. Since "ok" is also an order, it can shield one call from the
    // fault of its group.
    for (const std::string_view target : {name, group}) {
        const Words subject {std::string(target)};
        const Words* const line = find(subject);
        if (!line) continue;
        // Read into a value before remove, which makes the pointer to the line invalid.
        const Fault fault = Fault::read({line->begin() + 1, line->end()});
        if (fault.isOnce) remove(subject);
        return fault;
    }
    return {};
}

bool Orders::isOn(Feature feature) const {
    // Each Feature has an entry in FEATURES, so the search cannot fail. A new Feature needs one
    // too, or the next line reads past the end.
    const auto name = std::ranges::find(FEATURES, feature, &FeatureName::feature);
    return !find({"feature", std::string(name->word), "off"});
}

std::optional<int> Orders::changedPrice(const Product& product) const {
    const Words* const line = find({"price", product.sku});
    if (!line) return std::nullopt;
    return readOrderedNumber(line->back(), 1, MAX_ORDERED_PRICE);
}

std::string Orders::minimumVersion() const {
    const Words* const line = find({"minimum-version"});
    return line ? line->back() : "1.0.0";
}

// The subject must match from the first word and in full: "feature prizes" finds "feature prizes
// off", but not the other way round. The pointer leads into _lines and lasts only until the next
// add or remove.
const Words* Orders::find(const Words& subject) const {
    for (const Words& line : _lines)
        if (std::ranges::mismatch(subject, line).in1 == subject.end()) return &line;
    return nullptr;
}

void Orders::remove(const Words& subject) {
    if (const Words* const line = find(subject)) _lines.erase(_lines.begin() + (line - _lines.data()));
}

} // namespace standin
