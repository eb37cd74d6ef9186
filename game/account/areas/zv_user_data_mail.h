#pragma once

namespace zorvane {

// Mail that matches once brought along. The mailbox is GameManager::Posts().
class zvUserData_Mail {};

}  // namespace zorvane
