namespace Vellicor.Game;

/// <summary>
/// The window in which the player chooses how items are sorted: in which direction, and by which key, such as kind or grade. Bag and storage share this
/// choice. The one from which the player has opened the window is sorted at once, the other one when the game starts again.
/// </summary>
public sealed class ItemSortOption : Component, iShow
{
    const int Descending = 0, Ascending = 1;

    /// <summary>The number of options that set the direction. All options after them are keys.</summary>
    const int DirectionCount = 2;

    static readonly string[] names = ["내림차순", "올림차순", "아이템 종류", "품질 등급", "강화 레벨", "잠금 설정"];

    readonly OptionSwitch[] toggles = new OptionSwitch[names.Length];
    bool[] options = new bool[names.Length];

    /// <summary>Whether the player has opened the window from the storage, which lies on the world map.</summary>
    static bool IsForStorage => WorldMap.Instance.IsShown();

    [Window(eWindowType.ItemSortOption)]
    public static SceneObject Build() => Kit.Window<ItemSortOption>("아이템 정렬 옵션", (window, body) =>
    {
        for (int i = 0; i < names.Length; i++)
        {
            int index = i;
            if (i == DirectionCount)
                body.AddSpace(16f);
            Rect box = body.ReserveBox(OptionSwitch.Height);
            window.toggles[i] = OptionSwitch.Build(body.Object, box, names[i], _ => window.OnClick_Toggle(index));
        }
        body.MainButton("적용", window.OnClick_Save);
    }, WindowSize.Medium);

    /// <summary>Shows the saved options. The storage can't be sorted by keys that only equipment has.</summary>
    public void Show()
    {
        options = DataManager.GetItemSortOption();
        for (int i = 0; i < toggles.Length; i++)
        {
            int optionIndex = i;
            toggles[i].Object.SetActive(IsOffered(optionIndex));
        }
        UpdateToggles();
    }

    /// <summary>Whether the window offers an option, given by its index. The storage can't be sorted by the last ones.</summary>
    static bool IsOffered(int optionIndex) => !IsForStorage || optionIndex <= StorageManager.Instance.HighestSortKey;

    /// <summary>
    /// Called when the player touches an option. A touch on "ascending" or "descending" always changes from one to the other, even if the touched one was
    /// already on. A touch on a key, such as the grade, sorts by that key.
    /// </summary>
    public void OnClick_Toggle(int index)
    {
        bool isAscendingOrDescending = index < DirectionCount;
        if (isAscendingOrDescending)
            SwapAscendingAndDescending();
        else
            ChooseKey(index);
        UpdateToggles();
    }

    void SwapAscendingAndDescending()
    {
        bool wasDescending = options[Descending];
        options[Descending] = !wasDescending;
        options[Ascending] = wasDescending;
    }

    void ChooseKey(int keyIndex)
    {
        for (int i = DirectionCount; i < options.Length; i++)
            options[i] = i == keyIndex;
    }

    public void OnClick_Save()
    {
        DataManager.SaveItemSortOption(options);
        if (IsForStorage)
            StorageManager.Instance.Sort();
        else
            InventoryManager.Instance.Sort();
        WindowManager.Instance.OnClick_Close();
    }

    void UpdateToggles()
    {
        for (int i = 0; i < toggles.Length; i++)
            toggles[i].IsOn = options[i];
    }
}
