#pragma once

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/progress.h"
#include "game/tables/growth_rules.h"
#include "game/ui/characters/base_player_sub_view.h"
#include "game/ui/characters/growth/level_up_rules.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace engine {
class Animator;
}

namespace zorvane {

class GrowthCost;
class MaterialStrip;
class PlayerThumbnail;

// Feeds the character up to ten others, and shows beforehand which level they bring and what they cost.
class PlayerWindow_LevelUp : public BasePlayerSubView {
    FIELDS(PlayerWindow_LevelUp, BasePlayerSubView, m_Materials, m_SourcePanel, m_Cost, m_lblLevelExp,
           m_lblLevelExpPercent, m_ProgressBar, m_lblLevel_Current, m_lblLevel_Next, m_lblMessage_Help, m_btnReset,
           m_btnLevelUp, m_btnRegistration, m_Effect, m_EffectAnimator)
public:
    static constexpr int MAX_SOURCE_COUNT = kMostLevelUpMaterials;

    void Init() override;
    // The selection stays as long as the character is the same.
    void SetData(UserCharacterPtr character, const std::string& arg0) override;

    const UserCharacters& MaterialCharacterList() const { return m_listSelect; }
    int64_t GetLevelUpExp(const UserCharacterInfo& material) const;
    static int sourceSpacing(int count);  // from card to card in the row of the chosen ones

private:
    void InitView();
    void initSourcePanel() { m_listSelect.clear(); }
    void OnClickItem(const UserCharacterPtr& character);
    void OnClickSourceItem(int, const UserCharacterPtr& character) { RemoveSource(character->Sn); }
    void OnClickRegistration();
    UserCharacters candidates() const;  // of the automatic choice
    void OnClickReset();
    bool refuseAtCap() const;

    void AddSource(UserCharacterPtr character);
    void RemoveSource(int64_t serial);
    void RefreshSource();
    void showSourceRow();
    void SetAddExp(int64_t exp);

    void OnClickLevelUp();
    void ShowLevelUpEffect(UserCharacterPtr character, std::vector<int64_t> materials);
    engine::Routine CoLevelUpEffect(UserCharacterPtr character, std::vector<int64_t> materials, bool gainsLevel);
    void RequestLevelUp(const UserCharacterPtr& character, std::vector<int64_t> materials);
    void ReceiveCharacterLevelUp(bool isSuccess, const UserCharacterPtr& updated);

    engine::Ref<MaterialStrip> m_Materials;
    engine::Ref<engine::Panel> m_SourcePanel;
    engine::Ref<GrowthCost> m_Cost;
    engine::Ref<engine::Label> m_lblLevelExp, m_lblLevelExpPercent, m_lblLevel_Current, m_lblLevel_Next,
        m_lblMessage_Help;
    engine::Ref<engine::Progress> m_ProgressBar;
    engine::Ref<engine::Button> m_btnReset, m_btnLevelUp, m_btnRegistration;
    engine::Ref<engine::Object> m_Effect;
    engine::Ref<engine::Animator> m_EffectAnimator;

    UserCharacters m_listSelect;                                  // in the order of their choice
    std::vector<engine::Ref<PlayerThumbnail>> m_listSourceThumb;  // those beyond the selection are hidden
    LevelPreview m_preview;
    UserCharacterPtr m_LevelUpBeforeData;
    engine::RoutineSlot m_coLevelUpEffect;
};

// Asks before the materials are used up, with a warning when there are valuable ones among them.
class PopupPlayerLevelUpConfirm : public PopupConfirm {
    FIELDS(PopupPlayerLevelUpConfirm, PopupConfirm, m_warningLabel)
public:
    void SetInfo(UserCharacters materials);
    std::string GetWarningMessage() const;

private:
    void SetLabel();

    engine::Ref<engine::Label> m_warningLabel;
    UserCharacters m_charInfoList;
};

}  // namespace zorvane
