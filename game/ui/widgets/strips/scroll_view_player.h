#pragma once

#include <optional>

#include "game/ui/widgets/strips/owned_strip.h"

namespace zorvane {

class PlayerThumbnail;

// The player's characters, of which one has the focus.
class CharacterStrip : public OwnedStrip {
    FIELDS(CharacterStrip, OwnedStrip)
public:
    using FocusChanged = engine::Action<UserCharacterPtr>;

    void InitScrollView() override;
    // Focuses the character with this serial, or else the first one, and scrolls there.
    virtual void SetFocusChar(int64_t serial) = 0;
    void UpdateCharInv(UserCharacterPtr character);  // focuses it and tells the owner
    void UpdateSelect();
    void ScrollViewReset();

    const UserCharacters& shownCharacters() const { return viewUcDataList; }
    const UserCharacterPtr& focused() const { return curUcData; }
    static bool isExpandedFully();  // no more places for characters can be bought

protected:
    virtual UserCharacters listed(const UserCharacters& owned) const = 0;
    virtual std::string countText(int owned, int slots) const;
    virtual float cardScale() const { return 1; }
    virtual bool canFocus(const UserCharacterInfo& character) const = 0;
    virtual void OnClickItem(UserCharacterPtr character) = 0;  // never the focused one

    void OnClickOrder() override;
    void OnClickExpand() override;
    void click(UserCharacterPtr character);
    bool moveFocus(int64_t serial, bool isSpring);  // false in an empty list
    UserCharacterPtr focusedInAccount() const;

    UserCharacterPtr curUcData;
    FocusChanged m_actChangeFocus;

private:
    void UpdateCharacterList();
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);

    UserCharacters viewUcDataList;
};

// Along the lower edge of the character window. The device remembers how it is sorted.
class ScrollView_Player_Bottom : public CharacterStrip {
    FIELDS(ScrollView_Player_Bottom, CharacterStrip, m_View_Left, m_View_Right, m_ScrollViewPanel, m_ScrollViewTouch,
           m_ScrollViewUI, m_btnTotalList)
public:
    static constexpr float BUTTON_WIDTH = 116;  // of the screen, beside the list

    void Init() { curUcData.reset(); }
    // Without an action the one before stays.
    void SetData(int64_t focusSerial, FocusChanged changed);
    void SetFocusChar(int64_t serial) override { moveFocus(serial, false); }  // the owner is not told
    void RefreshView();
    void CalcuratePanelSize();

    engine::Action<> ACT_Click;  // before the sort menu opens, and when no more places can be had

    void created() override;

private:
    UserCharacters listed(const UserCharacters& owned) const override;
    std::string countText(int owned, int slots) const override;
    float cardScale() const override { return 0.835f; }
    bool canFocus(const UserCharacterInfo& character) const override;
    void OnClickItem(UserCharacterPtr character) override { UpdateCharInv(std::move(character)); }
    void OnClickOrder() override;
    void OnClickExpand() override;
    void OnClickTotalList();
    void OnSortChosen(eSORT kind) override;

    engine::Ref<engine::Object> m_View_Left, m_View_Right, m_ScrollViewPanel;
    engine::Ref<engine::Sprite> m_ScrollViewTouch;
    engine::Ref<engine::ScrollView> m_ScrollViewUI;
    engine::Ref<engine::Button> m_btnTotalList;
};

// With a filter and the way to the sale.
class ScrollView_Player : public CharacterStrip {
    FIELDS(ScrollView_Player, CharacterStrip)
public:
    ScrollView_Player() { m_sort.kind = eSORT::GRADE; }

    void SetData(FocusChanged changed);          // without an action the one before stays
    void SetFocusChar(int64_t serial) override;  // tells the owner
    void ResetFilter();                          // and focuses the captain
    void RefreshView();

private:
    UserCharacters listed(const UserCharacters& owned) const override;
    bool canFocus(const UserCharacterInfo& character) const override;
    void OnClickItem(UserCharacterPtr character) override;
    void OnClickFilter() override;
    void OnClickSale() override;

    std::optional<FilterInfo> m_Filter;
};

}  // namespace zorvane
