/*
 * Declares the athletic event's window and the ranking line that it uses twice, for the fixed top
 * places and for the rows of its scrolling list. Both the opening of the window and a change of
 * day go through OnStartWindow, whose reply renews what is shown. The player's record from that
 * reply stays in m_info, from which the team popup is filled.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/league_records.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/renewed_daily.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class PopupAthleticTeam;

// A line of the athletic event's ranking.
class AthleticRankItem : public engine::Component {
    FIELDS(AthleticRankItem, engine::Component, m_BgSprite, m_RankIcon, m_RankLabel, m_UserName, m_Damage)

public:
    void UpdateView(const AthleticRank* entry, int rowIndex);  // none: a place that nobody holds

private:
    engine::Ref<engine::Sprite> m_BgSprite, m_RankIcon;
    engine::Ref<engine::Label> m_RankLabel, m_UserName, m_Damage;
};

// The athletic event: who has dealt the most damage, and the entries that the player has earned.
class AthleticWindow : public BaseMainWindow, public RenewedDaily {
    FIELDS(AthleticWindow, BaseMainWindow, m_Thumbnail, m_TopRankInfo, m_endTimeLabel, m_DamageLabel, m_ScrollView,
           m_GoodsCountLabel, m_Slider, m_BtnInfo, m_InfoObj, m_ObjList, m_BtnStart)

public:
    void Init() override;
    void OnStartWindow() override;
    void OnDayChange() override { OnStartWindow(); }

private:
    void UpdateView(const ResAthleticInfo& reply);
    void showRanking(const std::vector<AthleticRank>& ranks);
    void showEntries();
    void OnClickStart();

    // Parallel to m_TopRankInfo: the same index is the same place.
    std::vector<engine::Ref<PlayerThumbnail>> m_Thumbnail;
    std::vector<engine::Ref<AthleticRankItem>> m_TopRankInfo;
    // One icon for each entry mark of the event; those beyond the marks are hidden.
    std::vector<engine::Ref<engine::Sprite>> m_ObjList;
    engine::Ref<engine::Label> m_endTimeLabel, m_DamageLabel, m_GoodsCountLabel;
    engine::Ref<engine::Progress> m_Slider;
    engine::Ref<engine::Object> m_BtnInfo, m_InfoObj;
    engine::Ref<engine::Button> m_BtnStart;
    CUIListView m_ScrollView;
    AthleticInfo m_info;
    // Null until Start has opened the popup, so it is tested before use.
    engine::Ref<PopupAthleticTeam> m_team;
};

}  // namespace zorvane
