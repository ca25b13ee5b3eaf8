// The node tree of the running game.
#pragma once

#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/Scene/Scenes.h"
#include "Platform/Engine/UI/LayoutFile.h"

namespace vettle {

class RobotFigure;
class Screen;

class Stage {
    const std::unique_ptr<Node> _root = std::make_unique<Node>();

public:
    explicit Stage(Loop& loop); // sets the loop's update and removal hooks
    ~Stage();
    Stage(const Stage&) = delete;
    static Stage& Current() { return *Loop::Current().stage; }

    Node& Root() const { return *_root; } // the parent of all scenes and of kept nodes
    void Clear();                         // removes all nodes below the root

    Look look;
    Layouts layouts;
    std::map<std::string, std::string> sceneries; // the files read so far, because a list shows the same one many times
    Scenes scenes{Root()};
    Screen* screen = nullptr; // the screen that shows the tree
    // Shows the text with this key in the player's language.
    std::function<void(Node& node, std::string key)> showTextOfKey;
    // Dresses a figure. `costume` contains a skeleton, an element and a skin, or only a skeleton and an element for an
    // enemy. {"mine", "2"} is the player's second robot.
    std::function<void(RobotFigure& figure, const std::vector<std::string>& costume)> dress;

    // Returns the first active node with exactly this name, in tree order, or null.
    Node* FindActive(std::string_view name) const;
    template <class T> T* FindFirst() const { return _root->FindBelow<T>(); }

    void NotifyResized(); // calls `OnResized` where the size has changed since the last call

    void Note(Change change) { ++_changes[static_cast<int>(change)]; }
    unsigned Changes(Change change) const { return _changes[static_cast<int>(change)]; } // number of changes so far

private:
    friend class Node;
    friend class Builder;

    struct CalledBehaviour { // a behaviour with functions that frames call
        Behaviour* behaviour;
        const Node* node;
        FrameCalls calls;
        Vector2 size;
    };

    void Register(Behaviour& behaviour, const Node& node);
    void KeepUntilFrameEnd(std::unique_ptr<Node> gone) { _removedNodes.push_back(std::move(gone)); }
    void KeepUntilFrameEnd(std::unique_ptr<Attachment> gone) { _removedAttachments.push_back(std::move(gone)); }
    void CallEach(bool FrameCalls::* call, Hook hook);
    void Start();
    void RemoveDestroyed();

    Loop& _loop;
    std::vector<CalledBehaviour> _called; // in the order of creation
    std::vector<Node*> _destroyed;
    std::vector<std::unique_ptr<Node>> _removedNodes; // removed from the tree, freed at the end of the frame
    std::vector<std::unique_ptr<Attachment>> _removedAttachments;
    std::array<unsigned, 2> _changes{1, 1};
};

// Logs an exception from the hook.
void CallHook(Behaviour& behaviour, Hook hook);

} // namespace vettle
