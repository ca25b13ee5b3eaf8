#include "Features/Narrative/UIDialogue.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/LocalizationService.h"
#include "UI/Controls/DeliberateTaps.h"

namespace vettle {

constexpr Duration kDoubleTap = Seconds(0.4); // the second tap of a double tap must not skip the new line

static std::string NameOf(const CharacterStaticData& character) {
    return Services().localization.GetTextByKey(character.nameLocalizedKey);
}

void UIDialogue::OnCreated() {
    _nextButton->OnClick([this] { OnNext(); });
    OnDeliberateTap(*this, [this] { OnNext(); });
    Services().input.CloseOnBackKey(*this, [this] { OnNext(); });
}

void UIDialogue::ShowPlace(const Text& place) {
    _place->SetActive(!place.IsEmpty());
    if (!place.IsEmpty()) _place->Show(place.String());
    for (Node* robot : _company) robot->SetActive(!place.IsEmpty());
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

// Shows the first speaker of this side, even before that character speaks.
void UIDialogue::InitializeSide(Team team) {
    const Side side = SideOf(team);
    const auto first = std::ranges::find_if(
        _lines, [&](const Dialogue& line) { return line.character && line.character->team == team; });
    const bool isThere = first != _lines.end();
    side.portrait.SetActive(isThere);
    side.plate.SetActive(isThere);
    if (team == Team::Enemy) ShowPlace(isThere ? first->character->place : Text());
    if (!isThere) return;
    side.portrait.Show(*first->character, "idle");
    Step(side.portrait, team, false);
}

void UIDialogue::Step(CharacterPortrait& portrait, Team team, bool isSpeaking) {
    const float side = team == Team::Player ? -1 : 1;
    const Vector3 place = isSpeaking ? Vector3(side * 420, 54, 0) : Vector3(side * 474, -10, 0);
    const Duration length = Seconds(0.25);
    portrait.SetSpeaking(isSpeaking);
    KillTweensOf(TargetOf(portrait).object);
    Play(ScaleTo(portrait, isSpeaking ? 2 : 1.66f, length).With(Ease::OutBack), {.clock = Clock::Real});
    Play(MoveAxis(portrait, portrait.anchoredPosition, &Vector3::x, place.x, length), {.clock = Clock::Real});
    Play(MoveAxis(portrait, portrait.anchoredPosition, &Vector3::y, place.y, length), {.clock = Clock::Real});
}

void UIDialogue::ShowLine(const Dialogue& line) {
    _shownAt = RealNow();
    _dialogueText->text = Services().localization.GetTextByKey(line.localizationTextKey);
    for (const Team team : {Team::Player, Team::Enemy}) {
        const Side side = SideOf(team);
        const bool isSpeaking = line.character && line.character->team == team;
        side.plate.SetActive(isSpeaking);
        if (isSpeaking) side.portrait.Show(*line.character, "idle");
        if (isSpeaking) side.name.text = NameOf(*line.character);
        Step(side.portrait, team, isSpeaking);
    }
}

void UIDialogue::OnNext() {
    if (RealNow() - _shownAt < kDoubleTap) return;
    Services().audio.PlaySound(GameSound::ClickDefault);
    if (++_current < _lines.Size()) return ShowLine(_lines[_current]);
    onSkip.Raise();
}

} // namespace vettle
