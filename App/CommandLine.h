// Runs the program. `vettle --help` lists the arguments. Returns the exit code.
#pragma once

namespace vettle {

int RunCommandLine(std::span<const char* const> arguments);

} // namespace vettle
