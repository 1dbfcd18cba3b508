/*
 * Writes scenes and templates as JSON, loads them through a Stage and checks the objects, the
 * order of events and the wording of errors. Door is the component under test: it has a field for
 * each kind of value and notes its life and its calls in the Diary, which the tests empty with
 * TakeNotes. Loading is only asked for by LoadScene and takes effect in the next frame of the
 * stage, so a test has to run a frame before it looks at the result. Files must be written before
 * that, and one stage serves a whole test, so its errors pile up until NewErrors sorts out the
 * fresh ones.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "engine/maths/color.h"
#include "engine/motion/animation_curve.h"
#include "engine/register_engine.h"
#include "engine/scenes/scene_loader.h"
#include "engine/scenes/template.h"
#include "engine/types/type_builder.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// No component itself, so a Ref to it has to find a component by an interface. Door inherits it
// virtually, which puts it at a place known only at run time: a pointer to one cannot simply be
// taken for a pointer to the other.
struct IBell {
    virtual ~IBell() = default;
    virtual void Ring() = 0;
};

enum class Season { Spring, Summer, Autumn };

/// Notes what happens in the world, in order.
struct Diary {
    std::vector<std::string> Lines;
};
void Note(std::string line) { RunState<Diary>().Lines.push_back(std::move(line)); }
// Empties the diary as it reads it, so each call gives just the lines since the last one.
std::vector<std::string> TakeNotes() { return std::exchange(RunState<Diary>().Lines, {}); }

struct Reward {
    std::string Name;
    float Probability = 1;
    Ref<SceneObject> Picture;

    // Ties the names used in the files to the members; a name left out here cannot be set from a
    // file.
    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &Reward::Name).Field("Probability", &Reward::Probability).Field("Picture", &Reward::Picture);
    }
};

class Door : public Component, public virtual IBell {
  public:
    // Names Next as well, which shows whether references are already filled in when the first
    // object is told of its creation.
    void EngineCreated() override { Note(Name() + " created" + (Next ? ", next is " + Next->Name() : "")); }
    void EngineEnabled() override { Note(Name() + " enabled"); }
    void EngineFirstFrame() override { Note(Name() + " started"); }
    void EngineDestroyed() override { Note(Name() + " destroyed"); }

    void Ring() override { Note(Name() + " rings"); }
    void Open(int width) { Note(Name() + " opens by " + std::to_string(width)); }
    void Greet(std::string whom, Ref<SceneObject> at) { Note(Name() + " greets " + whom + " at " + at->Name()); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Next", &Door::Next)
            .Field("Bells", &Door::Bells)
            .Field("Width", &Door::Width)
            .Field("Opened", &Door::Opened)
            .Field("Season", &Door::Season_)
            .Field("Paint", &Door::Paint)
            .Field("Swing", &Door::Swing)
            .Field("Rewards", &Door::Rewards)
            .Field("Row", &Door::Row)
            .Operation("Ring", &Door::Ring)
            .Operation("Open", &Door::Open)
            .Operation("Greet", &Door::Greet);
    }

    Ref<Door> Next;
    std::vector<Ref<IBell>> Bells;
    int Width = 1;
    // Calls wired in a file without "With" get the int given here; those with "With" get the
    // values from the file instead.
    CallbackList<void(int)> Opened;
    // The underscore keeps the member apart from its type, whose name could not be reused within
    // the class. Files still say "Season".
    Season Season_ = Season::Spring;
    Color Paint;
    AnimationCurve Swing;
    std::vector<Reward> Rewards;
    Ref<SceneObject> Row;
};

class ScenesTest : public testing::Test {
  protected:
    ScenesTest() {
        RegisterEngine();
        Register<Door>();
    }

    /// "Objects" in JSON, with ' for ".
    void Write(const std::string& path, std::string objects) { WriteText(path, "{'Objects': [" + objects + "]}"); }
    // Turns each apostrophe into a quotation mark, in raw strings too, so no text in these files
    // can contain one.
    void WriteText(const std::string& path, std::string text) {
        std::ranges::replace(text, '\'', '"');
        _folder.Write(path + ".json", text);
    }
    // Runs the one frame in which the load takes place. The scene counts as loaded even if some of
    // its objects were reported as wrong.
    std::shared_ptr<Scene> Load(const std::string& name, LoadMode mode = LoadMode::Additive) {
        auto load = LoadScene(name, mode);
        _stage.Frame();
        EXPECT_TRUE(load->Done());
        return load->Scene();
    }

    // The stage keeps its errors, so those seen earlier are cut off the front. With two known and
    // three now, exchange stores 3 and returns 2, and only the third error is left.
    std::vector<std::string> NewErrors() {
        std::vector<std::string> errors = _stage.Errors();
        errors.erase(errors.begin(), errors.begin() + std::exchange(_knownErrors, errors.size()));
        return errors;
    }

    std::size_t _knownErrors = 0;
    // Has to stand before the stage, which takes the path from it while being made and is
    // destroyed before the folder is.
    TemporaryFolder _folder;
    Stage _stage{{.ContentRoots = {_folder.Path}}};
};

}  // namespace

TEST_F(ScenesTest, GivesObjectsEveryKindOfValue) {
    Write("UI/Row", "{'Name': 'Row', 'RectTransform': {'SizeDelta': [30, 10]}}");
    // Indices in paths count from zero among children of the same name, so Hall/Room[1] is the
    // second Room. "UI/Row" names no object of the scene and is therefore found as a template.
    Write("Scenes/House", R"(
        {'Name': 'Hall', 'Tag': 'Player', 'Layer': 3, 'Transform': {'Position': [1, 2]},
         'Components': [{'$type': 'Door', 'Next': 'Hall/Room[1]', 'Bells': ['Hall:Door', 'Hall/Room'], 'Width': 7,
                         'Season': 'Autumn', 'Paint': [1, 0.5, 0], 'Swing': {'Keys': [{'Time': 0, 'Value': 3}]},
                         'Rewards': [{'Name': 'Pearl', 'Probability': 0.5, 'Picture': 'Hall/Room'}], 'Row': 'UI/Row',
                         'Opened': [{'Target': 'Hall/Room:Door', 'Call': 'Ring'},
                                    {'Target': 'Hall/Room:Door', 'Call': 'Open'},
                                    {'Target': 'Hall/Room[1]:Door', 'Call': 'Open', 'With': [5]},
                                    {'Target': 'Hall:Door', 'Call': 'Greet', 'With': ['Mia', 'Hall/Room']}]}],
         'Children': [{'Name': 'Room', 'Components': [{'$type': 'Door'}]},
                      {'Name': 'Room', 'Active': false, 'Components': [{'$type': 'Door', '$enabled': false}]}]})");
    auto house = Load("House");
    EXPECT_THAT(_stage.Errors(), IsEmpty());

    auto hall = FindSceneObject("Hall");
    EXPECT_EQ(hall->Tag(), "Player");
    EXPECT_EQ(hall->Layer(), 3);
    // Two numbers are enough for a position; the third stays 0. A colour without a fourth part is
    // likewise opaque, as checked below.
    EXPECT_EQ(hall->Transform()->Position(), Vector3(1, 2, 0));
    EXPECT_EQ(hall->Scene(), house.get());
    auto door = hall->GetComponent<Door>();
    EXPECT_EQ(door->Next->GameObject(), hall->Transform()->Child(1)->GameObject());
    EXPECT_FALSE(door->Next->Enabled());
    EXPECT_EQ(door->Bells.size(), 2u);
    EXPECT_EQ(door->Width, 7);
    EXPECT_EQ(door->Season_, Season::Autumn);
    EXPECT_EQ(door->Paint, Color(1, 0.5f, 0, 1));
    // A curve with a single key has its value at other times too.
    EXPECT_EQ(door->Swing.Evaluate(1), 3);
    EXPECT_EQ(door->Rewards.at(0).Picture->Name(), "Room");
    EXPECT_EQ(door->Row->RectTransform()->SizeDelta(), Vector2(30, 10));
    // The field holds the template itself, not a copy: it is not active, and even a search with
    // inactive objects does not come upon it.
    EXPECT_FALSE(door->Row->ActiveInHierarchy());
    EXPECT_FALSE(FindSceneObject("Row", Search::WithInactive));

    // Drops the notes made while loading, so that only the wired calls are compared.
    TakeNotes();
    // Ring takes no argument and ignores the 9, the first Open gets it, the second gets 5 from the
    // file. That second one reaches a disabled door on an inactive object and is carried out all
    // the same.
    door->Opened(9);
    EXPECT_THAT(TakeNotes(),
                ElementsAre("Room rings", "Room opens by 9", "Room opens by 5", "Hall greets Mia at Room"));
}

TEST_F(ScenesTest, TakesEffectInTheOrderOfTheFrame) {
    struct Waiter : Component {
        // Takes the pointer by value, so the coroutine owns a share for as long as it waits; a
        // reference could outlive what it refers to.
        static Task Await(std::shared_ptr<SceneLoad> load) {
            // Waiting on the load itself resumes before Done turns true, while the new objects are
            // enabled but have not had their first frame.
            co_await load;
            Note(load->Done() ? "resumed late" : "resumed");
        }
        static Task Poll(std::shared_ptr<SceneLoad> load) {
            while (!load->Done()) co_await NextFrame();
            // Asking once a frame sees the end later: only after the first frames of the new
            // objects.
            Note("done");
        }
    };
    // Hall refers to an object further down in the file, so references cannot be filled in while
    // the objects are read one by one.
    Write("Scenes/House", R"({'Name': 'Hall', 'Components': [{'$type': 'Door', 'Next': 'Attic'}]},
                             {'Name': 'Attic', 'Components': [{'$type': 'Door'}]})");
    auto waiter = _stage.Add<Waiter>();
    auto load = LoadScene("Scenes/House", LoadMode::Additive);
    waiter->StartTask(Waiter::Poll(load));
    waiter->StartTask(Waiter::Await(load));
    EXPECT_FALSE(load->Scene());
    EXPECT_FALSE(FindSceneObject("Hall", Search::WithInactive));
    _stage.Frame();
    // All objects are created before the first is enabled, and all are enabled before the first
    // one starts. Whoever awaits the load comes in between and can still prepare things before the
    // first frame.
    EXPECT_THAT(TakeNotes(), ElementsAre("Hall created, next is Attic", "Attic created", "Hall enabled",
                                         "Attic enabled", "resumed", "Hall started", "Attic started", "done"));
    EXPECT_EQ(load->Progress(), 1);
}

TEST_F(ScenesTest, ComeAndGo) {
    Write("Scenes/Town/Square", "{'Name': 'Well', 'Components': [{'$type': 'Door'}]}, {'Name': 'Bench'}");
    Write("Scenes/House", "{'Name': 'Hall'}");
    Scenes& scenes = _stage.App.Scenes;
    auto square = Load("Town/Square", LoadMode::Single);
    auto house = Load("House");
    EXPECT_EQ(square->Path(), "Scenes/Town/Square.json");
    // A scene is found by its bare name as well as by its path, with or without the ending.
    for (const char* name : {"Square", "Scenes/Town/Square", "Scenes/Town/Square.json"})
        EXPECT_EQ(scenes.Find(name), square) << name;
    // An additive load leaves the active scene as it was.
    EXPECT_EQ(scenes.Active(), square);

    // Two sessions may close at once.
    auto unload = UnloadScene(house);
    EXPECT_EQ(UnloadScene(house), unload);
    // The scene counts as unloaded at once, though its objects only go in the next frame.
    EXPECT_FALSE(house->IsLoaded());
    _stage.Frame();
    EXPECT_TRUE(unload->Done());
    EXPECT_FALSE(FindSceneObject("Hall"));
    EXPECT_FALSE(scenes.Find("House"));
    // Unloading what is already gone is done at once, without another frame.
    EXPECT_TRUE(UnloadScene(house)->Done());

    // Bench belongs to Square, which the next single load closes; only this call lets it stay.
    // Well is left to go with its scene.
    KeepAcrossLoads(FindSceneObject("Bench"));
    // A Ref turns false once its object is destroyed, which the checks below rely on.
    Ref<SceneObject> well = FindSceneObject("Well");
    TakeNotes();
    // A scene that cannot be loaded leaves the open ones alone.
    auto missing = LoadScene("Hause");
    _stage.Frame();
    EXPECT_TRUE(missing->Done() && missing->Failed());
    EXPECT_THAT(_stage.Errors(), ElementsAre("There is no scene \"Scenes/Hause\", the closest is \"Scenes/House\""));
    EXPECT_TRUE(well);
    Load("House", LoadMode::Single);
    EXPECT_THAT(TakeNotes(), ElementsAre("Well destroyed"));
    EXPECT_FALSE(well);
    EXPECT_TRUE(FindSceneObject("Bench"));
    EXPECT_TRUE(FindSceneObject("Hall"));
}

TEST_F(ScenesTest, TemplatesAreCopiedWithTheirReferences) {
    Write("UI/Row", R"({'Name': 'Row', 'Transform': {'Position': [5, 0, 0]}, 'Components': [
                           {'$type': 'Door', 'Next': 'Row/Knob', 'Row': 'UI/Row',
                            'Opened': [{'Target': 'Row/Knob:Door', 'Call': 'Open'}]}],
                        'Children': [{'Name': 'Knob', 'Components': [{'$type': 'Door'}]}]})");
    auto shelf = SceneObject::Create("Shelf");
    shelf->Transform()->Position({1, 0, 0});
    Ref<SceneObject> original = LoadTemplate("UI/Row");
    // Loading a template creates its doors without telling them so; their life begins with a copy.
    EXPECT_THAT(TakeNotes(), IsEmpty());

    Ref<SceneObject> copy = Instantiate(original, shelf->Transform());
    EXPECT_THAT(TakeNotes(), ElementsAre("Row created, next is Knob", "Knob created", "Row enabled", "Knob enabled"));
    // The template's own position counts from the new parent: 5 from the template and 1 from the
    // shelf make 6.
    EXPECT_EQ(copy->Transform()->Position(), Vector3(6, 0, 0));
    auto door = copy->GetComponent<Door>();
    // References within the template lead to the matching object of the copy, and one to the
    // template itself leads to the copy. Left alone, each copy would work on the template's
    // objects.
    EXPECT_EQ(door->Next->GameObject(), copy->Transform()->Child(0)->GameObject());
    EXPECT_EQ(door->Row, copy);
    // After the frame the knob is gone and the wired call has lost its target; it is skipped
    // without a note or an error.
    Destroy(door->Next->GameObject());
    _stage.Frame();
    TakeNotes();
    door->Opened(1);
    EXPECT_THAT(TakeNotes(), IsEmpty());
    // Only the first copy lost its knob. The template is untouched, so a new copy has one again;
    // its creation is noted first, hence the look at the last line.
    Instantiate(original)->GetComponent<Door>()->Opened(2);
    EXPECT_EQ(TakeNotes().back(), "Knob opens by 2");

    // A missing template gives null, and copying null gives null again, both without an error.
    EXPECT_FALSE(Instantiate(LoadTemplate("UI/Missing")));
    EXPECT_THAT(_stage.Errors(), IsEmpty());
}

TEST_F(ScenesTest, PlacesTemplatesAndChangesEachCopyByItself) {
    // "./Knob" starts from the object that holds the component, "Row" from the top of the
    // template. The knob's way back has to hold even where the copy bears another name, as First
    // does below.
    Write("UI/Row", R"({'Name': 'Row', 'RectTransform': {'SizeDelta': [30, 10]},
        'Components': [{'$type': 'Door', 'Next': './Knob', 'Width': 2}],
        'Children': [{'Name': 'Knob', 'Components': [{'$type': 'Door', 'Next': 'Row', 'Width': 3}]}]})");
    // An empty path before the colon means the template's own top object. The last two digits of
    // the colour are its opacity: hexadecimal 33 is 51, and 51 of 255 is 0.2.
    Write("UI/WideRow", "{'Template': 'UI/Row', 'Set': {':Door': {'Width': 9, 'Paint': '#ff000033'}}}");
    // First is a template of a template with changes on top. Its reference climbs from Knob over
    // First to Hall and down to Key, an object that Second adds later in the file, so changes have
    // to be made before references are looked up. The Door added to First names ":Door" and gets
    // the first one on the object, not itself.
    Write("Scenes/House", R"({'Name': 'Hall', 'RectTransform': {}, 'Children': [
        {'Name': 'First', 'Template': 'UI/WideRow', 'RectTransform': {'AnchorMin': [0, 1], 'AnchorMax': [1, 1]},
         'Set': {'Knob:Door': {'Row': '../../Second/Knob/Key'}}, 'Components': [{'$type': 'Door', 'Next': ':Door'}]},
        {'Name': 'Second', 'Template': 'UI/Row', 'RectTransform': 'Fill',
         'Set': {'Knob': {'Active': false, 'Children': [{'Name': 'Key'}]}}}]})");
    Load("House");
    ASSERT_THAT(NewErrors(), IsEmpty());

    const Ref<Transform> hall = FindSceneObject("Hall")->Transform();
    const Ref<SceneObject> first = hall->Child(0)->GameObject(), second = hall->Child(1)->GameObject();
    const Ref<Door> wide = first->GetComponent<Door>(), plain = second->GetComponent<Door>();
    EXPECT_EQ(wide->Width, 9);
    EXPECT_EQ(wide->Paint, Color(1, 0, 0, 0.2f));
    // The width set in WideRow must not reach copies of Row, which keep 2.
    EXPECT_EQ(plain->Width, 2);
    EXPECT_EQ(wide->Next->Next, wide);
    EXPECT_EQ(plain->Next->Next, plain);
    EXPECT_EQ(PathOf(wide->Next->Row.Get()), "Hall/Second/Knob/Key");
    // The added component stands last; the list holds plain components, hence the cast.
    EXPECT_EQ(static_cast<Door*>(first->Components().back())->Next, wide);
    EXPECT_FALSE(plain->Next->GameObject()->Active());
    // Anchors at both sides stretch First across its parent: the template's width of 30 is not
    // added to the 100, while the height of 10 stays. Fill takes the parent's whole area.
    EXPECT_EQ(first->RectTransform()->Rect().Size(), Vector2(100, 10));
    EXPECT_EQ(second->RectTransform()->Rect().Size(), Vector2(100, 100));
}

TEST_F(ScenesTest, SaysWhatIsWrongWithAnObject) {
    Write("UI/Row", "{'Name': 'Row', 'RectTransform': {}, 'Children': [{'Name': 'Knob'}]}");
    Write("UI/Card", "{'Name': 'Card', 'Children': [{'RectTransform': {}, 'Components': [{'$type': 'Image'}]}]}");
    // Hen contains Egg and Egg is made from Hen. The error is expected where the circle closes, in
    // Egg.json.
    Write("UI/Hen", "{'Children': [{'Template': 'UI/Egg'}]}");
    Write("UI/Egg", "{'Template': 'UI/Hen'}");
    const std::pair<std::string, const char*> cases[] = {
        {"{'Template': 'UI/Rov'}", "there is no template \"UI/Rov\", the closest is \"UI/Row\""},
        {"{'Template': 'UI/Hen'}", "Egg.json:1: Objects[0].Template: \"UI/Hen\" would lie inside itself"},
        {"{'Template': 'UI/Row', 'Set': {'Knop': {}}}", "has no object \"Knop\", the closest is \"Knob\""},
        {"{'Template': 'UI/Row', 'Set': {'Knob:Door': {}}}", "has no component \"Door\""},
        {"{'Template': 'UI/Row', 'Transform': {}}", "this object has a RectTransform"},
        {"{'Template': 'UI/Row', 'Set': {'Knob': {}, 'Knob': {}}}", "\"Knob\" stands twice"},
        {"{'Template': 'UI/Card'}", "House.json:1: Objects[0]: \"Card\" cannot be seen"},
        {"{'Set': {}}", "changes a template, but none is named"},
        {"{'RectTransform': {'Position': [5, 0]}}", "is placed by \"AnchoredPosition\""},
    };
    for (const auto& [object, error] : cases) {
        // Each case replaces the scene before it and has to give exactly one error, though the
        // scene itself still loads.
        Write("Scenes/House", object);
        ASSERT_TRUE(Load("House", LoadMode::Single));
        EXPECT_THAT(NewErrors(), ElementsAre(HasSubstr(error)));
    }
}

TEST_F(ScenesTest, SaysWhatIsWrongInAFileAndLoadsTheRest) {
    // The first text goes into a scene as a component, the second is part of the error it has to
    // cause.
    struct Case {
        const char* Component;
        const char* Error;
    };
    // Near misses get a suggestion: "With" is one letter away from "Width". "Sprite" is near no
    // member, so the members are listed instead. Members given twice are found even with another
    // in between.
    const Case cases[] = {
        {"{'$type': 'Dor'}", "there is no component \"Dor\", the closest is \"Door\""},
        {"{'$type': 'Transform'}", "a Engine.Transform cannot be added to an object"},
        {"{'Width': 3}", "should be a component: an object whose \"$type\" names what it is, but is an object"},
        {"{'$type': 'Door', 'With': 3}", "has no member \"With\", the closest is \"Width\""},
        {"{'$type': 'Door', 'Width': 'wide'}", "should be a whole number, but is the text \"wide\""},
        {"{'$type': 'Door', 'Next': 'Haus'}", "there is no object or template \"Haus\", the closest is \"House\""},
        {"{'$type': 'Door', 'Next': 'Rest'}", "\"Rest\" has no Door"},
        {"{'$type': 'Door', 'Row': 'Rest:Canvas'}", "\"Rest\" has no component \"Canvas\"; there are Transform"},
        {"{'$type': 'Door', 'Row': 'UI/../../etc/passwd'}", "there is no object or template"},
        {"{'$type': 'Door', 'Row': '../../../Rest'}", "there is no object above the top of the file"},
        {"{'$type': 'Door', 'Width': 1, 'Next': 'House', 'Width': 2}", "\"Width\" stands twice"},
        {"{'$type': 'Door', 'Text': 'x'}", "has no member \"Text\", the closest is \"Next\""},
        {"{'$type': 'Door', 'Sprite': 'x'}", "has no member \"Sprite\"; there are Bells, Next, Opened"},
        {"{'$type': 'Image'}", "\"House\" cannot be seen: there is no Canvas above it"},
        {"{'$type': 'Door', 'Paint': [255, 128, 0]}", "the parts of a colour go from 0 to 1"},
        {"{'$type': 'Door', 'Paint': '#12345g'}", "should be a colour such as"},
        {"{'$type': 'Door', 'Opened': [{'Target': 'House:Door', 'Call': 'Rign'}]}", "no operation \"Rign\""},
    };
    for (const Case& wrong : cases) {
        // The line break puts the component on the second line, which the error has to name, and
        // Rest on the third. Rest shows that the remaining objects are loaded nevertheless.
        Write("Scenes/House", "{'Name': 'House', 'Components': [\n" + std::string(wrong.Component) +
                                  "]},\n{'Name': 'Rest', 'Layer': 2}");
        auto house = Load("House", LoadMode::Single);
        ASSERT_TRUE(house);
        // Asks only that the error is among the new ones, since a case may cause others besides.
        EXPECT_THAT(NewErrors(), Contains(AllOf(HasSubstr("Scenes/House.json:2: "), HasSubstr(wrong.Error))));
        EXPECT_EQ(FindSceneObject("Rest")->Layer(), 2);
    }
}

TEST_F(ScenesTest, AFileThatIsNoSceneFails) {
    std::string deep;
    // Ten thousand levels that are never closed: the reader has to give up because of the depth,
    // before it can notice the missing brackets at the end.
    for (int i = 0; i < 10'000; ++i) deep += "{'Objects': [";
    const std::pair<std::string, const char*> cases[] = {
        {"{'Objects': [\n{'Name': 'Hall'}", "House.json:2: ',' or ']' is missing here, the text ends"},
        {deep, "House.json:1: the text is nested too deeply"},
        {"[1, 2]", "House.json:1: should be an object with the members of A scene, but is a list"},
        {"{}", "House.json:1: \"Objects\" is missing"},
    };
    for (const auto& [text, error] : cases) {
        WriteText("Scenes/House", text);
        auto load = LoadScene("House");
        _stage.Frame();
        EXPECT_TRUE(load->Done() && load->Failed()) << error;
        EXPECT_THAT(NewErrors(), ElementsAre(HasSubstr(error)));
        // The failed scene adds nothing to the open ones: the only one is the stage's, in each
        // round.
        EXPECT_EQ(_stage.App.Scenes.Open().size(), 1u);
    }
}
