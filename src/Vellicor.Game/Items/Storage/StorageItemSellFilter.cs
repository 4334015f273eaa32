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
        Kit.TranslatedLabel(body.Object, body.TakeHeight(28f), "아이템 종류", Theme.ValueName);
        OptionSwitch.BuildPairs(body, names[..Kinds]).CopyTo(window.optionToggle, 0);
        Kit.TranslatedLabel(body.Object, body.TakeHeight(28f), "아이템 품질", Theme.ValueName);
        OptionSwitch.BuildPairs(body, names[Kinds..]).CopyTo(window.optionToggle, Kinds);
        body.MainButton("적용", window.OnClick_Save);
    }, WindowSize.Medium);

    public void Show()
    {
        bool[] options = DataManager.GetStorageItemSellOption();
        for (int i = 0; i < options.Length; i++)
            optionToggle[i].IsOn = options[i];
    }

    void OnClick_Save()
    {
        DataManager.SaveStorageItemSellOption([.. optionToggle.Select(toggle => toggle.IsOn)]);
        MessageBoxManager.Instance.OnClick_Confirm();
    }
}
