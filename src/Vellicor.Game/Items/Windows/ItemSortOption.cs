namespace Vellicor.Game;

/// <summary>
/// The window in which the player chooses how the bag and the storage are sorted: the direction, and a key such as kind or quality. Only the one from which he
/// has opened the window is sorted at once. The other one is sorted when the game starts again.
/// </summary>
public sealed class ItemSortOption : Component, iShow
{
    const int Descending = 0, Ascending = 1;

    /// <summary>
    /// The first options choose the sort direction, descending or ascending. The options after them choose by what the items are sorted, such as quality.
    /// </summary>
    const int DirectionCount = 2;

    static readonly string[] optionNames = ["내림차순", "올림차순", "아이템 종류", "품질 등급", "강화 레벨", "잠금 설정"];

    readonly OptionSwitch[] optionSwitches = new OptionSwitch[optionNames.Length];
    bool[] options = new bool[optionNames.Length];

    /// <summary>Whether the player has opened the window from the storage, which lies on the world map.</summary>
    static bool IsForStorage => WorldMap.Instance.IsShown();

    [Window(eWindowType.ItemSortOption)]
    public static SceneObject Build() => Kit.Window<ItemSortOption>("아이템 정렬 옵션", (window, body) =>
    {
        for (int i = 0; i < optionNames.Length; i++)
        {
            int index = i;
            if (i == DirectionCount)
                body.AddSpace(16f);
            Rect box = body.ReserveBox(OptionSwitch.Height);
            window.optionSwitches[i] = OptionSwitch.Build(body.Object, box, optionNames[i], _ => window.OnClick_Option(index));
        }
        body.MainButton("적용", window.OnClick_Save);
    }, WindowSize.Medium);

    /// <summary>Shows the saved options. The storage can't be sorted by keys that only equipment has.</summary>
    public void Show()
    {
        options = DataManager.GetSortOptions();
        for (int i = 0; i < optionSwitches.Length; i++)
            optionSwitches[i].Object.SetActive(IsOffered(optionIndex: i));
        UpdateSwitches();
    }

    /// <summary>Whether the window offers an option, given by its index. The storage can't be sorted by the last ones.</summary>
    static bool IsOffered(int optionIndex) => !IsForStorage || optionIndex <= StorageManager.Instance.HighestSortKey;

    /// <summary>
    /// Called when the player touches an option. A touch on "ascending" or "descending" always changes from one to the other, even if the touched one was
    /// already on. A touch on a key, such as the quality, sorts by that key.
    /// </summary>
    public void OnClick_Option(int index)
    {
        bool isAscendingOrDescending = index < DirectionCount;
        if (isAscendingOrDescending)
            SwapAscendingAndDescending();
        else
            ChooseKey(index);
        UpdateSwitches();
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
        DataManager.SaveSortOptions(options);
        if (IsForStorage)
            StorageManager.Instance.Sort();
        else
            InventoryManager.Instance.Sort();
        WindowManager.Instance.OnClick_Close();
    }

    void UpdateSwitches()
    {
        for (int i = 0; i < optionSwitches.Length; i++)
            optionSwitches[i].IsOn = options[i];
    }
}
