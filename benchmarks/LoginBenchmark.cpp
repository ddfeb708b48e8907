#include "Figure.hpp"

#include "base/Xml.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "service/receivers/LoginReceiver.hpp"
#include "service/samples/MockData.hpp"
#include "settings/RecordNames.hpp"

#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string>

namespace {

constexpr int PETS = 200;
constexpr int ITEMS = 500;
constexpr double FRAME = 33; // Milliseconds.

/// The sample login, filled up with copies of its richest pet and of an item.
std::string largeLogin() {
    XmlNode sample = readXml(MockData::getLoginMinigame());
    const auto pets = sample.children("PetData");
    const std::string pet = pets[2]->toText();
    const std::string petId = pets[2]->child("PetId").text();
    std::string morePets;
    for (auto count = pets.size(); count < PETS; ++count)
        morePets += std::string(pet).replace(pet.find(petId), petId.size(), std::to_string(count));
    std::string moreItems;
    for (auto count = sample.child("Inventory").children("Item").size(); count < ITEMS; ++count) {
        moreItems += "<Item><Sku>MW-POWERUP-PET-5-" + std::to_string(count)
            + "</Sku><ItemType>POWER_UP</ItemType><DisplayName>Epic Upgrade</DisplayName><Quantity>1</Quantity></Item>";
    }
    std::string text = sample.toText();
    text.insert(text.find("</Inventory>"), moreItems);
    return text.insert(text.rfind("</"), morePets);
}

} // namespace

/// Reading a large login answer and storing it on the disk, beside the bare parser on the same text. Both use one
/// thread. The goal is one frame.
int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "login")) return 0;
    Device device(Device::quiet());
    const std::string answer = largeLogin();

    pugi::xml_document document;
    const double yardstick = bestOf(50, [&] { document.load_buffer(answer.data(), answer.size()); });
    const auto takeAnswer = [&] {
        // Without this the records would be unchanged after the first run, and nothing would be written.
        for (const auto name : {SHARED_OBJECT_SESSION_DATA, SHARED_OBJECT_PLAYER_INFO, SHARED_OBJECT_LOGGED_OUT_DATA})
            SharedObjectManager::getInstance().clearObject(name);
        LoginReceiver().responseComplete(answer);
        device.records().flushAll();
    };
    double processing = HUGE_VAL;
    const double ours = bestOf(20, [&] { processing = std::min(processing, processorTime(takeAnswer)); });
    if (SelectedPetInformation::getInstance().allPetData().size() != PETS) {
        std::puts("login: the answer was not accepted");
        return EXIT_FAILURE;
    }
    // The rest of the time is spent waiting for the disk.
    const Yardstick parsing {"one thread each, processor time beside pugixml", yardstick};
    printFigure("login", ours, FRAME, parsing.remark(processing));
}
