// Checks that several kinds of live events share.
#pragma once

#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class SharedGameConfig;
class Text;
struct LiveOpsPriceConfig;

bool HasOuterWhitespace(const Text& key);
void ReportOuterWhitespace(ConfigValidationResult& problems, std::string_view sheet, const char* name, const Text& key);

// Returns the first problem of a price in an event. The message starts with `name`.
std::optional<std::string> FindPriceProblem(const Poly<LiveOpsPriceConfig>& price, const std::string& name,
                                            bool isFreeAllowed, const SharedGameConfig& config);

inline constexpr const char* kMissingTaskSettings =
    "TaskSettings is null, in general this shouldn't happen but may in heavy event setup when new task added,if error "
    "present for a long time report it";

} // namespace vettle
