#pragma once

#include "game/ui/relay_raid/popup_team_places.h"

namespace zorvane {

// Builds the relay game's squad of twelve, in four lines of three. Nothing is kept before it is confirmed.
class PopupRelayTeam : public PopupTeamPlaces {
    FIELDS(PopupRelayTeam, PopupTeamPlaces, m_btnTeamConfirm)

public:
    static constexpr int INSERT_TEAM_LEVEL_LIMIT = 30;

    void Init() override;
    void Refresh() override;

private:
    void OnClickTeamPlayerSlot(int place, eState state, UserCharacterPtr character) override {
        OnClickSlotPlayer(place, state, character);
    }
    void OnClickScrollViewItem(int index, UserCharacterPtr character) override;
    void OnClickAutoJoin() override { OnClickTeamAutoJoin(); }
    void OnClickAllRemove() override { OnClickTeamClear(); }
    void ResetSelectState() override;
    std::string tagOf(const UserCharacterPtr& listed) const override;

    void LoadRelayTeamData();
    void UpdateCharacterList();
    void UpdatePlayerSlotEmpty();
    void UpdateTeamSlot();
    void UpdateSlotState();
    eState stateOf(int place) const;
    int placeOfPerson(const UserCharacterPtr& character) const;
    void put(int place, UserCharacterPtr character);
    void OnClickSlotPlayer(int place, eState state, UserCharacterPtr character);
    void OnClickTeamAutoJoin();
    void OnClickTeamClear();
    void OnClickTeamConfirm();
    void SaveTeamMember();

    engine::Ref<engine::Button> m_btnTeamConfirm;
    UserCharacters m_squad;  // by place, the leader first; some are none
};

}  // namespace zorvane
