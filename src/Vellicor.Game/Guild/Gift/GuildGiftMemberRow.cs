namespace Vellicor.Game;

/// <summary>
/// A row of the gift window with a member, and a switch that gives the member a share of the jewels. The player's own row has no switch, because the player
/// always gets a share.
/// </summary>
sealed class GuildGiftMemberRow : Component
{
    PersonRow row = null!;    // assigned by Build
    Toggle toggle = null!;
    GuildUserInfo member = null!;

    public int UserNo => member.userNo;
    public bool IsOwn => member.userNo == DataManager.GetUserNo();
    public bool IsSelected => IsOwn || toggle.IsOn;

    /// <summary>Name of the setting that stores whether the player selected this member for the last gift.</summary>
    string SelectionKey => $"GuildGift{Util.GetServerKey()}{member.userNo}";

    public static GuildGiftMemberRow Build(SceneObject list, float width, GuildUserInfo member, GuildGift window)
    {
        PersonRow row = PersonRow.Build(list, width, member.userNo, Util.GetPortrait(member.portraitIndex), member.location, member.userNickName);
        GuildGiftMemberRow memberRow = row.Object.AddComponent<GuildGiftMemberRow>();
        memberRow.row = row;
        memberRow.member = member;
        row.IsOwn = memberRow.IsOwn;
        memberRow.toggle = row.Row.AddToggle(_ => window.UpdateShares());
        memberRow.toggle.IsOn = World.Current.Settings.GetInt(memberRow.SelectionKey) != 0;
        memberRow.toggle.Object.SetActive(!memberRow.IsOwn);
        return memberRow;
    }

    public void SetSelected(bool isOn) => toggle.IsOn = isOn;

    /// <summary>Shows how many jewels the member gets. For 0, the text is empty.</summary>
    public void SetAmount(int amount) => row.Line = amount == 0 ? "" : Phrase.Amount(eAssetType.Jewel, amount);

    /// <summary>Stores whether the member is selected, so that the next gift begins with the same selection.</summary>
    public void SaveSelection()
    {
        if (!IsOwn)
            World.Settings.SetInt(SelectionKey, toggle.IsOn ? 1 : 0);
    }
}
