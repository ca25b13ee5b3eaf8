#include "Reserve/UI/CurrencyWidgets.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Texts/Amounts.h"

namespace vettle {

void UICurrencyDisplayComponent::OnCreated() {
    Listen<&UICurrencyDisplayComponent::ToggleComponent>(Services().currencies.currencyOverlayToggled);
}

void UICurrencyDisplayComponent::ToggleComponent(bool isVisible) {
    if (std::exchange(_isVisible, isVisible) == isVisible) return;
    const Vector3 place = LocalPosition();
    Play(MoveLocalTo(*this, {place.x, isVisible ? -_yShift : _yShift, place.z}, Seconds(0.5)));
}

void UICurrencyIndicator::Initialize(const CurrencyContainer& currency, int number, const std::string& symbolsAtStart) {
    _previewImage->sprite = currency.Sprite().String();
    _numberText->text = symbolsAtStart + FormattedAmount(number);
}

void UICurrencyIndicator::UpdateNumber(int number) { _numberText->text = FormattedAmount(number); }

void CurrencyCompactInfoUI::Initialize(int amount, const SpriteId& icon, CurrenciesType type) {
    _icon->sprite = icon.String();
    _type = type;
    Initialize(amount);
}

void CurrencyCompactInfoUI::Initialize(int amount) {
    _value = amount;
    _amount->text = FormattedAmount(amount);
}

} // namespace vettle
