#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

struct GlobalBuffInfo;

// A buff on the whole account, and how long it lasts.
class GlobalBuffItem : public engine::Component {
    FIELDS(GlobalBuffItem, engine::Component, m_sprIcon, m_lblName, m_lblDesc, m_lblTime)
public:
    void SetData(const GlobalBuffInfo& info);
    engine::Action<> ACT_TIMER_FINISH;

private:
    engine::Ref<engine::Sprite> m_sprIcon;
    engine::Ref<engine::Label> m_lblName, m_lblDesc, m_lblTime;
};

// Lists the buffs that are in force. A touch beside it, or the end of the last one, asks its owner to close it.
class ToolTipGlobalBuff : public engine::Component {
    FIELDS(ToolTipGlobalBuff, engine::Component, m_Blocker, m_ScrollView)
public:
    void SetView();
    void RefreshView();
    void SetBlockActive(bool isActive) { show(m_Blocker, isActive); }
    void OnClickBlocker() { ACT_CLOSE(); }
    engine::Action<> ACT_CLOSE;

    void started() override { onClick(m_Blocker, this, &ToolTipGlobalBuff::OnClickBlocker); }

private:
    engine::Ref<engine::Button> m_Blocker;
    CUIListView m_ScrollView;
};

}  // namespace zorvane
