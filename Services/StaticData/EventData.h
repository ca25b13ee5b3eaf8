#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

// The appearance of a live event. Its card, window and pop-ups share one scenery and one landmark.
struct EventBundleStaticData {
    Text scenery;  // the scenery of its window, in Content/Sceneries
    Text landmark; // behind the event's welcome sign
    Text wagon;    // the load of the event's wagon; null: the landmark
    SpriteId icon;
    List<SpriteId> chapterSprites;        // only for events with chapters
    List<Text> chapterSceneries;          // replaces `scenery` in chapters that have their own
    Text popupScenery;                    // the pop-up of an offer chain in the workshop; null: `scenery`
    TemplateId generalCard, featuredCard; // the cards of an offer chain

    static void Describe(Record<EventBundleStaticData>& record);
};

inline const Text& PopupSceneryOf(const EventBundleStaticData& look) {
    return look.popupScenery.IsNull() ? look.scenery : look.popupScenery;
}

inline const Text& WagonOf(const EventBundleStaticData& look) {
    return look.wagon.IsNull() ? look.landmark : look.wagon;
}

} // namespace vettle
