#pragma once

namespace vettle {

class OperationsPlan;
class ServerGameConfig;

// A text for each pair of planned events that get into each other's way, with the first time that they do.
std::vector<std::string> FindOverlaps(const OperationsPlan& plan, const ServerGameConfig& server);

} // namespace vettle
