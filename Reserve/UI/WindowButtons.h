#pragma once

#include "Platform/Engine/UI/Button.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Windows/UIId.h"

namespace vettle {

// Opens the window that the layout names: "shopButton": {"uiId": "ShopWindow"}.
class UIOpenWindowButton : public Button {
protected:
    void OnPressed() override;

private:
    Setting<UIId> _uiId{this, "uiId"};
};

// Opens the scene that the layout names: "mapButton": {"scene": "Map"}.
class UILoadSceneButton : public Button {
protected:
    void OnPressed() override;

private:
    Setting<SceneName> _scene{this, "scene", SceneName::None};
};

// A panel that knows the window to which it belongs.
class PanelBase : public View {
public:
    void Initialize(UIId id) { _id = id; }
    UIId Id() const { return _id; }

private:
    UIId _id{};
};

} // namespace vettle
