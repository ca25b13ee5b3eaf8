#pragma once

#include "Features/LiveEvents/TLEChestEvent.h"
#include "Features/Shop/Chests/ChestView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Items/UiItemDurationComponent.h"

namespace vettle {

TLEChestEventHandler& ChestEvents();

// One of the best things that an event's machine can print: a module or a whole robot.
class TLEChestWidget : public View {
public:
    std::shared_ptr<ItemViewModel> Show(const TLEChestWidgetBase& data); // null: there is nothing to tell
    void SetItemInfoGroup(std::shared_ptr<const ItemInfoGroup> group, int index);

private:
    void ShowElement(ElementType element);

    Part<RobotPortrait> _figure{this, "figure"};
    Part<UIItemElementTypeSprite> _element{this, "element"};
    Part<UIRarityColorText> _name{this, "name"};
    Part<Label> _power{this, "power"};
    Part<Label> _powerContext{this, "powerContext"}; // of a module, whose number is its own
    Part<Button> _infoButton{this, "infoButton"};
};

// How far it is to the drop that is sure to be good.
class TLEChestGuaranteeLabelComponent : public View {
public:
    void Refresh(const TLEChestEventModel& event);

private:
    Part<Label> _guaranteeLabel{this, "guaranteeLabel"};
};

// The machine of an event: its own keys, its own parts, and not for long.
class TLEChestView : public ChestPage {
public:
    void Show(ModelGuid event, UICurrencyComponent& currencyBar);
    ModelGuid EventId() const override { return _event; }

private:
    void Refresh();
    void ShowChances(const TLEChestEventContent& content);
    void ShowWidgets(const TLEChestEventContent& content);
    void ShowTimer();
    std::optional<List<Poly<PlayerReward>>> TryDrop(GachaChestDropType type) override;
    std::vector<WeightedReward> Chances() const override;
    TleChestEventController* Controller() const { return ChestEvents().TryGetEventById(_event); } // null: it is over

    ModelGuid _event;
    Handle<UICurrencyComponent> _currencyBar;
    Part<Scenery> _scenery{this, "scenery"};
    Part<Label> _eventName{this, "eventName"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
    PartList<TLEChestWidget> _widgets{this, "widgets", 3};
    Part<TLEChestGuaranteeLabelComponent> _guarantee{this, "guarantee"};
    PartList<ChestBluePrintComponent> _types{this, "types", 6};
    Part<ChestBluePrintComponent> _currencies{this, "currencies"};
    PartList<ChestRarityChance> _rarities{this, "rarities", 5}; // the rarest first
};

} // namespace vettle
