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
    Edges minPadding = {}; // in canvas units, for edges without an obstacle
};

// The part of the screen that no notch or system bar covers, in the node's own units.
Box SafeAreaOf(const Node& node);

// The distance that the content keeps from the edges of the screen, in canvas units.
Edges FitSafeZone(Vector2 screen, Box safeArea, float scale, const SafeZoneOptions& options, bool isTurnedLeft = true);

// Keeps a node inside the part of the screen that no notch or rounded corner covers. Windows and pop-ups that fill the
// screen have one. Their backgrounds are larger than the node and still reach the edges.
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

// A part of such a window that covers the whole screen nevertheless. Use it for elements that label or move objects of
// the scene behind the window.
class FullScreenView : public View {
public:
    FullScreenView() { ignoresLayout = true; }

private:
    void OnUpdate() override;
};

void KeepInSafeZone(Node& view, const SafeZoneOptions& options = {}); // only if the view fills the screen

} // namespace vettle
