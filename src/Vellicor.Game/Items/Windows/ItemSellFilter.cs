namespace Vellicor.Game;

/// <summary>
/// The window with the player's filter for the bag: which kinds and grades of items are offered for dismantling, and dismantled automatically. In the simple mode
/// the grades apply to all kinds, in the advanced mode each kind has its own.
/// </summary>
public sealed class ItemSellFilter : Component, iShow, iTabControl
{
    const int SimpleMode = 0, AdvancedMode = 1, GradeCount = 4;

    /// <summary>
    /// The key of the setting that remembers which kind of item was selected in the advanced mode. The key of the player's server is put in front of it.
    /// </summary>
    const string LastKindKey = "ItemSellFilter";

    static readonly string[] kinds = ["룬", "소켓 보석", "무기", "방어구", "장신구@전체", "재료"];

    OptionSwitch[] kindSwitches = [], gradeSwitches = [];

    TabControl modeTabs = null!;    // assigned by Build
    Label itemQualityLabel = null!;

    /// <summary>Whether each kind of item is dismantled.</summary>
    bool[] options = [];

    /// <summary>Whether each grade is dismantled in the simple mode.</summary>
    bool[] simpleQualityOptions = [];

    /// <summary>In the advanced mode: whether items are dismantled, by their kind and then by their grade.</summary>
    bool[][] qualityOptions = [];

    int mode;

    /// <summary>The kind whose grades are shown in the advanced mode.</summary>
    int selectedKind;

    /// <summary>An item that fills the bag although nobody needs it. Marks lead to the options that would dismantle it. Null if there is none.</summary>
    ItemInfo? itemToAddToFilter;

    /// <summary>
    /// Whether each grade is dismantled, as the switches for the grades show it: in the simple mode for all kinds, in the advanced mode for the selected
    /// kind.
    /// </summary>
    bool[] ShownQualities => mode == SimpleMode ? simpleQualityOptions : qualityOptions[selectedKind];

    /// <summary>
    /// The kind of an item that fills the bag although nobody needs it. -1 if there is no such item, or in the advanced mode, where no marks lead the player to
    /// a switch.
    /// </summary>
    int KindToAdd => mode == SimpleMode && itemToAddToFilter is not null ? InventoryManager.GetSellKind(itemToAddToFilter) : -1;

    /// <summary>The grade of an item that fills the bag although nobody needs it. Only valid while <see cref="KindToAdd"/> isn't -1.</summary>
    int GradeToAdd => (int)(itemToAddToFilter?.itemQuality ?? eItemQuality.C);

    /// <summary>
    /// Whether a mark (a red dot) leads the player to the switch for a kind of item. This is the first of three steps after which the filter dismantles an item
    /// that nobody needs.
    /// </summary>
    bool ShouldSwitchOnKind => KindToAdd >= 0 && !options[KindToAdd];

    /// <summary>
    /// Whether a mark (a red dot) leads the player to the switch for a grade of items. This is the second of three steps after which the filter dismantles an
    /// item that nobody needs.
    /// </summary>
    bool ShouldSwitchOnGrade => KindToAdd >= 0 && !ShouldSwitchOnKind && !simpleQualityOptions[GradeToAdd];

    /// <summary>
    /// Whether a mark (a red dot) leads the player to the button that saves the filter. This is the last of three steps after which the filter dismantles an
    /// item that nobody needs.
    /// </summary>
    bool ShouldSaveFilter => KindToAdd >= 0 && !ShouldSwitchOnKind && !ShouldSwitchOnGrade;

    [Window(eWindowType.ItemSellFilter)]
    public static SceneObject Build() => Kit.Window<ItemSellFilter>("아이템 분해 필터 설정", (window, body) => window.Build(body), WindowSize.Medium);

