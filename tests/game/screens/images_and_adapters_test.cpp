/*
 * Tests the components that choose, load, scroll and fade pictures, and the small adapters for
 * settings, platform and screen size. The Framed tests write two sprites and a sheet into a
 * temporary folder, start a game on it and hang one object, "Birdcage", with the components under
 * test. They then judge the outcome by the sprite its Image shows, by the reference counts in
 * SimpleResourceHandler and by the logged errors. The later tests do without a whole game and add
 * components to a bare Stage.
 */
#include <gmock/gmock.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/material.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "framework/rules/properties/global_properties.h"
#include "game/screens/visuals/adapters/game_settings_manager.h"
#include "game/screens/visuals/adapters/platform_adapters.h"
#include "game/screens/visuals/adapters/screen_adapters.h"
#include "game/screens/visuals/image_replacement_progress.h"
#include "game/screens/visuals/images/conditional_sprites.h"
#include "game/screens/visuals/images/image_loaders.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "tests/framework/commands/wiring.h"
#include "tests/shipped_game.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Vantor::GlobalProperties;

namespace {

/// A running game with one more picture, "Birdcage", and two sprites for it.
class Framed : public testing::Test {
  protected:
    // Members are built before this body runs, so the game object exists by now, but the files are
    // in place before the new game begins.
    Framed() {
        for (const char* name : {"Wren", "Owl"})
            content.Write(std::string(name) + ".svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"/>)");
        // The sheet has two entries, so 0 and 1 are its valid indices; a later test asks for 2 to
        // provoke an error.
        content.Write("Birds.json", R"({"Sprites": ["Wren", "Owl"]})");
        EXPECT_TRUE(game.NewQuietGame());
    }
    // The text in components is pasted into a JSON list after the Canvas and the Image, so it must
    // be one or more objects parted by commas; children is pasted in the same way. The half second
    // lets the new components start before a test looks at them.
    void Hang(const std::string& components, const std::string& children = "") {
        Wiring::LoadInto(game, content,
                         {Wiring::Object("Birdcage", R"({"$type": "Canvas"}, {"$type": "Image"}, )" + components,
                                         R"("RectTransform": {}, "Children": [)" + children + "]")});
        game.Run(0.5);
    }
    // Sprites are compared by identity, which works because loading the same name again yields the
    // same sprite. An empty result means that neither of the two is shown.
    static std::string Shown() {
        const auto sprite = Wiring::Get<Engine::Image>("Birdcage")->Sprite();
        for (const char* name : {"Wren", "Owl"})
            if (sprite == Engine::LoadResource<Engine::Sprite>(name)) return name;
        return "";
    }
    // A path without an entry counts as zero, just like an entry that nobody holds.
    static int Holders(const std::string& path) {
        for (const auto& reference : SimpleResourceHandler::GetAllResourceReferences())
            if (reference->ResourcePath == path) return reference->ReferenceCount;
        return 0;
    }

    // Stands before game, whose initialiser reads its path, and is therefore also destroyed after
    // the game.
    TemporaryFolder content;
    ShippedGame game{{.Content = content.Path}};
};

}  // namespace

