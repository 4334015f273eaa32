namespace Vellicor.Game;

/// <summary>
/// The window with the player's filter for the bag: which kinds and qualities of items are offered for dismantling, and dismantled automatically. In the simple
/// mode the qualities apply to all kinds, in the advanced mode each kind has its own.
/// </summary>
public sealed class DismantlingFilter : Component, iShow, iTabControl
{
    const int SimpleMode = 0, AdvancedMode = 1, QualityCount = 4;

    /// <summary>
    /// The key of the setting that remembers which kind of item was selected in the advanced mode. The key of the player's server is put in front of it.
    /// </summary>
    const string SelectedKindKey = "ItemSellFilter";

    static readonly string[] kinds = ["룬", "소켓 보석", "무기", "방어구", "장신구@전체", "재료"];

    OptionSwitch[] kindSwitches = [], qualitySwitches = [];

    TabControl modeTabs = null!;    // assigned by Build
    Label qualityHeading = null!;

    /// <summary>Whether each kind of item is dismantled.</summary>
    bool[] kindOptions = [];

    /// <summary>Whether each quality is dismantled in the simple mode.</summary>
    bool[] simpleQualityOptions = [];

    /// <summary>In the advanced mode: whether items are dismantled, by their kind and then by their quality.</summary>
    bool[][] qualityOptionsByKind = [];

    int mode;

    /// <summary>The kind whose qualities are shown in the advanced mode.</summary>
    int selectedKind;

    /// <summary>An item that nobody needs, but that the saved filter keeps in the full bag. Null if there is none.</summary>
    ItemInfo? uselessItem;

    /// <summary>
    /// Whether each quality is dismantled, as the switches for the qualities show it: in the simple mode for all kinds, in the advanced mode for the selected
    /// kind.
    /// </summary>
    bool[] ShownQualityOptions => mode == SimpleMode ? simpleQualityOptions : qualityOptionsByKind[selectedKind];

    /// <summary>
    /// Whether red dots show the player step by step how to change the filter, so that it also dismantles <see cref="uselessItem"/>. The advanced mode
    /// has no such help.
    /// </summary>
    bool IsPlayerGuided => mode == SimpleMode && uselessItem is not null && KindOfUselessItem >= 0;

    /// <summary>The kind of <see cref="uselessItem"/>, as an index of <see cref="kinds"/>. −1 if the item can't be dismantled.</summary>
    int KindOfUselessItem => InventoryManager.GetDismantlingKind(uselessItem!);

    int QualityOfUselessItem => (int)uselessItem!.itemQuality;

    /// <summary>Whether a red dot leads the player to the switch for the kind of <see cref="uselessItem"/>. He has to switch it on first.</summary>
    bool ShouldSwitchOnKind => IsPlayerGuided && !kindOptions[KindOfUselessItem];

    /// <summary>
    /// Whether a red dot leads the player to the switch for the quality of <see cref="uselessItem"/>. The switch for the item's kind is already on then.
    /// </summary>
    bool ShouldSwitchOnQuality => IsPlayerGuided && kindOptions[KindOfUselessItem] && !simpleQualityOptions[QualityOfUselessItem];

    /// <summary>
    /// Whether a red dot asks the player to save the filter, because he has switched on the kind and the quality of <see cref="uselessItem"/>.
    /// </summary>
    bool ShouldSaveFilter => IsPlayerGuided && kindOptions[KindOfUselessItem] && simpleQualityOptions[QualityOfUselessItem];

    [Window(eWindowType.DismantlingFilter)]
    public static SceneObject Build() => Kit.Window<DismantlingFilter>("아이템 분해 필터 설정", (window, body) => window.Build(body), WindowSize.Medium);

