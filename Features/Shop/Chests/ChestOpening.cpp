#include "Features/Shop/Chests/ChestOpening.h"

#include "Features/Shop/Chests/TLEChestView.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Platform/Values/Letters.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Shop/ShopService.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/DataColors.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

enum ChestSound { Lands, Opens };

void PlayChestSound(ChestSound which, int maxSameSounds) {
    const List<AudioContainer>& sounds = Services().audio.GetStaticData()[GameSound::GachaChestsContainer];
    if (which < sounds.Size()) Services().audio.PlaySound(sounds[which], {.maxSameSounds = maxSameSounds});
}

Color Lighten(Color color, float white) { // negative values darken the colour
    const float end = white < 0 ? 0 : 1, share = std::abs(white);
    return {std::lerp(color.r, end, share), std::lerp(color.g, end, share), std::lerp(color.b, end, share), color.a};
}

} // namespace

// --- a box

void LootBox::Draw(Brush& brush) {
    View::Draw(brush);
    const Box place = Rectangle();
    const float size = std::min(Size().x, Size().y) / 200;
    const Brush::Turn turn(brush, Transform::Of(place.Centre(), 0, {size, size}));
    const Color body = color, dark = Lighten(body, -0.42f), light = Lighten(body, 0.45f);
    const auto fill = [&](float x, float y, float width, float height, float corner, Color paint) {
        brush.FillBox({{x - width / 2, y}, {x + width / 2, y + height}}, corner, paint);
    };
    const float open = openness;
    fill(0, -92, 166, 138, 25, dark);
    if (open > 0) { // light from inside
        fill(0, 20, 150, 40 + 30 * open, 20, Lighten(body, 0.85f));
        for (const float x : {-42.0f, 0.0f, 42.0f}) {
            const Brush::Turn ray(brush, Transform::Of({x, 50}, -x * 0.4f, {1, 1}));
            fill(0, 0, 22, 110 * open, 11, {1, 1, 0.85f, 0.4f * open});
        }
    }
    fill(0, -80, 166, 126, 25, body);
    for (const float x : {-43.0f, 43.0f}) fill(x, -80, 23, 106, 4, {dark.r, dark.g, dark.b, 0.5f});
    if (hasStar)
        brush.DrawIcon({{-40, -72}, {40, 8}}, [&] {
            IconStyle star = brush.GetLook().GetPicture("star");
            star.color = Lighten(body, 0.8f);
            return star;
        }());
    const Brush::Turn lid(brush, Transform::Of({52 * open, 26 + 74 * open}, -34 * open, {1, 1}));
    fill(0, -8, 180, 51, 20, dark);
    fill(0, 4, 180, 43, 20, light);
    fill(0, 35, 133, 7, 3, {1, 0.94f, 0.72f, 0.9f});
    fill(0, -32, 50, 53, 15, {0.055f, 0.07f, 0.125f, 1});
    fill(0, -14, 20, 20, 10, Lighten(body, 0.7f));
}

// --- the scene

void GachaChestsOpeningScene::OnCreated() {
    for (LootBox* box : _boxes) box->SetActive(false);
    _best->SetActive(false);
    _best->hasStar = true;
    _goldenHall->group.alpha = 0;
    _goldenRobot->group.alpha = 0;
    _rays->group.alpha = 0;
    _rarityName->text = "";
    _tapText->SetActive(!Services().tutorial.IsTutorialActive());
    Pointer().up.Add([this](const PointerEvent&) { Skip(); });
}

void GachaChestsOpeningScene::ShowMachine(const std::string& scenery) {
    _robot->Show(scenery);
    _rays->SetSiblingIndex(_machine->SiblingIndex()); // otherwise the wall of the event's hall would hide them
}

void GachaChestsOpeningScene::Skip() {
    if (Services().tutorial.IsTutorialActive()) return;
    const List<AudioContainer>& sounds = Services().audio.GetStaticData()[GameSound::GachaChestsContainer];
    if (!sounds.IsEmpty()) Services().audio.StopSound(sounds[0].name);
    _ended.Complete();
}

Task<> GachaChestsOpeningScene::RunAsync(std::vector<Rarity> rarities) {
    ShowThenEndAsync(std::move(rarities));
    return _ended.Result();
}

Task<> GachaChestsOpeningScene::ShowThenEndAsync(std::vector<Rarity> rarities) {
    co_await ShowAsync(std::move(rarities));
    _ended.Complete();
}

Task<> GachaChestsOpeningScene::ShowAsync(std::vector<Rarity> rarities) {
    PlayChestSound(Lands, 3);
    Play(MotionOf(*this, "MachineWorks"));
    co_await Delay(Seconds(_introLength));
    std::ranges::stable_sort(rarities);
    const int count = static_cast<int>(rarities.size());
    if (count == 1) {
        ShowLast(rarities.front());
        PlayChestSound(Opens, 3);
        co_await Delay(Seconds(_delayForOneChestAnimation));
    }
    int thrown = 0;
    for (const Rarity rarity : ValuesOf<Rarity>()) {
        if (count == 1) break;
        for (const auto howMany = std::ranges::count(rarities, rarity), end = thrown + howMany; thrown < end;
             ++thrown) {
            PlayChestSound(Opens, 10);
            if (thrown == count - 1)
                ShowLast(rarity);
            else if (thrown < _boxes.Count())
                ThrowAsync(rarity, thrown);
            co_await Delay(Seconds(_delayBetweenAnimations));
        }
        if (thrown < count) Play(MotionOf(*this, "MachineWorks"));
        co_await Delay(Seconds(_delayForTenChestAnimation)); // also if no reward has this rarity
    }
    co_await Delay(Seconds(_delayFinishAnimation));
}

