#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/ItemInfo.h"
#include "UI/Robots/ArtifactInfoView.h"
#include "UI/Robots/ModuleCharacteristics.h"

namespace vettle {

struct ElementStaticData;

struct ItemInfoPopupPayload {
    std::shared_ptr<const ItemInfoGroup> group;
    int index = 0; // the item that is shown first
};

// Explains the items of a group one by one: what they are, and what they may contain.
class ItemInfoPopupView : public PopupViewBase<ItemInfoPopupPayload> {
private:
    void DoInitialize() override;
    void SwitchItem(int direction);
    void ShowItem();
    void ShowArt(const ItemViewModel& item);
    void ShowDetails(const ItemViewModel& item);
    void FitTexts(const ItemViewModel& item);
    void ShowSet(const ModuleSetItem& set);
    void ShowElement(const ItemViewModel& item);
    void ShowElementHint();
    void ShowPowerHint();
    Task<> ShowCandidatesAsync(std::vector<ItemInfoCandidate> candidates);

    Setting<float> _plainWidth{this, "plainWidth", 1060};

    int _index = 0;
    Vector3 _artScale; // the scale from the layout
    float _textWidth = 0;
    const ElementStaticData* _elementNames = nullptr;
    std::shared_ptr<RobotContainer> _robot; // the robot that the modules of a set form
    Latest _showing;
    LatestTween _turning;
    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<View> _art{this, "art"};
    Part<Image> _rarity{this, "rarity"};
    Part<Label> _rarityText{this, "rarityText", Required, "rarity"};
    Part<Button> _elementHintButton{this, "elementHintButton"}; // the element of a blueprint's module
    Part<UIItemElementTypeSprite> _element{this, "element", Required, "elementHintButton"};
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _infoText{this, "infoText"};
    Part<Button> _powerButton{this, "powerButton"};
    Part<Label> _powerText{this, "powerText", Required, "powerButton"};
    Part<ScrollView> _candidates{this, "candidates"};
    Part<UIItemModuleCharacteristics> _moduleCharacteristics{this, "moduleCharacteristics"};
    Part<ArtifactInfoView> _artifactInfo{this, "artifactInfo"};
    Part<Button> _previousButton{this, "previousButton"};
    Part<Button> _nextButton{this, "nextButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
