#pragma once

#include "Features/Hub/HubEntry.h"

namespace vettle {

// The campaign: always there, always one.
std::vector<HubEntry> ListSaga(HubPresentableType place);

} // namespace vettle
