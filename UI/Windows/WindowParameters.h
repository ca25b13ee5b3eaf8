// What windows are opened with by those who don't know their classes.
#pragma once

namespace vettle {

struct ShopWindowParameter {
    std::string source;         // who opened it, for analytics
    std::string sectionId = {}; // "Currency"; none: as the shop likes
    std::string tabId = {};
};

struct TrophyRoadWindowParameters {
    std::string previousAnalyticsScreenName;
};

} // namespace vettle
