namespace Vellicor.Game;

/// <summary>A dungeon or a raid in the battle menu: its picture, what it holds, and the way in.</summary>
public sealed class DungeonItem : Component
{
    public const float Height = 136f, Pitch = 146f;
    const float CellSize = 64f, CellPitch = 72f, RaidDropsWidth = 388f;

    /// <summary>Main servers from this group on ask for a stage before they let a player see the raid.</summary>
    const int GroupWithStage = 5, StageOfRaid = 5000;

    DungeonInfo dungeon = null!;    // bound by Build
    KitButton enter = null!;

    /// <summary>For arrows.</summary>
    public SceneObject EnterButton => enter.Object;

    /// <summary>The raid is for players who have come far enough in the Forest.</summary>
    internal static bool IsOpen(DungeonInfo dungeon) => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= GetRequiredStage(dungeon);

    /// <summary>The others are told.</summary>
    internal static bool RequireOpen(DungeonInfo dungeon)
    {
        if (IsOpen(dungeon))
            return true;
        Toast.Show("{0} 스테이지를 클리어해야 합니다.", GetRequiredStage(dungeon).ToNumberFormat());
        return false;
    }

    static int GetRequiredStage(DungeonInfo dungeon) => dungeon.isDungeon ? 0
        : DataManager.GetServerGroup() < GroupWithStage ? CommonDefinition.CAN_ENTER_RAID_CLEAR_STAGE : StageOfRaid;

    internal static DungeonItem Build(SceneObject list, DungeonInfo dungeon)
    {
        ListRow row = Kit.Row(list, PvPUI.Page.Width, Height);
        DungeonItem item = row.Object.AddComponent<DungeonItem>();
        item.dungeon = dungeon;
        row.AddFramedPicture(dungeon.GetAtlas(), dungeon.GetIcon());
        row.AddTitle(dungeon.GetName());
        row.AddLine(Locale.Text("획득 가능 보상"));
        item.ShowDrops(row.AddPlaceBelowTexts(CellSize));
        item.enter = row.AddButton("던전 입장", item.OnClick_Enter);
        item.enter.Kind = "button price";
        item.enter.Button.IsClickableWhenDisabled = true;
        item.UpdateEnter();
        return item;
    }

    public void UpdateEnter() => enter.IsEnabled = IsOpen(dungeon);

    void ShowDrops(SceneObject place)
    {
        if (!dungeon.isDungeon)
        {
            DungeonDrop.BuildRow(place, new Rect(0f, 0f, RaidDropsWidth, CellSize), dungeon);
            return;
        }
        float x = 0f;
        foreach (PossibleReward reward in dungeon.GetPossibleRewards(dungeon.maxClearLevel))
        {
            DungeonDrop.BuildCell(place, x, 0f, CellSize, reward.Item);
            x += CellPitch;
        }
    }

    void OnClick_Enter()
    {
        SoundManager.PlayButtonClick();
        if (dungeon.isDungeon || DataManager.GetServerGroup() < GroupWithStage || RequireOpen(dungeon))
            PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
    }
}
