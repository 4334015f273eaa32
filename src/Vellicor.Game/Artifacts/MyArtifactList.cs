using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window with the player's artifacts that aren't in a slot. The player chooses here which one to put into a slot.</summary>
public sealed class MyArtifactList : Component, iShow<ArtifactSlot?>
{
    ListPanel list = null!;    // assigned by Build

    /// <summary>The slot for the chosen artifact. Null for the first empty one.</summary>
    ArtifactSlot? slot;

    static UserData Player => DataManager.Instance.userData;

    [Window(eWindowType.MyArtifactList)]
    public static SceneObject Build() => Kit.Window<MyArtifactList>("내 유물 목록", (window, body) =>
    {
        window.list = Kit.List(body.Object, body.ReserveBox(760f), new Vector2(WindowSize.RowWidth, ArtifactRow.Pitch));
        window.list.EmptyNote = Locale.Text("배치 가능한 유물 아이템이 없습니다.\r\n유물 상점에서 새로운 유물 아이템을 구입해보세요.");
    }, WindowSize.Tall);

    /// <param name="slot">The slot for the chosen artifact. If it contains one already, that one is replaced. Null for the first empty slot.</param>
    public void Show(ArtifactSlot? slot)
    {
        this.slot = slot;
        list.Clear();
        List<UserArtifactInfo> artifacts = Player.userArtifactData.GetUnAllocatedArtifactList();
        KitButton[] buttons = [.. artifacts.Select(AddRowAndGetButton)];
        list.Reposition();
        if (buttons.Length > 0)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.ArtifactAllocate, buttons[0].Object);
    }

    /// <summary>Adds a row for an artifact, and returns the button with which the player puts it into a slot.</summary>
    KitButton AddRowAndGetButton(UserArtifactInfo artifact)
    {
        string title = $"{artifact.GetName()} {Phrase.ShortLevel(artifact.level)}";
        ListRow row = ArtifactRow.Build(list.Content, artifact, title, artifact.GetDescription());
        KitButton button = row.AddButton("배치하기", () => OnClick_Allocate(artifact), ArtifactRow.ButtonWidth);
        button.MarkWhile(() => artifact == ArtifactUI.ArtifactToPlace);
        return button;
    }

    void OnClick_Allocate(UserArtifactInfo artifact)
    {
        SoundManager.PlayButtonClick();
        bool hasEmptySlot = Player.userArtifactData.GetAllocatedArtifactList().Count < Player.GetArtifactSlotCount();
        if (slot is null && !hasEmptySlot)
        {
            Toast.Show("선택한 유물을 배치할 빈 슬롯이 없습니다.");
            return;
        }

        UserArtifactInfo? previousArtifact = slot?.artifact;
        if (previousArtifact is null)
            PlaceInSlot(artifact);
        else
            ArtifactUI.RemoveFromSlot(previousArtifact, () => PlaceInSlot(artifact));
    }

    void PlaceInSlot(UserArtifactInfo artifact)
    {
        artifact.SetAllocated(true);
        slot?.SetArtifact(artifact);
        if (!MissionManager.Instance.CompleteIfCurrent(eMissionID.ArtifactAllocate))
            Toast.Show("유물 아이템을 배치했습니다.");
        this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