// Throws a box out of the machine, onto the heap beside it.
Task<> GachaChestsOpeningScene::ThrowAsync(Rarity rarity, int place) {
    LootBox& box = _boxes[place];
    const Vector3 target = box.anchoredPosition;
    const float turn = static_cast<float>(place % 5 - 2) * 3;
    const Duration length = Seconds(0.42);
    box.color = RarityColorOf(rarity);
    box.SetActive(true);
    box.anchoredPosition = _best->anchoredPosition.Get();
    box.scale = Vector3(0.3f, 0.3f, 1);
    Play(MotionOf(*this, "MachineStamps"));
    Services().vibration.PlayPreset(HapticPreset::LightImpact);
    Play(ScaleTo(box, 1, length).With(Ease::OutBack));
    Play(MoveAxis(box, box.anchoredPosition, &Vector3::x, target.x, length).With(Ease::Linear));
    Play(TurnTo(box, turn + (target.x < 0 ? 20 : -20), length / 2));
    const float top = std::max(box.anchoredPosition->y, target.y) + 160;
    co_await Play(MoveAxis(box, box.anchoredPosition, &Vector3::y, top, length / 2).With(Ease::OutQuad)).Ended();
    Play(TurnTo(box, turn, length / 2));
    Play(MoveAxis(box, box.anchoredPosition, &Vector3::y, target.y, length / 2).With(Ease::InQuad));
}

void GachaChestsOpeningScene::ShowLast(Rarity rarity) {
    const Color color = RarityColorOf(rarity);
    _best->color = color;
    _best->SetActive(true);
    _rays->color = {color.r, color.g, color.b, 0.35f};
    _sparks->color = color;
    _rarityName->text = Translate("chest_rarity_" + ToLower(ToName(rarity)));
    _rarityName->color = color;
    Play(MotionOf(*this, "MachineStamps"));
    Play(MotionOf(*this, rarity == Rarity::Legendary ? "LegendaryBox" : "LastBox"));
    _best->openness = 0;
    Play(Move(*_best, _best->openness, 1, Seconds(0.5)).With(Ease::OutBack));
    PlayTargetRaritySound(rarity);
    Services().vibration.PlayPreset(rarity >= Rarity::Epic ? HapticPreset::HeavyImpact : HapticPreset::MediumImpact);
}

// --- the opening

namespace {

// Pauses music, notices and the back key while chests open. The destructor releases them, even after an exception.
class Opening {
public:
    Opening() { Services().audio.PauseMusic(); }
    ~Opening() {
        EndScene();
        if (Loop::Current().services) Services().audio.ResumeMusic();
    }
    Opening(const Opening&) = delete;

    GachaChestsOpeningScene& BuildScene(ModelGuid event) {
        auto& scene = Build<GachaChestsOpeningScene>(Services().uiCore.uiCanvas, "GachaChestsOpeningScene");
        SetSorting(scene, SortingLayer::UI,
                   Services().ui.GetCurrentWindowSortingOrder() + UIService::GetSortingStep() / 2);
        _scene = Handle<GachaChestsOpeningScene>(scene);
        if (const TleChestEventController* const chest = ChestEvents().TryGetEventById(event))
            scene.ShowMachine(chest->Bundle().scenery.String());
        return scene;
    }
    void EndScene() {
        if (GachaChestsOpeningScene* const scene = _scene.Get()) scene->Destroy();
        _scene = {};
        _backKey = nullptr;
    }

private:
    std::shared_ptr<const void> _backKey = Services().input.BlockBackKey();
    const std::shared_ptr<const void> _noticeHold = Services().notices.Hold();
    Handle<GachaChestsOpeningScene> _scene;
};

std::vector<Rarity> RaritiesOf(const List<Poly<PlayerReward>>& rewards) {
    std::vector<Rarity> rarities;
    for (const Poly<PlayerReward>& reward : rewards) rarities.push_back(GetRarity(*reward));
    return rarities;
}

} // namespace

Task<> OpenChestsAsync(List<Poly<PlayerReward>> rewards, ChestDrop drop) {
    HeldCurrencies held(rewards);
    const Turns::Turn turn = Services().shop.chestOpenings.Take();
    co_await Services().shop.chestOpenings.Wait(turn);
    // The opening would cover other reward screens, and its own rewards would wait for them for ever.
    co_await Services().ui.rewardScreens.WaitForAll();
    const auto opening = std::make_shared<Opening>();
    try {
        co_await opening->BuildScene(drop.event).RunAsync(RaritiesOf(rewards));
    } catch (const std::exception&) { // the player still sees the rewards
        LogException(std::current_exception(), "opening chests");
    }
    Services().tutorial.TriggerEvent(TutorialEvent::ChestAnimationCompleted);
    RewardScreensSettings screens{
        .isGrouped = false, .isOneByOne = true, .onOpened = [opening] { opening->EndScene(); }};
    screens.held = std::move(held);
    screens.chest = drop;
    co_await ShowRewardScreensAsync(std::move(rewards), std::move(screens));
}

} // namespace vettle
