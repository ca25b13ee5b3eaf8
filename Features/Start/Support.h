#pragma once

namespace vettle {

void OpenSupportForm(); // a letter that names the player
void OpenStorePage();

} // namespace vettle
