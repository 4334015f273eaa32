/*
 * Shows one guild member in a list, with a toggle that decides whether the member shares a gift.
 * Build restores the toggle from the settings, and KeepChoice writes it back under the same key.
 * The player's own item has its toggle hidden and counts as selected regardless of it.
 */
namespace Vellicor.Game;

/// <summary>A member who may share the gift. The player always does.</summary>
sealed class GuildGiftMemberListItem : Component
{
    PersonRow row = null!;    // bound by Build
    Toggle toggle = null!;
    GuildUserInfo member = null!;

    public int UserNo => member.userNo;
    public bool IsMine => member.userNo == DataManager.GetUserNo();
    public bool IsSelected => IsMine || toggle.IsOn;

    string Key => $"GuildGift{Util.GetServerKey()}{member.userNo}";

    public static GuildGiftMemberListItem Build(SceneObject list, float width, GuildUserInfo member, GuildGift parent)
    {
        PersonRow row = PersonRow.Build(list, width, member.userNo, Util.GetPortrait(member.portraitIndex), member.location, member.userNickName);
        GuildGiftMemberListItem item = row.Object.AddComponent<GuildGiftMemberListItem>();
        (item.row, item.member) = (row, member);
        // IsMine and Key both read the member, so it has to be assigned before this line.
        row.IsOwn = item.IsMine;
        item.toggle = row.Row.AddToggle(_ => parent.UpdateMemberGiftInfo());
        item.toggle.IsOn = World.Current.Settings.GetInt(item.Key) != 0;
        item.toggle.Object.SetActive(!item.IsMine);
        return item;
    }

    public void SetChecked(bool isOn) => toggle.IsOn = isOn;

    /// <summary>
    /// An amount of 0 clears the line instead of showing zero jewels.
    /// </summary>
    public void SetAmount(int amount) => row.Line = amount == 0 ? "" : Phrase.Amount(eAssetType.Jewel, amount);

    public void KeepChoice()
    {
        if (!IsMine)
            World.Settings.SetInt(Key, toggle.IsOn ? 1 : 0);
    }
}
