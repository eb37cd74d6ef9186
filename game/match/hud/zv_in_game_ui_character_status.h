#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/match/combat/character_types.h"
#include "game/ui/widgets/lists/list_view.h"

namespace zorvane {

class ZVInGamePlayingManager;
class ZVInGameTeamController;

// A row of the status list: a character on the court, or one of the buffs below it.
struct CharacterStatusItemData : ListItemData {
    static constexpr float kCharacterHeight = 76;
    static constexpr float kBuffHeight = 46;

    bool isCharacter = false;
    std::string thumbnail;
    std::string text;  // the name, or what the buff does
    int intValue = 0;  // the level, or the turns that are left

    int charIndex = 0;
    bool isMyTeam = false;
    bool isTargeted = false;
    int buffCount = 0;
    eElementalType elementalType = eElementalType::NONE;
    eAttributeType attributeType = eAttributeType::None;
    float hp = 0, hpMax = 0, shield = 0, shieldMax = 0;
};

class CharacterStatusListItem : public ListItem {
    FIELDS(CharacterStatusListItem, ListItem, m_charRoot, m_texCharThumbnail, m_sprElemental, m_sprAttribute,
           m_charLabel, m_sprTarget, m_levelLabel, m_hpParent, m_shieldParent, m_buffRoot, m_texBuffThumbnail,
           m_buffLabel, m_buffTurn)
public:
    void OnItemUpdate(ListItemDataPtr inData) override;

    void created() override;

private:
    struct Bar {
        engine::Ref<engine::Sprite> front;
        engine::Ref<engine::Label> label;
        void show(float value, float maximum) const;
    };

    void showCharacter(const CharacterStatusItemData& row);

    engine::Ref<engine::Object> m_charRoot, m_buffRoot, m_hpParent, m_shieldParent;
    engine::Ref<engine::Sprite> m_sprCharBg, m_sprElemental, m_sprAttribute, m_sprTarget;
    engine::Ref<engine::Texture> m_texCharThumbnail, m_texBuffThumbnail;
    engine::Ref<engine::Label> m_charLabel, m_levelLabel, m_buffLabel, m_buffTurn;
    Bar m_hp, m_shield;
};

// The drawer at the left edge that lists one team at a time: health, shields and buffs of those inside.
class ZVInGameUICharacterStatus : public engine::Component {
    FIELDS(ZVInGameUICharacterStatus, engine::Component, m_btnMentalPos, m_listViewRootPos, m_btnMental, m_btnMyTeam,
           m_btnEnemyTeam, m_myListView, m_enemyListView)
public:
    using TeamRef = engine::Ref<ZVInGameTeamController>;

    void Initialize(const engine::Ref<ZVInGamePlayingManager>& playingManager, const TeamRef& myTeamCtr,
                    const TeamRef& enemyTeamCtr);
    // However often this is asked for in a frame, both lists are rebuilt once, in the next.
    void RefreshListView();
    void RefreshListViewEnemy();
    void RedrawListView();  // the player's, from the rows that it has
    void SetListViewVisible(bool isVisible);
    void SetTeamVisible(bool myTeamVisible);
    std::vector<CharacterStatusItemData> MakeItemDataList(const TeamRef& teamCtr) const;

    void OnClickBtnMental() { SetListViewVisible(!m_listVisible); }
    void OnClickBtnMyTeam() { SetTeamVisible(true); }
    void OnClickBtnEnemyTeam() { SetTeamVisible(false); }

    void created() override;
    void lateUpdate() override;

private:
    void ProcessRefreshListView();
    void LoadVerticalStackList(const engine::Ref<StackListView>& list, const TeamRef& teamCtr);
    void OnItemLongPress(const ListItem& item);

    engine::Vec3 m_btnMentalPos{74, -44, 0};  // both while the drawer is closed
    engine::Vec3 m_listViewRootPos{-250, -132, 0};
    engine::Ref<engine::Button> m_btnMental, m_btnMyTeam, m_btnEnemyTeam;
    engine::Ref<engine::Object> m_tfListViewRoot, m_tfMyTeamFrame, m_tfEnemyTeamFrame;
    engine::Ref<StackListView> m_myListView, m_enemyListView;
    bool m_listVisible = false;
    bool m_myTeamVisible = true;
    double m_refreshTime = 0;                // of the last request that counted
    std::optional<uint64_t> m_refreshFrame;  // of the request that is pending
    engine::Ref<ZVInGamePlayingManager> m_playingManager;
    TeamRef m_myTeamCtr, m_enemyTeamCtr;
};

}  // namespace zorvane
