#include "Platform/Engine/Render/TextBlock.h"

#include "Platform/Engine/Render/RichText.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Values/Utf8.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

std::string Visible(const TextBlock& block) { // marks each line break with "|"
    std::string text;
    float line = 0;
    for (const TextBlock::Letter& letter : block.Letters()) {
        if (!text.empty() && letter.pen.y != line) text += '|';
        line = letter.pen.y;
        text += static_cast<char>(letter.code);
    }
    return text;
}

struct TextBlockTest : testing::Test {
    Look look;

    TextBlock LayOut(std::string_view text, std::optional<float> width = {}) {
        return TextBlock(look, text, {Typeface::Text, 30, 0, width});
    }
    std::vector<Pixel> Draw(std::string_view letter, Vector2 pen, float scale = 1) { // 50 x 50 pixels
        const TextBlock text = LayOut(letter);
        std::vector<Pixel> pixels(50 * 50);
        DisplayList shapes({pixels.data(), 50, 50, 50});
        Brush(shapes, look, {{scale, 0}, {0, -scale}, pen}, 1).DrawText(text, text.Letters()[0].pen * -1, {1, 1, 1, 1});
        shapes.Paint();
        return pixels;
    }
};

TEST_F(TextBlockTest, BreaksLinesBetweenWords) {
    EXPECT_EQ(Visible(LayOut("one two three")), "one two three");
    EXPECT_EQ(Visible(LayOut("one two three", 130)), "one two |three");
    EXPECT_EQ(Visible(LayOut("one two three", 1)), "one |two |three"); // a word is never broken
    EXPECT_EQ(Visible(LayOut("by 100 %", 100)), "by |100 %");
    for (const char* text : {"你好，", "안녕,", "你（好"}) {
        const TextBlock block = LayOut(text, 40); // wide enough for two letters
        EXPECT_EQ(block.Letters()[1].pen.y, block.Letters()[2].pen.y) << text;
    }
    EXPECT_EQ(LayOut("one\n\nthree").Size().y, 3 * LayOut("one").Size().y);
    EXPECT_EQ(LayOut("").Size(), (Vector2{0, 36}));
}

TEST_F(TextBlockTest, FitsIntoTheAvailableRoom) {
    struct Case {
        const char* name;
        Vector2 room;
        float size;
        const char* lines;
        float maxScale = 1;
    };
    for (const Case& c :
         {Case{"wide enough", {250, 36}, 30, "one two three"}, Case{"high enough", {130, 80}, 30, "one two |three"},
          Case{"neither", {150, 36}, 21, "one two three"},
          Case{"just room to grow", {250, 34}, 34, "one two three", 34.0f / 30}}) {
        SCOPED_TRACE(c.name);
        TextCache cache;
        const TextBlock& block = cache.Get(look, "one two three", {Typeface::Text, 30, 0, {}}, c.room, c.maxScale);
        EXPECT_EQ(Visible(block), c.lines);
        EXPECT_NEAR(block.Letters()[0].size, c.size, 0.1f);
    }
}

TEST_F(TextBlockTest, AppliesTags) {
    const TextBlock block =
        LayOut("a<color=#FF0000>b</color><size=+20>c</size><link=\"shop\">d</link><sprite name=infinity>");
    ASSERT_EQ(block.Letters().size(), 5);
    EXPECT_FALSE(block.Letters()[0].color);
    EXPECT_EQ(block.Letters()[1].color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(block.Letters()[2].size, 50);
    EXPECT_EQ(block.Letters()[3].size, 30);
    ASSERT_EQ(block.Links().size(), 1);
    EXPECT_EQ(block.Links()[0].id, "shop");
}

TEST_F(TextBlockTest, LettersAreSharpAtEachScale) {
    for (float scale = 0.5f; scale < 1.5f; scale += 0.01f)
        EXPECT_EQ(Draw("E", {10, 40}, scale), Draw("E", {10, 40.4f}, scale)) << scale; // both stand on whole pixels
}

TEST_F(TextBlockTest, LettersMoveSmoothly) {
    const auto findStem = [&](float x) { // the middle of its brightness
        const std::vector<Pixel> pixels = Draw("l", {x, 40});
        float sum = 0, moment = 0;
        for (int column = 0; column < 50; ++column) {
            const auto brightness = static_cast<float>(pixels[30 * 50 + column] & 0xff);
            sum += brightness;
            moment += brightness * static_cast<float>(column);
        }
        return moment / sum;
    };
    for (float way = 0; way < 2; way += 0.1f) EXPECT_NEAR(findStem(10 + way), findStem(10) + way, 0.15f);
}

TEST(RichText, ShowsUnknownTagsAsText) {
    for (const std::string_view text :
         {"a < b", "<color=red>", "<size=>", "<size=nan>", "<", "<unknown>x</unknown>", "<color=#12345"}) {
        std::u32string shown;
        for (const TextRun& run : ParseRichText(text, 30).runs) shown += run.text;
        EXPECT_EQ(shown, FromUtf8(text)) << text;
    }
}

TEST(Fonts, FindLettersThatNoFontHas) {
    const Fonts fonts;
    EXPECT_EQ(fonts.FindMissing(U"Привет 日本"), U"日本");
}

TEST(Fonts, BeginHebrewNamesAtTheRight) {
    Fonts fonts;
    fonts.AddFallback({"Fonts/Hebrew.ttf"});
    EXPECT_EQ(fonts.Shape(Typeface::Title, U"דוד כהן").back().letter, 0);
}

TEST(Fonts, KeepPicturesThatAreInUse) {
    Fonts fonts;
    const Glyph used = fonts.Shape(Typeface::Text, U"l").front();
    const GlyphPicture& picture = fonts.Draw(used, 32);
    const std::vector<std::uint8_t> cover = picture.mask.cover;
    Glyph other;
    for (other.index = 0; other.index < 500; ++other.index) { // together, these need more memory than is allowed
        fonts.ForgetUnused();
        EXPECT_EQ(&fonts.Draw(used, 32), &picture);
        fonts.Draw(other, 600);
    }
    EXPECT_EQ(picture.mask.cover, cover);
}

TEST(Fonts, WideOutlineHasNoHoles) {
    Fonts fonts;
    constexpr int width = 8; // wider than the stroke of the letter
    const Glyph stem = fonts.Shape(Typeface::Text, U"l").front();
    const GlyphPicture letter = fonts.Draw(stem, 32);
    const GlyphPicture edge = fonts.Draw(stem, 32, width);
    EXPECT_NEAR(edge.left, letter.left - width, 1);
    EXPECT_NEAR(edge.top, letter.top + width, 1);
    EXPECT_NEAR(edge.mask.width, letter.mask.width + 2 * width, 1);
    const auto middle = edge.mask.cover.begin() + edge.mask.height / 2 * edge.mask.width;
    EXPECT_TRUE(std::all_of(middle + 1, middle + edge.mask.width - 1, [](auto cover) { return cover == 255; }));
}

} // namespace
} // namespace vettle
