#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

class EquipThumbnail;
class UserEquipmentInfoData;

// Makes one new item out of two of the same equipment.
class Common_EquipProduct_Compose : public engine::Component {
    FIELDS(Common_EquipProduct_Compose, engine::Component, m_Source_1, m_Source_2, m_ActiveLine_1, m_ActiveLine_2,
           m_ComposeFrame, m_ComposeThumb, m_BtnCompose, m_lblComposeCost)

public:
    void InitView();  // empties the sources
    void SetUpdate(PARTS part);
    void InputInvenItem(const UserEquipmentInfoData& item);  // one that is a source already leaves
    void AutoJoinItem(const UserEquipments& list);
    void TestShowResultPopup();  // with the first item owned

    int64_t SOURCE_1() const { return m_sources[0]; }
    int64_t SOURCE_2() const { return m_sources[1]; }
    int COMPOSE_ID() const;  // 0 while both are empty

    engine::Action<> ACT_REFRESH_INVEN;

    void created() override;

private:
    // Puts a serial in the place of another; 0 is an empty source. False when no source held it.
    bool replace(int64_t former, int64_t serial);
    void OnClickSource(int index, UserEquipmentPtr item);
    void RemoveInvenItem(int64_t serial);
    void OnPressInvenItem(bool isPress);
    void OnLongPressInvenItem(const UserEquipmentPtr& item, engine::Vec3 cardPlace);
    void OnPressAfter(bool isPress) { OnPressInvenItem(isPress); }
    void OnLongPressAfter(const UserEquipmentPtr& item, engine::Vec3 cardPlace);
    void UpdateSource();
    void UpdateComposeButton();
    void OnClickCompose();
    void RequestEquipCompose(int64_t source1, int64_t source2);

    engine::Ref<EquipThumbnail> m_Source_1, m_Source_2, m_ComposeThumb;
    engine::Ref<engine::Object> m_ActiveLine_1, m_ActiveLine_2;
    engine::Ref<engine::Sprite> m_ComposeFrame;
    engine::Ref<engine::Button> m_BtnCompose;
    engine::Ref<engine::Label> m_lblComposeCost;
    ScopedObject m_ToolTip;
    std::array<int64_t, 2> m_sources{};
    PARTS m_eParstTab = PARTS::NONE;
};

}  // namespace zorvane
