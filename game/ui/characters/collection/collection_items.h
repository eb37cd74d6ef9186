#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/app/state/collection_book.h"
#include "game/net/protocol/payload_records.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

class TeamMarkThumbnail;

// The book's teams in the order of its list; the first is 0, the whole book.
std::vector<int> collectionTeams();
// An empty one for a team that the book lacks.
const CollectionBook::CollectionTeamData& collectionTeam(int teamId);
void showCollectionGains(const std::vector<UserGoods>* gains);  // nothing without any

// A row of the book's list of teams.
class CollectionTeamItem : public engine::Component {
    FIELDS(CollectionTeamItem, engine::Component, m_Button, m_sprFrame, m_lblNonTeam, m_txtTeamMark, m_lblTeamName,
           m_Alarm)
public:
    static constexpr std::string_view SPRITE_FRAME_ON = "Collection_Team_Button_On";
    static constexpr std::string_view SPRITE_FRAME_OFF = "Collection_Team_Button_Off";

    void InitItem();
    void SetTotal();  // for the whole book
    void SetData(int idx, int id);
    void SetFocus(bool isOn);
    void SetAlarm();
    const CollectionBook::CollectionTeamData& INFO() const { return collectionTeam(m_teamId); }

    void OnClickButton() { ACT_CLICK(INDEX); }

    int INDEX = 0;
    engine::Action<int> ACT_CLICK;

private:
    engine::Ref<engine::Button> m_Button;
    engine::Ref<engine::Sprite> m_sprFrame;
    engine::Ref<engine::Label> m_lblNonTeam, m_lblTeamName;
    engine::Ref<engine::Texture> m_txtTeamMark;
    engine::Ref<engine::Object> m_Alarm;
    int m_teamId = 0;
};

// A cell of the book: one collection, as a silhouette until the player has had any of it.
class CollectionCharListItem : public engine::Component {
    FIELDS(CollectionCharListItem, engine::Component, m_sprFrame, m_FrameCover, m_Picture, m_lblName, m_Complete,
           m_Incomplete, m_lblCountCur, m_lblCountMax, m_Alarm)
public:
    void OnItemUpdate(const CollectionBook::CollectionCharData& collection);

private:
    void SetAlarm(const CollectionBook::CollectionCharData& collection);

    engine::Ref<engine::Sprite> m_sprFrame;
    engine::Ref<engine::Texture> m_Picture;
    engine::Ref<engine::Label> m_lblName, m_lblCountCur, m_lblCountMax;
    engine::Ref<engine::Object> m_FrameCover, m_Complete, m_Incomplete, m_Alarm;
};

// Shows the mark that a team's stars have earned.
class PopupRewardTeamMark : public PopupBase {
    FIELDS(PopupRewardTeamMark, PopupBase, m_btnConfirm, m_Thumb, m_lblName, m_lblDesc)
public:
    void Init() override;
    void SetData(int TeamMarkID);

private:
    void InitButton();

    engine::Ref<engine::Button> m_btnConfirm;
    engine::Ref<TeamMarkThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblName, m_lblDesc;
};

// The icon of a reward that can be taken or has been.
class CollectionReward : public engine::Component {
    FIELDS(CollectionReward, engine::Component, ICON, ICON_BUTTON, REWARD_VALUE, VALUE, GET_SPRITE, MASK, m_Background,
           m_Condition, m_Complete, m_lblComplete, m_CompleteTextBack, m_CompleteIcon, INDEX)
public:
    static constexpr engine::Colour COLOR_ICON_COMPLETE{0.5f, 0.5f, 0.5f, 1};
    static constexpr engine::Colour COLOR_ICON_ABLE{1, 1, 1, 1};

    void SetRewardComplete() { showState(true); }
    void SetRewardAble();
    void OnClickIcon() { ACT_CLICK_ICON(INDEX, GET_SPRITE); }

    engine::Ref<engine::Sprite> ICON, MASK;
    engine::Ref<engine::Button> ICON_BUTTON;
    engine::Ref<engine::Label> REWARD_VALUE, VALUE;
    engine::Ref<engine::Object> GET_SPRITE;
    int INDEX = 0;
    engine::Action<int, engine::Ref<engine::Object>> ACT_CLICK_ICON;

private:
    void showState(bool isTaken);

    engine::Ref<engine::Sprite> m_Background;
    engine::Ref<engine::Object> m_Condition, m_Complete, m_CompleteTextBack, m_CompleteIcon;
    engine::Ref<engine::Label> m_lblComplete;
};

}  // namespace zorvane
