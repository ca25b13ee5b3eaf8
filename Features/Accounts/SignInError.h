#pragma once

#include "Platform/Model/BackendRecords.h"

namespace vettle {

void ShowSignInError(AuthenticationPlatform platform);

} // namespace vettle
