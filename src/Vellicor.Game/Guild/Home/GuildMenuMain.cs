namespace Vellicor.Game;

/// <summary>The guild's yard: its members, what the master wrote for them, and their talk. The player chooses the hero that stands there for them.</summary>
public sealed class GuildMenuMain : Component, iGuildMenu, iMessageBox
{
    readonly GuildRefreshLimiter news = new(looksPerQuestion: 5);
    GuildHeader header = null!;    // bound by Build
    GuildYard yard = null!;
    GuildMessage message = null!;
    GuildChatPanel talk = null!;
    GuildUserInfo[]? shownMembers;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [GuildMenu(eGuildMenu.Main)]
    static SceneObject Build()
    {
        const float buttonSize = 64f, gap = 8f;
        Rect page = WorldMapGuild.Page;
        var root = new SceneObject(nameof(GuildMenuMain));
        GuildMenuMain menu = root.AddComponent<GuildMenuMain>();
        menu.yard = GuildYard.Build(root, page.X, page.Y);
        (string Icon, Action Clicked)[] buttons = [("hero", menu.OnClick_ChangeHero), ("book", menu.OnClick_GuildExpLog), ("search", menu.OnClick_ShowGuildList)];
        float x = page.Right - buttons.Length * (buttonSize + gap);
        menu.header = GuildHeader.Build(root, page with { Width = x - page.X });
        foreach (var (icon, clicked) in buttons)
        {
            Kit.SquareButton(root, new Rect(x + gap, page.Y + 2f, buttonSize, buttonSize), icon, clicked, "button secondary");
            x += buttonSize + gap;
        }
        menu.message = GuildMessage.Build(root, page.X + 40f, page.Y + GuildHeader.Height + 2f, page.Width - 80f);
        float talkY = page.Y + GuildYard.Height + gap;
        menu.talk = GuildChatPanel.Build(root, page with { Y = talkY, Height = page.Bottom - talkY });
        return root;
    }

    public void Show()
    {
        UpdateInfo();
        talk.Show();
        if (!news.TryAcquire())
            return;
        Guild.RequestGuildInfo(needToForceUpdate: false);
        GuildChatManager.Instance.UpdateChatList();
    }

    public void OnClick_ChangeHero() => Open(eMessageBoxType.ChangeRepresentationHero);
    public void OnClick_GuildExpLog() => Open(eMessageBoxType.Guildlnfo);
    public void OnClick_ShowGuildList() => Open(eMessageBoxType.GuildList);

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.ChangeRepresentationHero)
            UpdateInfo();
    }

    /// <summary>News of the guild come every two minutes, and whenever the player changes something.</summary>
    protected override void OnFrame()
    {
        if (World.EveryFrames(20) && Guild.IsJoinedGuild() && shownMembers != Guild.guildInfo.guildMemerList)
            UpdateInfo();
    }

    void UpdateInfo()
    {
        UserGuildInfo guild = Guild.guildInfo;
        shownMembers = guild.guildMemerList;
        header.ShowOwnGuild();
        yard.Show(Guild.GetGuildMemberList(), guild.guildMasterNo, guild.eliteSquad);
        message.Text = guild.guildMessage;
    }

    void Open(eMessageBoxType window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window);
    }
}
