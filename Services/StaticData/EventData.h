#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

// How a live event looks. Its card, its window and its pop-ups share one place and one sign.
struct EventBundleStaticData {
    Text scenery;  // of its window, in Content/Sceneries
    Text landmark; // behind the sign that welcomes to it
    Text wagon;    // what travels on its wagon; null: its landmark
    SpriteId icon;
    List<SpriteId> chapterSprites;        // of events that have chapters
    List<Text> chapterSceneries;          // in place of the event's own, where there is one
    Text popupScenery;                    // of a chain over the workshop; null: that of its section
    TemplateId generalCard, featuredCard; // of a chain's offers

    static void Describe(Record<EventBundleStaticData>& record);
};

inline const Text& PopupSceneryOf(const EventBundleStaticData& look) {
    return look.popupScenery.IsNull() ? look.scenery : look.popupScenery;
}

inline const Text& WagonOf(const EventBundleStaticData& look) {
    return look.wagon.IsNull() ? look.landmark : look.wagon;
}

} // namespace vettle
