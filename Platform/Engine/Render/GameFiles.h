// What is delivered with the game and never written: Content, and the folder Fonts beside the program.
#pragma once

namespace vettle {

// The file of that name in the program's folder or the nearest one above that has it. Throws when none has.
std::filesystem::path GameFile(const std::string& name);
std::string ReadGameFile(const std::string& name);

} // namespace vettle