    void Build(Body body)
    {
        modeTabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "간단 설정 사용", "고급 설정 사용");
        modeTabs.Init(this, 0);
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "아이템 종류", Theme.ValueName);
        kindSwitches = OptionSwitch.BuildPairs(body, kinds, (kind, isOn) => options[kind] = isOn);
        itemQualityLabel = Kit.Label(body.Object, body.ReserveBox(28f), "", Theme.ValueName);
        gradeSwitches = OptionSwitch.BuildPairs(body, Util.QualityNames, (grade, isOn) => ShownQualities[grade] = isOn);
        body.AddSpace(8f);
        Kit.Button(body.Object, body.ReserveBox(64f), "판매 제외 아이템 설정", OnClick_ExcludeItemSetting);
        body.MainButton("적용", OnClick_Save, button => button.MarkWhile(() => ShouldSaveFilter));
        AddMarks();
    }

    /// <summary>
    /// Gives the switches for kinds and grades their marks. A mark is a red dot on the switch that the player should touch next, so that the filter dismantles
    /// an item that nobody needs.
    /// </summary>
    void AddMarks()
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            int kind = i;
            OptionSwitch kindSwitch = kindSwitches[i];
            kindSwitch.MarkWhile(() => ShouldSwitchOnKind && kind == KindToAdd);
        }
        for (int i = 0; i < GradeCount; i++)
        {
            int grade = i;
            OptionSwitch gradeSwitch = gradeSwitches[i];
            gradeSwitch.MarkWhile(() => ShouldSwitchOnGrade && grade == GradeToAdd);
        }
    }

    public void Show()
    {
        itemToAddToFilter = InventoryManager.Instance.FindItemToAddToFilter();
        LoadOptions();
        int savedMode = Util.UsesSimpleItemSellSettings() ? SimpleMode : AdvancedMode;
        modeTabs.SetActiveTab(savedMode, setActive: true, fireChangedTabEvent: true);
    }

    /// <summary>Reads the saved options. They only change when the player saves the window's choices.</summary>
    void LoadOptions()
    {
        options = DataManager.GetItemSellOption();
        simpleQualityOptions = DataManager.GetItemSellSimpleQualityOption();
        qualityOptions = DataManager.GetItemSellQualityOption();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        mode = tabIndex;
        int lastKind = World.Settings.GetInt(Util.GetServerKey() + LastKindKey);
        SelectKind(mode == SimpleMode ? 0 : lastKind);
    }

    public void OnClick_Save()
    {
        DataManager.SaveItemSellMode(mode);
        DataManager.SaveItemSellOption(options);
        if (mode == SimpleMode)
            DataManager.SaveItemSellSimpleQualityOption(simpleQualityOptions);
        else
            DataManager.SaveItemSellQualityOption(qualityOptions);
        WindowManager.Instance.OnClick_Confirm();
    }

    /// <summary>
    /// Updates all switches. In the advanced mode, also selects the kind of item whose grades are shown. The player selects it by touching the kind's name.
    /// </summary>
    void SelectKind(int kind)
    {
        selectedKind = Math.Clamp(kind, 0, kinds.Length - 1);
        if (mode == AdvancedMode)
            World.Settings.SetInt(Util.GetServerKey() + LastKindKey, selectedKind);
        UpdateKindSwitches();
        UpdateGradeSwitches();
    }

    void UpdateKindSwitches()
    {
        bool canSelectKind = mode == AdvancedMode;
        for (int i = 0; i < kinds.Length; i++)
        {
            int kind = i;
            OptionSwitch kindSwitch = kindSwitches[kind];
            kindSwitch.IsOn = options[kind];
            kindSwitch.IsChosen = canSelectKind && kind == selectedKind;
            kindSwitch.NameClicked = canSelectKind ? () => ShowGradesOfKind(kind) : null;
        }
    }

    void UpdateGradeSwitches()
    {
        for (int i = 0; i < GradeCount; i++)
            gradeSwitches[i].IsOn = ShownQualities[i];

        string heading = Locale.Text("아이템 품질");
        if (mode == AdvancedMode)
            heading = Phrase.WithNote(heading, Locale.Text(kinds[selectedKind]));
        itemQualityLabel.Text = heading;
    }

    void ShowGradesOfKind(int kind)
    {
        SoundManager.PlayButtonClick();
        SelectKind(kind);
    }

    void OnClick_ExcludeItemSetting()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.ExcludeItemSetting);
    }
}
