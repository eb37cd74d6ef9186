#pragma once

#include <optional>

#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/strips/owned_strip.h"

namespace zorvane {

// The characters that another one can be fed, with a mark on those that are chosen.
class MaterialStrip : public OwnedStrip {
    FIELDS(MaterialStrip, OwnedStrip)
public:
    // The list stays where it stands as long as the character is the same.
    void SetData(UserCharacterPtr target);
    void InitScrollView() override { UpdateCharacterList(CUIListView::Scroll::ToStart); }
    void SelectInScrollViewItem(const UserCharacters& selected);  // and no others

    const UserCharacters& listed() const { return m_listUcDataSort; }

    PlayerThumbnail::Click ACT_CLICK;  // also for veiled cards

private:
    void UpdateCharacterList(CUIListView::Scroll scroll);
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);
    void mark(PlayerThumbnail& card) const;

    void OnClickOrder() override;
    void OnClickFilter() override;
    void OnClickExpand() override;

    UserCharacterPtr m_target;
    UserCharacters m_listUcDataSort;
    std::vector<int64_t> m_selectedSerials;
    std::optional<FilterInfo> m_Filter;
};

bool hasSameElement(const UserCharacterInfo& one, const UserCharacterInfo& other);

}  // namespace zorvane
