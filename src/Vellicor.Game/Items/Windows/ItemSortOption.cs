namespace Vellicor.Game;

/// <summary>How the bag and the storage are sorted: one direction and one key. The other one follows at the next start.</summary>
public sealed class ItemSortOption : Component, iShow
{
    const int Directions = 2;

    static readonly string[] names = ["내림차순", "올림차순", "아이템 종류", "품질 등급", "강화 레벨", "잠금 설정"];

    readonly OptionSwitch[] toggles = new OptionSwitch[names.Length];
    bool[] options = new bool[names.Length];

    [Window(eMessageBoxType.ItemSortOption)]
    public static SceneObject Build() => Kit.Window<ItemSortOption>("아이템 정렬 옵션", (window, body) =>
    {
        for (int i = 0; i < names.Length; i++)
        {
            int index = i;
            if (i == Directions)
                body.AddSpace(16f);
            window.toggles[i] = OptionSwitch.Build(body.Object, body.TakeHeight(OptionSwitch.Height), names[i], _ => window.OnClick_Toggle(index));
        }
        body.MainButton("적용", window.OnClick_Save);
    }, WindowSize.Medium);

    public void Show()
    {
        options = DataManager.GetItemSortOption();
        for (int i = 0; i < toggles.Length; i++)
            toggles[i].Object.SetActive(!IsForStorage || i <= StorageManager.Instance.LastSortKey);
        UpdateToggles();
    }

    static bool IsForStorage => WorldMap.Instance.IsShow();

    /// <summary>The directions exclude each other, and so do the keys.</summary>
    public void OnClick_Toggle(int index)
    {
        if (index < Directions)
            (options[0], options[1]) = (!options[0], options[0]);
        else
            for (int i = Directions; i < options.Length; i++)
                options[i] = i == index;
        UpdateToggles();
    }

    public void OnClick_Save()
    {
        DataManager.SaveItemSortOption(options);
        if (IsForStorage)
            StorageManager.Instance.Sort();
        else
            InventoryManager.Instance.Sort();
        MessageBoxManager.Instance.OnClick_Close();
    }

    void UpdateToggles()
    {
        for (int i = 0; i < toggles.Length; i++)
            toggles[i].IsOn = options[i];
    }
}
