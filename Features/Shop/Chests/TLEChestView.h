#pragma once

#include "Features/LiveEvents/TLEChestEvent.h"
#include "Features/Shop/Chests/ChestView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Items/UiItemDurationComponent.h"

namespace vettle {

TLEChestEventHandler& ChestEvents();

// One of the featured rewards of an event's machine: a module or a whole robot.
class TLEChestWidget : public View {
public:
    std::shared_ptr<ItemViewModel> Show(const TLEChestWidgetBase& data); // null if the module is unknown
    void SetItemInfoGroup(std::shared_ptr<const ItemInfoGroup> group, int index);

private:
    void ShowElement(ElementType element);

    Part<RobotPortrait> _figure{this, "figure"};
    Part<UIItemElementTypeSprite> _element{this, "element"};
    Part<UIRarityColorText> _name{this, "name"};
    Part<Label> _power{this, "power"};
    Part<Label> _powerContext{this, "powerContext"}; // only for a single module
    Part<Button> _infoButton{this, "infoButton"};
};

// Tells how many drops are left until the guaranteed reward.
class TLEChestGuaranteeLabelComponent : public View {
public:
    void Refresh(const TLEChestEventModel& event);

private:
    Part<Label> _guaranteeLabel{this, "guaranteeLabel"};
};

// The machine of an event, with its own keys and rewards.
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
    // Returns null if the event is over.
    TleChestEventController* Controller() const { return ChestEvents().TryGetEventById(_event); }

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
