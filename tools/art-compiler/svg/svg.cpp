/*
 * Compiles an SVG element tree into nested clip timelines by recursive descent. Each element goes
 * from draw to drawCopy, which settles matrix, style and frame span, and then either to child, for
 * an instance of its own, or to plain, which tries to bake it into the shapes around it. Both end
 * in content, which descends into groups and hands outlines, pictures and text fields to the
 * current ClipBuilder. DrawState is copied on the way down, so siblings don't affect one another,
 * while the builder it points to is shared and collects items in drawing order. Frame requirements
 * are gathered in the builder and checked once its content is complete.
 */
#include "art-compiler/svg/svg.h"

#include "art-compiler/svg/Region.h"
#include "art-compiler/svg/bodies.h"
#include "art-compiler/svg/filterEffects.h"
#include "art-compiler/svg/frames.h"
#include "art-compiler/svg/objects.h"
#include "art-compiler/svg/paint.h"
#include "art-compiler/svg/repeats.h"
#include "art-compiler/svg/text.h"
#include "art-compiler/svg/values.h"
#include "platform/paint/picture.h"

#include <algorithm>
#include <fmt/core.h>

namespace art {

namespace {

template <size_t size> bool isOneOf(std::string_view word, const std::string_view (&list)[size]) {
    return std::find(std::begin(list), std::end(list), word) != std::end(list);
}

constexpr std::string_view shapes[] = {"path", "rect", "circle", "ellipse", "line", "polyline", "polygon"};
constexpr std::string_view groups[] = {"g", "svg", "symbol", "clipPath", "a"};
// Elements that draw passes over where they stand in the tree. "symbol" and "clipPath" are also
// listed as groups, because content has to open them when they are reached another way, as cut
// does with a clip path.
constexpr std::string_view notDrawn[] = {"defs",           "style",          "title",    "desc",   "metadata",
                                         "linearGradient", "radialGradient", "clipPath", "symbol", "filter",
                                         "mask",           "pattern",        "marker"};

bool isSimilarity(const Matrix& m) { // a similarity transform, under which round pens stay round
    // The columns must be equally long and perpendicular, so rotation, mirroring and uniform
    // scaling pass. A scale of (2, 1) gives lengths 2 and 1 and fails. A matrix of zeros fails
    // too, since 0 < 0 is false.
    const double across = std::hypot(m.a, m.b), down = std::hypot(m.c, m.d), most = std::max(across, down);
    return std::abs(across - down) < 1e-4 * most && std::abs(m.a * m.c + m.b * m.d) < 1e-4 * most * most;
}

// Bounds the nesting depth, so that links which lead back to themselves end in an error instead of
// a stack overflow. The level must be handed on whenever a new DrawState is made for inner
// content.
constexpr int maxLevel = 100;

// The geometric mean of the scale in both directions: (4, 1) gives 2. Rotation and mirroring don't
// change it.
double scaleOf(const Matrix& matrix) { return std::sqrt(std::abs(matrix.determinant())); }

// Returns the magnification of what lies inside an instance with this transform. Slight scaling is ignored, so that a
// child that swells from frame to frame keeps one definition and stays the same instance.
double scaleInside(double outer, const Matrix& matrix) {
    // With an outer scale of 2, an own scale of 1.2 leaves 2 and an own scale of 3 gives 6. A
    // nearly collapsed matrix is ignored as well, because drawOutline divides by the result.
    const double own = scaleOf(matrix);
    return own < 0.01 || (own >= 0.8 && own <= 1.25) ? outer : outer * own;
}

// Any other text is lettering, and becomes a shape.
bool isTextField(const Object& object) {
    return object.element.is("text") && (object.isNamed || object.element.has("data-box"));
}

SharedCharacter characterOf(auto what) {
    auto character = std::make_shared<CharacterDefinition>();
    character->content = std::move(what);
    return character;
}

// The timeline that is being built for one clip.
struct ClipBuilder {
    TimelineLayout frames;
    // Kept until the content is drawn, since a later sibling can still lengthen the clip.
    std::vector<std::pair<Element, int>> needs; // the frame count that each element requires
};

// The drawing state that an element inherits.
struct DrawState {
    ClipBuilder* stage;
    Matrix matrix;
    Style style;
    // An open end tells spanOf that no enclosing element has limited the frames yet.
    FrameSpan span{1, TimelineLayout::all};
    std::shared_ptr<const AnimatedTransform> animation; // if set, `matrix` is relative to it
    int level = 0;
    double alpha = 1; // of a plain figure

