using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>
/// Which items are offered for dismantling, and taken apart by themselves: by kind and by grade. The grades hold for all kinds,
/// or for each kind by itself.
/// </summary>
public sealed class ItemSellFilter : Component, iShow, iTabControl
{
    const int Simple = 0, Advanced = 1, Grades = 4;

    static readonly string[] kinds = ["룬", "소켓 보석", "무기", "방어구", "장신구@전체", "재료"];

    readonly OptionSwitch[] optionToggle = new OptionSwitch[kinds.Length], optionQualityToggle = new OptionSwitch[Grades];
    TabControl settings = null!;    // bound by Build
    Label itemQualityLabel = null!;
    bool[] options = [], simpleQualityOptions = [];
    bool[][] qualityOptions = [];
    int mode, selectItemTypeIndex;
    ItemInfo? itemForFilter;

    [Window(Kind.ItemSellFilter)]
    public static SceneObject Build() => Kit.Window<ItemSellFilter>("아이템 분해 필터 설정", (window, body) =>
    {
        window.settings = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "간단 설정 사용", "고급 설정 사용");
        window.settings.Init(window, 0);
        Kit.TranslatedLabel(body.Object, body.TakeHeight(28f), "아이템 종류", Theme.ValueName);
        OptionSwitch.BuildPairs(body, kinds, (kind, isOn) => window.options[kind] = isOn).CopyTo(window.optionToggle, 0);
        window.itemQualityLabel = Kit.Label(body.Object, body.TakeHeight(28f), "", Theme.ValueName);
        OptionSwitch.BuildPairs(body, Util.QualityNames, (grade, isOn) => window.ShownQualities[grade] = isOn).CopyTo(window.optionQualityToggle, 0);
        body.AddSpace(8f);
        Kit.Button(body.Object, body.TakeHeight(64f), "판매 제외 아이템 설정", window.OnClick_ExcludeItemSetting);
        body.MainButton("적용", window.OnClick_Save, button =>
            button.MarkWhile(() => window.IsKindChosen && window.simpleQualityOptions[window.MarkedGrade]));
        window.MarkSwitches();
    }, WindowSize.Medium);

    public void Show()
    {
        itemForFilter = InventoryManager.Instance.FindItemForFilter();
        options = DataManager.GetItemSellOption();
        simpleQualityOptions = DataManager.GetItemSellSimpleQualityOption();
        qualityOptions = DataManager.GetItemSellQualityOption();
        settings.SetActiveTab(Util.IsUseSimpleItemSellSettings() ? Simple : Advanced, setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        mode = tabIndex;
        SetSelectedItemType(mode == Simple ? 0 : World.Settings.GetInt(Util.GetServerKey() + "ItemSellFilter"));
    }

    public void OnClick_Save()
    {
        DataManager.SaveItemSellMode(mode);
        DataManager.SaveItemSellOption(options);
        if (mode == Simple)
            DataManager.SaveItemSellSimpleQualityOption(simpleQualityOptions);
        else
            DataManager.SaveItemSellQualityOption(qualityOptions);
        MessageBoxManager.Instance.OnClick_Confirm();
    }

    bool[] ShownQualities => mode == Simple ? simpleQualityOptions : qualityOptions[selectItemTypeIndex];

    /// <summary>With advanced settings, a touch on a kind's name shows its grades.</summary>
    void SetSelectedItemType(int kind)
    {
        selectItemTypeIndex = Math.Clamp(kind, 0, kinds.Length - 1);
        bool isAdvanced = mode == Advanced;
        if (isAdvanced)
            World.Settings.SetInt(Util.GetServerKey() + "ItemSellFilter", selectItemTypeIndex);
        for (int i = 0; i < kinds.Length; i++)
        {
            int touched = i;
            optionToggle[i].IsOn = options[i];
            optionToggle[i].IsChosen = isAdvanced && i == selectItemTypeIndex;
            optionToggle[i].NameClicked = isAdvanced ? () => OnClick_Option(touched) : null;
        }
        for (int i = 0; i < Grades; i++)
            optionQualityToggle[i].IsOn = ShownQualities[i];
        string caption = Locale.Text("아이템 품질");
        itemQualityLabel.Text = isAdvanced ? Phrase.WithNote(caption, Locale.Text(kinds[selectItemTypeIndex])) : caption;
    }

    /// <summary>From one switch to the next that empties a full bag, and on to the button that applies them.</summary>
    void MarkSwitches()
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            int kind = i;
            optionToggle[i].MarkWhile(() => kind == MarkedKind && !options[kind]);
        }
        for (int i = 0; i < Grades; i++)
        {
            int grade = i;
            optionQualityToggle[i].MarkWhile(() => IsKindChosen && grade == MarkedGrade && !simpleQualityOptions[grade]);
        }
    }

    int MarkedKind => mode == Simple && itemForFilter is not null ? InventoryManager.GetSellKind(itemForFilter) : -1;
    int MarkedGrade => (int)(itemForFilter?.itemQuality ?? 0);
    bool IsKindChosen => MarkedKind >= 0 && options[MarkedKind];

    void OnClick_Option(int kind)
    {
        SoundManager.PlayButtonClick();
        SetSelectedItemType(kind);
    }

    void OnClick_ExcludeItemSetting()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, Kind.ExcludeItemSetting);
    }
}