TEST_F(Framed, APictureFollowsAPropertyByItsFirstEntryThatFits) {
    const std::tuple<const char*, const char*, const char*> kinds[] = {
        {"ConditionalSpriteSwapper", R"("sprite": "Wren")", R"("sprite": "Owl")"},
        {"ConditionalSpriteReferenceSwapper", R"("resource": "Birds")", R"("resource": "Birds", "imageIndex": 1)"},
        {"ConditionalSpriteLoader", R"("resource": "Assets/Resources/Wren.svg")",
         R"("resource": "Assets/Resources/Owl.svg")"},
    };
    // The three kinds name their pictures differently, by sprite, by sheet and index, or by asset
    // path, but must behave alike.
    for (const auto& [type, wren, owl] : kinds) {
        GlobalProperties::Set("Cash", 20);
        // The text goes through fmt::format, so doubled braces come out as single ones and the two
        // lone pairs take the wren and owl entries.
        Hang(Wiring::Component(
            type, fmt::format(R"("_propertyName": "Cash", "_condition": "MoreThan", "_conditionalSprites": [
            {{"value": {{"Type": "Integer", "IntVar": 10}}, {}}}, {{"value": {{"Type": "Integer", "IntVar": 5}}, {}}}])",
                              wren, owl)));
        // 20 is more than both 10 and 5, so both entries fit and the earlier one wins.
        EXPECT_EQ(Shown(), "Wren") << type;
        // 7 is more than 5 but not more than 10, so the second entry takes over. 0 fits neither,
        // and the picture must stay as it was.
        for (int cash : {7, 0}) GlobalProperties::Set("Cash", cash);
        EXPECT_EQ(Shown(), "Owl") << type;
        EXPECT_TRUE(Wiring::Get<AbstractConditionalSprite>("Birdcage")->IsValid());
        // The next round hangs an object of the same name, and the lookups by name must not meet
        // this one.
        Engine::Destroy(Wiring::Find("Birdcage"));
    }
    // The change from Wren to Owl must give Wren back in each round, so its count ends at zero,
    // while one hold on Owl is left at this point.
    EXPECT_EQ(std::pair(Holders("Wren"), Holders("Owl")), std::pair(0, 1));
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Framed, LoadersGiveBackWhatTheyTookAndSayWhatIsMissing) {
    Hang(R"({"$type": "ImageResourceLoader", "image": ":Image", "resource": "Wren"},
            {"$type": "ImageSpritesheetLoader", "image": ":Image", "resource": "Birds", "imageIndex": 2})");
    const auto loader = Wiring::Get<Tovrik::Wrenfold::ImageResourceLoader>("Birdcage");
    const auto fromSheet = Wiring::Get<Tovrik::Wrenfold::ImageSpritesheetLoader>("Birdcage");
    // Loading twice must not add up to two holds, for the single unload below has to bring the
    // count to zero.
    for (int i = 0; i < 2; ++i) loader->LoadImage();
    EXPECT_EQ(Shown(), "Wren");
    loader->UnloadImage();
    EXPECT_EQ(Holders("Wren"), 0);
    // Index 2 lies past the end of the sheet and gives the first error; the unknown sheet "Fish"
    // gives the second. ElementsAre also fixes their order and admits no further error.
    fromSheet->LoadImage();
    fromSheet->resource = "Fish";
    fromSheet->LoadImage();
    EXPECT_THAT(game.Errors(),
                ElementsAre(HasSubstr("index 2 from ImageSpritesheetReference Birds"), HasSubstr("@ \"Fish\"")));
}

TEST_F(Framed, APictureFlickersAndScrolls) {
    Hang(R"({"$type": "ShadowEffect", "ImageList": ["Wren", "Owl"], "SwitchImageTime": 0.05},
            {"$type": "ImageScroll", "sourceImage": ":Image", "scrollSpeed": 3})");
    // The switch time is so short that the picture must differ after each frame. The texture
    // offset must stay above 0 and at most 1, so an offset that merely kept growing would fail.
    for (int i = 0; i < 8; ++i) {
        const std::string before = Shown();
        game.Frame();
        EXPECT_NE(Shown(), before);
        EXPECT_THAT(Wiring::Get<Engine::Image>("Birdcage")->Material()->GetTextureOffset("_MainTex").X,
                    testing::AllOf(testing::Gt(0), testing::Le(1)));
    }
}

TEST_F(Framed, NearnessBecomesProgressAndHoldsTheExpression) {
    auto at = [](const char* name, int x) {
        return fmt::format(R"({{"Name": "{}", "RectTransform": {{"AnchoredPosition": [{}, 0]}}}})", name, x);
    };
    Hang(R"({"$type": "CanvasGroup"}, {"$type": "ImageReplacementProgress", "Image": ["Wren", "Owl"]},
            {"$type": "LinkProgressToDistance", "_progressComponent": ":ImageReplacementProgress", "comparisonObject": ".",
             "sourceObject": "./Spoon", "_minDistance": "./Near", "_maxDistance": "./Far"})",
         at("Spoon", 0) + "," + at("Near", 20) + "," + at("Far", 120));
    // Near lies 20 and Far 120 from the object itself. At 95 the progress is (120 - 95) / (120 -
    // 20) = 0.25; 500 is beyond Far and is held at 0, and -10 is at distance 10, nearer than Near,
    // and is held at 1.
    for (const auto& [x, progress] : {std::pair{500.f, 0.f}, {95, 0.25}, {-10, 1}}) {
        Wiring::Find("Spoon")->RectTransform()->AnchoredPosition({x, 0});
        game.Frame();
        EXPECT_FLOAT_EQ(Wiring::Get<Vantor::IProgress>("Birdcage")->GetProgress(), progress);
    }
    // The last position left the progress at 1, with the lock set. Switching the object off must
    // release the lock, or it would outlast the picture.
    EXPECT_TRUE(GlobalProperties::Get<bool>("Live2D/IsExpressionLocked"));
    Wiring::Find("Birdcage")->Active(false);
    EXPECT_FALSE(GlobalProperties::Get<bool>("Live2D/IsExpressionLocked"));
}

