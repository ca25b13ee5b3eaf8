// The game without a window. The caller controls the clock and taps nodes by name.
#pragma once

#include "App/Game.h"

namespace vettle {

class ScrollView;

class GameHost : public Game {
public:
    explicit GameHost(const GameOptions& options = {});

    void Run(Duration span); // game time at normal speed
    // Throws if the condition is not met in this time. The message names the line of the call.
    void RunUntil(const std::function<bool()>& condition, Duration maxDuration,
                  std::source_location here = std::source_location::current());

    // A node is named by any part of its path: "PrivacyPolicyPopup/acceptButton". Nodes between the named ones may be
    // left out. "claimButton#2" is the second node of that name. `Tap` and `Drag` run the game until the node can be
    // tapped, for at most 10 s, and scroll to it if necessary.
    void Tap(std::string_view path);
    void Drag(std::string_view path, Vector2 distance); // in canvas units, to the right and up
    void TapAt(Vector2 point);                          // in pixels from the lower left corner

    // These do not wait.
    Vector2 MiddleOf(const Node& node) const;
    bool IsInReach(const Node& node) { return IsInReach(node, MiddleOf(node)); }
    void Tap(const Node& node) { TapAt(MiddleOf(node)); } // taps the middle of the node, even if another node covers it

    // of a label, an input field, a button, or the first label below the node
    std::string Text(std::string_view path) const;
    // Throws if there is no active node of that name. The message lists similar names.
    Node& Get(std::string_view path) const;
    template <class T> T* Find() const {
        for (T* found : engine.stage.Root().FindAllBelow<T>())
            if (IsActive(*found)) return found;
        return nullptr;
    }
    template <class T> bool Shows() const { return Find<T>() != nullptr; }

    std::string Tree() const; // all nodes on the screen with their texts
    void SavePicture(const std::filesystem::path& file) { engine.TakePicture().SavePng(file); }

    // Simulates a server fault: see Platform/Backend/Faults.h.
    void SetFault(std::string_view fault) { backend.Connection().faults.Set(fault); }

private:
    static bool IsActive(const Node& node) { return node.IsActive() && node.Exists(); }
    static bool IsActive(const Attachment& attachment) { return IsActive(attachment.Owner()); }
    std::vector<Node*> FindActive(std::string_view path) const;
    std::string SuggestNames(std::string_view path) const;
    Node& WaitFor(std::string_view path);
    // Returns a point of the node that a finger can reach, if possible its middle. Null: the node is covered.
    std::optional<Vector2> FindReachablePoint(const Node& node);
    bool IsInReach(const Node& node, Vector2 point);
    bool ScrollTo(Node& node);
    bool Scroll(ScrollView& list, Node& node);
    Vector2 FindDragStart(ScrollView& list) const;
    void Move(Vector2 from, Vector2 distance);
    void Frame();
};

} // namespace vettle
