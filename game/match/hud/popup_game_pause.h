#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/list_view.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

// A buff that the player's team has for the whole match. A cheer has only its description.
struct InGameBuffItemData : ListItemData {
    InGameBuffItemData(std::string thumbnail, std::string name, std::string description, bool isCheerBuff)
        : isCheerBuff(isCheerBuff),
          thumbnail(std::move(thumbnail)),
          name(std::move(name)),
          description(std::move(description)) {}

    bool isCheerBuff;
    std::string thumbnail, name, description;
};

class InGameBuffListItem : public ListItem {
    FIELDS(InGameBuffListItem, ListItem, m_common, m_texBuffThumbnail, m_nameLabel, m_cheer)
public:
    void OnItemUpdate(ListItemDataPtr inData) override;

private:
    engine::Ref<engine::Object> m_common, m_cheer;
    engine::Ref<engine::Texture> m_texBuffThumbnail;
    engine::Ref<engine::Label> m_nameLabel;
};

// How a star condition stands while its match runs.
enum class StarState { Earned, Met, Open, Failed };
StarState starStateOf(bool wasEarned, int conditionId, int current, int target);

// The sheet of a paused match: star conditions, the team's buffs, sound and effects. Resuming and giving up are the
// HUD's business; it also closes the popup.
class PopupGamePause : public PopupBase {
    FIELDS(PopupGamePause, PopupBase, btn_GiveUp, btn_Confirm, bgm_Slider, sfx_Slider, btn_CutIn, btn_Fx,
           m_ListViewFrame, m_ListViewDeco, m_LbTitle, noBuffLabel, listView, m_MissionList, goTeamInfo)
public:
    engine::Action<> ACT_CONFIRM, ACT_GIVEUP;

    void Init() override;
    void UpdateSafeArea() override;
    void ShowStartAnimationFinish() override;
    void SetPanelDepth(int depth) override;
    void OnClickClose() override { ACT_CONFIRM(); }
    void OnClickGiveUp() { ACT_GIVEUP(); }
    void OnClickCutIn();
    void OnClickFx();
    void OnChangeSoundVolumeBGM(float inVolume);
    void OnChangeSoundVolumeSFX(float inVolume);

    void enabled() override;

private:
    void InitButton();
    void InitSound();
    void InitListView();
    void LoadListView();
    static std::vector<InGameBuffItemData> MakeItemDataList();
    void UpdateMissionView();
    void UpdateViewFx();
    void UpdateViewTeamInfo();
    void UpdateViewPanelDepth();

    engine::Ref<engine::Button> btn_GiveUp, btn_Confirm, btn_CutIn, btn_Fx;
    engine::Ref<engine::Slider> bgm_Slider, sfx_Slider;
    engine::Ref<engine::Sprite> m_ListViewFrame, m_ListViewDeco;
    engine::Ref<engine::Label> m_LbTitle, noBuffLabel;
    engine::Ref<ListView> listView;
    std::vector<engine::Ref<UIIconTitleValuePatternObject>> m_MissionList;
    engine::Ref<engine::Object> goTeamInfo;  // the relay squad
    bool isMissionView = false;              // the conditions take room from the buffs
};

}  // namespace zorvane
