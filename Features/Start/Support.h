#pragma once

namespace vettle {

void OpenStorePage();
std::string PlayerIdText(); // none before the first session

} // namespace vettle
