#pragma once

namespace vettle {

// Opens an e-mail to the support team that contains the player's id.
void OpenSupportForm();

// `isRealSource` is false if there is no player model and the id comes from an earlier session. The subject then says
// "cached".
std::string GetSupportEmail(std::string_view playerId, bool isRealSource);

} // namespace vettle
