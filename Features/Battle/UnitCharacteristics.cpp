#include "Features/Battle/UnitCharacteristics.h"

#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Modules/CharacteristicsData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void UIUnitCharacteristics::OnCreated() {
    for (Button* const button : {&*_closeBackgroundButton, &*_closeButton})
        button->OnClick([this] {
            GivePressFeedback(GameSound::ClickBack);
            SetActive(false);
        });
    SetActive(false);
}

void UIUnitCharacteristics::Show(const CharacteristicsData& characteristics) {
    const std::vector<NamedCharacteristic> all = characteristics.GetAllCharacteristics();
    for (int i = 0; i < _rows.Count(); ++i) {
        const NamedCharacteristic& each = all.at(static_cast<std::size_t>(i));
        const CharacteristicsIconName look = StaticData().characteristics->GetItem(Text(each.name));
        _rows[i].SetFull(look.icon, Translate(look.fullName), each.value);
    }
    SetActive(true);
}

} // namespace vettle
