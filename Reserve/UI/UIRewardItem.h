#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/ShopData.h"
#include "UI/Items/ItemTile.h"

namespace vettle {

// The card of a reward, which grows when it appears. The caller decides when it appears, and with which effects.
class UIRewardItem : public View {
public:
    // Without this call the item has no effects.
    void Initialize(LootBoxVFXStaticData effects) { _effects = std::move(effects); }
    void UpdateIcon(const std::string& sprite) { _previewImage->sprite = sprite; }
    void UpdateValueText(std::string text) { _valueText->text = std::move(text); }

    void PlayAppearAnimation(Duration length); // with the effect for its arrival
    void AppearTrailVFX() { ShowEffect(_effects.vfxFlyTrailTemplate); }
    void AppearVFX() { ShowEffect(_effects.vfxAppearTemplate); }
    void AppearNewVFX() { ShowEffect(_effects.vfxAppearNewTemplate); }
    void HideVFX();

private:
    void OnCreated() override { _containerHolder->scale = Vector3(); }
    void ShowEffect(const TemplateId& effect);

    Part<View> _containerHolder{this, "containerHolder"};
    Part<ItemTile> _previewImage{this, "previewImage", Required, "containerHolder"};
    Part<Label> _valueText{this, "valueText", Required, "containerHolder"};
    Setting<float> _scale{this, "scaleShown", 1.4f};

    LootBoxVFXStaticData _effects;
    std::vector<Node*> _shownEffects;
    LatestTween _appearance;
};

} // namespace vettle
