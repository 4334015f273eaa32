namespace Vellicor.Game;

/// <summary>
/// The guild's home, which takes the place of the world map: a strip of tabs that add themselves, see <see cref="GuildMenuAttribute"/>.
/// </summary>
public sealed class WorldMapGuild : SingletonMono<WorldMapGuild>, iTabControl
{
    const float Left = 10f, Width = 700f, Top = 580f, BackSize = 56f, Gap = 8f;

    /// <summary>Where the tabs' contents stand.</summary>
    public static readonly Rect Page = new(Left, 644f, Width, 528f);

    /// <summary>In the order of <see cref="eGuildMenu"/>.</summary>
    static readonly string[] captions = ["메인", "정보", "연구", "길드전"];

    readonly (SceneObject Page, iGuildMenu Menu)?[] pages = new (SceneObject, iGuildMenu)?[captions.Length];
    TabControl? tabs;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>The player stands in the home.</summary>
    public bool IsShow() => tabs is not null && Object.IsActive && WorldMap.Instance.worldMapGuildContainer.IsActive;

    /// <summary>The player sees the tab with the yard and its talk. The chat would lie over it.</summary>
    public bool IsShowGuildMenuMain() => IsShow() && tabs?.GetActivedIndex() == (int)eGuildMenu.Main && !ChatManager.Instance.IsShow();

    public void Show(int tabIndex)
    {
        if (tabs is null)
            BuildHome();
        tabs!.SetActiveTab(tabIndex, setActive: true, fireChangedTabEvent: true);
    }

    /// <summary>Back to the map.</summary>
    public void Hide() => WorldMap.Instance.ReturnWorldMap();

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i]?.Page.SetActive(i == tabIndex);
        pages[tabIndex]?.Menu.Show();
    }

    [BackKey(eBackKeyOrder.GuildArea)]
    static bool HideByBackKey() => BackKeyAttribute.Close(Instance.IsShow(), Instance.Hide);

    /// <summary>Whoever has left the guild, or was sent away, has no home there any more.</summary>
    protected override void OnFrame()
    {
        if (!World.EveryFrames(20) || !IsShow() || MessageBoxManager.Instance.IsActiveMessageBox())
            return;
        if (!Guild.IsJoinedGuild())
            Hide();
    }

    void BuildHome()
    {
        Object.SetParent(WorldMap.Instance.worldMapGuildContainer, keepPosition: false);
        Kit.NineSlice(Object, new Rect(0f, 568f, Canvas.Width, 612f), "content frame");
        tabs = Kit.Tabs(Object, new Rect(Left, Top, Width - BackSize - Gap, 0f), captions);
        tabs.Init(this, 0);
        tabs.MarkWhile((int)eGuildMenu.Research, () => Guild.CanStartResearch);
        Kit.SquareButton(Object, new Rect(Left + Width - BackSize, Top - 2f, BackSize, BackSize), "map", OnClick_Map, "button secondary");
        foreach (RegisteredMethod<GuildMenuAttribute> tab in World.Registry.GetMethods<GuildMenuAttribute>())
        {
            SceneObject page = tab.Method.Build();
            page.SetParent(Object, keepPosition: false);
            page.SetActive(false);
            pages[(int)tab.Attribute.Tab] = (page, page.GetComponent<iGuildMenu>()!);
        }
    }

    void OnClick_Map()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }
}
