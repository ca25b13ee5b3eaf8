#pragma once

namespace vettle {

class Catalogue;

// The windows that are opened by their id alone, each under its name.
void AddWindows(Catalogue& catalogue);

} // namespace vettle
