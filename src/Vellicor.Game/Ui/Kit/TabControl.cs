namespace Vellicor.Game;

/// <summary>A window or page with tabs.</summary>
public interface iTabControl
{
    /// <summary>Called when another tab was chosen, before the tabs change their look.</summary>
    /// <param name="tabControlIndex">The number that was passed to <see cref="TabControl.Init"/>.</param>
    void OnChangedTab(int tabControlIndex, int tabIndex);
}

/// <summary>Tabs side by side, one of which is active.</summary>
public sealed class TabControl : Component
{
    public const float Height = 56f;

    const float Gap = 6f, LineHeight = 3f;

    readonly List<Tab> tabs = [];
    iTabControl? caller;
    int tabControlIndex;

    /// <summary>Distance from the left edge of a tab to the left edge of the next one.</summary>
    float pitch;

    /// <summary>
    /// Called with the index of a touched tab, also if the tab is disabled. Returns whether the tab can be opened. If not, the method must tell the player why.
    /// </summary>
    public Func<int, bool>? CanEnter { get; set; }

    /// <param name="tabControlIndex">Tells several tab controls of one caller apart.</param>
    public void Init(iTabControl caller, int tabControlIndex)
    {
        this.caller = caller;
        this.tabControlIndex = tabControlIndex;
        DeactivateAllTabs();
    }

    public void SetCaption(int tabIndex, string text) => tabs[tabIndex].Caption.Text = text;

