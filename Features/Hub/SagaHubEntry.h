#pragma once

#include "Features/Hub/HubEntry.h"

namespace vettle {

// Returns the campaign's entry. There is always exactly one.
std::vector<HubEntry> ListSaga(HubPresentableType place);

} // namespace vettle
