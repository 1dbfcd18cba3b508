/*
 * Checks how records are found by their labels and how lists of constants are read from JSON
 * resources. The label test works on records held in memory. The constants test writes its files
 * first and then starts a Stage on that folder, whose error list shows what was reported and how
 * often.
 */
#include <gmock/gmock.h>

#include "framework/rules/records/constants_loader.h"
#include "framework/rules/records/constants_util.h"
#include "framework/rules/records/label_extensions.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Sodal;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Labelled : ILabelled {
    explicit Labelled(std::vector<std::string> labels) : Own(std::move(labels)) {}
    const std::vector<std::string>& Labels() const override { return Own; }
    std::vector<std::string> Own;
};

// The name of the type picks the resource: Words has a whole file, Missing has none, and the file
// of CutOff ends inside a string.
struct Words : ConstantsLoader<Words> {};
struct Missing : ConstantsLoader<Missing> {};
struct CutOff : ConstantsLoader<CutOff> {};

}  // namespace

TEST(Labels, GroupRecordsWhateverTheirCase) {
    auto bread = std::make_shared<Labelled>(std::vector<std::string>{"Food", "Baked"});
    auto apple = std::make_shared<Labelled>(std::vector<std::string>{"food"});
    auto ball = std::make_shared<Labelled>(std::vector<std::string>{"Toy"});
    std::vector<std::shared_ptr<Labelled>> items = {ball, bread, apple};
    std::vector<std::string> none, both = {"baked", "FOOD"};

    EXPECT_TRUE(LabelExtensions::HasLabel(*bread, "food"));
    EXPECT_FALSE(LabelExtensions::HasLabel(*bread, "food", Vantor::StringComparison::Ordinal));
    // With nothing asked for, "all" holds and "any" does not, although the ball has a label.
    EXPECT_TRUE(LabelExtensions::HasAllLabels(*ball, none));
    EXPECT_FALSE(LabelExtensions::HasAnyLabels(*ball, none));
    EXPECT_EQ(LabelExtensions::FindWithLabel(items, "food"), bread);
    EXPECT_EQ(LabelExtensions::FindWithLabel(items, "tool"), nullptr);
    // The results keep the order of items, and bread appears once although both labels match it.
    EXPECT_THAT(LabelExtensions::FindAllWithAnyLabel(items, both), ElementsAre(bread, apple));
    EXPECT_THAT(LabelExtensions::FindAllWithLabels(items, both), ElementsAre(bread));
    EXPECT_THAT(LabelExtensions::FindAllWithAnyLabel(items, *apple), ElementsAre(bread, apple));
}

TEST(Constants, AreReadOnceFromTheResourceOfTheirName) {
    TemporaryFolder content;
    content.Write("Words.json", R"(["one", "two"])");
    content.Write("CutOff.json", R"(["one", "tw)");
    Stage stage({.ContentRoots = {content.Path}});
    EXPECT_THAT(Words::Values(), ElementsAre("one", "two"));
    EXPECT_THAT(Missing::Values(), IsEmpty());
    // The second call adds no error below, so a failed read is remembered as well.
    EXPECT_THAT(Missing::Values(), IsEmpty());
    EXPECT_THAT(CutOff::Values(), IsEmpty());
    EXPECT_THAT(CutOff::Values(), IsEmpty());
    EXPECT_THAT(stage.Errors(),
                ElementsAre("No text resource at: Missing", HasSubstr("CutOff.json:1"), "Found no: CutOff"));

    std::vector<std::string> words;
    EXPECT_TRUE(ConstantsUtil::TryLoad("Words", words));
    // The vector is the one from the load before, so a failure must not leave older words in it.
    EXPECT_FALSE(ConstantsUtil::TryLoad("Missing", words));
    EXPECT_THAT(words, IsEmpty());
}
