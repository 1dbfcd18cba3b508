#include "engine/text/font.h"

#include <fontconfig/fontconfig.h>
// Needs the one above.
#include <fontconfig/fcfreetype.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

namespace Engine {

Font Font::FromFile(std::string name, const std::string& file, std::string& problem) {
    auto path = reinterpret_cast<const FcChar8*>(file.c_str());
    Font font(std::move(name), "");
    int count;
    FcPattern* pattern = FcFreeTypeQuery(path, 0, nullptr, &count);
    FcChar8* family = nullptr;
    if (pattern && FcPatternGetString(pattern, FC_FAMILY, 0, &family) == FcResultMatch &&
        FcConfigAppFontAddFile(nullptr, path)) {
        font._family = reinterpret_cast<const char*>(family);
        pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(pango_cairo_font_map_get_default()));
    } else {
        problem = "it holds no font that can be read";
    }
    if (pattern) FcPatternDestroy(pattern);
    return font;
}

}  // namespace Engine

#ifdef WRENFOLD_SANITIZE
/// The font library finds its memory by distances instead of addresses, which the leak check cannot follow. And
/// the SVG library loses the text of each entity that a file declares.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig.so\nleak:xmlParseEntityValue"; }
#endif
