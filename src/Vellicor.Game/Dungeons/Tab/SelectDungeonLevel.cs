using System.Numerics;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>
/// The list of levels of a dungeon or of the raid, which covers the tabs of the battle menu. The player has to fight for the rewards of the highest level.
/// The levels below were cleared before, so they can be swept: the player gets their rewards without a battle. Both cost tickets.
/// </summary>
public sealed class SelectDungeonLevel : Component, iWindowListener, iWWWResult
{
    /// <summary>A button lowers the highest level of the dungeon by up to this number of levels, after the player has confirmed it.</summary>
    const int MaxLevelsBack = 10;

    const float HeaderHeight = 128f, HeaderPadding = 12f, Gap = 8f;
    const float CloseButtonSize = 56f, LevelDownWidth = 96f;

    readonly List<DungeonLevelRow> rows = [];

    // Build sets these fields.
    DungeonMonsterRow bossRow = null!;
    KitButton levelDownButton = null!;
    ListPanel list = null!;

    DungeonInfo dungeon = null!;

    /// <summary>Whether the player could enter the dungeon or the raid when its levels were listed.</summary>
    bool wasOpen;

    /// <summary>The battle that starts as soon as the server has answered. Null if the player hasn't started any.</summary>
    (DungeonInfo Dungeon, int Level)? pendingBattle;

    internal static SelectDungeonLevel Build(SceneObject parent)
    {
        Rect area = PvPUI.LevelsArea;
        SceneObject root = Kit.Container(parent, nameof(SelectDungeonLevel), area);
        SelectDungeonLevel screen = root.AddComponent<SelectDungeonLevel>();
        screen.BuildHeader(root, area.Width);
        const float listTop = HeaderHeight + Gap;
        var rowSize = new Vector2(area.Width, DungeonLevelRow.Pitch);
        screen.list = Kit.List(root, new Rect(0f, listTop, area.Width, area.Height - listTop), rowSize, hasBackground: false);
        root.SetActive(false);
        return screen;
    }

    void BuildHeader(SceneObject root, float width)
    {
        Kit.NineSlice(root, new Rect(0f, 0f, width, HeaderHeight), "row");
        const float bossMargin = 10f;
        bossRow = DungeonMonsterRow.Build(root, new Vector2(bossMargin));

        var closeBox = new Rect(width - CloseButtonSize - HeaderPadding, HeaderPadding, CloseButtonSize, CloseButtonSize);
        Kit.SquareButton(root, closeBox, "close", OnClick_Close, "button close");
        var levelDownBox = new Rect(closeBox.X - LevelDownWidth - HeaderPadding, HeaderPadding, LevelDownWidth, CloseButtonSize);
        levelDownButton = Kit.Button(root, levelDownBox, caption: "", OnClick_LevelDown);
    }

    public void Show(DungeonInfo dungeon)
    {
        this.dungeon = dungeon;
        wasOpen = DungeonRow.IsOpen(dungeon);
        pendingBattle = null;
        SelectArrow.Instance.Hide();
        bossRow.Init(dungeon);
        int highestOpenLevel = dungeon.maxClearLevel;
        levelDownButton.Object.SetActive(LevelsBack > 0);
        levelDownButton.Caption!.Text = Phrase.ShortLevel($"−{LevelsBack}");

        rows.Clear();
        list.Clear();
        int maxRows = GetMaxRows(highestOpenLevel);
        for (int level = highestOpenLevel; level >= 1 && rows.Count < maxRows; level--)
            AddRow(level);
        list.Reposition();
        list.Scroll.ResetView();
        ShowMissionArrow();
    }

    /// <summary>The number of levels by which the button lowers the highest level. Level 1 always stays open.</summary>
    int LevelsBack => Math.Min(MaxLevelsBack, dungeon.maxClearLevel - 1);

    /// <summary>The highest number of levels in the list. The further the player has come, the more levels he can choose from.</summary>
    static int GetMaxRows(int highestLevel) => highestLevel switch
    {
        > 300 => 21,
        > 200 => 16,
        _ => 11,
    };

    void AddRow(int level)
    {
        DungeonInfo dungeon = this.dungeon;
        DungeonLevelRow row = DungeonLevelRow.Build(list.Content, dungeon, level, FightOrSweep);
        row.EnterButton.KitButton.MarkWhile(() => dungeon.isDungeon && PvPUI.ShouldUseTicket(DungeonTicket) && level == dungeon.BestLevelForTicket);
        rows.Add(row);
    }