    double scale = 1; // how much the enclosing instances magnify the space that `matrix` leads to

    Item item() const { return {.look = {.matrix = matrix}, .span = span, .animation = animation}; }
};

class SvgReader {
public:
    explicit SvgReader(SvgSources& sources) : sources_(sources) {}

    SharedClip read(const std::filesystem::path& path, std::string source) {
        const Element root = sources_.add(path, std::move(source)).root();
        // A BadValue has no position. The innermost draw on the stack catches it and names its
        // element; what is thrown outside any draw is reported at the root.
        try {
            auto clip = std::make_shared<ClipDefinition>();
            clip->box = frameBox(root);
            clip->frameRate = 32;
            const Object object = readObject(sources_, root, {}, {});
            // An opacity, filter or matrix is carried by the Item that places a clip. The root has
            // no such Item, so these would be lost without a message.
            if (object.opacity != 1 || !object.filters.empty() || !object.clipPaths.empty() ||
                object.matrix != Matrix{})
                root.fail("the outermost element can't be moved, faded, cut or filtered: use a group");
            // The empty state has no stage. That is enough, because clipOf takes just the level,
            // scale and matrix from the outer state.
            clip->root = clipOf(object, {});
            return clip;
        } catch (const BadValue& bad) { root.fail(bad.what()); }
    }

private:
    static Rectangle frameBox(const Element& root) {
        // The viewBox takes precedence over width and height. Without it, a missing width or
        // height counts as 0.
        if (root.has("viewBox")) return readBox(root.text("viewBox"));
        return {0, 0, root.number("width"), root.number("height")};
    }

    void draw(const Element& element, const DrawState& place) {
        // A colon marks a name with a namespace prefix, such as the private elements that drawing
        // programs store. These are skipped silently, while an unknown name without a prefix
        // reaches content and throws.
        if (isOneOf(element.kind(), notDrawn) || element.kind().find(':') != std::string_view::npos) return;
        if (place.level > maxLevel) element.fail("elements refer to themselves, or lie too deep");
        try {
            for (const Copy& copy : readCopies(element)) drawCopy(element, copy, place);
        } catch (const BadValue& bad) { element.fail(bad.what()); }
    }

    // The state is taken by value, so each copy starts from the same parent state. The step
    // between copies is applied outside the matrix that readObject returns, and the variation
    // inside it. silhouette must keep to the same order.
    void drawCopy(const Element& element, const Copy& copy, DrawState place) {
        Object object = readObject(sources_, element, place.matrix * copy.step, place.style);
        object.matrix = object.matrix * copy.variation;
        // Keeps the names of copies distinct: number 0 leaves "star" as it is, and number 3 makes
        // it "star3".
        if (object.isNamed && copy.number) object.name += std::to_string(copy.number);
        // An omitted element with data-frame goes on as far as spanOf, which claims its frames.
        // Otherwise all later frames would move forward.
        if (object.isOmitted && !element.has("data-frame")) return;
        place.matrix = object.matrix;
        place.style = object.style;
        place.span = spanOf(element, place);
        ++place.level;
        // This must follow spanOf, because the motion starts at the first frame of the span, and
        // precede the drawing, because it replaces the matrix.
        if (!object.text("data-motion").empty()) animate(object, place);
        // A hidden child is still added, but invisible, so that code can show it. A hidden plain
        // element is dropped, though its frames have been claimed by now.
        if (object.isNamed || !object.text("data-frames").empty()) child(object, place);
        else if (!object.isHidden) plain(object, place);
    }

