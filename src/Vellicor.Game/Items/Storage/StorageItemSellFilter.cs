namespace Vellicor.Game;

/// <summary>Which goods of the storage are offered for taking apart: by kind and by grade.</summary>
public sealed class StorageItemSellFilter : Component, iShow
{
    const int Kinds = 4;

    static readonly string[] names = ["나무", "꽃", "광석", "포션", .. Util.QualityNames];

    readonly OptionSwitch[] optionToggle = new OptionSwitch[names.Length];

    [Window(eMessageBoxType.StorageItemSellFilter)]
    public static SceneObject Build() => Kit.Window<StorageItemSellFilter>("아이템 분해 필터 설정", (window, body) =>
    {
        Kit.Text(body.Object, body.Take(28f), "아이템 종류", Look.ValueName);
        OptionSwitch.BuildPairs(body, names[..Kinds]).CopyTo(window.optionToggle, 0);
        Kit.Text(body.Object, body.Take(28f), "아이템 품질", Look.ValueName);
        OptionSwitch.BuildPairs(body, names[Kinds..]).CopyTo(window.optionToggle, Kinds);
        body.MainButton("적용", window.OnClick_Save, window.MarkWay);
    }, WindowSize.Medium);

    public void Show()
    {
        bool[] options = DataManager.GetStorageItemSellOption();
        for (int i = 0; i < options.Length; i++)
            optionToggle[i].IsOn = options[i];
    }

    /// <summary>From one switch to the next that empties a full storage, and on to the button that applies them.</summary>
    void MarkWay(KitButton save)
    {
        for (int i = 0; i < names.Length; i++)
        {
            int place = i;
            optionToggle[i].MarkWhile(() => NextSwitch == place);
        }
        save.MarkWhile(() => NextSwitch == names.Length);
    }

    /// <summary>After the last switch comes the button; -1 while the storage needs none of them.</summary>
    int NextSwitch
    {
        get
        {
            if (StorageManager.Instance.FindKeptInVain() is not { } kept)
                return -1;
            int kind = StorageManager.GetSellKind(kept), grade = Kinds + (int)kept.itemQuality;
            return !optionToggle[kind].IsOn ? kind : !optionToggle[grade].IsOn ? grade : names.Length;
        }
    }

    void OnClick_Save()
    {
        DataManager.SaveStorageItemSellOption([.. optionToggle.Select(toggle => toggle.IsOn)]);
        MessageBoxManager.Instance.OnClick_Confirm();
    }
}
