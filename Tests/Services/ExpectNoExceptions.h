#pragma once

#include "Platform/Engine/Core/Log.h"

#include <gtest/gtest.h>

namespace vettle {

// Fails for each exception in the log since the last call, except those whose text contains `expected`.
inline void ExpectNoExceptions(CapturedLog& log, std::string_view expected = {}) {
    for (const LogEntry& entry : log.entries)
        if (entry.level == LogLevel::Exception && (expected.empty() || entry.text.find(expected) == std::string::npos))
            ADD_FAILURE() << entry.text;
    log.entries.clear();
}

} // namespace vettle
