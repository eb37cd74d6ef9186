#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"

namespace zorvane {

class ToolTipRelayStageReward;
struct JRelayGameStageData;

// A stage on the relay game's map.
class RelayGameMapPoint : public engine::Component {
    FIELDS(RelayGameMapPoint, engine::Component, GROUND_ID, Ground_Normal, Ground_Boss, Item, Lock, OpenFX)

public:
    void SetData(Row<JRelayGameStageData> row);
    void UpdateState();
    const Row<JRelayGameStageData>& TABLE() const { return m_Table; }
    bool LOCK() const { return m_isLock; }

    int GROUND_ID = 0;

private:
    engine::Ref<engine::Sprite> Ground_Normal, Ground_Boss, Item;
    engine::Ref<engine::Object> Lock, OpenFX;
    Row<JRelayGameStageData> m_Table;
    bool m_isLock = false;
};

// A road between two stages, lit once it has been walked.
class RelayGameMapLine : public engine::Component {
    FIELDS(RelayGameMapLine, engine::Component, m_Line, m_line_On, m_Arrow, m_Line_Arrow)

public:
    void SetLook(engine::Vec3 from, engine::Vec3 to);
    void ActiveLine(bool isLit);
    void ActiveArrow(bool isShown) { show(m_Arrow, isShown); }

private:
    engine::Ref<engine::Sprite> m_Line, m_line_On;
    engine::Ref<engine::Object> m_Arrow, m_Line_Arrow;
};

// The map of one world. It keeps nothing of the run, and draws it from the account.
class RelayGameMapPreset : public engine::Component {
    FIELDS(RelayGameMapPreset, engine::Component, m_Worldid, m_txtBackground, m_Roads, m_MoveChar)
    HANDLERS(OnClickBackground)

public:
    void UpdateView();
    void OnRefreshState();
    void OnClickBackground();

    engine::Action<> ACT_REFRESH;

    void started() override { UpdateView(); }

private:
    void UpdateTable();
    void UpdateMapPoint();
    void UpdateMapLine();
    void UpdateChar();
    void UpdateCameraFocus(engine::Vec3 position);
    void OnClickStage(const RelayGameMapPoint& point);
    void showRewardPreview(const RelayGameMapPoint& point);
    void SelectStagePickUp(int stageId);

    int m_Worldid = 1;
    engine::Ref<engine::Sprite> m_txtBackground;
    engine::Ref<engine::Object> m_Roads, m_MoveChar;
    std::map<int, Row<JRelayGameStageData>> m_dicTable;  // by ground, and so are the points
    std::map<int, engine::Ref<RelayGameMapPoint>> m_dicPoint;
    std::map<std::pair<int, int>, engine::Ref<RelayGameMapLine>> m_dicLine;
    engine::Ref<ToolTipRelayStageReward> m_TooltipStageReward;
    int m_CurGround = 1;
    bool m_wasReminded = false;  // of the card that is still to be chosen
};

}  // namespace zorvane
