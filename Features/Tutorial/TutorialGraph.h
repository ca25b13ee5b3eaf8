// A lesson as a graph of nodes, read from a file in Content/Tutorials.
#pragma once

#include "Features/Tutorial/TutorialNode.h"

namespace vettle {

struct TutorialGraph {
    std::string name;
    std::string startEvent;                           // starts the lesson; empty if the game's code starts it
    std::vector<std::shared_ptr<TutorialNode>> nodes; // the lesson starts with the first one
};

// Throws if the file is invalid. The message names the file and the step.
std::shared_ptr<TutorialGraph> ReadTutorialGraph(const std::string& name, const std::string& json,
                                                 const ConfigResolver* resolver = nullptr);

} // namespace vettle
