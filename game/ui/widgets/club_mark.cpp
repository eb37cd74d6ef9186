/*
 * Looks a club mark up by id and loads the icon that its row names.
 */
#include "game/ui/widgets/club_mark.h"

#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

void showClubMark(const engine::Ref<engine::Texture>& texture, int markId) {
    loadInto(texture, tables().GetClubMarkData(markId)->ClubMarkIcon);
}

}  // namespace zorvane
