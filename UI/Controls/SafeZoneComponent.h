#pragma once

#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/View.h"
#include "Platform/Values/Enum.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

VETTLE_ENUM(SafeAreaHorizontalMode, Normal = 0, Symmetrical, NotchOnly);
VETTLE_ENUM(SafeAreaVerticalMode, Normal = 0, Symmetrical);

struct SafeZoneOptions {
    SafeAreaHorizontalMode horizontal{};
    SafeAreaVerticalMode vertical{};
    bool ignoresLeft = false, ignoresRight = false, ignoresTop = false, ignoresBottom = false;
    Edges minPadding = {}; // units of the canvas, for edges where nothing is in the way
};

// How far the content stays away from the edges of the screen, in units of the canvas.
Edges FitSafeZone(Vector2 screen, Box safeArea, float scale, const SafeZoneOptions& options, bool isTurnedLeft = true);

// Keeps a node inside the part of the screen that nothing covers. Windows and pop-ups that fill the screen have one;
// their grounds are larger than they are, and reach its edges all the same.
class SafeZoneComponent : public Attachment {
public:
    SafeZoneComponent(Node& node, const SafeZoneOptions& options = {}) : Attachment(node), _options(options) {}

private:
    void OnEnabled() override { Refresh(); }
    void OnUpdate() override { Refresh(); }
    void Refresh();

    const SafeZoneOptions _options;
    std::optional<Edges> _fitted;
};

// A part of such a window that is as large as the screen all the same: what names or moves things of the scene behind
// it lies there.
class WholeScreen : public View {
public:
    WholeScreen() { ignoresLayout = true; }

private:
    void OnUpdate() override;
};

void KeepInSafeZone(Node& view, const SafeZoneOptions& options = {}); // if it fills the screen

} // namespace vettle