    void Build(Body body)
    {
        modeTabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "간단 설정 사용", "고급 설정 사용");
        modeTabs.Init(this, tabControlIndex: 0);
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "아이템 종류", Theme.ValueName);
        kindSwitches = OptionSwitch.BuildPairs(body, kinds, (kind, isOn) => kindOptions[kind] = isOn);
        qualityHeading = Kit.Label(body.Object, body.ReserveBox(28f), "", Theme.ValueName);
        qualitySwitches = OptionSwitch.BuildPairs(body, Util.QualityNames, (quality, isOn) => ShownQualityOptions[quality] = isOn);
        body.AddSpace(8f);
        Kit.Button(body.Object, body.ReserveBox(64f), "분해 제외 아이템 설정", OnClick_ExcludeItemSetting);
        KitButton saveButton = body.MainButton("적용", OnClick_Save);
        saveButton.MarkWhile(() => ShouldSaveFilter);
        AddMarks();
    }

    /// <summary>
    /// Adds a red dot to each switch. It is only visible on the switch that the player should touch next, so that the filter also dismantles
    /// <see cref="uselessItem"/>.
    /// </summary>
    void AddMarks()
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            int kind = i;
            OptionSwitch kindSwitch = kindSwitches[i];
            kindSwitch.MarkWhile(() => ShouldSwitchOnKind && kind == KindOfUselessItem);
        }
        for (int i = 0; i < QualityCount; i++)
        {
            int quality = i;
            OptionSwitch qualitySwitch = qualitySwitches[i];
            qualitySwitch.MarkWhile(() => ShouldSwitchOnQuality && quality == QualityOfUselessItem);
        }
    }

    /// <summary>What the player's filter chooses: "Weapon, Armor (C, B)". Empty if it chooses nothing.</summary>
    public static string Describe()
    {
        IEnumerable<string> groupsWithSameQualities = InventoryManager.GetDismantledQualities()
            .Select((isDismantled, kind) => (Kind: Locale.Text(kinds[kind]), Qualities: GetChosenQualities(isDismantled)))
            .Where(choice => choice.Qualities.Length > 0)
            .GroupBy(choice => Phrase.List(choice.Qualities), choice => choice.Kind)
            .Select(group => Phrase.WithNote(Phrase.List(group), group.Key));
        return string.Join(' ', groupsWithSameQualities);
    }

    static string[] GetChosenQualities(bool[] isDismantled) =>
        [.. Enum.GetValues<eItemQuality>().Take(QualityCount).Where(quality => isDismantled[(int)quality]).Select(quality => quality.ToString())];

    public void Show()
    {
        uselessItem = InventoryManager.Instance.FindItemToAddToFilter();
        LoadOptions();
        int savedMode = Util.UsesSimpleDismantlingFilter() ? SimpleMode : AdvancedMode;
        modeTabs.OpenTab(savedMode);
    }

    /// <summary>Reads the saved options. They only change when the player saves the window's choices.</summary>
    void LoadOptions()
    {
        kindOptions = DataManager.GetDismantledKinds();
        simpleQualityOptions = DataManager.GetDismantledQualities();
        qualityOptionsByKind = DataManager.GetDismantledQualitiesByKind();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        mode = tabIndex;
        int lastKind = World.Settings.GetInt(Util.GetServerKey() + SelectedKindKey);
        SelectKind(mode == SimpleMode ? 0 : lastKind);
    }

    public void OnClick_Save()
    {
        DataManager.SaveDismantlingMode(mode);
        DataManager.SaveDismantledKinds(kindOptions);
        if (mode == SimpleMode)
            DataManager.SaveDismantledQualities(simpleQualityOptions);
        else
            DataManager.SaveDismantledQualitiesByKind(qualityOptionsByKind);
        WindowManager.Instance.OnClick_Confirm();
    }

    /// <summary>
    /// Updates all switches. In the advanced mode, also selects the kind of item whose qualities are shown. The player selects it by touching the kind's name.
    /// </summary>
    void SelectKind(int kind)
    {
        selectedKind = Math.Clamp(kind, 0, kinds.Length - 1);
        if (mode == AdvancedMode)
            World.Settings.SetInt(Util.GetServerKey() + SelectedKindKey, selectedKind);
        UpdateKindSwitches();
        UpdateQualitySwitches();
    }

    void UpdateKindSwitches()
    {
        bool canSelectKind = mode == AdvancedMode;
        for (int i = 0; i < kinds.Length; i++)
        {
            int kind = i;
            OptionSwitch kindSwitch = kindSwitches[kind];
            kindSwitch.IsOn = kindOptions[kind];
            kindSwitch.IsChosen = canSelectKind && kind == selectedKind;
            kindSwitch.NameClicked = canSelectKind ? () => ShowQualitiesOfKind(kind) : null;
        }
    }

    void UpdateQualitySwitches()
    {
        for (int i = 0; i < QualityCount; i++)
            qualitySwitches[i].IsOn = ShownQualityOptions[i];

        string heading = Locale.Text("아이템 품질");
        if (mode == AdvancedMode)
            heading = Phrase.WithNote(heading, Locale.Text(kinds[selectedKind]));
        qualityHeading.Text = heading;
    }

    void ShowQualitiesOfKind(int kind)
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
