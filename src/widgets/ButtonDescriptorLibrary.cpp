/*
 * Reads captioned buttons from an XML document into descriptors stored by id, and hands them out
 * by reference; parseButtons must run before a lookup can find anything, and an unknown id yields
 * a warning and a plain descriptor.
 */
#include "widgets/ButtonDescriptorLibrary.hpp"

#include "framework/ErrorReporter.hpp"
#include "platform/Numbers.hpp"

ButtonDescriptorLibrary& ButtonDescriptorLibrary::getInstance() {
    static ButtonDescriptorLibrary library;
    return library;
}

void ButtonDescriptorLibrary::parseButtons(const XmlNode& document) {
    for (const XmlNode* button : document.children("button")) {
        // When an id comes again, the last entry parsed wins.
        _allButtons.insert_or_assign(
            std::string(button->attribute("id")),
            CustomButtonDescriptor(
                button->child("text").text(), parseInt(button->child("textSize").text()),
                button->child("color").trimmedText()));
    }
}

const CustomButtonDescriptor& ButtonDescriptorLibrary::getButtonDescriptor(std::string_view id) const {
    const auto found = _allButtons.find(id);
    if (found != _allButtons.end()) return found->second;
    ErrorReporter::getInstance().reportWarning(
        "ButtonDescriptorLibrary.getButtonDescriptor: unable to find ButtonDescriptor with id - " + std::string(id));
    // Static, because the reference returned must outlive this call.
    static const CustomButtonDescriptor PLAIN;
    return PLAIN;
}
