// What is delivered with the game and never written: Content, and the folder Fonts beside the program.
#pragma once

namespace vettle {

// The file of that name in the program's folder or the nearest one above that has it. Throws when none has.
std::filesystem::path GameFile(const std::string& name);
std::string ReadGameFile(const std::string& name);

// All JSON files of a folder as one text: objects that several of them have are joined, so that each subject can have
// a file of its own. A file that can't be read, and a value that stands in two, are logged, and the rest is there.
std::string ReadGameFolder(const std::string& name);

} // namespace vettle
