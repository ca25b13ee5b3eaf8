#pragma once

namespace vettle {

class AnalyticsRegistry;

const AnalyticsRegistry& GameAnalytics(); // all events of this game

} // namespace vettle
