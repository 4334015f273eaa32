/*
 * Shows who the player is fighting in a clickable frame near the right edge of the screen. Build
 * creates it hidden, and a battle then calls Show for a player or ShowGuild for a guild. Both end
 * in the private Show, which stores guildNo; a click reads it to choose between guild details and
 * user info.
 */
namespace Vellicor.Game;

/// <summary>Names the opponent while a match runs. A touch shows more of the player.</summary>
public sealed class PvPInfoUI : SingletonMono_Destroyable<PvPInfoUI>, iMessageBox
{
    const float Width = 222f, Height = 56f, IconSize = 46f;

    static readonly Atlas portraits = new("UserPortraitIcon");

    Sprite portrait = null!;    // bound by Build
    Label nickname = null!;

    /// <summary>0 when the opponent is a player.</summary>
    int guildNo;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PvPInfoUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        PvPInfoUI header = root.AddComponent<PvPInfoUI>();
        KitButton frame = KitButton.Build(root, new Rect(Canvas.Width - Width - 8f, 72f, Width, Height), "button HUD", header.OnClick_UserInfo);
        header.portrait = Kit.Icon(frame.Content, new Rect(5f, 5f, IconSize, IconSize), portraits, "");
        // The text starts at 60 and is 222 - 46 - 24 = 152 wide, so it ends 10 before the frame's
        // right edge.
        header.nickname = Kit.Label(frame.Content, new Rect(IconSize + 14f, 0f, Width - IconSize - 24f, Height - 2f), "", Theme.Value);
        // Without markup, a name that contains something like [FFEBABFF] appears as typed and
        // can't colour the label.
        header.nickname.HasMarkup = false;
        header.Hide();
        return root;
    }

    public void Show()
    {
        // Needs otherUserData to be set already, as StartPvP does before it enters the battle;
        // null would throw here.
        UserData opponent = DataManager.Instance.otherUserData!;
        Show(portraits, opponent.GetPortrait(), opponent.GetNickName(), guildNo: 0);
    }

    public void ShowGuild(int guildNo, int guildMark, string guildName) => Show(GuildMark.Atlas, Util.GetGuildIcon(guildMark), guildName, guildNo);

    public void Hide() => Object.SetActive(false);

    /// <summary>The team that is being fought is shown, not the one that the player has now.</summary>
    void OnClick_UserInfo()
    {
        SoundManager.PlayButtonClick();
        if (guildNo != 0)
        {
            MessageBoxManager.Instance.Show(this, eMessageBoxType.GuildDetailInfo, guildNo);
            return;
        }
        UserData opponent = DataManager.Instance.otherUserData!;
        eUserInfoType team = GameManager.Instance.Kind.Has(eBattleTrait.Island) ? eUserInfoType.Island : eUserInfoType.Normal;
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ShowUserInfo, opponent.GetUserNo(), opponent.userSaveData.server, team, true);
    }

    void Show(Atlas atlas, string picture, string name, int guildNo)
    {
        // Passing 0 for a player also clears the number of an earlier guild.
        this.guildNo = guildNo;
        portrait.SetPicture(atlas, picture);
        nickname.Text = name;
        Object.SetActive(true);
    }
}
