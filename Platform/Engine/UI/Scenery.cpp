#include "Platform/Engine/UI/Scenery.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using Json = nlohmann::ordered_json;

Vector2 ToPair(const Json& json) { return {json.at(0), json.at(1)}; }

// Changes the colours of a layer that comes from another scenery. `grey` is the share of grey; `shadow` is added to
// dark and light colours alike.
struct Light {
    Color ApplyTo(Color seen) const {
        const float bright = seen.r * 0.3f + seen.g * 0.59f + seen.b * 0.11f;
        const Color paler = seen * (1 - grey) + Color{bright, bright, bright} * grey;
        return (paler * color + shadow).WithAlpha(seen.a);
    }

    Color color, shadow{0, 0, 0};
    float grey = 0;
};

struct Shape {
    enum class Kind { Box, Icon, Line, Text, Rays, Glow };

    Shape(const Json& json, Look& look);
    void Draw(Brush& brush, const Material* material);
    void ApplyLight(const Light& light) {
        _color = light.ApplyTo(_color);
        _lowerColor = light.ApplyTo(_lowerColor);
    }

private:
    void DrawOnce(Brush& brush, Color upper, Color lower);

    Kind _kind;
    Box _box;                     // relative to its position; for a line, the size is the line's width
    std::vector<Vector2> _points; // the shape's position, or the points of a line
    float _corner = 0;
    float _angle = 0;
    Color _color, _lowerColor;
    IconStyle _icon;
    std::string _text;
    TextCache _laidOut;
    RayFan _fan;
    float _opaqueShare = 0; // share of a glow's radius that has the full opacity
    int _copyCount = 1;
    Vector2 _copyDistance;
};

float ToCorner(const Json& json) { return json.is_string() ? 1e4f : json.get<float>(); } // a text means "round"

Shape::Shape(const Json& json, Look& look) {
    static constexpr std::array kKinds{"box", "icon", "line", "text", "rays", "glow"};
    const auto kind = std::ranges::find_if(kKinds, [&](const char* name) { return json.contains(name); });
    if (kind == kKinds.end())
        throw std::invalid_argument("a shape is a box, an icon, a line, a text, rays or a glow: " + json.dump());
    _kind = static_cast<Kind>(kind - kKinds.begin());
    const Json& what = json.at(*kind);

    Vector2 size{json.value("size", 100.0f), json.value("size", 100.0f)};
    if (_kind == Kind::Box || _kind == Kind::Glow) { // left, bottom, width, height
        size = {what.at(2), what.at(3)};
        _points = {ToPair(what) + size * 0.5f};
    } else if (_kind == Kind::Line) {
        for (const Json& point : what) _points.push_back(ToPair(point));
        size = Vector2{1, 1} * json.value("width", 8.0f);
    } else if (_kind == Kind::Rays) {
        _points = {ToPair(what)};
        _fan = {.count = json.value("count", 1),
                .angle = json.value("angle", 10.0f),
                .length = json.value("length", 2000.0f),
                .end = json.value("end", 1.0f)};
    } else {
        _points = {ToPair(json.at("at"))};
    }
    if (_kind == Kind::Icon) _icon = look.GetPicture(what.get<std::string>()); // such as "hammer dim"
    if (_kind == Kind::Text) _text = what;
    _box = {size * -0.5f, size * 0.5f};
    if (json.contains("corner")) _corner = ToCorner(json["corner"]);
    _angle = json.value("turn", 0.0f);
    _opaqueShare = json.value("core", 0.0f);
    const float alpha = json.value("alpha", 1.0f);
    _color = json.contains("color") ? look.GetColor(json["color"].get<std::string>()) : _icon.color;
    _lowerColor = json.contains("below") ? look.GetColor(json["below"].get<std::string>()) : _color;
    _color.a *= alpha;
    _lowerColor.a *= alpha;
    if (json.contains("repeat")) { // the number of copies and the distance between them
        _copyCount = json["repeat"].at(0);
        _copyDistance = {json["repeat"].at(1), json["repeat"].at(2)};
    }
}

void Shape::Draw(Brush& brush, const Material* material) {
    const Color upper = material ? material->Apply(_color) : _color;
    const Color lower = material ? material->Apply(_lowerColor) : _lowerColor;
    for (int i = 0; i < _copyCount; ++i) {
        const Brush::Turn place(brush, Transform::Of(_copyDistance * static_cast<float>(i), 0, {1, 1}));
        DrawOnce(brush, upper, lower);
    }
}

