#pragma once

namespace vettle {

void OpenSupportForm(); // a letter that names the player
void OpenStorePage();
std::string PlayerIdText(); // none before the first session

} // namespace vettle
