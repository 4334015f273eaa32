namespace Vellicor.Game;

/// <summary>Hears of a change of tab, before the tabs change their look.</summary>
public interface iTabControl
{
    void OnChangedTab(int tabControlIndex, int tabIndex);
}

/// <summary>Tabs side by side, one of them current.</summary>
public sealed class TabControl : Component
{
    public const float Height = 56f;
    const float Gap = 6f, Lower = 5f;

    readonly List<TabControlItem> tabItems = [];
    iTabControl? caller;
    int tabControlIndex;
    float pitch;

    /// <summary>Asked before a touched tab becomes the current one, also a dim one; who says no says why.</summary>
    public Func<int, bool>? CanEnter { get; set; }

    public void Init(iTabControl caller, int tabControlIndex)
    {
        (this.caller, this.tabControlIndex) = (caller, tabControlIndex);
        SetDecativeAllTab();
    }

    public void SetLabel(int tabIndex, string text) => tabItems[tabIndex].SetLabel(text);

    /// <summary>What one pays with there, beside the caption.</summary>
    public void SetIcon(int tabIndex, eAssetType asset)
    {
        const float size = 26f, left = 8f;
        Label label = tabItems[tabIndex].Label;
        Kit.Icon(tabItems[tabIndex].Object, new Rect(left, (Height - size) / 2f - 2f, size, size), Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
        label.Object.X += size;
        label.Width -= size;
        Kit.EqualizeSizes(tabItems.Select(tab => tab.Label));
    }

    /// <summary>Calls to a tab for as long as the answer is yes, while the player is elsewhere and can enter it.</summary>
    public void MarkWhile(int tabIndex, Func<bool> isDue) => tabItems[tabIndex].MarkWhile(isDue);

    /// <summary>A tab that can't be entered now.</summary>
    public void SetEnabled(int tabIndex, bool isEnabled) => tabItems[tabIndex].SetEnabled(isEnabled, explainsItself: CanEnter is not null);

    /// <summary>Only this tab is there, in the first place. Null brings all back.</summary>
    public void ShowAlone(int? tabIndex)
    {
        for (int i = 0; i < tabItems.Count; i++)
        {
            tabItems[i].Object.SetActive(tabIndex is null || i == tabIndex);
            tabItems[i].Object.X = i == tabIndex ? 0f : i * pitch;
        }
    }

    /// <summary>For arrows.</summary>
    public SceneObject GetTab(int tabIndex) => tabItems[tabIndex].Object;

    public void SetActiveTab(int tabIndex, bool setActive, bool fireChangedTabEvent)
    {
        if (fireChangedTabEvent)
            caller?.OnChangedTab(tabControlIndex, tabIndex);
        for (int i = 0; i < tabItems.Count; i++)
            tabItems[i].SetActiveTab(setActive && i == tabIndex);
    }

    public void SetDecativeAllTab() => SetActiveTab(-1, setActive: false, fireChangedTabEvent: false);

    /// <summary>The current tab, or −1.</summary>
    public int GetActivedIndex() => tabItems.FindIndex(tab => tab.IsActive());

    internal static TabControl Build(SceneObject parent, Rect box, string[] captions)
    {
        Panel panel = Kit.Panel(parent, "tabs", box with { Height = Height });
        TabControl strip = panel.Object.AddComponent<TabControl>();
        float width = (box.Width - (captions.Length - 1) * Gap) / captions.Length;
        strip.pitch = width + Gap;
        for (int i = 0; i < captions.Length; i++)
        {
            int index = i;
            Panel tab = Kit.Panel(panel.Object, "tab", new Rect(i * strip.pitch, 0f, width, Height));
            Button button = tab.Object.AddComponent<Button>();
            (button.Clicked, button.AcceptsRapidClicks) = (() => strip.OnClick_Tab(index), true);
            TabControlItem item = tab.Object.AddComponent<TabControlItem>();
            item.Bind(button, Kit.NineSlice(tab.Object, new Rect(0f, 0f, width, Height), "tab"),
                Kit.TranslatedLabel(tab.Object, new Rect(8f, 5f, width - 16f, Height - 14f), captions[i],
                    Theme.TabCaption with { Size = 21f, Outline = 3f }, TextAlign.Centre));
            strip.tabItems.Add(item);
        }
        Kit.EqualizeSizes(strip.tabItems.Select(tab => tab.Label));
        Kit.NineSlice(panel.Object, new Rect(0f, Height - 2f, box.Width, 3f), "tab line");
        return strip;
    }

    void OnClick_Tab(int index)
    {
        if (tabItems[index].IsActive())
            return;
        SoundManager.PlayButtonClick();
        if (CanEnter?.Invoke(index) != false)
            SetActiveTab(index, setActive: true, fireChangedTabEvent: true);
    }

    /// <summary>One tab of a strip.</summary>
    sealed class TabControlItem : Component
    {
        Button button = null!;    // bound by Bind
        Sprite frame = null!;
        bool isActive;

        public Label Label { get; private set; } = null!;
        public bool IsActive() => isActive;
        public void SetLabel(string text) => Label.Text = text;
        public void MarkWhile(Func<bool> isDue) => Mark.Add(Object, frame.Width, () => !isActive && button.IsEnabled && isDue());

        public void SetActiveTab(bool active)
        {
            isActive = active;
            frame.SpriteName = active ? "tab current" : "tab";
            frame.Object.Y = active ? 0f : Lower;
            frame.Height = active ? Height : Height - Lower;
            Refresh();
        }

        public void SetEnabled(bool isEnabled, bool explainsItself)
        {
            (button.IsEnabled, button.IsClickableWhenDisabled) = (isEnabled, explainsItself);
            Refresh();
        }

        void Refresh() => Label.Style = Label.Style with { Color = !button.IsEnabled ? Theme.Disabled : isActive ? Theme.Gold : Theme.Caption };

        internal void Bind(Button button, Sprite frame, Label label)
        {
            (this.button, this.frame, Label) = (button, frame, label);
            SetActiveTab(false);
        }
    }
}

public static partial class Kit
{
    public static TabControl Tabs(SceneObject parent, Rect box, params string[] captions) => TabControl.Build(parent, box, captions);
}