    // Starts an animated transform, in whose space the element and its descendants are drawn.
    static void animate(Object& object, DrawState& place) {
        const bool isPath = object.element.is("path");
        const Outline drawn = isPath ? Outline::ofShape(object.element) : Outline{};
        // The matrix moves into `rest`, and the outer animation is linked, so nested motions form
        // a chain. From here on the element is drawn from the identity matrix.
        auto animation = std::make_shared<AnimatedTransform>(
            AnimatedTransform{.outer = place.animation, .rest = place.matrix, .from = place.span.first});
        animation->motion = Motion(object.text("data-motion"), isPath ? &drawn : nullptr);
        // A motion of more than one frame can't be seen in a clip of one frame, so the clip must
        // have at least two.
        if (animation->motion.lastFrame() > 1) place.stage->needs.emplace_back(object.chain.front(), 2);
        // Clip paths are placed in the outer space and must move along with the element. This
        // takes them into its own space and needs the old matrix, so it comes before the reset
        // below, as does the scale.
        for (Object::ClipPath& cut : object.clipPaths) cut.matrix = object.matrix.inverted() * cut.matrix;
        place.scale = scaleInside(place.scale, place.matrix);
        place.matrix = object.matrix = {};
        place.animation = std::move(animation);
    }

    static FrameSpan spanOf(const Element& element, const DrawState& place) {
        if (element.has("data-frame")) {
            // A bounded span means that an ancestor has already picked its frames, and new frames
            // can't be appended inside those.
            if (place.span.last != TimelineLayout::all)
                element.fail("a frame can't hold another frame of the same clip");
            // Takes the next free frames of the clip. A hold of 0 or less counts as 1.
            const FrameSpan span =
                place.stage->frames.next(std::max(1, static_cast<int>(element.number("data-hold", 1))));
            const std::string_view label = element.text("data-frame");
            if (!label.empty()) {
                place.stage->frames.label(span.first, std::string(label));
                place.stage->frames.standStill(); // It is one of several states, not a step of a movement.
            }
            return span;
        }
        if (!element.has("data-on")) return place.span;
        const std::string_view on = element.text("data-on");
        const size_t dash = on.find('-');
        // Frames in data-on count from the start of the inherited span. Within frames 5 to 9,
        // `before` is 4, so "2-3" becomes 6 to 7, "2" becomes 6 alone, and "2-" becomes 6 to 9.
        const int before = place.span.first - 1;
        const int first = static_cast<int>(readNumber(on.substr(0, dash)));
        int last = dash == on.npos ? first : TimelineLayout::all;
        if (dash != on.npos && !trimmed(on.substr(dash + 1)).empty())
            last = static_cast<int>(readNumber(on.substr(dash + 1)));
        if (first < 1 || last < first) throw BadValue("data-on names frames as \"3\", \"3-5\" or \"3-\"");
        // Just the first frame has to exist. The end may lie beyond the clip.
        place.stage->needs.emplace_back(element, before + first);
        // An open end isn't shifted, since it stands for no frame number; the inherited end then
        // limits it.
        return {before + first, std::min(last == TimelineLayout::all ? last : before + last, place.span.last)};
    }

    // Adds a named instance, which code can look up.
    void child(const Object& object, const DrawState& place) {
        if (changesOutline(object, place))
            throw BadValue("a child can't change its outline: put the path into a group that has the name");
        // The matrix stays on the item while clipOf draws from the identity, so the child can be
        // moved without changing what is inside it.
        Item item = itemOf(object, place);
        item.look.name = object.name;
        item.look.visible = !object.isHidden;
        if (isTextField(object)) placeText(object.element, place, item);
        else item.look.character = clipOf(object, place);
        place.stage->frames.add(std::move(item));
    }

