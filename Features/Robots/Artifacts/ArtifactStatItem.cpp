#include "Features/Robots/Artifacts/ArtifactStatItem.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

enum Layer { Base, NewBadge, UpgradeBadge }; // layers of the animator

constexpr float kDefaultCountSeconds = 1; // used if there is no sound

} // namespace

void ArtifactNumber::ShowAtOnce(int value) {
    _counting.Kill();
    text = std::to_string(value);
}

Task<> ArtifactNumber::CountAsync(int from, int to) {
    ShowAtOnce(from == to ? to : from);
    if (from == to) co_return;
    const AudioContainer* const sound = Services().audio.GetStaticData().First(GameSound::ArtifactMainStatValue);
    const float soundLength = sound ? Services().audio.GetSoundLengthSeconds(*sound) : 0;
    if (sound) Services().audio.PlaySound(*sound);
    const auto show = [this](int now) { text = std::to_string(now); };
    _counting.Start(ChangeFrom(from, to, Seconds(soundLength > 0 ? soundLength : kDefaultCountSeconds), show)
                        .With(Ease::Linear)
                        .Of(TargetOf(*this)));
    co_await _counting.Ended();
}

void ArtifactStatItem::Prepare(const ArtifactUpgradeAdditionalStat& stat) {
    _stat = stat;
    const CharacteristicsIconName look = StaticData().characteristics->GetItem(stat.type);
    _icon->sprite = look.GetLevelUpIcon().String();
    _nameText->text = Translate(look.fullName);
    _amountText->ShowAtOnce(stat.value);
    _incrementText->text = "";
    _upgradeCountText->text = "";
    _animator->Rebind();
}

void ArtifactStatItem::ShowIncrease(int increase) {
    _incrementText->text = (increase < 0 ? "" : "+") + std::to_string(increase);
}

Task<> ArtifactStatItem::AppearNewAsync() {
    _animator->Play("Show", NewBadge);
    co_await PlayAndWaitAsync(&*_animator, "Appear New", Base);
}

Task<> ArtifactStatItem::AppearAndUpgradeAsync() {
    co_await PlayAndWaitAsync(&*_animator, "Appear Regular", Base);
    int amount = _stat.value;
    for (std::size_t i = 0; i < _stat.increases.size(); ++i) {
        const int increase = _stat.increases[i];
        ShowIncrease(increase);
        _upgradeCountText->text = std::to_string(_stat.previousUpgrades + static_cast<int>(i) + 1);
        _animator->Play(i == 0 ? "Show" : "Update", UpgradeBadge);
        const Task<> amountAnimation = PlayAndWaitAsync(&*_animator, "Update Amount", Base);
        co_await _amountText->CountAsync(amount, amount + increase);
        co_await amountAnimation;
        amount += increase;
    }
    _incrementText->text = "";
}

Task<> ArtifactStatItem::AppearFinalAsync() {
    _amountText->ShowAtOnce(_stat.FinalValue());
    if (!_stat.increases.empty()) ShowIncrease(_stat.FinalValue() - _stat.value);
    _upgradeCountText->text = std::to_string(_stat.FinalUpgrades());
    if (_stat.isNew) _animator->Play("Show", NewBadge, 1);
    if (!_stat.increases.empty()) _animator->Play("Show", UpgradeBadge, 1);
    co_await PlayAndWaitAsync(&*_animator, "Appear Regular", Base);
}

} // namespace vettle
