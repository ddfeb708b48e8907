#pragma once

#include "base/Xml.hpp"
#include "platform/device/Device.hpp"
#include "settings/BuildSwitches.hpp"
#include "stand_in/StandIn.hpp"
#include "walkthrough/MemoryNetwork.hpp"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

/// The stand-in in memory, with a catalogue and files that its content could never hold.
class EditedService {
public:
    using Items = std::vector<XmlNode>;

    explicit EditedService(Device::Options deviceOptions = Device::quiet()) : options(std::move(deviceOptions)) {
        options.network = std::make_shared<MemoryNetwork>(
            options.clock, [this](const HttpRequest& request) { return answer(request); });
    }

    BuildSwitches switches() const {
        BuildSwitches made {.reportServerRequests = false};
        made.serviceAddress = standIn.address();
        return made;
    }

    /// A copy of a catalogue item in which these fields have other texts.
    static XmlNode with(const XmlNode& item, const std::map<std::string, std::string>& fields) {
        XmlNode copy(item.name());
        for (const XmlNode& field : item.children())
            if (!fields.contains(field.name())) copy.addChild(field);
        for (const auto& [name, text] : fields) copy.addChild(XmlNode(name)).setText(text);
        return copy;
    }

    /// From now on the catalogue is sent as it was last time, and costs the service no work.
    void freezeCatalogue() { files[_cataloguePath] = _lastCatalogue; }

    /// The options for the game's device.
    Device::Options options;
    Random random {1};
    standin::StandIn standIn {*options.clock, random, {.home = {}, .passwordCost = standin::PasswordCost::Minimal}};
    /// Turns the catalogue's items into those that the game gets. It may be null.
    std::function<Items(const Items&)> editCatalogue;
    /// Further files, by their paths.
    std::map<std::string, std::string> files;
    std::vector<HttpRequest> requests;

private:
    MemoryNetwork::Answer answer(const HttpRequest& request) {
        requests.push_back(request);
        for (const auto& [path, bytes] : files)
            if (request.url == standIn.address() + path) return {200, bytes};

        standin::Response response = standIn.answer({request.url, request.post, request.form, request.headers});
        if (editCatalogue && request.url.ends_with("getCrownShopItems")) {
            response.body = edited(response.body);
            _cataloguePath = request.url.substr(standIn.address().size());
            _lastCatalogue = response.body;
        }
        return {response.status, std::move(response.body), response.delay};
    }

    std::string edited(const std::string& catalogue) const {
        const XmlNode original = readXml(catalogue);
        XmlNode result(original.name());
        Items items;
        for (const XmlNode* item : original.children("Item")) items.push_back(*item);
        result.addChild(original.child("Status"));
        for (const XmlNode& item : editCatalogue(items)) result.addChild(item);
        return result.toText();
    }

    std::string _cataloguePath;
    std::string _lastCatalogue;
};
