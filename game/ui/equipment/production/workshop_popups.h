#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/net/protocol/payload_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class AnimationEventListner;
class EquipHeading;
class EquipThumbnail;
class StatRow;

// Both questions close at once when an item that they are to show is gone.
class PopupEquipProductConfirm : public PopupConfirm {
    FIELDS(PopupEquipProductConfirm, PopupConfirm, m_Before, m_After)

public:
    void SetData(int productDataID, int64_t sourceEquipSn);

private:
    engine::Ref<EquipThumbnail> m_Before, m_After;
};

class PopupEquipComposeConfirm : public PopupConfirm {
    FIELDS(PopupEquipComposeConfirm, PopupConfirm, m_Source_1, m_Source_2)

public:
    void SetData(int64_t source1, int64_t source2);

private:
    engine::Ref<EquipThumbnail> m_Source_1, m_Source_2;
};

// Shows a new item at the moment that its animation names. Until then its buttons do nothing.
class PopupEquipRevealBase : public PopupBase {
    FIELDS(PopupEquipRevealBase, PopupBase, m_AnimationEvent, m_btnBack, m_btnConfirm, m_Result, m_Heading, m_Options)

public:
    static void Reveal(ePopup popup, const UserEquipItem* made);  // not what the account does not hold

    virtual void SetData(UserEquipmentPtr item);
    void OnEventString(const std::string& name);

private:
    engine::Ref<AnimationEventListner> m_AnimationEvent;
    engine::Ref<engine::Button> m_btnBack, m_btnConfirm;
    engine::Ref<engine::Object> m_Result;
    engine::Ref<EquipHeading> m_Heading;
    std::vector<engine::Ref<StatRow>> m_Options;
    UserEquipmentPtr m_EquipData;
};

class PopupEquipProductResult : public PopupEquipRevealBase {
    FIELDS(PopupEquipProductResult, PopupEquipRevealBase)
};

class PopupEquipComposeResult : public PopupEquipRevealBase {
    FIELDS(PopupEquipComposeResult, PopupEquipRevealBase, m_txtSource_1, m_txtSource_2)

public:
    void SetData(UserEquipmentPtr item) override;

private:
    engine::Ref<engine::Texture> m_txtSource_1, m_txtSource_2;
};

}  // namespace zorvane
