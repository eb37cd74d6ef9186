#pragma once

#include "engine/motion/animator.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

struct AwayGameTicket;
struct JItem_AwayGameData;

// The card on which a scout brings an invitation to an away game. It can be confirmed once it has come in.
class ZVInGameUIAwayTicket : public engine::Component {
    FIELDS(ZVInGameUIAwayTicket, engine::Component, m_BtnClick, m_LbName, m_LbStadiumName, m_LbSpeechBubble,
           m_TxScouter, m_TxTicket, m_Animator)
public:
    engine::Action<> m_ONCLICK;

    void SetInfo(const AwayGameTicket& ticket);
    void OnClickConfirm();
    void OnClickBackKey();
    static std::string GetStadiumName(const JItem_AwayGameData& row);

    void started() override { onClick(m_BtnClick, this, &ZVInGameUIAwayTicket::OnClickConfirm); }

private:
    engine::Routine BoxColliderEnabled();

    engine::Ref<engine::Button> m_BtnClick;
    engine::Ref<engine::Label> m_LbName, m_LbStadiumName, m_LbSpeechBubble;
    engine::Ref<engine::Texture> m_TxScouter, m_TxTicket;
    engine::Ref<engine::Animator> m_Animator;
    bool isBackBtnEnable = false;
};

}  // namespace zorvane
