// What all panels of a lesson share. They animate in real time because the game may be paused.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Values/Text.h"

namespace vettle {

constexpr int kPanelOrder = 9998;

class TutorialPanel : public View {
public:
    TutorialPanel();

    void SetOrder(int sortingOrder); // relative to the other tutorial panels
    bool IsHiding() const { return _isHiding; }
    virtual void Hide(Duration length, float fadeOut = 0); // fades out, then destroys the panel

protected:
    void Fade(float alpha, Duration length, std::function<void()> onEnded = {});

private:
    LatestTween _fade;
    bool _isHiding = false;
};

Node& TutorialCanvas(); // the parent of all tutorial panels
// `look` names an additional layout for the panel; it may be empty.
template <class Panel> Panel& BuildPanel(const Text& look, const Text& name) {
    if (look.IsEmpty()) return Build<Panel>(TutorialCanvas(), name.String());
    Node& panel = NodeTemplate(NodeKind::Of<Panel>(), look.String()).Instantiate(&TutorialCanvas());
    panel.name = name.String();
    return static_cast<Panel&>(panel);
}
template <class Panel> std::vector<Panel*> TutorialPanels() { return TutorialCanvas().FindAllBelow<Panel>(); }
template <class Panel> Handle<Panel> FindPanel(const Text& name) {
    for (Panel* const panel : TutorialPanels<Panel>())
        if (panel->Exists() && panel->name == name) return *panel;
    return {};
}
bool IsAnyPanelHiding();

Box BoundsOnTutorialCanvas(const Node& target);
Box Expanded(const Box& box, float by);

} // namespace vettle
