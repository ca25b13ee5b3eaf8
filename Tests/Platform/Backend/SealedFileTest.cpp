#include "Platform/Backend/SealedFile.h"
#include "Platform/Engine/Core/Files.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::string_view_literals;

TEST(SealedFile, ReadsFilesOfEarlierBuilds) {
    struct Case {
        const char* form;
        std::string_view bytes;
    };
    for (const Case& c :
         {Case{"no header", "gold"sv},
          Case{"no seal", "VTLX\x02\x02\x02\x02\x04\x0E\x02\x06\x04\x02\x08\x84\xE5\x93\xDC\xEB\xFE\xFC\xCF\xCB\x01"
                          "\x11gold"sv},
          Case{"today's", "VTLX\x02\x02\x02\x02\x04\x0E\x02\x06\x04\x02\x08\x84\xE5\x93\xDC\xEB\xFE\xFC\xCF\xCB\x01"
                          "\x02\x0A\xA9\xC8\xE6\x9E\x92\xC0\x9B\xDA\x73\x11gold"sv}}) {
        SCOPED_TRACE(c.form);
        MemoryFiles files;
        files.Write("copy", c.bytes);
        const auto isGold = [](const std::string& content) { return content == "gold"; };
        EXPECT_TRUE(ReadEither(files, {"original", "copy"}, isGold));
        EXPECT_THAT(files.Names(), testing::ElementsAre("copy"));
    }
}

} // namespace
} // namespace vettle
