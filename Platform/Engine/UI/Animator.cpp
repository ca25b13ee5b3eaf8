#include "Platform/Engine/UI/Animator.h"

#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Timelines.h"

namespace vettle {

Animator::Animator() {
    ignoresLayout = true; // it is not visible
    keyReached.Add<&Animator::OnKey>(*this);
}

bool Animator::Set(const LayoutProperty& property) {
    if (property.name != "table") return View::Set(property);
    _tableName = property.value.Text();
    return true;
}

void Animator::OnBuilt() {
    std::shared_ptr<const AnimatorTable> table = AnimationLibrary::Current().Animator(_tableName);
    for (const Node* around = Parent(); table->empty() && around; around = around->Parent())
        table = AnimationLibrary::Current().Animator(around->name.substr(0, around->name.find("(Clone)")));
    SetTable(table);
}

void Animator::OnCreated() { // the parts that the motions change do not exist earlier
    _makeMotion = [this](const Timeline& rows) { return MotionOf(*Parent(), rows); };
}

void Animator::OnUpdate() {
    if (enabled) Advance(Loop::Current().clocks.Passed(clock));
}

void Animator::On(std::string operation, std::function<void(int)> call) {
    _operations.emplace(std::move(operation), std::move(call));
}

void Animator::OnKey(const AnimationKey& key) {
    const auto [first, last] = _operations.equal_range(key.name);
    if (first == last) LogWarning(Path() + " has no function for the key " + key.name);
    for (auto operation = first; operation != last; ++operation) operation->second(key.number);
}

static Task<> AwaitPlayed(ByWaiter, Animator* animator, std::string state, int layer, CancelToken token,
                          float normalizedTime) {
    if (!animator) throw std::invalid_argument("animator");
    animator->Play(state, layer, normalizedTime);
    animator->Advance({});
    const Duration length = animator->Length(layer) / static_cast<double>(std::max(animator->speed, 0.0001f));
    for (Duration passed; passed < length; co_await NextFrame()) { // the animator may no longer exist after a wait
        token.ThrowIfCancelled();
        passed += Loop::Current().clocks.Passed();
    }
}
Task<> PlayAndWaitAsync(Animator* animator, std::string state, int layer, CancelToken token, float normalizedTime) {
    return AwaitPlayed({}, animator, std::move(state), layer, std::move(token), normalizedTime);
}

} // namespace vettle
