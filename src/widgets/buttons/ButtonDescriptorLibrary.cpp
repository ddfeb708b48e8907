/*
 * Reads button definitions into one shared map and hands them out by reference.
 */
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

#include "base/ErrorReporter.hpp"
#include "base/ShownText.hpp"
#include "base/XmlFields.hpp"

ButtonDescriptorLibrary& ButtonDescriptorLibrary::getInstance() {
    // The instance is never deleted, so it can still be used while other statics are destroyed.
    static auto& instance = *new ButtonDescriptorLibrary;
    return instance;
}

void ButtonDescriptorLibrary::parseButtons(const XmlNode& document) {
    XmlFaults faults("buttons.xml");
    for (const XmlNode* button : document.children("button")) {
        const XmlFields fields(*button, faults);
        const int textSize = fields.integer("textSize", {.min = 0});
        const CustomButtonDescriptor descriptor(
            shownName(button->child("text").text()), textSize, fields.text("color"));
        // Replacing assigns into the existing entry: a reference handed out earlier stays valid
        // but shows the new values.
        _allButtons.insert_or_assign(std::string(button->attribute("id")), descriptor);
    }
    if (!faults.empty()) ErrorReporter::getInstance().reportWarning(faults.report());
}

const CustomButtonDescriptor& ButtonDescriptorLibrary::getButtonDescriptor(std::string_view id) const {
    const auto found = _allButtons.find(id);
    if (found != _allButtons.end()) return found->second;
    ErrorReporter::getInstance().reportWarning(
        "ButtonDescriptorLibrary.getButtonDescriptor: unable to find ButtonDescriptor with id - " + std::string(id));
    // It is static because the caller gets a reference that must outlive this call.
    static const CustomButtonDescriptor PLAIN;
    return PLAIN;
}
