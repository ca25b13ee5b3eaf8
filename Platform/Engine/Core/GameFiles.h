// Files that are delivered with the game and never written: `Content`, and the folder `Fonts` beside the program.
#pragma once

namespace vettle {

// Finds a file such as "Content/Look.json". `Content` is in the program's folder or in the nearest one above that has
// it. Throws if the file does not exist there, or if its name contains "..".
std::filesystem::path GameFile(const std::string& name);
std::string ReadGameFile(const std::string& name);

// Merges all JSON files of a folder into one text, so that each subject can have its own file. Objects with the same
// key are joined. Unreadable files and duplicate values are logged and left out.
std::string ReadGameFolder(const std::string& name);

} // namespace vettle
