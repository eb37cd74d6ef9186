#include "server/operations.h"

namespace server {

Operations::Operations() {
    addAccountOperations(*this);
    addCharacterOperations(*this);
    addEquipmentOperations(*this);
    addTeamOperations(*this);
    addStoryOperations(*this);
}

ResponseResult Operations::carryOut(Protocol protocol, Call& call, const std::string& body, std::string& answer) const {
    if (const auto found = m_operations.find(protocol); found != m_operations.end())
        return found->second(call, body, answer);
    return engine::enumName(protocol).empty() ? ResponseResult::INVALID_PROTOCOL : ResponseResult::OK;
}

}  // namespace server
