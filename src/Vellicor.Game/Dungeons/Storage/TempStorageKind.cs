namespace Vellicor.Game;

/// <summary>One of the two temporary storages: for the resources of the player's island, or for materials from dungeons.</summary>
sealed class TempStorageKind
{
    /// <summary>The highest number of boxes to which a storage can be expanded.</summary>
    public const int MaxCapacity = 120;

    public static readonly TempStorageKind Island = new()
    {
        Title = "자원섬 임시 창고",
        ExpandTitle = "자원섬 임시 창고 확장",
        EmptyNote = "저장된 자원이 없습니다.",
        DiscardQuestion = "정말 모든 박스를 버릴까요?",
        BoxWindow = eWindowType.IslandTempBox,
        GetBoxes = GetIslandBoxes,
        GetCapacity = user => user.GetIslandStorageMaxRowCount(),
        GetExpansionPrice = user => user.GetAmountForExpandIslandStorageSlot(),
        Expand = user => user.IncreaseIslandStorageRowCount(),
    };

    public static readonly TempStorageKind Materials = new()
    {
        Title = "임시 창고",
        ExpandTitle = "임시 창고 확장",
        EmptyNote = "저장된 아이템이 없습니다.",
        Sources = ["월드맵 재료 던전", "월드맵 지하 던전"],
        DiscardQuestion = "정말 모든 아이템을 버릴까요?",
        BoxWindow = eWindowType.MaterialTempBox,
        GetBoxes = GetMaterialBoxes,
        GetCapacity = user => user.GetMaterialStorageMaxRowCount(),
        GetExpansionPrice = user => user.GetAmountForExpandMaterialStorageSlot(),
        Expand = user => user.IncreaseMaterialStorageRowCount(),
    };

    /// <summary>The title of the storage's window in Korean, from which it is translated.</summary>
    public required string Title { get; init; }

    /// <summary>
    /// The caption of the button that expands the storage, in Korean, from which it is translated. It names the temporary storage, because the player can
    /// expand his permanent storage too.
    /// </summary>
    public required string ExpandTitle { get; init; }

    /// <summary>The text in the window while the storage is empty, in Korean, from which it is translated.</summary>
    public required string EmptyNote { get; init; }

    /// <summary>
    /// The Korean names of the dungeons from which the contents come. The window names them while the storage is empty. Empty if the title says it already.
    /// </summary>
    public string[] Sources { get; init; } = [];

    /// <summary>The question before all boxes are discarded, in Korean, from which it is translated.</summary>
    public required string DiscardQuestion { get; init; }

    /// <summary>The window that shows the contents of a single box.</summary>
    public required eWindowType BoxWindow { get; init; }

    /// <summary>Returns the boxes in the player's storage, with the newest first.</summary>
    public required Func<UserData, IEnumerable<StoredBox>> GetBoxes { get; init; }

    /// <summary>Returns the number of boxes that the player's storage can contain in all.</summary>
    public required Func<UserData, int> GetCapacity { get; init; }

    /// <summary>Returns the price of the next expansion in jewels.</summary>
    public required Func<UserData, int> GetExpansionPrice { get; init; }

    public required Action<UserData> Expand { get; init; }

    /// <summary>Whether the storage gets a red dot, because it contains something for which the player has room.</summary>
    public bool HasMark(UserData user) => GetBoxes(user).Any(box => box.Assets.Any(Util.HasRoom));

    static IEnumerable<StoredBox> GetIslandBoxes(UserData user)
    {
        foreach (IslandStorageInfoClass box in user.islandStorageData.GetBoxesFromNewest())
        {
            string title = Locale.Text("자원섬 {0}레벨 자원", box.islandLevel);
            yield return new StoredBox(title, box.assets,
                storeAssets: assets => box.assets = assets,
                removeBox: () => user.islandStorageData.RemoveBox(box));
        }
    }

    static IEnumerable<StoredBox> GetMaterialBoxes(UserData user)
    {
        foreach (UserMaterialStorageInfoClass box in user.materialStorageData.GetBoxesFromNewest())
        {
            string title = Locale.Text("보관 아이템");
            yield return new StoredBox(title, box.assets,
                storeAssets: assets => box.assets = assets,
                removeBox: () => user.materialStorageData.RemoveBox(box));
        }
    }
}
