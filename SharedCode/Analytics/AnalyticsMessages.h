#pragma once

namespace vettle {

struct FlushDeferredAnalyticsMessage {}; // asks the client to send the deferred events now

} // namespace vettle