    // Adds an unnamed element. It becomes a separate instance only if an effect requires that.
    void plain(const Object& object, DrawState place) {
        const bool isShape = isOneOf(object.element.kind(), shapes);
        // A figure with a fill or a line, but not both, and no shading has no parts that overlap.
        // Its opacity can go straight into its color. With both at half opacity, the fill would
        // show through the line, so such a shape has to fade as one instance.
        const bool oneFigure = isShape && (place.style[Property::Fill] == "none" ||
                                           (place.style[Property::Stroke] == "none" && !isShaded(place.style)));
        const bool fades = object.opacity != 1 && !oneFigure;
        // The parts of a group can overlap too, so a motion that fades the group needs one
        // instance around them all.
        const bool fadesTogether = !isShape && !object.text("data-motion").empty() && place.animation->motion.fades();
        // Tested first because a changing outline needs its own item in any case. Opacity, filters
        // and blend mode go onto that item through itemOf.
        if (changesOutline(object, place)) {
            Item item = itemOf(object, place);
            // Draws the shape anew for a given outline. The matrix is the identity here, because
            // animate has moved it into the animation. The closure uses this reader and elements
            // of its sources, so it must not be called after they are gone.
            item.redraw = [this, object, style = place.style, scale = place.scale](const Outline& outline) {
                ClipBuilder stage;
                drawOutline(object.element, outline, {.stage = &stage, .style = style, .scale = scale});
                // An outline that draws nothing still yields an empty shape, so the caller gets a
                // character either way.
                return stage.frames.items().empty() ? shapeOf({}) : stage.frames.items().front().look.character;
            };
            place.stage->frames.add(std::move(item));
        } else if (fades || fadesTogether || !object.filters.empty() || object.blend != Blend::Normal) {
            Item item = itemOf(object, place);
            if (isTextField(object)) placeText(object.element, place, item);
            else item.look.character = unnamed(object, place);
            place.stage->frames.add(std::move(item));
        } else {
            // The state is a copy, so the reduced alpha applies to this element alone.
            if (oneFigure) place.alpha *= object.opacity;
            cut(object, place, [&](const DrawState& inside) { content(object, inside); });
        }
    }

    static bool changesOutline(const Object& object, const DrawState& place) {
        return !object.text("data-motion").empty() && place.animation->motion.changesOutline();
    }

    static Item itemOf(const Object& object, const DrawState& place) {
        Item item = place.item();
        item.look.color.alphaFactor = static_cast<float>(object.opacity);
        item.look.filters = object.filters;
        item.look.blend = object.blend;
        return item;
    }

    // Builds the timeline of an element that becomes a clip.
    SharedCharacter clipOf(const Object& object, const DrawState& outer) {
        ClipBuilder stage;
        const std::string_view count = object.text("data-frames");
        // Sets a minimum that the content can exceed.
        if (!count.empty()) stage.frames.atLeast(static_cast<int>(readNumber(count)));
        if (stage.frames.count() > 0xFFFF) throw BadValue("a clip can have 65,535 frames");
        // For example, "1:idle;5:run" labels frames 1 and 5. Each labelled frame is also recorded
        // as needed, so a label past the end of the clip is reported by drawInto.
        for (std::string_view label : parts(object.text("data-labels"), ';')) {
            Scanner scanner(label);
            const int frame = static_cast<int>(scanner.number());
            scanner.expect(':');
            stage.frames.label(frame, std::string(scanner.rest()));
            stage.needs.emplace_back(object.chain.front(), frame);
        }
        drawInto(stage, object, outer);
        return characterOf(stage.frames.finish());
    }

