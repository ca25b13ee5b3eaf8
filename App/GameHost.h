// The game without a window: its clock is in your hands, and a finger taps what you name.
#pragma once

#include "App/Game.h"

namespace vettle {

class ScrollView;

class GameHost {
public:
    explicit GameHost(const GameOptions& options = {});

    void Run(Duration span); // of game time at usual speed
    void RunUntil(const std::function<bool()>& condition, Duration atMost);

    // Nodes are named by their path from anywhere: "PrivacyPolicyPopup/acceptButton". What stands between the named
    // ones need not be told; "claimButton#2" is the second of that name. These first run the game until a finger could
    // press there, for at most 10 s, and scroll to it when they must.
    void Tap(std::string_view path);
    void Drag(std::string_view path, Vector2 way); // in units of the canvas, to the right and up
    void TapAt(Vector2 point);                     // in pixels from the lower left corner

    // Of what is at hand already. Nothing is waited for.
    Vector2 MiddleOf(const Node& node) const;
    bool IsInReach(const Node& node) { return IsInReach(node, MiddleOf(node)); }
    void Tap(const Node& node) { TapAt(MiddleOf(node)); } // or whatever lies over it

    std::string Text(std::string_view path) const; // of a label, a field, a button, or the first label below
    Node& Get(std::string_view path) const;        // active, or an error with the nearest names
    template <class T> T* Find() const {
        for (T* found : game.engine.stage.Root().FindAllBelow<T>())
            if (IsActive(*found)) return found;
        return nullptr;
    }
    template <class T> bool Shows() const { return Find<T>() != nullptr; }

    std::string Tree() const; // what is on the screen, with its texts
    void SavePicture(const std::filesystem::path& file) {
        if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
        game.engine.TakePicture().SavePng(file);
    }

    // What goes wrong with the server: see Platform/Backend/Faults.h.
    void SetFault(std::string_view fault) { game.backend.Connection().faults.Set(fault); }

    Game game;

private:
    static bool IsActive(const Node& node) { return node.IsActive() && node.Exists(); }
    static bool IsActive(const Attachment& attachment) { return IsActive(attachment.Owner()); }
    std::vector<Node*> FindActive(std::string_view path) const;
    std::string NearestNames(std::string_view path) const;
    Node& WaitFor(std::string_view path);
    std::optional<Vector2> FindReach(const Node& node); // where a finger reaches it: in its middle, if that is free
    bool IsInReach(const Node& node, Vector2 point);
    bool ScrollTo(Node& node);
    bool Scroll(ScrollView& list, Node& node);
    Vector2 PlaceToHold(ScrollView& list) const;
    void Move(Vector2 from, Vector2 way);
    void Frame();
};

} // namespace vettle
