#include "engine/drawing/register_drawing.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/light.h"
#include "engine/drawing/material.h"
#include "engine/drawing/particle_renderer.h"
#include "engine/drawing/particle_system.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/drawing/svg/svg_picture.h"
#include "engine/drawing/svg/svg_sheet.h"
#include "engine/drawing/texture.h"
#include "engine/resources/record_loader.h"
#include "engine/text/font.h"

namespace Engine {
namespace {

/// "Lamp.sprite.json" says how "Lamp.png" is used, or makes a sprite of a part of another picture.
struct SpriteFile {
    std::shared_ptr<const Engine::Texture> Texture;
    /// From the lower left, in pixels; without a size the whole texture.
    Rect Part;
    Vector2 Pivot{0.5f, 0.5f};
    SpriteBorder Border;
    float PixelsPerUnit = 100;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Texture", &SpriteFile::Texture)
            .Field("Part", &SpriteFile::Part)
            .Field("Pivot", &SpriteFile::Pivot)
            .Field("Border", &SpriteFile::Border)
            .Field("PixelsPerUnit", &SpriteFile::PixelsPerUnit);
    }
};

void LogProblem(const ResourceFile& file, const std::string& problem) {
    if (!problem.empty()) LogError(file.File + ": " + problem);
}

/// A damaged picture is replaced by what could be read of it, or by one that shows that it is missing.
std::shared_ptr<Texture> LoadTexture(const ResourceFile& file) {
    std::string problem;
    std::shared_ptr<Texture> texture = Texture::Read(file.Read(), problem);
    LogProblem(file, problem);
    return texture ? texture : Texture::Placeholder();
}

bool Fits(SpriteBorder border, Rect part) {
    return std::min({border.Left, border.Bottom, border.Right, border.Top}) >= 0 &&
           border.Left + border.Right <= part.Width && border.Bottom + border.Top <= part.Height;
}

std::shared_ptr<Sprite> LoadSprite(const ResourceFile& file) {
    if (file.File.ends_with(".svg")) return std::make_shared<Sprite>(SvgPicture::Load(file));
    SpriteFile content;
    if (file.File.ends_with(".json")) FromJson(JsonDocument(file.Read(), file.File), content, UnknownMembers::Errors);
    if (!content.Texture) content.Texture = LoadResource<Texture>(file.Path);
    if (!content.Texture) content.Texture = Texture::Placeholder();
    Rect part = content.Part;
    if (!(part.Width > 0 && part.Height > 0))
        part = {0, 0, float(content.Texture->Width()), float(content.Texture->Height())};
    if (!Fits(content.Border, part)) {
        LogProblem(file, "its Border does not fit into the picture");
        content.Border = {};
    }
    return std::make_shared<Sprite>(content.Texture, part, content.Pivot, content.Border, content.PixelsPerUnit);
}

/// A font file, or a text that names an installed family.
std::shared_ptr<Font> LoadFont(const ResourceFile& file) {
    if (file.File.ends_with(".font")) {
        std::string family = file.Read();
        family.erase(family.find_last_not_of(" \r\n") + 1);
        return std::make_shared<Font>(file.Name(), std::move(family));
    }
    std::string problem;
    auto font = std::make_shared<Font>(Font::FromFile(file.Name(), file.File, problem));
    LogProblem(file, problem);
    return font;
}

}  // namespace

void RegisterDrawing() {
    Register<Camera, SpriteRenderer, ParticleSystem, ParticleRenderer, Light>();
    AddRecordLoader<Material>();
    auto& resources = RunState<Resources>();
    resources.AddLoader<Texture>({".png", ".jpg", ".jpeg"}, LoadTexture);
    resources.AddLoader<Sprite>({".sprite.json", ".svg", ".png", ".jpg", ".jpeg"}, LoadSprite);
    resources.AddLoader<SvgSheet>({".svg"},
                                  [](const ResourceFile& file) { return std::make_shared<SvgSheet>(file.Read()); });
    resources.AddLoader<Font>({".ttf", ".otf", ".ttc", ".font"}, LoadFont);
    resources.AddStandIn(std::make_shared<Sprite>(Texture::Placeholder()));
    Drawing::Current();
}

}  // namespace Engine
