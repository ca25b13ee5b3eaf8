#include "UI/Items/ItemTile.h"

#include "Platform/Engine/UI/Brush.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

void ItemTile::Draw(Brush& brush) {
    constexpr std::array kColors{"common", "uncommon", "rare", "epic", "legendary"};
    Look& look = brush.GetLook();
    const Box around = Rectangle();
    brush.DrawBox(around, look.GetBox("tile"), look.GetColor(kColors.at(static_cast<std::size_t>(rarity.Get()))));
    const auto* const row = StaticData().rarities->Find(rarity.Get());
    std::string behind = ground;
    if (behind.empty() && row) behind = row->currencyItemBG.String();
    if (!behind.empty()) brush.DrawIcon(around, look.GetPicture(behind));
    if (sprite->empty()) return;
    const Vector2 half = around.Size() * 0.31f;
    IconStyle icon = look.GetPicture(sprite);
    icon.color = look.GetColor("edge");
    brush.DrawIcon({around.Centre() - half, around.Centre() + half}, icon);
}

} // namespace vettle
