#include "Reserve/UI/UIRewardItem.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/GameServices.h"

namespace vettle {

void UIRewardItem::PlayAppearAnimation(Duration length) {
    _appearance.Start(ScaleTo(*_containerHolder, _scale, length).With(Ease::OutBack));
    AppearVFX();
}

void UIRewardItem::ShowEffect(const TemplateId& effect) {
    if (effect.IsEmpty()) return;
    const AssetReference<Node> look = Services().assetLoader.LoadNow<Node>(effect.String());
    if (look) _shownEffects.push_back(&Instantiate(look, *this));
}

void UIRewardItem::HideVFX() {
    for (Node* const effect : _shownEffects) effect->SetActive(false);
}

} // namespace vettle
