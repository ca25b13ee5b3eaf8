#pragma once

namespace vettle {

// Opens a letter to those who help players, which names the player.
void OpenSupportForm();

// Without a player model only the id is known that this installation remembers; the letter says so.
std::string GetSupportEmail(std::string_view playerId, bool isRealSource);

} // namespace vettle