    SharedCharacter unnamed(const Object& object, const DrawState& outer) {
        ClipBuilder stage;
        drawInto(stage, object, outer);
        const std::vector<Item>& items = stage.frames.items();
        // The instance made here has no name, so code couldn't look up a named child through it.
        for (const Item& item : items)
            if (!item.look.name.empty())
                throw BadValue(fmt::format("this fades or filters the child \"{}\" and so needs an id of its own",
                                           item.look.name));
        // A single still shape is used directly instead of being wrapped in a clip. It must have
        // no matrix, animation or further frames of its own, since the caller takes just the
        // character and these would be lost.
        const bool isOneShape = items.size() == 1 &&
                                std::holds_alternative<SharedArt>(items[0].look.character->content) &&
                                !items[0].animation && items[0].look.matrix == Matrix{} && stage.frames.count() == 1;
        return isOneShape ? items[0].look.character : characterOf(stage.frames.finish());
    }

    void drawInto(ClipBuilder& stage, const Object& object, const DrawState& outer) {
        // Matrix, span, alpha and animation start afresh, because the item that places this clip
        // carries them. Level and scale continue, as the depth limit and fixed line widths depend
        // on all enclosing clips.
        const DrawState place{.stage = &stage,
                              .style = object.style,
                              .level = outer.level,
                              .scale = scaleInside(outer.scale, outer.matrix)};
        Object inside = object;
        // Takes the clip paths from the outer space into the clip's own. If both matrices scale by
        // 2, the result is the identity. After animate the object's matrix is already the
        // identity, so nothing is converted twice.
        for (Object::ClipPath& cut : inside.clipPaths) cut.matrix = object.matrix.inverted() * cut.matrix;
        cut(inside, place, [&](const DrawState& here) { content(object, here); });
        // This has to wait until everything is drawn, because each data-frame inside can add
        // frames.
        for (const auto& [element, frame] : stage.needs)
            if (frame > stage.frames.count())
                element.fail(fmt::format("this needs {} frames, but its clip has {}: see data-frames", frame,
                                         stage.frames.count()));
    }

    // Turns each clip path into a mask below the content that it clips.
    void cut(const Object& object, const DrawState& place, const std::function<void(const DrawState&)>& draws,
             size_t done = 0) {
        // Each call handles one clip path and draws the rest inside its mask. With two clip paths
        // the content lies under both masks and shows where they overlap.
        if (done == object.clipPaths.size()) return draws(place);
        const Object::ClipPath& cut = object.clipPaths[done];
        if (!cut.clipPath.is("clipPath")) throw BadValue("clip-path must name a <clipPath>");
        if (cut.clipPath.text("clipPathUnits") == "objectBoundingBox")
            cut.clipPath.fail("clipPathUnits must be userSpaceOnUse");
        DrawState inside = place;
        ClipBuilder stage;
        inside.stage = &stage;
        // A clip path takes its style from its own place in the document, not from the element
        // that it clips.
        inside.style = Style().inside(cut.clipPath);
        inside.matrix = cut.matrix * readTransform(cut.clipPath.text("transform"));
        ++inside.level;
        content(cut.clipPath, inside);
        // The temporary stage is discarded and its frame count means nothing, so its requirements
        // pass to the clip that will hold the mask.
        place.stage->needs.insert(place.stage->needs.end(), stage.needs.begin(), stage.needs.end());
        const std::vector<Item>& items = stage.frames.items();
        // A mask is a single item. Several plain shapes are no problem as long as the layout
        // merges them into one.
        if (items.size() > 1) cut.clipPath.fail("a clip path can hold shapes, or one thing that moves or has a name");
        Item mask = items.empty() ? place.item() : items.front();
        // An empty clip path hides everything, as SVG demands. Without a mask the content would
        // show whole.
        if (items.empty()) mask.look.character = shapeOf({});
        place.stage->frames.mask(std::move(mask), [&] { this->cut(object, place, draws, done + 1); });
    }

    // Draws an element's content, without its own transform and effects.
    void content(const Object& object, const DrawState& place) {
        if (object.isMerged) drawMerged(object.element, place);
        else content(object.element, place);
    }

