// The tree of the running game: its root, whose update is due, and what leaves at the end of the frame.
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
    explicit Stage(Loop& loop); // runs in the loop's updates and removal
    ~Stage();
    Stage(const Stage&) = delete;
    static Stage& Current() { return *Loop::Current().stage; }

    Node& Root() const { return *_root; } // above all scenes and what survives them
    void Clear();                         // removes everything below it

    Look look;
    Layouts layouts;
    Scenes scenes{Root()};
    Screen* screen = nullptr;                                       // that shows it
    std::function<void(Node& node, std::string key)> showTextOfKey; // in the player's language
    // In a skeleton by its name, an element and a skin; an enemy has boxes in place of a skin.
    std::function<void(RobotFigure& figure, const std::vector<std::string>& costume)> dress;

    // By exact name, the first in the order of the tree.
    Node* FindActive(std::string_view name) const;
    template <class T> T* FindFirst() const { return _root->FindBelow<T>(); }

    void TellResized(); // those whose size has changed since the last time

    void Note(Change change) { ++_changes[static_cast<int>(change)]; }
    unsigned Changes(Change change) const { return _changes[static_cast<int>(change)]; } // how many so far

private:
    friend class Node;
    friend class Builder;

    struct Called { // by the frame
        Behaviour* behaviour;
        const Node* node;
        FrameCalls calls;
        Vector2 size;
    };

    void Register(Behaviour& behaviour, const Node& node);
    void Bury(std::unique_ptr<Node> gone) { _buried.push_back(std::move(gone)); }
    void Bury(std::unique_ptr<Attachment> gone) { _detached.push_back(std::move(gone)); }
    void CallEach(bool FrameCalls::* call, Hook hook);
    void Start();
    void RemoveDestroyed();

    Loop& _loop;
    std::vector<Called> _called; // in the order of their creation
    std::vector<Node*> _destroyed;
    std::vector<std::unique_ptr<Node>> _buried; // no longer in the tree, freed at the end of the frame
    std::vector<std::unique_ptr<Attachment>> _detached;
    std::array<unsigned, 2> _changes{1, 1};
};

// What a hook throws is logged.
void CallHook(Behaviour& behaviour, Hook hook);

} // namespace vettle
