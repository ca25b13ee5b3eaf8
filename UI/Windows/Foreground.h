#pragma once

#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class Node;
class WindowBase;

// The window in front of the player, and what covers it. `Now` reads all values from the services that own them: read
// it again in each frame.
struct Foreground {
    static Foreground Now();

    SceneName scene{};
    const WindowBase* window = nullptr; // the topmost one that is not closing; null if there is none
    bool isOnlyWindow = false;          // closing windows count, too
    bool isWindowClosing = false;       // the topmost one; the next window often follows
    bool isCurtainVisible = false;      // a scene loads, or the curtain still fades
    bool isLoaderActive = false;        // a window, a pop-up or an answer is on its way
    bool isPopupOpen = false;           // shown or queued
    bool isModalOpen = false;           // a dialogue, a video or a lost connection: nothing else takes touches
    bool isShowingNews = false;         // or rewards; also between two of their screens
    bool isTouchable = false;           // input is on

    // The player has to read, answer or wait first, so waiting time pauses. A pop-up that takes no touches does not
    // count: the player could never close it.
    bool IsCovered() const { return isModalOpen || isCurtainVisible || (isPopupOpen && isTouchable); }
    // Nothing covers, opens or closes: the next thing that is due can be shown.
    bool IsIdle() const {
        return !isWindowClosing && !isLoaderActive && !isCurtainVisible && !isPopupOpen && !isModalOpen &&
               !isShowingNews;
    }
    // The player is at home, with nothing open.
    bool IsWorkshopAlone() const { return scene == SceneName::Workshop && isOnlyWindow && !isPopupOpen; }
    // True for a pop-up that does not hold the node, and for a window above the node's own.
    bool Covers(const Node& node) const;
};

} // namespace vettle
