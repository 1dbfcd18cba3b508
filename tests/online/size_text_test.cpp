/*
 * Pins how byte counts become short texts: units are 1024 apart, yet the next one takes over at
 * 1000, so 1'024'000 bytes read 1.0 MB.
 */
#include <gmock/gmock.h>

#include "online/bundles/asset_bundle_size_fetcher.h"

TEST(SizeText, TakesTheUnitInWhichItStaysBelowAThousand) {
    const std::pair<std::int64_t, const char*> cases[] = {
        {0, "0.0 bytes"},       {1536, "1.5 KB"},      {1'023'000, "999.0 KB"},
        {1'024'000, "1.0 MB"},  {1'048'576, "1.0 MB"}, {1'023'999'999, "976.6 MB"},
        {INT64_MIN, "-8.0 EB"},
    };
    for (const auto& [bytes, text] : cases)
        EXPECT_EQ(Tovrik::Wrenfold::AssetBundleSizeFetcher::SizeSuffix(bytes, 1), text);
}
