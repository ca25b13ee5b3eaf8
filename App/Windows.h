#pragma once

namespace vettle {

class Catalogue;

// Registers the windows that are opened only by their id.
void AddWindows(Catalogue& catalogue);

} // namespace vettle
