namespace Vellicor.Game;

/// <summary>A dungeon or a raid in the battle menu: its picture, what it holds, and the way in.</summary>
public sealed class DungeonItem : Component
{
    public const float Height = 136f, Pitch = 146f;
    const float CellSize = 64f, CellPitch = 72f, TextLeft = 136f, EnterWidth = 152f;

    /// <summary>Main servers from this group on ask for a stage before they let a player see the raid.</summary>
    const int GroupWithStage = 5, StageOfRaid = 5000;

    DungeonInfo dungeon = null!;    // bound by Build
    KitButton enter = null!;

    /// <summary>For arrows.</summary>
    public SceneObject Enter => enter.Object;

    /// <summary>The raid is for players who have come far enough in the Forest.</summary>
    internal static bool IsOpen(DungeonInfo dungeon) => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= StageOf(dungeon);

    /// <summary>The others are told.</summary>
    internal static bool CheckOpen(DungeonInfo dungeon)
    {
        if (IsOpen(dungeon))
            return true;
        Toast.Show("{0} 스테이지를 클리어해야 합니다.", StageOf(dungeon).ToNumberFormat());
        return false;
    }

    static int StageOf(DungeonInfo dungeon) => dungeon.isDungeon ? 0
        : DataManager.GetServerGroup() < GroupWithStage ? CommonDefinition.CAN_ENTER_RAID_CLEAR_STAGE : StageOfRaid;

    internal static DungeonItem Build(SceneObject list, DungeonInfo dungeon)
    {
        float width = PvPUI.Page.Width, textWidth = width - TextLeft - EnterWidth - 24f;
        Panel panel = Kit.Panel(list, "dungeon", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        DungeonItem item = panel.Object.AddComponent<DungeonItem>();
        item.dungeon = dungeon;
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "row");
        Kit.NineSlice(panel.Object, new Rect(12f, 14f, 108f, 108f), "portrait frame");
        Kit.Picture(panel.Object, new Rect(18f, 20f, 96f, 96f), dungeon.GetAtlas(), dungeon.GetIcon());
        Kit.Label(panel.Object, new Rect(TextLeft, 6f, textWidth, 30f), dungeon.GetName(), Theme.RowTitle with { Size = 23f });
        Kit.TranslatedLabel(panel.Object, new Rect(TextLeft, 36f, textWidth, 20f), "획득 가능 보상", Theme.Hint with { Size = 16f });
        item.ShowDrops(new Rect(TextLeft, 60f, textWidth, CellSize));
        item.enter = Kit.Button(panel.Object, new Rect(width - EnterWidth - 12f, 32f, EnterWidth, 72f), "던전 입장", item.OnClick_Enter);
        item.enter.Kind = "button price";
        item.enter.Button.IsClickableWhenDisabled = true;
        item.UpdateEnter();
        return item;
    }

    public void UpdateEnter() => enter.IsEnabled = IsOpen(dungeon);

    void ShowDrops(Rect box)
    {
        if (!dungeon.isDungeon)
        {
            DungeonDrop.BuildRow(Object, box, dungeon);
            return;
        }
        float x = box.X;
        foreach (PossibleReward reward in dungeon.GetPossibleRewards(dungeon.maxClearLevel))
        {
            DungeonDrop.Build(Object, x, box.Y, CellSize, reward.Item);
            x += CellPitch;
        }
    }

    void OnClick_Enter()
    {
        SoundManager.PlayButtonClick();
        if (dungeon.isDungeon || DataManager.GetServerGroup() < GroupWithStage || CheckOpen(dungeon))
            PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
    }
}
