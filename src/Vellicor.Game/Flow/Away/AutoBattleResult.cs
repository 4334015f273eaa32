using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window that shows what the heroes have earned while the player was away. The rewards are already in the mailbox and the storage.</summary>
public sealed class AutoBattleResult : Component, iShow<int>, iShow<AwayReward>
{
    const int Columns = 8;
    const float BarHeight = 20f, NameWidth = 210f, CellSize = 64f, CellPitch = 72f, TileHeight = 140f, TileGap = 12f, IconSize = 68f;

    readonly List<ProgressBar> progress = [];
    readonly List<Label> gains = [];
    Label time = null!, resources = null!;    // assigned by Build
    ListPanel grid = null!;
    KitButton buttonFrame = null!;

    [Window(eMessageBoxType.AutoBattleResult, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<AutoBattleResult>("자동 전투 보상", (window, body) =>
    {
        body.TranslatedLabel("게임에 접속하지 않으신 동안 자동으로 전투를 한 결과입니다.");
        window.time = Kit.Label(body.Object, body.ReserveBox(44f), "", Theme.WindowTitle with { Size = 36f }, TextAlign.Centre);
        window.AddGains(body);
        window.AddBars(body);
        window.resources = Kit.Label(body.Object, body.ReserveBox(28f), "", Theme.Hint, TextAlign.Centre);
        window.grid = Kit.List(body.Object, body.ReserveBox(3f * CellPitch + 8f), new Vector2(CellPitch), Columns);
        window.grid.EmptyNote = Locale.Text("없음@자원");
        body.MainButton("메일로 받기", window.OnClick_Get, button => window.buttonFrame = button);
    }, WindowSize.Tall, hasClose: false);

    /// <summary>Hands out and shows the reward for the time offline, after the start of the game.</summary>
    /// <param name="diffMin">Ignored: the player's record contains the exact times.</param>
    public void Show(int diffMin) => Show(AwayReward.Grant(TimeAway.SinceLastSave(DataManager.Instance.userData)));

    public void Show(AwayReward reward)
    {
        GameManager.Instance.SetPause(ePauseReason.UnrequestedWindow, pause: true);
        buttonFrame.IsEnabled = true;

        TimeAway away = reward.Away;
        long[] secondsOfBars = [away.Total, away.DoubleSpeed, away.TripleSpeed, away.DoubleGold];
        for (int i = 0; i < secondsOfBars.Length; i++)
            progress[i].Value = secondsOfBars[i] / (float)TimeAway.MaxSeconds;
        time.Text = Util.GetRemainTimeInfoTextType2(away.Total);
        for (int i = 0; i < gains.Count; i++)
            gains[i].Text = AwayReward.Assets[i] == eAssetType.Silver ? reward.Amounts[i].ToAbbFormat() : reward.Amounts[i].ToNumberFormat();

        string heading = Locale.Text("월드맵 자원");
        bool isAnyStored = Array.Exists(reward.Found, found => found.Stored > 0);
        resources.Text = isAnyStored ? Phrase.WithNote(heading, Locale.Text("* 창고에 보관")) : heading;
        grid.Clear();
        foreach (var sameItems in reward.Found.GroupBy(found => (found.Item.itemID, found.Item.itemQuality)))
        {
            ItemInfo item = sameItems.First().Item;
            int totalCount = sameItems.Sum(found => found.Item.count);
            int storedCount = sameItems.Sum(found => found.Stored);
            AddResource(item, storedCount, sign: "*");
            AddResource(item, totalCount - storedCount, sign: "");
        }
        grid.Reposition();
    }

    public void OnClick_Get()
    {
        buttonFrame.IsEnabled = false;
        SoundManager.PlayButtonClick();
        DataManager.Instance.ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    /// <summary>Lets the game go on, however the window was closed.</summary>
    protected override void OnDeactivate() => GameManager.Instance.SetPause(ePauseReason.UnrequestedWindow, pause: false);

    /// <summary>Adds a cell for found items, unless their number is 0.</summary>
    /// <param name="sign">Text in the upper left corner: "*" for items in the storage, empty for items that were sent by mail.</param>
    void AddResource(ItemInfo item, int count, string sign)
    {
        if (count == 0)
            return;
        ItemCell cell = Kit.Cell(grid.Content, 0f, 0f, CellSize, hasGradeFrame: true);
        cell.Show(item.GetCellContent() with { Count = count.ToNumberFormat(), Reinforce = sign });
        cell.ShowTooltipOnTouch(item);
    }

    /// <summary>Adds bars for the total time and for the part of it with each booster.</summary>
    void AddBars(Body body)
    {
        string[] names = [Locale.Text("총 시간"), Util.GetAssetString(eAssetType.Speed),
            Util.GetAssetString(eAssetType.Speed3X), Util.GetAssetString(eAssetType.GoldBuff)];
        foreach (string name in names)
        {
            Rect row = body.ReserveBox(BarHeight + 4f);
            Kit.Label(body.Object, row with { Width = NameWidth - 8f }, name, Theme.Hint);
            progress.Add(Kit.ProgressBar(body.Object, new Rect(row.X + NameWidth, row.Y + 2f, row.Width - NameWidth, BarHeight)));
        }

        // Below the bars stand the shortest and the longest time that are rewarded.
        Rect lastRow = body.ReserveBox(24f);
        var scaleBox = new Rect(lastRow.X + NameWidth, lastRow.Y - 4f, lastRow.Width - NameWidth, lastRow.Height);
        TextStyle scaleStyle = Theme.Hint with { Size = 16f };
        Kit.Label(body.Object, scaleBox, Locale.Text("{0}분", TimeAway.MinMinutes), scaleStyle);
        Kit.Label(body.Object, scaleBox, Locale.Text("{0}일", TimeAway.MaxSeconds / Util.DaySeconds), scaleStyle, TextAlign.Right);
    }

    /// <summary>Adds a large tile for each earned currency.</summary>
    void AddGains(Body body)
    {
        Rect row = body.ReserveBox(TileHeight);
        float width = (row.Width - (AwayReward.Assets.Length - 1) * TileGap) / AwayReward.Assets.Length;
        foreach (eAssetType asset in AwayReward.Assets)
        {
            SceneObject tile = Kit.Container(body.Object, "gain", row with { X = row.X + gains.Count * (width + TileGap) });
            Kit.NineSlice(tile, new Rect(0f, 0f, width, TileHeight), "well");
            Kit.Icon(tile, new Rect((width - IconSize) / 2f, 6f, IconSize, IconSize), Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
            var amountBox = new Rect(8f, 74f, width - 16f, 34f);
            var nameBox = new Rect(8f, 108f, width - 16f, 24f);
            gains.Add(Kit.Label(tile, amountBox, "", Theme.Amount with { Size = 28f }, TextAlign.Centre));
            Kit.Label(tile, nameBox, Util.GetAssetString(asset), Theme.Hint, TextAlign.Centre);
        }
    }
}
