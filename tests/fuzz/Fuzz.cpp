/*
 * Feeds damaged samples to one of the program's readers until the time is up or the reader breaks.
 * run() does the reading in a child process and puts each text into shared memory beforehand, so
 * that after a crash, an abort or a timeout the parent can still save it to a file. Given such a
 * file, main() calls the reader directly, without a child. A reader tells of a broken rule by
 * abort().
 */
#include "assets/ArtPackage.hpp"
#include "base/Files.hpp"
#include "fuzz/Mutation.hpp"
#include "platform/painting/Draw.hpp"
#include "platform/storage/RecordFormat.hpp"
#include "platform/text/TextField.hpp"
#include "player/records/ServerResponseParser.hpp"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <functional>
#include <iostream>
#include <map>
#include <span>

// fuzz READER SECONDS [SEED]   feeds the reader damaged copies of the samples in tests/fuzz/samples/READER
// fuzz READER FILE             feeds it one file, such as an earlier run has left behind

namespace {

// alarm() ends the child by its signal, and is set anew for each text.
constexpr unsigned LONGEST = 20; // Seconds for one text; what takes longer hangs.

// What can be read must come out equal after being written and read again. XmlError is the proper
// answer to bad text; another exception goes uncaught and counts as a break.
void readXmlTwice(const std::string& text) {
    try {
        const XmlNode read = readXml(text);
        if (readXml(read.toText()) != read) std::abort();
    } catch (const XmlError&) {
    }
}

// Compares written forms: the first pass may change how the text is put, the second must change
// nothing more.
void readRecordTwice(const std::string& text) {
    try {
        const auto read = writeRecord(readRecord(text, "record"));
        if (writeRecord(readRecord(read, "record")) != read) std::abort();
    } catch (const XmlError&) {
    }
}

void readAnswer(const std::string& text) {
    using namespace ServerResponseParser;
    // These two take the raw text, so they are also tried on what is not XML.
    getAuthenticationFailMessage(text);
    getHighScoreData(text);
    XmlNode answer;
    try {
        answer = readXml(text);
    } catch (const XmlError&) {
        return;
    }
    getCode(answer);
    getMessage(answer);
    getMapsCompleted(answer);
    getMapScores(answer);
    getCharacterData(answer);
    getAccountInventory(answer);
    getCrownShopItems(answer);
    getHighScoreRewards(answer);
    getPetNamesA(answer);
    getSystemMessages(answer);
    getButtonDef(answer);
    for (const SnackData& snack : getSnackData(answer)) snack.attributeGains.totalValue();
    for (const PetData& pet : getPetData(answer)) {
        if (pet.petLevel() < -1 || pet.creatureType().find('/') != std::string::npos) std::abort();
    }
    for (const CrownShopItemData& product : getCrownShopInventory(answer)) {
        if (!std::isfinite(product.basePrice) || !std::isfinite(product.salePrice)) std::abort();
    }
}

// Takes a copy, since the checksums are mended in place.
void readOnePicture(std::string file) {
    mendPngChecksums(file);
    readPicture(std::as_bytes(std::span(file)), 1, 256);
}

void layOutMarkup(const std::string& markup) {
    TextField field;
    field.setWordWrap(true);
    field.setMarkup(markup);
    field.textHeight();
}

void drawArt(const std::string& text) {
    const ArtPackage package = ArtPackage::read(text, "art");
    // A package may come without a root, and then there is nothing to draw.
    if (package.root) draw(*package.root, {.canvasWidth = 64, .canvasHeight = 64});
}

// The names double as the names of the sample folders.
const std::map<std::string, std::function<void(const std::string&)>> READERS {
    {"answer", readAnswer},      {"art", drawArt},     {"markup", layOutMarkup}, {"picture", readOnePicture},
    {"record", readRecordTwice}, {"xml", readXmlTwice}};

/// The text that is being read, kept where it outlives the process that reads it.
struct Trial {
    // Both start at 0, as an anonymous mapping is filled with zeros.
    std::size_t count, size;
    char bytes[65536];
};

int run(const std::string& name, double seconds, std::uint64_t seed) {
    std::vector<std::string> samples;
    for (const auto& entry : std::filesystem::directory_iterator(std::filesystem::path(SAMPLES) / name))
        samples.push_back(Files::read(entry.path()).value_or(""));
    auto* const trial =
        static_cast<Trial*>(mmap(nullptr, sizeof(Trial), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));

    const pid_t reader = fork();
    if (reader == 0) {
        Random random(seed);
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        for (; std::chrono::steady_clock::now() < end; ++trial->count) {
            // Cut to what Trial can hold. The text and its size are stored before the reader is
            // called, or the parent would save the text before it. count rises only after a
            // reading, so the breaking text is not included.
            const std::string text = mutate(samples, random).substr(0, sizeof trial->bytes);
            std::memcpy(trial->bytes, text.data(), text.size());
            trial->size = text.size();
            alarm(LONGEST);
            READERS.at(name)(text);
        }
        // Leaves without running exit handlers or flushing the streams copied from the parent.
        _exit(0);
    }
    int status = 0;
    waitpid(reader, &status, 0);
    std::cout << name << ": " << trial->count << " texts read\n";
    if (WIFEXITED(status) && WEXITSTATUS(status) == 0) return EXIT_SUCCESS;
    const auto file = std::filesystem::temp_directory_path() / ("fuzz-" + name + "-" + std::to_string(seed));
    Files::write(file, {trial->bytes, trial->size});
    std::cout << "The reader broke. To see it again: fuzz " << name << " " << file.string() << "\n";
    return EXIT_FAILURE;
}

} // namespace

int main(int argc, char** argv) {
    if (argc < 3 || !READERS.contains(argv[1])) {
        std::cerr << "fuzz READER SECONDS [SEED], or fuzz READER FILE. Readers:";
        for (const auto& [name, reader] : READERS) std::cerr << ' ' << name;
        std::cerr << '\n';
        return EXIT_FAILURE;
    }
    // A readable file wins over a number: only when nothing can be read is the argument taken as
    // seconds. The seed is 1 unless given.
    if (const auto file = Files::read(argv[2])) {
        READERS.at(argv[1])(*file);
        return EXIT_SUCCESS;
    }
    return run(argv[1], std::atof(argv[2]), argc > 3 ? std::strtoull(argv[3], nullptr, 10) : 1);
}
