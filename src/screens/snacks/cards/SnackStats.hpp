#pragma once

#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"
#include "player/records/AttributeGainData.hpp"

#include <string_view>
#include <vector>

/// One gain on a snack card: the stat's icon with a number beside it. Its name is the stat's, such as "agility".
class SnackStats final : public Container {
public:
    SnackStats(std::shared_ptr<class Clip> icon, std::string_view type);

    void setGain(int gain);

private:
    TextField& _number;
};

/// The gains of a snack in up to three rows. Experience is never shown.
class SnackStatBlock final : public Container {
public:
    SnackStatBlock();

    /// Shows the gains above zero, centred on the block's own x of 0.
    void show(const AttributeGainData& gains);
    /// The stat whose entry lies at this point of the stage, or an empty text.
    std::string_view statAt(Point stagePoint) const;

private:
    std::vector<SnackStats*> _entries;
};
