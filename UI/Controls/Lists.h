// How long lists come and move.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

class ScrollView;

struct IContainer { // an item's cell
    virtual ~IContainer() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

// Shows the cells of a list one after another.
class UIContainersShow : public Attachment {
public:
    using Attachment::Attachment;

    void Initialize(const std::vector<Node*>& containers) { _containers = {containers.begin(), containers.end()}; }
    void Show(); // begins again, if it still runs
    void Hide() const;
    void Remove(int index) { _containers.erase(_containers.begin() + index); }

    Duration delayBetweenContainers = Seconds(0.02);

private:
    struct Cell : Handle<Node> {
        Cell(Node* node) : Handle<Node>(*node) {}
        IContainer* Find() const { return *this ? (*this)->Find<IContainer>() : nullptr; }
    };

    Task<> ShowAsync();

    std::vector<Cell> _containers;
    Latest _showing;
};

// Brings a cell into the middle of its list. The first ones lead to the list's beginning, `beginningShift` more of them
// when asked, and the last two to its end.
Tween ScrollToTarget(ScrollView& list, const Node& target, Duration length, int beginningShift = 0);
// A row becomes as narrow as its content, which so stands in the middle. Content that needs a little more room becomes
// smaller, and only what needs clearly more scrolls.
void ShrinkToContent(ScrollView& row);
// At once, as far as the list reaches, and along this axis alone.
void CenterOnItemHorizontal(ScrollView& list, const Node& target);
void CenterOnItemVertical(ScrollView& list, const Node& target);

} // namespace vettle
