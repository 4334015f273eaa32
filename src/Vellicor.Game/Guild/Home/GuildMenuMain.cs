namespace Vellicor.Game;

/// <summary>The main tab of the guild's home: a yard in which the members' heroes stand, the master's message, and the guild's chat.</summary>
public sealed class GuildMenuMain : Component, iGuildMenu, iWindowListener
{
    const float ButtonSize = 64f, Gap = 8f;

    /// <summary>Frames between two checks whether the list of members has changed.</summary>
    const int CheckInterval = 20;

    readonly GuildRefreshLimiter refreshLimiter = new(visitsPerRequest: 5);
    GuildHeader header = null!;    // assigned by Build
    GuildYard yard = null!;
    GuildMessage message = null!;
    GuildChatPanel chat = null!;

    /// <summary>The members whom the tab shows. Newer data from the server come as a new array, and then the tab is updated.</summary>
    GuildUserInfo[]? shownMembers;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [GuildMenu(eGuildMenu.Main)]
    static SceneObject Build()
    {
        const float messageInset = 40f;

        Rect area = WorldMapGuild.TabArea;
        var root = new SceneObject(nameof(GuildMenuMain));
        GuildMenuMain menu = root.AddComponent<GuildMenuMain>();
        menu.yard = GuildYard.Build(root, area.X, area.Y);
        menu.BuildTopRow(area);

        float messageY = area.Y + GuildHeader.Height + 2f;
        menu.message = GuildMessage.Build(root, area.X + messageInset, messageY, area.Width - 2f * messageInset);

        float chatY = area.Y + GuildYard.Height + Gap;
        menu.chat = GuildChatPanel.Build(root, area with { Y = chatY, Height = area.Bottom - chatY });
        return root;
    }

    /// <summary>Builds the guild's header with three buttons right of it.</summary>
    void BuildTopRow(Rect area)
    {
        (string Icon, Action OnClicked)[] buttons = [("hero", OnClick_ChangeHero), ("book", OnClick_GuildNews), ("search", OnClick_ShowGuildList)];
        float buttonsWidth = buttons.Length * (Gap + ButtonSize);
        header = GuildHeader.Build(Object, area with { Width = area.Width - buttonsWidth });

        float buttonX = area.Right - buttonsWidth + Gap;
        foreach (var (icon, onClicked) in buttons)
        {
            Kit.SquareButton(Object, new Rect(buttonX, area.Y + 2f, ButtonSize, ButtonSize), icon, onClicked, "button secondary");
            buttonX += ButtonSize + Gap;
        }
    }

    public void Show()
    {
        ShowGuild();
        chat.Show();
        if (!refreshLimiter.TryAcquire())
            return;
        Guild.RequestGuildInfo(needToForceUpdate: false);
        GuildChatManager.Instance.RequestNewMessages();
    }

    public void OnClick_ChangeHero() => Open(eWindowType.ChangeRepresentationHero);
    public void OnClick_GuildNews() => Open(eWindowType.GuildNews);
    public void OnClick_ShowGuildList() => Open(eWindowType.GuildList);

    /// <summary>Called when a window is closed. If the player has chosen another hero to represent him, the guild's home shows the new hero.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.ChangeRepresentationHero)
            ShowGuild();
    }

    protected override void OnFrame()
    {
        if (!World.EveryFrames(CheckInterval) || !Guild.IsJoinedGuild())
            return;
        bool haveMembersChanged = shownMembers != Guild.guildInfo.guildMemerList;
        if (haveMembersChanged)
            ShowGuild();
    }

    void ShowGuild()
    {
        UserGuildInfo guild = Guild.guildInfo;
        shownMembers = guild.guildMemerList;
        header.ShowOwnGuild();
        yard.Show(Guild.GetGuildMemberList(), guild.guildMasterNo, guild.eliteSquad);
        message.Text = guild.guildMessage;
    }

    void Open(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window);
    }
}
