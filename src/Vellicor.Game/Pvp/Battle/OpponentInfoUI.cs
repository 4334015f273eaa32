namespace Vellicor.Game;

/// <summary>Shows the name and the picture of the opponent, a player or a guild, during a battle. A click opens the opponent's profile.</summary>
public sealed class OpponentInfoUI : SingletonComponent<OpponentInfoUI>, iWindowListener
{
    const float Width = 222f;
    const float Height = 56f;
    const float IconSize = 46f;

    static readonly Atlas portraits = new("UserPortraitIcon");

    Sprite portrait = null!;    // assigned by Build
    Label nameLabel = null!;

    /// <summary>The number of the opposing guild; 0 when the opponent is a player.</summary>
    int guildNo;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(OpponentInfoUI), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        OpponentInfoUI opponentInfo = root.AddComponent<OpponentInfoUI>();
        var frameBox = new Rect(Canvas.Width - Width - 8f, 72f, Width, Height);
        var portraitBox = new Rect(5f, 5f, IconSize, IconSize);
        var nameBox = new Rect(IconSize + 14f, 0f, Width - IconSize - 24f, Height - 2f);
        KitButton frame = KitButton.Build(root, frameBox, "button HUD", opponentInfo.OnClick_Profile);
        opponentInfo.portrait = Kit.Icon(frame.Face, portraitBox, portraits, "");
        opponentInfo.nameLabel = Kit.Label(frame.Face, nameBox, "", Theme.Value);
        opponentInfo.nameLabel.HasMarkup = false;
        opponentInfo.Hide();
        return root;
    }

    public void Show()
    {
        UserData opponent = DataManager.Instance.otherUserData!;
        Show(portraits, opponent.GetPortrait(), opponent.GetNickName(), guildNo: 0);
    }

    public void ShowGuild(int guildNo, int guildMark, string guildName) => Show(GuildEmblem.Atlas, Util.GetGuildIcon(guildMark), guildName, guildNo);

    public void Hide() => Object.SetActive(false);

    /// <summary>Opens the opponent's profile. It shows the team that fights in this battle, which the opponent may have changed in the meantime.</summary>
    void OnClick_Profile()
    {
        SoundManager.PlayButtonClick();
        bool isOpponentGuild = guildNo != 0;
        if (isOpponentGuild)
        {
            WindowManager.Instance.Show(this, eWindowType.GuildDetailInfo, guildNo);
            return;
        }
        UserData opponent = DataManager.Instance.otherUserData!;
        eUserInfoType team = GameManager.Instance.Kind.Has(eBattleTrait.Island) ? eUserInfoType.Island : eUserInfoType.Normal;
        const bool showsTeamOfThisBattle = true;
        WindowManager.Instance.Show(this, eWindowType.PlayerProfile, opponent.GetUserNo(), opponent.userSaveData.server, team, showsTeamOfThisBattle);
    }

    void Show(Atlas atlas, string picture, string name, int guildNo)
    {
        this.guildNo = guildNo;
        portrait.SetPicture(atlas, picture);
        nameLabel.Text = name;
        Object.SetActive(true);
    }
}