    /// <summary>Adds the icon of an asset to the left of a tab's caption.</summary>
    public void AddIcon(int tabIndex, eAssetType asset)
    {
        const float size = 26f, left = 8f, distanceAboveMiddle = 2f;
        const float top = (Height - size) / 2f - distanceAboveMiddle;
        Tab tab = tabs[tabIndex];
        Kit.Icon(tab.Object, new Rect(left, top, size, size), Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
        KeepLeftPartFree(tab.Caption, freeWidth: size);
        EqualizeCaptions();
    }

    /// <summary>Makes a label narrower, to leave room on its left.</summary>
    static void KeepLeftPartFree(Label label, float freeWidth)
    {
        label.Object.X += freeWidth;
        label.Width -= freeWidth;
    }

    /// <summary>Shows a red dot on a tab for as long as something useful can be done there. The active tab and disabled tabs have none.</summary>
    /// <param name="isUseful">Called a few times a second. It must be quick and change nothing.</param>
    public void MarkWhile(int tabIndex, Func<bool> isUseful) => tabs[tabIndex].MarkWhile(isUseful);

    public void SetEnabled(int tabIndex, bool isEnabled) => tabs[tabIndex].SetEnabled(isEnabled, isClickableWhenDisabled: CanEnter is not null);

    /// <summary>Hides all tabs but one, which moves to the left end.</summary>
    /// <param name="onlyTab">Null to show all tabs again.</param>
    public void ShowAllTabsOrOnly(int? onlyTab)
    {
        bool showsAllTabs = onlyTab is null;
        for (int i = 0; i < tabs.Count; i++)
        {
            bool isOnlyTab = i == onlyTab;
            tabs[i].Object.SetActive(showsAllTabs || isOnlyTab);
            tabs[i].Object.X = isOnlyTab ? 0f : i * pitch;
        }
    }

    /// <summary>Returns the object of a tab, so that arrows can point at it.</summary>
    public SceneObject GetTabObject(int tabIndex) => tabs[tabIndex].Object;

    /// <param name="setActive">False to have no active tab.</param>
    /// <param name="fireChangedTabEvent">Whether to call <see cref="iTabControl.OnChangedTab"/>.</param>
    public void SetActiveTab(int tabIndex, bool setActive, bool fireChangedTabEvent)
    {
        if (fireChangedTabEvent)
            caller?.OnChangedTab(tabControlIndex, tabIndex);
        for (int i = 0; i < tabs.Count; i++)
            tabs[i].SetActive(setActive && i == tabIndex);
    }

    public void DeactivateAllTabs() => SetActiveTab(-1, setActive: false, fireChangedTabEvent: false);

    /// <summary>Index of the active tab; −1 when none is active.</summary>
    public int GetActiveIndex() => tabs.FindIndex(tab => tab.IsActive);

    internal static TabControl Build(SceneObject parent, Rect box, string[] captions)
    {
        Panel panel = Kit.Panel(parent, "tabs", box with { Height = Height });
        TabControl tabControl = panel.Object.AddComponent<TabControl>();
        float tabWidth = (box.Width - (captions.Length - 1) * Gap) / captions.Length;
        tabControl.pitch = tabWidth + Gap;
        for (int i = 0; i < captions.Length; i++)
        {
            int index = i;
            var tabBox = new Rect(i * tabControl.pitch, 0f, tabWidth, Height);
            tabControl.tabs.Add(Tab.Build(panel.Object, tabBox, captions[i], () => tabControl.OnClick_Tab(index)));
        }
        tabControl.EqualizeCaptions();
        const float lineTop = Height - 2f;
        Kit.NineSlice(panel.Object, new Rect(0f, lineTop, box.Width, LineHeight), "tab line");
        return tabControl;
    }

    void EqualizeCaptions() => Kit.EqualizeSizes(tabs.Select(tab => tab.Caption));

    void OnClick_Tab(int index)
    {
        if (tabs[index].IsActive)
            return;
        SoundManager.PlayButtonClick();
        bool mayOpen = CanEnter is null || CanEnter(index);
        if (mayOpen)
            OpenTab(index);
    }

    public void OpenTab(int tabIndex) => SetActiveTab(tabIndex, setActive: true, fireChangedTabEvent: true);

    sealed class Tab : Component
    {
        /// <summary>Distance by which an inactive tab lies lower than the active one.</summary>
        const float InactiveOffset = 5f;

        const float CaptionOutline = 3f;

        /// <summary>Darkens the background of a disabled tab, so that its dim caption can be read.</summary>
        static readonly Color disabledTint = Util.ToColor(170, 170, 170);

        Button button = null!;    // assigned by Build
        Sprite background = null!;

        public Label Caption { get; private set; } = null!;
        public bool IsActive { get; private set; }

        public static Tab Build(SceneObject parent, Rect box, string caption, Action onClicked)
        {
            Panel panel = Kit.Panel(parent, "tab", box);
            Button button = panel.Object.AddComponent<Button>();
            button.Clicked = onClicked;
            button.AcceptsRapidClicks = true;
            Tab tab = panel.Object.AddComponent<Tab>();
            tab.button = button;
            tab.background = Kit.NineSlice(panel.Object, panel.Box, "tab");
            const float sideMargin = 8f, topMargin = 5f, bottomMargin = 9f;
            var captionBox = new Rect(sideMargin, topMargin, box.Width - 2f * sideMargin, box.Height - (topMargin + bottomMargin));
            tab.Caption = Kit.TranslatedLabel(panel.Object, captionBox, caption, Theme.TabCaption with { Size = 21f, Outline = CaptionOutline }, TextAlign.Centre);
            tab.SetActive(active: false);
            return tab;
        }

        public void MarkWhile(Func<bool> isUseful) => Mark.Add(Object, background.Width, () => !IsActive && button.IsEnabled && isUseful());

        public void SetActive(bool active)
        {
            IsActive = active;
            background.SpriteName = active ? "tab current" : "tab";
            background.Object.Y = active ? 0f : InactiveOffset;
            background.Height = active ? Height : Height - InactiveOffset;
            RefreshColor();
        }

        public void SetEnabled(bool isEnabled, bool isClickableWhenDisabled)
        {
            button.IsEnabled = isEnabled;
            button.IsClickableWhenDisabled = isClickableWhenDisabled;
            RefreshColor();
        }

        void RefreshColor()
        {
            bool isEnabled = button.IsEnabled;
            background.Color = isEnabled ? Color.White : disabledTint;
            // Thin letters, such as the Thai ones, would get lost between dark outlines if they were dim.
            Caption.Style = isEnabled
                ? Caption.Style with { Color = IsActive ? Theme.Gold : Theme.Caption, Outline = CaptionOutline }
                : Caption.Style with { Color = Theme.Disabled, Outline = 0f };
        }
    }
}

public static partial class Kit
{
    /// <param name="captions">The Korean texts, which the method translates.</param>
    public static TabControl Tabs(SceneObject parent, Rect box, params string[] captions) => TabControl.Build(parent, box, captions);
}
