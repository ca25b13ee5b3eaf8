#pragma once

namespace vettle {

class Catalogue;
struct GameServices;

void AddShopWindows(Catalogue& catalogue); // and the cards for offers

// Registers the section with the machines, the steps in the workshop, and the dialog that replaces a missing store.
void RegisterShop(GameServices& game);

} // namespace vettle
