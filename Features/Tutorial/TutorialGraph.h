// A lesson, as Content/Tutorials tells it.
#pragma once

#include "Features/Tutorial/TutorialNode.h"

namespace vettle {

struct TutorialGraph {
    std::string name;
    std::string begins;                               // with that event, where the game doesn't begin it by itself
    std::vector<std::shared_ptr<TutorialNode>> nodes; // in their order: the first one begins
};

// Throws when the file names something that does not exist; the message tells its node.
std::shared_ptr<TutorialGraph> ReadTutorialGraph(const std::string& name, const std::string& json,
                                                 const ConfigResolver* resolver = nullptr);

} // namespace vettle
