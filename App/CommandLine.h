// What the game is told when it starts: `vettle --help` lists it.
#pragma once

namespace vettle {

int RunCommandLine(std::span<const char* const> arguments);

} // namespace vettle
