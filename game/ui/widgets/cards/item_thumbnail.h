#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/row.h"

namespace zorvane {

struct JGoodsData;
struct JItem_SubData;

// The card of a sub item or of goods, with a count.
class ItemThumbnail : public engine::Component {
    FIELDS(ItemThumbnail, engine::Component, m_Button, m_Select, m_Thumb, m_lblCount, m_Collider)
    HANDLERS(OnClickThumb, OnPress)
public:
    using Click = engine::Action<int, UserItemPtr>;

    // Empty, and deaf to touches.
    void Init();

    void UpdateView(UserItemPtr inData);  // not while it is out of sight; none empties the card
    void UpdateView(const Row<JItem_SubData>& data);
    void UpdateView(const Row<JGoodsData>& data, int count);
    // Draws, and takes touches. Without an action the one before stays.
    void UpdateButton(int _index, UserItemPtr _data, Click _actClick);

    const UserItemPtr& INFO() const { return m_ItemData; }
    bool IS_SELECT() const { return m_isSelect; }
    void SetSelect(bool _isSelect) { m_isSelect = _isSelect; }  // seen from the next `UpdateButton` on

    Click ACT_CLICK;                             // not for a character's keepsakes
    engine::Action<UserItemPtr> ACT_LONG_PRESS;  // at the release, before the click
    void OnClickThumb();
    void OnPress(bool isPress);

    void created() override { Init(); }

private:
    void takeTouches(bool takes);

    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Object> m_Select;
    engine::Ref<engine::Texture> m_Thumb;
    engine::Ref<engine::Label> m_lblCount;
    engine::Ref<engine::BoxCollider> m_Collider;

    UserItemPtr m_ItemData;
    int m_Index = 0;
    bool m_isSelect = false;
    double m_PressTime = 0;
};

}  // namespace zorvane
