#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

// How a live event looks. Its card, its window and its pop-ups share one place and one sign.
struct EventBundleStaticData {
    Text scenery; // in Content/Sceneries
    SpriteId icon;
    List<SpriteId> chapterSprites; // of events that have chapters

    static void Describe(Record<EventBundleStaticData>& record);
};

} // namespace vettle
