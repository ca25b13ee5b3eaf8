#pragma once

#include "Features/Hub/HubEntry.h"

namespace vettle {

// The campaign: always exactly one entry.
std::vector<HubEntry> ListSaga(HubPresentableType place);

} // namespace vettle
