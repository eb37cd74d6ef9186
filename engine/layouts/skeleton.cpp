/*
 * Makes up templates for component classes by reading their field descriptions. For each field
 * that refers to an object or component it creates an object, gives it a plain look or a nested
 * part, and stores the handle in the field. Notes registered by class name add a frame, list
 * lengths and extra children. `makeSkeleton` chooses the class, copies the frame if there is one
 * and starts `Builder`, which works through nested parts recursively while a `Flow` for each part
 * arranges its content in rows.
 */
#include "engine/layouts/skeleton.h"

#include <algorithm>
#include <map>

#include "engine/assets/content.h"
#include "engine/base/text.h"
#include "engine/objects/copy.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/touch.h"

namespace engine {

namespace {

constexpr float kGap = 12;
constexpr float kWidth = 1120;  // of a whole screen's content
constexpr float kHeight = 560;

struct Notes {
    // The transparent comparison lets both maps be searched with a string_view.
    std::map<std::string, SkeletonNotes, std::less<>> byClass;
    std::map<std::string, std::string, std::less<>> classNames;  // by template name in lower case
};

// Created on first use, so descriptions registered while static objects are being set up find it
// ready, whatever their order.
Notes& notes() {
    static Notes notes;
    return notes;
}

// A class without notes gets one shared empty entry, so callers need no check for absence.
const SkeletonNotes& notesFor(std::string_view className) {
    static const SkeletonNotes none;
    const auto found = notes().byClass.find(className);
    return found == notes().byClass.end() ? none : found->second;
}

// "m_ConfirmBtn" -> "Confirm Btn"
std::string words(std::string_view name) {
    if (name.starts_with("m_")) name.remove_prefix(2);
    std::string out;
    for (size_t i = 0; i < name.size(); ++i) {
        // A capital begins a word only after a character that is not one: "m_BuyURL" becomes "Buy
        // URL", with the run of capitals kept together.
        const bool begins = i > 0 && std::isupper(name[i]) && !std::isupper(name[i - 1]);
        if (begins || name[i] == '_') out += ' ';
        if (name[i] != '_') out += out.empty() ? static_cast<char>(std::toupper(name[i])) : name[i];
    }
    return out;
}

// The nearest class with a frame, or none.
const Class* framedClass(const Class& type) {
    // The search starts at the type itself and climbs through its bases, so a class's own frame
    // wins over an inherited one.
    const Class* framed = &type;
    while (framed && notesFor(framed->name).frame.empty()) framed = framed->base;
    return framed;
}

// Asks at this level before descending, then goes through the children depth first and stops at
// the first hit.
Ref<Object> findBelow(const Object& object, std::string_view name) {
    if (const Ref<Object> found = object.find(name)) return found;
    for (const Object* child : object.childrenNow())
        if (const Ref<Object> found = findBelow(*child, name)) return found;
    return nullptr;
}

// Puts things side by side, and in a new row where the width ends. Positions are those of their middles.
class Flow {
public:
    explicit Flow(float width) : m_width(width) {}

