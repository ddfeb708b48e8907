/*
 * Turns the text of a walkthrough into steps. ScriptReader goes through a file line by line, cuts
 * off remarks, follows includes and gives each remaining line to readStep(), which tries it
 * against the form of each command. Faults are gathered rather than thrown at once, so
 * readScript() can report them together and returns steps only when there are none.
 */
#include "walkthrough/Script.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/Strings.hpp"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>
#include <utility>

namespace {

constexpr std::string_view INCLUDE = "include ";
// The first file has depth 0, so a file at depth 9 is refused. This ends a circle of includes.
constexpr int MAX_INCLUDE_DEPTH = 8;

/// Takes the first word off a line. Words in quotes count as one.
std::string_view takeWord(std::string_view& line) {
    // A quote that is never closed counts as an ordinary letter. From `"red door" opens` this
    // takes `red door` and leaves `opens`.
    const std::size_t closingQuote = line.starts_with('"') ? line.find('"', 1) : line.npos;
    const bool isQuoted = closingQuote != line.npos;
    const std::size_t end = isQuoted ? closingQuote + 1 : std::min(line.find(' '), line.size());
    const std::string_view word = isQuoted ? line.substr(1, end - 2) : line.substr(0, end);
    line.remove_prefix(std::min(line.find_first_not_of(' ', end), line.size()));
    return word;
}

std::optional<WalkthroughStep> readAs(const WalkthroughCommand& command, std::string_view line) {
    WalkthroughStep step;
    step.command = &command;
    for (std::string_view form = command.form; !form.empty();) {
        const std::string_view wanted = takeWord(form);
        // T takes the rest as it stands, with quotes and blanks.
        const std::string_view word = wanted == "T" ? std::exchange(line, {}) : takeWord(line);
        // The line is shorter than the form. Empty quotes end up here too, so no W can be empty.
        if (word.empty()) return std::nullopt;
        if (wanted == "N") {
            step.numbers.push_back(parseReal(word));
            if (!std::isfinite(step.numbers.back())) return std::nullopt;
        } else if (wanted == "W" || wanted == "T") {
            step.words.emplace_back(word);
        } else if (word != wanted) {
            return std::nullopt;
        }
    }
    // Words left over mean that the form does not fit: "tap W" refuses "tap 3 4".
    if (!line.empty()) return std::nullopt;
    return step;
}

std::ptrdiff_t fixedWords(const WalkthroughStep& step) {
    // N, W and T are told apart by their length alone, so a fixed word needs at least two letters
    // to count. "expect W says T" has two.
    return std::ranges::count_if(split(step.command->form, " "), [](const auto& word) { return word.size() > 1; });
}

std::string withoutRemark(const std::string& line) {
    const std::string trimmed = trim(line);
    if (trimmed.starts_with("type ")) return trimmed; // A hash can be typed.
    // The blank in front lets a hash at the very start count as a remark, and it shifts the place
    // found onto the hash itself. In "tap door # now" that is 9, which leaves "tap door". A hash
    // inside a word stays.
    return trim(trimmed.substr(0, (" " + trimmed).find(" #")));
}

struct ScriptReader {
    void readFile(const std::filesystem::path& file, const std::string& includedAt, int depth) {
        const auto text = Files::read(file);
        if (!text || depth > MAX_INCLUDE_DEPTH) {
            faults += "\n" + includedAt + file.string() + (text ? " includes itself" : " cannot be read");
            return;
        }
        int number = 0;
        for (const std::string& rawLine : split(*text, "\n")) {
            const std::string place = file.string() + ":" + std::to_string(++number);
            const std::string line = withoutRemark(rawLine);
            if (line.starts_with(INCLUDE))
                readFile(file.parent_path() / trim(line.substr(INCLUDE.size())), place + ": ", depth + 1);
            else if (!line.empty())
                readLine(line, place);
        }
    }

    void readLine(const std::string& line, const std::string& place) {
        std::optional<WalkthroughStep> step = readStep(line, commands);
        if (!step) {
            faults += "\n" + place + ": not understood: " + line;
            return;
        }
        step->place = place;
        steps.push_back(std::move(*step));
    }

    const WalkthroughCommands& commands;
    std::vector<WalkthroughStep> steps {};
    std::string faults {};
};

} // namespace

std::vector<WalkthroughStep> readScript(const std::filesystem::path& file, const WalkthroughCommands& commands) {
    ScriptReader reader {commands};
    reader.readFile(file, "", 0);
    // Each fault begins with a line break, and the trim removes the first one.
    if (!reader.faults.empty()) throw std::runtime_error(trim(reader.faults));
    return std::move(reader.steps);
}

std::optional<WalkthroughStep> readStep(std::string_view line, const WalkthroughCommands& commands) {
    std::optional<WalkthroughStep> best;
    for (const WalkthroughCommand& command : commands) {
        auto step = readAs(command, line);
        // In a tie the earlier command stays. "expect text says hi" fits both "expect text T" and
        // "expect W says T" with two fixed words each, so their order in the table decides.
        if (step && (!best || fixedWords(*step) > fixedWords(*best))) best = std::move(step);
    }
    return best;
}
