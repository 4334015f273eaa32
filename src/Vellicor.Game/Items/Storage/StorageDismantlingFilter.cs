namespace Vellicor.Game;

/// <summary>The window with the player's filter for the storage: which kinds and qualities of items are offered for dismantling.</summary>
public sealed class StorageDismantlingFilter : Component, iShow
{
    static readonly string[] kindNames = ["나무", "꽃", "광석", "포션"];

    /// <summary>One switch for each kind, and after these one for each quality. The saved options have the same order.</summary>
    OptionSwitch[] optionSwitches = [];

    [Window(eWindowType.StorageDismantlingFilter)]
    public static SceneObject Build() => Kit.Window<StorageDismantlingFilter>("아이템 분해 필터 설정", (window, body) =>
    {
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "아이템 종류", Theme.ValueName);
        OptionSwitch[] kindSwitches = OptionSwitch.BuildPairs(body, kindNames);
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "아이템 품질", Theme.ValueName);
        OptionSwitch[] qualitySwitches = OptionSwitch.BuildPairs(body, Util.QualityNames);
        window.optionSwitches = [.. kindSwitches, .. qualitySwitches];
        body.MainButton("적용", window.OnClick_Save);
    }, WindowSize.Medium);

    public void Show()
    {
        bool[] options = DataManager.GetStorageFilter();
        for (int i = 0; i < options.Length; i++)
            optionSwitches[i].IsOn = options[i];
    }

    void OnClick_Save()
    {
        DataManager.SaveStorageFilter([.. optionSwitches.Select(toggle => toggle.IsOn)]);
        WindowManager.Instance.OnClick_Confirm();
    }
}
