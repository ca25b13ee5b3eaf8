#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

struct IContainer { // the cell of an item
    virtual ~IContainer() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

// Shows the cells of a list one after another.
class UIContainersShow : public Attachment {
public:
    using Attachment::Attachment;

    void Initialize(const std::vector<Node*>& containers) { _containers = {containers.begin(), containers.end()}; }
    void Show(); // starts again if it is still running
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

} // namespace vettle
