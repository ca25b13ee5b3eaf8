#include "Features/Battle/UnitCharacteristics.h"

#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

void UIUnitCharacteristics::OnCreated() {
    for (Button* const button : {&*_closeBackgroundButton, &*_closeButton})
        button->OnClick([this] {
            GivePressFeedback(GameSound::ClickBack);
            SetActive(false);
        });
    Services().input.CloseOnBackKey(*this, [this] { _closeButton->Click(); });
    SetActive(false);
}

void UIUnitCharacteristics::Show(const CharacteristicsData& characteristics) {
    const std::vector<NamedCharacteristic> all = characteristics.GetAllCharacteristics();
    for (int i = 0; i < _rows.Count(); ++i) _rows[i].SetFull(all.at(static_cast<std::size_t>(i)));
    SetActive(true);
}

} // namespace vettle
