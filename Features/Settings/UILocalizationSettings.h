#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/LocalizedText.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

struct LanguagesPayload {
    std::shared_ptr<LanguageId> chosen; // the last choice; kept until the settings close
};

// All languages of the game. It stays open after a choice, because the player may have chosen an unreadable language.
class LanguagesPopUp : public PopupViewBase<LanguagesPayload> {
private:
    void DoInitialize() override;
    void AddButton(LanguageId id, std::string name);
    void Choose(const LanguageId& id);
    void ShowActive(const LanguageId& id);
    void ShowWarning();
    void HideWarning();

    Part<Label> _title{this, "title"};
    Part<ScrollView> _languages{this, "languages"};
    Template<TwoStatesButton> _languageButton{this, "languageButton"};
    Part<View> _warningHolder{this, "warningHolder"};
    Part<Button> _closeButton{this, "closeButton"};
    Setting<float> _warningHideDelay{this, "warningHideDelay", 1};

    std::vector<std::pair<LanguageId, TwoStatesButton*>> _buttons;
    LatestTween _warning;
};

class UILocalizationSettings : public View {
private:
    void OnCreated() override;
    void UpdateLanguageName();

    Part<Button> _languagesButton{this, "languagesButton"};
    Part<Label> _languageText{this, "languageText"};
    const std::shared_ptr<LanguageId> _chosen = std::make_shared<LanguageId>();
};

} // namespace vettle
