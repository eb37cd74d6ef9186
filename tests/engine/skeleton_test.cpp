/*
 * Builds object trees from component classes alone and checks what comes out. The classes are
 * registered together with descriptions that add children, a list length or a frame. Each tree
 * test makes a World, turns a template name into a skeleton, instantiates it, and then looks at
 * which references were filled and on which objects their targets sit.
 */
#include "engine/layouts/skeleton.h"

#include <gtest/gtest.h>

#include "engine/assets/asset.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/touch.h"

namespace {

using namespace engine;

class RowPart : public Component {
    FIELDS(RowPart, Component, m_Name, m_Button, m_inner)
    HANDLERS(OnPress)
public:
    void OnPress(bool) {}
    Ref<Label> m_Name;
    Ref<Button> m_Button;
    Ref<RowPart> m_inner;
};
COMPONENT(RowPart)

class PopupShelf : public Component {
    FIELDS(PopupShelf, Component, m_ConfirmBtn, m_Input, m_rows, m_box, count)
public:
    Ref<Button> m_ConfirmBtn;
    Ref<Input> m_Input;
    std::vector<Ref<RowPart>> m_rows;
    Ref<Object> m_box;
    int count = 3;
};
COMPONENT(PopupShelf)
const DescribeSkeleton shelf("PopupShelf", {.children = {{"List/Grid", "Panel"}}, .listCount = 2});

TEST(Skeleton, HoldsEverythingThatTheClassLists) {
    World world;
    // The name finds PopupShelf in spite of its folder, its lower case and its "_Equip" ending.
    // The instance drops the folder but keeps the ending.
    const TemplatePtr made = makeSkeleton("UI/popupshelf_Equip");
    ASSERT_TRUE(made);
    const Ref<Object> popup = instantiate(*made);
    EXPECT_EQ(popup->name(), "popupshelf_Equip(Clone)");
    const Ref<PopupShelf> shelf = popup->get<PopupShelf>();
    EXPECT_TRUE(shelf->m_ConfirmBtn->object().get<Sprite>());
    EXPECT_TRUE(shelf->m_Input);
    EXPECT_TRUE(shelf->m_box);
    // The two rows come from listCount = 2. The field count, with its 3, is a plain number and has
    // no say in it.
    ASSERT_EQ(shelf->m_rows.size(), 2u);
    const Ref<RowPart> row = shelf->m_rows[1];
    EXPECT_EQ(row->m_Name->text(), "Name");
    // The button gets no child of its own: it sits on the row's object, which also carries the
    // collider.
    EXPECT_EQ(&row->m_Button->object(), &row->object());
    EXPECT_TRUE(row->object().get<BoxCollider>());
    ASSERT_TRUE(row->m_inner);
    // RowPart refers to itself, so filling must stop somewhere: the inner row exists, but its own
    // references stay empty.
    EXPECT_FALSE(row->m_inner->m_Name);
    EXPECT_TRUE(popup->find("List/Grid")->get<Panel>());
    EXPECT_NE(shelf->m_rows[0]->object().position().x, shelf->m_rows[1]->object().position().x);
}

class FramedBase : public Component {
    FIELDS(FramedBase, Component, m_close)
public:
    Ref<Button> m_close;
};
class PopupFramed : public FramedBase {
    FIELDS(PopupFramed, FramedBase, m_Input)
public:
    Ref<Input> m_Input;
};
COMPONENT(PopupFramed)
const DescribeSkeleton framed("FramedBase", {.frame = "Card"});

TEST(Skeleton, StandsInTheFrameOfItsBase) {
    World world;
    world.part<Templates>().source = [](std::string_view name) -> AssetPtr {
        auto card = std::make_shared<Asset>();
        card->name = card->file = name;
        card->bytes = R"({"children": [{"name": "title", "Label": {}}, {"name": "m_close", "Button": {}},
                                       {"name": "body", "children": [{"name": "Content"}]}]})";
        return name == "Card" ? card : nullptr;
    };
    const Ref<Object> popup = instantiate(*makeSkeleton("PopupFramed"));
    const Ref<PopupFramed> screen = popup->get<PopupFramed>();
    // The frame already has an m_close, so that one is used and no second one appears under
    // Content. It has no m_Input, so that is made inside Content.
    EXPECT_EQ(&screen->m_close->object(), popup->find("m_close").get());
    EXPECT_EQ(&screen->m_Input->object(), popup->find("body/Content/m_Input").get());
    EXPECT_FALSE(popup->find("body/Content/m_close"));
    // The title is the class name parted at its capitals: "PopupFramed" gives "Popup Framed".
    EXPECT_EQ(popup->find("title")->get<Label>()->text(), "Popup Framed");
}

TEST(Skeleton, NeedsAClassThatFitsTheName) {
    EXPECT_FALSE(makeSkeleton("Effect_Star"));
    // This ties a name to a class it does not resemble. The lookup below ignores case.
    nameSkeleton("Effect_Moon", "RowPart");
    EXPECT_EQ(classForTemplate("effect_moon")->fields.name, "RowPart");
}

}  // namespace
