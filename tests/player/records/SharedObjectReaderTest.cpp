#include "player/records/SharedObjectReader.hpp"

#include "base/Files.hpp"
#include "player/PlayerTest.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "settings/RecordNames.hpp"

namespace {

using namespace SharedObjectReader;

struct SharedObjectReaderTest : PlayerTest {};

TEST_F(SharedObjectReaderTest, EveryFieldIsBackAfterARestart) {
    const XmlNode account = readXml(Files::read(SAMPLE_ANSWER).value());
    std::vector<PetData> pets = ServerResponseParser::getPetData(account);
    const auto characters = ServerResponseParser::getCharacterData(account);
    auto items = ServerResponseParser::getAccountInventory(account);
    const std::vector<ConsumeItemInformation> uses {{"BOMB", "c", "p", 1, "m", 2, 3, 4, 5, 6, 7, 8, "ice", 9, 10}, {}};
    inEarlierRun([&] {
        items[0].failedGraphicLoad = true;
        const auto stored = record(SHARED_OBJECT_PLAYER_INFO);
        stored->set("petList", convertPetList(pets));
        stored->set("characterList", convertCharList(characters));
        stored->set("accountInventoryList", convertAccountInventory(items));
        stored->set("consumedItemList", convertConsumedItems(uses));
    });
    pass(MINUTE);

    const auto stored = record(SHARED_OBJECT_PLAYER_INFO);
    pets[0].startHatching(4 * MINUTE + PetData::HATCH_MARGIN);
    EXPECT_EQ(getPetList(*stored), pets);
    EXPECT_EQ(getCharList(*stored), characters);
    EXPECT_EQ(getAccountInventoryList(*stored), items);
    EXPECT_EQ(getConsumedItemList(*stored), uses);

    // A month is more than an int's milliseconds. The egg must not start over.
    clock->advance(30 * 24 * 60 * MINUTE);
    EXPECT_LT(getPetList(*stored)->at(0).hatchTime, 0);
}

TEST_F(SharedObjectReaderTest, TellsAbsentFromEmptyAndReadsWhatIsLeftOfADamagedList) {
    const auto stored = record(SHARED_OBJECT_PLAYER_INFO);
    EXPECT_EQ(getCharList(*stored), std::nullopt);
    stored->set("characterList", convertCharList({}));
    EXPECT_EQ(getCharList(*stored), std::vector<CharacterData> {});

    const RecordValue::Fields partial {{"charId", {std::string("7")}}, {"energy", {std::string("much")}}};
    stored->set("characterList", {RecordValue::List {{true}, {partial}}});
    EXPECT_EQ(getCharList(*stored), (std::vector<CharacterData> {{"7", "", "", 0, 0, "", 0}}));
}

} // namespace