    // Only x is settled here, since the row's height is known only when it ends. With width 560,
    // boxes 190 wide get their middles at 95 and 297; a third would reach 404 + 190 = 594 and
    // starts a new row. A box wider than the whole width still goes in when its row is empty.
    void add(Object& object, Vec2 size) {
        if (m_x > 0 && m_x + size.x > m_width) newRow();
        m_row.push_back({&object, m_x + size.x / 2});
        m_x += size.x + kGap;
        m_rowHeight = std::max(m_rowHeight, size.y);
        m_size.x = std::max(m_size.x, m_x - kGap);
    }
    // Rows grow downwards, so y is negative: two rows 56 high have their middles at -28 and -96,
    // with the gap of 12 between them. Ending an empty row adds nothing, so repeated calls leave
    // no extra space.
    void newRow() {
        for (const auto& [object, x] : m_row) object->setPosition({x, -m_size.y - m_rowHeight / 2, 0});
        if (!m_row.empty()) m_size.y += m_rowHeight + kGap;
        m_row.clear();
        m_x = m_rowHeight = 0;
    }
    // Moves everything so that its middle is the middle of the object around it.
    Vec2 finish(Object& around) {
        newRow();
        // Takes off the gap after the last row; the maximum keeps an empty flow at 0 instead of
        // -12.
        m_size.y = std::max(0.f, m_size.y - kGap);
        for (Object* child : around.childrenNow())
            child->setPosition(child->position() + Vec3{-m_size.x / 2, m_size.y / 2, 0});
        return m_size;
    }

private:
    float m_width;
    float m_x = 0, m_rowHeight = 0;
    Vec2 m_size;
    std::vector<std::pair<Object*, float>> m_row;
};

class Builder {
public:
    // Gives `object` the component with everything it lists, and tells how much room that takes. What the framed class
    // lists is there already.
    Vec2 part(Object& object, const ComponentType& type, float width, const Class* framed = nullptr) {
        Component* component = object.addComponent(type);
        // The component is added before this check, so a part nested in itself still gives its
        // field something to refer to, but has no content. Only types on the current path count;
        // siblings of one type are all filled.
        if (std::ranges::find(m_inside, &type) != m_inside.end()) return {};
        m_inside.push_back(&type);
        m_owners.push_back(&object);
        const SkeletonNotes& notes = notesFor(type.fields.name);
        const Ref<Object> ready = framed ? findBelow(object, "Content") : nullptr;
        const Ref<Object> content = ready ? ready : object.addChild("Content");
        Flow flow(width);
        for (const Field* field : type.fields.allFields) {
            // Fields of the framed class are left to the frame. Comparing the Field itself, not
            // just its name, still builds a field that the type declares anew.
            if (framed && framed->field(field->name) == field) continue;
            if (field->type->kind == Kind::Reference) {
                reference(*content, *field, *field->type, field->in(component), words(field->name), flow);
            } else if (field->type->kind == Kind::List && field->type->element->kind == Kind::Reference) {
                // A list gets rows of its own. With a `listCount` of 3, "m_Items" is titled "Items
                // 1" to "Items 3", while the objects all bear the field's name.
                flow.newRow();
                field->type->resize(field->in(component), notes.listCount);
                for (int i = 0; i < notes.listCount; ++i)
                    reference(*content, *field, *field->type->element, field->type->at(field->in(component), i),
                              words(field->name) + " " + std::to_string(i + 1), flow);
                flow.newRow();
            }
        }
        for (const SkeletonChild& child : notes.children) namedChild(object, child);
        const Vec2 size = flow.finish(*content);
        if (type.fields.handler("OnPress") || type.fields.handler("OnClick")) touchable(object, size);
        // Both stacks were pushed after the early return above, so they stay in step here.
        m_owners.pop_back();
        m_inside.pop_back();
        return size;
    }

private:
    void reference(Object& content, const Field& field, const Type& type, void* place, const std::string& title,
                   Flow& flow) {
        // A part's own button belongs on the part's object, so it gets no child and takes no room
        // in the flow.
        const bool onObject = field.name == "m_Button" && type.target == "Button";
        Object& object = onObject ? *m_owners.back() : *content.addChild(std::string(field.name));
        // Holds only for storage of a reference; `part` checks the field's or list element's kind
        // before it passes the place.
        auto& handle = *static_cast<AnyRef*>(place);
        if (type.target == "Object") {
            handle = AnyRef(&object);
            return flow.add(object, box(object, title));
        }
        const ComponentType* kind = findComponentType(type.target);
        if (!kind) return;
        if (onObject) {
            handle = AnyRef(object.addComponent(*kind));
            return;
        }
        const Vec2 size = widget(object, *kind, title);
        // Looked up afterwards because `widget` returns only the size, whichever way it added the
        // component.
        handle = AnyRef(componentOf(object, *kind));
        flow.add(object, size);
    }

    // Wants the exact type; a component of a derived class does not count.
    static Component* componentOf(const Object& object, const ComponentType& type) {
        for (Component* component : object.componentsNow())
            if (&component->type() == &type) return component;
        return nullptr;
    }

    // A widget with a fitting face, or a whole part of the game.
    Vec2 widget(Object& object, const ComponentType& kind, const std::string& title) {
        const std::string_view name = kind.fields.name;
        if (name == "Button") {
            face(object, "btn_" + title, {190, 56});
            caption(object, title, 22);
            object.addComponent(kind);
            return {190, 56};
        }
        if (name == "Label") {
            const Ref<Label> label = static_cast<Label*>(object.addComponent(kind));
            label->setText(title);
            label->setFontSize(22);
            // Measured after text and font size are set, so that the room fits what is shown.
            return {label->width() + kGap, 34};
        }
        if (name == "Sprite" || name == "Texture") {
            Component* picture = object.addComponent(kind);
            static_cast<Widget*>(picture)->setSize(64, 64);
            if (Sprite* sprite = dynamic_cast<Sprite*>(picture)) sprite->setName(title);
            return {64, 64};
        }
        if (kind.fields.is("Widget")) {
            auto* plain = static_cast<Widget*>(object.addComponent(kind));
            const Vec2 size = name == "Toggle" ? Vec2{72, 40} : name == "Input" ? Vec2{320, 52} : Vec2{240, 28};
            plain->setSize(size.x, size.y);
            if (Input* input = dynamic_cast<Input*>(plain)) input->setPlaceholder(title);
            // The room is higher than the widget by one gap: a Toggle of 72 by 40 takes 72 by 52.
            return {size.x, size.y + kGap};
        }
        if (name == "ScrollView") {
            object.addComponent(kind);
            return {400, 400};
        }
        // Anything else counts as a part with fields of its own and is built in half the screen's
        // width. The minimum of 48 leaves room even for one without content.
        const Vec2 size = part(object, kind, kWidth / 2);
        return {std::max(size.x, 48.f), std::max(size.y, 48.f)};
    }