    void content(const Element& element, const DrawState& place) {
        if (isOneOf(element.kind(), groups)) {
            for (const Element& inner : element.children()) draw(inner, place);
        } else if (element.is("text") && !element.has("data-box")) {
            drawOutline(element, readLettering(element, place.style), place);
        } else if (element.is("text")) {
            Item item = place.item();
            placeText(element, place, item);
            place.stage->frames.add(std::move(item));
        } else if (element.is("image")) {
            drawPicture(element, place);
        } else if (isOneOf(element.kind(), shapes)) {
            drawOutline(element, Outline::ofShape(element), place);
        } else throw BadValue(fmt::format("<{}> can't be expressed in a clip", element.kind()));
    }

    static void placeText(const Element& element, const DrawState& place, Item& item) {
        Point box;
        item.look.character = characterOf(readText(element, place.style, box));
        // Replaces the matrix that the item came with by one that also moves to the corner of the
        // box.
        item.look.matrix = place.matrix * Matrix::moved(box.x, box.y);
        // A text field has no outline to stroke, so a filter imitates the line. It goes in front
        // of the element's own filters, which then apply to the outlined text.
        if (place.style[Property::PaintOrder].starts_with("stroke") && place.style[Property::Stroke] != "none")
            item.look.filters.insert(item.look.filters.begin(), outlineFilter(place.style));
    }

    // The transform is baked into the paths, so that neighbours can be merged into one shape.
    static Item flatItem(const DrawState& place) { return {.span = place.span, .animation = place.animation}; }

    void drawOutline(const Element& element, const Outline& outline, const DrawState& place) {
        if (outline.steps.empty()) return;
        const Style& style = place.style;
        const bool hasLine = style[Property::Stroke] != "none" && style.number(Property::StrokeWidth) > 0;
        // A line that scales with the shape is distorted by a non-uniform matrix and can't be
        // baked in. drawApart calls back with the identity, which is a similarity, so this happens
        // once at most.
        if (hasLine && !style.hasFixedLine() && !isSimilarity(place.matrix)) return drawApart(element, outline, place);
        const Path path = outline.path(place.matrix);
        // The negated comparison also catches NaN, for which every ordinary comparison is false.
        if (std::ranges::any_of(path.points, [](Point p) { return !(p.length() < 1e6); }))
            throw BadValue("this lies too far away");
        const auto paint = [&](Property property) {
            return readPaint(sources_, element, style, property, outline, place.matrix, place.alpha);
        };
        const auto add = [&](const Figure& figure, bool bothRules) {
            place.stage->frames.draw(figure, bothRules, flatItem(place));
        };

        // The outline of a letter lies behind it and is twice as wide, so that it takes nothing from the letter.
        const bool isText = element.is("text"),
                   lineBehind = isText || style[Property::PaintOrder].starts_with("stroke");
        // The path is already transformed, so the line width must be scaled to match. A fixed
        // width instead cancels the enclosing instances: at a scale of 2, a width of 3 is stored
        // as 1.5 and appears as 3 again.
        const double lineScale = (isText ? 2 : 1) * (style.hasFixedLine() ? 1 / place.scale : scaleOf(place.matrix));
        std::optional<Figure> line;
        if (hasLine)
            line = Figure{
                .path = path, .isStroke = true, .stroke = readStroke(style, *paint(Property::Stroke), lineScale)};

        // Figures added earlier lie lower, so the place of this call decides whether the line is
        // behind or in front.
        if (line && lineBehind) add(*line, true);
        if (const auto fill = paint(Property::Fill); fill && !element.is("line")) {
            const Figure body{.path = path, .nonZero = style[Property::FillRule] != "evenodd", .fill = *fill};
            add(body, outline.simple);
            // A line in front hides part of the shape along its edge, and the shading is told how
            // wide that line is. A line behind hides nothing.
            const double covered = line && !lineBehind ? line->stroke.width : 0;
            if (!isText)
                for (const Figure& figure : shadingFigures(body, style, covered, place.scale)) add(figure, true);
        }
        if (line && !lineBehind) add(*line, true);
    }

