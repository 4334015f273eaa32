namespace Vellicor.Game;

/// <summary>The player's artifacts that don't work yet, to be placed.</summary>
public sealed class MyArtifactList : Component, iShow<ArtifactItem?>
{
    ListPanel list = null!;    // bound by Build
    ArtifactItem? slot;

    static UserData Player => DataManager.Instance.userData;

    [Window(eMessageBoxType.MyArtifactList)]
    public static SceneObject Build() => Kit.Window<MyArtifactList>("내 유물 목록", (window, body) =>
    {
        window.list = Kit.List(body.Object, body.TakeHeight(760f), new(WindowSize.RowWidth, ArtifactRow.Pitch));
        window.list.EmptyNote = Locale.Text("배치 가능한 유물 아이템이 없습니다.\r\n유물 상점에서 새로운 유물 아이템을 구입해보세요.");
    }, WindowSize.Tall);

    /// <param name="slot">Where the chosen one goes, in place of the one there; null for the first free place.</param>
    public void Show(ArtifactItem? slot)
    {
        this.slot = slot;
        list.Clear();
        KitButton? first = null;
        foreach (UserArtifactInfo artifact in Player.userArtifactData.GetUnAllocatedArtifactList())
        {
            ListRow row = ArtifactRow.Build(list.Content, artifact, $"{artifact.GetName()} {Phrase.ShortLevel(artifact.level)}", artifact.GetDescript());
            KitButton button = row.AddButton("배치하기", () => OnClick_Allocate(artifact), ArtifactRow.ButtonWidth);
            button.MarkWhile(() => artifact == ArtifactUI.ArtifactToPlace);
            first ??= button;
        }
        list.Reposition();
        if (first is not null)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.ArtifactAllocate, first.Object);
    }

    void OnClick_Allocate(UserArtifactInfo artifact)
    {
        SoundManager.PlayButtonClick();
        if (slot is null && Player.userArtifactData.GetAllocatedArtifactList().Count >= Player.GetArtifactSlotCount())
        {
            Toast.Show("선택한 유물을 배치할 빈 슬롯이 없습니다.");
            return;
        }
        if (slot?.artifact is { } replaced)
            ArtifactUI.RemoveFromSlot(replaced, () => Place(artifact));
        else
            Place(artifact);
    }

    void Place(UserArtifactInfo artifact)
    {
        artifact.SetAllocated(true);
        slot?.SetItem(artifact);
        if (!MissionManager.Instance.CompleteIfCurrent(eMissionID.ArtifactAllocate))
            Toast.Show("유물 아이템을 배치했습니다.");
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }
}
