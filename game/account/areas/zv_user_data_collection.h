#pragma once

#include <map>
#include <span>
#include <string>

namespace zorvane {

struct CollectionBookInfo {
    int Type = 0;
    int Reward = 0;  // bit n - 1: reward n was taken
};

// Characters ever owned, as screens once asked for them. The collection book of GameManager answers today; nothing
// gives this one any teams.
class zvUserData_Collection {
public:
    // The characters of one team.
    struct cCollectionData {
        int m_TeamNumber = 0;
        std::string m_FlagsValue;  // a number for each collection id, separated by commas; bit g - 1: had in grade g

        void saveCharacterTeamCollection(int collectionID, int grade);
        std::string name() const;  // for logs
    };

    struct cCollectionRewardData : CollectionBookInfo {
        cCollectionRewardData& ConvertCollectionRewardData(const CollectionBookInfo& data) {
            static_cast<CollectionBookInfo&>(*this) = data;
            return *this;
        }
        void saveCollectionBookReward(int collectionTypeNum);
    };

    struct cCharacterTeamCollectionMng {
        std::map<int, cCollectionData> Dic_ClientData_TeamCollection;
        std::map<int, cCollectionRewardData> Dic_CollectionRewardData;  // by type

        // Both may answer none.
        cCollectionData* GetTeamCharacterCollectionData(int team);
        const cCollectionRewardData* GetCollectionRewardData(int type) const;
        int GetCharacterCollectingSumCount() const;
        // A type that is held stays as it is.
        void SetCollectionRewardData(const CollectionBookInfo& data) {
            Dic_CollectionRewardData.insert({data.Type, cCollectionRewardData().ConvertCollectionRewardData(data)});
        }
        void SetCollectionRewardData(std::span<const CollectionBookInfo> list);
        void SetCollection(int type, int collectionTypeNum);
        bool isRewardCondition(int /*type*/, int /*id*/) const { return false; }
    } CharacterTeamCollectionMng;

    bool isGetCharacterCollectionValue(int teamNo, int collectionID, int grade);
    void SetCharacterTeamCollection(int charID);
    void SetCharacterTeamCollection(const CollectionBookInfo& data) {
        CharacterTeamCollectionMng.SetCollectionRewardData(data);
    }
    int GetCharacterTeamCollectCount() const { return CharacterTeamCollectionMng.GetCharacterCollectingSumCount(); }
    bool isCollectionBookCondition(int /*id*/) const { return false; }
};

}  // namespace zorvane