TEST(GameSettings, AreReadFromTheirFileOrBeginAnew) {
    // Left is a piece of the text that the file must hold afterwards. Where it is empty, the file
    // must be gone and one error logged. No file at all gives a new one with the defaults, while
    // "null" gives the defaults but stays as it is.
    const struct {
        std::string Text;
        int Width;
        std::string Left;
    } cases[] = {{"", 512, "\"Height\": 1024"},
                 {R"({"Windowed": true, "Width": 800, "Height": 600})", 800, "800"},
                 {"null", 512, "null"},
                 {R"({"Windowed": tr)", 512, ""},
                 {R"({"Windowed": true, "Width": "wide", "Height": 600})", 512, ""},
                 {R"({"Windowed": true, "Width": 800.5, "Height": 99999999999})", 512, ""},
                 {"[1]", 512, ""}};
    for (const auto& [text, width, left] : cases) {
        TemporaryFolder data;
        if (!text.empty()) data.Write("GameSettings.json", text);
        Stage stage({.DataFolder = data.Path});
        EXPECT_EQ(stage.Add<Vantor::GameSettingsManager>()->GameSettings().Width, width) << text;
        EXPECT_THAT(data.Read("GameSettings.json"), HasSubstr(left));
        // HasSubstr accepts anything when left is empty, so for the unreadable files this line is
        // the real check.
        EXPECT_EQ(std::filesystem::exists(data.Path + "/GameSettings.json"), !left.empty()) << text;
        EXPECT_EQ(stage.Errors().size(), left.empty() ? 1u : 0u) << text;
    }
}

TEST(Adapters, KeepWhatIsForThePlatform) {
    using enum Engine::PlatformKind;
    for (const auto& [kind, kept] : {std::pair{Linux, "1100"}, {Android, "0010"}, {iOS, "0001"}}) {
        Stage stage;
        Engine::Platform::Current().Kind = kind;
        // The digits of kept follow this order, so "1100" means that the first two markers stay. A
        // marker that is not for the platform is gone after one frame, and its Ref then tests as
        // false.
        const Engine::Ref<Engine::Component> markers[] = {stage.Add<HideOnMobile>(), stage.Add<ShowOnPC>(),
                                                          stage.Add<ShowInAndroid>(), stage.Add<ShowInIOS>()};
        stage.Frame();
        std::string found;
        for (const auto& marker : markers) found += marker ? '1' : '0';
        EXPECT_EQ(found, kept);
    }
}

TEST(Adapters, FitThingsToTheScreen) {
    Stage stage;
    // The odd sizes show the rounding: half of 1081 by 721 must come out as 540 and 360. The ratio
    // is about 1.499, and there the scale must stay near 1 although maxScale would allow 6.
    Engine::Drawing::Current().Screen().Resize(1081, 721);
    const auto fitter = stage.Add<CameraAspectFitter>();
    fitter->TargetCamera = stage.Add<Engine::Camera>();
    const auto adapter = stage.Add<Tasko::AspectRatioAdapter>();
    adapter->Transform()->LocalPosition({7, 0, 0});
    adapter->maxScale = {6, 6, 6};
    stage.Frame();
    EXPECT_EQ(fitter->TargetCamera->Transform()->Position(), (Engine::Vector3{540, 360, 0}));
    EXPECT_EQ(adapter->Transform()->LocalPosition().X, 7);
    EXPECT_NEAR(adapter->Transform()->LocalScale().X, 1, 0.01);
}
