#pragma once

namespace vettle {

struct FlushDeferredAnalyticsMessage {}; // the client sends what has gathered now

} // namespace vettle