void Shape::DrawOnce(Brush& brush, Color upper, Color lower) {
    if (_kind == Kind::Line) {
        for (std::size_t i = 1; i < _points.size(); ++i)
            brush.DrawLine(_points[i - 1], _points[i], _box.Size().x, upper);
        return;
    }
    const Brush::Turn turn(brush, Transform::Of(_points[0], _angle, {1, 1}));
    if (_kind == Kind::Rays) {
        brush.DrawRays({}, _fan, upper);
    } else if (_kind == Kind::Glow) {
        brush.DrawGlow(_box, upper, _opaqueShare);
    } else if (_kind == Kind::Icon) {
        brush.DrawIcon(_box, {_icon.icon, upper});
    } else if (_kind == Kind::Text) {
        const TextBlock& block = _laidOut.Get(brush.GetLook(), _text, {.size = _box.Size().y, .width = {}});
        brush.DrawText(block, {-block.Size().x / 2, block.Size().y / 2}, upper);
    } else if (upper == lower) {
        brush.FillBox(_box, _corner, upper);
    } else {
        brush.FillBox(_box, {_corner, _corner}, upper, lower);
    }
}

const std::string& ReadScenery(const std::string& name) {
    std::string& text = Stage::Current().sceneries[name];
    if (text.empty()) text = ReadGameFile("Content/Sceneries/" + name + ".json");
    return text;
}

// A layer can name a model with "like", such as "GarageSales/houses": a layer of another scenery. Adds those properties
// of the model that the layer does not set itself.
Json AddModelProperties(const Json& layer, std::map<std::string, Json>& places) {
    if (!layer.contains("like")) return layer;
    const std::string like = layer["like"];
    const std::size_t slash = like.rfind('/');
    Json& place = places[like.substr(0, slash)];
    if (place.is_null()) place = Json::parse(ReadScenery(like.substr(0, slash)));
    Json whole = place.at(like.substr(slash + 1));
    whole.update(layer);
    return whole;
}

} // namespace

std::vector<std::string> Scenery::PropertiesOfLayers() { return {"from", "depth", "scale", "shapes", "like", "light"}; }
std::vector<std::string> Scenery::PropertiesOfShapes() {
    return {"box",  "icon", "line",  "text",  "rays",   "glow", "at",    "size",  "width", "corner",
            "turn", "core", "count", "angle", "length", "end",  "alpha", "color", "below", "repeat"};
}

struct Scenery::Layer {
    std::string name;
    Vector2 from; // position of the layer's origin in the node's rectangle, from 0 to 1
    // Share of the camera's movement that the layer follows: 0 stays in place, 1 seems infinitely far away.
    float depth = 0;
    float scale = 1;
    std::vector<Shape> shapes;
    MaterialPointer material = {};
};

Scenery::Scenery() { Stretch(); }
Scenery::~Scenery() = default;

void Scenery::Show(const std::string& name) {
    try {
        ShowJson(ReadScenery(name), name);
    } catch (const std::exception& problem) { // the screen still opens, without its background
        LogError(problem.what());
        _layers.clear();
        NoteChange(Change::Picture);
    }
}

void Scenery::ShowJson(const std::string& text, const std::string& name) {
    Look& look = Stage::Current().look;
    std::vector<Layer> layers;
    try {
        const Json file = Json::parse(text);
        std::map<std::string, Json> places;
        for (const auto& [layerName, own] : file.items()) {
            const Json json = AddModelProperties(own, places);
            Layer& layer = layers.emplace_back(Layer{layerName,
                                                     json.contains("from") ? ToPair(json["from"]) : Vector2{0.5f, 0.5f},
                                                     json.value("depth", 0.0f),
                                                     json.value("scale", 1.0f),
                                                     {}});
            for (const Json& shape : json.at("shapes")) layer.shapes.emplace_back(shape, look);
            if (!json.contains("light")) continue;
            const Json& light = json["light"];
            const Light shining{look.GetColor(light.at(0).get<std::string>()),
                                look.GetColor(light.at(2).get<std::string>()), light.at(1)};
            for (Shape& shape : layer.shapes) shape.ApplyLight(shining);
        }
    } catch (const std::exception& error) {
        throw std::runtime_error("the scenery " + name + ": " + error.what());
    }
    _layers = std::move(layers);
    NoteChange(Change::Picture);
}

void Scenery::SetMaterial(MaterialPointer material, std::string_view name) {
    for (Layer& layer : _layers)
        if (name.empty() || layer.name == name) layer.material = material;
    NoteChange(Change::Picture);
}

void Scenery::Draw(Brush& brush) {
    const Box place = Rectangle();
    brush.isOnCream = false; // a scenery keeps its own colours
    for (Layer& layer : _layers) {
        const Vector2 zero = place.min + place.Size() * layer.from + _cameraDistance.Get() * layer.depth;
        const Brush::Turn turn(brush, Transform::Of(zero, 0, {layer.scale, layer.scale}));
        for (Shape& shape : layer.shapes) shape.Draw(brush, layer.material.get());
    }
}

bool Scenery::Set(const LayoutProperty& property) {
    if (property.name != "place") return View::Set(property);
    Show(property.value.Text());
    return true;
}

} // namespace vettle
