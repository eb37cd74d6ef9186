#include "game/account/areas/zv_user_data_contents.h"

#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

void zvUserData_Contents::UpdateContentsMaxCount() {
    userDataWeeklyTraining.m_MaxCount = tables().GetGlobalData()->WeeklyGameCount;
}

}  // namespace zorvane