    /// <summary>Points the arrow at the level that the party clears for a ticket. There is no arrow while the party is too weak for the dungeon.</summary>
    public void ShowMissionArrow()
    {
        DungeonLevelRow? bestRow = rows.ElementAtOrDefault(dungeon.maxClearLevel - dungeon.BestLevelForTicket);
        if (bestRow is not null)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.DungeonClear, bestRow.EnterButton.Object);
    }

    /// <summary>Called when the player has chosen the heroes for the raid. The tickets are taken when the battle begins.</summary>
    public void StartRaid()
    {
        if (Payment.RequireAffordable(this, DungeonTicket, dungeon.TicketPrice))
            GameManager.Instance.StartRaid();
    }

    /// <summary>Called with the result of the connection check. Starts the battle, unless the player has closed the page meanwhile.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.JustCheckConnect || pendingBattle is not { } battle)
            return;
        ClearPendingBattleAndUnlockRows();
        if (!Object.IsActive)
            return;
        if (result != eServerResult.OK)
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        if (!Payment.RequireAffordable(this, DungeonTicket, battle.Dungeon.TicketPrice))
            return;
        GameManager.Instance.SetDungeonLevel(battle.Dungeon, battle.Level);
        GameManager.Instance.StartDungeon();
    }

    /// <summary>Called when the player has answered whether the highest level shall be lowered.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.SimpleConfirm || result != eWindowResult.Confirm)
            return;
        dungeon.maxClearLevel -= LevelsBack;
        dungeon.neededStrength = 0;
        Show(dungeon);
    }

    /// <summary>Lists the levels again with their prices when the party has just cleared the stage that opens the raid.</summary>
    protected override void OnFixedStep()
    {
        if (!wasOpen && DungeonRow.IsOpen(dungeon))
            Show(dungeon);
    }

    protected override void OnDeactivate() => BattleResultBanner.Instance.HideSweepResult();

    /// <summary>Called when the player has pressed the button of a level. Fights or sweeps the level.</summary>
    void FightOrSweep(int level)
    {
        SoundManager.PlayButtonClick();
        bool isRaidClosed = dungeon.IsRaid() && !dungeon.CanEnterRaid();
        if (!DungeonRow.RequireOpen(dungeon) || isRaidClosed)
            return;
        if (!Payment.RequireAffordable(this, DungeonTicket, dungeon.TicketPrice))
            return;

        int highestOpenLevel = dungeon.maxClearLevel;
        bool isSwept = level < highestOpenLevel;
        if (dungeon.IsRaid())
            FightOrSweepRaid(level, isSwept);
        else if (isSwept)
            SweepDungeon(level);
        else
            RequestBattle(level);
    }

    void SweepDungeon(int level)
    {
        // The ticket is taken without a save. RewardDungeonVictory saves it together with the rewards.
        Payment.TryPay(this, DungeonTicket, dungeon.TicketPrice);
        GameManager.Instance.SetDungeonLevel(dungeon, level);
        GameManager.Instance.RewardDungeonVictory(wasSwept: true);
    }

    /// <summary>Checks the connection before the battle, and locks the buttons until the server has answered.</summary>
    void RequestBattle(int level)
    {
        SetRowsLocked(true);
        pendingBattle = (dungeon, level);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
    }

    /// <summary>
    /// If <paramref name="isSwept"/> is true, takes the tickets and gives the level's rewards at once, without a battle. Otherwise lets the player choose the
    /// heroes for a battle.
    /// </summary>
    void FightOrSweepRaid(int level, bool isSwept)
    {
        Raid.Instance.dungeon = dungeon;
        Raid.Instance.level = level;
        if (isSwept)
            Payment.TryBuy(this, DungeonTicket, dungeon.TicketPrice, giveGoods: () => GameManager.Instance.RewardRaidVictory(wasSwept: true));
        else
            LetPlayerChooseRaidHeroes();
    }

    /// <summary>Opens the window with the heroes. Their choice leads to <see cref="StartRaid"/>.</summary>
    static void LetPlayerChooseRaidHeroes() => BundleManager.Instance.LoadPicturesAndChooseHeroes();

    void ClearPendingBattleAndUnlockRows()
    {
        pendingBattle = null;
        SetRowsLocked(false);
    }

    void SetRowsLocked(bool isLocked)
    {
        foreach (DungeonLevelRow row in rows)
            row.EnterButton.KitButton.IsLocked = isLocked;
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        DeviceManager.Instance.ForgetTabsForBackKey();
        PvPUI.Instance.TryGoBack();
    }

    void OnClick_LevelDown()
    {
        SoundManager.PlayButtonClick();
        int newHighestLevel = dungeon.maxClearLevel - LevelsBack;
        string question = Locale.Text(
            "{0} 레벨로 돌아갈까요?\r\n더 쉬운 전투를 다시 할 수 있지만, {0} 레벨부터는 다시 이길 때까지 스매쉬할 수 없습니다.", newHighestLevel);
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm, question);
    }
}
