/*
 * Packs texts into base64 tokens, unpacks them again and reads text streams in several encodings.
 * A token holds a four-byte length, low byte first, followed by gzip data; the tests swap its
 * first four characters to forge that length. Damaged tokens must end in std::runtime_error.
 */
#include "framework/util/text/compression_extensions.h"

#include <gmock/gmock.h>

using namespace Vantor::CompressionExtensions;

TEST(CompressionExtensions, GivesTheTextBack) {
    std::string texts[] = {"", "abc", "Größe 🙂", std::string(100000, 'x')};
    for (const std::string& text : texts) EXPECT_EQ(DecompressUTF8(CompressUTF8(text)), text);
    EXPECT_THAT(CompressUTF8("abc"), testing::StartsWith("AwAAAB+L"));
    EXPECT_LT(CompressUTF8(texts[3]).size(), 300u);
}

TEST(CompressionExtensions, HoldsToTheLengthThatIsWritten) {
    std::string token = CompressUTF8("abc");
    // BwAA decodes to the bytes 7, 0, 0, so the three characters are filled up with four zero
    // bytes; AgAA writes 2 and cuts the text.
    EXPECT_EQ(DecompressUTF8("BwAA" + token.substr(4)), std::string("abc\0\0\0\0", 7));
    EXPECT_EQ(DecompressUTF8("AgAA" + token.substr(4)), "ab");
}

TEST(CompressionExtensions, RefusesWhatIsNoToken) {
    std::string token = CompressUTF8(std::string(1000, 'x') + "abc");
    // Two bytes are too few for a length, AwAAAAAA has no gzip header, and the forged lengths
    // claim 16777215 and 15728639 characters for 1003.
    for (const std::string& broken : {std::string("not base 64!"), std::string("AwA="), std::string("AwAAAAAA"),
                                      "////" + token.substr(4), "///v" + token.substr(4), token.substr(0, 24)})
        EXPECT_THROW(DecompressUTF8(broken), std::runtime_error) << broken;
}

TEST(CompressionExtensions, ReadsStreamsByTheirMark) {
    // The explicit length 6 keeps the zero bytes of UTF-16, where a plain literal would end.
    for (std::string bytes : {std::string("\xEF\xBB\xBF"
                                          "aß"),
                              std::string("a\xC3\x9F"),
                              std::string("\xFF\xFE"
                                          "a\0\xDF\0",
                                          6),
                              std::string("\xFE\xFF\0a\0\xDF", 6)}) {
        std::istringstream stream(bytes);
        EXPECT_EQ(GetTextFromStream(stream), "aß");
    }
    auto stream = GetUTF8Stream("a\xFF");
    EXPECT_EQ(GetTextFromStream(stream), "a\xEF\xBF\xBD");
}