    // Returns the union of an element's shapes, in the space that `matrix` leads to.
    Region silhouette(const Element& element, const Matrix& matrix, const Style& style, int level) {
        if (level > maxLevel) element.fail("elements refer to themselves, or lie too deep");
        // Each shape is filled by its own fill rule before the union, so differing rules can be
        // mixed in one group. Lines don't count towards the area.
        if (isOneOf(element.kind(), shapes))
            return Region(Outline::ofShape(element).path(matrix), style[Property::FillRule] != "evenodd");
        if (!isOneOf(element.kind(), groups)) element.fail("only shapes can be merged");
        Region whole;
        for (const Element& inner : element.children())
            for (const Copy& copy : readCopies(inner)) {
                const Object part = readObject(sources_, inner, matrix * copy.step, style);
                whole = whole | silhouette(part.element, part.matrix * copy.variation, part.style, level + 1);
            }
        return whole;
    }

    void drawMerged(const Element& group, const DrawState& place) {
        Outline outline{.simple = true};
        // The union is formed in the target space and then taken back by the inverse matrix,
        // because drawOutline applies the matrix again. The group's own style paints the result,
        // whatever the styles of its parts.
        outline.add(silhouette(group, place.matrix, place.style, place.level).path(place.matrix.inverted()));
        drawOutline(group, outline, place);
    }

    // A non-uniform scale distorts strokes, so the shape keeps its own coordinate space.
    void drawApart(const Element& element, const Outline& outline, const DrawState& place) {
        ClipBuilder stage;
        DrawState inside = place;
        inside.stage = &stage;
        // The figures are drawn untransformed and the matrix goes onto the items. Under a scale of
        // (3, 1), a circle with a line of 2 then shows it 6 wide at the left and right and 2 wide
        // at the top and bottom. Span and animation are already set through the copied state.
        inside.matrix = {};
        drawOutline(element, outline, inside);
        for (Item item : stage.frames.items()) {
            item.look.matrix = place.matrix;
            place.stage->frames.add(std::move(item));
        }
    }

    void drawPicture(const Element& element, const DrawState& place) {
        const std::string file = sources_.linkedFile(element, element.link());
        std::string error;
        const auto pixels = decodePicture({reinterpret_cast<const uint8_t*>(file.data()), file.size()}, error);
        if (!pixels) throw BadValue(fmt::format("the picture can't be read: {}", error));
        const Rectangle own{0, 0, double(pixels->width), double(pixels->height)};
        // A missing width or height falls back to the picture's size in pixels.
        const Rectangle box{element.number("x"), element.number("y"), element.number("width", own.width),
                            element.number("height", own.height)};
        const Matrix matrix = place.matrix * fitted(own, box, element.text("preserveAspectRatio"));
        const Item flat = flatItem(place);
        Figure figure;
        // The rectangle is measured in pixels of the picture, and path and fill share one matrix.
        // They must stay equal, or the picture would shift within its frame.
        figure.path = Outline::rectangle(own).path(matrix);
        figure.fill.kind = Fill::Picture;
        figure.fill.picture = pixels;
        figure.fill.matrix = matrix;
        place.stage->frames.draw(figure, true, flat);
    }

    SvgSources& sources_;
};

} // namespace

SharedClip readSvg(std::string source, const std::filesystem::path& path, std::vector<std::filesystem::path>* linked) {
    SvgSources sources;
    auto clip = SvgReader(sources).read(path, std::move(source));
    // Written after the reading has succeeded; an exception leaves the caller's list as it was.
    if (linked) *linked = sources.linkedFiles();
    return clip;
}

} // namespace art
