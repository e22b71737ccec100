/*
 * Draws a scene from its XML records and art files onto a preview canvas. The constructor reads
 * scene.xml and derives the asset folders from the scene's place in the tree. drawLayers() draws
 * the layers in the order of the file and the items on top, and on the way collects a mark with
 * text, box and colour for named clips and items. annotate() reads these marks, so they must have
 * been collected first, and adds the grid, the bounds and the characters. The other XML files are
 * read when they are needed.
 */
#include "ScenePicture.h"

#include "art-compiler/preview/previews.h"

#include <fmt/core.h>
#include <regex>

namespace art {

namespace fs = std::filesystem;

namespace {

constexpr Color clipColor = 0xFF303048, hitColor = 0xFFD0202A, doorColor = 0xFF1560D0, itemColor = 0xFFB06000,
                characterColor = 0xFF9020B0, boundsColor = 0xFF108040;

// A missing element reads as 0, so a layer without offsets lies at the origin.
double numberIn(pugi::xml_node parent, const char* name) { return parent.child(name).text().as_double(); }
Point pointIn(pugi::xml_node parent) { return {numberIn(parent, "x"), numberIn(parent, "y")}; }

Rectangle edgesIn(pugi::xml_node box) {
    return Rectangle::ofEdges(numberIn(box, "left"), numberIn(box, "top"), numberIn(box, "right"),
                              numberIn(box, "bottom"));
}

// Returns whether the game hides a child of the hit layer because of its name.
bool isHiddenHit(const std::string& name) {
    // A name matching this pattern is hidden unless it also matches the one below: "wall2" is
    // hidden, "wallInteraction" is not. Only "instance" has to stand at the start, and
    // "bitmapHits" has to be the whole name.
    static const std::regex hidden(
        "^instance|^bitmapHits$|ceiling|wall|bounce|climb|mover|hazard|platform|scene|water|zone|radial",
        std::regex::icase);
    static const std::regex shown("interaction|animation", std::regex::icase);
    return std::regex_search(name, hidden) && !std::regex_search(name, shown);
}

void drawGrid(PreviewCanvas& canvas) {
    const Rectangle area = canvas.area();
    // Doubles the step until the lines are at least 60 pixels apart. At a scale of 0.5, steps of
    // 50 and 100 give 25 and 50 pixels, so 200 is taken.
    double step = 50;
    while (step * canvas.scale() < 60) step *= 2;
    for (double x = std::ceil(area.left() / step) * step; x < area.right(); x += step) {
        canvas.line({x, area.top()}, {x, area.bottom()}, 0x28000000);
        // Adding 0.0 turns a negative zero into a plain one. With a left edge at -30, ceil(-0.6)
        // is -0, which would be printed as "-0".
        canvas.label(fmt::format("{}", x + 0.0), {x + 2, area.top()});
    }
    // Starts strictly below the top edge, because a label stands above its line and would lie
    // outside the picture there.
    for (double y = (std::floor(area.top() / step) + 1) * step; y < area.bottom(); y += step) {
        canvas.line({area.left(), y}, {area.right(), y}, 0x28000000);
        canvas.label(fmt::format("{}", y), {area.left(), y - 2});
    }
}

} // namespace

// folder_ has to be declared before scene_, because data() already reads it while scene_ is being
// initialized.
ScenePicture::ScenePicture(const fs::path& folder) : folder_(fs::canonical(folder)), scene_(data("scene.xml")) {
    if (!scene_.document_element()) throw std::runtime_error((folder / "scene.xml").string() + " can't be read");
    // For content/data/scenes/ISLAND/SCENE the root is content/data, three levels up. The shared
    // assets are then in content/assets, and the scene's own in
    // content/assets/scenes/ISLAND/SCENE.
    const fs::path dataRoot = folder_.parent_path().parent_path().parent_path();
    assets_ = dataRoot.parent_path() / "assets";
    ownAssets_ = assets_ / folder_.lexically_relative(dataRoot);
}

Rectangle ScenePicture::area() const {
    const Rectangle limits = edgesIn(scene_.document_element().child("cameraLimits"));
    return limits.empty() ? Rectangle{0, 0, 960, 640} : limits;
}

// The result of loading is not reported. A missing file gives an empty document in which every
// search finds nothing, so a scene without doors.xml simply has no doors. Only the constructor
// insists on its file.
pugi::xml_document ScenePicture::data(const char* name) const {
    pugi::xml_document document;
    document.load_file((folder_ / name).c_str());
    return document;
}

// An SVG file of the same name beside the asset takes precedence over the asset itself.
Ref<Clip> ScenePicture::clip(const fs::path& asset) const {
    const fs::path source = fs::path(asset).replace_extension(".svg");
    return make<Clip>(loadClip(fs::exists(source) ? source : asset));
}

void ScenePicture::drawLayers(PreviewCanvas& canvas, bool showHits) {
    for (const pugi::xml_node layer : scene_.document_element().child("layers")) {
        const pugi::xml_node asset = layer.child("asset");
        if (!asset || layer.attribute("event")) continue;
        if (layer.attribute("id").value() == std::string_view("glow")) continue; // It lights the scene when it is dark.
        // The attribute decides where the path starts: at the shared assets or at the scene's own
        // folder.
        const Ref<Clip> shown =
            clip((asset.attribute("absoluteFilePaths").as_bool() ? assets_ : ownAssets_) / asset.text().get());
        const Matrix offset = Matrix::moved(numberIn(layer, "offsetX"), numberIn(layer, "offsetY"));
        if (layer.attribute("hit").as_bool()) drawHitLayer(canvas, *shown, offset, showHits);
        else canvas.draw(*shown, offset);
    }
    drawItems(canvas);
}

void ScenePicture::drawHitLayer(PreviewCanvas& canvas, const Clip& layer, const Matrix& offset, bool showHits) {
    const pugi::xml_document hits = data("hits.xml"), doors = data("doors.xml");
    std::vector<Ref<DisplayObject>> hidden;
    for (const Ref<DisplayObject>& child : layer.children()) {
        // Only clips can be hits or doors. Other children are drawn with the layer and get no
        // mark.
        if (!dynamic_cast<Clip*>(child.get())) continue;
        const std::string& name = child->name();
        const pugi::xml_node entry = hits.document_element().find_child_by_attribute("id", name.c_str());
        const pugi::xml_node door = doors.document_element().find_child_by_attribute("id", name.c_str());
        // An entry in hits.xml overrules the name. A child called "wall" is hidden without an
        // entry, but stays visible if its entry has no content.
        const bool isHit = entry ? !entry.first_child().empty() : isHiddenHit(name);
        // Must happen before the layer is drawn below, or the hits would show up at full strength.
        // The list keeps them for the translucent pass.
        if (isHit) hidden.push_back(child), child->setVisible(false);

        Mark mark{name, child->boundsThrough(offset * child->matrix()).box(), isHit ? hitColor : clipColor};
        // A clip without any extent gets a box of 6 by 6 around its origin, so that its name can
        // still be shown. At (100, 200) the box runs from (97, 197) to (103, 203).
        if (mark.box.empty()) mark.box = {offset.x + child->matrix().x - 3, offset.y + child->matrix().y - 3, 6, 6};
        if (door) {
            const std::string target = door.child_value("scene");
            // Keeps only the class name: "a.b.Street" gives "Street". Without a dot, npos + 1
            // wraps to 0 and the whole text stays.
            mark.text += " > " + target.substr(target.rfind('.') + 1);
            mark.color = doorColor;
        }
        if (name != "bitmapHits") marks_.push_back(std::move(mark));
    }
    canvas.draw(layer, offset);
    if (showHits)
        for (const Ref<DisplayObject>& hit : hidden) canvas.draw(*hit, offset * hit->matrix(), 0.5f);
}

void ScenePicture::drawItems(PreviewCanvas& canvas) {
    const pugi::xml_document items = data("items.xml");
    for (const pugi::xml_node item : items.document_element()) {
        if (!item.child("asset") || item.attribute("event")) continue;
        // Items are shared by the scenes of an island, in a folder beside those of the scenes.
        const Ref<Clip> shown = clip(ownAssets_.parent_path() / "items" / item.child_value("asset"));
        const Matrix position = Matrix::moved(pointIn(item).x, pointIn(item).y);
        canvas.draw(*shown, position);
        marks_.push_back({item.child_value("id"), shown->boundsThrough(position).box(), itemColor});
    }
}

void ScenePicture::annotate(PreviewCanvas& canvas) const {
    drawGrid(canvas);
    canvas.box(edgesIn(scene_.document_element().child("bounds")), boundsColor, 2);
    for (const Mark& mark : marks_) {
        // Marks outside the canvas are skipped, which matters if only a part of the scene is
        // drawn.
        if (!mark.box.intersects(canvas.area())) continue;
        canvas.box(mark.box, mark.color);
        canvas.label(mark.text, {mark.box.x, mark.box.y - 4}, mark.color);
    }
    annotateCharacters(canvas);
}

void ScenePicture::annotateCharacters(PreviewCanvas& canvas) const {
    const auto mark = [&](const std::string& name, pugi::xml_node position) {
        const Point feet = pointIn(position);
        // The position is that of the feet, so the box stands on it: feet at (300, 500) give a box
        // from (280, 400) to (320, 500).
        const Rectangle body{feet.x - 20, feet.y - 100, 40, 100};
        if (!position || !body.intersects(canvas.area())) return;
        canvas.box(body, characterColor, 2.5);
        canvas.label(name, {body.x, body.y - 4}, characterColor);
    };
    mark("player", scene_.document_element().child("player").child("defaultPosition"));
    const pugi::xml_document npcs = data("npcs.xml");
    for (const pugi::xml_node npc : npcs.document_element())
        if (!npc.attribute("event")) mark(npc.attribute("id").value(), npc.child("position"));
}

} // namespace art
