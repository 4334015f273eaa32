namespace Vellicor.Game;

/// <summary>The two temporary storages: one for what the player's island yields, one for materials from dungeons.</summary>
/// <param name="ExpandTitle">On the button, so that nobody takes it for room in the kingdom's storage.</param>
sealed record TempStorageKind(string Title, string ExpandTitle, string EmptyNote, string DumpQuestion,
    eMessageBoxType BoxWindow, Func<UserData, IEnumerable<StoredBox>> Boxes)
{
    /// <summary>Boxes; more room can't be bought.</summary>
    public const int MAX_STORAGE_COUNT = 120;

    public static readonly TempStorageKind
        Island = new("자원섬 임시 창고", "자원섬 임시 창고 확장", "저장된 자원이 없습니다.", "정말 모든 박스를 버릴까요?", eMessageBoxType.IslandTempBox,
            user => user.islandStorageData.GetMyStorageList().Select(box => new StoredBox(
                Locale.Text("자원섬 {0}레벨 자원", box.islandLevel), box.assets, left => box.assets = left, () => user.islandStorageData.RemoveItem(box))))
        {
            Capacity = user => user.GetIslandStorageMaxRowCount(),
            Price = user => user.GetAmountForExpandIslandStorageSlot(),
            Expand = user => user.IncreaseIslandStorageRowCount(),
        },
        Materials = new("임시 창고", "임시 창고 확장", "저장된 아이템이 없습니다.", "정말 모든 아이템을 버릴까요?", eMessageBoxType.MaterialTempBox,
            user => user.materialStorageData.GetMyStorageList().Select(box => new StoredBox(
                Locale.Text("보관 아이템"), box.assets, left => box.assets = left, () => user.materialStorageData.RemoveItem(box))))
        {
            Capacity = user => user.GetMaterialStorageMaxRowCount(),
            Price = user => user.GetAmountForExpandMaterialStorageSlot(),
            Expand = user => user.IncreaseMaterialStorageRowCount(),
        };

    public required Func<UserData, int> Capacity { get; init; }

    /// <summary>Jewels for the next piece of room.</summary>
    public required Func<UserData, int> Price { get; init; }

    public required Action<UserData> Expand { get; init; }

    /// <summary>Something in it finds room with the player.</summary>
    public bool HasMark(UserData user) => Boxes(user).Any(box => box.Assets.Any(Util.HasRoom));
}
