using System.Numerics;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>
/// The levels of a dungeon or of the raid: the highest is fought, those below were won before and are swept without a battle. Each
/// costs tickets.
/// </summary>
public sealed class SelectDungeonLevel : Component, iMessageBox, iWWWResult
{
    const int LevelsBack = 10;
    const float HeaderHeight = 128f;

    readonly List<SelectDungeonLevelItem> rows = [];
    DungeonMonsterInfoItem monster = null!;    // bound by Build
    KitButton levelDown = null!;
    ListPanel list = null!;
    DungeonInfo dungeon = null!;

    /// <summary>The battle that waits for the connection; null when nothing is on its way.</summary>
    (DungeonInfo Dungeon, int Level)? entering;

    internal static SelectDungeonLevel Build(SceneObject parent)
    {
        Rect page = PvPUI.WholePage;
        SceneObject root = Kit.Container(parent, nameof(SelectDungeonLevel), page);
        SelectDungeonLevel screen = root.AddComponent<SelectDungeonLevel>();
        Kit.NineSlice(root, new Rect(0f, 0f, page.Width, HeaderHeight), "row");
        screen.monster = DungeonMonsterInfoItem.Build(root, new Vector2(10f, 10f));
        const float size = 56f, downWidth = 96f;
        Kit.SquareButton(root, new Rect(page.Width - size - 12f, 12f, size, size), "close", screen.OnClick_Close, "button close");
        screen.levelDown = Kit.Button(root, new Rect(page.Width - size - downWidth - 24f, 12f, downWidth, size), "", screen.OnClick_LevelDown);
        screen.levelDown.Caption!.Text = Phrase.ShortLevel($"−{LevelsBack}");
        screen.list = Kit.List(root, new Rect(0f, HeaderHeight + 8f, page.Width, page.Height - HeaderHeight - 8f),
            new Vector2(page.Width, SelectDungeonLevelItem.Pitch), hasWell: false);
        root.SetActive(false);
        return screen;
    }

    public void Show(DungeonInfo dungeon)
    {
        this.dungeon = dungeon;
        entering = null;
        SelectArrow.Instance.DoHide();
        monster.Init(dungeon);
        levelDown.IsEnabled = dungeon.maxClearLevel > 1;
        rows.Clear();
        list.Clear();
        int most = dungeon.maxClearLevel switch { > 300 => 21, > 200 => 16, _ => 11 };
        for (int level = dungeon.maxClearLevel; level >= 1 && rows.Count < most; level--)
        {
            SelectDungeonLevelItem row = SelectDungeonLevelItem.Build(list.Content, dungeon, level, Enter);
            int shown = level;
            row.EnterButton.Button.MarkWhile(() => dungeon.isDungeon && PvPUI.ShouldUse(DungeonTicket) && shown == dungeon.BestLevelForTicket);
            rows.Add(row);
        }
        list.Reposition();
        list.Scroll.ResetView();
        ShowQuestArrow();
    }

    public void ShowQuestArrow()
    {
        if (rows.Count > 0)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.DungeonClear, rows[0].EnterButton.Object);
    }

    /// <summary>The heroes for the raid have been chosen.</summary>
    public void StartRaid()
    {
        if (Payment.TryBuy(this, DungeonTicket, dungeon.TicketPrice, give: () => { }))
            Raid.Instance.DoStartRaid();
    }

    /// <summary>The connection is there, or isn't. An answer that comes after the page was closed starts nothing.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.JustCheckConnect || entering is not { } chosen)
            return;
        SetEnableButton(true);
        if (!Object.IsActive)
            return;
        if (result != eServerResult.OK)
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        if (!Payment.TryTakePrice(this, DungeonTicket, chosen.Dungeon.TicketPrice))
            return;
        GameManager.Instance.SetDungeonLevel(chosen.Dungeon, chosen.Level);
        DataManager.Instance.SaveNow();
        GameManager.Instance.StartDungeon();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != Kind.SimpleConfirm || result != eMessageBoxResult.Confirm)
            return;
        (dungeon.maxClearLevel, dungeon.neededStrength) = (Math.Max(dungeon.maxClearLevel - LevelsBack, 1), 0);
        Show(dungeon);
    }

    protected override void OnDeactivate() => DungeonInfoUI.Instance.HideSweepResult();

    void Enter(int level)
    {
        SoundManager.PlayButtonClick();
        if (!DungeonItem.RequireOpen(dungeon) || !dungeon.isDungeon && !dungeon.CanEnterRaid()
            || !Payment.CheckAffordable(this, DungeonTicket, dungeon.TicketPrice))
            return;
        bool isSwept = level < dungeon.maxClearLevel;
        if (!dungeon.isDungeon)
            EnterRaid(level, isSwept);
        else if (isSwept)
        {
            // The rewards are saved with the ticket.
            Payment.TryTakePrice(this, DungeonTicket, dungeon.TicketPrice);
            GameManager.Instance.SetDungeonLevel(dungeon, level);
            GameManager.Instance.SetClearDungeon(justShow: true);
        }
        else
        {
            SetEnableButton(false);
            entering = (dungeon, level);
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
        }
    }

    /// <summary>A raid that is fought costs nothing until its heroes are chosen.</summary>
    void EnterRaid(int level, bool isSwept)
    {
        (Raid.Instance.dungeon, Raid.Instance.level) = (dungeon, level);
        if (isSwept)
            Payment.TryBuy(this, DungeonTicket, dungeon.TicketPrice, () => GameManager.Instance.SetClearRaid(justShow: true));
        else
            Raid.Instance.StartRaid();
    }

    void SetEnableButton(bool isEnabled)
    {
        if (isEnabled)
            entering = null;
        foreach (SelectDungeonLevelItem row in rows)
            row.EnterButton.Button.IsLocked = !isEnabled;
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        DeviceManager.Instance.ClearBackMenuQueue();
        PvPUI.Instance.TryGoBack();
    }

    void OnClick_LevelDown()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.SimpleConfirm, Locale.Text("최대 클리어 레벨을 {0}레벨만큼 감소시킬까요?", LevelsBack));
    }
}
