#pragma once

#include "base/Xml.hpp"
#include "widgets/buttons/CustomButtonDescriptor.hpp"

#include <map>
#include <string>
#include <string_view>

/// The captions and colours of all buttons, by id: first those of data/buttons.xml, then whatever the service sends.
///
/// A button reads its descriptor when it is made: those that are shown stay as they are.
class ButtonDescriptorLibrary {
public:
    static ButtonDescriptorLibrary& getInstance();

    /// Adds the document's buttons. They replace earlier ones of the same id.
    void parseButtons(const XmlNode& document);
    /// An id without a definition gives a warning, and a grey button without words.
    const CustomButtonDescriptor& getButtonDescriptor(std::string_view id) const;

private:
    ButtonDescriptorLibrary() = default;
    std::map<std::string, CustomButtonDescriptor, std::less<>> _allButtons;
};
