#include "Features/Narrative/UIDialogue.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

static std::string NameOf(const CharacterStaticData& character) {
    return Services().localization.GetTextByKey(character.nameLocalizedKey);
}

void UIDialogue::OnCreated() {
    _nextButton->OnClick([this] { OnNext(); });
}

UIDialogue::Side UIDialogue::SideOf(Team team) const {
    if (team == Team::Player) return {*_playerImage, *_playerHolder, *_playerNameText};
    return {*_enemyImage, *_enemyHolder, *_enemyNameText};
}

void UIDialogue::StartDialogue(List<Dialogue> lines) {
    _lines = std::move(lines);
    _current = 0;
    InitializeSide(Team::Player);
    InitializeSide(Team::Enemy);
    if (_lines.IsEmpty()) return onSkip.Raise();
    ShowLine(_lines[0]);
}

// The first who speaks there is seen, whoever speaks later.
void UIDialogue::InitializeSide(Team team) {
    const Side side = SideOf(team);
    const auto first = std::ranges::find_if(
        _lines, [&](const Dialogue& line) { return line.character && line.character->team == team; });
    const bool isThere = first != _lines.end();
    side.portrait.SetActive(isThere);
    side.plate.SetActive(isThere);
    if (!isThere) return;
    side.portrait.Show(*first->character, "idle");
    side.name.text = NameOf(*first->character);
}

void UIDialogue::ShowLine(const Dialogue& line) {
    _dialogueText->text = Services().localization.GetTextByKey(line.localizationTextKey);
    for (const Team team : {Team::Player, Team::Enemy}) {
        const Side side = SideOf(team);
        const bool isSpeaking = line.character && line.character->team == team;
        side.plate.SetActive(isSpeaking);
        side.portrait.SetSpeaking(isSpeaking);
        if (isSpeaking) side.name.text = NameOf(*line.character);
    }
}

void UIDialogue::OnNext() {
    Services().audio.PlaySound(GameSound::ClickDefault);
    if (++_current < _lines.Size()) return ShowLine(_lines[_current]);
    onSkip.Raise();
}

} // namespace vettle