    static void face(Object& object, const std::string& name, Vec2 size) {
        const Ref<Sprite> sprite = object.add<Sprite>();
        sprite->setName(name);
        sprite->setSize(size.x, size.y);
    }
    static void caption(Object& object, const std::string& text, float size) {
        const Ref<Label> label = object.addChild("Label")->add<Label>();
        label->setText(text);
        label->setFontSize(size);
        label->setDepth(2);
    }
    static Vec2 box(Object& object, const std::string& title) {
        caption(object, title, 18);
        return {object.find("Label")->get<Label>()->width() + 2 * kGap, 40};
    }
    static void touchable(Object& object, Vec2 size) {
        // A collider that is already there is resized instead of joined by a second one.
        const Ref<BoxCollider> collider = object.getOrAdd<BoxCollider>();
        collider->size = {std::max(size.x, 48.f), std::max(size.y, 48.f), 0};
    }

    // Walks the path and creates just the steps that are missing: for "A/B" with A present, only B
    // is added. A component of the same type that is already there stays as it is.
    static void namedChild(Object& object, const SkeletonChild& child) {
        Object* at = &object;
        for (const std::string& name : split(child.path, "/")) {
            const Ref<Object> found = at->find(name);
            at = found ? found.get() : at->addChild(name).get();
        }
        if (const ComponentType* type = findComponentType(child.component))
            if (!componentOf(*at, *type)) at->addComponent(*type);
    }

    std::vector<const ComponentType*> m_inside;  // a part inside itself ends there
    // The objects of the parts under way, innermost last, one for each entry of `m_inside`.
    std::vector<Object*> m_owners;
};

}  // namespace

// Constructed for its effect alone; a later description of the same class replaces the earlier
// one.
DescribeSkeleton::DescribeSkeleton(std::string className, SkeletonNotes described) {
    notes().byClass[std::move(className)] = std::move(described);
}

void nameSkeleton(std::string templateName, std::string className) {
    // The look-up applies `lastPart` to its name and this does not, so the name given here must
    // already be in that reduced form.
    notes().classNames[lowerCase(templateName)] = std::move(className);
}

// A name given by `nameSkeleton` decides alone, even if its class is unknown and the result is
// null. Next comes an equal class name, then the longest one that begins the template's name:
// "ShopPanelBig" prefers ShopPanel to Shop.
const ComponentType* classForTemplate(std::string_view templateName) {
    const std::string name = lowerCase(lastPart(templateName));
    const auto named = notes().classNames.find(name);
    if (named != notes().classNames.end()) return findComponentType(named->second);
    const ComponentType* best = nullptr;
    for (const ComponentType* type : allComponentTypes()) {
        const std::string own = lowerCase(type->fields.name);
        if (own == name) return type;
        if (name.starts_with(own) && (!best || own.size() > best->fields.name.size())) best = type;
    }
    return best;
}

TemplatePtr makeSkeleton(std::string_view templateName) {
    const ComponentType* type = classForTemplate(templateName);
    if (!type) return nullptr;
    const std::string name(lastPart(templateName));
    // Captures locals by reference, so it must have run before this function returns.
    return Template::make(name, [&](Object& root) {
        const Class* framed = framedClass(type->fields);
        const TemplatePtr frame = framed ? world().part<Templates>().find(notesFor(framed->name).frame) : nullptr;
        if (frame) copyTree(frame->root(), root);
        // Looked for before the builder adds labels of its own, so only one from the frame can be
        // taken as the title.
        const Ref<Label> title = root.getBelow<Label>();
        if (title && title->text().empty()) title->setText(words(type->fields.name));
        root.setTag(kSkeletonTag);
        root.setLayerBelow(layerNumber("UI"));
        // The framed class is passed on only when its template was found; otherwise its fields
        // would be skipped with no frame to supply them.
        const Vec2 size = Builder().part(root, *type, kWidth, frame ? framed : nullptr);
        // Shrinks evenly, so content 700 high is scaled by 0.8 and gets narrower as well.
        if (size.y > kHeight) findBelow(root, "Content")->setScale(Vec3{1, 1, 1} * (kHeight / size.y));
        if (frame) bindByName(root);
    });
}

}  // namespace engine
