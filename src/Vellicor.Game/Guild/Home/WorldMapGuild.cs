using System.Reflection;

namespace Vellicor.Game;

/// <summary>
/// The guild's home, which is shown in place of the world map. It consists of tabs, which are found by their <see cref="GuildMenuAttribute"/>.
/// </summary>
public sealed class WorldMapGuild : SingletonComponent<WorldMapGuild>, iTabControl
{
    const float Left = 10f, Width = 700f, TabsTop = 580f, MapButtonSize = 56f, Gap = 8f;

    /// <summary>Frames between two checks whether the player is still in the guild.</summary>
    const int CheckInterval = 20;

    /// <summary>The area for the content of a tab, in units of the canvas.</summary>
    public static readonly Rect TabArea = new(Left, 644f, Width, 528f);

    /// <summary>The names of the tabs in the order of <see cref="eGuildMenu"/>.</summary>
    static readonly string[] captions = ["메인", "정보", "연구", "길드전"];

    /// <summary>The contents of the tabs in the order of <see cref="eGuildMenu"/>. They are built when the player enters the home.</summary>
    readonly TabContent?[] tabContents = new TabContent?[captions.Length];

    TabControl? tabs;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>Whether this screen, the home of the player's guild, is shown in place of the world map.</summary>
    public bool IsShown() => tabs is not null && Object.IsActive && WorldMap.Instance.guildView.IsActive;

    /// <summary>Whether the player sees the main tab with the guild's chat. It is hidden while the large chat is open.</summary>
    public bool IsMainTabShown() => IsShown() && tabs?.GetActiveIndex() == (int)eGuildMenu.Main && !ChatManager.Instance.IsShown();

    /// <summary>The name of a tab, as the player reads it.</summary>
    public static string GetTabName(eGuildMenu tab) => Locale.Text(captions[(int)tab]);

    /// <summary>Leads from any screen to a tab of the guild's home. Returns whether that was possible.</summary>
    internal static bool TryOpenFromAnywhere(eGuildMenu tab)
    {
        MainMenu.Instance.ShowMenu(eMainMenu.WorldMap, reload: false);

        bool canEnterGuildFromRegion = WorldMap.Instance.CurrentRegion != eMapRegion.Island;
        if (!canEnterGuildFromRegion)
            WorldMap.Instance.ShowRegion(eMapRegion.Forest);
        WorldMap.Instance.EnterGuild((int)tab);
        return Instance.IsShown();
    }

    public void Show(int tabIndex)
    {
        if (tabs is null)
            BuildHome();
        tabs!.OpenTab(tabIndex);
    }

    public void Hide() => WorldMap.Instance.ReturnToRegions();

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i]?.Root.SetActive(i == tabIndex);
        tabContents[tabIndex]?.Menu.Show();
    }

    [BackKey(eBackKeyOrder.GuildArea)]
    static bool HideByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShown(), Instance.Hide);

    /// <summary>
    /// Leads back to the world map when the player has left the guild or was expelled from it. While a window is open, this waits until it is closed.
    /// </summary>
    protected override void OnFrame()
    {
        if (!World.EveryFrames(CheckInterval) || !IsShown() || WindowManager.Instance.IsAnyWindowOpen())
            return;
        if (!Guild.IsJoinedGuild())
            Hide();
    }

    void BuildHome()
    {
        Object.SetParent(WorldMap.Instance.guildView, keepPosition: false);
        var homeArea = new Rect(0f, 568f, Canvas.Width, 612f);
        Kit.NineSlice(Object, homeArea, "content frame");

        tabs = Kit.Tabs(Object, new Rect(Left, TabsTop, Width - MapButtonSize - Gap, 0f), captions);
        tabs.Init(this, tabControlIndex: 0);
        tabs.MarkWhile((int)eGuildMenu.Info, () => Guild.HasApplicants);
        tabs.MarkWhile((int)eGuildMenu.Research, () => Guild.CanStartResearch || Guild.ResearchToRaise is not null);
        var mapButtonBox = new Rect(Left + Width - MapButtonSize, TabsTop - 2f, MapButtonSize, MapButtonSize);
        Kit.SquareButton(Object, mapButtonBox, "map", OnClick_Map, "button secondary");

        foreach (RegisteredMethod<GuildMenuAttribute> buildMethod in World.Registry.GetMethods<GuildMenuAttribute>())
            tabContents[(int)buildMethod.Attribute.Tab] = BuildTab(buildMethod.Method);
    }

    /// <summary>Builds the content of a tab with the method that is marked for it with a <see cref="GuildMenuAttribute"/>.</summary>
    TabContent BuildTab(MethodInfo buildMethod)
    {
        SceneObject root = buildMethod.BuildObjectOrGetSingleton();
        root.SetParent(Object, keepPosition: false);
        root.SetActive(false);
        return new TabContent(root, root.GetComponent<iGuildMenu>()!);
    }

    void OnClick_Map()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }

    sealed record TabContent(SceneObject Root, iGuildMenu Menu);
}
