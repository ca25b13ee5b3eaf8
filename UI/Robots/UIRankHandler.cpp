#include "UI/Robots/UIRankHandler.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModulesResourceProvider.h"

namespace vettle {

static const RankStaticData& Ranks() {
    return *Services().resourceContainer.GetResourceProvider<ModulesResourceProvider>()->ranks;
}

SpriteId GetRankStarSprite(int tier) {
    const List<SpriteId>& icons = Ranks().rankStarIcons;
    return icons.IsEmpty() ? SpriteId() : icons[std::min(tier, icons.Size() - 1)];
}

void UIRankHandler::Initialize(int rank) {
    const RankStars shown(rank);
    _lastActive = shown.last;
    for (int i = 0; i < _stars.Count(); ++i)
        _stars[i].sprite = (i <= shown.last ? GetRankStarSprite(shown.tier) : Ranks().emptyStarIcon).String();
}

} // namespace vettle
