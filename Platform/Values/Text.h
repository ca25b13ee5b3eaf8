// A text that may be null. A null text behaves like an empty one, but the two are not equal: their saved bytes differ.
#pragma once

namespace vettle {

class Text;
template <class T>
concept PlainText = std::convertible_to<const T&, std::string_view> && !std::derived_from<T, Text>;

// A text is never changed in place. Texts of up to 22 bytes need no heap memory: most ids are that short, and a player
// has thousands of them.
class Text {
public:
    Text() { SetSize(kNull); }
    Text(std::nullptr_t) : Text() {}
    Text(const char* text) : Text(std::string_view(text)) {}
    Text(const std::string& text) : Text(std::string_view(text)) {}
    Text(std::string_view text) { Store(text); }

    Text(const Text& other) : _bytes(other._bytes) {
        if (other.IsOnHeap()) Store(other.View());
    }
    Text(Text&& other) noexcept : _bytes(other._bytes) { other.SetSize(kNull); }
    Text& operator=(Text other) noexcept {
        std::swap(_bytes, other._bytes);
        return *this;
    }
    ~Text() {
        if (IsOnHeap()) delete[] GetHeapBlock().text;
    }

    bool IsNull() const { return GetSizeByte() == kNull; }
    bool IsEmpty() const { return View().empty(); }
    int Size() const { return static_cast<int>(View().size()); }
    std::string_view View() const {
        if (IsOnHeap()) return {GetHeapBlock().text, GetHeapBlock().size};
        return {_bytes.data(), IsNull() ? std::size_t{0} : GetSizeByte()};
    }
    std::string String() const { return std::string(View()); }
    operator std::string_view() const { return View(); }

    bool operator==(const Text& other) const { return IsNull() == other.IsNull() && View() == other.View(); }
    template <PlainText Other> bool operator==(const Other& other) const {
        return !IsNull() && View() == std::string_view(other);
    }
    std::strong_ordering operator<=>(const Text& other) const { // null is less than any text
        if (IsNull() || other.IsNull()) return other.IsNull() <=> IsNull();
        return View() <=> other.View();
    }

private:
    struct Block {
        char* text;
        std::size_t size;
    };
    static constexpr std::size_t kMaxInlineSize = 22;
    static constexpr std::uint8_t kOnHeap = 254, kNull = 255;

    std::uint8_t GetSizeByte() const { return static_cast<std::uint8_t>(_bytes.back()); }
    void SetSize(std::uint8_t size) { _bytes.back() = static_cast<char>(size); }
    bool IsOnHeap() const { return GetSizeByte() == kOnHeap; }
    Block GetHeapBlock() const {
        Block block;
        std::memcpy(&block, _bytes.data(), sizeof(block));
        return block;
    }
    void Store(std::string_view text) {
        if (text.size() > kMaxInlineSize) return StoreOnHeap(text);
        if (!text.empty()) std::memcpy(_bytes.data(), text.data(), text.size());
        SetSize(static_cast<std::uint8_t>(text.size()));
    }
    void StoreOnHeap(std::string_view text);

    // The text or its `Block`; the last byte is the length, `kOnHeap` or `kNull`.
    alignas(8) std::array<char, 24> _bytes{};
};

std::ostream& operator<<(std::ostream& out, const Text& text); // for logs and tests

} // namespace vettle

template <> struct std::hash<vettle::Text> {
    std::size_t operator()(const vettle::Text& text) const { return std::hash<std::string_view>()(text.View()); }
};
