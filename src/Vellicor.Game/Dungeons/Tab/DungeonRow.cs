namespace Vellicor.Game;

/// <summary>A row for a dungeon or the raid in the battle menu, with its rewards and a button that leads to its levels.</summary>
public sealed class DungeonRow : Component
{
    public const float Height = 136f, Pitch = 146f;
    const float CellSize = 64f, CellPitch = 72f, RaidDropsWidth = 388f;

    /// <summary>On main servers from 21 on, the player must have cleared this stage of the Forest before he can enter the raid or look at its levels.</summary>
    const int StageOfLateRaid = 5000;

    const string RequirementText = "{0} 스테이지를 클리어해야 합니다.";

    // Build sets these fields.
    DungeonInfo dungeon = null!;
    Label lineBelowName = null!;

    /// <summary>The button that leads to the levels. An arrow can point at it to show the player what to touch next.</summary>
    public KitButton EnterButton { get; private set; } = null!;

    /// <summary>
    /// Whether the player can enter this dungeon or raid. Dungeons are always open. The raid opens with a stage of the Forest, the first of the endless rows of
    /// stages.
    /// </summary>
    internal static bool IsOpen(DungeonInfo dungeon) =>
        DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest) >= GetRequiredStage(dungeon);

    /// <summary>Whether the player can enter the dungeon or the raid. If not, a toast names the required stage.</summary>
    internal static bool RequireOpen(DungeonInfo dungeon)
    {
        if (IsOpen(dungeon))
            return true;
        Toast.Show(RequirementText, GetRequiredStage(dungeon).ToNumberFormat());
        return false;
    }

    /// <summary>The stage of the Forest that the player must have cleared to enter the dungeon or the raid. 0 for dungeons.</summary>
    internal static int GetRequiredStage(DungeonInfo dungeon)
    {
        if (dungeon.isDungeon)
            return 0;
        return DataManager.IsMainServerFrom21 ? StageOfLateRaid : CommonDefinition.CAN_ENTER_RAID_CLEAR_STAGE;
    }

    internal static DungeonRow Build(SceneObject list, DungeonInfo dungeon)
    {
        ListRow row = Kit.Row(list, PvPUI.TabArea.Width, Height);
        DungeonRow dungeonRow = row.Object.AddComponent<DungeonRow>();
        dungeonRow.dungeon = dungeon;
        row.AddFramedPicture(dungeon.GetAtlas(), dungeon.GetIcon());
        row.AddTitle(dungeon.GetName());
        dungeonRow.lineBelowName = row.AddLine();
        dungeonRow.ShowDrops(row.AddRoomBelowTexts(CellSize));
        dungeonRow.EnterButton = row.AddButton("던전 입장", dungeonRow.OnClick_Enter);
        dungeonRow.EnterButton.BackgroundName = "button price";
        dungeonRow.EnterButton.IsClickableWhenDisabled = true;
        dungeonRow.Update();
        return dungeonRow;
    }

    /// <summary>Shows whether the player can enter. If he can't, the line below the name says which stage he must clear first.</summary>
    public void Update()
    {
        bool isOpen = IsOpen(dungeon);
        EnterButton.IsEnabled = isOpen;
        lineBelowName.Text = isOpen ? Locale.Text("획득 가능 보상") : Locale.Text(RequirementText, GetRequiredStage(dungeon).ToNumberFormat());
    }

    void ShowDrops(SceneObject parent)
    {
        if (dungeon.IsRaid())
        {
            DungeonDrop.BuildRow(parent, new Rect(0f, 0f, RaidDropsWidth, CellSize), dungeon);
            return;
        }
        float x = 0f;
        foreach (PossibleReward reward in dungeon.GetPossibleRewards(dungeon.maxClearLevel))
        {
            DungeonDrop.BuildCell(parent, x, 0f, CellSize, reward.Item);
            x += CellPitch;
        }
    }

    void OnClick_Enter()
    {
        SoundManager.PlayButtonClick();
        bool areLevelsHiddenUntilOpen = dungeon.IsRaid() && DataManager.IsMainServerFrom21;
        if (!areLevelsHiddenUntilOpen || RequireOpen(dungeon))
            PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
    }
}
