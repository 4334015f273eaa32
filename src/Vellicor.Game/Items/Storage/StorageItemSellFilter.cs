namespace Vellicor.Game;

/// <summary>The window with the player's filter for the storage: which kinds and grades of items are offered for dismantling.</summary>
public sealed class StorageItemSellFilter : Component, iShow
{
    static readonly string[] kindNames = ["나무", "꽃", "광석", "포션"];

    /// <summary>One switch for each kind, and after these one for each grade. The saved options have the same order.</summary>
    OptionSwitch[] optionToggle = [];

    [Window(eWindowType.StorageItemSellFilter)]
    public static SceneObject Build() => Kit.Window<StorageItemSellFilter>("아이템 분해 필터 설정", (window, body) =>
    {
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "아이템 종류", Theme.ValueName);
        OptionSwitch[] kindSwitches = OptionSwitch.BuildPairs(body, kindNames);
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "아이템 품질", Theme.ValueName);
        OptionSwitch[] gradeSwitches = OptionSwitch.BuildPairs(body, Util.QualityNames);
        window.optionToggle = [.. kindSwitches, .. gradeSwitches];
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
        WindowManager.Instance.OnClick_Confirm();
    }
}
