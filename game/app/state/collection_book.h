#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/tables/row.h"

namespace zorvane {

struct CharacterCollectionInfo;
struct CollectionCharacterReward;
struct JCharacterData;
struct JCollectionDataData;
struct JCollectionTeamData;
struct TeamCollectionInfo;
class UserCharacterInfo;

// The collection book: the characters of each team, whether the player has ever had them, and the rewards for that.
class CollectionBook {
public:
    struct CollectionCharacter {
        int id = 0;
        bool has = false;
        bool isRewarded = false;

        bool isRewardWaiting() const { return has && !isRewarded; }
    };
    struct CollectionCharData {
        int collectionId = 0;
        std::vector<CollectionCharacter> characterList;
        Row<JCollectionDataData> TABLE;

        int collectedCount() const;
        bool isRewardWaiting() const;
    };
    struct CollectionTeamData {
        int teamId = 0;
        int collectionStar = 0;  // the grades of all characters that the player has had
        int reward = 0;          // 0 until the team's own reward was taken
        Row<JCollectionTeamData> TABLE;
        std::vector<std::shared_ptr<CollectionCharData>> listChar;

        bool isMarkWaiting() const;    // its stars have reached the goal
        bool isRewardWaiting() const;  // its mark, or that of one of its characters
    };

    void CollectionDataUpdate(const std::vector<TeamCollectionInfo>& teams,
                              const std::vector<CharacterCollectionInfo>& characters);
    // By team. Under 0 stands the whole book, the rarest first; it shares its pages with the teams.
    const std::map<int, CollectionTeamData>& CollectionData() const { return _dicCollection; }
    CollectionTeamData* getCollectionTeamData(int teamId);

    bool isCollectionReward() const;  // some reward waits
    std::vector<CollectionCharacterReward> CollectionRewardCharList() const;

    void CollectCharHasUpdate(const Row<JCharacterData>& character);
    void CollectCharHasUpdate(const UserCharacterInfo& character);
    void CollectCharHasUpdate(int characterId);
    void CollectCharRewardUpdate(const Row<JCharacterData>& character);
    void CollectCharRewardUpdate(const UserCharacterInfo& character);
    void CollectCharRewardUpdate(int characterId);  // redraws the navigation's marks, too

    std::vector<int> TeamMark;  // those that the player owns
    void TeamMarkUpdate(int mark);

private:
    // Every place where the book shows the character.
    std::vector<CollectionCharacter*> find(const JCharacterData& character);

    std::map<int, CollectionTeamData> _dicCollection;
};

}  // namespace zorvane
