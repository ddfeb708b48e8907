/*
 * Tests the library of button descriptors in two ways. The first test feeds it small documents and
 * looks at captions, colours, sizes and the merging of later documents. The second leaves the
 * library aside, reads the real buttons.xml, checks each entry and then compares the ids with the
 * quoted words found in the sources. The library is one shared instance, so what one call of parse
 * adds is still there for the next.
 */
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"

#include <gtest/gtest.h>

#include <regex>
#include <set>

namespace {

const std::set<std::string> COLOURS {"green", "blue", "purple", "red"};

ButtonDescriptorLibrary& library() {
    return ButtonDescriptorLibrary::getInstance();
}

void parse(std::string_view buttons) {
    // A document has a single root, so this wrapper lets a test pass several buttons side by side.
    library().parseButtons(readXml("<any>" + std::string(buttons) + "</any>"));
}

/// Whatever the sources write in quotation marks and joins with an underscore: "dialog_ok".
std::set<std::string> joinedWordsInSources() {
    // The group leaves out the quotation marks. Only letters may stand before the first
    // underscore, and something must follow it.
    static const std::regex WORDS("\"([A-Za-z]+_[A-Za-z_0-9]+)\"");
    std::set<std::string> words;
    for (const char* folder : {"src", "tools"}) {
        for (const auto& entry :
             std::filesystem::recursive_directory_iterator(std::filesystem::path(PROJECT_FOLDER) / folder)) {
            if (entry.path().extension() != ".cpp" && entry.path().extension() != ".hpp") continue;
            // The iterators below point into this string, so it has to outlive the loop.
            const std::string source = Files::read(entry.path()).value();
            for (std::sregex_iterator found(source.begin(), source.end(), WORDS), end; found != end; ++found)
                words.insert((*found)[1]);
        }
    }
    return words;
}

// Keeps the underscore: "titleScreen_help" gives "titleScreen_". Without one, npos + 1 wraps round
// to 0 and the family is empty.
std::string familyOf(std::string_view id) {
    return std::string(id.substr(0, id.find('_') + 1));
}

} // namespace

TEST(ButtonDescriptorLibraryTest, ReadsCaptionsColoursAndSizes) {
    // Colour names are read in either case, 54.9 loses its fraction, and an unknown colour or an
    // unreadable size falls back to grey or 0. The button inside another element is not picked up.
    parse("<button id='a'><text>GO\nON</text><color>GREEN</color><textSize>54.9</textSize></button>"
          "<button id='b'><text>B</text><color>Yellow</color><textSize>abc</textSize></button>"
          "<other><button id='inner'/></other>");
    const CustomButtonDescriptor& a = library().getButtonDescriptor("a");
    EXPECT_EQ(a.text, "GO\nON");
    EXPECT_EQ(a.textSize, 54);
    EXPECT_EQ(a.color, 0x6BCA0Bu);
    EXPECT_TRUE(a.multiline());
    const CustomButtonDescriptor& b = library().getButtonDescriptor("b");
    EXPECT_EQ(b.textSize, 0);
    EXPECT_EQ(b.darkColor, 0x333333u);

    // A later document changes what it names and leaves the rest.
    parse("<button id='b'><text>New</text></button><button id='c'><text>C</text></button>");
    EXPECT_EQ(library().getButtonDescriptor("b").text, "New");
    EXPECT_EQ(library().getButtonDescriptor("a").text, "GO\nON");
    EXPECT_EQ(library().getButtonDescriptor("c").text, "C");
    EXPECT_EQ(library().getButtonDescriptor("inner").text, "");

    // Captions are cut after 48 characters and get three dots.
    parse("<button id='endless'><text>" + std::string(1500, 'W') + "</text></button>");
    EXPECT_EQ(library().getButtonDescriptor("endless").text, std::string(48, 'W') + "...");
}

TEST(ButtonDescriptorLibraryTest, DefinesEveryButtonThatTheGameAsksFor) {
    const XmlNode document = readXml(Files::read(Files::resource("data/buttons.xml")).value(), "buttons.xml");
    std::set<std::string> defined, families;
    for (const XmlNode& button : document.children()) {
        // Names the line of the entry and lets the loop go on, so one run lists the faults of the
        // whole document.
        const auto expect = [&](bool isRight, std::string_view what) {
            EXPECT_TRUE(isRight) << "buttons.xml:" << button.line() << ": " << what;
        };
        const std::string id(button.attribute("id")), size = button.child("textSize").text();
        expect(
            button.name() == "button" && id.find('_') != std::string::npos, "no button with an id such as dialog_ok");
        // The second member is false when the set already held the id.
        expect(defined.insert(id).second, id + " comes twice");
        expect(!button.child("text").trimmedText().empty(), id + " has no caption");
        expect(COLOURS.contains(button.child("color").text()), id + " is grey");
        // The size may be left out, but a written one has to be a number in the range.
        expect(size.empty() || (parseInt(size) >= 10 && parseInt(size) <= 60), id + " has a text size beyond 10 to 60");
        families.insert(familyOf(id));
    }
    // These buttons are made of art, so they have a name but no definition.
    defined.insert({"titleScreen_help", "titleScreen_loginHelp", "titleScreen_shop"});
    // The random player looks for buttons by these beginnings of their names.
    defined.insert({"titleScreen_change", "titleScreen_check", "titleScreen_log", "titleScreen_select"});
    // A word counts as a button only if buttons.xml has an id with the same beginning. If it
    // defines some "dialog_" button, an undefined "dialog_x" fails, while a word of an unknown
    // family passes.
    for (const std::string& word : joinedWordsInSources())
        EXPECT_TRUE(defined.contains(word) || !families.contains(familyOf(word))) << "buttons.xml lacks " << word;
}
