#include "Reserve/UI/UIContainersShow.h"

namespace vettle {

void UIContainersShow::Show() {
    _showing.Start([this] { return ShowAsync(); });
}

Task<> UIContainersShow::ShowAsync() {
    for (std::size_t i = 0; i < _containers.size(); ++i) {
        if (IContainer* const container = _containers[i].Find()) container->Show();
        co_await Delay(delayBetweenContainers);
    }
}

void UIContainersShow::Hide() const {
    for (const Cell& cell : _containers)
        if (IContainer* const container = cell.Find()) container->Hide();
}

} // namespace vettle
