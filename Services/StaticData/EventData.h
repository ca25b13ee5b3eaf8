#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

// How a live event looks. Its card, its window and its pop-ups share one place and one sign.
struct EventBundleStaticData {
    Text scenery;  // of its window, in Content/Sceneries
    Text landmark; // on its card, and behind the sign that welcomes to it
    SpriteId icon;
    List<SpriteId> chapterSprites; // of events that have chapters

    static void Describe(Record<EventBundleStaticData>& record);
};

} // namespace vettle
